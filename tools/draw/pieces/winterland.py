"""Winterland: a ski village on a clear, cold morning."""
import math
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import cloud, ground, haze, hills, pine, rock, sun, tuft, wave
from drawing.svg import (NAVY, Picture, circle, clip, ellipse, fill, mix, piece, place, polygon, polyline, rect, stroke,
                         two_tone)
from pieces.common import puff, soft_disc

LOCATION = Location(
    layers={'layer1': 0, 'layer2': 6, 'layer3': 22},
    sun=(403, 202), sunlight=(700, '#FFC9A0', .24), shade=(.0125, .0095, .0050), dust='#FFFFFF', clods='#FFFFFF',
    puffs='race/winterland/props/puff', shadow='race/winterland/props/shadow', shadows=.8)
RED, DARK_RED = '#FF5A4C', '#D33A48'        # the one accent: cabins, flags, scarf
STEEL, DARK_STEEL = '#7F9FCB', '#6384B5'

# Brown dust and grey shadows look dirty on snow.
for number in 1, 2, 3:
    piece(f'race/winterland/props/puff-{number}', number, ('#FFFFFF', '#F6FAFF', '#CFE0F7', '#A9C5EC'))(puff)
piece('race/winterland/props/shadow', 100, 'Soft shadow on snow. Lay it on the ride surface under the bike.',
      (0, '#2C4C9C', .62), (.45, '#2C4C9C', .40), (1, '#2C4C9C', 0))(soft_disc)


# Backdrop

@piece('race/winterland/sky/sky')
def sky():
    """Winter morning sky. What a high jump shows below the layers has the colour of snow in the shade."""
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#2F84DA'), (.20, '#62B2EC'), (.36, '#A4DAF8'), (.46, '#FFEDE2'), (.62, '#FFE2D4'),
                           (.68, '#A4C2EB'), (1, '#A4C2EB'))
    picture.cover(air)
    sun(picture, LOCATION.sun, 40, '#FFFFFF', '#FFE3B0', '#FFE9D8')
    picture.add(circle(*LOCATION.sun, 150, 'none', stroke='#FFFFFF', stroke_width=6, opacity=.22, id='halo'))
    for x, y, width in (934, 172, 250), (706, 122, 120), (1112, 224, 110):
        picture.add(cloud(x, y, width, '#FFFFFF', '#DCEBFA', random.Random(int(x))))
    return picture


@piece('race/winterland/layers/layer1')
def layer1():
    """Clouds and snowy peaks."""
    dice = random.Random(5)
    picture = canvas.layer(-400, 270)
    far, near = ('#DCE8FA', '#BBD1F1', '#A9C3EC'), ('#FFF6F6', '#A9C6EF', '#8DB0E6')
    for x, width, height, tones in (
            (60, 420, 78, far), (520, 460, 96, far), (980, 420, 74, far), (1420, 480, 100, far), (1800, 380, 80, far),
            (300, 400, 150, near), (700, 320, 98, near), (1180, 460, 184, near), (1560, 320, 112, near),
            (1920, 380, 140, near)):
        picture.tiled('peak', x, width * .6, peak(x, width, height, tones, dice))
    haze(picture, '#FFEDE2', -56, 62, .85)
    picture.cover('#E4EEFB', 4)
    return picture


