"""Alice Springs: a red road through golden grass, white gum trees, and one great rock."""
import math
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import between, cloud, ground, haze, hills, rock, scallops, sun, tuft, wave
from drawing.svg import (NAVY, Picture, circle, clip, ellipse, fill, mix, piece, place, polygon, polyline, smooth,
                         stroke, two_tone)

LOCATION = Location(
    layers={'layer1': 0, 'layer2': 6, 'layer3': 26},
    sun=(407, 189), sunlight=(760, '#FFCC80', .30), shade=(.0132, .012, .009),
    dust='#FFEBDD', clods='#AE402D', shadows=.8)
ROCK = '#F28F66', '#DD6C54', '#A45E96'      # light, base, shade: red rock turns violet where the sun doesn't reach it
GRASS = '#EBD37A', '#B9B461', '#7E945C'
PLAIN = '#F3DC9C'


# Backdrop

@piece('race/desert/sky/sky')
def sky():
    """Sky of a clear morning. What a high jump shows below the layers has the colour of the plain."""
    picture = canvas.sky()
    picture.cover(picture.gradient('air', (0, '#0F7CC6'), (.14, '#2199DA'), (.27, '#5FC4EA'), (.37, '#BFEAEC'),
                                   (.46, '#FFF1CC'), (.62, '#FFE9BC'), (.68, '#DDB878'), (1, '#DDB878')))
    sun(picture, LOCATION.sun, 40, '#FFFDF0', '#FFE99A', '#FFE9A6')
    for x, y, width in (890, 204, 220), (700, 120, 130), (1096, 152, 170):
        picture.add(cloud(x, y, width, '#FFFFFF', '#DDF0F6', random.Random(int(x))))
    return picture


@piece('race/desert/layers/layer1')
def layer1():
    """Clouds, and a family of round heads far away."""
    dice = random.Random(4)
    picture = canvas.layer(-400, 270)
    for x, y, width in (380, -66, 130), (980, -72, 160), (1730, -74, 170):
        picture.tiled('cloud', x, width / 2 + 10, cloud(x, y, width, '#FFFFFF', '#DDF0F6', dice))
    for x, width, height in ((600, 130, 46), (880, 150, 40), (680, 120, 74), (810, 110, 62), (745, 130, 92),
                             (1840, 320, 34), (1980, 240, 46)):
        head = f'M{x - width / 2} 8Q{x - width * .52} {-height} {x - width * .08} {-height}T{x + width / 2} 8Z'
        picture.tiled('head', x, width, two_tone(head, '#C9B2DA', '#E2CDE4', -width * .16, 0))
    haze(picture, '#FFF0CC', -60, 64, .9)
    picture.cover('#FBEBC2', 2)
    for x, y, size in (1112, -138, 11), (1140, -150, 8), (1162, -132, 7), (560, -150, 9), (584, -160, 7):
        picture.add(bird(x, y, size))
    return picture


def bird(x, y, size):
    return place(x, y, size / 20, fill('M-20 -7Q-8 -11 0 0Q8 -12 20 -9Q9 -6 0 5.6Q-10 -4.4 -20 -7Z', '#FFFFFF'))


@piece('race/desert/layers/layer2')
def layer2():
    """The great rock, alone on the plain."""
    dice = random.Random(11)
    picture = canvas.layer(-290, 270)
    picture.add(place(1320, 10, 1, great_rock(dice)))
    haze(picture, '#FFE6B8', -92, 100, .9)
    plain = hills(dice, 2, 9)
    ground(picture, plain, picture.gradient('plain', (0, '#F1DFA0'), (1, '#E0C684')))
    for _ in range(90):
        x, depth = dice.uniform(20, picture.width - 20), dice.uniform(0, 30)
        picture.add(bush(x, plain(x) + depth, 6 + depth * .3))
    return picture


