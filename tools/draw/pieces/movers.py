"""What moves under the wheels. What carries a comment "slice" can be made longer."""
import math

from drawing.materials import bolts, paint, star, warning
from drawing.svg import NAVY, Outlined, Picture, circle, fill, piece, polygon, rect, stroke


def deck(picture, width, height, material, end=30):
    """A beam whose upper edge is at y 0, with an iron shoe on each end."""
    half = width / 2
    picture.part('beam', f'M{-half} 0H{half}V{height}H{-half}Z', paint(picture, material),
                 stroke(f'M{-half} 3.4H{half}', '#FFFFFF', 4.4, opacity=.75),
                 rect(-half, height * .62, width, height, NAVY, opacity=.14))
    for side in -1, 1:
        outer, inner = side * half, side * (half - end)
        picture.part(f'shoe{side}', f'M{outer} 0H{inner}L{inner + side * 5} {height}H{outer}Z', paint(picture, 'iron'),
                     stroke(f'M{outer} 3H{inner}', '#AEBBEC', 3.4))
        picture.add(bolts((side * (half - end / 2 + 1), height / 2), radius=min(4, height * .17)))


@piece('race/obstacles/platform')
def platform():
    """Platform that follows a path, 4 x 0.45 units. Origin: middle of its top edge.

    slice: left 80, top 0, right 80, bottom 0
    """
    picture = Outlined(-204, -4, 408, 53)
    picture.part('beam', 'M-200 0H200V30L184 45H-184L-200 30Z', paint(picture, 'navy'),
                 stroke('M-200 22H200', '#FFCB2B', 9), stroke('M-200 4H200', '#FFFFFF', 6, opacity=.8))
    for side in -1, 1:
        picture.part(f'shoe{side}', f'M{side * 200} 0H{side * 140}L{side * 130} 45H{side * 184}L{side * 200} 30Z',
                     paint(picture, 'yellow'), warning(min(side * 200, side * 130), 0, 70, 45, 36),
                     stroke(f'M{side * 200} 3H{side * 136}', '#FFFFFF', 4, opacity=.7))
    return picture


@piece('race/obstacles/gear')
def gear():
    """Gear wheel, radius 0.4 units. Origin: its middle, round which it turns."""
    picture = Outlined(-46, -46, 92, 92)
    corners = []
    for i in range(10):
        corners += [(radius * math.cos((i + part) * math.pi / 5), radius * math.sin((i + part) * math.pi / 5))
                    for radius, part in ((31, .04), (41, .16), (41, .46), (31, .58))]
    picture.part('teeth', polygon(corners), paint(picture, 'steel', end=(1, 1)), stroke('M-24 -12A27 27 0 0 1 -4 -27', '#FFFFFF', 5))
    picture.add(circle(0, 0, 16, '#4E5A85', stroke=NAVY, stroke_width=3), circle(0, 0, 7, '#FFCB2B', stroke=NAVY, stroke_width=2.4))
    return picture


@piece('race/obstacles/path-node')
def path_node():
    """Node of a path, radius 0.18 units. Origin: its middle."""
    picture = Picture(-20, -20, 40, 40)
    picture.add(circle(0, 0, 18, NAVY), circle(0, 0, 13.4, '#4E5A85'), circle(0, 0, 6.4, '#FFCB2B'))
    return picture


# Elevator and spring

@piece('race/obstacles/elevator')
def elevator():
    """Platform of an elevator, 4 x 0.4 units. Origin: middle of its top edge.

    slice: left 90, top 0, right 90, bottom 0
    """
    picture = Outlined(-204, -4, 408, 48)
    picture.part('beam', 'M-200 0H200V24L170 40H-170L-200 24Z', paint(picture, 'teal'),
                 stroke('M-200 4H200', '#FFFFFF', 6, opacity=.85), stroke('M-190 27H190', '#0A5F70', 3.4, opacity=.8))
    for x in -160, 160:     # arrows that say where it goes
        picture.add(fill(f'M{x - 16} 26L{x} 11L{x + 16} 26H{x + 6}V35H{x - 6}V26Z', '#FFFFFF', stroke=NAVY, stroke_width=2.2))
    return picture


