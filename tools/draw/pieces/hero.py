"""The bike and its rider, in parts. How they are put together stands in stage/hero.py."""
import math

from drawing.svg import NAVY, Outlined, Picture, circle, fill, piece, polyline, repaint, stroke

BLUE, DEEP_BLUE = '#18B4F2', '#075A9A'
ORANGE, ORANGE_LIGHT, ORANGE_SHADE = '#FF6A2B', '#FFB27A', '#D93A16'
YELLOW = (0, '#FFE98A'), (.4, '#FFC91F'), (1, '#F08C00')
WHITE = (0, '#FFFFFF'), (.5, '#E2EBFA'), (1, '#93A8CC')
STEEL, STEEL_LIGHT, STEEL_SHADE = '#8C9ABD', '#D3DDF2', '#4E5A80'
DARK, DARK_LIGHT, DARK_SHADE = '#39425F', '#6A77A0', '#262D47'
CLOTH = (0, '#7586C6'), (.4, '#46548F'), (1, '#2A335E')


# Bike

@piece('bikes/first/wheel')
def wheel():
    """Bike wheel, radius 40. Pivot: the axle at 0,0. Same sprite front and rear."""
    picture = Picture(-46, -46, 92, 92)
    tyre = picture.gradient('tyre', (0, '#5C688F'), (.45, DARK), (1, '#232A42'), end=(1, 1))
    rim = picture.gradient('rim', (0, '#FFE98A'), (.45, '#FFC91F'), (1, '#F08C00'), end=(1, 1))

    def at(radius, angle):
        return radius * math.cos(angle), radius * math.sin(angle)

    knobs = spokes = ''
    for i in range(20):
        angle = i * math.pi / 10
        knobs += polyline([at(40, angle - .085), at(40, angle + .085), at(34, angle + .12), at(34, angle - .12)]) + 'Z'
    for i in range(6):
        angle = i * math.pi / 3 + .3
        spokes += polyline([at(22, angle - .16), at(5, angle), at(22, angle + .16)])
    picture.add(fill(knobs, DARK, stroke=NAVY, stroke_width=3, stroke_linejoin='round'),
                circle(0, 0, 35.4, tyre, stroke=NAVY, stroke_width=2.2),
                stroke('M-29.5 -12A32 32 0 0 1 8 -30.8', '#94A3CC', 3),
                circle(0, 0, 23, '#20263E'), stroke(spokes, STEEL_LIGHT, 2.3),
                circle(0, 0, 24, 'none', stroke=NAVY, stroke_width=8),
                circle(0, 0, 24, 'none', stroke=rim, stroke_width=4.8),
                circle(0, 0, 8, STEEL, stroke=NAVY, stroke_width=2.4), circle(-1.4, -1.4, 3, '#FFFFFF'))
    return picture


@piece('bikes/first/fork')
def fork():
    """Front fork leg. Pivot: the front axle at 0,0; the leg runs up along -y. Lean it by 23.3 degrees (top towards
    the rider); it slides along its length with the wheel, its top stays hidden behind the body.
    """
    picture = Outlined(-14, -84, 28, 100)
    picture.part('tube', 'M-4.4 -80H4.4V-34H-4.4Z', picture.gradient('yellow', *YELLOW, end=(1, 0)))
    picture.part('leg', 'M-6.2 -46Q0 -50 6.2 -46L6 -6Q6.5 6 0 7Q-6.5 6 -6 -6Z',
                 picture.gradient('white', *WHITE, end=(1, 0)),
                 fill('M-8 -30L8 -38V-30L-8 -22Z', BLUE))
    picture.add(circle(0, 0, 3.6, STEEL_LIGHT, stroke=NAVY, stroke_width=2))
    return picture


@piece('bikes/first/swingarm')
def swing_arm():
    """Swing arm. Pivot: its bearing at 0,0; the rear axle at -49.3,0. In rest it hangs 17.7 degrees down towards the
    rear.
    """
    picture = Outlined(-62, -14, 74, 30)
    steel = picture.gradient('steel', (0, STEEL_LIGHT), (.5, STEEL), (1, STEEL_SHADE))
    picture.part('arm', 'M4 -7.5Q9 0 4 7.5L-20 6.5L-47 6Q-56 4 -56 0Q-56 -5 -48 -5.5L-22 -5Z', steel,
                 stroke('M-44 -1.6L-4 -3', '#FFFFFF', 2.2, opacity=.8))
    picture.add(circle(-49.3, 0, 4.4, '#FFC91F', stroke=NAVY, stroke_width=2.2))
    return picture


