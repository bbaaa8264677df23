"""Signs, small life and zones along the road."""
import math
import random

from drawing.materials import paint, star
from drawing.shapes import scallops
from drawing.svg import (NAVY, Outlined, Picture, circle, clip, ellipse, fill, group, piece, polygon, rect, smooth, stroke)


# Signs

def snail():
    return (fill('M-40 20Q-24 6 -8 14H20Q30 10 30 -8L26 -22L32 -10L38 -22L36 -6Q40 22 20 26H-30Q-38 26 -40 20Z', NAVY)
            + circle(-2, -2, 20, NAVY) + stroke('M10 2A12 12 0 1 1 -4 -12A9 9 0 0 1 2 3A5 5 0 0 1 -5 -1', '#FFCB2B', 4))


def bolt():
    return ''.join(fill(f'M{x} -26L{x + 28} 0L{x} 26V10L{x + 11} 0L{x} -10Z', '#FFFFFF') for x in (-38, -13, 12))


def skull():
    return (fill('M-27 -6A27 25 0 0 1 27 -6Q27 8 16 12V23H-16V12Q-27 8 -27 -6Z', NAVY)
            + fill('M-18 -4A7 7 0 1 0 -4 -4A7 7 0 1 0 -18 -4ZM4 -4A7 7 0 1 0 18 -4A7 7 0 1 0 4 -4ZM0 3L4 11H-4Z', '#FFCB2B')
            + stroke('M-6 16V22M0 16V22M6 16V22', '#FFCB2B', 2.8))


@piece('race/obstacles/sign-slow', 'yellow', snail, 'M0 -60L60 0L0 60L-60 0Z')
@piece('race/obstacles/sign-fast', 'teal', bolt, 'M-58 -38H58V38H-58Z')
@piece('race/obstacles/sign-danger', 'yellow', skull, 'M0 -66L64 46H-64Z')
def sign(colour, icon, plate):
    """Sign by the road, 2.2 units high. Origin: its foot."""
    picture = Outlined(-76, -232, 152, 242)
    picture.part('post', 'M-7 4V-150H7V4Z', paint(picture, 'steel', end=(1, 0)))
    picture.part('foot', 'M-24 4L-17 -9H17L24 4Z', paint(picture, 'iron'))
    picture.silhouette.append(f'<path d="{plate}" transform="translate(0,-154)" stroke-width="18"/>')
    corners = {'stroke_linejoin': 'round'}
    picture.add(group('plate', fill(plate, NAVY, stroke=NAVY, stroke_width=13, **corners),
                      fill(plate, '#FFFFFF', stroke='#FFFFFF', stroke_width=8, **corners),
                      fill(plate, paint(picture, colour, end=(1, 1))), icon(), transform='translate(0,-154)'))
    return picture


# Life

@piece('race/obstacles/bird-sits', 'sits')
@piece('race/obstacles/bird-wing-up', 'up')
@piece('race/obstacles/bird-wing-down', 'down')
def bird(pose):
    """Bird, 0.7 units long, that sits or beats its wings. Looks to the right. Origin: middle of its body.

    No outline: it isn't for the taking.
    """
    picture = Outlined(-46, -46, 92, 84, outline=0, line=0)
    blue = paint(picture, 'teal', end=(.3, 1))
    picture.part('tail', 'M-14 -3L-42 -10L-36 0L-40 8L-12 8Z', '#0C93A0')
    if pose == 'sits':
        picture.add(stroke('M-2 14V24M6 14V24', NAVY, 4))
    picture.part('body', 'M-22 2Q-18 -14 2 -13Q6 -26 18 -26Q30 -25 30 -13Q30 2 20 10Q4 20 -12 13Q-20 10 -22 2Z', blue,
                 fill('M-22 8Q6 12 32 -4V24H-22Z', '#FFF3CF'), stroke('M8 -18Q12 -22 18 -22', '#FFFFFF', 3))
    picture.part('beak', 'M28 -18L42 -12L28 -8Z', '#FFA51F')
    picture.add(circle(20, -15, 4.4, '#FFFFFF'), circle(21, -15, 2.8, NAVY))
    wings = {'sits': 'M-28 4Q-16 -10 6 -6Q6 8 -8 9Q-18 10 -28 4Z', 'up': 'M8 -4Q2 -34 -22 -44Q-26 -18 -12 0Z',
             'down': 'M8 -4Q4 22 -16 34Q-28 14 -14 -4Z'}
    picture.part('wing', wings[pose], paint(picture, 'blue', end=(1, 1)))
    return picture


@piece('race/obstacles/puddle')
def puddle():
    """Puddle, 2 x 0.3 units, seen from above. Origin: middle of its bottom edge."""
    picture = Picture(-104, -36, 208, 40)
    edge = 'M-98 -12Q-94 -26 -60 -27Q-30 -35 4 -30Q44 -34 66 -26Q100 -22 98 -10Q88 1 48 -1Q10 5 -30 0Q-84 2 -98 -12Z'
    picture.add(fill(edge, '#8A5A44', opacity=.35, transform='translate(0,2.5)'),
                fill(edge, picture.gradient('water', (0, '#D5FBFF'), (.5, '#6FD6EA'), (1, '#2FA4CE'))),
                stroke('M-62 -19H-22M-10 -22H4M24 -10H62', '#FFFFFF', 3.4, opacity=.9))
    return picture


