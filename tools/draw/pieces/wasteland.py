"""Wasteland: long after something big, on a hazy evening. Somebody has stayed, and waves."""
import math
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import ground, haze, hills, rock, sparkle, sun, tuft
from drawing.svg import (NAVY, Picture, circle, clip, ellipse, fill, piece, place, polygon, polyline, rect, stroke, tag,
                         two_tone)

LOCATION = Location(sun=(425, 239), sunlight=(700, '#FFB050', .38), shade=(.0105, .0090, .0070), dust='#F8EBC4',
                    clods='#7A5642', shadows=1.1,
                    lamps={'race/wasteland/props/traffic-light': (38, -260, 1.3, '#A6F02E', .6)})
GREEN, LIGHT_GREEN, DARK_GREEN = '#A6F02E', '#E6FF96', '#5DA62C'    # the one accent: what drips, and what it feeds
IRON = '#C98F68', '#9A6650', '#6C4640'      # light, base, shade
STEEL = '#D3DDB4', '#8FA892', '#64807A'
DRY = '#F0D68C', '#C4A45E', '#8C7A4C'       # grass
SUN, LIT = '#FFF0B4', '#FFF3A8'     # edges that face the sun, windows with a light behind them


# Backdrop

@piece('race/wasteland/sky/sky')
def sky():
    """A big low sun in the haze. What a high jump shows below the layers has the colour of dust."""
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#2A6C74'), (.13, '#5BA08C'), (.25, '#C4CC88'), (.38, '#FFCE78'),
                           (.48, '#FFE8A6'), (.62, '#FFDA94'), (.68, '#A8705C'), (1, '#A8705C'))
    disc = picture.gradient('disc', (0, '#FFFBDC'), (1, '#FFD480'))
    picture.cover(air)
    x, y = LOCATION.sun
    sun(picture, (x, y), 70, disc, '#FFCA62', '#FFC45C', reach=6)
    for right, down, length in (-102, -4, 230), (-56, 24, 170), (-134, 46, 230):
        picture.add(sparkle(x + right, y + down, length, 11, '#FFCB70', .9))
    return picture


@piece('race/wasteland/layers/layer1')
def layer1():
    """Veils of cloud, a town without roofs, vultures."""
    dice = random.Random(4)
    picture = canvas.layer(-400, 270)
    lining = picture.gradient('cloud', (0, '#7FA084'), (1, '#F0CF88'))
    for x, y, width in (240, -262, 460), (560, -232, 220), (1000, -290, 420), (1320, -226, 280), (1720, -268, 460):
        picture.tiled('veil', x, width / 2 + 8, two_tone(veil(x, y, width), SUN, lining, -2, -5))
    for town, count in (330, 7), (800, 5), (1560, 8):
        x = town - count * 27
        for number in range(count):
            width, rise = dice.uniform(36, 66), math.sin((number + .5) / count * math.pi)
            picture.tiled('ruin', x, width, ruin(x, width, 40 + 90 * rise * dice.uniform(.4, 1.1), dice))
            x += width * dice.uniform(.85, 1.3)
    picture.add(place(1120, 8, 1, cooling_tower()), place(1236, 8, .84, cooling_tower()))
    haze(picture, '#FFE29A', -70, 76, .9)
    picture.cover('#F7DFA0', 4)
    for x, y, size in (690, -196, .6), (742, -222, .42), (716, -168, .36), (1540, -190, .5), (1590, -170, .36):
        picture.add(place(x, y, size, soaring_vulture()))
    return picture


def veil(x, y, width):
    """A thin cloud: two waves on a flat foot."""
    left, height = x - width / 2, 8 + width * .05
    return (f'M{left} {y}C{left + width * .2} {y - height * .2} {left + width * .3} {y - height} {left + width * .45}'
            f' {y - height}S{left + width * .6} {y - height * .5} {left + width * .72} {y - height * .6}'
            f'S{left + width * .9} {y} {left + width} {y}Q{x} {y + 6} {left} {y}Z')