def peak(x, width, height, tones, dice):
    """A mountain of flat planes: sunny snow on the left, blue shade on the right."""
    light, shade, core = tones

    def plane(*corners):
        return polygon((x + width * across, 8 - height * up) for across, up in corners)

    def rough(*corners):
        return [(across + dice.uniform(-.02, .02), up + dice.uniform(-.03, .03)) for across, up in corners]

    outline = plane((-.54, 0), *rough((-.40, .26), (-.33, .32), (-.22, .60), (-.14, .66), (-.04, .93)), (0, 1),
                    *rough((.05, .90), (.13, .64), (.22, .56), (.33, .30), (.42, .24)), (.56, 0))
    side = plane((0, 1.02), *rough((.05, .80), (-.02, .62), (.09, .44), (.02, .26)), (.16, -.1), (.7, -.1), (.7, 1.02))
    ribs = (plane((-.12, .74), (-.07, .50), (-.15, .38), (-.13, .55))
            + plane((-.27, .47), (-.19, .20), (-.27, .08), (-.26, .28))
            + plane((-.05, .46), (-.03, .16), (-.12, -.02), (-.09, .24)))
    clefts = (plane((.07, .84), (.19, .46), (.12, .36), (.12, .56))
              + plane((.23, .52), (.40, .14), (.27, .02), (.29, .26)))
    return fill(outline, light) + clip(outline, fill(ribs, shade), fill(side, shade), fill(clefts, core))


@piece('race/winterland/layers/layer2')
def layer2():
    """Wooded hills and a ski jump."""
    dice = random.Random(21)
    picture = canvas.layer(-300, 270)
    hill = hills(random.Random(8), -30, 30)
    ground(picture, hill, picture.gradient('slope', (0, '#E6EFFD'), (.3, '#C6DAF5')))
    picture.add(place(1080, hill(1080) + 16, .84, ski_jump()))
    trees = []
    for wood, count in (150, 9), (560, 12), (1420, 10), (1800, 9):      # with open sky between them
        for _ in range(count):
            x = wood + dice.uniform(-130, 130)
            trees.append((hill(x) + dice.uniform(6, 34), x, dice.uniform(56, 104)))
    for y, x, height in sorted(trees):      # far to near
        picture.tiled('pine', x, height * .35, pine(x, y, height, dice, ('#93B6E0', '#7C9FD2'), ('#F4F9FF', '#C4D8F3')))
    haze(picture, '#FFEDE2', -60, 68, .45)
    picture.cover('#D3E3F8', 7)
    return picture


def ski_jump():
    """The tower and the run down to its table, from the side; 280 high."""
    frame = ('M-104 0V-180M-70 0V-120M-30 0V-80M10 0V-62'
             'M-104 -20L-70 -110M-70 -20L-104 -110M-70 -10L-30 -70M-30 -10L10 -58')
    run = 'M-128 -214L-112 -216Q-40 -84 66 -62V-48Q-48 -66 -128 -204Z'
    return (fill('M46 4L58 -52H72Q120 -46 230 4Z', '#FFFFFF') + fill('M46 4L58 -52H72L66 4Z', '#9DBCE6')
            + stroke(frame, '#8FB0DD', 5) + fill(run, '#F7FAFF')
            + fill('M-128 -204Q-48 -66 66 -48V-54Q-44 -72 -124 -208Z', '#E98A96')
            + fill('M-142 -250H-100V-206H-142Z', '#A9C4EA') + fill('M-118 -250H-100V-206H-118Z', '#8FB0DD')
            + fill('M-148 -258L-94 -254V-246H-148Z', '#FFFFFF') + fill('M-136 -240H-106V-228H-136Z', '#FFF0D8')
            + stroke('M-132 -256V-280', '#8FB0DD', 3) + fill('M-132 -281L-108 -274L-132 -266Z', '#E98A96'))


@piece('race/winterland/layers/layer3')
def layer3():
    """Chalets, firs and a cable car."""
    dice = random.Random(30)
    picture = canvas.layer(-260, 330)
    back = picture.gradient('back', (0, '#E8F0FD'), (1, '#C4D8F4'))
    front = picture.gradient('front', (0, '#F3F7FF'), (.25, '#D6E4F9'), (1, '#A9C5EC'))
    ground(picture, hills(random.Random(3), -8, 14), back)
    snow = hills(dice, 12, 12)
    for x in 60, 742, 1424:
        picture.tiled('cable', x, 720, place(x, 0, 1, cable_car()))
    for x, size, wall in (250, 1, '#B0705A'), (388, .8, '#C58A62'), (1640, 1.05, '#B0705A'), (1782, .8, '#C58A62'):
        picture.add(place(x, snow(x) + 6, size, chalet(wall)))
    for x, height in (150, 150), (100, 110), (500, 128), (560, 96), (1490, 158), (1546, 112), (1890, 140), (1950, 104):
        picture.tiled('pine', x, height * .35, pine(x, snow(x) + 8, height, dice, ('#4E93A6', '#3A7690')))
    ground(picture, snow, front, crest='#FFF3EC')
    slope(picture, random.Random(12))
    return picture


