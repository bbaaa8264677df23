"""Further looks of the track: walled, by the water, muddy, strewn with rock. Each takes the place of face and band."""
import random
from typing import NamedTuple

from drawing import canvas, track
from drawing.shapes import sparkle
from drawing.svg import NAVY, Picture, circle, ellipse, fill, group, mix, piece, polygon, rect, stroke
from pieces import city, desert, england, japan, london, miami, newyork, tokyo, wasteland, winterland


class Ground(NamedTuple):
    """The colours of a location. Tones go from light to shade."""
    home: object        # draws its usual face and band
    stones: tuple       # of walls
    joints: str
    paving: tuple
    lip: str
    deep: str           # six units down
    mud: tuple
    water: tuple        # far away, where it mirrors the sky, and near


GROUNDS = {
    'desert': Ground(desert, ('#E08A64', '#C8654E', '#A44C4C'), '#5C2438', ('#FFDDBC', '#F8C49C', '#EDAA84'), '#FFE9CE', '#241229',
                     ('#CF8C68', '#A4604A', '#703A38'), ('#E4F3DC', '#4DB4C0')),
    'city': Ground(city, ('#C25C86', '#A84878', '#8A3A70'), '#351C58', ('#F5C0B8', '#D9A0BC', '#C08CBC'), '#FFE0C4', '#120F34',
                   ('#A884C0', '#8460A6', '#5C3E84'), ('#FFB79C', '#7A5CC0')),
    'newyork': Ground(newyork, ('#C9785E', '#AC5F50', '#8E4A48'), '#4A2238', ('#EFE4E0', '#D8D2DC', '#C0C0D4'), '#FFF3E0', '#2A1A34',
                      ('#B8988C', '#8C6A64', '#5E464E'), ('#F2EAE4', '#4F84C2')),
    'miami': Ground(miami, ('#F6D9B4', '#E4BC94', '#C99C80'), '#8A6A70', ('#FFF3DC', '#FBE3C4', '#F3D0AA'), '#FFFFFF', '#10305A',
                    ('#E0B48C', '#B98468', '#86584C'), ('#C4F6EC', '#2CC2D4')),
    'london': Ground(london, ('#A9A3B4', '#8E889E', '#736C88'), '#3A2A48', ('#E9E4DA', '#D2D4D6', '#B9C2CE'), '#FFF0CC', '#211B36',
                     ('#A59A9E', '#7C7286', '#544C68'), ('#F3E3C0', '#6E9CBC')),
    'england': Ground(england, ('#DCD0B6', '#C2B59E', '#A1968A'), '#50413E', ('#F4EACB', '#E3D6B2', '#CFC09C'), '#FFF6D2', '#2A1D2E',
                      ('#B58455', '#84573C', '#573630'), ('#DDF4DC', '#4FB4BE')),
    'tokyo': Ground(tokyo, ('#5C50B0', '#483E98', '#383080'), '#15113C', ('#9C96E0', '#8680D2', '#7874C8'), '#8CF4FF', '#0B0926',
                    ('#9A90DA', '#7268B8', '#50468E'), ('#E06CCB', '#3A35A4')),
    'japan': Ground(japan, ('#A596B8', '#8A7AA2', '#6F608A'), '#3A2E58', ('#FBF0E4', '#EEDFD2', '#E0CDC2'), '#FFFFFF', '#261F42',
                    ('#D0AE9C', '#A5827C', '#735868'), ('#FFE4E2', '#74BEE0')),
    'wasteland': Ground(wasteland, ('#BFC4AA', '#9CA492', '#7E867C'), '#34323A', ('#E2E4C8', '#CCD3BA', '#B4BEA8'), '#FFF2BC', '#1D1822',
                        ('#B4A060', '#8A7A46', '#5E5436'), ('#F4E68E', '#7FA83A')),
    'winterland': Ground(winterland, ('#8FB4E0', '#7099D0', '#547FBC'), '#203A74', ('#F4F8FF', '#DCE8FA', '#C3D7F4'), '#FFFFFF', '#1B2A62',
                         ('#C9DDF2', '#9CBCE0', '#6C94C6'), ('#F2F8FF', '#4A92D8'))}