@piece('race/obstacles/piston')
def piston():
    """Piston of an elevator, 0.4 x 1.5 units. Origin: its foot. Scale it in y."""
    picture = Picture(-22, -150, 44, 150)
    steel = paint(picture, 'steel', end=(1, 0))
    picture.add(rect(-19, -150, 38, 150, NAVY), rect(-14.6, -150, 29.2, 150, steel), rect(-9, -150, 5, 150, '#FFFFFF', opacity=.8))
    return picture


@piece('race/obstacles/elevator-base')
def elevator_base():
    """Base of an elevator, 1.6 x 0.5 units. Origin: middle of its bottom edge."""
    picture = Outlined(-86, -56, 172, 62)
    picture.part('socket', 'M-30 -50H30V-20H-30Z', paint(picture, 'iron', end=(1, 0)), stroke('M-30 -46H30', '#AEBBEC', 4))
    picture.part('base', 'M-80 0L-70 -24Q-68 -29 -62 -29H62Q68 -29 70 -24L80 0Z', paint(picture, 'yellow'),
                 warning(-80, -14, 160, 14, 30), stroke('M-62 -25H60', '#FFFFFF', 4, opacity=.8))
    return picture


@piece('race/obstacles/spring')
def spring():
    """Plate of a spring, 2.4 x 0.25 units. Origin: middle of its top edge.

    slice: left 40, top 0, right 40, bottom 0
    """
    picture = Outlined(-124, -4, 248, 33)
    picture.part('plate', 'M-112 0H112Q120 0 120 8V17Q120 25 112 25H-112Q-120 25 -120 17V8Q-120 0 -112 0Z',
                 paint(picture, 'red'), stroke('M-112 5H112', '#FFD9C8', 5), rect(-120, 16, 240, 10, NAVY, opacity=.2))
    for x in -96, 96:
        picture.add(fill(f'M{x - 9} 17L{x} 7L{x + 9} 17H{x + 4}L{x} 13L{x - 4} 17Z', '#FFFFFF'))
    return picture


@piece('race/obstacles/spring-coil')
def spring_coil():
    """Coil of a spring, 0.7 x 1.5 units. Origin: its foot. Scale it in y."""
    picture = Outlined(-44, -156, 88, 162)
    for i in range(5):
        y = -9 - i * 27
        picture.tube(f'back{i}', f'M31 {y}L-31 {y - 15}', 8, '#5F6E98', '#7C8AB4')
    for i in range(6):
        y = 3 - i * 27
        picture.tube(f'front{i}', f'M-31 {y + (12 if i else 0)}L31 {y - (12 if i < 5 else 15)}' if i else 'M-31 -3L31 -9',
                     11, '#C3CFE8', '#FFFFFF')
    return picture


@piece('race/obstacles/spring-base')
def spring_base():
    """Base of a spring, 1.6 x 0.25 units. Origin: middle of its bottom edge."""
    picture = Outlined(-86, -30, 172, 36)
    picture.part('base', 'M-80 0L-72 -18Q-70 -25 -62 -25H62Q70 -25 72 -18L80 0Z', paint(picture, 'iron'),
                 stroke('M-62 -20H62', '#AEBBEC', 4))
    return picture


# Bridges and swings

@piece('race/obstacles/bridge-plank')
def bridge_plank():
    """Plank of a bridge, 1 x 0.2 units. Origin: its middle."""
    picture = Outlined(-54, -14, 108, 28)
    picture.part('plank', 'M-47 -10H47Q50 -10 50 -7V7Q50 10 47 10H-47Q-50 10 -50 7V-7Q-50 -10 -47 -10Z', paint(picture, 'plank'),
                 stroke('M-47 -6.8H47', '#FFF2D2', 3.6), stroke('M-34 2.4H8M20 5H40', '#B5652B', 2.2))
    picture.add(bolts((-39, 0), (39, 0), radius=2.8))
    return picture


@piece('race/obstacles/post')
def post():
    """Post at the end of a bridge, 0.35 x 1.8 units. Origin: its foot."""
    picture = Outlined(-26, -186, 52, 196)
    picture.part('post', 'M-17 6V-172Q-17 -180 0 -180Q17 -180 17 -172V6Z', paint(picture, 'wood', end=(1, 0)),
                 stroke('M-10 0V-172', '#FFEFC9', 4.4), fill('M-20 -182H20V-164Q0 -158 -20 -164Z', '#FFF2D2', opacity=.7))
    picture.part('rope', 'M-20 -146Q0 -139 20 -146V-124Q0 -117 -20 -124Z', '#EBC48A',
                 stroke('M-20 -136Q0 -129 20 -136M-20 -128Q0 -121 20 -128', '#A9692F', 2.4))
    return picture


