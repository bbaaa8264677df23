"""Tokyo: wet streets at night, lit by signs, lanterns and a late train."""
import math
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import haze, skyline, sparkle, sun, temple_roof, tower, tuft
from drawing.svg import NAVY, Picture, circle, clip, ellipse, fill, mix, piece, place, rect, stroke
from pieces.common import puff

LOCATION = Location(
    sun=(390, 188), sunlight=(640, '#C77CFF', .30), shade=(.010, .010, .006), dust='#FFFFFF', clods='#E4F4FF',
    puffs='race/tokyo/props/puff')
PINK, CYAN, AMBER, LILAC = '#FF3C9C', '#8CF4FF', '#FFCB86', '#C48CFF'       # of the lights; pink is the accent
HAZE = '#C65AC0'
STEEL, DARK_STEEL = '#5A4AAE', '#3A3088'

# What the wheels throw up is water.
for number in 1, 2, 3:
    piece(f'race/tokyo/props/puff-{number}', number, ('#F4F2FF', '#D9D4FA', '#A9A2E6', '#7E78CC'))(puff)


# Lights

SYMBOLS = (     # what the signs show, 20 wide: bowl, fish, moon, drop, star, cup, waves
    'M-10 -2H10Q9 9 0 9Q-9 9 -10 -2ZM-5 -9H-2V-4H-5ZM2 -9H5V-4H2Z',
    'M-10 0Q-2 -8 5 -1L10 -6V6L5 1Q-2 8 -10 0Z',
    'M3 -9A9 9 0 1 0 9 4A8 8 0 0 1 3 -9Z',
    'M0 -10Q9 1 6 6A7 7 0 0 1 -6 6Q-9 1 0 -10Z',
    'M0 -10L3 -3L10 0L3 3L0 10L-3 3L-10 0L-3 -3Z',
    'M-8 -7H6V-4Q11 -4 10 1Q9 5 5 4Q3 9 -1 9Q-8 9 -8 -7Z',
    'M-10 -4Q-5 -11 0 -4T10 -4V4Q5 -3 0 4T-10 4Z')


def sign(x, y, width, count, colour, first):
    """A lit board with so many symbols, one below the other; x,y is the middle of its top."""
    left, height, edge = x - width / 2, width * count, width * .08
    symbols = (place(x, y + width * (i + .5), width / 30, fill(SYMBOLS[(first + i) % len(SYMBOLS)], '#FFFFFF'))
               for i in range(count))
    return (rect(left - edge, y - edge, width + 2 * edge, height + 2 * edge, mix(colour, '#1A1046', .72))
            + rect(left, y, width, height, colour) + rect(left, y, width * .3, height, '#FFFFFF', opacity=.25)
            + ''.join(symbols))


def lantern(x, y, size):
    """A paper lantern that hangs from x,y, as high as its size."""
    body = 'M-22 -84Q-42 -70 -42 -46Q-42 -22 -22 -8H22Q42 -22 42 -46Q42 -70 22 -84Z'
    ribs = 'M-44 -66Q0 -58 44 -66M-44 -46Q0 -38 44 -46M-44 -26Q0 -18 44 -26'
    return place(x, y + size, size / 100, fill(body, '#FF5A5E'),
                 clip(body, ellipse(-8, -46, 24, 44, '#FFB08A'), ellipse(-10, -48, 12, 30, '#FFE9C4'),
                      stroke(ribs, '#C2264E', 3, opacity=.5)),
                 fill('M-20 -92H20V-82H-20ZM-20 -10H20V0H-20ZM-2 -100H2V-90H-2Z', '#2A1A4E'))


# Backdrop

@piece('race/tokyo/sky/sky')
def sky():
    """Night sky over the lights of a city."""
    dice = random.Random(3)
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#12123E'), (.17, '#2A2472'), (.28, '#4A3096'), (.37, '#8A42AE'),
                           (.46, '#D062BC'), (.54, '#F08ABC'), (.62, '#C24FB4'), (.68, '#2C2870'),
                           (1, '#2C2870'))
    picture.cover(air)
    for _ in range(40):
        x, y = dice.uniform(330, 1270), dice.random() ** 1.5 * 190
        picture.add(circle(x, y, dice.uniform(.8, 2), '#FFFFFF', opacity=round(dice.uniform(.4, .9), 1)))
    x, y = LOCATION.sun
    sun(picture, (x, y), 52, '#FFF4EC', '#D9A4FF', '#A872F0', reach=6)
    for right, down, radius in (-18, -16, 14), (16, 16, 10), (18, -24, 6):
        picture.add(circle(x + right, y + down, radius, '#EBD3E6'))
    return picture