def ruin(x, width, height, dice):
    """A tower that has lost its top; the sky looks through its windows."""
    left, top, slant = x - width / 2, -height, dice.choice([-.3, .3])
    torn = [(left + width * i / 4, top + height * (.18 + slant * (i / 4 - .5) + dice.uniform(-.05, .05)))
            for i in range(5)]
    outline = polygon([(left, 12), *torn, (left + width, 12)])
    panes = ''.join(f'M{left + width * (.14 + .2 * i)} {y}h{width * .1}v7h{-width * .1}Z'
                    for y in range(int(top * .62), 0, 13) for i in range(4) if dice.random() < .7)
    return fill(outline, '#CBC786') + clip(
        outline, fill(f'M{x + width * .16} {top}H{x + width}V20H{x + width * .16}Z', '#B5B67E'),
        fill(panes, '#F1E2A0'), stroke(polyline([(left, 12), *torn]), '#F6E9AE', 4))


def cooling_tower():
    """134 high; a piece of its wall has fallen in."""
    inside, wall = '#A6AB78', 'M-58 0Q-35 -60 -40 -126Q-22 -117 2 -118L8 -98L18 -104L24 -80L38 -86Q42 -46 58 0Z'
    return (ellipse(0, -126, 40, 8, inside) + fill('M-40 -126H40L37 -70H-37Z', inside) + fill(wall, '#CBC786')
            + clip(wall, fill('M14 -140Q16 -60 32 4H70V-140Z', '#B5B67E'),
                   stroke('M-56 0Q-33 -60 -38 -126', '#F6E9AE', 6)))


def soaring_vulture():
    """80 across."""
    return fill('M-40 -8L-35 -15Q-20 -16 -7 -7L-3 -11H3L7 -7Q20 -16 35 -15L40 -8Q26 -8 13 2L5 4L8 14H-8L-5 4L-13 2'
                'Q-26 -8 -40 -8Z', '#6E7A5C')


@piece('race/wasteland/layers/layer2')
def layer2():
    """A big wheel, half sunk, and what is left of a motorway."""
    picture = canvas.layer(-300, 270)
    picture.add(place(470, -66, 1, big_wheel()), place(1330, 10, 1, motorway()), place(1880, 8, 1, mast()))
    haze(picture, '#FFDF92', -70, 78, .8)
    ground(picture, hills(random.Random(8), -8, 18), picture.gradient('dunes', (0, '#F0D493'), (1, '#D6B478')), SUN)
    return picture


def big_wheel():
    """340 across; it leans, and a part of its rim and most of its cabins are gone. 0,0 is its hub."""
    iron, light = '#8C9472', '#F3DE9A'

    def at(turn, radius):
        """Turns go from 0 to 16, clockwise from the right."""
        angle = turn * math.pi / 8
        return radius * (.9 * math.cos(angle) - .14 * math.sin(angle)), radius * math.sin(angle)

    def rim(radius, first, last):
        return polyline(at(first + i / 4, radius) for i in range((last - first) * 4 + 1))

    struts = ''.join(polyline([at(i, 170), at(i + .5, 146), at(i + 1, 170)]) for i in range(-1, 13))
    spokes = ''.join(polyline([(0, 0), at(i, 146)]) for i in range(16) if i not in (11, 13, 14))
    shapes = [stroke('M-8 -6L-70 150M8 -6L96 150', iron, 11), stroke('M-12 -4L-74 150', light, 3),
              stroke(spokes + struts, iron, 3), stroke(rim(170, -1, 13), iron, 8), stroke(rim(146, -1, 13), iron, 5),
              stroke(rim(173, 7, 12), light, 3)]
    for turn, colour, shade in (
            (7, '#CC9470', '#9E7A64'), (9, '#8FB09A', '#7A8E7C'), (10, GREEN, '#87B040'), (12, '#CC9470', '#9E7A64'),
            (15, '#8FB09A', '#7A8E7C')):
        shapes.append(place(*at(turn, 170), 1.25, stroke('M-11 4Q0 -10 11 4', colour, 3),
                            two_tone('M-12 4H12V12Q10 22 0 22Q-10 22 -12 12Z', shade, colour, -5, -2)))
    return ''.join(shapes) + circle(0, 0, 15, iron) + circle(-3, -3, 9, light)


