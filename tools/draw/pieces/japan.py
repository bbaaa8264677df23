"""Japan: cherry blossom in the morning mist, red gates, and a mountain with a cap of snow."""
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import crown, ground, haze, hills, rock, sparkle, sun, temple_roof, tuft, wave
from drawing.svg import (NAVY, Picture, circle, clip, ellipse, fill, mix, piece, place, polyline, rect, stroke, tag,
                         two_tone)

LOCATION = Location(
    sun=(433, 205), sunlight=(720, '#FFC9A8', .28), shade=(.011, .0115, .009), dust='#FFF6EC', clods='#F7A6BE',
    shadows=.8)
LIGHT_RED, RED, DARK_RED = '#FF7A56', '#F0452E', '#B82A3C'      # the one accent: gates and bridge
SLATE = '#53406E'
BAMBOO, LIGHT_BAMBOO = '#C9A972', '#FBEBC0'


# Shapes

def cherry(dice):
    """A cherry tree in flower, 200 high."""
    bark, flowers = '#6A4358', ('#FFF0F4', '#FFC4D6', '#EE9AB8')
    trunk = ('M-13 2Q-6 -40 -16 -70Q-26 -96 -58 -112L-55 -117Q-24 -106 -10 -92Q-4 -116 -8 -140L0 -142Q8 -116 6 -92'
             'Q26 -110 54 -124L58 -119Q28 -98 14 -68Q6 -40 15 2Z')
    crowns = (-58, -128, 84, 58), (58, -134, 86, 60), (0, -168, 96, 64), (-30, -116, 66, 42), (30, -112, 62, 40)
    return (crown(8, -142, 150, 70, flowers[2:] * 3, dice) + fill(trunk, bark)
            + clip(trunk, fill('M2 4V-150H70V4Z', mix(bark, '#2A1A40', .35)))
            + ''.join(crown(*place, flowers, dice) for place in crowns))


def gate():
    """The gate of a shrine, 320 wide and 270 high."""
    beam = 'M-152 -254Q0 -232 152 -254L146 -226Q0 -208 -146 -226Z'
    return (fill('M-112 4L-96 -232H-72L-80 4ZM112 4L96 -232H72L80 4Z', RED)
            + fill('M-90 4L-80 -232H-72L-80 4ZM112 4L96 -232H86L94 4Z', DARK_RED)
            + fill('M-110 4L-96 -232H-90L-102 4ZM80 4L72 -232H78L88 4Z', LIGHT_RED)
            + fill('M-116 6V-20H-76V6ZM76 6V-20H116V6Z', SLATE)
            + rect(-126, -186, 252, 18, RED) + rect(-126, -174, 252, 6, DARK_RED) + rect(-13, -222, 26, 38, '#FFD98A')
            + fill(beam, RED) + clip(beam, fill('M-160 -232Q0 -212 160 -232V-200H-160Z', DARK_RED))
            + fill('M-164 -272Q0 -244 164 -272L156 -252Q0 -230 -156 -252Z', SLATE)
            + stroke('M-160 -270Q0 -243 160 -270', '#A99FB7', 4))


def mist(x, y, width, opacity=.8):
    """A bank of mist as on a painted screen: rounded bars, one upon the other."""
    bars = (f'M{x - width * .5} {y}H{x + width * .22}M{x - width * .28} {y - 12}H{x + width * .5}'
            f'M{x - width * .1} {y - 24}H{x + width * .26}')
    return stroke(bars, '#FFFFFF', 13, opacity=opacity)


# Backdrop

@piece('race/japan/sky/sky')
def sky():
    """Sky of a spring morning."""
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#5FAEE6'), (.16, '#9CCDEE'), (.29, '#FFD0DC'), (.42, '#FFE9DC'),
                           (.5, '#FFF3E4'), (.62, '#FFEBDD'), (.68, '#669D98'), (1, '#669D98'))
    disc = picture.gradient('disc', (0, '#FF8C7C'), (.55, '#FFA892'), (1, '#FFD9C4'))
    picture.cover(air)
    sun(picture, LOCATION.sun, 54, disc, '#FFF0E2', '#FFEADD', reach=6)
    return picture


