"""The bikes, in parts that keep the same joints. How they are put together stands in stage/hero.py."""
import math
from typing import NamedTuple

from drawing.materials import paint, star
from drawing.svg import NAVY, Outlined, Picture, circle, fill, piece, polygon, polyline, stroke

STEEL, STEEL_LIGHT, STEEL_SHADE = '#8C9ABD', '#D3DDF2', '#4E5A80'
DARK, DARK_LIGHT, DARK_SHADE = '#39425F', '#6A77A0', '#262D47'


class Livery(NamedTuple):
    """The colours of a bike. Tones go from light to shade."""
    paint: tuple        # of its plastics
    deep: str           # their darkest planes
    shine: str          # the light along their upper edge
    frame: tuple        # of its tubes: colour, light
    second: tuple       # of plates and fork
    rim: tuple


LIVERIES = {
    'first': Livery(('#5AD6FF', '#18B4F2', '#0B7FC9', '#075A9A'), '#075A9A', '#C9F5FF', ('#0B7FC9', '#7FE3FF'),
                    ('#FFFFFF', '#EDF3FF', '#A9BCDC'), ('#FFE98A', '#FFC91F', '#F08C00')),
    'Goat': Livery(('#E0A468', '#B4713C', '#8A4F2A', '#62361F'), '#5A3120', '#FFE0B4', ('#56613A', '#A9B77C'),
                   ('#FFF6E0', '#F2DDB4', '#BF9E72'), ('#E8EEF9', '#B4C1DE', '#7C8AB4')),
    'Kite': Livery(('#E4FAFF', '#A3E2FF', '#63BDF2', '#3A92D4'), '#3A8ACB', '#FFFFFF', ('#FFFFFF', '#FFFFFF'),
                   ('#FFF0A0', '#FFD23C', '#F0A010'), ('#FFC2DC', '#FF7FB6', '#DC4A8C')),
    'Top': Livery(('#C89BFF', '#9350E8', '#6A2EC4', '#491C94'), '#431886', '#EBD6FF', ('#FF9A1F', '#FFD98A'),
                  ('#FFF3A6', '#FFCB2B', '#EE8E08'), ('#D6FF8A', '#8FE03C', '#4AA020')),
    'Needle': Livery(('#FF8A70', '#F0343A', '#C01A3A', '#86102F'), '#7C0E2E', '#FFD0C0', ('#3C4560', '#8492C2'),
                     ('#FFFFFF', '#F0F4FC', '#A9BCDC'), ('#FF8A70', '#F0343A', '#B01838')),
    'Sofa': Livery(('#8EE0A0', '#43AE70', '#268454', '#17603E'), '#14563A', '#D9FFE0', ('#C3CFE8', '#FFFFFF'),
                   ('#FFF8E4', '#F6E2BE', '#C9A67C'), ('#FFFFFF', '#E6EEFB', '#A0B3D4')),
    'Comet': Livery(('#7C8CDA', '#3A4788', '#262F62', '#171C40'), '#12163A', '#B9C8FF', ('#E89A10', '#FFE98A'),
                    ('#FFF3A6', '#FFC93C', '#E88A0A'), ('#C8FFFF', '#36E0F0', '#0E9CC4'))}


def for_all(part):
    """Draws this part of every bike."""
    def register(draw):
        for name, livery in LIVERIES.items():
            piece(f'bikes/{name}/{part}', name, livery)(draw)
        return draw
    return register


def tones(picture, name, colours, **way):
    last = len(colours) - 1
    return picture.gradient(name, *((round(i / last, 2), colour) for i, colour in enumerate(colours)), **way)


# Wheels and what holds them

def at(radius, angle):
    return radius * math.cos(angle), radius * math.sin(angle)


def ring_of_knobs(count, half, low=34, high=40):
    path = ''
    for i in range(count):
        angle = i * 2 * math.pi / count
        path += polygon([at(high, angle - half), at(high, angle + half), at(low, angle + half * 1.4), at(low, angle - half * 1.4)])
    return path