@piece('bikes/first/body')
def body():
    """Bike body: frame, engine, seat, plastics. Origin: the middle of the body. Axles at -65,45 and 65,45, swing arm
    bearing at -18,30, grips at 26,-66, foot pegs at -8,30. The gradients blue and white are the livery.
    """
    picture = Outlined(-126, -86, 254, 154)
    blue = picture.gradient('blue', (0, '#5AD6FF'), (.35, BLUE), (.75, '#0B7FC9'), (1, DEEP_BLUE))
    white = picture.gradient('white', (0, '#FFFFFF'), (.55, '#EDF3FF'), (1, '#A9BCDC'))
    metal = picture.gradient('metal', (0, STEEL_LIGHT), (.45, STEEL), (1, STEEL_SHADE))
    leather = picture.gradient('leather', (0, '#5F6C97'), (.35, DARK), (1, DARK_SHADE))
    dark = picture.gradient('dark', (0, '#4C587F'), (1, DARK_SHADE))

    picture.tube('frame', 'M27 -34L25 34Q23 46 10 47L-14 46Q-24 44 -23 30L-20 -16L20 -36', 7.5, '#0B7FC9', '#7FE3FF')
    picture.tube('shock', 'M-20 -14L-30 22', 8, '#FF5A4A', '#FFB3A0')
    picture.part('cylinder', 'M-2 14L8 -14L26 -9L20 18Z', metal,
                 stroke('M-4 -8L30 -1M-4 -1L30 6M-4 6L30 13', STEEL_SHADE, 2.6))
    picture.part('crankcase', 'M-21 16Q-22 8 -10 8L10 10Q24 12 25 26Q25 42 10 43L-10 43Q-22 42 -21 30Z', metal,
                 fill('M-22 34Q0 44 28 30V50H-24Z', STEEL_SHADE, opacity=.8))
    picture.group('clutch', circle(6, 27, 11, dark, stroke=NAVY, stroke_width=2.4), circle(6, 27, 6, STEEL),
                  stroke('M-2 22A10 10 0 0 1 6 18', STEEL_LIGHT, 2))
    picture.part('skid-plate', 'M26 34Q30 50 14 53H-16Q-24 52 -24 45Q0 49 12 46Q22 44 26 34Z', white)
    picture.tube('exhaust', 'M22 0Q36 6 32 20Q28 32 18 34', 7.5, STEEL, STEEL_LIGHT)
    picture.part('silencer', 'M-44 -24L-94 -43Q-101 -45 -104 -37Q-106 -29 -99 -27L-48 -8Z', metal,
                 fill('M-88 -48L-96 -22L-112 -28V-52Z', DARK_SHADE),
                 stroke('M-50 -19L-86 -33', '#FFFFFF', 3, opacity=.75))
    picture.part('tail', 'M-30 -38Q-66 -42 -114 -66Q-119 -67 -117 -61Q-104 -42 -78 -32L-38 -22Z', blue,
                 stroke('M-34 -37Q-70 -42 -114 -64', '#B9F1FF', 4))
    picture.part('seat', 'M16 -48Q6 -40 -18 -40Q-52 -41 -76 -52Q-84 -54 -82 -48Q-70 -36 -40 -30L14 -28Z', leather,
                 stroke('M12 -44Q-20 -34 -78 -50', '#8D9BC8', 3, opacity=.9))
    picture.part('side-plate', 'M-14 -30L-66 -34Q-72 -34 -70 -28L-58 -6Q-54 0 -46 0L-24 2Q-18 2 -16 -6Z', white,
                 fill('M-75 -11L-10 -3V10H-75Z', BLUE))
    picture.add(fill('M-49 -28.5H-31L-41 -9H-47.5L-40 -22.6H-49Z', NAVY, id='number'))
    picture.part('shroud',
                 'M22 -54Q34 -52 38 -42L48 -10Q49 -2 42 0L26 4Q20 5 15 -1L-6 -20Q-22 -28 -30 -29Q-14 -38 0 -44'
                 'Q10 -52 22 -54Z', blue,
                 fill('M54 -16L10 -30L-34 -31L-34 -24L6 -18L30 8L54 8Z', DEEP_BLUE, opacity=.55),
                 fill('M40 -38L-12 -31L-4 -21L44 -22Z', '#FFFFFF'),
                 stroke('M-20 -34Q8 -50 22 -51Q32 -49 35 -42', '#C9F5FF', 4))
    picture.tube('bar', 'M26 -46L34 -58L26 -66', 6, DARK, DARK_LIGHT)
    picture.tube('grip', 'M31 -63L20 -69', 8.5, DARK, DARK_LIGHT)
    picture.part('front-plate', 'M34 -66Q44 -66 47 -58L56 -30Q57 -24 51 -23L42 -22Q36 -23 35 -30L30 -58Q30 -65 34 -66Z',
                 white, fill('M30 -34L60 -40V-18H30Z', BLUE))
    picture.part('fender', 'M30 -19Q46 -27 68 -24Q99 -18 116 3Q119 9 111 8Q92 -4 66 -8Q48 -9 36 -6Q28 -9 30 -19Z', blue,
                 stroke('M34 -17Q62 -26 92 -12Q106 -5 114 5', '#B9F1FF', 4))
    return picture


