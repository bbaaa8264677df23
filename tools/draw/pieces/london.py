"""London: the rain has just stopped, and the sun looks in under the clouds."""
import math
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import broad_tree, cloud, crown, haze, sparkle, sun, tower, tuft
from drawing.svg import (NAVY, Picture, circle, clip, fill, mix, piece, place, polygon, rect, stroke, tag, two_tone)
from pieces.common import puff

LOCATION = Location(
    sun=(399, 205), sunlight=(720, '#FFD9A0', .30), shade=(.0105, .0095, .0070), dust='#FFFFFF', clods='#B4C8DE',
    puffs='race/london/props/spray', shadows=.7, lamps={'race/london/props/lamp': (0, -322, 1.5, '#FFCC80', .8)})
RED, DARK_RED, LIGHT_RED = '#E8323C', '#A81F3C', '#FF8A7E'      # the one accent: what stands in the street
SUN, LIT = '#FFE9C4', '#FFD98A'     # edges that face the sun, windows with a light behind them
RIVER = '#6486A8'

# What a wheel throws up on a wet street.
for number in 1, 2, 3:
    piece(f'race/london/props/spray-{number}', number, ('#FFFFFF', '#F3F8FC', '#C9D8E6', '#9DB3CB'))(puff)


# Backdrop

@piece('race/london/sky/sky')
def sky():
    """The sky clears after the rain. What a high jump shows below the layers has the colour of the river."""
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#37588C'), (.16, '#4F7FAE'), (.29, '#8DB7CC'), (.40, '#F0DABA'),
                           (.49, '#FFE0AC'), (.62, '#FFD59A'), (.68, RIVER), (1, RIVER))
    x, y = LOCATION.sun
    ray = picture.radial('ray', (0, '#FFF3D0', .5), (.4, '#FFF3D0', .3), (1, '#FFF3D0', 0), centre=(x, y),
                         radius=620, gradientUnits='userSpaceOnUse')
    picture.cover(air)
    for angle, spread in (.30, .05), (.52, .07), (.80, .05), (1.06, .09), (1.4, .06), (1.8, .08), (2.3, .06):
        ends = [(x + 620 * math.cos(a), y + 620 * math.sin(a)) for a in (angle - spread, angle + spread)]
        picture.add(fill(polygon([(x, y), *ends]), ray))
    sun(picture, LOCATION.sun, 40, '#FFFDF0', '#FFE2A0', '#FFE2AE')
    body = picture.gradient('cloud', (0, '#7592B2'), (1, '#BCC7CC'))
    for x, y, width in (226, 226, 150), (560, 128, 300), (800, 198, 280), (1084, 152, 250), (1048, 262, 190):
        picture.add(cloud(x, y, width, '#FFF0D2', body, random.Random(int(x)), lining=.3))
    return picture


@piece('race/london/layers/layer1')
def layer1():
    """Rain clouds with bright edges, a hazy skyline."""
    dice = random.Random(9)
    picture = canvas.layer(-400, 270)
    x = 0
    while x < picture.width:
        width, height = dice.uniform(36, 70), dice.uniform(38, 76)
        picture.tiled('tower', x, width / 2 + 4,
                      tower(x, width, height, ('#B2C3CE', '#A0B5C3', '#93AABB', '#FFEAB8'), dice,
                            dice.choice(['flat', 'flat', 'step', 'slant']), window=(4, 5), lit=.16, foot=8,
                            rim='#E9E0CC'))
        x += width * dice.uniform(.8, 1.2)
    picture.add(place(380, 6, 1, cathedral()), place(1010, 6, 1, glass_spire()), place(1480, 6, 1, glass_egg()))
    haze(picture, '#FFE2B0', -64, 70, .85)
    picture.cover('#F7DDB2', 4)
    return picture