def motorway():
    """A road on stilts, 190 high, 830 long, with a gap; a coach rocks on its edge."""
    stone, side = '#A3A27C', '#818A6C'
    places = -330, -210, -90, 130, 250, 370
    piers = ''.join(f'M{x - 26} -168H{x + 26}L{x + 10} -146L{x + 14} 20H{x - 14}L{x - 10} -146Z' for x in places)
    lamps = ''.join(f'M{x} -188V-236Q{x} -246 {x + 24} -246' for x in (-300, -160, 330))
    decks = 'M-400 -188H-40L-52 -180L-44 -174L-60 -164H-400ZM70 -188H430V-164H92L80 -173L88 -180Z'
    return (fill(piers, stone) + clip(piers, fill(''.join(f'M{x + 2} -168h26v190h-26Z' for x in places), side))
            + stroke(lamps, side, 4) + fill(decks, stone) + clip(decks, rect(-400, -175, 830, 12, side))
            + stroke('M-46 -174Q-30 -172 -26 -154M-54 -167Q-40 -162 -42 -142M82 -170Q66 -166 66 -146', side, 2.6)
            + stroke('M-400 -188H-42M70 -188H430', '#F6E3A2', 4) + place(74, -189, 1.25, coach()))


def coach():
    """112 long; it rocks on 0,0."""
    body, wheel = 'M-54 -8V-34Q-54 -42 -44 -42H58V-8Z', '#5F6656'
    return tag('g', fill(body, '#C99C78'),
               clip(body, rect(-60, -20, 130, 14, '#9C7660'), stroke('M-50 -41H58', SUN, 4)),
               fill('M-50 -35H-38V-22H-52ZM-30 -35H-14V-22H-30ZM-6 -35H10V-22H-6ZM18 -35H34V-22H18Z', '#FFE7A0'),
               circle(-36, -8, 8, wheel), circle(38, -8, 8, wheel), transform='rotate(-12) translate(4,8)')


def mast():
    """A radio mast, 260 high, with a dish."""
    iron = '#8C9472'
    rungs = ''.join(f'M{1.1 * i - 13} {-22 * i}L{12 - 1.1 * i} {-22 - 22 * i}L{1.1 * i - 12} {-22 - 22 * i}'
                    for i in range(10))
    return (stroke('M-14 0L-2 -236M14 0L2 -236', iron, 4) + stroke(rungs, iron, 2.4) + stroke('M0 -236V-262', iron, 3)
            + circle(0, -262, 5, GREEN)
            + tag('g', stroke('M4 0H-34', iron, 3),
                  two_tone('M-8 -32Q22 0 -8 32Q-14 0 -8 -32Z', iron, '#F3DE9A', -5, 0),
                  transform='translate(-12,-172) rotate(24)'))


@piece('race/wasteland/layers/layer3')
def layer3():
    """A truck stop where a light still burns, a pipe and what it feeds, a dust devil."""
    dice = random.Random(30)
    picture = canvas.layer(-260, 330)
    ground(picture, hills(random.Random(3), -4, 14), picture.gradient('back', (0, '#F6DA98'), (1, '#E0B078')))
    dune = hills(dice, 14, 11)
    picture.add(place(330, dune(330) + 8, 1, truck_stop()), place(1220, dune(1220) + 8, 1, open_pipe()),
                place(1770, dune(1770) + 14, 1, dust_devil()))
    front = picture.gradient('front', (0, '#F8D490'), (.25, '#E6B47C'), (1, '#A8705C'))
    ground(picture, dune, front, crest='#FFEFBE')
    picture.add(place(1070, dune(1070) + 22, 1, pool()))
    for x, width in (790, 80), (1560, 90), (1980, 110):
        picture.tiled('rock', x, width,
                      rock(x, dune(x) + 12, width, width * .5, dice, ('#E9B982', '#B98560', '#8A5C4C')))
    for down in sorted(dice.uniform(34, 240) for _ in range(40)):   # far to near
        x = dice.uniform(40, picture.width - 40)
        picture.add(tuft(x, dune(x) + down, 14 + down * .14, dice, DRY))
    return picture


def truck_stop():
    """A diner, a roof over the pump, a truck, and a tall sign with a mug; 540 long."""
    light, base, shade = STEEL
    awning = 'M-124 -56L-116 -78H46L54 -56Z'
    stripes = ''.join(f'M{x} -56L{x + 4} -78H{x + 24}L{x + 22} -56Z' for x in range(-124, 44, 44))
    pump = 'M108 0V-36Q108 -42 114 -42H126Q132 -42 132 -36V0Z'
    mug = 'M-172 -184H-142V-164Q-142 -156 -150 -156H-164Q-172 -156 -172 -164Z'
    return (fill('M-112 0V-58H42V0Z', '#E6D4A4') + fill('M12 0V-58H42V0Z', '#B8A480') + fill('M18 0V-42H36V0Z', shade)
            + fill('M-100 -44H-60V-18H-100ZM-50 -44H-10V-18H-50Z', LIT) + fill(awning, base) + fill(stripes, '#F6E8BE')
            + place(270, 0, 1, truck()) + two_tone(pump, base, light, -10, 0)
            + fill('M72 0V-84H80V0ZM172 0V-84H180V0Z', shade) + fill('M52 -82L56 -98H202L198 -82Z', base)
            + fill('M56 -98H202L201 -93H55Z', light)
            + stroke('M-150 0V-150', shade, 8) + circle(-150, -170, 36, base) + circle(-152, -172, 31, '#F6E8BE')
            + fill(mug, shade) + stroke('M-142 -180Q-130 -180 -130 -172Q-130 -165 -142 -165', shade, 4))


