"""What every location shares: obstacles, pickups, gates, dust, light and shadow."""
import math
import random

from drawing import canvas
from drawing.svg import NAVY, Outlined, Picture, circle, fill, piece, polygon, rect, smooth, stroke, tag


# Obstacles and pickups

@piece('race/common/coin')
def coin():
    """Coin, 0.75 units across. Origin: its middle. Spin it by scaling x."""
    picture = Picture(-44, -44, 88, 88)
    rim = picture.gradient('rim', (0, '#FFF3A6'), (.45, '#FFC21A'), (1, '#E87E04'), end=(1, 1))
    face = picture.gradient('face', (0, '#FFD63A'), (1, '#FFA912'), end=(1, 1))
    picture.add(circle(0, 0, 37.5, NAVY), circle(0, 0, 33.5, rim),
                circle(0, 0, 25.5, face, stroke='#C96A00', stroke_width=2.6))
    points = [(radius * math.sin(i * math.pi / 5), -radius * math.cos(i * math.pi / 5))
              for i, radius in enumerate([18, 8.4] * 5)]
    for colour, right, down in ('#C96A00', 1.2, 3.4), ('#FFF6C4', 0, .4):
        picture.add(fill(polygon((x + right, y + down) for x, y in points), colour, stroke=colour, stroke_width=3,
                         stroke_linejoin='round'))
    picture.add(stroke('M-28 -12A30 30 0 0 1 -7 -29.5', '#FFFFFF', 5), circle(2, -30, 2.6, '#FFFFFF'))
    return picture


@piece('race/common/crate')
def crate():
    """Wooden crate, 1 x 1 unit. Origin: middle of its bottom edge."""
    picture = Outlined(-58, -108, 116, 116, outline=2.4)
    wood = picture.gradient('wood', (0, '#FFCB7D'), (1, '#E08E3E'), end=(1, 1))
    back = picture.gradient('back', (0, '#B8692F'), (1, '#8E4A26'))
    picture.part('box', 'M-50 -100H50V0H-50Z', back, stroke('M-25 -100V0M0 -100V0M25 -100V0', '#74381F', 3),
                 fill('M-50 -84H50V-72H-50Z', '#5A2A1C', opacity=.5))
    picture.part('brace', 'M-34 -18L20 -84L36 -84V-80L-20 -14L-34 -14Z', wood, stroke('M-32 -22L20 -84', '#FFE7B5', 4),
                 inside=True)
    picture.part('top', 'M-50 -100H50V-82H-50Z', wood, stroke('M-50 -97H50', '#FFEFC9', 5), inside=True)
    picture.part('bottom', 'M-50 -18H50V0H-50Z', wood, stroke('M-50 -15H50', '#FFE0A6', 3),
                 stroke('M-50 -3H50', '#B5652B', 6), inside=True)
    picture.part('left', 'M-50 -100H-33V0H-50Z', wood, stroke('M-47 -98V0', '#FFEFC9', 4), inside=True)
    picture.part('right', 'M33 -100H50V0H33Z', '#DE8D40', stroke('M47 -100V0', '#A9592A', 6), inside=True)
    picture.add(*(circle(x, y, 3.2, NAVY) for x in (-41.5, 41.5) for y in (-91, -9)))
    return picture


@piece('race/common/barrel')
def barrel():
    """Explosive barrel, 0.76 x 1.02 units. Origin: middle of its bottom edge."""
    picture = Outlined(-46, -112, 92, 120, outline=2.4)
    red = picture.gradient('red', (0, '#FF7A5C'), (.22, '#FF4B3A'), (.62, '#D92336'), (1, '#8E1233'), end=(1, 0))
    yellow = picture.gradient('yellow', (0, '#FFF0A0'), (.3, '#FFD02E'), (1, '#DE8A0A'), end=(1, 0))
    picture.part('drum', 'M-36 -98Q0 -106 36 -98V-4Q0 4 -36 -4Z', red,
                 fill('M-40 -66Q0 -58 40 -66V-34Q0 -26 -40 -34Z', yellow),
                 stroke('M-28 -110V10', '#FFC0A8', 6, opacity=.85))
    for y in -68, -32:
        picture.part(f'ring{y}', f'M-38 {y - 4}Q0 {y + 4} 38 {y - 4}V{y + 4}Q0 {y + 12} -38 {y + 4}Z', '#F0485A',
                     stroke(f'M-38 {y - 2}Q0 {y + 6} 38 {y - 2}', '#FFB3A6', 2.6))
    picture.part('lid', 'M-36 -98Q0 -108 36 -98Q0 -88 -36 -98Z', '#FF9A84')
    picture.add(fill('M1 -62Q12 -52 10 -42Q9 -33 0 -32Q-10 -33 -10 -42Q-9 -48 -5 -51Q-4 -46 -1 -46Q3 -53 1 -62Z', NAVY,
                     id='flame'))
    return picture


