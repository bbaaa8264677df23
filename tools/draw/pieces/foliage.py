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


@piece('race/foliage/grass', '#5DB84A', ('#8FDB5E', '#74C850', '#4A9E48'), 'blade')
@piece('race/foliage/mountainGrass', '#A3A85A', ('#D6D484', '#BDBE6C', '#868C4A'), 'blade')
@piece('race/foliage/jungleGrass', '#2E9A5A', ('#5CCB72', '#3FB264', '#1F7C50'), 'leaf')
@piece('race/foliage/jungleGrassRain', '#26807A', ('#4CB89A', '#349A8A', '#1B6668'), 'leaf')
@piece('race/foliage/sand', '#F4C27C', ('#FFE0A8', '#FFD292', '#DFA05C'), 'grain')
@piece('race/foliage/snow', '#F2F7FF', ('#FFFFFF', '#FFFFFF', '#CFE0F6'), 'grain')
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