def pinwheel(blades, inner, outer, bend):
    """Bent blades round a hub."""
    path = ''
    for i in range(blades):
        a, step = i * 2 * math.pi / blades, math.pi / blades
        points = [at(inner, a), at((inner + outer) / 2, a + bend * .6), at(outer, a + bend), at(outer, a + bend + step),
                  at((inner + outer) / 2, a + bend * .6 + step), at(inner, a + step)]
        path += polygon(points)
    return path


SPOKES = {      # what fills a wheel inside its rim
    'Goat': lambda rim: fill(pinwheel(5, 6, 23, 0), STEEL_LIGHT) + circle(0, 0, 11, DARK),
    'Kite': lambda rim: stroke(''.join(polyline([at(5, i * math.pi / 8 + .8), at(23, i * math.pi / 8)]) for i in range(16)),
                               '#FFFFFF', 1.7),
    'Top': lambda rim: circle(0, 0, 23, '#FFCB2B') + fill(pinwheel(5, 4, 23, .9), '#9350E8'),
    'Needle': lambda rim: fill(pinwheel(3, 5, 23, .25), STEEL_LIGHT),
    'Sofa': lambda rim: circle(0, 0, 23, '#43AE70') + circle(0, 0, 17, '#FFF8E4') + circle(0, 0, 12, '#43AE70'),
    'Comet': lambda rim: fill(star(0, 0, 24, 9, 5), '#FFC93C') + stroke(star(0, 0, 21, 8, 5), '#FFF3A6', 1.6)}


@for_all('wheel')
def wheel(name, livery):
    """Bike wheel, radius 40. Pivot: the axle at 0,0. Same sprite front and rear."""
    picture = Picture(-46, -46, 92, 92)
    tyre = picture.gradient('tyre', (0, '#5C688F'), (.45, DARK), (1, '#232A42'), end=(1, 1))
    rim = tones(picture, 'rim', livery.rim, end=(1, 1))
    knobs = {'Goat': (13, .15), 'Sofa': (0, 0), 'Needle': (0, 0), 'Comet': (30, .06), 'Kite': (26, .07)}.get(name, (20, .085))
    if knobs[0]:
        picture.add(fill(ring_of_knobs(*knobs), DARK, stroke=NAVY, stroke_width=3, stroke_linejoin='round'),
                    circle(0, 0, 35.4, tyre, stroke=NAVY, stroke_width=2.2))
    else:       # a smooth tyre
        picture.add(circle(0, 0, 40.2, tyre, stroke=NAVY, stroke_width=3), circle(0, 0, 34, 'none', stroke=NAVY, stroke_width=1.6))
    if name == 'Sofa':
        picture.add(circle(0, 0, 31.4, 'none', stroke='#FFFFFF', stroke_width=4.4))
    else:
        picture.add(stroke('M-29.5 -12A32 32 0 0 1 8 -30.8', '#94A3CC', 3))
    spokes = ''.join(polyline([at(22, i * math.pi / 3 + .14), at(5, i * math.pi / 3 + .3), at(22, i * math.pi / 3 + .46)])
                     for i in range(6))
    picture.add(circle(0, 0, 23, '#20263E'), SPOKES[name](rim) if name in SPOKES else stroke(spokes, STEEL_LIGHT, 2.3),
                circle(0, 0, 24, 'none', stroke=NAVY, stroke_width=8), circle(0, 0, 24, 'none', stroke=rim, stroke_width=4.8),
                circle(0, 0, 8, STEEL, stroke=NAVY, stroke_width=2.4), circle(-1.4, -1.4, 3, '#FFFFFF'))
    return picture


