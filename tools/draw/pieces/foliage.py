"""What grows and lies along the edges of flat pieces of ground. Each is 1 x 1 unit and tiles both ways."""
import math
import random

from drawing.svg import Picture, ellipse, fill, piece, tag


def scattered(picture, dice, count, draw):
    """Shapes all over the picture; what leaves it on one side comes in again on the other."""
    size = int(picture.width)
    for _ in range(count):
        x, y = dice.uniform(0, size), dice.uniform(0, size)
        shape = draw()
        for right in (-size, 0, size):
            for down in (-size, 0, size):
                if -20 < x + right < size + 20 and -20 < y + down < size + 20:
                    picture.add(tag('g', shape, transform=f'translate({x + right:.1f},{y + down:.1f})'))


@piece('race/foliage/grass', '#A4D96A', ('#B2E27A', '#ABDD71', '#97CF5E'), 'blade')
@piece('race/foliage/mountainGrass', '#D9CF98', ('#E4DBA8', '#DED49F', '#CDC289'), 'blade')
@piece('race/foliage/jungleGrass', '#A5D19B', ('#B4DCAA', '#ACD6A2', '#97C68E'), 'leaf')
@piece('race/foliage/jungleGrassRain', '#8FBFA6', ('#9ECBB4', '#96C5AD', '#82B49A'), 'leaf')
@piece('race/foliage/sand', '#F9E6B8', ('#FDEDC6', '#FBE9BF', '#F4DDA9'), 'grain')
@piece('race/foliage/snow', '#FBFDFF', ('#FFFFFF', '#F8FBFF', '#ECF3FD'), 'grain')
def cover(ground, tones, kind):
    """Cover of the ground, darkened towards its outer edge."""
    dice = random.Random(kind + ground)
    picture = Picture(0, 0, 100, 100)
    picture.cover(ground)

    def draw():
        tone = dice.choice(tones)
        if kind == 'grain':
            return ellipse(0, 0, dice.uniform(5, 11), dice.uniform(3, 6), tone)
        turn, length = math.radians(dice.uniform(-35, 35)), dice.uniform(20, 32)
        x, y, width = length * math.sin(turn), -length * math.cos(turn), 4 if kind == 'blade' else 9
        return fill(f'M{-width} 0Q{x / 2 - width} {y / 2} {x} {y}Q{x / 2 + width} {y / 2} {width} 0Z', tone)

    scattered(picture, dice, 26 if kind == 'grain' else 34, draw)
    return picture


@piece('race/foliage/belt')
def belt():
    """Plain shade round the ground."""
    picture = Picture(0, 0, 20, 20)
    picture.cover('#FFFFFF')
    return picture