@piece('race/tokyo/layers/layer1')
def layer1():
    """The far city."""
    dice = random.Random(12)
    picture = canvas.layer(-330, 270)
    x = 0
    while x < picture.width:
        width = dice.uniform(36, 78)
        height = 20 + dice.uniform(30, 110) * (.4 + .6 * math.sin(x / picture.width * 4 * math.pi + 2.2) ** 2)
        roof = dice.choice(['flat', 'step', 'flat', 'slant'])
        picture.tiled('tower', x, width / 2 + 4,
                      tower(x, width, height, ('#7A4EB4', '#6C46AC', '#6240A4', '#F2B4DC'), dice, roof,
                            window=(3.6, 4.4), lit=.2, foot=8, rim='#A064C4'))
        x += width * dice.uniform(.74, 1.1)
    haze(picture, HAZE, -70, 76, .85)
    picture.cover(HAZE, 6)
    return picture


@piece('race/tokyo/layers/layer2')
def layer2():
    """Towers with lit windows and screens, and a lattice tower over them."""
    dice = random.Random(31)
    picture = canvas.layer(-330, 270)
    near, far = ('#46389A', '#362C82', '#2C246C', '#FFD79A'), ('#5A42A8', '#483694', '#3C2E80', '#F7B8E0')
    clusters = (240, 7, 190), (1010, 4, 120), (1560, 8, 215)    # open sky between them
    towers = skyline(dice, clusters, widths=(48, 82), heights=(.74, 1.08), least=30, steps=(.76, 1))
    for number, (height, width, x) in enumerate(towers):
        roof = ['flat', 'step', 'flat', 'slant', 'flat'][number % 5]
        shapes = [tower(x, width, height, near if number % 3 else far, dice, roof,
                        window=(4.6, 5.6), lit=.34, foot=10, rim='#B05CC8')]
        if number % 3 == 0:
            shapes += [rect(x - width * .3, 24 - height, width * .6, 24, (PINK, CYAN)[number % 2]),
                       place(x, 36 - height, .9, fill(SYMBOLS[number % 7], '#FFFFFF'))]
        picture.tiled('tower', x, width / 2 + 6, *shapes)
    glow = picture.radial('glow', (0, '#FF8AB8', .55), (1, '#FF8AB8', 0))
    picture.add(circle(1120, -120, 170, glow), place(1120, 10, 1, lattice_tower()))
    haze(picture, HAZE, -84, 92, .8)
    picture.cover(HAZE, 8)
    return picture