@piece('race/japan/layers/layer1')
def layer1():
    """The mountain, far ridges and banks of mist."""
    picture = canvas.layer(-400, 270)
    for seed, height, swing, colour in (3, -34, 26, '#D3D9F0'), (5, -16, 18, '#DDE0F2'):
        ground(picture, hills(random.Random(seed), height, swing), colour)
    picture.add(place(1180, 8, 1, mountain()))
    for x, y, width in (980, -92, 260), (1400, -56, 330), (300, -190, 300), (1800, -226, 260), (620, -70, 240):
        picture.tiled('mist', x, width / 2 + 10, mist(x, y, width))
    haze(picture, '#FFF3E8', -60, 66, .95)
    picture.cover('#FFF1E6', 4)
    return picture


def mountain():
    """A lone cone with a cap of snow, 190 high."""
    cone = 'M-420 0Q-170 -34 -50 -184Q-34 -194 -20 -188L0 -193L22 -187Q38 -193 52 -182Q170 -34 430 0Z'
    snow = ('M-200 -210H200V-130L98 -124L80 -142L62 -104L46 -134L28 -96L8 -128L-14 -88L-32 -126L-52 -102L-68 -130'
            'L-90 -118L-130 -140Z')
    side = 'M10 -200H440V10H130Q70 -60 46 -100Q20 -150 10 -200Z'
    return fill(cone, '#A9B9E4') + clip(
        cone, fill(side, '#94A6DA'), clip(snow, rect(-200, -210, 400, 160, '#FFFFFF'), fill(side, '#D8E0F6')))


@piece('race/japan/layers/layer2')
def layer2():
    """Hills in flower, and a pagoda over the mist."""
    dice = random.Random(21)
    picture = canvas.layer(-300, 270)
    hill = hills(random.Random(8), -22, 26)
    trees = []
    for wood, count in (220, 13), (880, 10), (1500, 14):        # with open sky between them
        for _ in range(count):
            x = wood + dice.uniform(-190, 190)
            trees.append((hill(x) + dice.uniform(0, 22), x, dice.uniform(60, 100)))
    picture.add(place(1000, hill(1000) + 12, 1, pagoda()))
    ground(picture, hill, picture.gradient('slope', (0, '#F6C6D6'), (.3, '#D9C0D2')))
    for y, x, width in sorted(trees):       # far to near
        picture.tiled('tree', x, width * .6,
                      crown(x, y - width * .2, width, width * .62, ('#FFE6EC', '#FBCBDA', '#EDB0C8'), dice))
    for x, y, width in (620, -18, 300), (1180, -30, 260), (1840, -24, 320):
        picture.tiled('mist', x, width / 2 + 10, mist(x, y, width))
    haze(picture, '#FFF1E6', -56, 64, .7)
    picture.cover('#FBE6E0', 7)
    return picture


def pagoda():
    """Five roofs, 246 high."""
    shapes = []
    for floor in range(5):
        width, y = 124 - 15 * floor, -38 * floor
        windows = ''.join(f'M{width * x} {y - 18}h{width * .1}v12h{-width * .1}Z' for x in (-.22, -.05, .12))
        shapes += [rect(-width * .3, y - 34, width * .6, 34, '#F2937F'),
                   rect(width * .08, y - 34, width * .22, 34, '#D4708A'), fill(windows, '#FFF0D2'),
                   place(0, y - 28, 1, temple_roof(width, 24, ('#8A83BC', '#726AA8', '#C9C2E4')))]
    return ''.join(shapes) + stroke('M0 -204V-246M-7 -212H7M-6 -220H6M-5 -228H5', '#8A83BC', 3)


@piece('race/japan/layers/layer3')
def layer3():
    """Cherry trees and rows of tea, a round bridge over a stream, gates on the way up to a shrine."""
    dice = random.Random(30)
    picture = canvas.layer(-260, 330)
    back = picture.gradient('back', (0, '#B9D8B4'), (1, '#9CC6A6'))
    front = picture.gradient('front', (0, '#A5CFA2'), (.25, '#7FB392'), (1, '#5B9084'))
    water = picture.gradient('water', (0, '#E6F6F6'), (1, '#8CC8DE'))
    ground(picture, hills(random.Random(3), -4, 12), back)
    bank = hills(dice, 12, 8)
    gates = [place(1500 + 34 * i, bank(1500) + 12 - 5 * i, .52 - .045 * i, gate()) for i in range(6, 0, -1)]
    picture.add(tag('g', *gates, opacity=.84))     # the air between takes some of their red
    for x, height in (90, 160), (230, 130), (620, 128), (800, 156), (930, 100), (1840, 168), (1950, 120):
        picture.tiled('cherry', x, height * .6, place(x, bank(x) + 6, height / 200, cherry(dice)))
    ground(picture, bank, front, crest='#E9F3C8')
    for i in range(7):
        row = polyline((x, bank(x) * (1 - i * .1) + 32 + i * (14 + 4 * i)) for x in range(0, 2049, 32))
        picture.add(stroke(row, '#A5D29C', 8 + 3 * i, opacity=.5, stroke_dasharray=f'{60 + 14 * i} {20 + 4 * i}'))
    stream = ('M1150 24H1330C1340 70 1240 76 1250 120C1262 170 1420 200 1380 330H980C1060 220 960 180 960 130'
              'C960 70 1140 80 1150 24Z')
    ripples = (sparkle(dice.uniform(940, 1380), dice.uniform(40, 250), dice.uniform(24, 60), 3, '#FFFFFF')
               for _ in range(40))
    picture.add(fill(stream, water), clip(stream, *ripples), tag('g', place(1240, 34, 1, bridge()), opacity=.8))
    return picture


