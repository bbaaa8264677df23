"""The riders, in parts that keep the same joints. How they are put together stands in stage/hero.py."""
from typing import NamedTuple

from drawing.materials import paint, star
from drawing.svg import NAVY, Outlined, circle, fill, piece, stroke

DARK, DARK_LIGHT, DARK_SHADE = '#39425F', '#6A77A0', '#262D47'
SKIN = '#FFDDBE', '#F2B48C', '#C97F62'


class Suit(NamedTuple):
    """What a rider wears. Tones go from light to shade."""
    jersey: tuple
    shine: str          # the light on the jersey
    stripe: str
    trousers: tuple
    side: str           # along trousers and boots
    boots: tuple
    gloves: tuple
    belt: str = DARK


WHITE = '#FFFFFF', '#E2EBFA', '#93A8CC'
SUITS = {
    'first': Suit(('#FFB27A', '#FF6A2B', '#D93A16'), '#FFE0C8', '#FFFFFF', ('#7586C6', '#46548F', '#2A335E'), '#FF6A2B', WHITE, WHITE),
    'Goat': Suit(('#A8C27A', '#6B8A45', '#435E30'), '#E0F0B4', '#F2DDB4', ('#C79A6C', '#8E6240', '#5E3C2A'), '#F2DDB4',
                 ('#C28A58', '#8A5A38', '#5A3826'), ('#D9A066', '#A96B3A', '#7A4728'), '#5A3826'),
    'Kite': Suit(('#FFF6D0', '#FFD95C', '#EBA420'), '#FFFFFF', '#FF7FB6', ('#FFFFFF', '#DDEBFA', '#94AED6'), '#FF7FB6',
                 ('#FFC2DC', '#FF7FB6', '#D04A8A'), WHITE, '#5C8FC8'),
    'Top': Suit(('#FFE98A', '#FFC02B', '#EA8410'), '#FFF8D2', '#8A46DC', ('#B98AF4', '#7E46CE', '#4E2496'), '#8FE03C',
                ('#D6FF8A', '#8FE03C', '#4AA020'), WHITE, '#4E2496'),
    'Needle': Suit(('#FFFFFF', '#EAF0FB', '#A5B6D6'), '#FFFFFF', '#F0343A', ('#FFFFFF', '#DFE7F6', '#94A8CC'), '#F0343A',
                   ('#FF8A70', '#F0343A', '#A81838'), ('#FF8A70', '#F0343A', '#A81838'), '#F0343A'),
    'Sofa': Suit(('#FFA08A', '#E45A50', '#AE3048'), '#FFE0D2', '#FFE9C4', ('#9CB8F0', '#5E80CE', '#3C549A'), '#FFE9C4',
                 ('#FFE0B0', '#E8AE6C', '#B87840'), SKIN, '#AE3048'),
    'Comet': Suit(('#6C7CD0', '#364488', '#1E2654'), '#B9C8FF', '#FFC93C', ('#5666B8', '#2E3A78', '#1A2148'), '#36E0F0',
                  ('#FFF3A6', '#FFC93C', '#E08A0A'), ('#FFF3A6', '#FFC93C', '#E08A0A'), '#FFC93C')}


def for_all(part):
    """Draws this part of every rider."""
    def register(draw):
        for name, suit in SUITS.items():
            piece(f'riders/{name}/{part}', name, suit)(draw)
        return draw
    return register


def tones(picture, name, colours, middle=.4, **way):
    light, base, shade = colours
    return picture.gradient(name, (0, light), (middle, base), (1, shade), **way)


# Body

def cape(picture):
    picture.part('cape', 'M-4 -60Q-30 -54 -46 -34Q-62 -10 -84 -2Q-76 6 -80 20Q-64 12 -58 26Q-42 10 -34 18Q-24 -10 -12 -30Z',
                 picture.gradient('cape', (0, '#FFD33C'), (.4, '#FF7A2B'), (1, '#D92A3A'), start=(1, 0), end=(0, 1)),
                 fill('M-4 -50Q-26 -30 -36 -6Q-48 10 -58 28L-30 30L-6 -20Z', '#A81838', opacity=.45),
                 stroke('M-10 -56Q-30 -50 -43 -31Q-58 -8 -78 0', '#FFF3A6', 3.4))