def cathedral():
    """A dome on a ring of columns between two small towers, 150 high."""
    wall, side = '#B4C5D0', '#9CB1C0'
    dome = 'M-32 -74Q-32 -112 0 -118Q32 -112 32 -74Z'
    ribs = 'M-12 -116Q-20 -100 -20 -74M0 -118V-74M12 -116Q20 -100 20 -74'
    columns = ''.join(f'M{x} -50V-70' for x in range(-30, 31, 10))
    towers = ''.join(fill(f'M{x - 9} -48V-74H{x + 9}V-48ZM{x - 10} -74Q{x} -92 {x + 10} -74Z', wall)
                     + fill(f'M{x + 2} -48V-78H{x + 9}V-48Z', side) for x in (-72, 72))
    return (fill('M-88 0V-44L-78 -52H78L88 -44V0Z', wall) + fill('M30 0V-52H78L88 -44V0Z', side)
            + fill('M-34 -48V-72H34V-48Z', wall) + fill('M12 -48V-72H34V-48Z', side) + stroke(columns, side, 3)
            + fill(dome, wall) + clip(dome, fill('M10 -120Q22 -100 18 -70H40V-120Z', side), stroke(ribs, side, 2))
            + stroke('M-31 -78Q-30 -110 -2 -116', SUN, 2.6) + fill('M-36 -76H36V-70H-36Z', SUN, opacity=.7)
            + fill('M-6 -116V-130H6V-116ZM-8 -130Q0 -142 8 -130Z', wall) + stroke('M0 -136V-150', wall, 2.4) + towers)


def glass_spire():
    return (fill('M-36 0L-5 -172L0 -166L6 -178L38 0Z', '#BCCBD3') + fill('M8 0L6 -178L38 0Z', '#A2B7C6')
            + stroke('M-34 0L-4 -168', SUN, 2.6) + stroke('M-28 -44H30M-22 -78H24M-15 -112H17', '#A2B7C6', 1.8))


def glass_egg():
    egg = 'M-24 0Q-38 -70 -16 -108Q0 -130 16 -108Q38 -70 24 0Z'
    net = ''.join(f'M{x} 4Q{x + 44} -60 {x + 34} -130M{x} 4Q{x - 44} -60 {x - 34} -130' for x in range(-48, 49, 24))
    return (fill(egg, '#BCCBD3')
            + clip(egg, fill('M8 4Q30 -70 4 -126H40V4Z', '#A2B7C6'), stroke(net, '#9AB0C0', 2))
            + stroke('M-29 -40Q-30 -84 -12 -112', SUN, 2.6))


@piece('race/london/layers/layer2')
def layer2():
    """The river, with a clock tower and a bridge that opens."""
    dice = random.Random(17)
    picture = canvas.layer(-330, 270)
    for middle, count in (150, 5), (1780, 6):
        x = middle - count * 26
        for _ in range(count):
            width = dice.uniform(48, 72)
            picture.tiled('block', x, width / 2 + 6,
                          tower(x, width, dice.uniform(44, 84), ('#8BA1B5', '#738CA5', '#6A8199', LIT), dice,
                                dice.choice(['flat', 'step']), window=(5, 7), lit=.3, foot=10, rim='#E8D8C0'))
            x += width * .9
    picture.add(place(470, 8, 1, palace()), place(1250, 8, 1.08, bascule_bridge()))
    haze(picture, '#FFDDAA', -74, 82, .66)
    picture.cover(picture.gradient('river', (0, '#F8E2BE'), (.12, '#C9CDC8'), (.4, '#8FA7B8'), (1, '#6F8BA4')), 6)
    for _ in range(120):
        x, y, length = dice.uniform(0, picture.width - 80), 10 + dice.random() ** 1.5 * 110, dice.uniform(18, 80)
        picture.add(sparkle(x, y, length, 3, dice.choice(['#FFF3D6', '#FFE9BE', '#E8E6DA']), .75))
    return picture


def palace():
    """A long front full of pinnacles, with the clock tower at its left end."""
    wall, side, roof = '#A3AFB4', '#7F93A6', '#6D839A'
    pinnacles = ''.join(f'M{x - 4} 0V-58L{x} -74L{x + 4} -58V0Z' for x in range(40, 319, 23))
    upper, lower = (''.join(f'M{x} {y}h9v15h-9Z' for x in range(47, 310, 23)) for y in (-44, -24))
    return (fill('M40 -50L52 -66H300L314 -50Z', roof) + fill('M28 0V-52H318V0Z', wall) + fill(upper, LIT)
            + fill(lower, side) + fill(pinnacles, side) + stroke('M28 -52H318', SUN, 2.6) + clock_tower())


