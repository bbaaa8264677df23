"""New York: over the roofs of the old brick houses, early in the morning."""
import math
import random

from drawing import canvas
from drawing.location import Location
from drawing.shapes import cloud, haze, sun, tower, tuft
from drawing.svg import (NAVY, Picture, circle, clip, fill, mix, piece, place, polyline, rect, smooth, stroke, tag,
                         two_tone)

LOCATION = Location(
    sun=(394, 225), sunlight=(720, '#FFCF96', .30), shade=(.012, .0104, .0068), dust='#FFF4EA', clods='#94473F',
    shadows=.8)
YELLOW = '#FFC423'      # the one accent: cabs, the line on the road, a window where somebody is up
STEEL, DARK_STEEL, CREAM = '#8C97BC', '#69749F', '#FFE9D2'
BRICK = '#EBAC8E', '#C67F66', '#935E74'     # light, base, shade
MIST, DARK = '#A684A4', '#2A1A34'       # deep in the streets, and deep below the roof one rides on


# Backdrop

@piece('race/newyork/sky/sky')
def sky():
    """Clear morning sky."""
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#2F86D6'), (.17, '#62ABE4'), (.3, '#AFD8EC'), (.46, '#FFE9CC'), (.65, MIST),
                           (1, MIST))
    picture.cover(air)
    sun(picture, LOCATION.sun, 42, '#FFFBEA', '#FFDF9C', '#FFDCA0')
    for x, y, width in (752, 146, 180), (978, 212, 130), (1088, 148, 210):
        picture.add(cloud(x, y, width, '#FFFFFF', '#E6E4F0', random.Random(int(x))))
    return picture


@piece('race/newyork/layers/layer1')
def layer1():
    """Clouds, far towers, the statue in the harbour."""
    dice = random.Random(9)
    picture = canvas.layer(-400, 270)
    x = 0
    while x < picture.width:
        width = dice.uniform(26, 58)
        height = 20 + dice.uniform(30, 96) * (.35 + .65 * math.sin(x / picture.width * 2 * math.pi + 2.2) ** 2)
        if not 700 < x < 1000:      # the harbour
            picture.tiled('tower', x, width / 2 + 4,
                          tower(x, width, height, ('#BCCBE3', '#ABBDDC', '#A3B5D6', '#FFF0C8'), dice,
                                dice.choice(['flat', 'step', 'flat', 'slant', 'spire']),
                                window=(3.4, 4.2), lit=.12, foot=8, rim='#F3E9E4'))
        x += width * dice.uniform(.7, 1.1)
    picture.add(place(850, 6, 1.35, statue()))
    haze(picture, '#FFE9CC', -60, 66, .85)
    picture.cover(picture.gradient('water', (0, '#FFEBD2'), (.12, '#D3DDEC'), (1, '#9DB4DA')), 4)
    return picture


def statue():
    """A woman with a crown and a torch on her pedestal, 120 high."""
    robe = 'M-15 -46L-11 -76Q-10 -87 -3 -87H4L12 -94L13 -110H18L17 -88L10 -76L15 -46Z'
    crown = 'M-6 -96L-15 -101L-7 -101L-10 -110L-3 -104L0 -114L3 -104L10 -110L7 -101L15 -101L6 -96Z'
    return (fill('M-42 4L-34 -8H34L42 4Z', '#AABCD8') + fill('M-20 -8L-15 -40H15L20 -8Z', '#D6D9E4')
            + fill('M4 -8V-40H15L20 -8Z', '#B4C2DC') + rect(-18, -47, 36, 7, '#E6E2E6')
            + two_tone(robe, '#86BCC0', '#A6D4CC', -6, 0) + circle(0, -93, 6, '#A6D4CC') + fill(crown, '#A6D4CC')
            + fill('M-14 -78L-5 -82L-2 -66L-11 -62Z', '#D2EADF')
            + fill('M9 -112H22Q24 -120 16 -130Q8 -120 9 -112Z', '#FFDC78'))