def bridge():
    """270 wide."""
    posts = ''.join(f'M{x} {x * x / 270 - 62}v-26' for x in range(-120, 121, 30))
    return (fill('M-136 14Q0 -136 136 14H104Q0 -96 -104 14Z', RED)
            + fill('M-104 14Q0 -96 104 14L96 14Q0 -82 -96 14Z', DARK_RED)
            + stroke(posts, RED, 5) + stroke('M-132 -22Q0 -154 132 -22', LIGHT_RED, 6))


# Track

@piece('race/japan/track/face')
def face():
    """The front face of the track."""
    picture = canvas.face()
    earth = picture.gradient('earth', (0, '#75648C'), (.12, '#604F7C'), (.28, '#463A66'), (.5, '#322850'),
                             (1, '#261F42'))
    petals = picture.gradient('petals', (0, '#FFF4F4'), (.5, '#FFD3DE'), (1, '#EFA3BC'))
    picture.cover(earth)
    picture.add(track.stratum(120, 176, 1, '#A58AA8', .5), track.stratum(270, 380, 3, '#4A3C6A', .5),
                track.stratum(380, 402, 5, '#9A7CA4', .35), track.stratum(540, 680, 7, '#2C2450', .5),
                track.stratum(880, 1040, 11, '#211A3C', .5))
    track.crust(picture, petals, '#2A2048', '#FFFFFF', bumps=12)
    return picture


def bowl():
    """A tea bowl that somebody mended with gold."""
    body = 'M-58 -34H58Q56 22 22 36H-22Q-56 22 -58 -34Z'
    cracks = 'M-30 -36L-14 -8L-34 14M-14 -8L12 2L30 -36M12 2L6 40'
    return (fill('M-20 34H20V46H-20Z', '#5A8CA8') + fill(body, '#8CC4D0')
            + clip(body, fill('M14 -40H64V50H-4Q22 10 14 -40Z', '#5A98B4'), stroke(cracks, '#FFD36A', 5))
            + ellipse(0, -34, 58, 10, '#3A6A8C'))


@piece('race/japan/track/band')
def band():
    """The ride surface: raked sand, with petals on it."""
    dice = random.Random(5)
    picture = canvas.band()
    picture.cover(picture.gradient('sand', (0, '#FFF3E6'), (.5, '#F6E2D0'), (1, '#E9D0BC')))
    swing = wave(random.Random(2), 1000, (1, 34), (2, 16))
    for y in range(250, 1000, 62):
        picture.add(stroke(polyline((x, y + swing(x)) for x in range(0, 1001, 20)), '#DDBFAC', 9, opacity=.55))
    picture.add(track.ruts('#D9B8A4', '#B88E88', '#FFFFFF'))
    for _ in range(26):
        x, y, size = dice.uniform(20, 980), dice.uniform(620, 1240), dice.uniform(9, 15)
        picture.add(ellipse(x, y, size, size * .6, dice.choice(['#FFB3C8', '#FFD0DC', '#F796B2'])))
    picture.cover('#FFFFFF', 1255)
    return picture


@piece('race/japan/track/strip-front')
def strip_front():
    """Grass and stones."""
    dice = random.Random(3)
    picture = canvas.front_strip()
    for x, size in (80, 36), (125, 26), (470, 34), (720, 30), (930, 38):
        picture.tiled('grass', x, size, tuft(x, 9, size, dice, ('#B9D98A', '#7FB37A', '#5A8C74')))
    for x, width in (260, 66), (600, 84), (830, 52):
        picture.add(rock(x, 9, width, width * .5, dice, ('#D9D3E6', '#A79EC0', '#7A6F9C')))
    return picture


