"""Sydney: the harbour at dusk, towers across the water, concrete and steel on the quay."""
import math
import random

from drawing import canvas, track
from drawing.location import Location
from drawing.shapes import frond, haze, skyline, sparkle, sun, tower, tuft
from drawing.svg import (NAVY, Picture, circle, clip, fill, mix, piece, place, polyline, rect, stroke, two_tone)

LOCATION = Location(
    layers={'layer1': -4, 'layer2': 4, 'layer3': 20},
    sun=(412, 208), sunlight=(700, '#FF9E5C', .62), shade=(.008, .0104, .0044), dust='#FFE6E6', clods='#8A66AE',
    lamps={'race/city/props/lamp': (84, -410, 1.5, '#FFCC73', .9), 'race/city/props/neon': (0, -210, 2.2, '#E64DCC', .35)})
STEEL, GLOW = '#5E4294', '#FFAE90'      # what stands on the quay, and its side to the sun


# Backdrop

@piece('race/city/sky/sky')
def sky():
    """Harbour dusk sky."""
    dice = random.Random(1)
    picture = canvas.sky()
    air = picture.gradient('air', (0, '#2B2C86'), (.16, '#4E3AA0'), (.30, '#9A4BAE'), (.40, '#E8649B'),
                           (.48, '#FF9A72'), (.56, '#FFD08A'), (.62, '#FFB070'), (.68, '#6C439C'),
                           (1, '#6C439C'))
    picture.cover(air)
    for _ in range(46):
        x, y = 560 + 720 * dice.random() ** .8, dice.random() ** 1.6 * 170
        picture.add(circle(x, y, dice.uniform(.7, 1.9), '#FFFFFF', opacity=round(dice.uniform(.4, .9), 1)))
    sun(picture, LOCATION.sun, 50, '#FFF3BE', '#FFE08A', '#FFAE6A', reach=9)
    return picture


@piece('race/city/layers/layer1')
def layer1():
    """Clouds, hazy skyline and an arch bridge."""
    dice = random.Random(12)
    picture = canvas.layer(-330, 270)
    lining = picture.gradient('cloud', (0, '#C77AC6'), (1, '#FF9C94'))
    for x, y, width, height in ((220, -210, 420, 17), (420, -182, 240, 10), (860, -248, 380, 15), (1180, -176, 300, 12),
                                (1560, -226, 440, 18), (1800, -190, 220, 9)):
        picture.tiled('cloud', x, width / 2 + 8, two_tone(streak(x, y, width, height), '#FFCFA4', lining, -2, -5))
    x = 0
    while x < picture.width:
        width = dice.uniform(34, 74)
        height = 16 + dice.uniform(40, 120) * (.45 + .55 * math.sin(x / picture.width * 4 * math.pi + 1.2) ** 2)
        roof = dice.choice(['flat', 'step', 'flat', 'slant', 'round', 'spire'])
        picture.tiled('tower', x, width / 2 + 4,
                      tower(x, width, height, ('#C884B6', '#B873B2', '#AD6BB0', '#FFE3A8'), dice, roof,
                            window=(3.4, 4), lit=.20, foot=8, rim='#FFC3A0'))
        x += width * dice.uniform(.7, 1.12)
    picture.group('bridge', arch_bridge(1150, 1750))
    haze(picture, '#FFC08A', -60, 66, .85)
    picture.cover(picture.gradient('water', (0, '#FFC68E'), (.2, '#F08C8C'), (1, '#7A4A9E')), 4)
    for _ in range(80):
        x, y, length = dice.uniform(0, picture.width - 60), 8 + dice.random() ** 2 * 60, dice.uniform(14, 52)
        picture.add(sparkle(x, y, length, 2.4, '#FFE9BE'))
    return picture


def streak(x, y, width, height):
    """A cloud drawn out by the wind."""
    def at(across, up):
        return f'{x + width * across} {y - height * up}'
    return (f'M{at(-.5, 0)}C{at(-.3, 1)} {at(-.1, .5)} {at(0, 1.1)}C{at(.12, 1.7)} {at(.25, .8)} {at(.32, .7)}'
            f'C{at(.42, .6)} {at(.45, .1)} {at(.5, 0)}Q{at(0, -.35)} {at(-.5, 0)}Z')


