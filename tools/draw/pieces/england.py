"""England: meadows, hedges and a village on a morning in early summer."""
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import broad_tree, cloud, crown, ground, haze, hills, sun, tuft
from drawing.svg import (Picture, circle, clip, ellipse, fill, mix, piece, place, polygon, polyline, rect, stroke, tag,
                         two_tone)

LOCATION = Location(sun=(449, 185), sunlight=(720, '#FFF0B0', .28), shade=(.0110, .0080, .0100), dust='#F8EBC6',
                    clods='#7C5138', shadows=.8)
ORANGE, DARK_ORANGE = '#FF7A3C', '#D2501F'      # the one accent: balloons, boat, tractor, poppies
LEAVES, BARK = ('#CFE56E', '#86C251', '#4C9A58'), ('#C9A27C', '#8A6152')
GRASS = '#CDEB6C', '#86CB4C', '#4A9A4C'
CREST = '#E0F29A'       # where a meadow faces the sun


# Backdrop

@piece('race/england/sky/sky')
def sky():
    """Summer morning sky. What a high jump shows below the layers has the colour of a meadow."""
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#2E8DDC'), (.2, '#5DB6EE'), (.36, '#AEE0F5'), (.47, '#FFF6DC'), (.62, '#FFF0C8'),
                           (.68, '#569A5C'), (1, '#569A5C'))
    picture.cover(air)
    sun(picture, LOCATION.sun, 39, '#FFFFF4', '#FFF0A0', '#FFF2BE')
    for x, y, width in (796, 150, 150), (1030, 196, 240):
        picture.add(cloud(x, y, width, '#FFFFFF', '#DCF0F4', random.Random(int(x))))
    return picture


@piece('race/england/layers/layer1')
def layer1():
    """Fair-weather clouds, balloons, hills far away."""
    dice = random.Random(13)
    picture = canvas.layer(-400, 270)
    for x, y, width in (560, -82, 150), (1010, -88, 130), (1830, -84, 170):
        picture.tiled('cloud', x, width / 2 + 10, cloud(x, y, width, '#FFFFFF', '#DCF0F4', dice))
    picture.add(place(1290, -190, 1, balloon()), place(1730, -150, .45, balloon()))
    ground(picture, hills(random.Random(2), -74, 44), '#C3E2DA')
    fields(picture, hills(random.Random(7), -48, 34), dice, ('#B4DACB', '#C2E2C6', '#D6EAC4', '#BBDEC8'), '#9FCFBC',
           step=90, thick=5)
    haze(picture, '#FFF6DC', -56, 62, .85)
    picture.cover('#E9F0D4', 5)
    return picture


def balloon():
    """134 high; 0,0 is the middle of its envelope."""
    envelope = 'M-12 50Q-46 16 -46 -12Q-46 -58 0 -58Q46 -58 46 -12Q46 16 12 50Z'
    stripes = ('M-50 -60H-30Q-36 0 -8 52H-50ZM-16 -60H0Q-6 0 0 52Q-14 0 -16 -60Z'
               'M16 -60H32Q36 0 6 52Q18 0 16 -60Z')
    return (stroke('M-11 50L-8 64M11 50L8 64', '#9A7A5C', 2) + fill('M-9 64H9L7 76H-7Z', '#B98A58')
            + fill(envelope, '#FFF3DC')
            + clip(envelope, fill(stripes, ORANGE), fill('M18 -60Q40 -10 4 52H50V-60Z', '#C2542E', opacity=.3)))


