"""Alice Springs: red earth, round rocks and white gum trees at noon."""
import math
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import cloud, ground, haze, hills, rock, scallops, sun, tuft
from drawing.svg import (NAVY, Picture, circle, clip, ellipse, fill, piece, place, polygon, polyline, smooth, stroke,
                         two_tone)

LOCATION = Location(
    layers={'layer1': 0, 'layer2': 6, 'layer3': 26},
    sun=(407, 189), sunlight=(760, '#FFCC80', .30), shade=(.0132, .012, .009),
    dust='#FFF5DE', clods='#B35C33', shadows=.8)


# Backdrop

@piece('race/desert/sky/sky')
def sky():
    """Desert sky."""
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#1488CF'), (.28, '#45B8E6'), (.5, '#A9E4EE'), (.62, '#FFF3CF'), (1, '#FFE0A8'))
    picture.cover(air)
    sun(picture, LOCATION.sun, 40, '#FFFDF0', '#FFE99A', '#FFE9A6')
    return picture


@piece('race/desert/layers/layer1')
def layer1():
    """Clouds and hazy table mountains."""
    dice = random.Random(4)
    picture = canvas.layer(-400, 270)
    for x, y, width in (150, -196, 330), (640, -262, 210), (1000, -168, 260), (1430, -236, 380), (1880, -178, 230):
        picture.tiled('cloud', x, width / 2 + 10, cloud(x, y, width, '#FFFFFF', '#DDF0F6', dice))
    for x, width, height in ((40, 420, 52), (430, 300, 74), (800, 520, 44), (1180, 260, 88), (1420, 420, 60),
                             (1760, 330, 80)):
        picture.tiled('table', x, width / 2 + 50, table_mountain(x, width, height, dice))
    haze(picture, '#FFF0CC', -70, 74, .95)
    picture.cover('#FBE3BC', 2)
    for x, y, size in (1012, -128, 11), (1040, -140, 8), (1062, -122, 7), (560, -150, 9), (584, -160, 7):
        picture.add(bird(x, y, size))
    return picture


def table_mountain(x, width, height, dice):
    left, right, top, ledge = x - width / 2, x + width / 2, -height, -height * .42
    crest = [(left + width * across, top + down) for across, down in (
        (.10, 4), (.16, 0), (.44, 1), (.47, -6), (.78, -5), (.82, 3), (.90, 6))]
    outline = polygon([(left - width * .08, 6), (left + width * .06, ledge), *crest,
                       (right - width * .06, ledge), (right + width * .08, 6)])
    shade = f'M{right - width * .22} {top - 12}H{right + 30}V10H{right - width * .06}L{right - width * .14} {ledge}Z'
    for i in range(7):
        gully, thick = left + width * (.14 + .11 * i + dice.random() * .03), width * (.035 + .03 * dice.random())
        shade += f'M{gully} {top - 10}h{thick}L{gully + thick * 1.1} {-height * .40}H{gully + thick * .3}Z'
    return fill(outline, '#D9BED3') + clip(
        outline, fill(shade, '#BFA6CB'),
        fill(f'M{left - 40} {ledge}H{right + 40}V{-height * .36}H{left - 40}Z', '#AE97C3', opacity=.5),
        stroke(polyline([(left + width * .06, ledge), *crest[:5]]), '#F3DDE2', 3))


def bird(x, y, size):
    return place(x, y, size / 20, fill('M-20 -7Q-8 -11 0 0Q8 -12 20 -9Q9 -6 0 5.6Q-10 -4.4 -20 -7Z', '#FFFFFF'))


@piece('race/desert/layers/layer2')
def layer2():
    """Red domes in the dust."""
    dice = random.Random(11)
    picture = canvas.layer(-290, 270)
    near = '#F6AE80', '#E0917D', '#CE8078', '#FFDDB4'
    far = '#F3C3A4', '#E3A997', '#D79C93', '#FFE6CB'
    for x, width, height, tones in (
            (300, 260, 118, far), (1240, 330, 128, far), (1840, 300, 104, far),
            (120, 300, 150, near), (420, 230, 200, near), (585, 210, 128, near),
            (1010, 240, 96, near), (1420, 280, 176, near), (1610, 190, 112, near)):
        picture.tiled('dome', x, width * .62, dome(x, width, height, tones, dice.uniform(-.05, .05), dice))
    haze(picture, '#FFDDA6', -64, 72, .92)
    plain = hills(dice, 2, 9)
    ground(picture, plain, picture.gradient('plain', (0, '#FFD9A0'), (1, '#F3B173')))
    for _ in range(46):
        x, depth = dice.uniform(20, picture.width - 20), dice.uniform(2, 30)
        picture.add(bush(x, plain(x) + depth, 5 + depth * .32))
    return picture