@piece('race/newyork/layers/layer2')
def layer2():
    """Towers of the city, and the great bridge over the river."""
    dice = random.Random(14)
    picture = canvas.layer(-300, 270)
    near, far = ('#9DB0D6', '#8398C6', '#6F86B8', '#FFEDB4'), ('#B0C0DF', '#9BAED4', '#8DA2CC', '#FFF0C4')
    for x, width, height, roof, tones in (
            (60, 70, 150, 'flat', far), (196, 58, 178, 'spire', far), (330, 64, 140, 'step', far),
            (455, 56, 166, 'flat', far), (560, 60, 112, 'slant', far),
            (20, 66, 104, 'step', near), (118, 74, 196, 'flat', near), (262, 84, 250, 'crown', near),
            (392, 70, 176, 'step', near), (500, 66, 130, 'flat', near), (620, 60, 78, 'flat', near),
            (1960, 72, 120, 'flat', near), (1890, 56, 84, 'step', near)):
        picture.tiled('tower', x, width / 2 + 6, tower(x, width, height, tones, dice, roof, window=(4.4, 6), lit=.14,
                                                       foot=10, rim='#FFE6CE'))
    picture.add(suspension_bridge(1060, 1560))
    haze(picture, '#FFE9CC', -70, 78, .75)
    picture.cover(picture.gradient('river', (0, '#FFE6CA'), (.1, '#C4D3E8'), (1, '#7D9ACB')), 6)
    return picture


def suspension_bridge(left, right):
    """Cables between two stone towers with pointed arches."""
    deck, top, side = -46, -204, 300
    middle, half = (left + right) / 2, (right - left) / 2

    def cable(x):
        if left < x < right:
            return deck - 12 + (top - deck + 12) * ((x - middle) / half) ** 2
        return deck + (top - deck) * (1 - max(left - x, x - right) / side) ** 1.5

    ways = range(left - side, right + side + 1, 20)
    stays = ''.join(f'M{x} {top}L{x + reach} {deck}' for x in (left, right) for reach in range(-180, 181, 40) if reach)
    shapes = [stroke(stays, '#B4BEDA', 1.6), stroke(''.join(f'M{x} {cable(x)}V{deck}' for x in ways), '#9AA8CE', 2),
              stroke(polyline((x, cable(x)) for x in ways), '#8492BF', 5),
              stroke(polyline((x, cable(x) - 2) for x in ways), CREAM, 1.8),
              rect(left - side - 200, deck, right - left + 2 * side + 400, 12, '#8492BF'),
              rect(left - side - 200, deck, right - left + 2 * side + 400, 3, CREAM)]
    for x in left - side, right + side:
        shapes.append(fill(f'M{x - 34} 8L{x - 30} {deck + 10}H{x + 30}L{x + 34} 8Z', '#9AA3C6'))
    stone = ('M-34 10L-30 -200H30L34 10ZM-21 -52V-126Q-21 -148 -12 -162Q-3 -148 -3 -126V-52Z'
             'M21 -52V-126Q21 -148 12 -162Q3 -148 3 -126V-52ZM-22 10V-32H-4V10ZM22 10V-32H4V10Z')
    for x in left, right:
        shapes.append(place(x, 0, 1, fill(stone, '#B9B3CC', fill_rule='evenodd'),
                            fill('M22 10L21 -200H30L34 10ZM-3 10V-200H3V10Z', '#938FB6'),
                            fill('M-34 10L-30 -200H-26L-28 10Z', CREAM), rect(-35, -212, 70, 14, '#C9C2D4'),
                            rect(-35, -212, 70, 4, CREAM)))
    return ''.join(shapes)