def arch_bridge(left, right):
    """One steel arch between stone pylons."""
    steel, light, deck, middle = '#A561A8', '#FFBF9E', -36, (left + right) / 2
    half = (right - left) / 2

    def low(x):
        return -156 + 142 * ((x - middle) / half) ** 2

    def high(x):
        return -180 + 118 * abs((x - middle) / half) ** 2.3

    joints = [left + (right - left) * i / 26 for i in range(27)]
    hangers = ''.join(f'M{x} {low(x)}V{deck}' for x in joints if low(x) < deck - 3)
    truss = ''.join(f'M{x} {low(x)}V{high(x)}' for x in joints)
    for a, b in zip(joints, joints[1:]):
        start, end = (low, high) if a < middle else (high, low)
        truss += f'M{a} {start(a)}L{b} {end(b)}'
    shapes = [stroke(hangers, steel, 2), stroke(truss, steel, 2.2),
              stroke(polyline((x, low(x)) for x in joints) + polyline((x, high(x)) for x in joints), steel, 6),
              stroke(polyline((x, high(x) - 2.4) for x in joints[:17]), light, 2.2),
              fill(f'M{left - 330} {deck - 4}H{right + 300}V{deck + 7}H{left - 330}Z', steel),
              fill(f'M{left - 330} {deck - 4}H{right + 300}V{deck - 1.4}H{left - 330}Z', light)]
    for x in left - 250, left - 170, left - 90, right + 82, right + 162, right + 242:
        shapes.append(fill(f'M{x} {deck}h8V8h-8Z', steel))
    for x in left - 30, right + 2:
        shapes += [fill(f'M{x - 3} 8L{x + 1} -84H{x + 27}L{x + 31} 8Z', '#B875B4'),
                   fill(f'M{x + 15} 8V-84H{x + 27}L{x + 31} 8Z', '#9C5BA6'),
                   fill(f'M{x - 3} -90H{x + 31}V-82H{x - 3}Z', light)]
    shapes += [circle(x, deck - 8, 2.2, '#FFF1C0') for x in range(left - 310, right + 290, 46)]
    return ''.join(shapes) + circle(middle, high(middle) - 7, 3.4, '#FF5C6C')


@piece('race/city/layers/layer2')
def layer2():
    """The towers of the city across the water."""
    dice = random.Random(31)
    picture = canvas.layer(-330, 270)
    near, far = ('#8A58AC', '#70479C', '#653F93', '#FFDD8A'), ('#9C66B4', '#8254A4', '#764B9B', '#FFE3A0')
    clusters = (320, 9, 225), (980, 5, 130), (1372, 3, 128)     # open sky between them
    towers = skyline(dice, clusters, widths=(46, 84), heights=(.72, 1.1), least=26, steps=(.74, .98))
    for number, (height, width, x) in enumerate(towers):
        roof = ['flat', 'step', 'slant', 'spire', 'round', 'flat'][number % 6]
        picture.tiled('tower', x, width / 2 + 6,
                      tower(x, width, height, near if number % 3 else far, dice, roof,
                            window=(4.6, 5.6), lit=.30, foot=10, rim='#FF9F86'))
    picture.add(place(1640, 0, 1, concert_hall()))
    haze(picture, '#F5908E', -84, 92, .66)
    water = picture.gradient('water', (0, '#F79A8A'), (.10, '#C7649C'), (.4, '#6B4298'), (1, '#38286E'))
    picture.cover(water, 6)
    picture.add(rect(0, 2, picture.width, 7, '#E98A98', id='shore'))
    for _ in range(110):
        x, y, length = dice.uniform(0, picture.width - 80), 10 + dice.random() ** 1.6 * 110, dice.uniform(18, 76)
        picture.add(sparkle(x, y, length, 3, dice.choice(['#FFC79A', '#FFB08E', '#E88AB0']), .75))
    return picture