def slope(picture, dice):
    """What one sees below the chalets from high up: drifts, one behind the other, firs on their crests, a ski run."""
    firs = {64: ((330, 74), (382, 58), (1010, 66), (1052, 86), (1700, 62)),
            128: ((90, 96), (150, 74), (800, 104), (1330, 82), (1385, 108), (1436, 78)),
            206: ((520, 122), (590, 92), (1180, 116), (1850, 126), (1930, 96))}
    for seed, (y, trees) in enumerate(firs.items()):
        crest = hills(random.Random(40 + seed), y, 26)
        snow = picture.gradient(f'drift{y}', (0, '#FBFCFF'), (.2, '#E2ECFB'), (.6, '#BED3F3'), (1, '#A4C2EB'))
        for x, height in trees:
            picture.tiled('fir', x, height * .35,
                          ellipse(x + height * .3, crest(x) + 12, height * .42, height * .06, '#A9C5EC'),
                          pine(x, crest(x) + 14, height, dice, ('#62A0B4', '#4A849E')))
        ground(picture, crest, snow, crest='#FFFFFF')
    for shift in 0, 9:      # two skiers' tracks, in long turns
        run = [(x, 96 + (x - 1480) * .42 + shift + 15 * math.sin(x / 34)) for x in range(1480, 1781, 10)]
        picture.add(stroke(polyline(run), '#9DBCE8', 3))
    for turn, x in enumerate(range(1500, 1781, 90)):
        colour = RED if turn % 2 else '#2F7FD6'
        y = 96 + (x - 1480) * .42 + 15 * math.sin(x / 34)
        picture.add(stroke(f'M{x} {y - 4}v-30', colour, 3), fill(f'M{x} {y - 35}l15 4v10l-15 -2Z', colour))


def cable_car():
    """A pylon, the rope to the next one 682 further, and a cabin half way."""
    cabin = 'M-19 22Q-19 17 -14 17H14Q19 17 19 22L21 44Q20 52 12 52H-12Q-20 52 -21 44Z'
    return (fill('M-9 30L-4 -198H4L9 30Z', STEEL) + fill('M1 30V-198H4L9 30Z', DARK_STEEL)
            + stroke('M-20 -198H20', DARK_STEEL, 6) + stroke('M0 -196Q341 -130 682 -196', DARK_STEEL, 2.4)
            + place(341, -163, 1, stroke('M0 0V18', DARK_STEEL, 3), fill(cabin, RED),
                    clip(cabin, rect(5, 0, 20, 60, DARK_RED)),
                    fill('M-15 23H-2V36H-16ZM2 23H15L16 36H2Z', '#E6F6FF'),
                    fill('M-17 18Q-14 12 0 12Q14 12 17 18Z', '#FFFFFF')))