@for_all('fork')
def fork(name, livery):
    """Front fork leg. Pivot: the front axle at 0,0; the leg runs up along -y. Lean it by 23.3 degrees (top towards
    the rider); it slides along its length with the wheel, its top stays hidden behind the body.
    """
    picture = Outlined(-14, -84, 28, 100)
    picture.part('tube', 'M-4.4 -80H4.4V-34H-4.4Z', paint(picture, 'yellow' if name == 'first' else 'steel', end=(1, 0)))
    picture.part('leg', 'M-6.2 -46Q0 -50 6.2 -46L6 -6Q6.5 6 0 7Q-6.5 6 -6 -6Z', tones(picture, 'second', livery.second, end=(1, 0)),
                 fill('M-8 -30L8 -38V-30L-8 -22Z', livery.paint[1]))
    picture.add(circle(0, 0, 3.6, STEEL_LIGHT, stroke=NAVY, stroke_width=2))
    return picture


@for_all('swingarm')
def swing_arm(name, livery):
    """Swing arm. Pivot: its bearing at 0,0; the rear axle at -49.3,0. In rest it hangs 17.7 degrees down towards the
    rear.
    """
    picture = Outlined(-62, -14, 74, 30)
    picture.part('arm', 'M4 -7.5Q9 0 4 7.5L-20 6.5L-47 6Q-56 4 -56 0Q-56 -5 -48 -5.5L-22 -5Z',
                 tones(picture, 'steel', (STEEL_LIGHT, STEEL, STEEL_SHADE)), stroke('M-44 -1.6L-4 -3', '#FFFFFF', 2.2, opacity=.8))
    picture.add(circle(-49.3, 0, 4.4, livery.rim[1], stroke=NAVY, stroke_width=2.2))
    return picture


# Bodies. Axles at -65,45 and 65,45, swing arm bearing at -18,30, grips at 26,-66, foot pegs at -8,30.

class Body(Outlined):
    """What all bodies share; each bike adds its own shapes between and above."""

    def __init__(self, livery, left=-126, top=-86, width=254, height=154):
        super().__init__(left, top, width, height)
        self.livery = livery
        self.paint = tones(self, 'paint', livery.paint)
        self.second = tones(self, 'second', livery.second)
        self.metal = tones(self, 'metal', (STEEL_LIGHT, STEEL, STEEL_SHADE))
        self.leather = tones(self, 'leather', ('#5F6C97', DARK, DARK_SHADE))

    def engine(self, shock='#FF5A4A', shock_light='#FFB3A0'):
        dark = tones(self, 'dark', ('#4C587F', DARK_SHADE))
        self.tube('frame', 'M27 -34L25 34Q23 46 10 47L-14 46Q-24 44 -23 30L-20 -16L20 -36', 7.5, *self.livery.frame)
        self.tube('shock', 'M-20 -14L-30 22', 8, shock, shock_light)
        self.part('cylinder', 'M-2 14L8 -14L26 -9L20 18Z', self.metal,
                  stroke('M-4 -8L30 -1M-4 -1L30 6M-4 6L30 13', STEEL_SHADE, 2.6))
        self.part('crankcase', 'M-21 16Q-22 8 -10 8L10 10Q24 12 25 26Q25 42 10 43L-10 43Q-22 42 -21 30Z', self.metal,
                  fill('M-22 34Q0 44 28 30V50H-24Z', STEEL_SHADE, opacity=.8))
        self.group('clutch', circle(6, 27, 11, dark, stroke=NAVY, stroke_width=2.4), circle(6, 27, 6, STEEL),
                   stroke('M-2 22A10 10 0 0 1 6 18', STEEL_LIGHT, 2))
        self.part('skid-plate', 'M26 34Q30 50 14 53H-16Q-24 52 -24 45Q0 49 12 46Q22 44 26 34Z', self.second)
        self.tube('exhaust', 'M22 0Q36 6 32 20Q28 32 18 34', 7.5, STEEL, STEEL_LIGHT)

    def silencer(self):
        self.part('silencer', 'M-44 -24L-94 -43Q-101 -45 -104 -37Q-106 -29 -99 -27L-48 -8Z', self.metal,
                  fill('M-88 -48L-96 -22L-112 -28V-52Z', DARK_SHADE), stroke('M-50 -19L-86 -33', '#FFFFFF', 3, opacity=.75))

    def seat(self):
        self.part('seat', 'M16 -48Q6 -40 -18 -40Q-52 -41 -76 -52Q-84 -54 -82 -48Q-70 -36 -40 -30L14 -28Z', self.leather,
                  stroke('M12 -44Q-20 -34 -78 -50', '#8D9BC8', 3, opacity=.9))

    def bar(self):
        self.tube('bar', 'M26 -46L34 -58L26 -66', 6, DARK, DARK_LIGHT)
        self.tube('grip', 'M31 -63L20 -69', 8.5, DARK, DARK_LIGHT)