def fields(picture, line, dice, tones, hedge, step, thick, rows=(-3, 14, 38, 76, 130, 400)):
    """Fields below a line, about a step wide, with hedges between them. Rows: how far down each begins."""
    count = round(picture.width / step)
    corners = [(dice.uniform(-.2, .2) * step, dice.uniform(-.9, .9)) for _ in range(count)]
    colours = [[dice.choice(tones) for _ in rows] for _ in range(count)]

    def corner(column, down):
        shift, slant = corners[column % count]
        x = column * picture.width / count + shift + slant * min(down, 130)
        return x, line(x) + down

    paths, hedges = dict.fromkeys(tones, ''), ''
    for column in range(-2, count + 2):     # what leaves the picture on one side comes in again on the other
        for number, (top, bottom) in enumerate(zip(rows, rows[1:])):
            a, b, c, d = (corner(column, top), corner(column + 1, top), corner(column + 1, bottom),
                          corner(column, bottom))
            paths[colours[column % count][number]] += polygon([a, b, c, d])
            hedges += polyline([c, d, a] if (column + number) % 3 else [c, d])
    ground(picture, line, tones[0])
    picture.add(*(fill(path, tone) for tone, path in paths.items()), stroke(hedges, hedge, thick * .8),
                stroke(hedges, hedge, thick * 1.5, stroke_dasharray=f'0.1 {thick * 1.7:.1f}'))      # bushes


@piece('race/england/layers/layer2')
def layer2():
    """A village round its church, a white horse cut into the chalk of a hill."""
    dice = random.Random(5)
    picture = canvas.layer(-300, 270)
    down = 'M1040 20C1180 -70 1290 -196 1440 -200C1590 -204 1700 -80 1880 20Z'
    picture.add(fill(down, picture.gradient('down', (0, '#BDE38A'), (1, '#93CF90'))),
                clip(down, fill('M1520 -220Q1590 -120 1550 20H1900V-220Z', '#7CC088', opacity=.7),
                     stroke('M1120 -40C1250 -120 1330 -196 1440 -198', '#E4F5A8', 6)),
                place(1394, -116, 1, chalk_horse()))
    ground(picture, hills(random.Random(8), -44, 26), '#A9D8A0')
    haze(picture, '#FFF6DC', -84, 90, .8)

    line = hills(random.Random(3), -30, 30)
    for x, size, wall, door in (
            (490, .8, '#FFF3DA', '#5E8E9C'), (542, .9, '#F6D9C0', '#B4634A'), (790, .9, '#EFE6C8', '#6A8A5E'),
            (852, .8, '#FFF3DA', '#5E8E9C'), (912, .75, '#F6D9C0', '#B4634A')):
        picture.add(place(x, line(x) + 12, size, cottage(wall, door)))
    picture.add(place(640, line(640) + 12, 1, church()))
    for x, size in (446, .5), (592, .36), (964, .5), (1040, .4), (130, .55), (180, .42), (1960, .55):
        tree = broad_tree(dice, ('#BFE07A', '#86C682', '#62AC82'), BARK)
        picture.tiled('tree', x, 60, place(x, line(x) + 12, size, tree))
    fields(picture, line, dice, ('#8FCB84', '#A5D578', '#F4DF6C', '#7FC28A', '#B7DC84'), '#5CAB74', step=170,
           thick=7)
    return picture


def chalk_horse():
    """220 long, galloping to the right. 0,0 is the middle of its back."""
    body = ('M-116 -12Q-92 -26 -60 -18Q-30 -24 0 -20Q30 -20 46 -40Q56 -56 72 -56L74 -65L81 -55L103 -38L97 -31L78 -37'
            'Q68 -36 62 -20Q52 -4 20 -4Q-20 -4 -44 2Q-60 2 -66 -8Q-90 -16 -116 -12Z')
    legs = ('M48 -8Q70 -2 92 -12L109 -2L104 3L90 -5Q66 8 42 1ZM30 -2Q46 16 72 18L81 29L75 32L66 24Q34 20 20 0Z'
            'M-50 2Q-70 17 -98 13L-112 21L-115 15L-98 6Q-74 6 -62 -6Z'
            'M-28 0Q-36 21 -62 27L-72 39L-78 35L-66 21Q-48 14 -44 2Z')
    return fill(body + legs, '#FFFFFF')