def great_rock(dice):
    """960 long and 216 high. The rain has worn grooves into it; its right end lies in the shade."""
    light, base, shade = ROCK
    crest = ('M-480 10C-446 -4 -440 -66 -420 -118C-404 -160 -372 -178 -322 -184C-262 -192 -226 -214 -150 -216'
             'C-70 -218 -40 -206 30 -206C110 -206 150 -214 214 -196C300 -172 350 -138 384 -84C408 -44 436 -4 480 10')
    planes = grooves = ''
    for i in range(11):
        x, width = 78 * i - 424 + dice.uniform(-12, 12), dice.uniform(30, 52)
        planes += f'M{x} -230Q{x - 14} -90 {x + .1 * x} 20h{width}Q{x + width + 12} -100 {x + width * .6} -230Z'
        x, top, foot = x + width * .5, dice.uniform(-240, -150), dice.uniform(-60, 10)
        grooves += (f'M{x} {top}Q{x + .02 * x - 8} {(top + foot) / 2} {x + .08 * x} {foot}'
                    f'Q{x + width * .7} {(top + foot) / 2} {x} {top}Z')
    side = 'M96 -240C170 -190 128 -150 168 -116C214 -84 176 -46 214 20H500V-240Z'
    lit = 'M236 -240Q210 -120 262 20Q292 -110 236 -240ZM318 -240Q300 -100 352 20Q376 -90 318 -240Z'
    return fill(crest + 'Z', light) + clip(
        crest + 'Z', fill(planes, base, opacity=.4), fill(grooves, base),
        fill(side, base, transform='translate(-34,0)'), fill(side, shade),
        fill(lit, mix(shade, light, .25)), stroke(crest, '#FFD0A2', 9, stroke_dasharray='690 2000'))


def bush(x, y, size):
    return place(x, y, size / 20, fill('M-20 0Q-20 -18 -4 -20Q20 -18 20 0Z', '#B3BC78'),
                 fill('M0 0Q2 -14 8 -16Q20 -12 20 0Z', '#8CA06C'))


@piece('race/desert/layers/layer3')
def layer3():
    """Golden grass, ghost gums, a wind pump."""
    dice = random.Random(23)
    picture = canvas.layer(-230, 330)
    ground(picture, hills(random.Random(3), -6, 16), picture.gradient('back', (0, '#F1DC98'), (1, '#E3C680')))
    rise = hills(dice, 12, 13)
    picture.add(place(952, rise(952) + 4, 1, water_tank()), place(900, rise(900) + 4, 1.25, wind_pump()))
    for x, height in (170, 150), (250, 104), (610, 130), (1290, 160), (1392, 110), (1740, 136):
        tree = gum(dice, dice.uniform(-12, 12), ('#A9C06A', '#7BA35E', '#588658'), ('#FFF0DC', '#D3A38E'))
        picture.tiled('gum', x, height * .7, place(x, rise(x) + 6, height / 200, tree))
    ground(picture, rise, picture.gradient('front', (0, '#F5E0A2'), (.3, '#EDD28E'), (1, '#DDB878')), crest='#FFF3C4')
    for depth in sorted(3 + 230 * dice.random() ** 2 for _ in range(80)):     # far to near
        x = dice.uniform(40, picture.width - 40)
        picture.add(tuft(x, rise(x) + depth, 9 + depth * .14, dice, GRASS))
    return picture


def wind_pump():
    legs = 'M-17 0L-3 -104M17 0L3 -104M-14 -24L9 -60M14 -24L-9 -60M-13 -24H13M-9 -60H9'
    shapes = [stroke(legs, '#8A5560', 3), fill('M4 -108L34 -118L38 -98Z', '#C95A48')]
    for i in range(12):
        start = i * math.pi / 6 + .2
        corners = (7, start), (27, start), (27, start + .34), (7, start + .34)
        blade = polygon((r * math.cos(angle) - 2, r * math.sin(angle) - 108) for r, angle in corners)
        shapes.append(fill(blade, '#FFE9CF' if 5 <= i <= 8 else '#D9A79B'))
    return ''.join(shapes) + circle(-2, -108, 5, '#8A5560')


def water_tank():
    return (fill('M-30 0V-28Q0 -35 30 -28V0Z', '#E9D6CC') + fill('M4 0V-32L30 -28V0Z', '#B58E95')
            + stroke('M-30 -10H30M-30 -19H30', '#9A7480', 1.6))