@piece('bikes/first/body')
def first_body():
    """Spark, a motocross bike. Origin: the middle of the body."""
    livery = LIVERIES['first']
    picture = Body(livery)
    picture.engine()
    picture.silencer()
    picture.part('tail', 'M-30 -38Q-66 -42 -114 -66Q-119 -67 -117 -61Q-104 -42 -78 -32L-38 -22Z', picture.paint,
                 stroke('M-34 -37Q-70 -42 -114 -64', '#B9F1FF', 4))
    picture.seat()
    picture.part('side-plate', 'M-14 -30L-66 -34Q-72 -34 -70 -28L-58 -6Q-54 0 -46 0L-24 2Q-18 2 -16 -6Z', picture.second,
                 fill('M-75 -11L-10 -3V10H-75Z', livery.paint[1]))
    picture.add(fill('M-49 -28.5H-31L-41 -9H-47.5L-40 -22.6H-49Z', NAVY, id='number'))
    picture.part('shroud',
                 'M22 -54Q34 -52 38 -42L48 -10Q49 -2 42 0L26 4Q20 5 15 -1L-6 -20Q-22 -28 -30 -29Q-14 -38 0 -44'
                 'Q10 -52 22 -54Z', picture.paint,
                 fill('M54 -16L10 -30L-34 -31L-34 -24L6 -18L30 8L54 8Z', livery.deep, opacity=.55),
                 fill('M40 -38L-12 -31L-4 -21L44 -22Z', '#FFFFFF'),
                 stroke('M-20 -34Q8 -50 22 -51Q32 -49 35 -42', livery.shine, 4))
    picture.bar()
    picture.part('front-plate', 'M34 -66Q44 -66 47 -58L56 -30Q57 -24 51 -23L42 -22Q36 -23 35 -30L30 -58Q30 -65 34 -66Z',
                 picture.second, fill('M30 -34L60 -40V-18H30Z', livery.paint[1]))
    picture.part('fender', 'M30 -19Q46 -27 68 -24Q99 -18 116 3Q119 9 111 8Q92 -4 66 -8Q48 -9 36 -6Q28 -9 30 -19Z', picture.paint,
                 stroke('M34 -17Q62 -26 92 -12Q106 -5 114 5', '#B9F1FF', 4))
    return picture