def church():
    """A square tower with battlements, 150 high with its flag, and the nave at its right."""
    wall, side, dark = '#E9DFC2', '#BDB8A4', '#7E8478'
    merlons = ''.join(f'M{x} -116v-10h9v10Z' for x in (-28, -13, 2, 17))
    windows = ''.join(f'M{x} -8V-28Q{x + 6} -38 {x + 12} -28V-8Z' for x in (42, 66, 90))
    return (fill('M24 0V-46H116V0Z', wall) + fill('M18 -44L30 -78H108L122 -44Z', '#A0907E')
            + stroke('M31 -78H107', '#EADCB8', 3) + fill(windows, dark)
            + fill('M-28 0V-116H26V0Z' + merlons, wall) + fill('M8 0V-126H26V0Z', side)
            + fill('M-10 -80V-98Q-3 -108 4 -98V-80ZM-9 0V-22Q-2 -32 5 -22V0Z', dark)
            + stroke('M-28 -112H8M-28 -62H8', '#FFF7DE', 3) + stroke('M-2 -118V-152', '#8A8478', 2.4)
            + fill('M-2 -152L24 -146L-2 -138Z', ORANGE))


def cottage(wall, door):
    """Thatched, 76 wide."""
    return (fill('M18 -40V-66H29V-40Z', '#B9806A') + fill('M-30 0V-30H30V0Z', wall)
            + fill('M16 0V-30H30V0Z', mix(wall, '#7A7A90', .3)) + fill('M-8 0V-19H2V0Z', door)
            + fill('M-24 -22h10v10h-10ZM4 -22h10v10h-10Z', '#7E8478')
            + fill('M-38 -24Q-34 -52 -20 -54H20Q34 -52 38 -24Q28 -30 20 -24H-20Q-28 -30 -38 -24Z', '#E2BE74')
            + fill('M12 -54H20Q34 -52 38 -24Q28 -30 20 -24H14Z', '#B8925C'))


@piece('race/england/layers/layer3')
def layer3():
    """Oaks, sheep, a narrow boat on the canal."""
    dice = random.Random(30)
    picture = canvas.layer(-260, 330)
    far, near = hills(random.Random(12), -16, 18), hills(random.Random(4), 14, 9)
    ground(picture, far, picture.gradient('far', (0, '#A6DA6A'), (.4, '#6FBE62'), (1, '#4FA25E')), crest=CREST)
    for x, size, spread in (40, .8, 1.1), (560, 1.05, 1.1), (668, .7, 1), (1740, 1.15, 1.15), (1880, .8, 1.1):
        picture.tiled('oak', x, 130, place(x, far(x) + 12, size, broad_tree(dice, LEAVES, BARK, spread)))
    for x, down in (190, 22), (232, 30), (268, 18), (400, 26), (444, 20), (770, 24), (812, 32), (856, 22), (1970, 26):
        picture.add(place(x, far(x) + down, .22, sheep(grazes=x % 3 == 0)))
    canal = 'M940 24Q980 -2 1060 -2H1620Q1700 -2 1740 24'
    picture.add(fill(canal, picture.gradient('canal', (0, '#D8F4EE'), (.3, '#7CC6C8'), (1, '#3E8E9C'))),
                stroke(canal, CREST, 4), tag('g', place(1210, 6, 1, narrow_boat()), opacity=.84),
                place(1530, 18, 1, canal_bridge()))
    fields(picture, near, dice, ('#93D25C', '#82C858', '#A6DB64', '#74BE58'), '#43945A', step=340, thick=11,
           rows=(0, 66, 150, 400))
    picture.add(stroke(polyline((x, near(x) + 2) for x in range(0, 2049, 32)), CREST, 4))
    picture.cover(picture.gradient('shade', (0, '#2E7A58', 0), (1, '#2E7A58', .6)), 30)
    for x, down in (150, 96), (212, 112), (1120, 110), (1180, 92), (1240, 118), (1620, 48):
        picture.add(place(x, near(x) + down, .34, sheep(grazes=x % 4 == 0)))
    for x in range(980, 1700, 44):
        picture.add(tuft(x + dice.uniform(-14, 14), near(x) + 6, dice.uniform(12, 24), dice, GRASS))
    return picture