def scarf(picture):
    for name, path, colour in (('end1', 'M-6 -58Q-34 -66 -50 -46Q-60 -34 -82 -38L-78 -22Q-56 -18 -42 -34Q-28 -48 -8 -46Z', '#63BDF2'),
                               ('end2', 'M-6 -54Q-30 -48 -40 -28Q-48 -16 -64 -14L-56 0Q-38 -4 -28 -20Q-18 -38 -4 -44Z', '#A3E2FF')):
        picture.part(name, path, colour, stroke('M-8 -56Q-32 -62 -47 -44Q-58 -32 -80 -35M-8 -51Q-28 -45 -37 -27', '#FFFFFF', 3.4, opacity=.8))


def rucksack(picture):
    picture.part('sack', 'M-14 -56Q-40 -62 -44 -40L-46 -12Q-46 0 -34 0H-16Z', tones(picture, 'sack', ('#D9A066', '#A96B3A', '#7A4728')),
                 fill('M-50 -36H-10V-27H-50Z', '#5A3826', opacity=.8), stroke('M-39 -10L-38 -40Q-36 -52 -24 -54', '#FFE0B4', 3.4))
    picture.part('pocket', 'M-44 -22H-26V-6H-40Q-45 -6 -45 -12Z', '#C28A58')


def hump(picture):
    picture.part('hump', 'M-2 -62Q-24 -64 -30 -48Q-32 -34 -22 -20L-8 -30Z', tones(picture, 'hump', ('#FF8A70', '#F0343A', '#A81838')),
                 stroke('M-8 -59Q-22 -60 -26 -47', '#FFD0C0', 3.4))


def pillow(picture):
    picture.part('pillow', 'M-16 -52Q-30 -64 -44 -58Q-38 -44 -42 -28Q-44 -12 -50 -4Q-34 2 -20 -6Z', '#FFF6DE',
                 fill('M-30 -64Q-26 -30 -34 4H-10V-64Z', '#E0C49C', opacity=.6), stroke('M-39 -54Q-34 -44 -38 -28Q-39 -16 -43 -8', '#FFFFFF', 3))


BEHIND = {'Comet': cape, 'Kite': scarf, 'Goat': rucksack, 'Needle': hump, 'Sofa': pillow}


@for_all('torso')
def torso(name, suit):
    """Torso, chest to the right. Pivot: the hip at 0,0. Shoulder joint at 1,-46, neck at 4,-58."""
    left = {'Comet': -90, 'Kite': -88, 'Goat': -52, 'Sofa': -56}.get(name, -36)
    picture = Outlined(left, -72, 34 - left, 104 if name == 'Comet' else 88)
    if name in BEHIND:
        BEHIND[name](picture)
    base, shade = suit.jersey[1:]
    patterns = {
        'Top': fill('M-30 -50L34 -42V-33L-30 -41ZM-30 -32L34 -24V-15L-30 -23ZM-30 -14L34 -6V3L-30 -5Z', suit.stripe),
        'Needle': fill('M-30 -66H-4L16 14H-8L-30 -20Z', suit.stripe) + fill('M-2 -66H4L24 14H18Z', DARK),
        'Comet': stroke('M-30 -24L2 -14L34 -34', suit.stripe, 6) + stroke('M-30 -14L3 -4L34 -24', suit.side, 3),
        'Sofa': fill(''.join(f'M-30 {y}L34 {y + 6}V{y + 11}L-30 {y + 5}Z' for y in (-52, -36, -20)) , suit.stripe)
        + fill('M-14 -70h5V20h-5ZM6 -70h5V20h-5Z', suit.stripe, opacity=.55)}
    plain = fill('M-30 -38L34 -28V-17L-30 -26Z', suit.stripe)
    picture.part('jersey', 'M-13 6Q-17 -8 -19 -26Q-23 -50 -10 -60Q4 -66 16 -60Q27 -50 24 -32Q20 -12 13 6Q0 11 -13 6Z',
                 tones(picture, 'jersey', suit.jersey, .3, end=(1, .35)), fill('M14 -66Q20 -30 4 12H30V-66Z', shade, opacity=.6),
                 patterns.get(name, plain), fill('M-30 -4L30 -2V14H-30Z', suit.belt), stroke('M-15 -28Q-18 -48 -8 -56', suit.shine, 4))
    collars = {'Goat': '#FFF6E0', 'Kite': '#A3E2FF', 'Needle': '#F0343A', 'Comet': '#FFC93C', 'Top': '#8FE03C'}
    picture.part('collar', 'M-7 -59Q4 -69 15 -58Q4 -52 -7 -59Z', collars.get(name, '#FFFFFF'))
    return picture