@piece('bikes/Goat/body')
def goat_body():
    """Goat, which climbs everything: bags, a bed roll, a lamp behind bars. Origin: the middle of the body."""
    livery = LIVERIES['Goat']
    picture = Body(livery, top=-92, height=160)
    picture.engine('#FFCB2B', '#FFF3A6')
    picture.tube('pipe', 'M-34 -12L-74 -22L-100 -34', 10, STEEL, STEEL_LIGHT)
    picture.part('tail', 'M-30 -38Q-62 -42 -98 -46Q-112 -44 -120 -28Q-121 -22 -114 -24Q-104 -32 -88 -30L-38 -20Z', picture.paint,
                 stroke('M-34 -37Q-66 -41 -98 -43Q-108 -41 -115 -29', livery.shine, 4))
    picture.tube('rack', 'M-62 -52L-114 -57', 6, STEEL, STEEL_LIGHT)
    picture.part('roll', 'M-112 -72Q-112 -86 -98 -86Q-84 -86 -84 -72Q-84 -57 -98 -57Q-112 -57 -112 -72Z', '#7FA04A',
                 stroke('M-92 -72A6 6 0 1 1 -98 -78A10 10 0 0 1 -88 -68', '#3F5A26', 3), stroke('M-108 -76Q-106 -83 -98 -83', '#D6ECA0', 3))
    picture.seat()
    picture.part('bag', 'M-72 -34H-30Q-25 -34 -25 -29V-2Q-25 6 -33 6H-66Q-74 6 -74 -2V-30Q-74 -34 -72 -34Z',
                 tones(picture, 'bag', ('#D9A066', '#A96B3A', '#7A4728'), end=(.3, 1)), stroke('M-70 -4V-28', '#FFE0B4', 3, opacity=.8))
    picture.part('flap', 'M-76 -36H-23V-20Q-50 -8 -76 -20Z', picture.paint, stroke('M-72 -32.5H-28', livery.shine, 3), inside=True)
    picture.add(fill('M-54 -22H-45V-6H-54Z', '#FFCB2B', stroke=NAVY, stroke_width=2.2))
    picture.part('tank', 'M-32 -32Q-28 -52 0 -54Q28 -58 40 -42L48 -12Q49 -3 41 -2L22 2Q12 0 2 -14Q-10 -26 -32 -32Z', picture.paint,
                 fill('M-34 -34Q10 -34 52 -14V8H-10L-40 -20Z', livery.deep, opacity=.5),
                 stroke('M-22 -40Q-10 -50 10 -51Q28 -52 36 -41', livery.shine, 4.4))
    picture.part('badge', 'M4 -40H28L34 -22H12Z', picture.second)
    picture.add(fill('M12 -24L18 -36L22 -30L25 -34L30 -24Z', livery.deep))     # a mountain
    picture.bar()
    picture.part('fender', 'M34 -16Q60 -26 92 -12Q108 -4 114 16Q114 22 108 18Q96 2 66 -4Q48 -6 38 -4Q32 -8 34 -16Z', picture.paint,
                 stroke('M38 -14Q64 -22 92 -9Q104 -2 110 12', livery.shine, 4))
    picture.part('lamp', 'M36 -62H50Q66 -62 66 -46Q66 -30 50 -30H40Q34 -46 36 -62Z', paint(picture, 'steel', end=(1, 1)))
    picture.part('light', 'M54 -62Q68 -62 68 -46Q68 -30 54 -30Q48 -46 54 -62Z', '#FFF3A6', inside=True)
    picture.add(stroke('M52 -52H70M52 -40H70M62 -64V-28', NAVY, 3))
    return picture


@piece('bikes/Kite/body')
def kite_body():
    """Kite, which floats: bare tubes, a sail and a tail of ribbons. Origin: the middle of the body."""
    livery = LIVERIES['Kite']
    picture = Body(livery, left=-142, top=-92, width=270, height=160)
    picture.tube('ribbon', 'M-114 -50Q-122 -40 -120 -30Q-122 -20 -134 -14', 4, '#FF7FB6', '#FFD0E4')
    for x, y, colour in (-120, -34, '#FFD23C'), (-130, -15, '#FF7FB6'):
        picture.part(f'bow{x}', f'M{x} {y}L{x - 9} {y - 2}L{x - 5} {y - 9}ZM{x} {y}L{x + 9} {y + 2}L{x + 5} {y + 9}Z', colour)
    picture.engine('#FF7FB6', '#FFD0E4')
    picture.tube('stay', 'M-22 -30L-86 -50', 6, '#E6EEFB', '#FFFFFF')
    sail = 'M-30 -34L-82 -74L-118 -50L-76 -22Z'
    picture.part('sail', sail, picture.paint, fill('M-30 -34L-118 -50L-76 -22Z', livery.paint[2], opacity=.65),
                 fill('M-30 -34L-82 -74L-88 -45Z', '#FFFFFF', opacity=.75), stroke('M-30 -34L-118 -50M-82 -74L-76 -22', '#FF7FB6', 3))
    picture.seat()
    picture.part('tank', 'M-28 -32Q-8 -52 24 -54Q36 -52 40 -40L44 -22Q20 -10 -4 -22Q-16 -28 -28 -32Z', picture.paint,
                 fill('M-30 -30Q10 -22 50 -34V0H-30Z', livery.paint[2], opacity=.6), stroke('M-16 -37Q4 -50 24 -51Q32 -49 36 -41', '#FFFFFF', 4))
    picture.part('wing', 'M4 -36H34L26 -24H-4Z', picture.second)
    picture.bar()
    picture.part('front-kite', 'M44 -74L62 -50L56 -20L34 -48Z', picture.second, fill('M44 -74L62 -50L47 -47Z', '#FFFFFF', opacity=.7),
                 fill('M56 -20L62 -50L47 -47Z', '#FF9A3C', opacity=.7))
    picture.part('fender', 'M34 -14Q62 -28 96 -14Q112 -6 120 6Q112 8 104 2Q98 6 90 -2Q82 2 74 -5Q60 -8 40 -4Z', picture.paint,
                 stroke('M38 -13Q64 -24 94 -11Q108 -4 116 4', '#FFFFFF', 3.4))
    return picture