def for_all(name):
    """Draws this surface in every location."""
    def register(draw):
        for location, ground in GROUNDS.items():
            piece(f'race/{location}/track/{name}', ground)(draw)
        return draw
    return register


def courses(dice, rows, width, gap):
    """Stones in rows (top, bottom), as (x, y, width, height); they tile over 1000 units."""
    for number, (top, bottom) in enumerate(rows):
        edges = [round(i * width + dice.uniform(-.14, .14) * width) for i in range(1000 // width)]
        shift = number % 2 * width // 2
        for left, right in zip(edges, [*edges[1:], edges[0] + 1000]):
            for x in (left + shift, left + shift - 1000):
                if x < 1000 and x + right - left > 0:
                    yield left, (x + gap / 2, top + gap / 2, right - left - gap, bottom - top - gap)


def masonry(dice, rows, width, gap, tones, light):
    """A wall or a pavement. Stones of one tone are one shape."""
    paths, shine, chosen = {tone: '' for tone in tones}, '', {}
    for number, (x, y, across, down) in courses(dice, rows, width, gap):
        tone = chosen.setdefault((number, y), dice.choice(tones))
        cut = min(9, down / 5)
        paths[tone] += (f'M{x + cut} {y}H{x + across - cut}L{x + across} {y + cut}V{y + down - cut}L{x + across - cut} {y + down}H{x + cut}'
                        f'L{x} {y + down - cut}V{y + cut}Z')
        shine += f'M{x + 3} {y + down * .7}V{y + cut + 2}L{x + cut + 2} {y + 3}H{x + across * .8}'
    return [fill(path, tone) for tone, path in paths.items()] + [stroke(shine, light, 4, opacity=.35)]


# Walls

@for_all('wall/face')
def wall_face(ground):
    """A wall of hewn stone below the road."""
    picture = canvas.face()
    picture.cover(ground.joints)
    rows = [(62 + i * 92, 154 + i * 92) for i in range(8)]
    picture.add(*masonry(random.Random(4), rows, 166, 9, ground.stones, ground.lip))
    picture.cover(picture.gradient('dark', (0, ground.deep, 0), (.1, ground.deep, .1), (.42, ground.deep, .88), (.5, ground.deep), (1, ground.deep)), 60)
    coping = ''.join(f'M{x + 4} 10H{x + 246}V50H{x + 4}Z' for x in range(0, 1000, 250))
    picture.add(rect(0, 56, 1000, 26, ground.deep, opacity=.5), rect(0, 0, 1000, 60, ground.joints), fill(coping, mix(ground.lip, ground.stones[0], .42)),
                fill(coping, ground.stones[2], opacity=.35, transform='translate(0,26)'), rect(0, 56, 1000, 6.5, NAVY), rect(0, 0, 1000, 10, ground.lip, id='lip'))
    return picture


@for_all('wall/band')
def wall_band(ground):
    """A paved road."""
    picture = canvas.band()
    picture.cover(mix(ground.paving[2], ground.joints, .3))
    rows = [(top, bottom) for top, bottom in zip((0, 190, 380, 560, 730, 890, 1040, 1150), (190, 380, 560, 730, 890, 1040, 1150, 1267))]
    picture.add(*masonry(random.Random(7), rows, 200, 8, ground.paving, '#FFFFFF'))
    picture.add(rect(0, track.LANE - 34, 1000, 68, ground.joints, opacity=.13), rect(0, track.LANE - 34, 1000, 5, ground.joints, opacity=.25))
    picture.cover(ground.lip, 1255)
    return picture


# By the water

@for_all('water/pool')
def pool(ground):
    """Surface of water that lies over the road, seen from above."""
    dice = random.Random(3)
    far, near = ground.water
    deep = mix(near, ground.deep, .16)
    picture = canvas.band()
    picture.cover(picture.gradient('water', (0, far, .98), (.3, mix(far, near, .25), .96), (.6, mix(far, near, .6), .92), (.85, near, .84), (1, near, .76)))
    for y, height, seed, colour, opacity in ((150, 50, 1, far, .5), (330, 70, 2, far, .3), (560, 90, 3, far, .22),
                                             (840, 120, 4, far, .16), (1060, 110, 5, deep, .22)):
        picture.add(track.drift(y, height, seed, colour, opacity))
    for number in range(58):
        x, y = dice.uniform(0, 1000), 1240 * dice.random() ** .85
        length, colour = 44 + y * .09 + dice.uniform(0, 70), deep if number % 4 == 3 else '#FFFFFF'
        picture.tiled('ripple', x, length, sparkle(x, y, length, 5 + y / 95, colour, round(dice.uniform(.4, .9), 2)))
    return picture


@for_all('water/depth')
def depth(ground):
    """That water, seen from the side, 10 x 6 units. y 0 is its surface. Tiles in x. Lay it behind a diver, and thinly
    (opacity 0.3) before him.
    """
    dice = random.Random(8)
    far, near = ground.water
    picture = Picture(0, 0, 1000, 600)
    picture.cover(picture.gradient('water', (0, mix(near, far, .25), .5), (.15, mix(near, ground.deep, .12), .6),
                                   (.42, mix(near, ground.deep, .55), .82), (1, mix(near, ground.deep, .85), .93)))
    for i in range(9):
        x, width = i * 111 + dice.uniform(0, 50), dice.uniform(20, 60)
        picture.tiled('ray', x, 360, fill(f'M{x} 0h{width}l{-140 - width} 600h{-width * 2}Z', far,
                                          opacity=round(dice.uniform(.05, .13), 2)))
    picture.add(rect(0, 0, 1000, 18, '#FFFFFF', opacity=.9), rect(0, 18, 1000, 7, mix(near, ground.deep, .4), opacity=.5))
    return picture


@for_all('water/face')
def water_face(ground):
    """The usual face after the flood: it drips. Water that stands would have to be level, and roads aren't."""
    dice = random.Random(9)
    picture = ground.home.face()
    far, near = ground.water
    damp = mix(near, ground.deep, .35)
    picture.cover(picture.gradient('damp', (0, damp, 0), (.03, damp, 0), (.06, damp, .5), (.22, damp, .34), (.45, damp, 0), (1, damp, 0)))
    for i in range(9):
        x, length, width = i * 111 + dice.uniform(0, 60), dice.uniform(110, 330), dice.uniform(9, 17)
        top = 78
        trickle = (f'M{x - width * .3} {top}C{x - width * .2} {top + length * .6} {x - width} {top + length * .8} {x - width} {top + length}'
                   f'A{width} {width} 0 0 0 {x + width} {top + length}C{x + width} {top + length * .8} {x + width * .2} {top + length * .6} {x + width * .3} {top}Z')
        picture.tiled('trickle', x, width, fill(trickle, mix(near, far, .35), opacity=.85),
                      stroke(f'M{x - width * .4} {top + length - width}v{width * .8}', '#FFFFFF', 4, opacity=.8))
    return picture


@for_all('water/band')
def water_band(ground):
    """The usual road after the flood, with pools that mirror the sky."""
    dice = random.Random(12)
    picture = ground.home.band()
    picture.add(rect(0, 480, 1000, 775, picture.gradient('damp', (0, '#1E7FA8', 0), (.4, '#1E7FA8', .16), (1, '#1E7FA8', .16))))
    pool = picture.gradient('pool', (0, '#DDFBFF'), (.5, '#86DCEC'), (1, '#3FB2D2'))
    for x, y, width in (150, 700, 150), (620, 640, 110), (860, 850, 170), (380, 930, 190), (90, 1060, 110), (700, 1080, 140), (330, 1205, 120), (850, 1215, 90):
        height = width * .2
        edge = (f'M{x - width} {y}Q{x - width * .8} {y - height} {x - width * .2} {y - height * .8}Q{x + width * .4} {y - height * 1.3} {x + width * .8} {y - height * .5}'
                f'Q{x + width * 1.1} {y + height * .5} {x + width * .4} {y + height * .8}Q{x - width * .3} {y + height * 1.2} {x - width} {y}Z')
        picture.tiled('pool', x, width * 1.2, fill(edge, ground.mud[2], opacity=.3, transform='translate(0,5)'), fill(edge, pool),
                      stroke(f'M{x - width * .55} {y - height * .3}h{width * dice.uniform(.4, .7)}M{x} {y + height * .25}h{width * .4}', '#FFFFFF', 5, opacity=.9))
    return picture


# Mud

@for_all('mud/face')
def mud_face(ground):
    """The usual face under a dripping crust of mud."""
    picture = ground.home.face()
    light, base, shade = ground.mud
    edge, x, dice = 'M-30 0H1030V66', 1030, random.Random(3)
    drips = [dice.uniform(70, 150) for _ in range(10)]
    for i, depth in enumerate(drips + drips[:1]):
        x = 1030 - i * 100
        edge += f'Q{x - 8} {depth} {x - 30} {depth}Q{x - 54} {depth} {x - 60} 76Q{x - 80} 50 {x - 100} 66'
    edge += 'V0Z'
    picture.add(fill(edge, ground.deep, opacity=.5, transform='translate(7,20)'),
                fill(edge, picture.gradient('mud', (0, light), (.4, base), (1, shade)), stroke=NAVY, stroke_width=6.5),
                stroke('M0 24H1000', '#FFFFFF', 7, opacity=.3, stroke_dasharray='120 60 50 20'), rect(0, 0, 1000, 9, mix(light, ground.lip, .6), id='lip'))
    return picture


@for_all('mud/band')
def mud_band(ground):
    """A road of deep mud."""
    dice = random.Random(8)
    picture = ground.home.band()
    light, base, shade = (mix(tone, ground.lip, .3) for tone in ground.mud)
    picture.add(rect(0, 620, 1000, 640, light), track.drift(575, 90, 3, light, 1), track.drift(700, 90, 5, base, .5), track.drift(860, 100, 6, base, .6),
                track.ruts(base, shade, mix(light, '#FFFFFF', .4)))
    for y in 1010, 1225:
        picture.add(rect(0, y, 1000, 22, shade, opacity=.45), rect(0, y + 20, 1000, 6, '#FFFFFF', opacity=.35))
    for _ in range(22):
        x, y, width = dice.uniform(40, 960), dice.uniform(690, 1240), dice.uniform(18, 60)
        picture.add(ellipse(x, y, width, width * .24, shade, opacity=.45), stroke(f'M{x - width * .6} {y - width * .08}h{width * .7}', '#FFFFFF', 4, opacity=.55))
    picture.cover(mix(light, ground.lip, .6), 1255)
    return picture


# Rock

def stones(dice, count, top, bottom, sizes, tones):
    """Flat stones, the far ones first, as pairs of (x, shape)."""
    light, base, shade = tones
    for y in sorted(dice.uniform(top, bottom) for _ in range(count)):
        x, size = dice.uniform(0, 1000), dice.uniform(*sizes)
        corners = [(x - size, y), (x - size * .7, y - size * .5), (x + size * .1, y - size * .72), (x + size * .8, y - size * .4), (x + size, y + size * .1),
                   (x, y + size * .3)]
        yield x, size * 1.4, (fill(polygon((px + size * .16, py + size * .16) for px, py in corners), shade, opacity=.6), fill(polygon(corners), base),
                              fill(polygon([*corners[:4], (x + size * .2, y - size * .2), (x - size * .4, y - size * .08)]), light))


@for_all('rock/face')
def rock_face(ground):
    """The usual face under loose rubble."""
    picture = ground.home.face()
    dice = random.Random(6)
    tones = mix(ground.stones[0], ground.lip, .45), ground.stones[0], ground.stones[2]
    picture.add(rect(0, 0, 1000, 74, ground.joints))
    for x, reach, shapes in stones(dice, 26, 44, 84, (58, 92), tones):
        picture.tiled('rubble', x, reach, group(f'stone{len(picture.shapes)}', *shapes, stroke=NAVY, stroke_width=3.4, stroke_linejoin='round'))
    picture.add(rect(0, 0, 1000, 14, ground.lip, id='lip'))
    return picture


@for_all('rock/band')
def rock_band(ground):
    """A road strewn with rock."""
    picture = ground.home.band()
    tones = mix(ground.paving[0], '#FFFFFF', .4), mix(ground.paving[2], ground.stones[0], .22), mix(ground.stones[2], ground.paving[2], .5)
    for x, reach, shapes in stones(random.Random(14), 34, 560, 1230, (30, 72), tones):
        picture.tiled('stone', x, reach, *shapes)
    picture.cover(ground.lip, 1255)
    return picture