@for_all('arm-upper')
def upper_arm(name, suit):
    """Upper arm. Pivot: the shoulder at 0,0; elbow at 0,30. The far arm is the same sprite, multiplied by 999EBD."""
    picture = Outlined(-18, -18, 36, 64)
    picture.part('sleeve', 'M-12 -2Q-11 -13 0 -13Q12 -13 12.5 -1L9 30Q7 38 0 38Q-7 38 -8.5 30Z', tones(picture, 'jersey', suit.jersey, end=(1, 0)),
                 fill('M-18 10L18 10V17L-18 17Z', suit.stripe), stroke('M-7 -4Q-6 -8 0 -8.5', suit.shine, 3.4))
    return picture


@for_all('arm-lower')
def lower_arm(name, suit):
    """Lower arm with glove. Pivot: the elbow at 0,0; the hand grips at 0,30."""
    picture = Outlined(-18, -16, 38, 66)
    picture.part('sleeve', 'M-9 0Q-9 -9 0 -9Q9 -9 9 0L7 22H-7Z', tones(picture, 'jersey', suit.jersey, end=(1, 0)))
    picture.part('glove', 'M-8.5 17H8.5L11 26Q14 37 6 41Q-5 44 -11 37Q-13 29 -8.5 17Z', tones(picture, 'gloves', suit.gloves, .5, end=(1, 0)),
                 fill('M-14 16H14V21.5H-14Z', suit.belt), stroke('M-2 32L10 30M-3 37L9 35.6', NAVY, 1.9))
    return picture


@for_all('thigh')
def thigh(name, suit):
    """Thigh. Pivot: the hip at 0,0; knee at 0,45."""
    picture = Outlined(-22, -20, 44, 86)
    picture.part('leg', 'M-14 -2Q-13 -15 1 -15Q16 -14 15 2L10.5 44Q9 54 0 54Q-10 54 -10.5 44Z', tones(picture, 'cloth', suit.trousers, end=(1, 0)),
                 fill('M6 -18L20 -18V30L13 26Q12 4 6 -18Z', suit.side), stroke('M-8 0Q-8 -8 -2 -10', '#FFFFFF', 3.4, opacity=.6))
    return picture


@for_all('shin')
def shin(name, suit):
    """Shin in the shaft of the boot. Pivot: the knee at 0,0; ankle at 0,42."""
    picture = Outlined(-20, -18, 40, 80)
    in_slippers = name == 'Sofa'
    picture.part('shaft', 'M-10 9H11L9.5 42Q8 50 0 50Q-8 50 -9 42Z',
                 tones(picture, 'shaft', suit.trousers if in_slippers else suit.boots, .5, end=(1, 0)),
                 stroke('M-12 38H14' if in_slippers else 'M-12 20H14M-12 32H14', suit.side if in_slippers else suit.belt, 3.6))
    picture.part('knee', 'M-11 -1Q-10 -12 1 -12Q13 -11 12.5 2L10 14Q0 18 -10 13Z', tones(picture, 'cloth', suit.trousers, end=(1, 0)),
                 stroke('M-5 -5Q0 -9 6 -6', '#FFFFFF', 3, opacity=.6))
    return picture