def clock_tower():
    """270 high; its foot is at 0,0."""
    wall, side, roof = '#B3B7B4', '#8496A8', '#6A8098'
    ribs = ''.join(f'M{x} -6V-146' for x in (-11, -4, 3, 10))
    belfry = ''.join(f'M{x} -200V-209h5V-200Z' for x in (-14, -4, 6))
    return (fill('M-18 0V-152H18V0Z', wall) + fill('M7 0V-152H18V0Z', side) + stroke(ribs, side, 2.2)
            + fill('M-23 -150V-196H23V-150Z', wall) + fill('M10 -150V-196H23V-150Z', side)
            + fill('M-26 -154H26V-148H-26ZM-26 -200H26V-194H-26Z', SUN)
            + fill('M10 -154H26V-148H10ZM10 -200H26V-194H10Z', side)
            + circle(0, -174, 17, roof) + circle(0, -174, 14.5, '#FFF6DA')
            + stroke('M0 -174V-185M0 -174L8 -169', '#4A5C7C', 2.6)
            + fill('M-19 -200V-212H19V-200Z', side) + fill(belfry, LIT)
            + fill('M-23 -211L-9 -232H9L23 -211ZM-9 -240L0 -268L9 -240Z', roof) + fill('M-7 -232V-240H7V-232Z', SUN)
            + stroke('M-22 -212L-9 -232M-8 -241L0 -266', SUN, 2.4) + stroke('M0 -264V-276', roof, 2))


def bascule_bridge():
    """Two gates in the river; between them the road is half open, like two ramps. 620 long."""
    steel, light = '#6FA0BC', '#D4E6E6'
    rods = ''
    for i in range(1, 9):
        x, y = 108 + i * 19, -40 - 66 * (1 - i / 9) ** 2
        rods += f'M{x} {y}V-34M{-x} {y}V-34'
    chains = 'M106 -106Q150 -52 284 -42M-106 -106Q-150 -52 -284 -42'
    struts = ''.join(f'M{x} -122L{x + 8} -110L{x + 16} -122' for x in range(-48, 48, 16))
    return (stroke(rods, steel, 2.2) + stroke(chains, steel, 5)
            + stroke(chains, light, 1.8, transform='translate(0,-2)')
            + fill('M-300 -36H-100V-27H-300ZM100 -36H300V-27H100Z', steel)
            + fill('M-300 -37H-100V-33H-300ZM100 -37H300V-33H100Z', light)
            + stroke(struts, steel, 2) + stroke('M-50 -123H50M-50 -109H50', steel, 4)
            + stroke('M-50 -125H50', light, 1.8)
            + fill('M-50 -38V-28L-2 -66L-6 -74ZM50 -38V-28L2 -66L6 -74Z', steel)
            + stroke('M-50 -38L-6 -74M50 -38L6 -74', light, 2.6)
            + ''.join(place(x, 0, 1, bridge_gate()) for x in (-78, 78))
            + ''.join(turret(x, 10, -62, 32) for x in (-296, 296)))


def bridge_gate():
    wall, side, roof = '#B9BDB9', '#8799AA', '#667D98'
    panes = ''.join(f'M{x} {y}h9v16h-9Z' for x in (-12, 3) for y in (-92, -126))
    return (fill('M-30 8V-138H30V8Z', wall) + fill('M10 8V-138H30V8Z', side)
            + fill('M-14 -30V-58Q-14 -74 0 -78Q14 -74 14 -58V-30Z', '#6D839A') + fill(panes, LIT)
            + stroke('M-30 -100H30M-30 -134H30', SUN, 3) + fill('M-22 -138L-8 -178H8L22 -138Z', roof)
            + stroke('M0 -178V-190', roof, 2.4) + fill('M-36 12L-30 -26H30L36 12Z', side)
            + stroke('M-31 -26H31', SUN, 3)
            + turret(-29, -100, -144, 13) + turret(29, -100, -144, 13))


def turret(x, foot, top, width):
    left, right = x - width / 2, x + width / 2
    return (fill(f'M{left} {foot}V{top}H{right}V{foot}Z', '#B9BDB9')
            + fill(f'M{x + width * .1} {foot}V{top}H{right}V{foot}Z', '#8799AA')
            + fill(f'M{left - 1} {top}L{x} {top - 18}L{right + 1} {top}Z', '#667D98'))


