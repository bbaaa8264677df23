"""What blows up, and what is left of it."""
import math
import random

from drawing.materials import bolts, paint, star, warning
from drawing.svg import NAVY, Outlined, circle, fill, group, piece, polygon, stroke


@piece('race/obstacles/tnt', 'red', '#FFFFFF')
@piece('race/obstacles/tnt-radial', 'violet', '#FFE067')
def tnt(colour, light):
    """Sticks of dynamite, 1 x 0.9 units. Origin: middle of the bottom edge. The fuse ends at 30,-112."""
    picture = Outlined(-56, -120, 112, 126)
    picture.tube('fuse', 'M0 -86Q2 -112 16 -104Q24 -98 30 -112', 5, '#E8D2B0', '#FFFFFF')
    for x in -34, 0, 34:
        picture.part(f'stick{x}', f'M{x - 16} -84Q{x - 16} -90 {x - 10} -90H{x + 10}Q{x + 16} -90 {x + 16} -84V-6'
                                  f'Q{x + 16} 0 {x + 10} 0H{x - 10}Q{x - 16} 0 {x - 16} -6Z', paint(picture, colour, end=(1, 0)),
                     fill(f'M{x - 20} -92H{x + 20}V-79H{x - 20}Z', '#FFFFFF', opacity=.35),
                     stroke(f'M{x - 9} -76V-6', '#FFFFFF', 4, opacity=.55))
    picture.part('band', 'M-53 -62H53V-26H-53Z', '#2B345C', stroke('M-53 -59H53', '#8492C2', 4))
    letters = 'M-33 -55H-11V-48H-18V-33H-26V-48H-33ZM-8 -33V-55H-1L8 -44V-55H15.6V-33H9L-.4 -44.6V-33ZM18 -55H40V-48H33V-33H25V-48H18Z'
    picture.add(fill(letters, light, transform='translate(-3.5,0)'))
    return picture


@piece('race/obstacles/crate-explosive')
def explosive_crate():
    """Crate of explosives, 1 x 1 unit. Origin: middle of its bottom edge."""
    picture = Outlined(-56, -106, 112, 112)
    wood = paint(picture, 'red', end=(1, 1))
    picture.part('box', 'M-50 -100H50V0H-50Z', '#8E1B35', fill('M-50 -84H50V-72H-50Z', '#4A0E26', opacity=.5),
                 stroke('M-17 -100V0M17 -100V0', '#6A122C', 3))
    picture.part('top', 'M-50 -100H50V-82H-50Z', wood, stroke('M-50 -97H50', '#FFD9C8', 5), inside=True)
    picture.part('bottom', 'M-50 -18H50V0H-50Z', wood, stroke('M-50 -15H50', '#FFB49C', 3), inside=True)
    picture.part('left', 'M-50 -100H-33V0H-50Z', wood, stroke('M-47 -98V0', '#FFD9C8', 4), inside=True)
    picture.part('right', 'M33 -100H50V0H33Z', '#D32C38', stroke('M47 -100V0', '#8E1B35', 6), inside=True)
    picture.part('sign', 'M0 -86L36 -50L0 -14L-36 -50Z', paint(picture, 'yellow', end=(1, 1)), inside=True)
    picture.add(fill(star(0, -50, 24, 12, 8), NAVY), fill(star(0, -50, 13, 6, 8, .2), '#FF7A32'),
                bolts(*((x, y) for x in (-41.5, 41.5) for y in (-91, -9))))
    return picture


# Bombs

@piece('race/obstacles/bomb-plank')
def bomb_plank():
    """Plank over kegs of powder, 2.6 x 0.2 units. Origin: middle of its top edge; lay it flush with the road."""
    picture = Outlined(-136, -6, 272, 62)
    for x in -78, 0, 78:
        picture.part(f'keg{x}', f'M{x - 29} 14Q{x - 36} 30 {x - 29} 50H{x + 29}Q{x + 36} 30 {x + 29} 14Z',
                     paint(picture, 'red', end=(1, 0)), stroke(f'M{x - 22} 22Q{x - 26} 32 {x - 22} 42', '#FFD0C0', 4),
                     fill(f'M{x - 40} 18H{x + 40}V24H{x - 40}ZM{x - 40} 42H{x + 40}V48H{x - 40}Z', NAVY, opacity=.75))
        picture.add(fill(star(x, 33, 9, 4.4, 8), '#FFCB2B'))
    picture.part('plank', 'M-130 0H130V20H-130Z', paint(picture, 'yellow'), warning(-130, 0, 260, 20, 40),
                 stroke('M-130 2.6H130', '#FFFFFF', 3.6, opacity=.7))
    return picture