@piece('race/common/checkpoint-pole')
def checkpoint_pole():
    """Checkpoint pole, 2.5 units high. Origin: its foot. Its flag hangs at 5,-216, its lamp sits at 0,-238."""
    picture = Outlined(-30, -234, 60, 242)
    white = picture.gradient('white', (0, '#FFFFFF'), (.5, '#DCE6F8'), (1, '#8FA2C8'), end=(1, 0))
    picture.part('foot', 'M-24 2L-16 -14H16L24 2Z', '#4E5A80', stroke('M-16 -11H16', '#9AA8CF', 3))
    stripes = ''.join(f'M-10 {y}L10 {y - 12}v-18L-10 {y - 18}Z' for y in (-30, -76, -122, -168))
    picture.part('pole', 'M-5.5 -12V-226H5.5V-12Z', white, fill(stripes, '#18B4F2'))
    return picture


@piece('race/lamp/1-off', ('#E3EAF8', '#A9B6D4', '#7E8DB0'))
@piece('race/lamp/2-on', ('#E8FFC9', '#6BE83A', '#16A33C'))
def lamp(tones):
    """Lamp on a checkpoint pole. Origin: its middle."""
    picture = Picture(-19, -19, 38, 38)
    glass = picture.gradient('glass', *zip((0, .5, 1), tones))
    picture.add(circle(0, 0, 15, glass, stroke=NAVY, stroke_width=5), circle(-5, -5, 4, '#FFFFFF'))
    return picture


# Flags wave in eight pictures, twelve a second. Origin: the upper corner at the pole.

def cloth(frame, width=86, height=56):
    """Where a place in the flag is: x from 0 to 1 along it, y from 0 to 1 down."""
    def place(x, y):
        swing = math.sin(2 * math.pi * (x * 1.15 - frame / 8))
        return x * width * (1 - .03 * swing), y * height * (1 - .12 * x) + 10 * x ** .7 * swing + 8 * x
    return place


def waving(frame, name, colour, picture, *shading):
    place, steps = cloth(frame), [i / 12 for i in range(13)]
    edge = [place(x, 0) for x in steps] + [place(1.04 - .12 * abs(y - .5), y) for y in (.25, .5, .75)] + [place(x, 1) for x in reversed(steps)]
    folds = ''
    for start in (i / 1.15 + frame / 9.2 - .87 for i in range(3)):      # the sides that turn away from the light
        side = [place(max(0, min(1.1, start + x)), y) for x, y in ((0, 0), (.32, 0), (.32, 1), (0, 1))]
        folds += polygon(side)
    shine = ''.join(f'{"L" if x else "M"}{px} {py + 3}' for x, (px, py) in ((x, place(x, 0)) for x in steps))
    picture.part(name, polygon(edge), colour, *shading, fill(folds, NAVY, opacity=.16), stroke(shine, '#FFFFFF', 4, opacity=.7))


def checkpoint_flag(frame):
    """Flag of a checkpoint, 0.9 units long."""
    picture = Outlined(-4, -16, 100, 94)
    place = cloth(frame)
    arrow = polygon(place(x, y) for x, y in ((.2, .38), (.48, .38), (.48, .18), (.78, .5), (.48, .82), (.48, .62), (.2, .62)))
    waving(frame, 'flag', picture.gradient('blue', (0, '#5AD6FF'), (.5, '#18B4F2'), (1, '#0B7FC9'), end=(1, .4)), picture, fill(arrow, '#FFFFFF'))
    return picture


def finish_flag(frame):
    """Chequered flag, 0.9 units long."""
    picture = Outlined(-4, -16, 100, 94)
    place = cloth(frame)
    squares = ''.join(polygon(place((column + x) / 5, (row + y) / 4) for x, y in ((0, 0), (1, 0), (1, 1), (0, 1)))
                      for row in range(4) for column in range(6) if (row + column) % 2)
    waving(frame, 'flag', '#FFFFFF', picture, fill(squares, NAVY))
    return picture


for number in range(8):
    piece(f'race/flag/{number + 1}', number)(checkpoint_flag)
    piece(f'race/flag-finish/{number + 1}', number)(finish_flag)