@piece('race/newyork/layers/layer3')
def layer3():
    """Brick houses with water towers and laundry, and the railway on its trestle behind them."""
    dice = random.Random(5)
    picture = canvas.layer(-260, 330)
    picture.cover('#E4C4BC', 20)
    picture.add(trestle(), place(860, -23, 1, train()))
    for x, y, size in (96, -94, .4), (1476, -104, .4), (240, -60, .3):
        picture.add(place(x, y, size, water_tank()))
    for x, y in (395, -110), (1625, -68):
        picture.add(place(x, y, .8, chimney()))
    picture.add(place(425, -90, 1, laundry(133, '#FFFFFF', YELLOW, '#8FBCE6', '#FFFFFF')))
    for x, width, height in ((90, 150, 96), (236, 128, 62), (366, 118, 112), (492, 122, 48), (604, 92, 100),
                             (1330, 130, 54), (1466, 136, 106), (1606, 130, 70), (1950, 140, 44)):
        picture.tiled('house', x, width / 2 + 10, tenement(x, width, height, dice))
    haze(picture, '#FFE3D0', -56, 76, .5)
    picture.cover(picture.gradient('mist', (0, '#FFE3D0', .6), (.5, '#D9B4B8'), (1, MIST)), 20)
    roofs_below(picture, random.Random(14))
    return picture


def roofs_below(picture, dice):
    """What a high jump shows: the roofs of lower houses in the mist of the streets, two rows of them."""
    for row, (y, wall, side, edge) in enumerate(((104, '#DDB2AE', '#C99CA6', '#F8D8C8'), (188, '#CC9A9E', '#B18498', '#F0C4B6'))):
        x = 40 + 60 * row
        while x < picture.width - 110:
            width, top = min(dice.uniform(100, 190), picture.width - 8 - x), y + dice.uniform(-16, 22)
            windows = ''.join(f'M{x + 14 + i * 24} {top + 22 + j * 30}h10v14h-10Z'
                              for i in range(int((width - 40) / 24)) for j in range(3))
            shapes = [rect(x, top, width, 330 - top, wall), rect(x + width * .84, top, width * .16, 330 - top, side),
                      fill(windows, side), rect(x - 4, top - 6, width + 8, 8, edge)]
            if dice.random() < .4:
                lit = x + 14 + 24 * dice.randrange(int((width - 40) / 24))
                shapes.append(rect(lit, top + 22, 10, 14, '#FFE2A0'))
            if dice.random() < .14:
                shapes.insert(0, tag('g', place(x + width * .4, top - 4, .26 + .06 * row, water_tank()), opacity=.6))
            elif dice.random() < .6:
                shapes.insert(0, rect(x + width * .3, top - 20, 16, 18, side))
            picture.add(*shapes)
            x += width + dice.choice((8, 14, 90))
        thick = .55 + .45 * row
        picture.cover(picture.gradient(f'street{row}', (0, MIST, 0), (.55, MIST, thick), (1, MIST, thick)), y + 20)


def trestle():
    """The elevated railway, all along the layer."""
    legs = ''.join(f'M{x} 60V4M{x + 34} 60V4M{x} 34L{x + 34} 8M{x + 34} 34L{x} 8' for x in range(20, 2048, 128))
    lattice = ''.join(f'M{x} -2l16 -16l16 16' for x in range(0, 2048, 32))
    return (stroke(legs, DARK_STEEL, 5) + rect(0, -20, 2048, 22, STEEL) + stroke(lattice, DARK_STEEL, 2.4)
            + rect(0, -23, 2048, 5, CREAM) + rect(0, 0, 2048, 5, DARK_STEEL))


def train():
    """Four steel cars."""
    shapes = []
    for x in range(0, 480, 120):
        body = f'M{x + 1} -4V-36Q{x + 1} -42 {x + 8} -42H{x + 110}Q{x + 117} -42 {x + 117} -36V-4Z'
        windows = ''.join(f'M{x + 10 + i * 21} -32h14v12h-14Z' for i in range(5))
        shapes += [rect(x + 8, -6, 100, 6, DARK_STEEL), fill(body, '#DCE3F0'), rect(x + 1, -12, 116, 8, '#A9B6D4'),
                   rect(x + 1, -16, 116, 5, YELLOW), fill(windows, '#7089B6')]
    return ''.join(shapes)