def narrow_boat():
    """230 long, with pots of herbs on its roof."""
    windows = ''.join(circle(x, -29, 6.4, '#FFF3DC') + circle(x, -29, 4.2, '#4C6A84') for x in (-66, -40, -14, 12))
    return (fill('M-112 0L-104 -16H100Q112 -20 118 -28L110 0Z', '#37506A')
            + stroke('M-104 -15H100Q112 -19 117 -26', '#FFF3DC', 3) + fill('M50 -44V-66H58V-44Z', '#37506A')
            + fill('M-86 -15V-44H66V-15Z', ORANGE) + fill('M40 -15V-44H66V-15Z', DARK_ORANGE) + windows
            + fill('M-92 -48H72V-42H-92Z', '#FFF3DC')
            + ''.join(crown(x, -53, 26, 13, LEAVES, random.Random(x)) for x in (-60, -14)))


def canal_bridge():
    """A hump-backed bridge of brick, 280 long."""
    brick, shade = '#D9966E', '#A96856'
    back, arch = 'M-140 12Q-70 -44 0 -44Q70 -44 140 12', 'M-46 14V2Q-44 -26 0 -26Q44 -26 46 2V14'
    return (fill(back, brick)
            + clip(back, fill('M30 -60Q80 -30 60 20H150V-60Z', shade, opacity=.6), stroke(arch, shade, 13))
            + fill(arch, '#2F7684') + stroke(back, '#FFF0D0', 7))


def sheep(grazes):
    """1 unit long. 0,0 is the ground under its middle."""
    wool, skin = ('#FFFFFF', '#F6EEDC', '#CFC4BC'), '#4A4050'
    head = (fill('M-14 -8Q-10 -20 2 -18Q20 -8 18 6Q8 14 -6 8ZM-14 -12L-26 -6L-10 -2Z', skin)
            + circle(5, -6, 3, '#FFFFFF') + crown(-4, -18, 24, 14, wool, random.Random(4)))
    return (stroke('M-26 -24V0M-10 -24V0M14 -24V0M28 -24V0', skin, 7) + crown(0, -44, 92, 56, wool, random.Random(3))
            + place(45, -28 if grazes else -60, 1, head))


# Track

@piece('race/england/track/face')
def face():
    """The front face of the track: earth over chalk."""
    picture = canvas.face()
    picture.cover(picture.gradient('earth', (0, '#8A5A3C'), (.08, '#7C5138'), (.2, '#5A3834'), (.4, '#3A2430'),
                                   (1, '#2A1D2E')))
    picture.add(track.stratum(118, 168, 1, '#A87048', .45), track.stratum(320, 400, 3, '#F3E6C8', .2),
                track.stratum(410, 424, 5, '#F3E6C8', .14), track.stratum(560, 700, 7, '#241828', .5))
    for x, size in (70, 1), (410, .8), (660, 1.1):
        root = 'M-4 0Q4 40 -10 74M2 36Q18 52 16 86M-6 52Q-22 60 -26 78'
        picture.add(place(x, 46, size, stroke(root, '#C8925F', 5, opacity=.8)))
    for x, y, size in (180, 186, 1), (246, 214, .6), (520, 196, .8), (330, 360, .9), (860, 372, 1), (560, 366, .6):
        picture.add(place(x, y, size, flint()))
    track.crust(picture, picture.gradient('grass', (0, '#8FD04E'), (1, '#4E9A46')), '#2A1D2E', '#D4F07E', bumps=20)
    return picture


def flint():
    nodule = 'M-40 4Q-42 -18 -20 -20Q-8 -32 12 -24Q40 -26 40 -4Q44 16 16 16Q-2 26 -18 16Q-38 20 -40 4Z'
    return fill(nodule, '#EBDDC2') + place(2, 1, .74, fill(nodule, '#6E5A66'),
                                           fill('M-28 -6Q-20 -18 0 -16L-8 0Z', '#9A8894'))