def truck():
    """136 long."""
    light, base, shade = IRON
    return (fill('M-60 -8V-70H24V-8Z', '#C9B48E') + fill('M-60 -8V-24H24V-8Z', '#A08C70')
            + fill('M30 0V-58Q30 -64 36 -64H50L60 -38L76 -34V0Z', base) + fill('M30 0V-16H76V0Z', shade)
            + fill('M38 -56H48L55 -38H38Z', LIT) + stroke('M28 -60V-84', shade, 5)
            + circle(-40, -6, 10, '#5A4A4A') + circle(-16, -6, 10, '#5A4A4A'))


def open_pipe():
    """It comes out of the ground, 290 long; green pours from its left end."""
    light, base, shade = STEEL
    legs = ''.join(f'M{x - 20} 6L{x - 8} -40H{x + 8}L{x + 20} 6H{x + 11}L{x} -30L{x - 11} 6Z' for x in (-90, 40))
    flanges = ''.join(f'M{x - 6} -72H{x + 6}V-32H{x - 6}Z' for x in (-130, -30, 70))
    pipe = 'M-130 -68H110Q160 -68 160 -20V20H128V-20Q128 -36 110 -36H-130Z'
    return (fill(legs, IRON[1]) + fill('M-126 -62Q-162 -60 -164 -14V30H-136V-14Q-136 -38 -126 -40Z', GREEN)
            + stroke('M-130 -57Q-155 -54 -157 -12V20', LIGHT_GREEN, 4) + fill(pipe, base)
            + clip(pipe, fill('M-130 -46H110Q142 -46 144 -14V20H120V-30H-130Z', shade),
                   fill('M-20 -70Q0 -40 26 -56L40 -70Z', IRON[0]), stroke('M-130 -63H110Q152 -62 154 -20', light, 6))
            + two_tone(flanges, shade, base, -3, -2))


def pool():
    """170 wide, with big leaves round it."""
    return (ellipse(0, 4, 84, 14, DARK_GREEN) + ellipse(0, 2, 80, 12, GREEN) + ellipse(-16, 0, 38, 5, LIGHT_GREEN)
            + ''.join(place(x, 8, size, plant(-54, 50, 0)) for x, size in ((-80, .9), (76, 1.1), (98, .6))))


def plant(*turns):
    """A leaf for each turn (in degrees from upright), 64 long, from 0,0."""
    return ''.join(tag('g', fill('M0 0Q-19 -34 0 -64Q19 -34 0 0Z', colour), transform=f'rotate({turn})')
                   for turn, colour in zip(turns, (GREEN, DARK_GREEN, '#84CF2C', GREEN)))


def dust_devil():
    """190 high, thin at its foot, fading at its top."""
    rings = []
    for i in range(15):
        up = i / 14
        rings.append(ellipse(10 * math.sin(5 * up) + 16 * up, -8 - 176 * up, 8 + 44 * up ** 1.4, 7 + 8 * up,
                             ('#E3C084', '#F3DAA0')[i % 2], opacity=round(.9 - .6 * up ** 3, 2)))
    return ellipse(0, -2, 44, 9, '#E6C68A') + ''.join(reversed(rings))


# Track