def concert_hall():
    shapes = []
    for x, width, height in (92, 46, 38), (58, 60, 58), (14, 74, 80), (-34, 60, 58), (-74, 46, 40):
        def at(across, up):
            return f'{x + width * across} {-height * up}'
        shell = f'M{x - width * .5} 4Q{at(-.46, .72)} {at(.42, 1)}Q{at(.36, .4)} {x + width * .5} 4Z'
        shade = f'M{at(.42, 1.05)}Q{at(-.02, .5)} {x + width * .04} 6H{x + width}V{-height * 1.05}Z'
        shapes += [fill(shell, '#FFE6D2'), clip(shell, fill(shade, '#D895B4')),
                   stroke(f'M{at(-.47, .2)}Q{at(-.38, .74)} {at(.40, .98)}', '#FFFFFF', 2.4)]
    return ''.join(shapes) + fill('M-124 12L-108 -4H126L142 12Z', '#B06AA8') + fill('M-108 -4H126V-1H-110Z', '#FFC3A0')


@piece('race/city/layers/layer3')
def layer3():
    """Cranes, containers, a freighter on bright water. One stretch stays open: the sun and the bike go there."""
    dice = random.Random(8)
    picture = canvas.layer(-300, 330)
    picture.cover(picture.gradient('sea', (0, '#FFC08C'), (.10, '#FF9E8C'), (.3, '#D8709E'), (1, '#6C439C')), 14)
    for _ in range(120):
        x, y, length = dice.uniform(0, picture.width - 90), 20 + dice.random() ** 1.4 * 130, dice.uniform(20, 90)
        picture.add(sparkle(x, y, length, 3.4, dice.choice(['#FFE3B0', '#FFD09A', '#FFF0C8'])))
    picture.add(place(215, 24, 1.12, crane()), place(520, -84, 1, big_wheel()),
                place(980, 0, 1, freighter(picture.gradient('hull', (0, '#6A4496'), (1, '#4A327E')))))
    number = 0
    for left, stacks in (580, (2, 3, 2, 1)), (20, (1, 2)):
        for column, height in enumerate(stacks):
            for level in range(height):
                colour = ['#C05E86', '#5C78C4', '#D08A66', '#8A5EB8', '#5498B0'][(number * 7 + column) % 5]
                picture.add(container(left + column * 70, 26 - level * 31, 67, 30, colour))
                number += 1
    picture.add(place(1400, 0, 1, fill('M-20 26V-28L26 -50L72 -28V26Z', STEEL),
                      fill('M-26 -26L26 -54L78 -26L72 -20L26 -45L-20 -20Z', '#A070B4'),
                      fill('M2 26V-8H50V26Z', '#FFD58A')))
    for start, end in (0, 900), (1350, 1520):
        piles = ''.join(f'M{x} 32h10v26h-10Z' for x in range(start + 20, end - 10, 60))
        picture.group(f'pier-{start}', fill(piles, '#5A3E8E'), fill(f'M{start} 24H{end}V40H{start}Z', '#6C4A9C'),
                      fill(f'M{start} 24H{end}V28H{start}Z', '#FFC0A0'))
    for x, size in (1640, .9), (1978, .62):
        picture.add(place(x, 6, size, fill('M0 44L4 -40L34 40Z', '#FFF3DE'), fill('M-3 40L-1 -30L-24 40Z', '#F0B6B8'),
                          fill('M-28 44H38L28 54H-20Z', '#6C4A9C')))
    return picture


def container(x, y, width, height, colour):
    """A corrugated box; x,y is its lower left corner."""
    ribs = ''.join(f'M{x + width * (.08 + .84 * i / 9)} {y - height * .9}v{height * .8}' for i in range(10))
    top = y - height
    return (rect(x, top, width, height, colour) + stroke(ribs, mix(colour, '#1B1340', .32), width * .026)
            + rect(x, top, width, height * .07, mix(colour, '#FFC79A', .65))
            + rect(x, y - height * .08, width, height * .08, mix(colour, '#1B1340', .45))
            + rect(x, top, width * .03, height, mix(colour, '#FFC79A', .5)))