def dome(x, width, height, tones, lean, dice):
    """A rounded rock: lit on the left, a curved side in shade, grooves worn by the rain."""
    base, shade, core, light = tones
    left, right, foot = x - width / 2, x + width / 2, 14

    def at(across, up):
        return f'{left + width * across} {foot - height * up}'

    outline = (f'M{at(-.06, 0)}C{at(0, .35)} {at(.02, .84)} {at(.24, .96)}C{at(.42, 1.05)} {at(.62 + lean, 1.01)} '
               f'{at(.80 + lean, .86)}C{at(.98, .66)} {at(1, .3)} {at(1.08, 0)}Z')
    edge = .56 + lean
    side = f'M{at(edge, 1.1)}C{at(edge + .14, .75)} {at(edge + .02, .35)} {at(edge + .16, -.03)}H{right * 2}V-400Z'
    dark = f'M{at(edge + .2, 1.1)}C{at(edge + .27, .7)} {at(edge + .18, .35)} {at(edge + .3, -.03)}H{right * 2}V-400Z'
    grooves, ledges = '', ''
    for i in range(5):
        share = (i + .6 + dice.random() * .3) / 5.4
        top, low = .90 - .24 * dice.random() - .22 * (1 - share), .05 + .25 * dice.random()
        groove, bow, thick = .08 + .46 * share, .035 * (share - .5), .014 * (1 + dice.random())
        grooves += (f'M{at(groove, top)}Q{at(groove - bow - thick, (top + low) / 2)} {at(groove - bow * 1.5, low)}'
                    f'Q{at(groove - bow + thick * 1.6, (top + low) / 2)} {at(groove, top)}Z')
    for i in range(3):
        up = .58 - .2 * i - .06 * dice.random()
        ledges += f'M{at(-.1, up - .05)}Q{at(.5, up + .035)} {at(1.1, up - .06)}'
    rim = f'M{at(.03, .45)}C{at(.05, .8)} {at(.16, .93)} {at(.46, .985)}'
    return fill(outline, base) + clip(
        outline, fill(side, shade), fill(dark, core), fill(grooves, shade, opacity=.75),
        stroke(ledges, core, height * .016, opacity=.35), stroke(rim, light, max(2, height * .016), opacity=.7))


def bush(x, y, size):
    return place(x, y, size / 20, fill('M-20 0Q-20 -18 -4 -20Q20 -18 20 0Z', '#C9A15E'),
                 fill('M0 0Q2 -14 8 -16Q20 -12 20 0Z', '#A98250'))


