"""Miami: a boardwalk along the beach, pastel hotels and turquoise water at noon."""
import math
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.materials import star
from drawing.shapes import between, cloud, frond, haze, scallops, sparkle, sun, tuft, wave
from drawing.svg import (NAVY, Picture, circle, clip, ellipse, fill, mix, piece, place, rect, stroke, tag, two_tone)

LOCATION = Location(
    sun=(442, 180), sunlight=(700, '#FFE9B0', .22), shade=(.0052, .0072, .0062), dust='#FFF9EE', clods='#E9B98C',
    shadows=.8)
PINK, DARK_PINK = '#FF5CA8', '#D93A8C'      # the one accent: flamingos, parasols, the hut's roof
SEA = '#1F86A8'         # where it is deep, and below all layers
HOTELS = {              # wall, side
    'pink': ('#FFC2CE', '#E89AB4'), 'mint': ('#C4EEDA', '#8CCFC2'), 'lemon': ('#FFE7AE', '#ECBC86'),
    'lilac': ('#DCD0F4', '#AFA0DC'), 'peach': ('#FFD2B8', '#F0A48E')}


# Backdrop

@piece('race/miami/sky/sky')
def sky():
    """Summer sky over the sea."""
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#12AFD6'), (.2, '#3FCBE0'), (.33, '#8CE6E6'), (.46, '#FFF1E2'), (.65, SEA),
                           (1, SEA))
    picture.cover(air)
    sun(picture, LOCATION.sun, 42, '#FFFFFF', '#FFF3A8', '#FFF4C0', reach=7)
    for x, y, width in (1004, 176, 240), (778, 136, 140), (1096, 244, 120):
        picture.add(cloud(x, y, width, '#FFFFFF', '#FFE3E4', random.Random(int(x))))
    return picture


def glitter(picture, dice, count, top, length, height):
    """Sunlight on the water of a layer; the further down, the less."""
    for _ in range(count):
        x, y, width = dice.uniform(0, 1940), top + dice.random() ** 1.7 * 110, length * dice.uniform(.4, 1.6)
        picture.add(sparkle(x, y, width, height, '#FFFFFF', .75))


@piece('race/miami/layers/layer1')
def layer1():
    """Heaped summer clouds, sails and a cruise ship on the horizon."""
    dice = random.Random(7)
    picture = canvas.layer(-400, 270)
    for x, y, width in (90, -36, 400), (820, -44, 310), (1560, -20, 440):
        picture.tiled('cloud', x, width / 2 + 10, cloud(x, y, width, '#FFFFFF', '#FFE3E4', dice))
    haze(picture, '#FFF4D2', -60, 64, .7)
    picture.cover(picture.gradient('sea', (0, '#B8F0EC'), (.1, '#6FDCE2'), (.4, '#2FBBD0'), (1, '#1A93BC')), 2)
    glitter(picture, dice, 80, 8, 32, 2.4)
    picture.add(place(1150, 6, 1, cruise_ship()))
    for x, size in (330, .6), (700, .4), (1780, .5):
        picture.add(place(x, 6, size, sail()))
    return picture


def sail():
    return (fill('M2 -6V-92Q38 -50 44 -6Z', '#FFFFFF') + fill('M-4 -6V-78Q-24 -40 -32 -6Z', '#FFD3DF')
            + fill('M-36 -4H46L34 8H-26Z', '#E9F8F8'))


def cruise_ship():
    """A white ship, 240 long."""
    hull = 'M-116 -22H104L128 -30L112 6H-106Z'
    return (fill('M-96 -22V-44H-80V-56H74L84 -44V-22Z', '#FFFFFF')
            + fill('M-96 -34H84V-30H-96ZM-80 -47H80V-43H-80Z', '#A8DEE8')
            + fill('M-52 -56L-48 -76H-26V-56ZM-8 -56L-4 -76H18V-56Z', '#FF8FC0') + fill(hull, '#F4FCFC')
            + clip(hull, rect(-130, -10, 270, 20, '#7CC8DC')))