def den():
    """A badger, asleep on its straw."""
    black, white = '#2E2636', '#FFF9EC'
    hollow = 'M-108 10Q-112 -56 -24 -66Q84 -72 106 -18Q114 42 44 52Q-70 60 -108 10Z'
    head = 'M-88 30Q-84 16 -62 6Q-46 -14 -22 -14Q4 -8 4 14Q-4 36 -36 40Q-72 42 -88 30Z'
    return (fill(hollow, '#1E1322') + clip(hollow, fill('M-110 30Q0 16 110 30V70H-110Z', '#C79A5C'))
            + two_tone('M-52 40Q-44 -40 24 -42Q88 -38 84 40Z', '#A8A0B0', '#746C80', 7, 10)
            + circle(-12, -12, 9, black) + fill(head, white)
            + clip(head, fill('M-86 26Q-56 4 -24 -16H8V-4Q-30 8 -72 34Z', black)) + circle(-87, 29, 6.5, black)
            + stroke('M-44 11Q-38 15 -32 9', white, 3) + fill('M-34 36H6Q12 46 0 48H-30Q-42 46 -34 36Z', black))


@piece('race/england/track/band')
def band():
    """The ride surface: a mown meadow with a cart track."""
    dice = random.Random(6)
    picture = canvas.band()
    picture.cover(picture.gradient('meadow', (0, '#C4E277'), (.5, '#CDE582'), (1, '#D8E690')))
    for y, height, colour in (
            (20, 80, '#DDF09C'), (180, 70, '#AED564'), (330, 90, '#E2F0A0'), (500, 70, '#B2D868'),
            (640, 90, '#E6F0A6'), (800, 60, '#B8DC6C'), (920, 60, '#E9F2AC')):
        picture.add(track.drift(y, height, y, colour, .8))
    picture.add(rect(0, track.LANE - 62, 1000, 120, '#EDD6A0'), track.drift(track.LANE - 86, 36, 3, '#C2E070', 1),
                track.drift(track.LANE + 44, 90, 5, '#B2DA62', 1), track.ruts('#DDB97E', '#BC905E', '#F8E8BC'))
    for _ in range(46):     # daisies and buttercups
        x, y = dice.uniform(20, 980), dice.choice([dice.uniform(680, 1060), dice.uniform(1200, 1246)])
        picture.add(ellipse(x, y, 9, 6, dice.choice(['#FFFFFF', '#FFFFFF', '#FFE04A'])))
    picture.cover('#D4F07E', 1255)
    return picture


@piece('race/england/track/strip-front')
def strip_front():
    """Grass and poppies."""
    dice = random.Random(8)
    picture = canvas.front_strip()
    for x, size in (40, 44), (96, 32), (260, 36), (440, 46), (500, 34), (700, 40), (910, 34), (960, 46):
        picture.tiled('grass', x, size * 1.3, tuft(x, 10, size, dice, GRASS))
    for x, height in (66, 42), (84, 30), (474, 44):
        flower = 'M-13 -2Q-10 -16 0 -10Q11 -16 13 -2Q6 9 0 8Q-8 9 -13 -2Z'
        picture.add(stroke(f'M{x} 10V{-height}', GRASS[2], 4),
                    place(x, -height, 1, fill(flower, ORANGE), circle(0, -2, 3.6, '#4A2430')))
    return picture


@piece('race/england/track/strip-back')
def strip_back():
    """A dry stone wall with a gate, hawthorn behind it."""
    dice = random.Random(16)
    picture = canvas.back_strip()
    for x, width in (150, 200), (320, 150), (1020, 210), (1600, 170), (1900, 190):
        picture.tiled('bush', x, width * .6, crown(x, -70, width, 110, LEAVES, dice))
    for start, end in (0, 1240), (1390, 2000):
        picture.add(rect(start, -76, end - start, 92, '#857B78'), *dry_stones(start, end, dice))
    picture.add(place(1315, 0, 1, gate()))
    return picture


def dry_stones(start, end, dice):
    """Three rows of stones, and upright ones on top of them."""
    paths = dict.fromkeys(('#DDD2BA', '#C4B8A2', '#A79C8E'), '')
    for bottom, size in (2, 54), (-24, 54), (-50, 54), (-74, 20):
        count = (end - start) // size
        edges = [start + (end - start) * i / count + dice.uniform(-.25, .25) * size for i in range(1, count)]
        for left, right in zip([start, *edges], [*edges, end]):
            paths[dice.choice(list(paths))] += (f'M{left + 2} {bottom - 2}L{left + 3} {bottom - 22}'
                                                f'L{right - 4} {bottom - 24}L{right - 2} {bottom - 2}Z')
    return [fill(path, tone) for tone, path in paths.items()]