def crane():
    legs = 'M-34 0L-26 -110M34 0L26 -110M-31 -48H31M-30 -50L26 -106'
    ropes = ''.join(f'M10 -186L{x} -119' for x in (146, -48, -20, 28, 80))
    return (stroke(legs, STEEL, 6) + fill('M-52 -122H150V-110H-52Z', STEEL) + stroke(ropes, STEEL, 3.6)
            + stroke('M104 -110V-74', STEEL, 2) + fill('M84 -74h40v15h-40Z', '#E2566E')
            + stroke('M-36 0L-28 -110M-52 -121H148', GLOW, 2) + fill('M-16 -110h30v21h-30Z', STEEL)
            + fill('M-12 -106h10v11h-10ZM1 -106h10v11h-10Z', '#FFE08A')
            + circle(10, -189, 4, '#FF5C6C') + circle(150, -124, 3.4, '#FF5C6C'))


def big_wheel():
    radius = 88
    rim = [(radius * math.cos(i * math.pi / 6), radius * math.sin(i * math.pi / 6)) for i in range(12)]
    shapes = [stroke('M0 0L-44 108M0 0L44 108', STEEL, 9), stroke('M-4 0L-48 108', GLOW, 2.4),
              circle(0, 0, radius, 'none', stroke=STEEL, stroke_width=7),
              circle(0, 0, radius - 15, 'none', stroke=STEEL, stroke_width=3),
              stroke(''.join(f'M0 0L{x} {y}' for x, y in rim), STEEL, 2.6),
              stroke(f'M{-radius * .92} {radius * .38}A{radius} {radius} 0 0 1 {-radius * .1} {-radius}', GLOW, 3)]
    for i, (x, y) in enumerate(rim):
        colour = ['#FFD86A', '#FF7C8E', '#5FD6DE'][i % 3]
        shapes.append(place(x, y, 1, fill('M-10 3H10V10Q9 19 0 19Q-9 19 -10 10Z', colour),
                            stroke('M-10 3Q0 -8 10 3', colour, 2.6)))
    return ''.join(shapes) + circle(0, 0, 9, '#FFE69A')


def freighter(hull):
    cargo = ((90, -10, '#A8568F'), (144, -10, '#5A70BE'), (198, -10, '#C4667A'), (117, -36, '#7A58B0'),
             (171, -36, '#C4805C'))
    return (''.join(container(x, y, 52, 26, colour) for x, y, colour in cargo)
            + fill('M20 -8V-78H74V-8Z', '#CFA2D2') + fill('M50 -8V-78H74V-8Z', '#946CB2')
            + fill('M26 -70h8v7h-8ZM38 -70h8v7h-8ZM26 -54h8v7h-8ZM38 -54h8v7h-8Z', '#FFE69A')
            + fill('M34 -78V-100H54V-78Z', '#E2667A') + fill('M-14 -12H300L272 30H10Z', hull)
            + fill('M-14 -12H300L297 -7H-12Z', GLOW))


# Track

@piece('race/city/track/face')
def face():
    """The front face of the track."""
    picture = canvas.face()
    wall = picture.gradient('wall', (0, '#5B4A9E'), (.14, '#463A8A'), (.32, '#32296E'), (.6, '#1E1950'), (1, '#120F34'))
    steel = picture.gradient('steel', (0, '#C9B8E6'), (.5, '#8E7AC0'), (1, '#5B4792'))
    rubber = picture.gradient('rubber', (0, '#4A4470'), (1, '#1D1838'), end=(1, 1))
    dark = picture.gradient('dark', (0, '#120D30', 0), (.5, '#120D30', .35), (1, '#120D30', .9))
    picture.cover(wall)
    picture.group('mural', fill('M0 250L300 60H470L0 420Z', '#C9508C', opacity=.34),
                  fill('M470 60H560L0 500V420Z', '#F08A5A', opacity=.24))
    rows = 180, 330, 500, 700, 930, 1200
    seams = ''.join(f'M0 {y}H1000' for y in rows[:-1])
    joints = ''.join(f'M{x} 60V180' for x in (125, 375, 625, 875))
    for i, (top, bottom) in enumerate(zip(rows, rows[1:])):
        joints += ''.join(f'M{x + i % 2 * 125} {top}V{bottom}' for x in range(0, 1000, 250))
    picture.group('slabs', stroke(seams + joints, '#1D1646', 5, opacity=.5),
                  stroke(seams, '#C9A6E0', 2, opacity=.28, transform='translate(0,4)'))
    for x in 250, 870:
        picture.add(place(x, 0, 1, hanging_tyre(rubber)))
    picture.group('drain', circle(560, 262, 30, '#1D1646', stroke='#8E7AC0', stroke_width=8),
                  fill('M546 288Q560 300 574 288L580 420Q560 440 542 420Z', '#2FB4C8', opacity=.25))
    picture.cover(dark, 60)
    hazard = ''.join(f'M{x} 12h25l-14 28h-25Z' for x in range(0, 1001, 50))
    picture.group('beam', rect(0, 50, 1000, 26, '#150F3A', opacity=.6), rect(0, 0, 1000, 54, steel),
                  rect(0, 12, 1000, 28, '#FFC423'), fill(hazard, '#2A2450'),
                  rect(0, 12, 1000, 6, '#FFFFFF', opacity=.35),
                  rect(0, 0, 1000, 10, '#FFD9B8', id='lip'), rect(0, 50, 1000, 6, NAVY))
    return picture