@for_all('boot')
def boot(name, suit):
    """Boot. Pivot: the ankle at 0,0; the sole is at y 15, the peg touches it at 8,15."""
    picture = Outlined(-20, -18, 62, 42)
    if name == 'Sofa':      # slippers with ears
        picture.part('slipper', 'M-10 -2Q-4 -8 6 -6Q24 -10 33 0Q38 8 32 14H-10Q-14 6 -10 -2Z', tones(picture, 'fur', ('#FFFFFF', '#FFD9E4', '#E89AB4')))
        picture.part('ear', 'M6 -3Q-4 -16 8 -15Q16 -12 16 -3Z', '#FFD9E4')
        picture.add(circle(24, 1, 2.4, NAVY), circle(34, 4, 2.6, '#FF7FA4'))
        return picture
    picture.part('foot', 'M-10 -4Q-9 -10 0 -10Q9 -10 11 -4L28 1Q34 4 33 11H-10Q-13 4 -10 -4Z', tones(picture, 'boots', suit.boots, .6),
                 fill('M18 -8L16 14H40V-8Z', suit.belt), stroke('M-14 1L12 -1', suit.side, 4))
    picture.part('sole', 'M-12 9H33Q35 16 29 16H-9Q-13 16 -12 9Z', DARK_SHADE)
    return picture


# Heads. Pivot: the neck at 0,0.

SHELL = 'M-20 -4Q-34 -12 -35 -34Q-34 -62 -8 -69Q18 -71 29 -54L34 -40L45 -18Q48 -6 36 -2Q14 4 -4 1Q-14 0 -20 -4Z'
GOGGLES = 'M5 -48Q20 -52 34 -47L40 -30Q40 -22 33 -21.5L16 -21.5Q6 -22 4 -32Z'


def goggles(picture, glass, strap=DARK, light=DARK_LIGHT):
    """Goggles on a strap round the helmet."""
    picture.part('strap', 'M-35 -41L6 -43V-30L-35 -26Z', strap, stroke('M-40 -37.5H6', light, 3), inside=True)
    picture.part('goggles', GOGGLES, picture.gradient('glass', *zip((0, .5, 1), glass), end=(1, .4)),
                 fill('M12 -54L25 -54L15 -18H3Z', '#FFFFFF', opacity=.8), fill('M30 -54L34 -54L25 -18H21Z', '#FFFFFF', opacity=.55),
                 line=4, inside=True)


def peak(picture, colours, shine):
    picture.part('peak', 'M-6 -63Q2 -74 18 -74L44 -71L71 -61Q75 -57 69 -54.5L44 -55Q24 -50 4 -54Q-10 -57 -6 -63Z',
                 tones(picture, 'peak', colours, .5), stroke('M0 -65Q6 -70.5 18 -70.5L43 -67.5L69 -58', shine, 3.4))


def face(picture):
    """A face in an open helmet: it looks to the right."""
    picture.part('face', 'M2 -50Q24 -54 34 -44L38 -34Q47 -28 45 -22Q42 -18 38 -18Q38 -4 24 -1Q8 2 0 -6Z',
                 tones(picture, 'skin', SKIN, end=(.6, 1)))


@piece('riders/first/head')
def first_head():
    """Helmet with a long peak."""
    picture = Outlined(-40, -72, 104, 84, scale=.84)
    yellow = picture.gradient('yellow', (0, '#FFF3B5'), (.3, '#FFC91F'), (1, '#F08C00'), end=(.35, 1))
    white = picture.gradient('white', (0, '#FFFFFF'), (1, '#A9BCDC'))
    picture.part('shell', SHELL, yellow, fill('M-40 -20Q-10 -4 50 -18V10H-40Z', '#F08C00', opacity=.5),
                 fill('M10 -20L50 -26V10H-2Q14 -4 10 -20Z', white), fill('M-14 -76L0 -76Q-12 -44 -38 -30V-42Q-18 -54 -14 -76Z', '#FF6A2B'),
                 stroke('M-31 -36Q-29 -54 -16 -62', '#FFFFFF', 4.4, opacity=.95))
    goggles(picture, ('#0E5FB0', '#20B9F5', '#B8F6FF'))
    picture.part('vent', 'M25 -13.5L42 -17L44 -10L28 -6Z', DARK, inside=True)
    peak(picture, ('#FF9A5C', '#FF6A2B', '#D93A16'), '#FFC49A')
    return picture