@piece('race/miami/layers/layer2')
def layer2():
    """Pastel hotels by the bay."""
    dice = random.Random(4)
    picture = canvas.layer(-300, 270)
    for x, width, height, crown, colour in (
            (40, 124, 146, 'fin', 'lemon'), (178, 140, 92, 'steps', 'pink'), (318, 128, 190, 'fin', 'mint'),
            (452, 130, 116, 'steps', 'lilac'), (588, 124, 74, 'fin', 'peach'), (1130, 130, 88, 'steps', 'lemon'),
            (1266, 130, 160, 'fin', 'pink'), (1404, 138, 104, 'steps', 'mint')):
        picture.tiled('hotel', x, width / 2 + 4, hotel(x, width, height, crown, *HOTELS[colour]))
    for left, right in (-40, 670), (1050, 1490):
        picture.tiled('promenade', (left + right) / 2, (right - left) / 2, promenade(left, right, dice))
    haze(picture, '#FFF4D2', -60, 68, .6)
    picture.cover(picture.gradient('bay', (0, '#DDF8EC'), (.08, '#8CE6E4'), (.4, '#39C2D0'), (1, '#1F93B4')), 8)
    glitter(picture, dice, 90, 12, 46, 3)
    return picture


def hotel(x, width, height, crown, wall, side):
    """Rounded at its corners, with a ledge over each row of windows, and a fin or steps in its middle."""
    left, right, top, r = x - width / 2, x + width / 2, -height, 22
    outline = f'M{left} 10V{top + r}Q{left} {top} {left + r} {top}H{right - r}Q{right} {top} {right} {top + r}V10Z'
    panes = ledges = ''
    for y in range(int(top) + 20, -8, 26):
        panes += f'M{left + 6} {y}H{x - 16}v11H{left + 6}ZM{x + 16} {y}H{right - 6}v11H{x + 16}Z'
        ledges += f'M{left - 3} {y - 6}H{x - 14}v4H{left - 3}ZM{x + 14} {y - 6}H{right + 3}v4H{x + 14}Z'
    middle = (f'M{x - 12} 10V{top - 26}Q{x} {top - 44} {x + 12} {top - 26}V10Z' if crown == 'fin' else
              f'M{x - 14} 10V{top - 18}H{x + 14}V10ZM{x - 24} 10V{top - 9}H{x + 24}V10Z')
    return (fill(outline, wall) + clip(outline, rect(right - width * .2, top, width * .2, 330 - top, side))
            + fill(panes, '#7FC4D8') + fill(ledges, '#FFFFFF') + fill(middle, mix(wall, '#FFFFFF', .45))
            + fill(f'M{x + 4} 10V{top - 8}H{x + 12}V10Z', side, opacity=.5) + circle(x, top + 6, 6, '#7FC4D8'))


def promenade(left, right, dice):
    """The bank in front of the hotels, with a hedge and small palms."""
    hedge = [(x, dice.uniform(-12, -7)) for x in range(left + 10, right, 26)]
    palms = [place(x, 6, dice.uniform(.13, .18), palm(dice.choice([1, -1]))) for x in range(left + 50, right - 20, 92)]
    bank = f'M{left} 14Q{left + 10} 2 {left + 40} 2H{right - 40}Q{right - 10} 2 {right} 14Z'
    return fill(f'M{left + 10} 6{scallops(hedge, .6)}V6Z', '#8CD8B4') + ''.join(palms) + fill(bank, '#FFF0D4')


@piece('race/miami/layers/layer3')
def layer3():
    """Islands of sand with palms, parasols and a lifeguard's hut."""
    dice = random.Random(8)
    picture = canvas.layer(-260, 330)
    picture.cover(picture.gradient('lagoon', (0, '#A6F0E6'), (.1, '#5CDCDC'), (.3, '#2FBACB'), (1, SEA)), 14)
    glitter(picture, dice, 90, 20, 55, 3.4)
    picture.add(island(310, 760), island(1420, 640), place(380, 20, 1, hut()))
    for x, height, lean in ((90, 170, -1), (180, 130, 1), (590, 160, 1), (1200, 176, 1), (1300, 128, -1),
                            (1640, 166, -1)):
        picture.add(place(x, 24, height / 400, palm(lean)))
    for x in 250, 500, 1420, 1500:
        picture.add(place(x, 26, .5, parasol()))
    return picture


def island(x, width):
    """Flat sand with foam round it."""
    left, right = x - width / 2, x + width / 2
    sand = f'M{left} 40Q{x - width * .4} 18 {x - width * .1} 18Q{x + width * .4} 16 {right} 40Q{x} 66 {left} 40Z'
    return two_tone(sand, '#FFFFFF', '#FFE7C2', 0, -5)


