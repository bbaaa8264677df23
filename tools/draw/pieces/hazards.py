"""What kills, or stands in the way."""
import math
import random

from drawing.materials import bolts, paint, star, warning
from drawing.svg import NAVY, Outlined, Picture, circle, fill, group, piece, polygon, polyline, rect, stroke


# Laser

@piece('race/obstacles/laser-emitter')
def laser_emitter():
    """Emitter of a laser, 0.7 x 0.5 units. Origin: its lens, which looks down. Turn the lower one by 180 degrees."""
    picture = Outlined(-42, -58, 84, 68)
    picture.part('arm', 'M-12 -52H12V-34H-12Z', paint(picture, 'steel', end=(1, 0)))
    picture.part('housing', 'M-35 -40Q-35 -46 -29 -46H29Q35 -46 35 -40V-22L20 -8H-20L-35 -22Z',
                 paint(picture, 'navy', end=(.3, 1)), warning(-40, -34, 80, 10, 18, '#FFCB2B'),
                 stroke('M-30 -42H28', '#AEBBEC', 4))
    picture.part('lens', 'M-15 -10H15L10 4H-10Z', paint(picture, 'red', end=(1, 1)), stroke('M-9 -6L-7 1', '#FFFFFF', 4))
    return picture


@piece('race/obstacles/laser-glow')
def laser_glow():
    """Glow at the end of a laser, 1 unit across. Draw it additively. Origin: its middle."""
    picture = Picture(-50, -50, 100, 100)
    picture.add(circle(0, 0, 50, picture.radial('glow', (0, '#FFFFFF'), (.16, '#FFC2C2', .95), (.36, '#FF3A55', .6),
                                                (1, '#FF2040', 0))))
    return picture


# Blades

@piece('race/obstacles/saw')
def saw():
    """Saw blade, radius 0.8 units. Origin: its middle, round which it turns."""
    picture = Outlined(-86, -86, 172, 172)
    steel = paint(picture, 'steel', end=(1, 1))
    teeth = ''
    for i in range(14):
        a, b, c = (2 * math.pi * (i + part) / 14 for part in (0, .34, 1))
        teeth += (f'{"L" if i else "M"}{62 * math.cos(a)} {62 * math.sin(a)}L{80 * math.cos(b)} {80 * math.sin(b)}'
                  f'Q{67 * math.cos(b + .1)} {67 * math.sin(b + .1)} {62 * math.cos(c)} {62 * math.sin(c)}')
    picture.part('blade', teeth + 'Z', steel, stroke('M-52 -22A56 56 0 0 1 -14 -54', '#FFFFFF', 8))
    slots = ''.join(f'M{34 * math.cos(a)} {34 * math.sin(a)}L{49 * math.cos(a + .22)} {49 * math.sin(a + .22)}'
                    for a in (i * math.pi / 3 for i in range(6)))
    picture.add(stroke(slots, NAVY, 7), circle(0, 0, 25, paint(picture, 'red', end=(1, 1)), stroke=NAVY, stroke_width=3),
                circle(0, 0, 11, '#FFFFFF', stroke=NAVY, stroke_width=3), circle(0, 0, 3.6, NAVY))
    return picture


@piece('race/obstacles/saw-slot')
def saw_slot():
    """Slot in the road that a saw comes out of, 1.9 x 1 units. Origin: its middle. Lay it flat."""
    picture = Picture(-100, -55, 200, 110)
    picture.add(rect(-95, -50, 190, 100, NAVY, rx=34), rect(-89, -44, 178, 88, '#8D97C4', rx=28),
                rect(-89, -44, 178, 22, '#D6DCF6', rx=11), rect(-80, -32, 160, 64, '#0E1022', rx=20))
    return picture


@piece('race/obstacles/saw-mount')
def saw_mount():
    """Arm that holds a saw, to the ground 1.5 units below. Origin: middle of the saw, which lies before it."""
    picture = Outlined(-46, -22, 92, 180)
    picture.part('arm', 'M-13 0A13 13 0 0 1 13 0L19 130H-19Z', paint(picture, 'iron', end=(1, 0)),
                 stroke('M-7 0L-11 130', '#AEBBEC', 4, opacity=.7))
    picture.part('foot', 'M-40 150L-32 124Q-31 120 -27 120H27Q31 120 32 124L40 150Z', paint(picture, 'yellow'),
                 warning(-40, 132, 80, 20, 26), stroke('M-28 123H28', '#FFFFFF', 4, opacity=.8))
    return picture