def gate():
    """Five bars between two posts, 150 wide."""
    return (stroke('M-66 -74H66M-66 -58H66M-66 -42H66M-66 -26H66M-66 -12H66M-62 -12L62 -72', '#F6EAD2', 6)
            + fill('M-78 14V-92H-64V14ZM64 14V-92H78V14Z', '#D2B48E')
            + fill('M-70 14V-92H-64V14ZM72 14V-92H78V14Z', '#A07E62'))


# Props

@piece('race/england/props/oak', 2, 1.15, 2.5)
@piece('race/england/props/oak-2', 6, 1, 2)
def prop_oak(seed, spread, size):
    """Oak. Origin: foot of the trunk."""
    picture = Picture(-90 * size, -150 * size, 180 * size, 154 * size)
    picture.add(place(0, 4, size, broad_tree(random.Random(seed), LEAVES, BARK, spread)))
    return picture


@piece('race/england/props/sheep', False)
@piece('race/england/props/sheep-2', True)
def prop_sheep(grazes):
    """Sheep, 1.2 units long. Origin: the ground under its middle."""
    picture = Picture(-70, -110, 150, 120)
    picture.add(place(0, 4, 1.1, sheep(grazes)))
    return picture


@piece('race/england/props/bale')
def prop_bale():
    """Two bales of hay, 1.5 units high. Origin: the ground under their middle."""
    picture = Picture(-130, -160, 310, 170)
    for x, radius in (64, 62), (-44, 76):
        y = 4 - radius
        picture.add(fill(f'M{x} {y - radius}H{x + 50}A{radius * .8} {radius} 0 0 1 {x + 50} 4H{x}Z', '#D09A48'),
                    ellipse(x, y, radius * .86, radius, '#FFD976'),
                    *(ellipse(x, y, radius * .86 * share, radius * share, 'none', stroke='#E0AE54', stroke_width=5)
                      for share in (.8, .55, .3)))
    return picture


@piece('race/england/props/tractor')
def prop_tractor():
    """An old tractor, 2.9 units long. Origin: the ground under its middle."""
    picture = Picture(-150, -186, 310, 196)
    iron, cream = '#4A4050', '#FFE7C0'
    picture.add(stroke('M72 -116V-176', iron, 9), fill('M-30 -60L-24 -112H120Q134 -110 136 -90V-56H-30Z', ORANGE),
                fill('M-30 -60L-28 -76H136V-56H-30Z', DARK_ORANGE), stroke('M-20 -106H118', '#FFC08A', 6),
                fill('M112 -104H132V-64H112Z', cream), stroke('M-20 -112L-34 -150M-44 -148L-24 -154', iron, 7))
    for x, radius in (-66, 66), (104, 40):
        y = 2 - radius
        picture.add(*(circle(x, y, radius * share, colour)
                      for share, colour in ((1, iron), (.62, cream), (.5, ORANGE), (.18, cream))))
    picture.add(fill('M-142 -76Q-136 -148 -66 -148Q-10 -146 2 -92L-14 -88Q-26 -130 -66 -132Q-118 -130 -126 -74Z',
                     DARK_ORANGE))
    return picture


@piece('race/england/props/signpost')
def prop_signpost():
    """Signpost, 2.4 units high. Origin: its foot."""
    picture = Picture(-90, -240, 184, 250)
    white, shade = '#FFFFFF', '#B9C4C0'
    picture.add(fill('M-7 6V-220H7V6Z', white), fill('M1 6V-220H7V6Z', shade), circle(0, -226, 10, white),
                fill('M7 -206H70L86 -192L70 -178H7ZM-7 -168H-66L-82 -154L-66 -140H-7Z', white),
                fill('M7 -184H77L70 -178H7ZM-7 -146H-73L-66 -140H-7Z', shade))
    return picture