def palm(lean):
    """A palm that leans to the right, or with lean -1 to the left; 430 high."""
    light, base, shade = '#7FD8A0', '#35B09A', '#1F8C8C'
    trunk = 'M-14 0Q-6 -170 44 -296L60 -292Q18 -170 14 0Z'
    rings = ''.join(f'M-24 {y}q26 10 60 -6' for y in range(-20, -290, -24))
    shapes = [fill(trunk, '#E8BE9C'),
              clip(trunk, fill('M4 0Q10 -170 54 -300H80V0Z', '#B98A78'), stroke(rings, '#B98A78', 4))]
    for angle, length, leaf in ((2.8, 176, shade), (.3, 176, shade), (2.2, 160, shade), (.9, 160, shade),
                                (3.1, 156, base), (.05, 156, base), (2.5, 146, base), (.62, 146, base),
                                (1.5, 130, base)):
        shapes.append(place(52, -296, 1, frond(angle, length, leaf, light)))
    nuts = [circle(x, y, 11, '#C98A6C') for x, y in ((42, -284), (62, -282), (52, -274))]
    return tag('g', *shapes, *nuts, transform=f'scale({lean},1)')


def hut():
    """A lifeguard's hut on stilts, 120 high."""
    return (stroke('M-34 4L-26 -44M34 4L26 -44M-30 -18L28 -40M30 -18L-28 -40', '#E0B090', 5)
            + rect(-52, -50, 104, 8, '#FFFFFF') + rect(-34, -92, 68, 42, '#FFE38C') + rect(14, -92, 20, 42, '#EDB868')
            + rect(-24, -82, 28, 20, '#4FB6CC') + fill('M-46 -90L-30 -116H30L46 -90Z', PINK)
            + fill('M16 -116H30L46 -90H20Z', DARK_PINK) + stroke('M-50 -50V-64H-34M50 -50V-64H34', '#FFFFFF', 3))


def parasol():
    """Pink and white, 160 high."""
    top = 'M-90 -92Q-70 -150 0 -156Q70 -150 90 -92Q68 -104 46 -92Q24 -104 0 -92Q-24 -104 -46 -92Q-68 -104 -90 -92Z'
    return (stroke('M0 -158L6 4', '#FFFFFF', 7) + fill(top, '#FFFFFF')
            + clip(top, fill('M0 -160L-90 -80H-46ZM0 -160L0 -80H46ZM0 -160L90 -80H140V-160Z', PINK),
                   fill('M10 -160Q60 -130 70 -80H140V-160Z', '#7A3A8C', opacity=.18)))


# Track

@piece('race/miami/track/face')
def face():
    """A reef below the beach."""
    picture = canvas.face()
    picture.cover(picture.gradient('reef', (0, '#23A0B0'), (.1, '#1F93A6'), (.22, '#186C92'), (.42, '#143E72'),
                                   (1, '#10305A')))
    for top, bottom, seed, colour, opacity in (
            (130, 200, 1, '#7FE0D8', .4), (300, 420, 5, '#12608C', .5), (520, 560, 7, '#3FA8C4', .3),
            (620, 790, 9, '#0F2C58', .5)):
        picture.add(track.stratum(top, bottom, seed, colour, opacity, swing=36))
    for x, y, size, light, shade in ((130, 350, 1, '#D9828E', '#8A4A7C'), (400, 300, .8, '#E8AE8C', '#A86A74'),
                                     (860, 400, 1.1, '#8A8CD8', '#4E56A4')):
        picture.add(place(x, y, size, coral(light, shade)))
    picture.add(fill(star(644, 245, 42, 19), '#B5307C', stroke='#B5307C', stroke_width=7, stroke_linejoin='round'),
                fill(star(640, 240, 42, 19), PINK, stroke=PINK, stroke_width=7, stroke_linejoin='round'),
                stroke(star(640, 240, 27, 5), '#FF9CC8', 4))
    track.crust(picture, picture.gradient('sand', (0, '#FFE9C4'), (1, '#F0BE8C')), '#0E3E66', '#FFFFFF', bumps=12)
    return picture