@piece('race/wasteland/track/face')
def face():
    """The front face of the track: an old road on baked earth."""
    dice = random.Random(5)
    picture = canvas.face()
    picture.cover(picture.gradient('earth', (0, '#8A6248'), (.08, '#6E4C40'), (.2, '#49343A'), (.42, '#2B212E'),
                                   (1, '#1D1822')))
    picture.add(track.stratum(112, 170, 1, '#B4835C', .45), track.stratum(300, 380, 3, '#8A6250', .3),
                track.stratum(560, 700, 7, '#16121C', .5))
    for x, y, width in (120, 230, 110), (200, 250, 60), (470, 200, 80), (930, 300, 120), (380, 440, 130):
        corners = [(x + width * (across + dice.uniform(-.06, .06)), y + width * (down + dice.uniform(-.05, .05)))
                   for across, down in ((-.5, .1), (-.3, -.24), (.2, -.28), (.5, -.06), (.36, .24), (-.2, .28))]
        picture.add(two_tone(polygon(corners), '#5E443E', '#A07C62', -6, -9))
    old_road(picture, dice)
    return picture


def drain():
    """The end of a pipe, 124 across; what runs out of it reaches 260 down."""
    light, base, shade = STEEL
    flow = ('M-34 14Q0 30 34 14V70Q34 92 26 92Q19 92 19 78V60Q12 50 7 62V190Q7 214 -5 214Q-17 214 -17 190V74'
            'Q-20 62 -24 74V110Q-24 122 -29 122Q-34 122 -34 110Z')
    return (circle(0, 0, 62, shade) + circle(-3, -3, 57, base) + stroke('M-50 -18Q-38 -48 -6 -52', light, 7)
            + circle(0, 0, 42, '#1D2A2C') + clip('M-42 0A42 42 0 0 0 42 0Z', rect(-50, 8, 100, 50, GREEN))
            + fill(flow, GREEN) + stroke('M-26 24V60M-9 40V150', LIGHT_GREEN, 6) + ellipse(-5, 250, 8, 12, GREEN))


def old_road(picture, dice):
    """Asphalt on plates of concrete, with broken edges."""
    edge, x = [], 0
    while x < 1000:
        edge += [(x, dice.uniform(52, 70)), (x + dice.uniform(10, 20), dice.uniform(46, 62))]
        x += dice.uniform(60, 130)
    edge = [(edge[-1][0] - 1000, edge[-1][1]), *edge, (1000, edge[0][1]), (1030, edge[1][1])]
    path = polygon([(-30, 0), (1030, 0), *reversed(edge)])
    picture.add(fill(path, '#1D1822', opacity=.55, transform='translate(7,22)'), fill(path, '#C6C6AA'),
                clip(path, rect(0, 0, 1000, 27, '#82908A'),
                     stroke('M224 0L232 30L222 80M566 0V80M884 0L878 34L888 80', '#5C564E', 7)),
                stroke(polyline(edge), NAVY, 6.5), rect(0, 0, 1000, 10, '#FFF2BC', id='lip'))


@piece('race/wasteland/track/band')
def band():
    """The ride surface: an old motorway under the dust."""
    picture = canvas.band()
    picture.cover(picture.gradient('road', (0, '#D6DDC4'), (1, '#B2C0B0')))
    cracks = ('M60 760L120 800L110 850L190 900M120 800L220 780L300 830M600 1010L680 980L740 1030L840 1010'
              'M680 980L700 930M400 560L460 600L560 580M460 600L450 650')
    picture.add(stroke('M250 560V1260M750 560V1260', '#93A296', 7), stroke(cracks, '#8E9C90', 6),
                fill('M40 700h230v22h-230ZM540 700h230v22h-230Z', '#FFF8DC'),
                track.ruts('#97A89C', '#6F8480', '#E9EDD4'),
                rect(0, 0, 1000, 560, picture.gradient('dust', (0, '#F6E2A8'), (1, '#EFD79C'))),
                track.drift(60, 110, 1, '#FBEBBA', .8), track.drift(300, 120, 2, '#E2C78A', .6),
                track.drift(500, 130, 4, '#EFD79C', 1), track.drift(930, 60, 5, '#EFD79C', .9))
    picture.cover('#FFF2BC', 1255)
    return picture


@piece('race/wasteland/track/strip-front')
def strip_front():
    """Dry grass, and the first green."""
    dice = random.Random(3)
    picture = canvas.front_strip()
    for x, size in (70, 40), (116, 28), (450, 38), (560, 30), (930, 42):
        picture.tiled('grass', x, size, tuft(x, 8, size, dice, DRY))
    for x, size in (270, .7), (790, .84):
        picture.add(place(x, 8, size, sprout()))
    return picture


def sprout():
    """Two leaves on a stem, 54 high."""
    return stroke('M0 4V-16', DARK_GREEN, 6) + place(0, -14, .84, plant(-48, 56))