@piece('race/desert/layers/layer3')
def layer3():
    """Red dunes, ghost gums, a wind pump."""
    dice = random.Random(23)
    picture = canvas.layer(-230, 330)
    back = picture.gradient('dune-back', (0, '#FFCB92'), (1, '#F6A868'))
    front = picture.gradient('dune-front', (0, '#FBB272'), (.25, '#F09A5A'), (1, '#C5643A'))
    ground(picture, hills(random.Random(3), -6, 16), back)
    dune = hills(dice, 12, 13)
    picture.add(place(952, dune(952) + 4, 1, water_tank()), place(900, dune(900) + 4, 1.25, wind_pump()))
    for x, height in (170, 150), (250, 104), (610, 130), (1290, 160), (1392, 110), (1740, 136):
        tree = gum(dice, dice.uniform(-12, 12), ('#A9C06A', '#7BA35E', '#588658'), ('#FFF0DC', '#D3A38E'))
        picture.tiled('gum', x, height * .7, place(x, dune(x) + 6, height / 200, tree))
    ground(picture, dune, front, crest='#FFDCA8')
    tufts = []
    for _ in range(58):
        x, depth = dice.uniform(30, picture.width - 30), dice.uniform(3, 60)
        y = dune(x) + depth
        tufts.append((y, tuft(x, y, 8 + depth * .22, dice, ('#E9C565', '#C79B48', '#9C7240'))))
    picture.add(*(shape for _, shape in sorted(tufts)))     # far to near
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
    picture.add(place(700, 236, 1, ammonite()))
    track.crust(picture, picture.gradient('crust', (0, '#E58B49'), (1, '#BC532F')), '#3A1226', '#FFE9BE',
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
    """The ride surface."""
    dice = random.Random(5)
    picture = canvas.band()
    picture.cover(picture.gradient('sand', (0, '#FFD9A2'), (.5, '#FFC682'), (1, '#F9B46C')))
    picture.add(track.drift(60, 110, 1, '#FFDDA6', .8), track.drift(300, 120, 2, '#F4AC68', .6),
                track.drift(520, 90, 3, '#FFD9A0', .7), track.drift(740, 110, 4, '#F0A25C', .55),
                track.drift(930, 50, 5, '#FFD49A', .8), track.ruts('#E08B48', '#C26A35', '#FFE0AE'))
    for _ in range(70):
        y = dice.uniform(20, 1247)
        if abs(y - track.LANE) > 46:
            x, size = dice.uniform(30, 970), dice.uniform(5, 15)
            picture.add(ellipse(x + size * .35, y + size * .3, size * 1.15, size * .8, '#B9602F', opacity=.7),
                        ellipse(x, y, size, size * .7, '#FFE3B8'))
    picture.cover('#FFE9BE', 1255)
    return picture


@piece('race/desert/track/strip-front')
def strip_front():
    """Low tufts and stones."""
    dice = random.Random(15)
    picture = canvas.front_strip()
    for x, kind, size in (
            (40, 'tuft', 40), (92, 'tuft', 28), (250, 'stone', 34), (300, 'tuft', 30), (470, 'tuft', 46),
            (520, 'tuft', 30), (560, 'stone', 26), (760, 'tuft', 36), (905, 'stone', 42), (950, 'tuft', 44)):
        picture.tiled(kind, x, size * 1.3, tuft(x, 10, size, dice) if kind == 'tuft' else
                      rock(x, 9, size * 1.6, size * .8, dice))
    return picture


@piece('race/desert/track/strip-back')
def strip_back():
    """Bushes, boulders, a fence."""
    dice = random.Random(16)
    picture = canvas.back_strip()
    posts = range(60, 2000, 200)
    picture.group('fence', stroke('M0 -62Q100 -54 2000 -62M0 -36Q100 -30 2000 -36', '#8C5540', 3.4),
                  fill(''.join(f'M{x - 7} 4L{x - 6} -78L{x + 6} -82L{x + 8} 4Z' for x in posts), '#E8B98C'),
                  fill(''.join(f'M{x + 1} 4V-80L{x + 6} -82L{x + 8} 4Z' for x in posts), '#A0603F'))
    for x, kind, size in (
            (120, 'boulder', 120), (210, 'bush', 70), (420, 'bush', 90), (500, 'bush', 60), (700, 'boulder', 170),
            (800, 'boulder', 90), (860, 'bush', 80), (1090, 'bush', 70), (1300, 'bush', 95), (1380, 'boulder', 100),
            (1600, 'bush', 80), (1720, 'boulder', 150), (1830, 'bush', 90), (1960, 'bush', 70)):
        picture.tiled(kind, x, size * 1.2,
                      tuft(x, 14, size, dice, ('#D9D07A', '#A9AE5C', '#7A8A4E')) if kind == 'bush' else
                      rock(x, 14, size * 1.3, size * .8, dice, ('#FBB37A', '#D97A4E', '#A9503F')))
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
    picture.add(rock(-10, 4, 170, 96, dice), rock(60, 4, 80, 46, dice))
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
        picture.add(fill(outline, '#F0975A'), clip(outline, fill(side, '#C15A36'),
                                                   stroke(smooth(points[:5], closed=False, bend=.16), '#FFCF9E', 5)))
    return picture
