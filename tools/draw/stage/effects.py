"""Things, coins and dust, each with the light and shadow that belong to it."""
import math
import random


def draw_thing(stage, piece, x, z=0, up=0, size=1, shadow=.6, **more):
    """Something that stands on the ground, or `up` units above it. Shadow is how far the dark under it reaches."""
    location = stage.location
    _, _, width, height = stage.box(piece)
    if not up:
        stage.shadow(x + .12, z, shadow * size)
    if z > 2:
        stage.long_shadow(x, z, location.shadows * size * (width + height) / 200)
    stage.sprite(piece, x, stage.ground(x) - .03 + up, z, size=size, **more)
    if piece in location.lamps:
        right, down, radius, colour, strength = location.lamps[piece]
        stage.sprite('race/common/glow', x + right / 100, stage.ground(x) - down / 100, z - .05, size=radius, colour=colour,
                     opacity=strength, adds_light=1)


def draw_coin(stage, x, y, width):
    """Width is how much of its face a spinning coin shows, from 0 to 1. One that shows it all glints."""
    stage.sprite('race/common/glow', x, y, .02, size=.75, colour='#FFBF40', opacity=.35, adds_light=1)
    stage.sprite('race/common/coin', x, y, width=width)
    if width == 1:
        stage.sprite('race/common/glint', x - .2, y + .22, -.02, turn=12, size=.62, adds_light=1)


def draw_dust(stage, start, length, size=1):
    """A plume that trails to the left: puffs that swell, rise, then shrink and fade."""
    dice = random.Random(5)
    count = round(length * 5.7)
    for i in range(count):      # the oldest first
        age = 1 - i / (count - 1)
        x = start - length * age ** 1.1
        radius = size * (.20 + .62 * math.sin(math.pi * min(1, age * .86 + .14)) ** .8 * (1 - .25 * age))
        rise = radius * .4 + size * dice.random() ** 1.5 * .62 * (.25 + age)
        stage.sprite(f'{stage.location.puffs}-{1 + i % 3}', x, stage.ground(x) + rise, .1, size=radius,
                     colour=stage.location.dust, opacity=min(1, 1 - (age - .7) * 2.6))


def draw_spray(stage, wheel):
    """What the rear wheel throws up: lumps of ground behind it, a little dust in front."""
    dice = random.Random(4)
    for _ in range(11):
        x = wheel - .35 - dice.random() * 1.5
        stage.sprite('race/common/clod', x, stage.ground(x) + .25 + dice.random() * 1.05, -.02, turn=dice.uniform(0, 360),
                     size=dice.uniform(.25, .62), colour=stage.location.clods)
    for back, up, size in (.42, .13, .36), (.16, .07, .24):
        stage.sprite(f'{stage.location.puffs}-1', wheel - back, stage.ground(wheel - back) + up, -.05, size=size,
                     colour=stage.location.dust)


def draw_dive(stage, hero, water):
    """The splash where the bike broke the surface, and the bubbles that rise from its rider's helmet."""
    dice = random.Random(6)
    x = hero.x - .7
    for _ in range(30):
        angle, way = dice.uniform(-1.2, 1.2), dice.uniform(.5, 1.9)     # from upright, in radians; in units
        stage.sprite('race/common/drop', x + way * math.sin(angle), water + way * math.cos(angle), -.9,
                     turn=-math.degrees(angle) * .8, size=dice.uniform(.4, 1.05))
    for i in range(-5, 6):
        high = 1 - abs(i) / 5
        stage.sprite('race/common/foam', x + .27 * i, water + .06 + .2 * high + dice.uniform(0, .14), -.95,
                     size=.3 + .26 * high)
    for i in range(5):
        stage.sprite('race/common/bubble', hero.x + .8 + .18 * math.sin(2.2 * i), hero.y + .95 + .16 * i, -.2,
                     size=.3 + .09 * i)