@piece('race/obstacles/bomb-plank-1', 'M-33 -10H27L19 -3L31 3L24 10H-33Z')
@piece('race/obstacles/bomb-plank-2', 'M-26 -10H30L23 -2L33 10H-20L-28 2Z')
@piece('race/obstacles/bomb-plank-3', 'M-31 -10H24L33 0L26 10H-24L-33 1L-25 -4Z')
@piece('race/obstacles/bomb-plank-4', 'M-24 -10H33V10H-30L-20 4L-32 -3Z')
def bomb_plank_part(outline):
    """Piece of a broken bomb plank. Origin: its middle."""
    picture = Outlined(-40, -16, 80, 32)
    picture.part('plank', outline, paint(picture, 'yellow'), warning(-40, -10, 80, 20, 40),
                 stroke('M-40 -7.4H40', '#FFFFFF', 3.6, opacity=.7))
    return picture


@piece('race/obstacles/bomb', 'navy', True)
@piece('race/obstacles/bomb-fake', 'stone', False)
def bomb(colour, live):
    """Round bomb, radius 0.5 units with its horns. Origin: its middle."""
    picture = Outlined(-58, -58, 116, 116)
    horn = paint(picture, 'red' if live else 'steel')
    for i in range(8):
        angle = i * math.pi / 4 + .39
        x, y = math.cos(angle), math.sin(angle)
        picture.part(f'horn{i}', polygon([(x * 34 - y * 10, y * 34 + x * 10), (x * 53 - y * 2, y * 53 + x * 2),
                                          (x * 53 + y * 2, y * 53 - x * 2), (x * 34 + y * 10, y * 34 - x * 10)]), horn)
    ball = 'M-39 0A39 39 0 1 1 39 0A39 39 0 1 1 -39 0Z'
    picture.part('ball', ball, paint(picture, colour, end=(1, 1)),
                 fill('M-50 -5Q0 12 50 -5V7Q0 24 -50 7Z', NAVY, opacity=.45),
                 stroke('M-28 -12Q-24 -25 -10 -30', '#FFFFFF', 6, opacity=.9))
    if live:
        picture.add(circle(0, 5, 14, NAVY), circle(0, 5, 10.4, '#FF4B3A'), circle(-3, 2, 3.8, '#FFC9B8'))
    else:       # nobody need fear this one
        picture.add(stroke('M-16 -6l9 9m0 -9l-9 9M7 -6l9 9m0 -9l-9 9M-10 19Q0 11 10 19', NAVY, 4.4))
    return picture


# Pieces

@piece('race/obstacles/wood-shard-1', 'M-36 -8L26 -10L38 -4L24 0L36 6L-30 9L-24 2Z')
@piece('race/obstacles/wood-shard-2', 'M-24 -12L16 -10L12 -2L26 4L20 12L-18 11L-27 4L-17 -1Z')
@piece('race/obstacles/wood-shard-3', 'M-28 -4L-6 -9L30 -7L20 -1L28 7L-16 8Z')
@piece('race/obstacles/wood-shard-4', 'M-13 -12L12 -9L17 2L6 5L9 13L-14 9Z')
def wood_shard(outline):
    """Splinter of a crate. Origin: its middle."""
    picture = Outlined(-42, -18, 84, 36)
    picture.part('wood', outline, paint(picture, 'wood'), stroke('M-40 -6L40 -6', '#FFEFC9', 3.4),
                 stroke('M-40 3L40 4', '#A9592A', 2))
    return picture


@piece('race/obstacles/barrel-shard-1', 'M-22 -20Q0 -28 22 -22L16 -6L24 4L6 12L-4 4L-18 10Z')
@piece('race/obstacles/barrel-shard-2', 'M-24 -8L-8 -14L4 -8L24 -14Q27 4 20 20Q2 22 -14 17Z')
@piece('race/obstacles/barrel-shard-3', 'M-14 -18L10 -14L16 2L6 16L-4 8L-16 10Z')
@piece('race/obstacles/barrel-shard-4', 'M-30 0Q0 -13 30 0Q0 13 -30 0Z')
def barrel_shard(outline):
    """Piece of a barrel. Origin: its middle."""
    picture = Outlined(-36, -32, 72, 60)
    picture.part('tin', outline, paint(picture, 'red', end=(1, 1)), fill('M-40 3Q0 10 40 3V14Q0 20 -40 14Z', '#FFCB2B'),
                 stroke('M-16 -30V30', '#FFD0C0', 4, opacity=.8))
    return picture


@piece('race/obstacles/rock-shard-1', 1, 25)
@piece('race/obstacles/rock-shard-2', 4, 20)
@piece('race/obstacles/rock-shard-3', 7, 14)
def rock_shard(seed, size):
    """Piece of rock. Origin: its middle."""
    dice = random.Random(seed)
    picture = Outlined(-34, -34, 68, 68)
    corners = [(size * dice.uniform(.8, 1.1) * math.cos(i * 1.05), size * dice.uniform(.7, 1) * math.sin(i * 1.05))
               for i in range(6)]
    picture.part('stone', polygon(corners), paint(picture, 'stone', end=(1, 1)),
                 fill(f'M{size * .2} {-size * 2}L{size * .3} 0L0 {size * 2}H{size * 2}V{-size * 2}Z', '#75678F', opacity=.55))
    return picture