@piece('race/london/layers/layer3')
def layer3():
    """Terraces on a quay. One stretch stays open to the river."""
    dice = random.Random(6)
    picture = canvas.layer(-260, 330)
    picture.cover(picture.gradient('river', (0, '#FFEBC2'), (.12, '#C6CFCE'), (.4, '#8FABC0'), (1, RIVER)), 16)
    quay(picture, -100, 1190)
    quay(picture, 1690, 2148)
    for _ in range(130):
        x, y, length = dice.uniform(0, picture.width - 110), 72 + dice.random() ** 1.3 * 220, dice.uniform(30, 110)
        picture.add(sparkle(x, y, length, 3.4, dice.choice(['#FFF8E2', '#FFE9BE', '#E3E8E6']), .6))
    for _ in range(26):
        picture.add(sparkle(dice.uniform(1200, 1600), dice.uniform(22, 70), dice.uniform(30, 90), 3, '#FFF8E2'))
    leaves, bark = ('#A9BBA2', '#7A9A94', '#557887'), ('#B9B2A8', '#8088A0')
    for x, size in (40, .9), (450, 1), (640, .75), (1150, .85), (2010, .95):
        picture.tiled('tree', x, 100, place(x, 26, size, broad_tree(dice, leaves, bark)))
    for x, walls in (76, (0, 3, 2, 1, 4)), (880, (2, 1, 4, 3)), (1712, (1, 2, 3, 0)):
        picture.add(place(x, 24, 1, terrace(walls, dice)))
    return picture


def quay(picture, start, end):
    """A wall of stone in the river, and its reflection."""
    width = end - start
    joints = ''.join(f'M{x} 32V62' for x in range(start + 40, end, 80))
    mirror = picture.gradient(f'mirror{start}', (0, '#5E7898', .8), (1, '#5E7898', 0))
    picture.add(fill(f'M{start} 66H{end}L{end - 60} 120H{start + 60}Z', mirror), rect(start, 24, width, 42, '#8C9CB4'),
                stroke(joints, '#75879F', 2.4), rect(start, 60, width, 6, '#5E7492'), rect(start, 22, width, 7, SUN))


def terrace(walls, dice):
    """Narrow houses wall to wall, each as high as the next. Walls: the number of each house's colour."""
    colours = '#8E9DB4', '#A98E9C', '#7488AC', '#BBA8A0', '#827CA0'
    return ''.join(place(i * 62, 0, 1, house(colours[wall], RED if i == 1 else '#3F5480', dice))
                   for i, wall in enumerate(walls))


def house(wall, door, dice):
    """62 wide, 110 high with its chimney; half of its windows are lit."""
    shade, trim, lit, dark = mix(wall, '#2E3A60', .3), mix(wall, '#FFF0D8', .62), '', ''
    for x, y in (9, -62), (26, -62), (43, -62), (9, -30), (43, -30):
        if dice.random() < .5:
            lit += f'M{x} {y}h11v18h-11Z'
        else:
            dark += f'M{x} {y}h11v18h-11Z'
    return (fill('M43 -76V-102H59V-76Z', mix(wall, '#8A4A50', .5))
            + fill('M52 -76V-102H59V-76Z', mix(shade, '#5A3048', .5))
            + fill('M44 -102v-9h5v9ZM52 -102v-9h5v9Z', '#C58A74') + fill('M0 -70L8 -88H54L62 -70Z', '#5C7492')
            + stroke('M9 -88H53', SUN, 2.4) + fill('M0 0V-70H62V0Z', wall) + fill('M56 0V-70H62V0Z', shade)
            + fill(dark, shade) + fill(lit, LIT) + fill('M0 -73H62V-67H0ZM0 -38H62V-35H0Z', trim)
            + fill('M24 0V-26Q31 -34 38 -26V0Z', trim) + fill('M26 0V-23H36V0Z', door))


# Track

@piece('race/london/track/face')
def face():
    """The front face of the track: a viaduct of brick, with a lantern in each arch."""
    dice = random.Random(3)
    picture = canvas.face()
    brick = picture.gradient('brick', (0, '#87535A'), (.1, '#6C4550'), (.24, '#4A2F46'), (.42, '#2A1F3B'),
                             (1, '#211B36'))
    glow = picture.radial('glow', (0, '#FFD07C', .85), (.3, '#F09A5A', .4), (1, '#B0505A', 0))
    picture.cover(brick)
    bricks = ''.join(f'M{x + row % 2 * 28 - 26} {72 + row * 26}h52v22h-52Z'
                     for row in range(15) for x in range(0, 1000, 56) if dice.random() < .2)
    picture.add(fill(bricks, '#B06C6C', opacity=.35), place(250, 0, 1, arch(glow)), place(750, 0, 1, arch(glow)))
    stones = ''.join(f'M{x + 3} 9H{x + 197}V52H{x + 3}Z' for x in range(0, 1000, 200))
    picture.group('coping', rect(0, 56, 1000, 26, '#2A1B38', opacity=.6), rect(0, 0, 1000, 56, '#7F7A90'),
                  fill(stones, '#CFCAC8'), clip(stones, rect(0, 30, 1000, 30, '#A7A3B2')), rect(0, 52, 1000, 6.5, NAVY),
                  rect(0, 0, 1000, 10, '#FFF0CC', id='lip'))
    return picture