@piece('bikes/Top/body')
def top_body():
    """Top, which never stops turning: round as a toy. Origin: the middle of the body."""
    livery = LIVERIES['Top']
    picture = Body(livery, left=-132, width=260)
    picture.engine('#8FE03C', '#D6FF8A')
    # The tail is a spinning top that lies on its side.
    picture.part('peg', 'M-104 -46L-124 -52L-106 -34Z', paint(picture, 'steel'))
    picture.part('tail', 'M-30 -40Q-44 -66 -74 -66Q-102 -62 -110 -40Q-100 -18 -72 -14Q-46 -12 -30 -26Z', picture.paint,
                 fill('M-62 -70Q-46 -40 -60 -10H-74Q-60 -40 -76 -70ZM-88 -66Q-76 -40 -86 -14H-98Q-88 -40 -100 -64Z', livery.second[1]),
                 fill('M-112 -34Q-70 -18 -28 -34V-6H-112Z', livery.deep, opacity=.35), stroke('M-98 -50Q-86 -61 -70 -61Q-50 -59 -40 -47', livery.shine, 4.4))
    picture.seat()
    picture.part('shroud', 'M-24 -32Q-8 -56 22 -56Q50 -54 50 -24Q48 4 24 6Q4 4 -4 -14Q-12 -24 -24 -32Z', picture.paint,
                 fill('M-24 -28Q20 -30 54 -24V12H-10Z', livery.deep, opacity=.4))
    spiral = [((2 + i * .95) * math.cos(i * .5 + 2), (2 + i * .95) * math.sin(i * .5 + 2)) for i in range(20)]
    picture.add(stroke(polyline((22 + x, -25 + y) for x, y in spiral), livery.second[1], 6),
                stroke('M-8 -42Q4 -52 22 -52Q38 -51 44 -40', livery.shine, 4))
    picture.bar()
    picture.part('lamp', 'M38 -60A11 11 0 1 1 60 -60A11 11 0 1 1 38 -60Z', paint(picture, 'yellow', end=(1, 1)),
                 stroke('M43 -63Q45 -67 50 -67', '#FFFFFF', 3.4))
    picture.part('fender', 'M30 6Q30 -28 66 -28Q102 -26 110 12Q110 18 104 14Q92 -8 66 -8Q46 -8 42 6Q36 14 30 6Z', picture.paint,
                 stroke('M35 -2Q40 -23 66 -24Q94 -22 104 2', livery.shine, 4), fill('M60 -32H72V-4H60ZM84 -28L96 -20L88 0L78 -6Z', livery.second[1]))
    return picture