def hanging_tyre(rubber):
    chains = 'M-22 62L0 150M22 62L0 150'
    return (stroke(chains, '#1D1646', 6) + stroke(chains, '#A892D0', 2.4, stroke_dasharray='7 5')
            + circle(0, 186, 45.5, rubber, stroke=NAVY, stroke_width=5)
            + stroke('M-34 172A37 37 0 0 1 -4 149', '#8E84BC', 5)
            + circle(0, 186, 21, '#2A1F58', stroke=NAVY, stroke_width=5))


@piece('race/city/track/band')
def band():
    """The ride surface."""
    dice = random.Random(6)
    picture = canvas.band()
    concrete = picture.gradient('concrete', (0, '#FFBFA2'), (.3, '#EBA0AC'), (.65, '#C48CBC'), (1, '#B082BC'))
    picture.cover(concrete)
    for y, height in (0, 250), (250, 250), (500, 250), (750, 230), (980, 170):
        for x in range(0, 1000, 250):
            picture.add(rect(x, y, 250, height, dice.choice(['#FFE0C8', '#8A5CA6']),
                             opacity=round(dice.uniform(.08, .22), 1)))
    seams = ''.join(f'M0 {y}H1000' for y in (250, 500, 750, 980))
    joints = ''.join(f'M{x} 0V1267' for x in (125, 375, 625, 875))
    picture.group('joints', stroke(seams + joints, '#9A6CAE', 5, opacity=.5),
                  stroke(seams, '#FFD0B4', 3, opacity=.5, transform='translate(0,6)'))
    arrows = ''.join(f'M{x} {track.LANE - 24}h34l30 24l-30 24h-34l30 -24Z' for x in range(60, 1000, 250))
    picture.group('lane', rect(0, track.LANE - 56, 1000, 164, '#8A66AE', opacity=.7),
                  rect(0, track.LANE - 64, 1000, 8, '#FFF1DC'), fill(arrows, '#FFCB3A', opacity=.85))
    for x, y in (190, 850), (690, 600):
        picture.add(circle(x, y, 34, '#9A6CAE', opacity=.7),
                    circle(x, y, 25, 'none', stroke='#FFD9C4', stroke_width=4, opacity=.7))
    picture.cover('#FFE0C4', 1255)
    return picture


@piece('race/city/track/strip-front')
def strip_front():
    """Mooring bollards, tufts in the joints."""
    dice = random.Random(4)
    picture = canvas.front_strip()
    red = picture.gradient('red', (0, '#FF8A7A'), (.4, '#D8436A'), (1, '#7E2460'), end=(1, 0))
    for x in 120, 640:
        picture.add(place(x, 0, 1, fill('M-13 10V-22H13V10Z', red),
                          fill('M-21 -22Q-23 -38 0 -38Q23 -38 21 -22Z', '#FF7C74'),
                          fill('M2 -22V-38Q23 -38 21 -22Z', '#B5345E'), stroke('M-15 -31Q-8 -35 0 -35', '#FFD9C0', 3)))
    for x, size in (175, 26), (420, 28), (590, 32), (860, 34):
        picture.add(tuft(x, 9, size, dice, ('#7FD08A', '#4E9C8A', '#3C6C88')))
    return picture