def lattice_tower():
    """A steel tower in red and white, 262 high."""
    steps = 0, 20, 40, 60, 80, 100, 122, 144, 166, 188, 210
    half = [4 + 56 * (1 - up / 210) ** 2.1 for up in steps]
    shapes = []
    for i, (low, high) in enumerate(zip(steps, steps[1:])):
        wide, narrow, leg = half[i], half[i + 1], 11 - .8 * i
        light, shade = (('#FF6E78', '#C93A78'), ('#FFF0EA', '#D8A8DC'))[i // 2 % 2]
        shapes += [stroke(f'M{-wide} {-low}L{narrow} {-high}M{wide} {-low}L{-narrow} {-high}', shade, 2.4),
                   fill(f'M{-wide} {-low}L{-narrow} {-high}h{leg}L{leg - wide} {-low}Z', light),
                   fill(f'M{wide} {-low}L{narrow} {-high}h{-leg}L{wide - leg} {-low}Z', shade)]
    for up, wide, high in (82, 28, 15), (152, 12, 10):      # where people look down
        shapes += [rect(-wide, -up - high, 2 * wide, high, '#FF6E78'),
                   rect(wide * .3, -up - high, wide * .7, high, '#C93A78'),
                   rect(-wide, -up - high, 2 * wide, high * .4, '#FFF3D2')]
    return ''.join(shapes) + stroke('M0 -206V-256', '#FFF0EA', 4) + circle(0, -258, 4, '#FF6E78')


@piece('race/tokyo/layers/layer3')
def layer3():
    """Narrow houses full of signs along a canal, a temple gate, a train that comes out between the houses."""
    dice = random.Random(8)
    picture = canvas.layer(-260, 330)
    canal = picture.gradient('canal', (0, HAZE), (.2, '#9050BC'), (.5, '#5840A4'), (1, '#2C2870'))
    picture.cover(canal, 12)
    for _ in range(34):     # each light stands on its head in the water
        x, colour = dice.uniform(60, picture.width - 60), dice.choice([PINK, CYAN, AMBER, LILAC])
        for i in range(9):
            length = dice.uniform(16, 40)
            picture.add(sparkle(x - length / 2 + dice.uniform(-5, 5), 50 + i * (12 + i), length, 3, colour, .6))
    picture.add(viaduct(860, 1560), place(990, -62, 1, train()))
    x = 1580
    for width, height in ((60, 128), (64, 150), (84, 104), (58, 176), (76, 128), (62, 190), (88, 120), (60, 164),
                          (72, 96), (58, 140)):
        house(picture, x % picture.width, width, height, dice)
        x += width * .98
    house(picture, 852, 66, 168, dice)
    house(picture, 800, 52, 92, dice)
    picture.add(place(330, 30, 1.1, temple_gate()))
    return picture


def house(picture, x, width, height, dice):
    """A shop below, signs on both corners above it."""
    foot, left = 36, x - width / 2
    wall, lights = dice.choice(['#2F2A78', '#3A2F86', '#2A2468']), dice.sample([PINK, CYAN, AMBER, '#A86CFF'], 3)
    shapes = [tower(x, width, height + foot, (wall, mix(wall, '#120E38', .4), '#1C1850', '#FFD08A'), dice, 'flat',
                    window=(7, 7), lit=.36, foot=foot, rim=mix(wall, PINK, .45)),
              sign(left + 5, 12 - height, 15, dice.randint(3, 5), lights[0], dice.randrange(7)),
              rect(left + 16, -6, width - 18, 10, lights[1]), rect(left + 18, 6, width - 22, 30, '#FFE2AE', opacity=.8)]
    if height > 110:
        shapes.append(sign(left + width - 8, 46 - height, 12, dice.randint(3, 5), lights[2], dice.randrange(7)))
    picture.tiled('house', x, width / 2 + 20, *shapes)


def viaduct(left, right):
    width = right - left
    piers = ''.join(f'M{x} -44h14v80h-14Z' for x in range(left + 30, right, 92))
    return (fill(piers, '#3A2F86') + rect(left, -56, width, 14, '#4A3C9C') + rect(left, -56, width, 3, '#E58AD0')
            + rect(left, -44, width, 6, '#241E60'))


def train():
    """Three cars, 472 long."""
    windows = ''.join(f'M{8 + i * 24} -26h17v13h-17Z' for i in range(6))
    shapes = []
    for x, front in (0, 'H154V0Z'), (158, 'H154V0Z'), (316, 'H138Q154 -34 156 0Z'):
        body = f'M0 0V-30Q0 -34 4 -34{front}'
        shapes.append(place(x, 0, 1, fill(body, '#D9D2F4'), fill(windows, '#FFE9A8'),
                            clip(body, rect(0, -9, 160, 5, PINK), rect(0, -4, 160, 6, '#8C80C4'))))
    return ''.join(shapes)


def temple_gate():
    """A red gate with a lantern as high as a man."""
    roof = temple_roof(180, 34, (STEEL, DARK_STEEL, '#FFA0C8'))
    return (fill('M-62 6V-64H-46V6ZM46 6V-64H62V6Z', '#B8325E') + fill('M-52 6V-64H-46V6ZM56 6V-64H62V6Z', '#7E2058')
            + rect(-66, -70, 132, 10, '#D8486A') + place(0, -66, 1, roof) + lantern(0, -62, 56))


# Track

@piece('race/tokyo/track/face')
def face():
    """The front face of the track."""
    picture = canvas.face()
    wall = picture.gradient('wall', (0, '#3A3288'), (.08, '#2A2470'), (.28, '#1C1854'), (.55, '#120F38'),
                            (1, '#0B0926'))
    kerb = picture.gradient('kerb', (0, '#A9A2F0'), (.4, '#7A70D0'), (1, '#4A4098'))
    rows = 52, 190, 360, 560, 800
    seams = ''.join(f'M0 {y}H1000' for y in rows[1:])
    for i, (top, bottom) in enumerate(zip(rows, rows[1:])):
        seams += ''.join(f'M{x} {top}V{bottom}' for x in range(i % 2 * 125, 1000, 250))
    picture.cover(wall)
    picture.group('panels', stroke(seams, '#0B0926', 5, opacity=.5),
                  stroke(seams, '#7A6CE0', 2, opacity=.25, transform='translate(0,4)'))
    picture.add(rect(0, 52, 1000, 70, picture.gradient('shine', (0, CYAN, .45), (1, CYAN, 0))))
    picture.group('kerb', rect(0, 0, 1000, 48, kerb), fill(''.join(f'M{x} 13h4v31h-4Z' for x in range(50, 1000, 100)),
                                                         DARK_STEEL),
                  rect(0, 44, 1000, 7, NAVY), rect(0, 0, 1000, 13, CYAN), rect(0, 0, 1000, 5, '#FFFFFF', id='lip'))
    return picture


def metro():
    """A train that waits in its tunnel."""
    front = 'M-50 58V-26Q-50 -50 -26 -54H26Q50 -50 50 -26V58Z'
    return (circle(0, 0, 86, '#0B0926', stroke='#5A4CB8', stroke_width=9) + fill(front, '#8E84D8')
            + clip(front, rect(0, -60, 60, 130, '#6A5FBC'), rect(-60, 22, 120, 12, PINK))
            + fill('M-38 12V-30Q-38 -38 -30 -38H-5V12ZM5 12V-38H30Q38 -38 38 -30V12Z', '#FFE9A8')
            + circle(-32, 46, 7, '#FFFFFF') + circle(32, 46, 7, '#FFFFFF'))


@piece('race/tokyo/track/band')
def band():
    """The ride surface: wet asphalt, in which the lights of the street stand on their heads."""
    picture = canvas.band()
    picture.cover(picture.gradient('asphalt', (0, '#B888D8'), (.25, '#9C8CDE'), (.6, '#8482D8'), (1, '#767CD2')))
    picture.add(track.drift(700, 90, 3, '#8E8CE0', .5), track.drift(930, 60, 4, '#686CC6', .5))
    for x, y, colour in ((90, 420, PINK), (260, 700, CYAN), (430, 380, AMBER), (560, 760, PINK), (740, 460, CYAN),
                         (900, 720, LILAC)):
        light = picture.radial(f'light{x}', (0, mix(colour, '#FFFFFF', .5), .55), (.5, colour, .22), (1, colour, 0))
        picture.tiled('light', x, 70, ellipse(x, y, 62, 400, light))
    for x, y, size, colour in (170, 860, 1.2, CYAN), (700, 1010, 1.5, PINK), (450, 640, .9, AMBER):
        water = picture.gradient(f'puddle{x}', (0, mix(colour, '#C8C0FF', .6)), (1, '#8A86E0'))
        picture.add(place(x, y, size, puddle(water)))
    picture.group('lane', rect(0, track.LANE - 56, 1000, 7, '#E8E6FF', opacity=.8),
                  fill(''.join(f'M{x} {track.LANE + 30}h120v9h-120Z' for x in range(60, 1000, 250)), '#FFFFFF',
                       opacity=.8))
    picture.cover(CYAN, 1253)
    return picture


def puddle(water):
    """200 wide."""
    edge = 'M-100 2Q-88 -20 -44 -18Q-8 -34 40 -24Q92 -22 98 0Q90 20 34 18Q-6 32 -46 20Q-92 22 -100 2Z'
    return fill(edge, water, opacity=.75) + stroke('M-60 -4H-14M4 -12H30M-8 8H44', '#FFFFFF', 5, opacity=.7)


@piece('race/tokyo/track/strip-front')
def strip_front():
    """Traffic cones, tufts in the joints."""
    dice = random.Random(4)
    picture = canvas.front_strip()
    for x in 140, 660:
        picture.add(place(x, 0, 1, fill('M-20 10V3H20V10ZM-14 4L-5 -42H5L14 4Z', '#FF5C7C'),
                          fill('M2 4L1 -42H5L14 4ZM2 10V3H20V10Z', '#C22E68'),
                          fill('M-11 -10L-9 -22H9L11 -10Z', '#FFFFFF')))
    for x, size in (205, 26), (430, 30), (560, 24), (880, 32):
        picture.add(tuft(x, 9, size, dice, ('#7FE0C8', '#4A9CB8', '#3A6CA8')))
    return picture


@piece('race/tokyo/track/strip-back')
def strip_back():
    """A railing, and paper lanterns on ropes over it."""
    picture = canvas.back_strip()
    posts = ''.join(f'M{x} 4V-60' for x in range(100, 2000, 200))
    picture.group('railing', stroke('M0 -52H2000M0 -24H2000', '#7A6CC8', 7), stroke(posts, '#8E80DA', 10),
                  stroke('M0 -55H2000', '#D9CCFF', 3))
    for x in range(100, 2000, 400):
        picture.tiled('rope', x, 410, stroke(f'M{x} 4V-150', STEEL, 9),
                      stroke(f'M{x} -148Q{x + 200} -110 {x + 400} -148', STEEL, 4),
                      *(lantern(x + 400 * along, 76 * along * (1 - along) - 148, 44) for along in (.2, .4, .6, .8)))
    return picture


# Props

def shine(picture, y, colour, across, down):
    """The light that a prop throws into the damp air."""
    picture.add(ellipse(0, y, across, down, picture.radial('shine', (0, colour, .5), (1, colour, 0))))


@piece('race/tokyo/props/vending', ('#FF7CB8', '#E83C8C', '#A82470'))
@piece('race/tokyo/props/vending-blue', ('#A8EAFF', '#4AA8E8', '#2C6CB8'))
def prop_vending(tones):
    """Vending machine, 1.9 units high. Origin: the ground under its middle."""
    light, base, shade = tones
    picture = Picture(-130, -240, 260, 250)
    shine(picture, -110, light, 128, 128)
    picture.add(rect(-56, -190, 112, 194, base), rect(40, -190, 16, 194, shade), rect(-56, -190, 112, 8, light),
                rect(-46, -174, 78, 108, '#F4FBFF'), rect(-46, -54, 78, 12, light), rect(-40, -30, 64, 20, shade))
    for i in range(15):
        colour = ('#FF7C6C', '#5CC8F0', '#FFCB5C', '#7CD89C')[i % 4]
        picture.add(rect(-41 + i % 5 * 15, -166 + i // 5 * 35, 9, 24, colour))
    return picture


@piece('race/tokyo/props/sign', PINK, 0)
@piece('race/tokyo/props/sign-blue', '#3CB8F0', 3)
def prop_sign(colour, first):
    """Lit board on a post, 3.6 units high. Origin: the foot of the post."""
    picture = Picture(-130, -390, 260, 400)
    shine(picture, -220, colour, 128, 168)
    picture.add(rect(-6, -100, 12, 104, DARK_STEEL), sign(0, -360, 66, 4, colour, first))
    return picture


@piece('race/tokyo/props/stall')
def prop_stall():
    """Noodle stall on wheels, 3 units wide. Origin: the ground under its middle."""
    picture = Picture(-190, -270, 380, 280)
    shine(picture, -130, AMBER, 188, 138)
    picture.add(rect(-120, -180, 240, 90, '#FFD79A'), fill('M-120 -50V-190H-110V-50ZM110 -50V-190H120V-50Z', STEEL),
                rect(-120, -78, 240, 50, '#B0527A'), rect(40, -78, 80, 50, '#84386E'),
                rect(-132, -92, 264, 14, '#FFF0D8'), fill('M-156 -186L-130 -226H130L156 -186Z', STEEL),
                fill('M20 -226H130L156 -186H40Z', DARK_STEEL), rect(-156, -190, 312, 8, '#FFB0D4'))
    for i in range(5):
        picture.add(fill(f'M{i * 51 - 126} -182h47v42q-23 8 -47 0Z', '#E83C6C'),
                    place(i * 51 - 102, -160, .9, fill(SYMBOLS[i], '#FFFFFF')))
    for x in -84, 84:
        picture.add(circle(x, -22, 25, '#2A1A4E'), circle(x, -22, 16, '#C08CC8'), circle(x, -22, 5, '#2A1A4E'))
    picture.add(lantern(-148, -186, 66), lantern(148, -186, 66))
    return picture


@piece('race/tokyo/props/pole')
def prop_pole():
    """Pole of a power line with a lamp, 4.5 units high. Origin: its foot."""
    picture = Picture(-110, -460, 190, 470)
    post = picture.gradient('post', (0, '#C89CE8'), (.3, '#6A58B4'), (1, '#342A78'), end=(1, 0))
    picture.add(stroke('M-58 -424H58M-44 -392H44', STEEL, 9), fill('M-9 4L-6 -450H6L9 4Z', post),
                fill(''.join(f'M{x - 5} -428V-444H{x + 5}V-428Z' for x in (-52, -28, 28, 52)), '#E8DCFF'),
                fill('M10 -350H46V-290H10Z', '#6A58B4'), fill('M30 -350H46V-290H30Z', DARK_STEEL),
                stroke('M0 -270Q-40 -290 -66 -276', STEEL, 6), fill('M-92 -278H-56L-64 -264H-86Z', '#FFF0C4'))
    return picture