def tenement(x, width, height, dice):
    """A brick house with a cornice and rows of windows."""
    light, wall, side = BRICK
    left, right, top = x - width / 2, x + width / 2, -height
    count = int(width / 24)
    step = width * .82 / count
    panes = sills = ''
    for y in range(int(top) + 22, 60, 32):
        for i in range(count):
            pane = left + 4 + (i + .5) * step
            panes += f'M{pane - 5} {y}h10v16h-10Z'
            sills += f'M{pane - 7} {y + 16}h14v4h-14Z'
    awake = left + 4 + (dice.randrange(count) + .5) * step
    return (rect(left, top, width, 330 - top, wall) + rect(left, top, 5, 330 - top, light) + fill(panes, '#7E6A92')
            + fill(sills, '#F0CDB6') + rect(awake - 5, top + 22, 10, 16, '#FFE08A')
            + rect(right - width * .16, top, width * .16, 330 - top, side)
            + (fire_escape(left + 20, top) if height > 95 else '')
            + fill(f'M{left - 5} {top - 8}H{right + 5}L{right} {top + 6}H{left}Z', '#E9B9A0')
            + rect(left - 5, top - 9, width + 10, 4, CREAM))


def fire_escape(x, top):
    """Landings below the windows, and ladders between them."""
    landings = ''.join(f'M{x} {y}h46M{x} {y - 9}h46M{x} {y}v-9M{x + 46} {y}v-9' for y in range(int(top) + 42, 40, 32))
    ladders = ''.join(f'M{x + 8} {y}l30 32' for y in range(int(top) + 42, 10, 32))
    return stroke(landings + ladders, '#7A6288', 2.4)


def water_tank():
    """A wooden barrel on steel legs, under a pointed roof; 380 high."""
    light, base, shade = '#EBBE9E', '#C48E78', '#986A72'
    barrel = 'M-72 -150L-66 -296H66L72 -150Z'
    legs = 'M-60 0L-52 -140M60 0L52 -140M-20 0V-140M20 0V-140M-58 -10L54 -130M58 -10L-54 -130'
    return (stroke(legs, DARK_STEEL, 8) + rect(-80, -154, 160, 14, STEEL)
            + fill(barrel, base) + clip(barrel, rect(-80, -300, 34, 160, light), rect(26, -300, 60, 160, shade),
                                        stroke('M-80 -184H80M-80 -226H80M-80 -266H80', shade, 5))
            + fill('M-80 -292L0 -372L80 -292Z', '#A9B2D2') + fill('M0 -372L80 -292H24Z', '#7F8BB6')
            + stroke('M-78 -294L-2 -370', CREAM, 5))


def chimney():
    """A brick chimney that steams; 48 high without its steam."""
    light, base, shade = BRICK
    steam = [circle(*puff, '#FFFFFF') for puff in ((6, -58, 10), (20, -74, 15), (44, -90, 20), (74, -106, 24),
                                                    (106, -114, 17), (126, -124, 10))]
    return (tag('g', *steam, opacity=.8) + fill('M-8 -36L-6 -48H2L4 -36Z', shade) + rect(-11, -36, 22, 40, base)
            + rect(-11, -36, 4, 40, light) + rect(4, -36, 7, 40, shade) + rect(-14, -38, 28, 7, CREAM))


def laundry(length, *colours):
    """A line that hangs from its origin to the right, full of clothes."""
    cuts = ('M-13 0L-25 13L-18 20L-13 16V40H13V16L18 20L25 13L13 0Q0 6 -13 0Z', 'M-20 0H20V44Q0 50 -20 44Z',
            'M-12 0H12L15 46H3L0 16L-3 46H-15Z')
    shapes = [stroke(f'M0 0Q{length / 2} 24 {length} 0', DARK_STEEL, 2.4)]
    for i, colour in enumerate(colours):
        share = (i + .5) / len(colours)
        shapes.append(place(length * share, 48 * share * (1 - share), length / len(colours) / 50,
                            two_tone(cuts[i % 3], colour, mix(colour, '#6C7CB0', .35), 12, 5)))
    return ''.join(shapes)


# Track