def gum(dice, lean=0, leaves=('#8FB35A', '#5E9150', '#3E7450'), bark=('#FFF3E2', '#CDA893')):
    """A ghost gum, 200 high: a white forked trunk and flat clouds of leaves."""
    def branch(start, bend, end, thick, thin):
        (ax, ay), (bx, by), (cx, cy) = start, bend, end
        half = (thick + thin) / 2
        return (f'M{ax - thick} {ay}Q{bx - half} {by} {cx - thin} {cy}L{cx + thin} {cy}'
                f'Q{bx + half} {by} {ax + thick} {ay}Z')

    def foliage(x, y, width, depth):
        light, base, shade = leaves
        top = [(x - width, y)]
        for i in range(1, 7):
            bulge = math.sin(i / 7 * math.pi) * depth * (.85 + .3 * dice.random())
            top.append((x - width + 2 * width * i / 7, y - bulge))
        top.append((x + width, y))
        bottom = [(x + width * across, y + depth * down) for across, down in (
            (1, 0), (.6, .22), (.2, .066), (-.2, .22), (-.6, .066), (-1, 0))]
        path = f'M{x - width} {y}{scallops(top, .6)}{scallops(bottom, .7)}Z'
        return two_tone(path, base, light, -width * .13, -depth * .30) + clip(
            path, ellipse(x + width * .35, y + depth * .25, width * .8, depth * .34, shade))

    trunk = branch((-lean, 0), (6, -50), (-6, -105), 9, 5.5)
    branches = (branch((-4, -95), (-20, -120), (-46, -148), 5, 2.4)
                + branch((-4, -90), (12, -130), (38, -166), 5.5, 2.4)
                + branch((2, -70), (30, -92), (66, -118), 4, 2))
    light, shade = bark
    return place(lean, 0, 1, foliage(20, -168, 44, 30), fill(branches, light), two_tone(trunk, shade, light, -7, 0),
                 foliage(-50, -146, 46, 34), foliage(66, -120, 36, 26), foliage(2, -186, 50, 34))


# Track

@piece('race/desert/track/face')
def face():
    """The front face of the track."""
    dice = random.Random(7)
    picture = canvas.face()
    earth = picture.gradient('earth', (0, '#AE402D'), (.1, '#95332B'), (.23, '#6C262F'), (.42, '#431A31'),
                             (1, '#241229'))
    picture.cover(earth)
    picture.add(track.stratum(112, 164, 1, '#D8603A', .55), track.stratum(250, 350, 3, '#5E2130', .45),
                track.stratum(350, 372, 5, '#C2503A', .35), track.stratum(520, 660, 7, '#35152C', .5),
                track.stratum(660, 684, 9, '#8A3436', .35), track.stratum(880, 1060, 11, '#1F0F26', .45))
    # Stones come in groups, with calm rock between them.
    high, middle, deep = ('#CB5A3A', '#7E2A2C'), ('#7E3236', '#481B30'), ('#4E2132', '#2C1228')
    for x, y, width, height, tones in (
            (150, 208, 150, 60, high), (262, 226, 70, 36, high), (118, 262, 64, 30, high),
            (560, 196, 64, 32, high), (860, 214, 110, 50, high), (936, 250, 60, 30, high),
            (420, 440, 190, 80, middle), (560, 476, 90, 44, middle), (900, 500, 130, 60, middle),
            (180, 600, 120, 56, middle), (700, 760, 210, 90, deep), (250, 860, 150, 70, deep)):
        picture.tiled('stone', x, width * .6, buried_stone(x, y, width, height, tones, dice))
    track.crust(picture, picture.gradient('crust', (0, '#E07A50'), (1, '#B24A34')), '#3A1226', '#FFE9CE',
                line='#2B1430')
    return picture


def buried_stone(x, y, width, height, tones, dice):
    light, shade = tones
    corners = (-.5, .1), (-.38, -.42), (.05, -.5), (.42, -.38), (.5, .12), (.30, .5), (-.3, .46)
    path = smooth([(x + width * (across + dice.uniform(-.04, .04)), y + height * (down + dice.uniform(-.05, .05)))
                   for across, down in corners], bend=.10)
    return two_tone(path, shade, light, -width * .045, -height * .17)


def ammonite():
    spiral = [((4 + i * .66) * math.cos(i * .24), (4 + i * .66) * math.sin(i * .24)) for i in range(62)]
    ribs = ''.join(polyline([(across, down), (across * .8, down * .8)]) for across, down in spiral[26::2])
    return (stroke(polyline(spiral), '#4C1A28', 17) + stroke(polyline(spiral), '#E0A07C', 9)
            + stroke(ribs, '#A85F48', 3))