@piece('race/wasteland/track/strip-back')
def strip_back():
    """A crash barrier with gaps, dry grass behind it."""
    light, base, shade = STEEL
    dice = random.Random(12)
    picture = canvas.back_strip()
    for x, size in (90, 80), (180, 60), (700, 90), (1150, 70), (1230, 96), (1800, 84):
        picture.tiled('grass', x, size * 1.2, tuft(x, 12, size, dice, DRY))
    for start, end in (0, 860), (1010, 1700), (1760, 2000):
        picture.add(*(rect(start, y, end - start, height, colour)
                      for y, height, colour in ((-78, 40, base), (-76, 9, light), (-60, 7, shade), (-46, 8, shade))))
    picture.add(fill(''.join(f'M{x - 7} 12V-70H{x + 7}V12Z' for x in range(100, 2000, 200)), '#B8B08C'))
    return picture


# Props

@piece('race/wasteland/props/robot')
def prop_robot():
    """A robot that serves as a scarecrow and waves, 3.8 units high. Origin: its foot."""
    picture = Picture(-170, -400, 340, 410)
    light, base, shade = '#B9DCC4', '#6FA89C', '#467A7A'
    dark, straw = '#22343A', ('#FFE09A', '#F0C878', '#D2A45E')
    body = 'M-44 -172Q-44 -184 -32 -184H32Q44 -184 44 -172V-96Q44 -84 32 -84H-32Q-44 -84 -44 -96Z'
    head = 'M-36 -250Q-36 -262 -24 -262H24Q36 -262 36 -250V-210Q36 -198 24 -198H-24Q-36 -198 -36 -210Z'
    hand = ('M-14 8V-10L-22 -26Q-18 -34 -12 -28L-7 -14L-6 -34Q0 -42 5 -34V-14L12 -32Q19 -35 19 -28L14 -8L24 -14'
            'Q32 -12 26 -4L14 8Z')
    picture.add(place(
        0, 0, 1.25,
        stroke('M0 4V-90', '#A67C5C', 13), stroke('M-4 4V-90', '#E0B888', 4),
        stroke('M-40 -158H-112M40 -158L84 -178L98 -232', shade, 14),
        stroke('M-40 -161H-112M40 -162L80 -180L94 -232', light, 4),
        fill('M-128 -168H-104V-136Q-106 -118 -116 -116Q-128 -118 -128 -136Z', GREEN),
        place(100, -246, 1.25, fill(hand, GREEN)),
        fill(body, base),
        clip(body, rect(18, -190, 40, 120, shade), fill('M-50 -80Q-34 -116 -8 -100Q0 -84 14 -80Z', IRON[0])),
        stroke('M-37 -170V-116', light, 6), circle(-6, -134, 21, shade), circle(-6, -134, 15, SUN),
        stroke('M-6 -134L2 -143', shade, 4),
        fill(head, base), clip(head, rect(20, -270, 30, 80, shade)), stroke('M-12 -212Q2 -203 16 -212', dark, 4.6),
        *(circle(x, -230, 11, '#FFFBE0') + circle(x + 3, -231, 5, dark) for x in (-13, 15)),
        two_tone('M-34 -262Q-30 -304 2 -304Q32 -304 36 -262Z', straw[2], straw[0], -14, 0),
        fill('M-35 -280Q0 -290 35 -280L36 -264H-34Z', '#C9684A'),
        fill('M-68 -254Q-30 -276 2 -274Q40 -274 70 -252Q30 -258 0 -258Q-34 -258 -68 -254Z', straw[1]),
        fill('M-42 -202Q0 -188 42 -202L40 -180Q0 -168 -40 -180Z', GREEN),
        two_tone('M-30 -186L-66 -128L-40 -120L-10 -180Z', DARK_GREEN, GREEN, -14, -2)))
    return picture


@piece('race/wasteland/props/traffic-light')
def prop_traffic_light():
    """A traffic light that stays green, 3.5 units high. Origin: its foot. Lay a glow over its lamp at 38,-260."""
    light, _, shade = STEEL
    picture = Picture(-40, -370, 130, 380)
    box = 'M-24 -84Q-24 -92 -16 -92H16Q24 -92 24 -84V10Q24 18 16 18H-16Q-24 18 -24 10Z'
    picture.add(stroke('M0 4L-6 -150Q-6 -200 14 -240', shade, 12), stroke('M-4 4L-10 -150Q-10 -200 10 -240', light, 4),
                tag('g', two_tone(box, '#33484A', '#4E6A68', -7, 0), circle(0, -70, 14, '#8A5A50'),
                    circle(0, -37, 14, '#A08458'), circle(0, -4, 15, GREEN), circle(-4, -8, 6, LIGHT_GREEN),
                    transform='translate(36,-258) rotate(14)'))
    return picture