def chalet(wall):
    shade, dark = mix(wall, '#4A2A5A', .38), mix(wall, '#4A2A5A', .6)
    return (fill('M-44 4V-40L0 -72L44 -40V4Z', wall) + fill('M12 4V-63L44 -40V4Z', shade)
            + stroke('M-42 -14H42M-42 -28H42', shade, 2, opacity=.6)
            + fill('M-34 -32H-16V-12H-34ZM-8 -50H8V-36H-8ZM20 -32H36V-12H20Z', '#FFE08A') + fill('M-9 4V-20H9V4Z', dark)
            + fill('M24 -96H38V-40H24Z', '#A08AAE') + fill('M31 -96H38V-40H31Z', '#7F6C9A')
            + fill('M21 -102H41V-93H21Z', '#FFFFFF') + stroke('M-54 -17L0 -62L54 -17', shade, 6)
            + fill('M-62 -28L-4 -82Q0 -86 4 -82L62 -28Q66 -20 56 -20L0 -66L-56 -20Q-66 -20 -62 -28Z', '#FFFFFF')
            + fill('M2 -84L62 -28Q66 -20 56 -20L0 -66Z', '#C4DAF5'))


# Track

@piece('race/winterland/track/face')
def face():
    """The front face of the track."""
    dice = random.Random(12)
    picture = canvas.face()
    ice = picture.gradient('ice', (0, '#5A9AD0'), (.12, '#447FC0'), (.26, '#33609F'), (.45, '#263F80'), (1, '#1B2A62'))
    picture.cover(ice)
    for top, bottom, seed, colour, opacity in (
            (130, 200, 1, '#8CC8F0', .5), (330, 450, 5, '#274C92', .5), (560, 610, 7, '#5C97D6', .3),
            (640, 790, 9, '#1D3070', .5), (930, 980, 11, '#3D67B0', .3)):
        picture.add(track.stratum(top, bottom, seed, colour, opacity, swing=40, step=125))
    crack = stroke('M-60 -34L-26 -8L-34 12L10 22L30 50M-26 -8L4 -30M10 22L44 8', '#D6F0FF', 4, opacity=.5)
    for x, y, size in (60, 250, 1), (420, 190, .8), (560, 330, 1.1), (900, 190, 1), (330, 520, 1.1), (930, 610, .9):
        picture.tiled('crack', x, 70, place(x, y, size, crack))
    icicles = ''
    for x in 70, 96, 120, 330, 352, 520, 700, 722, 750, 774, 930:
        icicles += f'M{x - 9} 40L{x + dice.uniform(-2, 2)} {dice.uniform(92, 138)}L{x + 9} 40Z'
    picture.add(stroke(icicles, NAVY, 6), fill(icicles, '#CDEBFC'))
    track.crust(picture, picture.gradient('snow', (0, '#FFFFFF'), (.5, '#E2EEFC'), (1, '#A9C9EE')), '#152456',
                '#FFFFFF', bumps=12)
    return picture


def frozen_fish():
    body = 'M-56 0Q-30 -30 6 -26Q36 -22 52 -2Q34 22 4 24Q-32 26 -56 0Z'
    return (fill('M-92 -58L60 -74L104 -10L78 62L-70 66L-112 6Z', '#A8DCF6', opacity=.35)
            + fill('M-48 0L-86 -26Q-78 0 -86 26Z', '#2C4F94') + fill(body, '#2C4F94')
            + clip(body, fill('M-60 4Q0 16 60 0V40H-60Z', '#7DB6E4'), stroke('M20 -30Q10 0 20 30', '#5A8FCC', 4))
            + circle(34, -6, 6, '#E6F6FF') + circle(35, -6, 3, '#1B2A62')
            + stroke('M-70 -46L-20 -52M70 -44L86 -16', '#E6F6FF', 5, opacity=.7))