@piece('race/obstacles/launcher')
def launcher():
    """Plate that throws, 4 x 0.3 units. Origin: its hinge at the left end, 0.1 below the top."""
    picture = Outlined(-18, -24, 426, 52)
    picture.part('plate', 'M0 -10H392Q400 -10 400 -2V6Q400 14 392 14L40 20H0Z', paint(picture, 'orange'),
                 stroke('M0 -6H394', '#FFE6CC', 4.6), fill('M0 8H400V22H0Z', NAVY, opacity=.18))
    chevrons = ''.join(f'M{x} -4H{x + 14}L{x + 24} 3L{x + 14} 10H{x}L{x + 10} 3Z' for x in (120, 180, 240, 300))
    picture.add(fill(chevrons, '#FFFFFF'), circle(0, 0, 13, paint(picture, 'steel', end=(1, 1)), stroke=NAVY, stroke_width=4),
                circle(0, 0, 4, NAVY))
    return picture


@piece('race/obstacles/launcher-base')
def launcher_base():
    """Base of a launcher, 1.2 x 0.5 units. Origin: the hinge of the plate, which lies before it."""
    picture = Outlined(-46, -12, 140, 66)
    picture.part('base', 'M-40 48L-14 -2Q0 -12 14 -2L88 48Z', paint(picture, 'iron', end=(.4, 1)), warning(-44, 34, 140, 14, 26, '#FFCB2B'),
                 stroke('M-36 44L-11 0', '#AEBBEC', 4))
    return picture


@piece('race/obstacles/trap-door')
def trap_door():
    """Half of a trap door, 4 x 0.25 units. Origin: its hinge; it reaches to the right. Mirror it for the other half."""
    picture = Outlined(-18, -18, 424, 38)
    picture.part('door', 'M0 -10H400V15H0Z', paint(picture, 'plank'), stroke('M0 -6.6H400', '#FFF2D2', 4),
                 stroke('M96 -10V15M192 -10V15M288 -10V15', '#9C5726', 3.4), rect(0, 8, 400, 8, NAVY, opacity=.16))
    picture.part('edge', 'M352 -10H400V15H352Z', paint(picture, 'red'), warning(352, -10, 48, 25, 24, '#FFFFFF'))
    picture.part('strap', 'M0 -10H74L84 2.5L74 15H0Z', paint(picture, 'iron'), stroke('M0 -6.6H72', '#AEBBEC', 3.4))
    picture.add(bolts((36, 2.5), (62, 2.5)))
    picture.add(circle(0, 2, 13, paint(picture, 'steel', end=(1, 1)), stroke=NAVY, stroke_width=4), circle(0, 2, 4, NAVY))
    return picture


@piece('race/obstacles/hinge')
def hinge():
    """Bolt on which something turns, radius 0.16 units. Origin: its middle."""
    picture = Picture(-18, -18, 36, 36)
    picture.add(circle(0, 0, 16, NAVY), circle(0, 0, 12, paint(picture, 'steel', end=(1, 1))), circle(0, 0, 4, NAVY))
    return picture


@piece('race/obstacles/plank')
def plank():
    """Plank, 4 x 0.2 units. Origin: its middle.

    slice: left 50, top 0, right 50, bottom 0
    """
    picture = Outlined(-204, -14, 408, 28)
    picture.part('plank', 'M-200 -10H200V10H-200Z', paint(picture, 'plank'), stroke('M-200 -6.6H200', '#FFF2D2', 4),
                 stroke('M-200 4.4H200', '#C87A3A', 2.6))
    for side in -1, 1:
        picture.part(f'shoe{side}', f'M{side * 200} -10H{side * 172}V10H{side * 200}Z', paint(picture, 'iron'),
                     stroke(f'M{side * 200} -7H{side * 172}', '#AEBBEC', 3))
        picture.add(bolts((side * 186, 0), radius=3))
    return picture