@piece('race/desert/track/band')
def band():
    """The ride surface: a red road, and grass behind it."""
    dice = random.Random(5)
    picture = canvas.band()
    picture.cover(picture.gradient('grass', (0, PLAIN), (.6, '#F0D488')))
    picture.add(track.drift(60, 110, 1, '#FAE9B4', .8), track.drift(300, 120, 2, '#E6CA80', .6),
                track.drift(520, 90, 3, '#F9E6AC', .7))
    road = wave(random.Random(4), 1000, (2, 14), (5, 8))
    for edge, colour in (756, '#FFEBC0'), (776, picture.gradient('road', (0, '#EC9068'), (1, '#F5A880'))):
        picture.add(fill(between(lambda x: edge + road(x), lambda x: 1267, 1000), colour))
    picture.add(track.drift(900, 60, 5, '#FBBB94', .6), track.ruts('#D6774E', '#B4533A', '#FFC8A0'))
    for _ in range(30):
        x, y, size = dice.uniform(30, 970), dice.uniform(800, 1240), dice.uniform(5, 13)
        if abs(y - track.LANE) > 46:
            picture.add(ellipse(x + size * .35, y + size * .3, size * 1.15, size * .8, '#B4553F', opacity=.6),
                        ellipse(x, y, size, size * .7, '#FFDCC0'))
    picture.cover('#FFE9CE', 1255)
    return picture


@piece('race/desert/track/strip-front')
def strip_front():
    """Low tufts and stones."""
    dice = random.Random(15)
    picture = canvas.front_strip()
    for x, kind, size in (
            (40, 'tuft', 40), (92, 'tuft', 28), (250, 'stone', 34), (300, 'tuft', 30), (470, 'tuft', 46),
            (520, 'tuft', 30), (560, 'stone', 26), (760, 'tuft', 36), (905, 'stone', 42), (950, 'tuft', 44)):
        picture.tiled(kind, x, size * 1.3, tuft(x, 10, size, dice, GRASS) if kind == 'tuft' else
                      rock(x, 9, size * 1.6, size * .8, dice, ROCK))
    return picture


@piece('race/desert/track/strip-back')
def strip_back():
    """Bushes, boulders, a fence."""
    dice = random.Random(16)
    picture = canvas.back_strip()
    posts = range(60, 2000, 200)
    picture.group('fence', stroke('M0 -56Q100 -48 2000 -56M0 -32Q100 -26 2000 -32', '#B98A70', 3.4),
                  fill(''.join(f'M{x - 7} 4L{x - 6} -70L{x + 6} -74L{x + 8} 4Z' for x in posts), '#F3D3AC'),
                  fill(''.join(f'M{x + 1} 4V-72L{x + 6} -74L{x + 8} 4Z' for x in posts), '#B98A7C'))
    for x, size in ((210, 70), (420, 84), (490, 56), (860, 76), (1090, 64), (1320, 88), (1600, 76), (1830, 84),
                    (1960, 60)):
        picture.tiled('bush', x, size * 1.2, tuft(x, 14, size, dice, ('#D3D28A', '#A3B06C', '#76905F')))
    for x, width in (700, 150), (800, 90), (1740, 130):
        picture.add(rock(x, 14, width, width * .5, dice, ROCK))
    return picture


# Props

@piece('race/desert/props/gum')
def prop_gum():
    """Ghost gum, 3.4 units high. Origin: foot of the trunk."""
    picture = Picture(-180, -370, 360, 380)
    picture.add(place(0, 4, 1.5, gum(random.Random(2))))
    return picture


@piece('race/desert/props/gum-2')
def prop_leaning_gum():
    """Leaning ghost gum, 3 units high. Origin: foot of the trunk."""
    picture = Picture(-190, -330, 380, 340)
    picture.add(place(0, 4, 1.31, gum(random.Random(9), 34, ('#A3BE5E', '#6F9C52', '#4A7E50'))))
    return picture