@piece('race/city/track/strip-back')
def strip_back():
    """Railing and planters."""
    picture = canvas.back_strip()
    posts = range(50, 2000, 100)
    picture.group('railing', stroke('M0 -86H2000M0 -58H2000M0 -30H2000', '#8E62A8', 6),
                  stroke('M0 -88H2000', '#FFB59A', 2.6),
                  stroke(''.join(f'M{x} 4V-92' for x in posts), '#8E62A8', 9),
                  stroke(''.join(f'M{x - 3} 4V-92' for x in posts), '#FFB59A', 2.4))
    for x in 200, 760, 1240, 1700:
        leaves = ((-44, -72, 30), (0, -86, 38), (44, -72, 30)), ((-52, -80, 21), (-8, -94, 28), (36, -80, 20))
        picture.add(place(x, 0, 1, *(circle(*leaf, '#3C7C8C') for leaf in leaves[0]),
                          *(circle(*leaf, '#6FB38C') for leaf in leaves[1]),
                          fill('M-78 -52H78L66 6H-66Z', '#8E63B0'), fill('M8 -52H78L66 6H12Z', '#65468F'),
                          rect(-82, -58, 164, 12, '#FFBFA0')))
    return picture


# Props

@piece('race/city/props/lamp')
def prop_lamp():
    """Street lamp, 4.5 units high. Origin: its foot. Lay a warm additive glow over its head at 84,-418."""
    picture = Picture(-150, -470, 300, 480)
    post = picture.gradient('post', (0, '#FFB59A'), (.25, '#7A58AC'), (1, '#3E2C74'), end=(1, 0))
    picture.add(fill('M-16 6L-10 -30H10L16 6Z', '#4B3684'), fill('M-7 -28V-380H7V-28Z', post),
                stroke('M0 -370Q2 -440 70 -436', '#5B4190', 10), stroke('M-3 -372Q0 -445 68 -440', '#FFB59A', 2.6),
                fill('M54 -446Q86 -456 112 -432L108 -422H56Z', '#4B3684'),
                fill('M60 -423H106Q84 -406 60 -423Z', '#FFF6C8'))
    return picture


@piece('race/city/props/palm')
def prop_palm():
    """Palm, 3.9 units high. Origin: its foot."""
    picture = Picture(-170, -420, 340, 430)
    trunk = 'M-12 6Q-4 -120 14 -262L26 -260Q14 -120 14 6Z'
    rings = ''.join(f'M-20 {y}Q4 {y + 10} 40 {y - 4}' for y in range(-250, 0, 22))
    picture.add(fill(trunk, '#8E5C96'),
                clip(trunk, fill('M4 10Q12 -130 24 -270H50V10Z', '#5B3C82'), stroke(rings, '#C98AA0', 3)))
    for angle, length, leaf in ((2.75, 142, '#3A7488'), (.35, 144, '#3A7488'), (2.2, 128, '#3A7488'),
                                (.95, 128, '#3A7488'),
                                (3.05, 126, '#57A08C'), (.08, 126, '#57A08C'), (1.55, 112, '#57A08C')):
        picture.add(place(20, -262, 1, frond(angle, length, leaf, '#FFC79A' if math.cos(angle) < .2 else '#7FC49A')))
    return picture


@piece('race/city/props/container', '#D2527E')
@piece('race/city/props/container-blue', '#3F7FC9')
def prop_container(colour):
    """Shipping container, 3.2 units long. Origin: the ground under its middle."""
    picture = Picture(-170, -150, 340, 160)
    picture.add(container(-160, 4, 320, 140, colour))
    return picture


@piece('race/city/props/neon')
def prop_neon():
    """Neon arrow, 2.9 units high. Origin: the ground under its middle."""
    picture = Picture(-120, -300, 240, 310)
    frame, arrow = 'M-104 -282H104V-148H-104Z', 'M-66 -215H34M6 -250L48 -215L6 -180'
    picture.add(stroke('M-60 4V-150M60 4V-150', '#4B3684', 10), rect(-112, -290, 224, 150, '#2B1F60'),
                stroke(frame, '#FF5CA8', 6), stroke(frame, '#FFD3EA', 2), stroke(arrow, '#2FE6F0', 17),
                stroke(arrow, '#E6FFFF', 6))
    return picture