@piece('race/japan/track/strip-back')
def strip_back():
    """A bamboo fence and round bushes."""
    dice = random.Random(16)
    picture = canvas.back_strip()
    posts = range(50, 2000, 100)
    picture.group('fence', stroke('M0 -64H2000M0 -32H2000', '#D9C08A', 9), stroke('M0 -67H2000', LIGHT_BAMBOO, 3),
                  stroke(''.join(f'M{x} 4V-82' for x in posts), BAMBOO, 11),
                  stroke(''.join(f'M{x - 3} 4V-82' for x in posts), LIGHT_BAMBOO, 3))
    for x, width in (160, 130), (270, 90), (700, 150), (1120, 110), (1420, 150), (1530, 100), (1850, 130):
        picture.tiled('bush', x, width * .6,
                      crown(x, -width * .2, width, width * .7, ('#BFE0A0', '#8FC08A', '#659C80'), dice))
    return picture


# Props

@piece('race/japan/props/cherry', 2, 350)
@piece('race/japan/props/cherry-2', 9, 290)
def prop_cherry(seed, height):
    """Cherry tree in flower. Origin: foot of the trunk."""
    picture = Picture(-200, -390, 400, 400)
    picture.add(place(0, 4, height / 200, cherry(random.Random(seed))))
    return picture


@piece('race/japan/props/gate')
def prop_gate():
    """Gate of a shrine, 3 units high. Origin: the ground under its middle."""
    picture = Picture(-190, -310, 380, 320)
    picture.add(place(0, 0, 1.1, gate()))
    return picture


@piece('race/japan/props/lantern')
def prop_lantern():
    """Stone lantern, 1.9 units high. Origin: the ground under its middle."""
    picture = Picture(-70, -200, 140, 210)
    for path in ('M-44 4L-36 -16H36L44 4Z', 'M-15 -16V-84H15V-16Z', 'M-38 -84L-30 -100H30L38 -84Z',
                 'M-26 -100V-140H26V-100Z', 'M-58 -138Q-24 -148 -16 -170H16Q24 -148 58 -138L50 -130H-50Z',
                 'M-9 -170Q-12 -182 0 -192Q12 -182 9 -170Z'):
        picture.add(two_tone(path, '#83789F', '#C9C0D8', -9, -2))
    picture.add(rect(-15, -132, 26, 24, '#FFE2A0'))
    return picture


@piece('race/japan/props/streamers')
def prop_streamers():
    """Carps of cloth on a pole, 4.4 units high. Origin: its foot."""
    picture = Picture(-20, -450, 200, 460)
    picture.add(stroke('M0 2V-430', BAMBOO, 9), stroke('M-3 2V-430', LIGHT_BAMBOO, 3), circle(0, -436, 10, '#FFD36A'))
    body = 'M0 -22Q80 -38 132 4L166 -10L158 14L166 38L130 20Q66 32 0 22Z'
    for y, size, back, belly in ((-398, 1, '#6C8CD0', '#3F5CA8'), (-320, .88, '#FF8A6C', RED),
                                 (-250, .7, '#FFD08A', '#F2A04A')):
        picture.add(place(6, y, size, fill(body, belly), clip(body, fill('M0 -40H170V-2Q80 -14 0 -2Z', back),
                                                              rect(0, -30, 14, 60, '#FFFFFF')),
                          circle(30, -6, 8, '#FFFFFF'), circle(32, -6, 4, NAVY)))
    return picture


@piece('race/japan/props/bamboo')
def prop_bamboo():
    """Bamboo, 3.8 units high. Origin: its foot."""
    dice = random.Random(4)
    picture = Picture(-110, -390, 220, 400)
    for foot, height, lean, colour in (-34, 330, -16, '#7FB37A'), (30, 300, 20, '#6FA378'), (0, 370, 4, '#9CCB84'):
        def at(up):
            return foot + lean * up * up, -height * up
        picture.add(stroke(polyline(at(i / 8) for i in range(9)), colour, 13))
        for i in range(1, 6):
            x, y = at(i / 6)
            picture.add(stroke(f'M{x - 7} {y}h14', '#E6F2C4', 4))
        for up in .55, .7, .85, 1:
            x, y = at(up)
            for reach in dice.uniform(-70, -44), dice.uniform(44, 70):
                picture.add(fill(f'M{x} {y}q{reach * .5} -16 {reach} 18q{-reach * .6} -10 {-reach} -18Z', colour))
    return picture