@piece('race/newyork/track/face')
def face():
    """The front of a brick house."""
    dice = random.Random(3)
    picture = canvas.face()
    picture.cover(picture.gradient('brick', (0, '#A9523F'), (.16, '#84383A'), (.34, '#5A2738'), (1, DARK)))
    for x, y in (0, 120), (250, 270), (500, 150), (740, 330), (30, 520), (560, 560):
        picture.add(*worn_bricks(x, y, dice))
    for x in 125, 375, 625, 875:
        picture.add(place(x, 200, 1, window(x == 625)), place(x, 560, 1, window(False)))
    picture.cover(picture.gradient('dark', (0, DARK, 0), (.3, DARK, .6), (.45, DARK), (1, DARK)), 100)
    blocks = ''.join(f'M{x + 11} 36h28v20h-28Z' for x in range(0, 1000, 50))
    picture.group('cornice', rect(0, 58, 1000, 30, DARK, opacity=.5), rect(0, 0, 1000, 58, '#B97A6C'),
                  fill(blocks, '#E8BBA2'), rect(0, 9, 1000, 22, '#F0C9B2'), rect(0, 56, 1000, 6.5, NAVY),
                  rect(0, 0, 1000, 9, '#FFF3E0', id='lip'))
    return picture


def worn_bricks(x, y, dice):
    """A patch where the bricks show."""
    paths = {'#CB7354': '', '#6E2C36': ''}
    for row in range(4):
        for column in range(dice.randrange(2, 4)):
            left = x + column * 48 + row % 2 * 24 + dice.randrange(2) * 48
            paths[dice.choice(['#CB7354', '#CB7354', '#6E2C36'])] += f'M{left} {y + row * 24}h42v18h-42Z'
    return [fill(path, colour, opacity=.6) for colour, path in paths.items()]


def window(lit):
    """A sash window, 1.9 units high with its frame; a cat looks out of the lit one."""
    cat = 'M-26 150Q-30 108 -12 96L-16 74L-6 84H6L16 74L12 96Q30 108 26 150Q44 146 38 118Q52 144 30 156Z'
    return (rect(-50, -4, 100, 160, '#3A1D36') + rect(-42, 4, 84, 148, YELLOW if lit else '#53304E')
            + (fill(cat, '#3A1D36') if lit else fill('M-42 4H42L-42 96Z', '#6E4660'))
            + stroke('M0 4V72M-42 74H42', '#3A1D36', 7) + rect(-60, -24, 120, 22, '#D9A58E')
            + rect(-60, 154, 120, 14, '#D9A58E'))


@piece('race/newyork/track/band')
def band():
    """The ride surface: a roof with a road painted on it."""
    dice = random.Random(6)
    picture = canvas.band()
    picture.cover(picture.gradient('roof', (0, '#FBDFCC'), (.45, '#E2D1DC'), (1, '#BCC0E0')))
    for x in range(0, 1000, 125):
        picture.add(rect(x, 0, 125, 980, dice.choice(['#FFF6EC', '#A9AACB']), opacity=round(dice.uniform(.06, .2), 2)))
    picture.add(stroke(''.join(f'M{x} 0V980' for x in range(0, 1000, 125)), '#A3A6C8', 5, opacity=.45))
    for x, y, width in (170, 640, 190), (760, 820, 230), (470, 340, 160):
        edge = smooth([(x + width * across, y + width * down) for across, down in (
            (-.5, .04), (-.34, -.2), (-.1, -.14), (.16, -.3), (.42, -.16), (.5, .08), (.2, .14), (.04, .28),
            (-.3, .2))])
        picture.tiled('puddle', x, width * .6, two_tone(edge, '#9DB4DA', '#D3E9F8', 4, 9))
    picture.group('lane', rect(0, 980, 1000, 287, '#A6AED6'), rect(0, 980, 1000, 8, '#FFF3E0'),
                  rect(0, 1040, 1000, 12, YELLOW), rect(0, 1062, 1000, 12, YELLOW))
    picture.cover('#FFF3E0', 1255)
    return picture