@piece('race/winterland/track/band')
def band():
    """The ride surface."""
    dice = random.Random(5)
    picture = canvas.band()
    picture.cover(picture.gradient('snow', (0, '#FFFFFF'), (.5, '#F1F6FE'), (1, '#DCEAFA')))
    picture.add(track.drift(130, 150, 1, '#D3E2F8', .8), track.drift(370, 130, 2, '#C6D9F5', .7),
                track.drift(530, 60, 8, '#FFEFEC', .9), track.drift(640, 130, 3, '#B7CFF2', .75),
                track.drift(820, 80, 4, '#FFFFFF', .9), track.drift(940, 80, 5, '#B4CCF1', .75))
    swing = wave(random.Random(2), 1000, (1, 60), (2, 24))
    for y in 560, 586:      # somebody came by on skis
        picture.add(stroke(polyline((x, y + swing(x)) for x in range(0, 1001, 20)), '#A9C5EC', 7, opacity=.8))
    picture.add(track.ruts('#A8C4EB', '#7FA3D8', '#FFFFFF'))
    for _ in range(14):
        x, y, size = dice.uniform(30, 970), dice.uniform(560, 1060), dice.uniform(8, 18)
        picture.add(ellipse(x + size * .35, y + size * .3, size * 1.15, size * .8, '#A9C5EC', opacity=.8),
                    ellipse(x, y, size, size * .7, '#FFFFFF'))
    picture.cover('#FFFFFF', 1255)
    return picture


def heap(x, y, width):
    """Drifted snow, a third as high as wide."""
    return place(x, y, width / 100,
                 two_tone('M-50 0Q-42 -20 -18 -24Q2 -38 20 -20Q42 -17 50 0Z', '#B7D0F2', '#FFFFFF', -9, 0))


def snowy_rock(x, y, width, dice):
    cap = 'M-46 -24Q-36 -57 -4 -59Q36 -57 46 -26Q34 -20 24 -33Q10 -16 -6 -31Q-24 -10 -46 -24Z'
    return place(x, y, width / 100, rock(0, 0, 100, 52, dice, ('#9DB2D6', '#6F87B6', '#566C9E')),
                 two_tone(cap, '#C9DDF6', '#FFFFFF', -8, -3))


@piece('race/winterland/track/strip-front')
def strip_front():
    """Grass and stones that look out of the snow, marker sticks."""
    dice = random.Random(3)
    picture = canvas.front_strip()
    for x, size in (70, 40), (116, 28), (450, 38), (560, 30), (930, 42):
        picture.tiled('grass', x, size, tuft(x, 8, size, dice, ('#F2D48A', '#CFA16A', '#9A7A72')))
    for x, width in (330, 64), (640, 84), (850, 50):
        picture.add(snowy_rock(x, 9, width, dice))
    for x in 235, 760:
        picture.add(place(x, 0, 1, fill('M-5 10V-50H5V10Z', '#FFFFFF'), fill('M-5 -50H5V-38H-5ZM-5 -26H5V-14H-5Z', RED),
                          fill('M1 10V-50H5V10Z', '#1B2A62', opacity=.25)))
    return picture


@piece('race/winterland/track/strip-back')
def strip_back():
    """A snowed-in fence, small firs, heaps."""
    dice = random.Random(16)
    picture = canvas.back_strip()
    posts = range(60, 2000, 125)
    picture.group('fence', stroke('M0 -62H2000M0 -34H2000', '#B98A78', 8), stroke('M0 -67H2000', '#FFFFFF', 5),
                  fill(''.join(f'M{x - 8} 4V-82H{x + 8}V4Z' for x in posts), '#C99A84'),
                  fill(''.join(f'M{x + 1} 4V-82H{x + 8}V4Z' for x in posts), '#94697A'),
                  *(ellipse(x, -82, 12, 7, '#FFFFFF') for x in posts))
    for x, height in (250, 190), (1180, 170), (1280, 230):
        picture.add(pine(x, 10, height, dice, ('#5C9DB0', '#447F98')))
    for x, width in (100, 200), (420, 260), (640, 180), (960, 280), (1420, 240), (1560, 160), (1880, 260):
        picture.tiled('heap', x, width * .5, heap(x, 14, width))
    return picture


# Props

@piece('race/winterland/props/pine', 1, 360)
@piece('race/winterland/props/pine-2', 7, 290)
def prop_pine(seed, height):
    """Fir. Origin: foot of the trunk."""
    picture = Picture(-130, -380, 260, 390)
    picture.add(pine(0, 4, height, random.Random(seed), ('#3F8092', '#2C6080')))
    return picture