@piece('race/obstacles/leaf-pile', '#C9541E', ('#FFB92E', '#FF7A32', '#E6452E', '#FFD75A', '#D9661E'))
@piece('race/obstacles/petal-pile', '#E884A4', ('#FFD3DF', '#FFB0C6', '#F78FAE', '#FFE9EF', '#F4A0BA'))
def leaf_pile(ground, tones):
    """Pile of leaves or petals, 1.6 x 0.5 units. Origin: middle of its bottom edge."""
    dice = random.Random(3)
    picture = Outlined(-90, -62, 180, 70, outline=2)
    picture.part('heap', 'M-80 2Q-70 -22 -46 -28Q-24 -50 2 -48Q28 -50 44 -30Q72 -22 80 2Z', ground)
    for i in range(34):
        x = dice.uniform(-66, 66)
        y = -dice.random() * 44 * (1 - (x / 80) ** 2) - 2
        angle, size = dice.uniform(0, 360), dice.uniform(.8, 1.15)
        picture.add(fill('M-13 0Q-4 -9 12 0Q-4 9 -13 0Z', dice.choice(tones),
                         transform=f'translate({x:.0f},{y:.0f}) rotate({angle:.0f}) scale({size:.2f})'))
    return picture


@piece('race/obstacles/snow-pile')
def snow_pile():
    """Pile of snow, 1.6 x 0.5 units. Origin: middle of its bottom edge."""
    picture = Outlined(-90, -62, 180, 70, outline=2)
    heap = 'M-82 2Q-80 -14 -62 -16Q-56 -36 -34 -32Q-20 -56 6 -48Q26 -52 34 -34Q58 -38 62 -16Q80 -14 82 2Z'
    picture.part('heap', heap, '#FFFFFF', fill(heap, '#C3DAF6', transform='translate(16,18)'))
    return picture


# Light

@piece('race/obstacles/spotlight')
def spotlight():
    """Spotlight, 0.9 x 1.1 units, that shines up. Origin: its foot; its beam begins at 0,-84."""
    picture = Outlined(-50, -112, 100, 120)
    picture.part('fork', 'M-40 -52H-30V-16H30V-52H40V-6H6V4H-6V-6H-40Z', paint(picture, 'iron', end=(1, 0)))
    picture.part('lamp', 'M-30 -92H30L24 -40Q18 -28 0 -28Q-18 -28 -24 -40Z', paint(picture, 'navy', end=(1, 0)),
                 stroke('M-20 -88L-15 -42', '#AEBBEC', 5))
    picture.part('glass', 'M-30 -92Q0 -108 30 -92Q0 -78 -30 -92Z', '#FFF6C4')
    return picture


@piece('race/obstacles/spotlight-beam')
def spotlight_beam():
    """Beam of a spotlight, 7 units long upwards from its origin. Draw it additively and tint it."""
    picture = Picture(-130, -700, 260, 704)
    light = picture.gradient('light', (0, '#FFFFFF', 0), (.5, '#FFFFFF', .22), (1, '#FFFFFF', .7))
    picture.add(fill('M-24 0L-130 -700H130L24 0Z', light), fill('M-12 0L-66 -700H66L12 0Z', light, opacity=.6))
    return picture


# Zones: an emblem says what the air does there.

def nitro():
    return (fill('M-12 -18Q-12 -25 -5 -25H5Q12 -25 12 -18V22Q12 27 7 27H-7Q-12 27 -12 22Z', '#FFFFFF')
            + fill('M3 -10L-6 5H-1L-3 17L7 1H2Z', '#3C4878') + rect(-5, -33, 10, 7, '#FFFFFF'))


def feather():
    return (stroke('M-18 24Q-6 -2 20 -24', '#FFFFFF', 4.6)
            + fill('M-10 10Q-20 -14 2 -26Q16 -32 26 -28Q28 -8 16 4Q4 14 -10 10Z', '#FFFFFF'))


def clock():
    return (circle(0, 2, 24, '#FFFFFF') + rect(-6, -30, 12, 8, '#FFFFFF') + stroke('M0 -12V2L10 9', '#3C4878', 6))


def gust():
    return stroke('M-28 -8H8Q20 -8 20 -17Q20 -25 12 -25Q6 -25 5 -20M-28 4H20Q30 4 30 13Q30 21 22 21M-20 16H4', '#FFFFFF', 6)


@piece('race/obstacles/zone-anti-nitro', 'red', nitro, True)
@piece('race/obstacles/zone-gravity', 'violet', feather, False)
@piece('race/obstacles/zone-time', 'blue', clock, False)
@piece('race/obstacles/zone-wind', 'teal', gust, False)
def zone(colour, icon, forbids):
    """Emblem of a zone, 1 x 1 unit. Origin: its middle."""
    picture = Outlined(-54, -54, 108, 108)
    picture.part('disc', 'M-48 0A48 48 0 1 1 48 0A48 48 0 1 1 -48 0Z', paint(picture, colour, end=(1, 1)),
                 stroke('M-40 -8A41 41 0 0 1 -10 -40', '#FFFFFF', 5))
    picture.add(icon())
    if forbids:
        picture.add(stroke('M-31 -31L31 31', NAVY, 15), stroke('M-31 -31L31 31', '#FFFFFF', 8))
    return picture