@piece('race/newyork/track/strip-front')
def strip_front():
    """Pigeons, weeds in the joints."""
    dice = random.Random(4)
    picture = canvas.front_strip()
    for x, size in (60, 26), (430, 30), (700, 24), (930, 28):
        picture.tiled('weed', x, size * 1.3, tuft(x, 9, size, dice, ('#B9D07A', '#7FA468', '#55806A')))
    for x, way in (220, 1), (282, -1), (610, 1):
        picture.add(tag('g', pigeon(), transform=f'translate({x},6) scale({.85 * way},.85)'))
    return picture


def pigeon():
    """Looks to the right; 46 high."""
    body = 'M-34 -12Q-14 -32 4 -32Q6 -46 16 -46Q26 -45 25 -34Q26 -10 6 -7Q-12 -4 -34 -12Z'
    return (stroke('M0 -8V0M8 -8V0', '#F08A72', 3.4) + fill(body, '#A3B0D4')
            + clip(body, fill('M4 -34Q14 -28 27 -34V-22Q14 -18 2 -26Z', '#8FD0C0'), rect(0, -50, 30, 17, '#7483B2'))
            + fill('M-32 -12Q-16 -28 2 -24Q6 -12 -8 -10Z', '#7483B2') + fill('M25 -40L33 -36L25 -34Z', '#FFE0B8')
            + circle(18, -39, 2.4, NAVY))


@piece('race/newyork/track/strip-back')
def strip_back():
    """The parapet, with what people put there."""
    dice = random.Random(8)
    picture = canvas.back_strip()
    for x, height in (310, 150), (1340, 120):
        picture.add(place(x, -50, 1, stroke(f'M0 0V{-height}M-34 {-height + 14}H34M-24 {-height + 34}H24', STEEL, 5)))
    picture.group('wall', rect(0, -62, 2000, 68, '#D9A08A'), rect(0, -62, 2000, 12, '#B57C78'),
                  rect(0, -72, 2000, 14, '#FFE9D6'))
    for x in range(100, 2000, 250):
        picture.group(f'pier-{x}', rect(x - 22, -92, 44, 98, '#E3AE96'), rect(x + 8, -92, 14, 98, '#B57C78'),
                      rect(x - 28, -104, 56, 14, '#FFE9D6'))
    for x in 230, 560, 1180, 1700:
        picture.add(tuft(x, -84, 40, dice, ('#A9C878', '#749C68', '#4F7A6C')),
                    fill(f'M{x - 40} -92H{x + 40}L{x + 32} -66H{x - 32}Z', '#E9836A'),
                    fill(f'M{x + 12} -92H{x + 40}L{x + 32} -66H{x + 12}Z', '#B95C5E'))
    return picture


def houses(picture, tones):
    """What one sees through a gap in the road: the backs of brick houses, with fire escapes."""
    light, wall, side, dark = tones
    picture.cover(wall)
    for x in range(0, picture.width, 500):
        picture.add(rect(x, 0, 30, 2400, light, opacity=.5), rect(x + 400, 0, 100, 2400, side))
        for y in range(160, 2300, 400):
            picture.add(place(x + 110, y, 1.2, window(False)), place(x + 300, y, 1.2, window(False)))
    for x in range(40, picture.width - 500, 1000):
        landings = ''.join(f'M{x} {y}h340v-90h-340ZM{x + 40} {y}l240 400' for y in range(370, 2300, 400))
        picture.add(stroke(landings, mix(side, dark, .5), 14))
    picture.add(rect(0, 0, picture.width, 54, light), rect(0, 54, picture.width, 20, side))


# Props

@piece('race/newyork/props/tank')
def prop_tank():
    """Water tower, 3.8 units high. Origin: the ground under its middle."""
    picture = Picture(-90, -380, 180, 390)
    picture.add(place(0, 4, 1, water_tank()))
    return picture