@piece('race/common/flag-pole')
def flag_pole():
    """Pole of a chequered flag on a gate, 1.3 units high. Origin: its foot; the flag hangs at 4,-124."""
    picture = Outlined(-12, -142, 24, 148)
    picture.part('pole', 'M-4.5 0V-126H4.5V0Z', picture.gradient('white', (0, '#FFFFFF'), (1, '#8FA2C8'), end=(1, 0)))
    picture.part('knob', 'M-7 -130A7 7 0 1 1 7 -130A7 7 0 1 1 -7 -130Z', '#FFC93C')
    return picture


def along_line(step, shape):
    """The shape again and again, all along a line across the road; it is written for the place `y`."""
    return ''.join(shape(y) for y in range(0, 1260 - step + 1, step))


def arrows(colour):
    return fill(along_line(120, lambda y: f'M14 {-y - 40}L50 {-y - 70}L14 {-y - 100}Z'), colour)


def checks(colour):
    return fill(along_line(64, lambda y: f'M0 {-y}h32v-32h-32ZM32 {-y - 32}h32v-32h-32Z'), colour)


def slants(colour):
    return fill(along_line(90, lambda y: f'M0 {-y}L64 {-y - 45}V{-y - 90}L0 {-y - 45}Z'), colour)


def zigzag(colour):
    return stroke('M12 0' + along_line(90, lambda y: f'L52 {-y - 45}L12 {-y - 90}'), colour, 13)


# What is painted on the start line of each location: the narrow band, the wide one, and the marks on it.
START_LINES = {
    '': ('#FFFFFF', '#FFFFFF', arrows, '#3ED04A'),
    '_AliceSprings': ('#FFFFFF', '#FFFFFF', arrows, '#D8502E'),
    '_Sydney': ('#FFFFFF', '#FFFFFF', zigzag, '#18A7C9'),
    '_NewYork': ('#FFC62E', '#FFC62E', checks, '#1B2036'),
    '_Miami': ('#25C9C3', '#FFFFFF', arrows, '#FF4F96'),
    '_London': ('#FFFFFF', '#FFFFFF', zigzag, '#D9263A'),
    '_England': ('#FFFFFF', '#FFFFFF', checks, '#2F9E44'),
    '_Tokyo': ('#FF3D9A', '#FFFFFF', arrows, '#FF3D9A'),
    '_Japan': ('#E03A3A', '#FFFFFF', slants, '#E03A3A'),
    '_Wasteland': ('#FFC62E', '#FFC62E', slants, '#2A2430'),
    '_Winterland': ('#1F7BE0', '#1F7BE0', arrows, '#FFFFFF'),
}


def start_line(narrow, wide, marks, colour):
    """Line painted across the road, 1.6 x 12.6 units. Lay it flat: its lower edge is the front. Origin: middle of that edge."""
    picture = Picture(-80, -1260, 160, 1260)
    picture.add(rect(-64, -1260, 40, 1260, narrow, opacity=.9), rect(0, -1260, 64, 1260, wide, opacity=.9), marks(colour))
    return picture


for place, look in START_LINES.items():
    piece(f'race/start/line{place}', *look)(start_line)


@piece('race/common/finish-line')
def finish_line():
    """Line painted across the road, 1.6 x 12.6 units. Lay it flat: its lower edge is the front. Origin: middle of that edge."""
    picture = Picture(-80, -1260, 160, 1260)
    squares = ''.join(f'M{x} {y}h40v-40h-40Z' for row, y in enumerate(range(0, -1241, -40)) for x in (-80 + row % 2 * 40, row % 2 * 40))
    picture.add(rect(-80, -1260, 160, 1260, '#FFFFFF', opacity=.85), fill(squares, NAVY, opacity=.8))
    return picture