@piece('race/desert/props/sign')
def prop_sign():
    """Warning sign, 2 units high. Origin: foot of the post."""
    picture = Picture(-62, -206, 124, 216)
    yellow = picture.gradient('yellow', (0, '#FFE36B'), (1, '#F7A81B'), end=(1, 1))
    plate = 'M0 -56L56 0L0 56L-56 0Z'
    kangaroo = ('M-36 14Q-24 18 -13 6Q-18 -8 0 -15Q10 -20 13 -29L18 -33L18 -41L23 -35L27 -41L28 -33L36 -27'
                'Q36 -23 28 -23Q21 -21 19 -12L29 -7L27 -3L18 -5Q15 4 9 9Q8 15 2 17L17 22V27L-9 24'
                'Q-13 20 -12 15Q-24 26 -36 14Z')
    picture.add(fill('M-6 4V-120H6V4Z', '#8E9BB8'), fill('M1 4V-120H6V4Z', '#55607F'),
                place(0, -140, 1, fill(plate, yellow), stroke(plate, NAVY, 5),
                      stroke('M0 -45L45 0L0 45L-45 0Z', NAVY, 3.4), fill(kangaroo, NAVY)))
    return picture


@piece('race/desert/props/truck')
def prop_truck():
    """An old utility truck, 3.7 units long. Origin: the ground under its middle."""
    picture = Picture(-200, -170, 400, 180)
    body = ('M-178 -34Q-184 -66 -170 -74L-112 -84L-84 -128Q-78 -136 -66 -136H2Q12 -136 14 -126L18 -84H170'
            'Q180 -84 180 -74V-36Q180 -28 170 -28H-166Q-176 -28 -178 -34Z')
    rust = 'M60 -84Q74 -60 66 -28H120Q112 -60 124 -84ZM-170 -40Q-150 -58 -128 -48L-130 -20H-190Z'
    picture.add(fill('M-170 -34H172V-18H-170Z', '#5B3B4C'), fill(body, '#7CC2B4'),
                clip(body, fill('M-200 -56H200V0H-200Z', '#4F9096'), fill(rust, '#C9774A'),
                     stroke('M-170 -72L-112 -82M20 -82H176', '#D5F0DC', 5)),
                fill('M-100 -86L-80 -120Q-77 -125 -70 -125H-40V-86Z', '#FFE9C4'),
                fill('M-32 -125H-2Q4 -125 5 -119L8 -86H-32Z', '#F3C99A'),
                fill('M-96 -86L-76 -120H-62L-82 -86Z', '#FFFFFF', opacity=.7),
                stroke('M-36 -84V-34M20 -84V-34', '#3F7880', 3), circle(-168, -58, 8, '#FFF3CF'))
    for x in -112, 112:
        picture.add(circle(x, -26, 34, '#3F6F78'), circle(x, -24, 28, '#4A3244'), circle(x, -24, 14, '#D9A98A'),
                    fill(f'M{x} -38A14 14 0 0 1 {x} -10Z', '#A8716A'))
    return picture


@piece('race/desert/props/boulder')
def prop_boulder():
    """Boulder. Origin: its foot."""
    dice = random.Random(2)
    picture = Picture(-110, -110, 220, 120)
    picture.add(rock(-10, 4, 170, 96, dice, ROCK), rock(60, 4, 80, 46, dice, ROCK))
    return picture


@piece('race/desert/props/mound')
def prop_mound():
    """Termite mound. Origin: its foot."""
    picture = Picture(-80, -170, 160, 180)
    for x, width, height in (26, 40, 96), (-24, 44, 118), (4, 52, 160):
        def at(*points):
            return [(x + width * across, -height * up) for across, up in points]
        points = at((-.50, .30), (-.40, .42), (-.36, .66), (-.22, .80), (-.08, .99), (.08, .98), (.20, .78), (.34, .60),
                    (.38, .40), (.54, .22))
        outline = smooth([(x - width * .62, 6), *points, (x + width * .66, 6)], bend=.16)
        side = smooth(at((.02, 1.1), (.10, .7), (.02, .5), (.16, .25), (.10, -.1), (1, -.1), (1, 1.1)), bend=.12)
        picture.add(fill(outline, ROCK[0]), clip(outline, fill(side, '#B4546A'),
                                                 stroke(smooth(points[:5], closed=False, bend=.16), '#FFCF9E', 5)))
    return picture
