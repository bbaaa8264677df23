"""What one sees through a gap in the road: the far side of the canyon, and the ends of the road. No outlines; both go
down into the dark.
"""
import random

from drawing.shapes import between, wave
from drawing.svg import NAVY, Picture, fill, mix, piece, polygon, rect, stroke
from pieces import miami, newyork

ROCKS = {       # light, base, shade, and the dark below
    'desert': ('#F5A47C', '#D96C50', '#94486A', '#2E1430'),
    'city': ('#C08CC0', '#9468AE', '#6C4896', '#17123E'),
    'newyork': ('#F0C9B0', '#C67C66', '#8F5064', '#2A1A34'),
    'miami': ('#FFE9C4', '#7CCBC8', '#3F9BB0', '#10305A'),
    'london': ('#E6DCD6', '#A98A92', '#7C6074', '#211B36'),
    'england': ('#D9AE7C', '#A8744E', '#7A4E42', '#2A1D2E'),
    'tokyo': ('#7A70CC', '#4E449E', '#383080', '#0B0926'),
    'japan': ('#F6E6E4', '#BBA6C0', '#8B789E', '#261F42'),
    'wasteland': ('#E8C690', '#B88A64', '#84604E', '#1D1822'),
    'winterland': ('#E4F2FF', '#A9CDF2', '#74A4DC', '#1B2F6C')}
DEPTH = 3600


def for_all(name):
    """Draws this side of the gap in every location."""
    def register(draw):
        for location, tones in ROCKS.items():
            piece(f'race/{location}/gap/{name}', location, tones)(draw)
        return draw
    return register


def cliff(picture, seed, step, tones):
    """Buttresses side by side, each with a lit plane, ledges, and a side in shade."""
    light, base, shade, _ = tones
    dice = random.Random(seed)
    count = picture.width // step
    lights = shades = ledges = ''
    for i in range(count):
        x, width = (i + dice.uniform(-.12, .12)) * step, step * dice.uniform(.86, 1.04)
        y, left, edge = -20, x, x + width * .62
        while y < DEPTH * .62:
            drop, inward = dice.uniform(160, 380), dice.uniform(-.05, .05) * step
            for shift in (0, picture.width, -picture.width):
                if -step < x + shift < picture.width:
                    a, b, c = left + shift, edge + shift, x + width + shift
                    lights += polygon([(a, y), (b, y), (b + inward - 12, y + drop), (a + inward, y + drop - 14)])
                    shades += polygon([(b, y), (c, y), (c + inward, y + drop), (b + inward - 12, y + drop)])
                    ledges += f'M{a + inward} {y + drop - 12}L{b + inward - 12} {y + drop}'
            y, left, edge = y + drop, left + inward, edge + inward - 12
    picture.add(fill(lights, base), fill(shades, shade), stroke(ledges, light, 11, opacity=.75))


def slabs(picture, tones):
    """The quay's wall, with pipes and rings."""
    light, base, shade, dark = tones
    picture.cover(base)
    seams = ''.join(f'M0 {y}H{picture.width}' for y in range(250, 2400, 250))
    seams += ''.join(f'M{x} {y}v250' for y in range(0, 2400, 250) for x in range(y % 500 // 2, picture.width, 500))
    picture.add(stroke(seams, dark, 9, opacity=.3), stroke(seams, light, 5, opacity=.4, transform='translate(7,8)'))
    for x in range(300, picture.width, 700):
        picture.add(rect(x, 0, 66, 2600, shade), rect(x, 0, 22, 2600, light, opacity=.6),
                    *(rect(x - 12, y, 90, 34, mix(shade, dark, .3)) for y in range(180, 2400, 500)))


def sink(picture, dark, start):
    picture.cover(picture.gradient('depth', (0, dark, start), (.2, dark, .45), (.5, dark, .93), (.62, dark), (1, dark)))


BUILT = {       # what a road stands on where it isn't a cliff
    'city': slabs, 'newyork': newyork.houses, 'miami': miami.reef, 'london': slabs, 'tokyo': slabs}


@for_all('wall')
def wall(location, tones):
    """The far side of a gap, 20 x 36 units. Origin: its upper left end. Tiles in x."""
    picture = Picture(0, 0, 2000, DEPTH)
    light, base, shade, dark = tones
    if location in BUILT:
        BUILT[location](picture, tones)
    else:
        picture.cover(mix(base, shade, .5))
        cliff(picture, 5, 250, tones)
        line = wave(random.Random(2), 2000, (6, 14), (11, 9))
        picture.add(fill(between(lambda x: 0, lambda x: 52 + line(x), 2000), light))
    sink(picture, dark, 0)
    return picture


@for_all('end')
def end(location, tones):
    """The end of the road at a gap, 12.67 x 36 units, from its front at the left to its back. Origin: upper left end."""
    picture = Picture(0, 0, 1267, DEPTH)
    light, base, shade, dark = tones
    tones = light, mix(base, light, .35), mix(shade, base, .5), dark
    if location in BUILT:
        BUILT[location](picture, tones)
    else:
        picture.cover(mix(base, shade, .3))
        cliff(picture, 9, 181, tones)
        line = wave(random.Random(4), 1267, (4, 12), (9, 8))
        picture.add(fill(polygon([(0, 0), (1267, 0), *((x, 60 + line(x)) for x in range(1267, -1, -20))]), light))
    sink(picture, dark, .05)
    picture.add(rect(0, 0, 8, DEPTH, NAVY))      # the track's contour goes round its corner
    return picture