@piece('race/obstacles/axe')
def axe():
    """Axe on an arm of 3.4 units that hangs down. Origin: its pivot."""
    picture = Outlined(-96, -16, 192, 392)
    picture.part('arm', 'M-9 0H9V300H-9Z', paint(picture, 'iron', end=(1, 0)), stroke('M-4 0V300', '#AEBBEC', 4, opacity=.7))
    steel = paint(picture, 'steel', end=(1, 1))
    picture.part('blade', 'M-22 262Q-52 262 -76 238Q-100 300 -72 356Q-48 326 -20 324H20Q48 326 72 356Q100 300 76 238'
                          'Q52 262 22 262Z', steel,
                 stroke('M-70 232Q-94 300 -68 362M70 232Q94 300 68 362', '#FFFFFF', 18),
                 fill('M-40 262L40 262L22 274H-22Z', '#FFFFFF', opacity=.5))
    picture.part('head', 'M-24 254Q-24 248 -18 248H18Q24 248 24 254V332Q24 338 18 338H-18Q-24 338 -24 332Z',
                 paint(picture, 'red', end=(1, 1)), stroke('M-18 254V330', '#FFD0C0', 5, opacity=.8))
    picture.add(bolts((0, 264), (0, 322), radius=5), fill(star(0, 293, 14, 6.4), '#FFE067'))
    return picture


@piece('race/obstacles/axe-mount')
def axe_mount():
    """What an axe hangs on, 0.8 units across. Origin: the pivot. Lies before the arm."""
    picture = Outlined(-46, -50, 92, 82)
    picture.part('plate', 'M-40 -44H40V-30L20 18Q0 34 -20 18L-40 -30Z', paint(picture, 'yellow', end=(.4, 1)),
                 warning(-40, -44, 80, 16, 26), stroke('M-34 -26L-17 14', '#FFFFFF', 4, opacity=.8))
    picture.add(circle(0, 0, 13, paint(picture, 'steel', end=(1, 1)), stroke=NAVY, stroke_width=3), circle(0, 0, 4.4, NAVY))
    return picture


# Fire

@piece('race/obstacles/flame-pod')
def flame_pod():
    """Burner, 0.9 x 0.5 units. Origin: middle of its bottom edge; the flame leaves at 0,-50."""
    picture = Outlined(-52, -58, 104, 64)
    picture.part('mouth', 'M-27 -50H27L22 -26H-22Z', paint(picture, 'iron', end=(1, 0)),
                 fill('M-30 -52H30V-44H-30Z', '#FF9A3C'))
    picture.part('base', 'M-45 0L-38 -26Q-36 -32 -30 -32H30Q36 -32 38 -26L45 0Z', paint(picture, 'red', end=(.3, 1)),
                 warning(-46, -14, 92, 14, 24), stroke('M-32 -28H30', '#FFD9C8', 4))
    picture.add(bolts((-26, -20), (26, -20)))
    return picture


# Stone

@piece('race/obstacles/rock-block')
def rock_block():
    """Crusher, 2 x 2 units. Origin: its middle."""
    picture = Outlined(-106, -106, 212, 212)
    stone = paint(picture, 'stone', end=(1, 1))
    picture.part('block', 'M-92 -100H92L100 -88V66L92 76H-92L-100 66V-88Z', stone,
                 fill('M56 -110L66 -40L52 10L64 90H110V-110Z', '#75678F', opacity=.55),
                 stroke('M-93 62V-86L-88 -93H60', '#FFFFFF', 8, opacity=.8),
                 stroke('M-62 -100L-50 -70L-66 -52M30 76L40 50L26 34M92 -30L70 -22', '#5A4C78', 5))
    teeth = ''.join(f'M{x - 25} 72L{x} 100L{x + 25} 72Z' for x in (-75, -25, 25, 75))
    picture.part('teeth', teeth, paint(picture, 'steel'))
    picture.part('rim', 'M-100 58H100V78H-100Z', paint(picture, 'iron'), stroke('M-100 62H100', '#AEBBEC', 3.6))
    # A grim face says what it does.
    brows = 'M-58 -44L-14 -26V-12L-58 -22ZM58 -44L14 -26V-12L58 -22Z'
    picture.add(fill(brows, NAVY), fill('M-48 -20L-18 -10Q-22 8 -36 6Q-48 2 -48 -20ZM48 -20L18 -10Q22 8 36 6Q48 2 48 -20Z',
                                        '#FFCB2B', stroke=NAVY, stroke_width=4),
                circle(-30, -5, 4.6, NAVY), circle(30, -5, 4.6, NAVY), stroke('M-34 38Q0 18 34 38', NAVY, 7))
    return picture


@piece('race/obstacles/boulder')
def boulder():
    """Boulder that rolls, radius 0.7 units. Origin: its middle."""
    dice = random.Random(5)
    picture = Outlined(-78, -78, 156, 156)
    corners = [(71 * math.cos(i * math.pi / 7) * dice.uniform(.96, 1.02), 71 * math.sin(i * math.pi / 7) * dice.uniform(.96, 1.02))
               for i in range(14)]
    picture.part('stone', polygon(corners), '#B3A6C4', fill('M-80 -80H40L-6 -34L-42 -20L-56 30L-80 60Z', '#DDD2E6'),
                 fill('M80 -60L44 -6L50 34L8 52L-10 80H80Z', '#8A7BA4'),
                 fill('M-6 -34L-42 -20L-30 22L14 20L30 -14Z', '#C6BAD4'), stroke('M-58 -8Q-52 -38 -26 -54', '#FFFFFF', 7),
                 stroke('M14 20L8 52M30 -14L52 -18M-30 22L-40 40', '#5A4C78', 4.4))
    return picture