def arch(glow):
    """4.2 units wide; its crown is 0.8 units below the road."""
    inside = 'M-176 1500V296A176 176 0 0 1 176 296V1500Z'
    spokes = [(math.cos(math.pi * i / 17), math.sin(math.pi * i / 17)) for i in range(1, 17)]
    joints = ''.join(f'M{x * 178} {296 - y * 178}L{x * 212} {296 - y * 212}' for x, y in spokes)
    return (fill('M-212 1500V296A212 212 0 0 1 212 296V1500Z', '#95616A') + stroke(joints, '#5A3848', 5)
            + two_tone(inside, '#54364A', '#1E1832', 22, 16) + clip(inside, circle(0, 186, 200, glow))
            + stroke('M0 122V150', '#15102A', 5) + fill('M-22 168L-14 212H14L22 168Z', '#FFEDB4')
            + fill('M-29 170L-13 146H13L29 170ZM-16 210H16V219H-16Z', '#33253C') + stroke('M0 170V210', '#33253C', 4))


@piece('race/london/track/band')
def band():
    """The ride surface: a wet street, and the pavement on its far side."""
    picture = canvas.band()
    pool = picture.gradient('pool', (0, '#FFF3DA'), (.3, '#C4E2EC'), (1, '#6BA6D2'))
    picture.cover(picture.gradient('street', (0, '#C3CFDE'), (.4, '#B2C2D8'), (1, '#96AAC8')))
    seams = 'M0 120H1000M0 245H1000' + ''.join(f'M{x} 0V120M{x + 62} 120V245M{x} 245V370' for x in range(0, 1000, 125))
    picture.group('pavement', rect(0, 0, 1000, 370, '#EBE6DC'), stroke(seams, '#C3C4C6', 6),
                  rect(0, 370, 1000, 26, '#FFF8E8'), rect(0, 396, 1000, 14, '#7F93AE'))
    picture.add(track.drift(560, 90, 2, '#93A7C0', .35), track.drift(930, 70, 4, '#D3DEE8', .6),
                fill('M60 726h210v20h-210ZM560 726h210v20h-210Z', '#FFFFFF', opacity=.9),
                track.ruts('#8C9FBA', '#6F85A3', '#EDF2F4'))
    for x, y, width in (230, 900, 170), (780, 600, 150), (650, 1020, 110):
        picture.tiled('puddle', x, width * 1.2, puddle(x, y, width, pool))
    picture.cover('#FFF0CC', 1255)
    return picture


def puddle(x, y, width, pool):
    def at(across, down):
        return f'{x + width * across} {y + width * .3 * down}'
    edge = (f'M{at(-1, 0)}C{at(-1, -.8)} {at(-.5, -.6)} {at(-.1, -.9)}C{at(.3, -1.2)} {at(1, -.9)} {at(1, .1)}'
            f'C{at(1, .9)} {at(.4, .6)} {at(.1, .9)}C{at(-.3, 1.2)} {at(-1, .8)} {at(-1, 0)}Z')
    glints = f'M{at(-.62, .25)}L{at(-.1, .25)}M{at(.1, .5)}L{at(.5, .5)}'
    return (fill(edge, '#6C84A8', transform='translate(0,-7)') + fill(edge, pool)
            + stroke(glints, '#FFFFFF', 6, opacity=.8))


@piece('race/london/track/strip-front')
def strip_front():
    """Grass in the joints, an iron bollard."""
    dice = random.Random(4)
    picture = canvas.front_strip()
    iron = picture.gradient('iron', (0, '#9FB0D0'), (.35, '#52658E'), (1, '#2E3A60'), end=(1, 0))
    picture.add(place(620, 0, 1, fill('M-12 10L-9 -32H9L12 10Z', iron), fill('M-10 -26H10V-17H-10Z', '#FFFFFF'),
                      fill('M-13 -31Q-12 -46 0 -46Q12 -46 13 -31Z', iron)))
    for x, size in (60, 30), (108, 22), (420, 28), (470, 36), (735, 24), (880, 32):
        picture.add(tuft(x, 9, size, dice, ('#A5CF8C', '#6AA382', '#4A7A78')))
    return picture