@piece('riders/Goat/head')
def goat_head():
    """Helmet with the horns of a ram, and a beard."""
    picture = Outlined(-56, -82, 116, 104, scale=.84)
    picture.part('beard', 'M20 -8L44 -10Q46 6 34 18Q30 8 24 10Q22 2 20 -8Z', '#FFF6E0', stroke('M28 -4L32 8M36 -6L37 4', '#CDB28C', 2.6))
    picture.part('shell', SHELL, tones(picture, 'shell', ('#FFF9EA', '#F2DDB4', '#BF9E72'), end=(.35, 1)),
                 fill('M-40 -20Q-10 -4 50 -18V10H-40Z', '#9C7448', opacity=.4), fill('M10 -20L50 -26V10H-2Q14 -4 10 -20Z', '#8A5A38'),
                 stroke('M-12 -64Q4 -68 18 -62', '#FFFFFF', 4.4))
    goggles(picture, ('#8E3A10', '#FF9A1F', '#FFF0A0'), '#5A3826', '#A97A50')
    picture.part('vent', 'M25 -13.5L42 -17L44 -10L28 -6Z', DARK_SHADE, inside=True)
    horn = ('M8 -66Q-8 -84 -32 -78Q-58 -68 -56 -40Q-52 -16 -28 -16Q-8 -18 -8 -36Q-10 -50 -24 -48Q-30 -46 -29 -40Q-22 -42 -20 -36'
            'Q-22 -28 -30 -29Q-42 -32 -41 -44Q-38 -58 -22 -58Q-4 -58 4 -46Z')
    picture.part('horn', horn, tones(picture, 'horn', ('#E9C08C', '#B4793E', '#7A4728')),
                 stroke('M-6 -80L-8 -54M-24 -84L-20 -54M-44 -78L-32 -54M-60 -52L-38 -46M-58 -26L-36 -34M-34 -10L-28 -30M-8 -20L-22 -32', '#6B3E24', 3),
                 stroke('M2 -69Q-12 -79 -31 -74Q-50 -66 -51 -46', '#FFEBC8', 3.4))
    return picture


@piece('riders/Kite/head')
def kite_head():
    """Airman's cap with goggles pushed onto a smiling face."""
    picture = Outlined(-42, -76, 92, 88, scale=.84)
    picture.part('cap', 'M-20 -2Q-35 -10 -36 -36Q-34 -66 -2 -70Q30 -68 34 -42L30 -36L10 -30L6 -4Q-8 2 -20 -2Z',
                 tones(picture, 'cap', ('#FFFFFF', '#F4E2C8', '#C29E78'), end=(.4, 1)), fill('M-40 -14Q-20 0 12 -4V8H-40Z', '#A97A50', opacity=.4),
                 stroke('M-31 -36Q-28 -56 -10 -64', '#FFFFFF', 4.4), stroke('M2 -72Q-8 -50 -2 -30', '#C29E78', 2.6))
    face(picture)
    picture.add(stroke('M26 -9Q34 -7 38 -12', NAVY, 3), circle(14, -15, 5, '#FF9A8A', opacity=.6))
    picture.part('ear', 'M-16 -22A11 11 0 1 1 6 -22A11 11 0 1 1 -16 -22Z', '#E8CBA4', inside=True)
    picture.add(circle(-5, -22, 4.6, '#A97A50'))
    picture.part('strap', 'M-36 -46L4 -48V-38L-36 -34Z', '#FF7FB6', inside=True)
    glass = picture.gradient('glass', (0, '#2A86D8'), (.5, '#7CD8FF'), (1, '#E6FCFF'), end=(1, .4))
    picture.part('goggles', 'M3 -40Q3 -55 19 -55Q35 -55 38 -42Q38 -27 21 -27Q4 -27 3 -40Z', glass,
                 fill('M14 -60H26L14 -22H2Z', '#FFFFFF', opacity=.8), stroke('M3 -40Q3 -55 19 -55Q35 -55 38 -42Q38 -27 21 -27Q4 -27 3 -40Z', '#FFD23C', 8), line=3)
    return picture