@piece('race/wasteland/props/wreck')
def prop_wreck():
    """A car in the dust that a plant has moved into, 3 units long. Origin: the ground under its middle."""
    picture = Picture(-170, -220, 340, 230)
    light, base, shade = IRON
    body = ('M-146 6L-150 -44Q-148 -60 -130 -62L-88 -66L-60 -104Q-54 -110 -44 -110H28Q40 -110 48 -102L78 -64L138 -52'
            'Q150 -48 150 -34V6Z')
    picture.add(place(8, -96, 1.7, plant(-58, 56, 18, -18)),
                tag('g', fill(body, base),
                    clip(body, rect(-160, -36, 320, 60, shade),
                         stroke('M-146 -58L-88 -64L-58 -106M-44 -108H28', light, 7)),
                    fill('M-74 -66L-52 -98H-14V-66ZM-4 -66V-98H26Q34 -98 40 -92L60 -66Z', '#3E3A40'),
                    circle(138, -34, 8, SUN), transform='rotate(-4)'),
                fill('M-170 10Q-150 -18 -100 -12Q-40 -8 0 -18Q60 -26 110 -8Q150 -10 170 10Z', '#EBD096'))
    return picture


@piece('race/wasteland/props/pump')
def prop_pump():
    """A petrol pump, 2.2 units high. Origin: the ground under its middle."""
    picture = Picture(-60, -230, 130, 240)
    light, base, shade = STEEL
    hose, cream = '#4C5A58', '#F6E8BE'
    picture.add(stroke('M32 -120Q66 -110 58 -60Q54 -20 36 -40', hose, 7),
                two_tone('M-34 4V-150Q-34 -166 -18 -166H18Q34 -166 34 -150V4Z', shade, base, -20, 0),
                stroke('M-27 -148V-10', light, 6), fill('M-22 -150H22V-112H-22Z', cream),
                stroke('M0 -116L10 -136', hose, 5), fill('M-42 6V-8H42V6Z', shade), circle(0, -192, 28, cream),
                circle(0, -192, 20, GREEN))
    return picture


@piece('race/wasteland/props/tyres')
def prop_tyres():
    """Old tyres with a sprout in them, 1.8 units high. Origin: the ground under their middle."""
    picture = Picture(-80, -190, 160, 200)
    picture.add(place(4, -102, 1.4, sprout()))
    for x, y in (0, -17), (6, -51), (-4, -85):
        tyre = f'M{x - 42} {y - 19}H{x + 42}Q{x + 68} {y} {x + 42} {y + 19}H{x - 42}Q{x - 68} {y} {x - 42} {y - 19}Z'
        picture.add(two_tone(tyre, '#4C4A50', '#7A746E', -7, -7))
    return picture


@piece('race/wasteland/props/dead-tree')
def prop_dead_tree():
    """A bare tree with a vulture on it, 3 units high. Origin: foot of the trunk."""
    picture = Picture(-150, -310, 290, 320)
    wood = ('M-20 6Q-8 -20 -10 -90Q-14 -140 -60 -190L-110 -214L-106 -222L-60 -206Q-56 -240 -72 -280L-64 -282'
            'Q-44 -244 -46 -204Q-14 -180 -2 -140Q14 -200 60 -240L64 -300H72V-248L120 -270L122 -262L70 -232'
            'Q24 -190 14 -110Q8 -20 24 6Z')
    picture.add(two_tone(wood, '#8C6A58', '#D6B48C', -5, 0), place(-92, -222, 1, vulture()))
    return picture


def vulture():
    """It sits on 0,0; 64 high."""
    return (two_tone('M-22 6Q-30 -20 -14 -40Q4 -50 16 -34Q26 -10 10 6L0 24Z', '#5A5A5E', '#84807C', -14, 0)
            + ellipse(6, -42, 15, 8, '#F6E8CC') + circle(14, -54, 10, '#E0A08A')
            + fill('M20 -60Q36 -58 34 -46Q28 -50 20 -48Z', '#F3D488') + circle(16, -56, 2.6, '#2C2A30'))