@piece('race/london/track/strip-back')
def strip_back():
    """Iron railings on a low wall, clipped hedges behind them."""
    dice = random.Random(2)
    picture = canvas.back_strip()
    for x, width in (130, 190), (330, 150), (870, 210), (1330, 170), (1540, 200), (1880, 170):
        picture.tiled('hedge', x, width * .6, crown(x, -52, width, 84, ('#A9C29C', '#6F9C8C', '#4F7C80'), dice))
    bars = ''.join(f'M{x} -20V-88' for x in range(20, 2000, 40))
    tips = ''.join(f'M{x - 7} -86L{x} -104L{x + 7} -86Z' for x in range(20, 2000, 40))
    picture.group('railings', stroke(bars + 'M0 -78H2000M0 -34H2000', '#5A6D90', 6), fill(tips, '#5A6D90'),
                  stroke('M0 -81H2000', '#E8DCC8', 2.4))
    picture.group('wall', rect(0, -24, 2000, 40, '#9FAABA'), rect(0, -24, 2000, 9, '#FFF0D8'))
    for x in 240, 740, 1240, 1740:
        picture.add(place(x, 0, 1, fill('M-24 14V-104H24V14Z', '#C3C6C8'), fill('M8 14V-104H24V14Z', '#8E9CB2'),
                          fill('M-30 -114H30V-102H-30Z', '#FFF0D8'), circle(0, -128, 16, '#B9C0C8'),
                          circle(-3, -131, 11, '#F3EADB')))
    return picture


# Props

@piece('race/london/props/bus')
def prop_bus():
    """Bus with two decks, 4.4 units long. Origin: the ground under its middle."""
    picture = Picture(-230, -320, 460, 330)
    body = 'M-214 -34V-276Q-214 -304 -186 -304H172Q200 -304 204 -276L216 -120V-34Z'
    upper = ''.join(f'M{x} -264h54v56h-54Z' for x in range(-196, 61, 64)) + 'M124 -264H182L190 -208H124Z'
    lower = ''.join(f'M{x} -142h54v52h-54Z' for x in range(-132, 61, 64)) + 'M130 -142H200L204 -90H130Z'
    shine = ''.join(f'M{x + 12} -264h16l-22 56h-6v-26Z' for x in range(-196, 125, 64))
    picture.add(fill('M-206 -40H208V-22H-206Z', '#39304E'), fill(body, RED),
                clip(body, rect(-220, -86, 440, 90, '#C02A3C'), rect(-220, -184, 440, 18, '#FFF0D8'),
                     stroke('M-206 -296H184', LIGHT_RED, 7), rect(-196, -146, 46, 130, '#7E1E38')),
                fill(upper + lower, LIT), fill(shine, '#FFF6DC'), stroke('M-172 -142V-40', '#FFF0D8', 5),
                circle(208, -62, 8, '#FFF6DC'))
    for x in -104, 132:
        picture.add(circle(x, -34, 40, '#8E2036'), circle(x, -28, 31, '#2E2A46'), circle(x, -28, 15, '#B9BCCB'))
    return picture


@piece('race/london/props/cab')
def prop_cab():
    """Taxi, 3.6 units long. Origin: the ground under its middle."""
    picture = Picture(-190, -180, 380, 190)
    body = 'M-176 -30Q-182 -84 -164 -92L-116 -98Q-100 -156 -70 -158H38Q66 -158 86 -100L150 -90Q174 -84 176 -56V-30Z'
    picture.add(fill('M-166 -36H168V-18H-166Z', '#1B2036'), fill(body, '#3F5080'),
                clip(body, rect(-190, -60, 380, 60, '#2C3962'),
                     stroke('M-166 -90L-112 -96M92 -98L150 -88', '#9FB2DA', 5)),
                fill('M-102 -100Q-90 -144 -68 -146H-24V-100ZM-14 -146H34Q56 -142 70 -100H-14Z', '#FFE9BE'),
                fill('M-24 -172H16V-158H-24Z', LIT), stroke('M-19 -98V-34M84 -96V-40', '#25305A', 3),
                circle(168, -66, 8, '#FFF6DC'))
    for x in -108, 112:
        picture.add(circle(x, -28, 34, '#25305A'), circle(x, -26, 27, '#2A2A44'), circle(x, -26, 13, '#C9CCD8'))
    return picture