# Rider

@piece('riders/first/head')
def head():
    """Helmet with head. Pivot: the neck at 0,0."""
    picture = Outlined(-40, -72, 104, 84, scale=.84)
    yellow = picture.gradient('yellow', (0, '#FFF3B5'), (.3, '#FFC91F'), (1, '#F08C00'), end=(.35, 1))
    white = picture.gradient('white', (0, '#FFFFFF'), (1, '#A9BCDC'))
    orange = picture.gradient('orange', (0, '#FF9A5C'), (.5, ORANGE), (1, ORANGE_SHADE))
    glass = picture.gradient('glass', (0, '#0E5FB0'), (.5, '#20B9F5'), (1, '#B8F6FF'), end=(1, .4))
    shell = ('M-20 -4Q-34 -12 -35 -34Q-34 -62 -8 -69Q18 -71 29 -54L34 -40L45 -18Q48 -6 36 -2'
             'Q14 4 -4 1Q-14 0 -20 -4Z')
    picture.part('shell', shell, yellow, fill('M-40 -20Q-10 -4 50 -18V10H-40Z', '#F08C00', opacity=.5),
                 fill('M10 -20L50 -26V10H-2Q14 -4 10 -20Z', white),
                 fill('M-14 -76L0 -76Q-12 -44 -38 -30V-42Q-18 -54 -14 -76Z', ORANGE),
                 stroke('M-31 -36Q-29 -54 -16 -62', '#FFFFFF', 4.4, opacity=.95))
    picture.part('strap', 'M-35 -41L6 -43V-30L-35 -26Z', DARK, stroke('M-40 -37.5H6', DARK_LIGHT, 3), inside=True)
    picture.part('goggles', 'M5 -48Q20 -52 34 -47L40 -30Q40 -22 33 -21.5L16 -21.5Q6 -22 4 -32Z', glass,
                 fill('M12 -54L25 -54L15 -18H3Z', '#FFFFFF', opacity=.8),
                 fill('M30 -54L34 -54L25 -18H21Z', '#FFFFFF', opacity=.55), line=4, inside=True)
    picture.part('vent', 'M25 -13.5L42 -17L44 -10L28 -6Z', DARK, inside=True)
    picture.part('peak', 'M-6 -63Q2 -74 18 -74L44 -71L71 -61Q75 -57 69 -54.5L44 -55Q24 -50 4 -54Q-10 -57 -6 -63Z',
                 orange, stroke('M0 -65Q6 -70.5 18 -70.5L43 -67.5L69 -58', '#FFC49A', 3.4))
    return picture


@piece('riders/first/torso')
def torso():
    """Torso, chest to the right. Pivot: the hip at 0,0. Shoulder joint at 1,-46, neck at 4,-58."""
    picture = Outlined(-32, -70, 66, 86)
    orange = picture.gradient('orange', (0, ORANGE_LIGHT), (.3, ORANGE), (1, ORANGE_SHADE), end=(1, .35))
    picture.part('jersey', 'M-13 6Q-17 -8 -19 -26Q-23 -50 -10 -60Q4 -66 16 -60Q27 -50 24 -32Q20 -12 13 6Q0 11 -13 6Z',
                 orange, fill('M14 -66Q20 -30 4 12H30V-66Z', ORANGE_SHADE, opacity=.6),
                 fill('M-30 -38L34 -28V-17L-30 -26Z', '#FFFFFF'),
                 fill('M-30 -4L30 -2V14H-30Z', DARK), stroke('M-15 -28Q-18 -48 -8 -56', '#FFD2B0', 4))
    picture.part('collar', 'M-7 -59Q4 -69 15 -58Q4 -52 -7 -59Z', '#FFFFFF')
    return picture