@piece('riders/Top/head')
def top_head():
    """Round helmet with a propeller on it."""
    picture = Outlined(-52, -100, 108, 112, scale=.84)
    picture.tube('stalk', 'M-2 -66V-84', 6, '#8492C2', '#C3CFE8')
    picture.part('blade1', 'M-2 -87Q-22 -100 -46 -94Q-48 -84 -40 -81Q-20 -78 -2 -83Z', '#8FE03C', stroke('M-10 -89Q-26 -95 -42 -90', '#E6FFC0', 3))
    picture.part('blade2', 'M-2 -87Q18 -76 42 -81Q46 -91 38 -95Q18 -98 -2 -87Z', '#FF5A4A', stroke('M6 -88Q20 -93 36 -91', '#FFC9B8', 3))
    picture.add(circle(-2, -86, 6, '#FFCB2B', stroke=NAVY, stroke_width=2.8))
    shell = 'M-20 -4Q-36 -14 -36 -36Q-34 -70 0 -70Q32 -70 37 -38L44 -18Q46 -6 35 -2Q14 4 -4 1Q-14 0 -20 -4Z'
    picture.part('shell', shell, tones(picture, 'shell', ('#C89BFF', '#9350E8', '#5624AC'), end=(.35, 1)),
                 fill('M-6 -74Q-40 -56 -34 -4L-20 4Q-30 -40 4 -74ZM10 -74Q-20 -50 -10 6H4Q-6 -44 22 -72Z', '#FFCB2B'),
                 fill('M-40 -16Q-10 0 50 -14V10H-40Z', '#3E167C', opacity=.35), stroke('M-29 -42Q-26 -56 -14 -62', '#FFFFFF', 4.4))
    goggles(picture, ('#1E7A30', '#8FE03C', '#F2FFC2'), '#4E2496', '#A070E4')
    picture.part('vent', 'M25 -13.5L42 -17L44 -10L28 -6Z', '#3E167C', inside=True)
    return picture


@piece('riders/Needle/head')
def needle_head():
    """Racing helmet that ends in a point, its visor closed."""
    picture = Outlined(-68, -76, 120, 88, scale=.84)
    shell = 'M-18 -4Q-28 -12 -36 -24L-62 -38Q-44 -42 -34 -50Q-22 -70 6 -71Q32 -68 40 -42L47 -18Q48 -5 36 -2Q14 4 -4 1Q-12 0 -18 -4Z'
    picture.part('shell', shell, tones(picture, 'shell', ('#FF9A80', '#F0343A', '#A81838'), end=(.35, 1)),
                 fill('M-70 -38L2 -34L50 -10V12H-20L-38 -22Z', '#FFFFFF'), fill('M-50 -30L4 -22L50 -2V12H-20L-34 -22Z', '#B9C6E0'),
                 stroke('M-36 -45Q-24 -62 -2 -65', '#FFE0D6', 4.4))
    picture.part('visor', 'M-2 -46Q20 -56 38 -46L45 -24Q46 -18 38 -18H14Q0 -20 -4 -34Z',
                 picture.gradient('visor', (0, '#4A5684'), (.5, '#262D52'), (1, '#141832'), end=(.6, 1)),
                 fill('M8 -58H22L10 -14H-4Z', '#9CB0F0', opacity=.7), fill('M28 -58H33L22 -14H17Z', '#9CB0F0', opacity=.5), line=3.4, inside=True)
    picture.part('fin', 'M-34 -50Q-30 -66 -8 -74L-18 -60L-30 -46Z', '#FFFFFF')
    picture.part('vent', 'M24 -12L42 -15L43 -8L27 -5Z', '#7C0E2E', inside=True)
    return picture