def coral(light, shade):
    twigs = ('M0 40V-10M0 20Q-34 10 -34 -24M0 8Q30 0 32 -34M-34 -6Q-50 -14 -50 -30M32 -14Q50 -18 52 -36'
             'M0 -10Q-6 -30 -12 -40M0 -4Q8 -26 12 -46')
    return stroke(twigs, shade, 17, transform='translate(4,4)') + stroke(twigs, light, 12)


@piece('race/miami/track/band')
def band():
    """The ride surface: sand, and a boardwalk through it."""
    dice = random.Random(9)
    picture = canvas.band()
    picture.cover(picture.gradient('sand', (0, '#FFF3DC'), (.5, '#FFE6C4'), (1, '#F9D3AC')))
    picture.add(track.drift(80, 110, 1, '#FFFBEF', .8), track.drift(330, 120, 2, '#F7D6AE', .6),
                track.drift(560, 90, 3, '#FFF6E2', .8), track.drift(760, 110, 4, '#F3CBA2', .6),
                rect(0, 990, 1000, 14, '#FFFFFF'), rect(0, 1000, 1000, 255, '#C99A84', id='boardwalk'))
    for x in range(0, 1000, 50):
        plank = mix('#F6DDC6', dice.choice(['#FFFFFF', '#EBC3A6']), dice.uniform(.1, .4))
        picture.add(rect(x + 2, 1000, 46, 236, plank))
    picture.add(rect(0, 1236, 1000, 20, '#D9A98E'))
    picture.cover('#FFFFFF', 1255)
    return picture


@piece('race/miami/track/strip-front')
def strip_front():
    """Beach grass, shells."""
    dice = random.Random(15)
    picture = canvas.front_strip()
    for x, size in (50, 42), (100, 28), (330, 34), (520, 44), (575, 30), (800, 38), (940, 30):
        picture.tiled('grass', x, size * 1.3, tuft(x, 9, size, dice, ('#D6E58A', '#8CC88A', '#4FA08A')))
    picture.add(place(220, 8, 1.1, shell('#FFFFFF', '#F0A8B8')), place(690, 8, .9, shell('#FFE0C8', '#E8A07C')))
    return picture


def shell(light, shade):
    """A scallop, 38 high."""
    ribs = ''.join(f'M0 0L{22 * math.sin(angle)} {-32 * math.cos(angle)}' for angle in (-.9, -.45, 0, .45, .9))
    return (fill('M-7 2L-26 -14Q-24 -38 0 -38Q24 -38 26 -14L7 2Z', light)
            + fill('M6 2L10 -34Q25 -32 26 -14L7 2Z', shade, opacity=.6) + stroke(ribs, shade, 2.6))


@piece('race/miami/track/strip-back')
def strip_back():
    """A rope between white posts, beach grass."""
    dice = random.Random(16)
    picture = canvas.back_strip()
    posts = range(100, 2000, 200)
    picture.add(stroke('M-100 -64' + 'q100 30 200 0' * 11, '#E8B48C', 7),
                fill(''.join(f'M{x - 9} 4V-80H{x + 9}V4Z' for x in posts), '#FFFFFF'),
                fill(''.join(f'M{x + 2} 4V-80H{x + 9}V4Z' for x in posts), '#C9D6E0'))
    for x, size in (200, 90), (560, 70), (760, 100), (1180, 80), (1480, 96), (1820, 76):
        picture.add(tuft(x, 12, size, dice, ('#A9E09A', '#5FC09A', '#3A9C92')))
    return picture


def reef(picture, tones):
    """What one sees through a gap in the road: rock that the sea has worn, under a crust of sand."""
    sand, base, shade, _ = tones
    picture.cover(base)
    for number in range(7):
        line, top = wave(random.Random(number), picture.width, (2, 44), (5, 26), (9, 10)), 200 + 280 * number
        low = top + 100 + number % 3 * 50
        picture.add(fill(between(lambda x: top + line(x), lambda x: low + .6 * line(x), picture.width),
                         mix(base, '#FFFFFF', .3) if number % 2 else shade))
    line = wave(random.Random(2), picture.width, (6, 14), (11, 9))
    for thick, colour in (96, shade), (72, sand):
        picture.add(fill(between(lambda x: 0, lambda x: thick + line(x), picture.width), colour))


# Props