@piece('race/obstacles/ball')
def ball():
    """Ball that bounces, radius 0.5 units. Origin: its middle."""
    picture = Outlined(-56, -56, 112, 112)
    disc = 'M-50 0A50 50 0 1 1 50 0A50 50 0 1 1 -50 0Z'
    sectors = [polygon([(0, 0), *((80 * math.cos(a), 80 * math.sin(a)) for a in (i * math.pi / 3, i * math.pi / 3 + .52, i * math.pi / 3 + 1.05))])
               for i in range(6)]
    picture.part('ball', disc, '#FFFFFF', *(fill(sector, colour) for sector, colour in zip(sectors[::2], ('#FF4B3A', '#FFCB2B', '#18B4F2'))),
                 fill('M-60 20Q0 60 60 -10V60H-60Z', NAVY, opacity=.18), stroke('M-38 -14A41 41 0 0 1 -12 -39', '#FFFFFF', 6))
    picture.add(circle(0, 0, 9, '#FFFFFF', stroke=NAVY, stroke_width=2.6))
    return picture


# Glass and ice

@piece('race/obstacles/glass')
def glass():
    """Pane of ice, 0.3 x 3 units. Origin: middle of its bottom edge."""
    picture = Outlined(-21, -306, 42, 312)
    ice = picture.gradient('ice', (0, '#F2FDFF', .92), (.5, '#9BDDFB', .86), (1, '#57A9E6', .92), end=(1, 0))
    picture.part('pane', 'M-15 0V-294L-6 -300L4 -292L15 -298V0Z', '#D9F4FF', fill('M-20 -310H20V10H-20Z', ice),
                 fill('M-20 -240L20 -276V-246L-20 -210ZM-20 -120L20 -156V-146L-20 -110Z', '#FFFFFF', opacity=.75),
                 stroke('M-6 -70L4 -52L-4 -36M6 -200L-3 -186', '#FFFFFF', 3), stroke('M-9.6 -4V-290', '#FFFFFF', 4))
    picture.part('snow', 'M-17 2Q-18 -16 -6 -14Q4 -22 10 -13Q18 -14 17 2Z', '#FFFFFF', fill('M-2 4Q4 -10 20 -10V6Z', '#C9DDF6'))
    return picture


@piece('race/obstacles/glass-2')
def window():
    """Pane of glass in a frame, 0.3 x 3 units. Origin: middle of its bottom edge."""
    picture = Outlined(-21, -306, 42, 312)
    pane = picture.gradient('pane', (0, '#C8FFF4', .9), (.5, '#5FDCD8', .82), (1, '#1C9CB4', .9), end=(1, 0))
    picture.part('pane', 'M-11 -10V-290H11V-10Z', '#E6FFFA', fill('M-20 -310H20V10H-20Z', pane),
                 fill('M-20 -210L20 -250V-215L-20 -175ZM-20 -150L20 -190V-180L-20 -140Z', '#FFFFFF', opacity=.8))
    for y, end in (-300, 1), (0, -1):
        picture.part(f'frame{y}', f'M-15 {y}H15V{y + 24 * end}H-15Z', paint(picture, 'yellow', end=(1, 0)),
                     warning(-15, min(y, y + 24 * end), 30, 24, 26))
    return picture


@piece('race/obstacles/glass-shard-1', 'M-12 -30L14 -18L8 26Z')
@piece('race/obstacles/glass-shard-2', 'M-22 -12L20 -16L6 14L-8 8Z')
@piece('race/obstacles/glass-shard-3', 'M-14 -14L14 -4L-6 18Z')
@piece('race/obstacles/glass-shard-4', 'M-9 -9L10 -6L2 11Z')
def glass_shard(outline):
    """Splinter of glass or ice. Origin: its middle."""
    picture = Outlined(-28, -36, 56, 68, outline=1.6, line=1.6)
    picture.part('glass', outline, paint(picture, 'ice', end=(1, 1)), fill('M-30 6L30 -24V-14L-30 16Z', '#FFFFFF', opacity=.9))
    return picture


@piece('race/obstacles/ice-floe')
def ice_floe():
    """Thin ice, 5 x 0.35 units. Origin: middle of its top edge.

    slice: left 60, top 0, right 60, bottom 0
    """
    picture = Outlined(-254, -4, 508, 44)
    picture.part('ice', 'M-250 0H250L242 20L226 24L218 33L190 28H-196L-214 35L-228 25L-243 21Z', paint(picture, 'ice'),
                 fill('M-250 0H250V9H-250Z', '#FFFFFF'), fill('M-206 9L-222 40H-210L-196 9ZM212 9L202 40H208L220 9Z', '#FFFFFF', opacity=.7))
    return picture