@piece('riders/Sofa/head')
def sofa_head():
    """Half a helmet, dark glasses and a great moustache."""
    picture = Outlined(-42, -76, 96, 88, scale=.84)
    picture.part('neck', 'M-20 -4Q-32 -14 -30 -34H4V-2Q-8 2 -20 -4Z', '#6B4226', stroke('M-22 -10V-30M-12 -6V-30', '#8A5A38', 3))
    face(picture)
    picture.part('ear', 'M-8 -26A7 8 0 1 1 5 -24A7 8 0 1 1 -8 -26Z', SKIN[1], inside=True)
    picture.part('glasses', 'M4 -43L40 -45Q43 -28 32 -27Q22 -27 20 -36Q4 -34 4 -38Z', DARK_SHADE, stroke('M26 -41L30 -31', '#9CB0F0', 3.4), inside=True)
    picture.part('moustache', 'M10 -8Q14 -19 28 -20Q36 -22 40 -18Q50 -16 50 -6Q44 -10 38 -9Q26 -4 10 -8Z', '#8A5A38', stroke('M16 -11Q24 -17 34 -17', '#C28A58', 2.6))
    picture.part('helmet', 'M-36 -36Q-36 -70 2 -71Q36 -70 39 -44Q20 -50 4 -46Q-18 -44 -36 -36Z', tones(picture, 'shell', ('#A8F0B8', '#43AE70', '#17603E'), end=(.4, 1)),
                 fill('M-6 -76H12L10 -40H-4Z', '#FFF8E4'), stroke('M-30 -44Q-26 -60 -10 -65', '#FFFFFF', 4.4))
    picture.tube('belt', 'M-6 -44Q-4 -20 12 -3', 4, '#5A3826', '#A97A50')
    return picture


@piece('riders/Comet/head')
def comet_head():
    """Helmet of a star traveller: a golden visor and a fin of light."""
    picture = Outlined(-62, -84, 114, 96, scale=.84)
    picture.part('fin', 'M-4 -70Q-30 -84 -60 -74Q-50 -66 -52 -56Q-44 -54 -44 -44L-30 -40Z',
                 picture.gradient('fin', (0, '#FF5A2B'), (.5, '#FF9A1F'), (1, '#FFE067'), end=(1, .4)), stroke('M-12 -68Q-32 -78 -54 -72', '#FFF3A6', 3.4))
    shell = 'M-20 -4Q-37 -14 -37 -37Q-34 -70 2 -71Q36 -69 44 -38L47 -20Q47 -6 35 -2Q14 4 -4 1Q-14 0 -20 -4Z'
    picture.part('shell', shell, tones(picture, 'shell', ('#8C9CE4', '#36448C', '#171C44'), end=(.35, 1)),
                 fill('M-40 -18Q-10 -2 50 -14V10H-40Z', '#12163A', opacity=.5), stroke('M-30 -40Q-27 -56 -13 -64', '#E0E8FF', 4.4),
                 stroke('M-38 -20Q-20 -8 6 -8', '#36E0F0', 4))
    picture.part('visor', 'M-8 -42Q-4 -60 18 -59Q38 -56 42 -36L43 -24Q42 -15 30 -14Q8 -12 -2 -20Q-10 -28 -8 -42Z',
                 picture.gradient('visor', (0, '#FFF8D2'), (.35, '#FFCB2B'), (.75, '#F07A1F'), (1, '#A8324A'), end=(.5, 1)),
                 fill('M8 -62H20L6 -10H-8Z', '#FFFFFF', opacity=.75), fill('M27 -62H32L19 -10H14Z', '#FFFFFF', opacity=.5), line=4, inside=True)
    picture.add(fill(star(-23, -30, 9, 4), '#FFC93C', stroke=NAVY, stroke_width=1.8))
    return picture