@piece('race/common/gate-start', 'Start', ('#B6FF7A', '#3ED04A', '#13893F'))
@piece('race/common/gate-finish', 'Finish', ('#FF9A7A', '#FF4B3A', '#B51A3A'))
def gate(kind, tones):
    """Gate, 4.2 units wide, 3.9 high. Origin: the ground under its middle; the posts go 0.3 units below it.

    Stands at z 1.2, behind the bike, on level ground. No text: words are laid over by the game.
    """
    picture = Outlined(-232, -402, 464, 442, outline=2.8)
    light, base, shade = tones
    white = picture.gradient('white', (0, '#FFFFFF'), (.5, '#DCE6F8'), (1, '#8FA2C8'), end=(1, 0))
    cloth = picture.gradient('cloth', (0, light), (.35, base), (1, shade))
    pad = picture.gradient('pad', (0, base), (1, shade))
    for x in -188, 188:
        lattice = ''.join(f'M{x - 11} {y}l22 -26M{x - 11} {y - 26}l22 26' for y in range(-100, -330, -26))
        picture.part(f'post{x}', f'M{x - 11} 0V-330H{x + 11}V0Z', white, stroke(lattice, '#6A7AA3', 3.4))
        picture.part(f'pad{x}', f'M{x - 24} 32V-92Q{x - 24} -104 {x - 12} -104H{x + 12}Q{x + 24} -104 {x + 24} -92V32Z',
                     pad, stroke(f'M{x - 16} 0V-94', '#FFFFFF', 6, opacity=.6),
                     fill(f'M{x - 30} -46l60 -20v22l-60 20Z', '#FFFFFF'))
    picture.part('banner', 'M-214 -372Q0 -404 214 -372V-296Q0 -328 -214 -296Z', cloth,
                 stroke('M-214 -366Q0 -398 214 -366', '#FFFFFF', 7, opacity=.8))

    def middle(x):      # of the bent banner
        return -350 + 16 * (x / 214) ** 2

    if kind == 'Start':
        for x in range(-138, 139, 46):
            picture.add(fill(f'M{x - 14} {middle(x) - 22}h13l16 22l-16 22h-13l16 -22Z', '#FFFFFF'))
    else:
        width, height = 400 / 18, 17
        for row in range(3):
            for column in range(18):
                left = -200 + column * width
                a, b = middle(left) - 25 + row * height, middle(left + width) - 25 + row * height
                picture.add(fill(f'M{left} {a}L{left + width} {b}v{height}L{left} {a + height}Z',
                                 '#FFFFFF' if (row + column) % 2 else NAVY))
    return picture


@piece('race/common/billboard')
def billboard():
    """Board by the road, 7.4 units wide, 6 high. Origin: the ground under its middle. The words need the font Inter."""
    picture = Outlined(-400, -606, 800, 620, outline=3.4)
    wood = picture.gradient('wood', (0, '#C27B45'), (1, '#7A4526'), end=(1, 0))
    paper = picture.gradient('paper', (0, '#FFFBF2'), (1, '#FFE9C4'))
    for x in -230, 230:
        picture.part(f'post{x}', f'M{x - 17} 6V-300H{x + 17}V6Z', wood, stroke(f'M{x - 9} 0V-300', '#F0B07A', 6))
    picture.part('board', 'M-372 -566H372V-170H-372Z', '#36406A', stroke('M-366 -560H366', '#7C8AC4', 8))
    picture.part('sheet', 'M-346 -540H346V-196H-346Z', paper, inside=True)
    for x in -250, 0, 250:
        picture.part(f'lamp{x}', f'M{x - 26} -596H{x + 26}L{x + 16} -566H{x - 16}Z', '#FFC93C')
    for words, y, colour in ('YOUR AD', -372, '#FF6A2B'), ('HERE', -244, NAVY):
        picture.add(tag('text', words, fill=colour, font_family='Inter', font_weight=900, font_size=122,
                        text_anchor='middle', transform=f'translate(0,{y}) skewX(-8)'))
    return picture


# Water

@piece('race/water/shore')
def shore():
    """Foam where water meets a bank, 1 x 12.67 units. The bank is on the left, the front of the track at the bottom."""
    dice = random.Random(5)
    picture = Picture(0, 0, 100, 1267)
    for reach, swing, opacity in (70, 16, .3), (40, 12, .95):
        edge = [(reach + dice.uniform(-swing, swing), y) for y in range(-30, 1300, 46)]
        picture.add(fill(smooth([(-10, -30), *edge, (-10, 1300)]), '#FFFFFF', opacity=opacity))
    return picture


@piece('race/common/bubble')
def bubble():
    """Bubble of air in water, 0.4 units across. Origin: its middle."""
    picture = Picture(-24, -24, 48, 48)
    picture.add(circle(0, 0, 18, '#E8FFFF', opacity=.3), circle(0, 0, 17, 'none', stroke='#FFFFFF', stroke_width=4),
                stroke('M-10 -5A11 11 0 0 1 -3 -11', '#FFFFFF', 4))
    return picture


@piece('race/common/drop')
def drop():
    """Drop of water, flying upwards. Origin: its middle."""
    picture = Picture(-20, -30, 40, 60)
    picture.add(fill('M0 -26Q17 0 12 12A13 13 0 0 1 -12 12Q-17 0 0 -26Z', '#D9FFFB'),
                fill('M5 -14Q14 2 9 12A11 11 0 0 1 -4 16Q8 8 5 -14Z', '#5FD3DC'))
    return picture


# Effects