@piece('race/obstacles/plank-floating')
def floating_plank():
    """Raft on two drums, 4 x 0.3 units. Origin: middle of its top edge."""
    picture = Outlined(-206, -4, 412, 74)
    for x in -118, 118:
        picture.part(f'drum{x}', f'M{x - 56} 18H{x + 56}Q{x + 66} 42 {x + 56} 64H{x - 56}Q{x - 66} 42 {x - 56} 18Z',
                     paint(picture, 'blue'), fill(f'M{x - 24} 10H{x - 10}V70H{x - 24}ZM{x + 10} 10H{x + 24}V70H{x + 10}Z', '#FFFFFF'),
                     stroke(f'M{x - 52} 30H{x + 52}', '#D9F6FF', 4, opacity=.8))
    deck(picture, 400, 28, 'plank', end=24)
    picture.add(stroke('M-120 5V25M-40 5V25M40 5V25M120 5V25', '#9C5726', 3))
    return picture


@piece('race/obstacles/swing')
def swing():
    """Platform that hangs on ropes, 4 x 0.25 units. Origin: middle of its top edge.

    slice: left 50, top 0, right 50, bottom 0
    """
    picture = Outlined(-204, -4, 408, 33)
    deck(picture, 400, 25, 'wood')
    return picture


@piece('race/obstacles/air-bridge')
def air_bridge():
    """Platform of a bridge on two springy ropes, 4 x 0.3 units. Origin: middle of its top edge; the ropes end at its rings,
    -200,14 and 200,14.

    slice: left 70, top 0, right 70, bottom 0
    """
    picture = Outlined(-216, -4, 432, 38)
    for x in -202, 202:
        picture.tube(f'ring{x}', f'M{x - 7} 14A7 7 0 1 1 {x + 7} 14A7 7 0 1 1 {x - 7} 14', 5, '#C3CFE8', '#FFFFFF')
    deck(picture, 392, 28, 'teal', end=40)
    return picture


@piece('race/obstacles/swing-post')
def swing_post():
    """Post of a swing, 0.3 x 5 units, with an arm to the right. Origin: its foot."""
    picture = Outlined(-24, -506, 84, 516)
    steel = paint(picture, 'red', end=(1, 0))
    picture.part('arm', 'M0 -494H54V-478H24L0 -452Z', paint(picture, 'iron'))
    picture.part('post', 'M-12 6V-494Q-12 -500 0 -500Q12 -500 12 -494V6Z', steel, stroke('M-5 0V-494', '#FFD9C8', 4),
                 fill(''.join(f'M-20 {y}L20 {y - 24}V{y - 54}L-20 {y - 30}Z' for y in range(-40, -480, -70)), '#FFFFFF', opacity=.9))
    return picture


# Water wheel

@piece('race/obstacles/wheel-frame')
def wheel_frame():
    """Water wheel without its planks, radius 2 units. Origin: its middle, round which it turns."""
    picture = Outlined(-186, -186, 372, 372)
    ring = ''.join(f'M-{r} 0A{r} {r} 0 1 {way} {r} 0A{r} {r} 0 1 {way} -{r} 0Z' for r, way in ((150, 1), (126, 0)))
    for i in range(4):
        across, down = math.cos(i * math.pi / 4) * 178, math.sin(i * math.pi / 4) * 178
        picture.tube(f'spoke{i}', f'M{-across} {-down}L{across} {down}', 15, '#D98B42', '#FFCF86')
    picture.part('ring', ring, paint(picture, 'wood', end=(1, 1)), stroke('M-143 -20A145 145 0 0 1 -20 -143', '#FFEFC9', 5))
    picture.add(bolts(*((138 * math.cos(i * math.pi / 8), 138 * math.sin(i * math.pi / 8)) for i in range(1, 16, 2)), radius=4.4),
                circle(0, 0, 34, paint(picture, 'iron', end=(1, 1)), stroke=NAVY, stroke_width=5),
                circle(0, 0, 15, '#FFCB2B', stroke=NAVY, stroke_width=3.4))
    return picture


@piece('race/obstacles/wheel-plank')
def wheel_plank():
    """Plank of a water wheel, 1.6 x 0.25 units. Origin: its middle."""
    picture = Outlined(-84, -17, 168, 34)
    picture.part('plank', 'M-80 -12.5H80V12.5H-80Z', paint(picture, 'plank'), stroke('M-80 -8.6H80', '#FFF2D2', 4.4),
                 stroke('M-54 3H10M28 6H64', '#B5652B', 2.6))
    picture.add(bolts((-66, 0), (0, 0), (66, 0), radius=3.4))
    return picture