@piece('race/london/props/phone-box')
def prop_phone_box():
    """Telephone box, 2.7 units high. Origin: the ground under its middle."""
    picture = Picture(-70, -280, 140, 290)
    panes = ''.join(f'M{x} {y}h17v25h-17Z' for x in (-34, -13, 8) for y in range(-204, -40, 30))
    picture.add(fill('M-58 4V-14H58V4Z', '#7E1E38'), fill('M-52 -12V-236Q-52 -268 0 -268Q52 -268 52 -236V-12Z', RED),
                fill('M34 -12V-262Q52 -256 52 -236V-12Z', DARK_RED), fill('M-58 -240H58V-230H-58Z', LIGHT_RED),
                fill('M-36 -226H30V-212H-36Z', '#FFF0D8'), fill(panes, LIT),
                fill('M-34 -204h17v8l-17 17ZM-13 -204h17v4l-17 17Z', '#FFF8E4'), stroke('M-47 -20V-226', LIGHT_RED, 4))
    return picture


@piece('race/london/props/post-box')
def prop_post_box():
    """Letter box, 1.6 units high. Origin: the ground under its middle."""
    picture = Picture(-45, -170, 90, 180)
    red = picture.gradient('red', (0, LIGHT_RED), (.35, RED), (1, '#8E1C3A'), end=(1, 0))
    picture.add(fill('M-32 4V-18H32V4Z', '#2E3654'), fill('M-29 -16V-134H29V-16Z', red),
                fill('M-36 -132Q-32 -160 0 -160Q32 -160 36 -132Z', red), fill('M-37 -136H37V-128H-37Z', DARK_RED),
                fill('M-18 -114H18V-106H-18Z', '#4A1430'), fill('M-14 -96H14V-72H-14Z', '#FFF0D8'))
    return picture


@piece('race/london/props/lamp')
def prop_lamp():
    """Street lamp, 3.8 units high. Origin: its foot. Lay a warm additive glow over its head at 0,-322."""
    picture = Picture(-60, -380, 120, 390)
    iron = '#52658C'
    post = picture.gradient('post', (0, '#B9C2D2'), (.3, iron), (1, '#33426A'), end=(1, 0))
    picture.add(fill('M-22 6L-14 -44H14L22 6Z', post), fill('M-6 -40L-5 -284H5L6 -40Z', post),
                stroke('M-26 -262H26', iron, 6),
                fill('M-13 -54H13V-44H-13ZM-11 -190H11V-182H-11ZM-12 -288H12V-280H-12Z', '#8C9AB8'),
                fill('M-26 -346L-15 -288H15L26 -346Z', '#FFE9A8'), stroke('M0 -346V-288', iron, 4),
                fill('M-32 -344L-12 -364H12L32 -344ZM-6 -364L0 -376L6 -364Z', iron))
    return picture


@piece('race/london/props/plane-tree')
def prop_plane_tree():
    """Plane tree, 3.8 units high. Origin: foot of the trunk."""
    picture = Picture(-200, -390, 400, 400)
    leaves, bark = ('#B4C99A', '#7FA690', '#547F86'), ('#C6BDB0', '#8A8CA2')
    picture.add(place(0, 4, 2.6, broad_tree(random.Random(5), leaves, bark)))
    return picture


@piece('race/london/props/umbrella')
def prop_umbrella():
    """An umbrella left to dry, 1.2 units high. Origin: the ground under its middle."""
    picture = Picture(-90, -130, 180, 140)
    canopy = 'M-70 0Q-62 -66 0 -70Q62 -66 70 0Q54 -12 40 0Q20 -14 0 0Q-20 -14 -40 0Q-54 -12 -70 0Z'
    picture.add(tag('g', stroke('M0 -68V-84M0 0V66Q0 80 12 78', '#33426A', 5), fill(canopy, RED),
                    clip(canopy, fill('M0 -70Q36 -50 40 0H80V-80H0Z', DARK_RED),
                         fill('M0 -70Q-40 -46 -40 0H-80V-80Z', LIGHT_RED)),
                    transform='translate(6,-56) rotate(52)'))
    return picture