@piece('race/common/dust-1', 1)
@piece('race/common/dust-2', 2)
@piece('race/common/dust-3', 3)
@piece('race/common/foam', 1, ('#FFFFFF', '#F4FFFF', '#CDEFF5', '#9FDCE8'))
def puff(number, tones=('#FFFFFF', '#FFF6EC', '#EBCFBB', '#D4AC96')):
    """Puff of dust, snow or foam. Origin: its middle. Do not rotate. Tint it with the light colour of the ground.

    It has no outline and little shading, so that puffs melt into one plume.
    """
    dice = random.Random(3)
    picture = Picture(-60, -60, 120, 120)
    light = picture.gradient('light', *zip((0, .40, .72, 1), tones), start=(-8, -50), end=(8, 52),
                             gradientUnits='userSpaceOnUse')
    for _ in range(number):     # each puff goes on with the dice of the one before
        bumps = [(i * math.pi * 2 / 9 + dice.random() * .25, 30 + dice.random() * 7, 15 + dice.random() * 8)
                 for i in range(9)]
    picture.add(circle(0, 0, 34, light))
    for angle, distance, radius in bumps:
        angle += number - 1
        picture.add(circle(distance * math.cos(angle), distance * math.sin(angle) * .92, radius, light))
    return picture


@piece('race/common/clod')
def clod():
    """Clod of earth thrown by a wheel. Tint it with the dark colour of the ground."""
    picture = Picture(-20, -20, 40, 40)
    picture.add(fill('M-14 2L-8 -11L6 -13L15 -2L8 11L-7 12Z', '#FFFFFF'),
                fill('M2 -13L6 -13L15 -2L8 11L-2 12L4 0Z', '#B9C4DA'))
    return picture


@piece('race/common/shadow', 100, 'Soft shadow. Lay it on the ride surface under the bike.',
       (0, '#1B1030', .62), (.45, '#1B1030', .42), (1, '#1B1030', 0))
@piece('race/common/glow', 100, 'Soft light. Draw it additively: glow of coins, lamps, the sun.',
       (0, '#FFFFFF', .9), (.2, '#FFFFFF', .45), (.55, '#FFFFFF', .12), (1, '#FFFFFF', 0))
@piece('race/screen/sunlight', 640,
       'Sunlight: a wide soft wash. Draw it additively round the sun, over backdrop, band and props but '
       'under front face, obstacles, pickups and bike, which stay crisp. Tint it with the colour of the sun.',
       (0, '#FFFFFF', .55), (.18, '#FFFFFF', .36), (.5, '#FFFFFF', .13), (1, '#FFFFFF', 0))
def soft_disc(radius, note, *stops):
    picture = Picture(-radius, -radius, 2 * radius, 2 * radius, note)
    picture.add(circle(0, 0, radius, picture.radial('soft', *stops)))
    return picture


@piece('race/common/glint')
def glint():
    """Glint. Draw it additively on coins and chrome."""
    picture = Picture(-50, -50, 100, 100)
    picture.add(fill('M0 -48Q4 -4 48 0Q4 4 0 48Q-4 4 -48 0Q-4 -4 0 -48Z', '#FFFFFF'))
    return picture


@piece('race/common/speed-line')
def speed_line():
    """Speed line. Origin: its left end."""
    picture = Picture(0, 0, 400, 40)
    fade = picture.gradient('fade', (0, '#FFFFFF', 0), (.7, '#FFFFFF', .8), (1, '#FFFFFF', 0), end=(1, 0))
    picture.add(fill('M0 20Q200 14 400 20Q200 26 0 20Z', fade))
    return picture


@piece('race/common/swoosh')
def swoosh():
    """Swoosh of a flip: trails a wheel, its head at the right, its tail below. Origin: the middle of the bike."""
    picture = Picture(-160, -160, 320, 320)
    fade = picture.gradient('fade', (0, '#FFFFFF', .95), (.55, '#FFFFFF', .55), (1, '#FFFFFF', 0), start=(110, 0),
                            end=(-20, 130), gradientUnits='userSpaceOnUse')
    outer, inner = [], []
    for i in range(25):
        angle, radius = i / 24 * 1.9, 98 + 30 * i / 24
        outer.append((128 * math.cos(angle), 128 * math.sin(angle)))
        inner.append((radius * math.cos(angle), radius * math.sin(angle)))
    picture.add(fill(polygon(outer + inner[::-1]), fade))
    return picture


@piece('race/screen/vignette')
def vignette():
    """Vignette over the whole view, under the HUD."""
    picture = Picture(0, 0, 1280, 720)
    dark = picture.radial('dark', (0, '#1A0F33', 0), (.62, '#1A0F33', 0), (1, '#1A0F33', .42), centre=(640, 330),
                          radius=800, gradientUnits='userSpaceOnUse')
    picture.cover(dark)
    return picture