@piece('race/miami/props/palm', 1, -130)
@piece('race/miami/props/palm-2', -1, -234)
def prop_palm(lean, left):
    """Palm, 4.3 units high. Origin: its foot."""
    picture = Picture(left, -436, 364, 440)
    picture.add(palm(lean))
    return picture


@piece('race/miami/props/hut')
def prop_hut():
    """Lifeguard's hut, 3 units high. Origin: the ground under its middle."""
    picture = Picture(-140, -300, 280, 310)
    picture.add(place(0, 4, 2.5, hut()))
    return picture


@piece('race/miami/props/parasol')
def prop_parasol():
    """Parasol, 2.2 units high. Origin: its foot."""
    picture = Picture(-140, -230, 280, 240)
    picture.add(place(0, 0, 1.4, parasol()))
    return picture


@piece('race/miami/props/surfboards')
def prop_surfboards():
    """Surfboards in the sand, 2.5 units high. Origin: the ground under their middle."""
    picture = Picture(-120, -260, 240, 270)
    for x, turn, height, colour, stripe in ((-62, -7, 210, '#FFD75A', '#FFFFFF'), (60, 8, 220, '#4FCFD0', '#FFFFFF'),
                                            (0, 0, 246, '#FFFFFF', PINK)):
        board = f'M-24 4Q-34 {-height * .55} 0 {-height}Q34 {-height * .55} 24 4Z'
        side = rect(14, -height, 30, height + 9, '#3A5C9C', opacity=.22)
        picture.add(tag('g', fill(board, colour), clip(board, rect(-7, -height, 14, height + 9, stripe), side),
                        transform=f'translate({x},0) rotate({turn})'))
    picture.add(ellipse(0, 4, 104, 9, '#FFEFD6'))
    return picture


@piece('race/miami/props/flamingo')
def prop_flamingo():
    """Flamingo, 1.9 units high. Origin: its foot."""
    picture = Picture(-90, -200, 180, 210)
    neck = 'M34 -98Q62 -112 44 -140Q26 -166 42 -180Q54 -188 62 -176'
    body = 'M-72 -86Q-46 -124 0 -122Q42 -120 42 -98Q36 -74 -4 -72Q-40 -70 -72 -86Z'
    picture.add(stroke('M0 4V-76M8 -76L26 -46L6 -40', '#FF9AC4', 5), stroke(neck, PINK, 13), fill(body, PINK),
                clip(body, fill('M-80 -84Q-40 -112 8 -104Q30 -92 4 -84Q-30 -78 -80 -70Z', '#FF9CC8')),
                fill('M56 -184Q72 -186 74 -172Q76 -158 66 -152Q66 -166 54 -170Z', '#FFF3E0'),
                fill('M73 -168Q76 -158 66 -152L66 -162Z', NAVY), circle(54, -178, 3, NAVY))
    return picture


@piece('race/miami/props/car')
def prop_car():
    """Open car, 3.8 units long. Origin: the ground under its middle."""
    picture = Picture(-200, -160, 400, 170)
    body = ('M-186 -34Q-194 -80 -190 -104L-168 -100Q-150 -90 -120 -90H36Q130 -92 172 -78Q190 -68 188 -34'
            'Q186 -26 176 -26H-176Q-186 -26 -186 -34Z')
    seats = ''.join(f'M{x} -84V-114Q{x + 4} -126 {x + 18} -124Q{x + 28} -122 {x + 30} -84Z' for x in (-88, -26))
    picture.add(fill(seats, PINK), fill('M32 -88L56 -140H68L62 -88Z', '#C9F2FA'),
                stroke('M32 -88L58 -142', '#FFFFFF', 7), fill(body, '#74D8CE'),
                clip(body, rect(-200, -58, 400, 40, '#3FA6B2'), rect(-200, -64, 400, 8, '#FFFFFF'),
                     stroke('M-186 -102L-168 -98Q-150 -88 -120 -88H36Q130 -90 172 -76', '#E2FFF8', 7)),
                circle(178, -66, 9, '#FFFBE6'), rect(-196, -44, 30, 11, '#FFFFFF'), rect(166, -44, 30, 11, '#FFFFFF'))
    for x in -116, 112:
        picture.add(circle(x, -30, 38, '#2F8A98'), circle(x, -26, 31, '#46416E'), circle(x, -26, 18, '#FFFFFF'))
    return picture