@piece('race/newyork/props/cab')
def prop_cab():
    """Cab, 3.6 units long. Origin: the ground under its middle."""
    picture = Picture(-190, -160, 380, 170)
    body = ('M-178 -34Q-184 -74 -158 -80L-108 -86L-80 -126Q-74 -134 -62 -134H26Q38 -134 46 -126L84 -88L150 -78'
            'Q178 -72 178 -42V-34Q178 -28 170 -28H-170Q-178 -28 -178 -34Z')
    squares = ''.join(f'M{x} -62h13v12h-13Z' for x in range(-172, 176, 26))
    picture.add(fill(body, YELLOW),
                clip(body, fill('M-190 -50H190V0H-190Z', '#E29A1E'), fill(squares, '#3C3F66'),
                     stroke('M-156 -78L-106 -84M86 -86L150 -76', '#FFF0A8', 6)),
                fill('M-96 -88L-70 -122Q-67 -125 -60 -125H-24V-88Z', '#E9F4FF'),
                fill('M-16 -88V-125H22Q30 -125 36 -119L66 -88Z', '#B4CDEA'),
                stroke('M-20 -86V-34M66 -84V-34', '#B9751C', 3), fill('M-32 -134L-26 -152H10L16 -134Z', '#FFF6D6'),
                circle(168, -58, 8, '#FFFDF0'), rect(-184, -40, 26, 10, '#DCE3F0'), rect(158, -40, 26, 10, '#DCE3F0'))
    for x in -112, 112:
        picture.add(circle(x, -26, 34, '#B9751C'), circle(x, -24, 28, '#3C3F66'), circle(x, -24, 13, '#DCE3F0'))
    return picture


@piece('race/newyork/props/laundry')
def prop_laundry():
    """Laundry between two poles, 2.3 units high. Origin: foot of the left pole."""
    picture = Picture(-30, -240, 410, 250)
    picture.add(stroke('M0 4V-226M-20 -212H20M350 4V-226M330 -212H370', STEEL, 9),
                place(4, -212, 1, laundry(342, '#FFFFFF', '#8FBCE6', YELLOW, '#FFFFFF', '#F0A08C')))
    return picture


@piece('race/newyork/props/chimney')
def prop_chimney():
    """Chimney that steams, 1.5 units high without its steam. Origin: the ground under its middle."""
    picture = Picture(-44, -406, 460, 410)
    picture.add(place(0, 0, 3, chimney()))
    return picture


@piece('race/newyork/props/skylight')
def prop_skylight():
    """Skylight, 2.6 units wide. Origin: the ground under its middle."""
    picture = Picture(-140, -120, 280, 130)
    picture.add(rect(-130, -34, 260, 38, '#D9A08A'), rect(50, -34, 80, 38, '#A8707E'), rect(-136, -42, 272, 12, CREAM),
                fill('M-122 -42L-72 -108H72L122 -42Z', '#A9CDEE'), fill('M72 -108L122 -42H50L34 -108Z', '#7FA3D2'),
                fill('M-100 -42L-56 -108H-30L-64 -42Z', '#F3FAFF'),
                stroke('M-122 -42L-72 -108H72L122 -42M-42 -108L-62 -42M0 -108V-42M36 -108L52 -42', '#FFFFFF', 5))
    return picture


@piece('race/newyork/props/loft')
def prop_loft():
    """Pigeon loft, 2.2 units high. Origin: the ground under its middle."""
    picture = Picture(-130, -230, 260, 240)
    holes = ''.join(f'M{x} {y}v-17a17 17 0 0 1 34 0v17Z' for x in (-83, -33, 17) for y in (-34, -88))
    picture.add(fill('M-100 4V-150L100 -172V4Z', '#F0D3B4'), fill('M62 4V-170L100 -172V4Z', '#BF9488'),
                fill(holes, '#7E6A92'), rect(-84, -32, 136, 6, '#C48E78'), rect(-84, -86, 136, 6, '#C48E78'),
                fill('M-122 -142L120 -178V-162L-122 -124Z', '#8FB4C4'),
                fill('M-122 -142L120 -178V-173L-122 -137Z', CREAM),
                place(-50, -152, 1, pigeon()), place(34, -164, 1, pigeon()))
    return picture