@piece('bikes/Needle/body')
def needle_body():
    """Needle, made for the clock: one long point. Origin: the middle of the body."""
    livery = LIVERIES['Needle']
    picture = Body(livery, top=-96, width=262, height=164)
    picture.engine()
    picture.part('pipe', 'M-30 4L-96 -14L-102 -4L-98 4L-34 20Z', picture.metal, fill('M-90 -16L-96 8L-108 4V-18Z', DARK_SHADE),
                 stroke('M-36 8L-86 -5', '#FFFFFF', 3, opacity=.75))
    picture.part('tail', 'M-28 -40Q-62 -46 -122 -78Q-125 -78 -122 -72L-94 -36L-40 -18Z', picture.paint,
                 fill('M-30 -26L-112 -62L-94 -34L-40 -16Z', livery.deep, opacity=.5), stroke('M-34 -39Q-66 -46 -116 -74', livery.shine, 4),
                 fill('M-60 -44L-78 -52L-70 -26L-54 -22Z', '#FFFFFF'))
    picture.seat()
    picture.bar()
    picture.part('screen', 'M30 -52Q40 -84 54 -86Q74 -76 88 -46Z', '#8FE8FF', fill('M46 -90L56 -90L74 -44H58Z', '#FFFFFF', opacity=.75))
    picture.part('fairing', 'M-24 -34Q-4 -50 24 -54L64 -58Q104 -48 130 -20Q130 -15 124 -15L84 -17Q58 -16 46 -2L30 36Q24 48 8 49H-14'
                            'Q-22 48 -18 42L6 26Q16 6 4 -14Q-8 -28 -24 -34Z', picture.paint,
                 fill('M-26 -26Q30 -40 134 -18V-8H40L26 54H-30L12 24Q14 0 -4 -20Z', livery.deep, opacity=.5),
                 fill('M-8 -42L60 -46L122 -18L62 -30L12 -27Z', '#FFFFFF'), stroke('M0 -44Q12 -49 24 -51L64 -55Q98 -46 122 -24', livery.shine, 4))
    picture.part('lamp', 'M78 -42Q98 -36 110 -25L88 -27Z', '#FFF3A6')
    picture.add(fill('M26 -20L38 -20L24 26L18 20Z', '#FFFFFF', opacity=.9))
    return picture


@piece('bikes/Sofa/body')
def sofa_body():
    """Sofa, which forgives: cushions, a back rest and a reading lamp. Origin: the middle of the body."""
    livery = LIVERIES['Sofa']
    picture = Body(livery, top=-122, height=190)
    picture.engine('#FFCB2B', '#FFF3A6')
    picture.part('rear-fender', 'M-112 30Q-118 -22 -70 -24Q-36 -24 -24 -4L-34 8Q-46 -8 -68 -8Q-96 -6 -98 28Q-106 38 -112 30Z', picture.paint,
                 stroke('M-107 16Q-108 -18 -70 -20Q-42 -20 -30 -4', livery.shine, 4))
    picture.part('back', 'M-84 -34Q-96 -40 -100 -62L-106 -96Q-108 -116 -92 -117Q-78 -116 -76 -102L-68 -50L-56 -34Z', picture.paint,
                 fill('M-92 -120L-70 -30H-50V-120Z', livery.deep, opacity=.35), stroke('M-95 -62L-100 -98Q-101 -110 -92 -111', livery.shine, 4.4))
    picture.add(*(circle(x, y, 3.6, livery.second[1], stroke=NAVY, stroke_width=2) for x, y in ((-89, -98), (-85, -76), (-80, -55))))
    picture.part('cushion', 'M16 -50Q22 -34 10 -28H-78Q-92 -28 -92 -40Q-90 -52 -76 -52Q-40 -42 16 -50Z', picture.second,
                 stroke('M-82 -45Q-40 -36 10 -44', '#FFFFFF', 4), fill('M-50 -50L-46 -26H-49L-54 -50ZM-14 -50L-10 -26H-13L-18 -50Z', livery.second[2]))
    picture.part('arm', 'M-82 -24Q-84 -34 -72 -34H-14Q8 -34 20 -22Q24 -8 10 -4H-66Q-78 -4 -82 -24Z', picture.paint,
                 fill('M-86 -14H30V4H-86Z', livery.deep, opacity=.4), stroke('M-74 -29.5H-14Q4 -29 14 -21', livery.shine, 4))
    picture.add(circle(-68, -18, 9, livery.second[1], stroke=NAVY, stroke_width=2.4), circle(-68, -18, 3.4, livery.second[2]))
    picture.part('tank', 'M-4 -36Q10 -56 26 -55Q40 -52 44 -36L50 -12Q48 -2 36 -2Q20 -4 10 -16Q0 -26 -4 -36Z', picture.paint,
                 fill('M0 -26Q26 -24 54 -20V4H10Z', livery.deep, opacity=.4), stroke('M6 -42Q14 -51 26 -51Q35 -49 39 -37', livery.shine, 4))
    picture.bar()
    picture.tube('lamp-arm', 'M42 -34Q48 -56 58 -66', 5, STEEL, STEEL_LIGHT)
    picture.part('shade', 'M50 -76L68 -82L86 -54L52 -48Z', picture.second, fill('M66 -86L72 -46H90V-86Z', livery.second[2], opacity=.6),
                 fill('M48 -54L90 -61V-45H48Z', '#FFCB2B'))
    picture.part('fender', 'M22 22Q22 -26 66 -27Q110 -26 114 26Q112 34 104 28Q100 -8 66 -9Q38 -8 34 22Q28 32 22 22Z', picture.paint,
                 stroke('M27 8Q32 -22 66 -23Q100 -22 108 12', livery.shine, 4))
    return picture