@piece('race/winterland/props/snowman')
def prop_snowman():
    """Snowman, 2 units high. Origin: the ground under its middle."""
    picture = Picture(-90, -204, 180, 214)

    def ball(y, radius):
        path = f'M{-radius} {y}A{radius} {radius} 0 1 1 {radius} {y}A{radius} {radius} 0 1 1 {-radius} {y}Z'
        return two_tone(path, '#A9C8EE', '#FFFFFF', -radius * .2, -radius * .12)

    picture.add(ball(-42, 48), ball(-104, 36),
                stroke('M-34 -108L-76 -138M-62 -128L-72 -120M32 -108L74 -128', '#8A5A5A', 5),
                ball(-152, 27), fill('M-30 -136Q0 -122 30 -136L32 -124Q0 -108 -32 -124Z', RED),
                fill('M12 -126L26 -128L32 -88L18 -86Z', DARK_RED), fill('M6 -152L40 -146L6 -142Z', '#FF9A3C'),
                circle(-4, -160, 3.6, NAVY), circle(14, -160, 3.6, NAVY),
                fill('M-32 -172H32V-165H-32ZM-20 -200H20V-170H-20Z', '#39425F'), fill('M-20 -180H20V-172H-20Z', RED))
    return picture


@piece('race/winterland/props/flag')
def prop_flag():
    """Slalom gate, 1.9 units high. Origin: the ground under its middle."""
    picture = Picture(-70, -200, 140, 210)
    picture.add(stroke('M-46 4V-186M46 4V-186', '#39425F', 6), fill('M-46 -180H46V-104H-46Z', RED),
                fill('M10 -180H46V-104H10Z', DARK_RED), fill('M-46 -150L46 -162V-144L-46 -132Z', '#FFFFFF'))
    return picture


@piece('race/winterland/props/boulder')
def prop_boulder():
    """Boulders with caps of snow. Origin: their foot."""
    dice = random.Random(2)
    picture = Picture(-120, -130, 240, 140)
    picture.add(snowy_rock(-10, 4, 180, dice), snowy_rock(70, 4, 80, dice))
    return picture


@piece('race/winterland/props/groomer')
def prop_groomer():
    """Snow groomer, 3.6 units long. Origin: the ground under its middle."""
    picture = Picture(-210, -160, 420, 170)
    body = 'M-136 -50L-130 -86H-40L-24 -140Q-22 -146 -14 -146H54Q62 -146 66 -140L92 -86H130Q140 -86 140 -76V-50Z'
    picture.add(fill('M-140 2Q-160 -2 -156 -28Q-152 -48 -132 -48H120Q142 -48 146 -26Q148 0 128 2Z', '#39425F'),
                stroke('M-132 -45H120', '#8C9ABD', 5))
    for x in -128, -78, -28, 22, 72, 118:
        picture.add(circle(x, -22, 15, '#8C9ABD'), circle(x, -22, 6, '#39425F'))
    picture.add(fill(body, RED),
                clip(body, rect(-150, -66, 300, 26, '#C22F46'), stroke('M-128 -84H-40M94 -84H132', '#FFB3A0', 5)),
                fill('M-14 -92L-2 -134H20V-92Z', '#E6F6FF'), fill('M28 -92V-134H50L70 -92Z', '#A8D6F0'),
                fill('M-30 -150H72V-142H-30ZM-126 -92H-52V-84H-126Z', '#FFFFFF'),
                stroke('M138 -58L160 -62', '#39425F', 9),
                fill('M150 -78L172 -84Q204 -40 192 6H168Q178 -40 150 -64Z', '#FFC91F'),
                fill('M164 -62Q186 -32 180 6H168Q178 -40 150 -64Z', '#D98A0A'))
    return picture