@piece('riders/first/arm-upper')
def upper_arm():
    """Upper arm. Pivot: the shoulder at 0,0; elbow at 0,30. The far arm is the same sprite, multiplied by 999EBD."""
    picture = Outlined(-18, -18, 36, 64)
    orange = picture.gradient('orange', (0, ORANGE_LIGHT), (.4, ORANGE), (1, ORANGE_SHADE), end=(1, 0))
    picture.part('sleeve', 'M-12 -2Q-11 -13 0 -13Q12 -13 12.5 -1L9 30Q7 38 0 38Q-7 38 -8.5 30Z', orange,
                 fill('M-18 10L18 10V17L-18 17Z', '#FFFFFF'), stroke('M-7 -4Q-6 -8 0 -8.5', '#FFE0C8', 3.4))
    return picture


@piece('riders/first/arm-lower')
def lower_arm():
    """Lower arm with glove. Pivot: the elbow at 0,0; the hand grips at 0,30."""
    picture = Outlined(-18, -16, 38, 66)
    orange = picture.gradient('orange', (0, ORANGE_LIGHT), (.4, ORANGE), (1, ORANGE_SHADE), end=(1, 0))
    picture.part('sleeve', 'M-9 0Q-9 -9 0 -9Q9 -9 9 0L7 22H-7Z', orange)
    picture.part('glove', 'M-8.5 17H8.5L11 26Q14 37 6 41Q-5 44 -11 37Q-13 29 -8.5 17Z',
                 picture.gradient('white', *WHITE, end=(1, 0)),
                 fill('M-14 16H14V21.5H-14Z', DARK), stroke('M-2 32L10 30M-3 37L9 35.6', NAVY, 1.9))
    return picture


@piece('riders/first/thigh')
def thigh():
    """Thigh. Pivot: the hip at 0,0; knee at 0,45."""
    picture = Outlined(-22, -20, 44, 86)
    picture.part('leg', 'M-14 -2Q-13 -15 1 -15Q16 -14 15 2L10.5 44Q9 54 0 54Q-10 54 -10.5 44Z',
                 picture.gradient('cloth', *CLOTH, end=(1, 0)), fill('M6 -18L20 -18V30L13 26Q12 4 6 -18Z', ORANGE),
                 stroke('M-8 0Q-8 -8 -2 -10', '#B7C3F0', 3.4))
    return picture


@piece('riders/first/shin')
def shin():
    """Shin in the shaft of the boot. Pivot: the knee at 0,0; ankle at 0,42."""
    picture = Outlined(-20, -18, 40, 80)
    picture.part('shaft', 'M-10 9H11L9.5 42Q8 50 0 50Q-8 50 -9 42Z', picture.gradient('white', *WHITE, end=(1, 0)),
                 stroke('M-12 20H14M-12 32H14', DARK, 3.6))
    picture.part('knee', 'M-11 -1Q-10 -12 1 -12Q13 -11 12.5 2L10 14Q0 18 -10 13Z',
                 picture.gradient('cloth', *CLOTH, end=(1, 0)),
                 stroke('M-5 -5Q0 -9 6 -6', '#B7C3F0', 3))
    return picture


@piece('riders/first/boot')
def boot():
    """Boot. Pivot: the ankle at 0,0; the sole is at y 15, the peg touches it at 8,15."""
    picture = Outlined(-20, -18, 62, 42)
    picture.part('foot', 'M-10 -4Q-9 -10 0 -10Q9 -10 11 -4L28 1Q34 4 33 11H-10Q-13 4 -10 -4Z',
                 picture.gradient('white', (0, '#FFFFFF'), (.6, '#E2EBFA'), (1, '#93A8CC')),
                 fill('M18 -8L16 14H40V-8Z', DARK), stroke('M-14 1L12 -1', ORANGE, 4))
    picture.part('sole', 'M-12 9H33Q35 16 29 16H-9Q-13 16 -12 9Z', DARK_SHADE)
    return picture


# In other colours

repaint('bikes/first', 'bikes/violet', hues=(185, 215), turn=80)
repaint('riders/first', 'riders/green', hues=(10, 48), turn=125)