@piece('bikes/Comet/body')
def comet_body():
    """Comet, the best there is: night blue, gold, and a tail of light. Origin: the middle of the body."""
    livery = LIVERIES['Comet']
    picture = Body(livery, left=-142, top=-96, width=272, height=164)
    for name, path, colour, light in (
            ('flame1', 'M-50 -40Q-92 -50 -138 -84Q-126 -46 -92 -26L-50 -20Z', '#FF6A2B', '#FFC93C'),
            ('flame2', 'M-50 -30Q-88 -32 -134 -50Q-120 -20 -84 -10L-50 -8Z', '#FF9A1F', '#FFF3A6')):
        picture.part(name, path, colour, fill(path, light, transform='translate(12,6)'))
    picture.engine('#36E0F0', '#C8FFFF')
    picture.part('tail', 'M-26 -40Q-56 -44 -92 -60Q-98 -61 -95 -54Q-86 -38 -70 -30L-88 -22Q-70 -8 -48 -6L-22 -14Z', picture.paint,
                 stroke('M-32 -39Q-60 -43 -90 -57', livery.shine, 4), fill('M-30 -24L-84 -22L-50 -2H-20Z', livery.deep, opacity=.5))
    picture.seat()
    picture.part('shroud', 'M-30 -31Q-12 -42 4 -48L30 -58Q44 -54 56 -36L66 -14Q52 -14 44 2L24 12Q16 10 12 -2L-8 -20Z', picture.paint,
                 fill('M-34 -26L20 -24L70 -18V16H0Z', livery.deep, opacity=.5), stroke('M-18 -36Q8 -48 30 -54Q42 -50 52 -36', livery.shine, 4))
    picture.add(stroke('M-14 -29L10 -26L30 -4L44 -10', '#36E0F0', 4), fill(star(27, -35, 12, 5.4, turn=.2), '#FFC93C', stroke=NAVY, stroke_width=2))
    picture.part('edge', 'M-30 -31L-8 -20L12 -2L24 12L16 14L2 2L-14 -16Z', picture.second)
    picture.bar()
    picture.part('mask', 'M34 -70L50 -64L72 -30L50 -22L38 -28L30 -58Z', picture.second, fill('M44 -52L62 -32L50 -28Z', NAVY),
                 fill('M47 -47L58 -33.6L51.4 -31.4Z', '#9CFBFF'))
    picture.part('fender', 'M34 -12L70 -26Q104 -18 126 8Q104 2 96 4Q84 -6 64 -8L44 2Z', picture.paint,
                 stroke('M40 -11L70 -22Q98 -15 116 2', livery.shine, 4), fill('M84 -4L126 8V14L92 8Z', livery.second[1]))
    return picture
