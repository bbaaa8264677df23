"""What flies, burns and shines for a moment. Unless a note says more: origin in the middle, no outline, no turning."""
import math
import random

from drawing.materials import star
from drawing.svg import NAVY, Outlined, Picture, circle, fill, piece, polygon, stroke


def puff(number, radius):
    """A round cloud with bumps."""
    dice = random.Random(number)
    bumps = [(i * math.pi / 4 + number, dice.uniform(.54, .64), dice.uniform(.32, .42)) for i in range(8)]
    return [(0, 0, radius * .7)] + [(radius * way * math.cos(angle), radius * way * math.sin(angle), radius * size)
                                    for angle, way, size in bumps]


# Explosion

@piece('race/effects/flash')
def flash():
    """Flash of an explosion, 4 units across: shows for a tenth of a second, then fire and smoke."""
    picture = Picture(-200, -200, 400, 400)
    dice = random.Random(4)
    for outer, inner, colour in (196, 104, '#FF7A1F'), (160, 90, '#FFC52E'), (118, 70, '#FFFBE0'):
        corners = [((outer * dice.uniform(.82, 1) if i % 2 else inner) * math.cos(i * math.pi / 11),
                    (outer * dice.uniform(.82, 1) if i % 2 else inner) * math.sin(i * math.pi / 11)) for i in range(22)]
        picture.add(fill(polygon(corners), colour))
    return picture


@piece('race/effects/shock-ring')
def shock_ring():
    """Ring of pressed air, 4 units across: it grows and fades."""
    picture = Picture(-200, -200, 400, 400)
    ring = picture.radial('ring', (0, '#FFFFFF', 0), (.86, '#FFFFFF', 0), (.94, '#FFF3CF', .38), (.97, '#FFFFFF', .8),
                          (1, '#FFFFFF', 0))
    picture.add(circle(0, 0, 198, ring))
    return picture


@piece('race/effects/smoke-1', 1)
@piece('race/effects/smoke-2', 2)
@piece('race/effects/smoke-3', 3)
def smoke(number):
    """Puff of dark smoke, 1.2 units across."""
    picture = Picture(-60, -60, 120, 120)
    tone = picture.gradient('smoke', (0, '#9C90B4'), (.45, '#6C6088'), (1, '#3D3458'), start=(-10, -50), end=(10, 52),
                            gradientUnits='userSpaceOnUse')
    picture.add(*(circle(*disc, tone) for disc in puff(number, 56)))
    return picture


@piece('race/effects/fire-1', 1)
@piece('race/effects/fire-2', 2)
@piece('race/effects/fire-3', 3)
def fire(number):
    """Ball of fire, 1.2 units across."""
    picture = Picture(-60, -60, 120, 120)
    for radius, colour in (57, '#E63A1E'), (48, '#FF7A1F'), (37, '#FFB92E'), (24, '#FFF2B0'):
        picture.add(*(circle(x, y + (57 - radius) * .2, r, colour) for x, y, r in puff(number, radius)))
    return picture


@piece('race/effects/spark')
def spark():
    """Spark, 0.6 units long, that flies to the right. Draw it additively."""
    picture = Picture(-40, -8, 60, 16)
    tail = picture.gradient('tail', (0, '#FF6A1F', 0), (.6, '#FFB02E', .9), (1, '#FFFFFF'), end=(1, 0))
    picture.add(fill('M-40 0Q0 -6.5 14 -5A5 5 0 0 1 14 5Q0 6.5 -40 0Z', tail))
    return picture


@piece('race/effects/fuse')
def fuse():
    """Sparks at the end of a fuse, 0.6 units across. Turn it quickly."""
    picture = Picture(-32, -32, 64, 64)
    picture.add(fill(star(0, 0, 30, 10, 7), '#FF7A1F'), fill(star(0, 0, 21, 9, 7, .3), '#FFD33C'), circle(0, 0, 8.4, '#FFFFFF'))
    return picture


# Flames

@piece('race/effects/flame-1', -7)
@piece('race/effects/flame-2', 6)
@piece('race/effects/flame-3', 0)
def flame(bend):
    """Flame, 0.9 x 1.5 units, that rises from its origin."""
    picture = Picture(-46, -152, 92, 158)
    for size, low, colour in (1, 0, '#F2451E'), (.76, -2, '#FF8A1F'), (.52, -4, '#FFCB2B'), (.28, -6, '#FFF8D2'):
        def at(across, up):
            return f'{across * size + bend * up / 100} {low - up * size}'
        picture.add(fill(f'M{at(0, -4)}C{at(-32, -4)} {at(-46, 26)} {at(-36, 58)}Q{at(-32, 74)} {at(-22, 84)}'
                         f'Q{at(-20, 64)} {at(-12, 60)}C{at(-18, 96)} {at(-2, 124)} {at(4, 150)}'
                         f'C{at(8, 118)} {at(22, 104)} {at(22, 78)}Q{at(30, 86)} {at(30, 98)}'
                         f'C{at(50, 62)} {at(46, -4)} {at(0, -4)}Z', colour))
    return picture


@piece('race/effects/nitro-1', 1, 12)
@piece('race/effects/nitro-2', .8, -10)
def nitro(length, wave):
    """Flame of the nitro, 1.4 units long to the left of its origin, the end of the exhaust. Change between both."""
    picture = Picture(-146, -34, 150, 68)
    for size, colour in (1, '#1577F2'), (.78, '#2FC4FF'), (.54, '#B2F6FF'), (.3, '#FFFFFF'):
        reach, half = 142 * length * size ** .8, 26 * size
        picture.add(fill(f'M0 {-half * .55}C{-reach * .2} {-half * 1.3} {-reach * .45} {-half} {-reach} {wave * size}'
                         f'C{-reach * .66} {half * .3} {-reach * .6} {half * .2} {-reach * .52} {half * .3}'
                         f'C{-reach * .6} {half * .7} {-reach * .66} {half * .8} {-reach * .74} {half}'
                         f'C{-reach * .4} {half * 1.3} {-reach * .2} {half * 1.1} 0 {half * .55}Z', colour))
    return picture


@piece('race/effects/exhaust')
def exhaust():
    """Puff of exhaust, 0.6 units across."""
    picture = Picture(-30, -30, 60, 60)
    soft = picture.radial('soft', (0, '#FFFFFF', .75), (.6, '#E3E6F4', .5), (1, '#C3CBE6', 0))
    picture.add(circle(0, 0, 30, soft))
    return picture


# Round the bike

@piece('race/effects/shield')
def shield():
    """Bubble that shields the rider, 3 units across."""
    picture = Picture(-156, -156, 312, 312)
    skin = picture.radial('skin', (0, '#7CF6E8', .04), (.7, '#5CEBDD', .1), (.92, '#2FD9CC', .42), (1, '#C9FFF6', .85))
    picture.add(circle(0, 0, 150, skin), circle(0, 0, 150, 'none', stroke='#E6FFFB', stroke_width=5),
                stroke('M-128 -40A134 134 0 0 1 -52 -123', '#FFFFFF', 13, opacity=.95),
                circle(-24, -131, 7, '#FFFFFF', opacity=.95), stroke('M116 66A134 134 0 0 1 78 109', '#FFFFFF', 7, opacity=.7))
    for x, y, size in (40, -84, 19), (82, 10, 14), (-70, 84, 16), (-96, 16, 11), (20, 104, 11):
        hexagon = polygon((x + size * math.cos(i * math.pi / 3), y + size * math.sin(i * math.pi / 3)) for i in range(6))
        picture.add(stroke(hexagon, '#E6FFFB', 3.4, opacity=.55))
    return picture


@piece('race/effects/magnet')
def magnet():
    """Field of the magnet, 2.4 units across: shrinks towards the bike and starts anew. Turn it."""
    picture = Picture(-122, -122, 244, 244)
    for i in range(6):
        a, b = i * math.pi / 3, i * math.pi / 3 + .72
        for radius, width, colour in (112, 9, '#FF5A6C' if i % 2 else '#FFFFFF'), (88, 5, '#FFB3BC'):
            picture.add(stroke(f'M{radius * math.cos(a)} {radius * math.sin(a)}A{radius} {radius} 0 0 1 '
                               f'{radius * math.cos(b)} {radius * math.sin(b)}', colour, width, opacity=.85))
    return picture


@piece('race/effects/wind')
def wind():
    """Streak of wind, 3 units long, that blows to the right."""
    picture = Picture(-150, -34, 300, 68)
    fade = picture.gradient('fade', (0, '#FFFFFF', 0), (.4, '#FFFFFF', .85), (1, '#FFFFFF', .95), start=(-150, 0), end=(120, 0),
                            gradientUnits='userSpaceOnUse')
    picture.add(stroke('M-146 4C-80 -10 0 14 90 4C128 0 132 -26 112 -26C98 -26 96 -10 108 -8', fade, 6),
                stroke('M-100 20C-50 12 10 26 60 20', fade, 4.4))
    return picture


@piece('race/effects/splash-1', .55)
@piece('race/effects/splash-2', 1)
@piece('race/effects/splash-3', .8)
def splash(height):
    """Crown of water, 3 units wide: it rises, then falls. Show the three one after the other. Origin: the surface."""
    dice = random.Random(2)
    picture = Picture(-156, -216, 312, 236)
    late = height == .8     # torn into drops
    for colour, size in ('#5FD3DC', 1), ('#D9FFFB', .74), ('#FFFFFF', .4):
        crown = 'M-84 16Q-130 14 -146 -16'
        for i in range(7):
            x, peak = -120 + i * 40, height * (200 - abs(i - 3) * 34) * size
            lean = (i - 3) * 13 * height
            crown += f'L{x - 20} {-peak * .22}Q{x - 4 + lean * .4} {-peak * .5} {x + lean} {-peak}Q{x + 8 + lean * .3} {-peak * .5} {x + 20} {-peak * .22}'
        picture.add(fill(crown + 'Q130 14 84 16Z', colour, opacity=.75 if late and size == 1 else .95))
    for _ in range(13 if late else 7):
        x = dice.uniform(-1, 1)
        picture.add(circle(x * 140, -height * (200 - abs(x) * 100) - dice.uniform(-30, 8), dice.uniform(4, 9), '#D9FFFB'))
    return picture


# Joy and pain

@piece('race/effects/confetti-1', '#FF6A2B')
@piece('race/effects/confetti-2', '#FFC91F')
@piece('race/effects/confetti-3', '#18C5B5')
@piece('race/effects/confetti-4', '#FFFFFF')
def confetti(colour):
    """Paper, 0.3 units long. Turn it, and scale it in one direction so that it tumbles."""
    picture = Picture(-16, -12, 32, 24)
    picture.add(fill('M-14 -6Q-4 -12 4 -7Q10 -4 14 -8V6Q8 11 2 7Q-6 2 -14 8Z', colour),
                fill('M4 -7Q10 -4 14 -8V6Q8 11 2 7Z', NAVY, opacity=.16))
    return picture


@piece('race/effects/star')
def small_star():
    """Star, 0.5 units across, for what is won. Turn it."""
    picture = Outlined(-32, -32, 64, 64)
    picture.part('star', star(0, 1, 26, 12.4), '#FFCB2B', fill('M0 -30L8 -8L34 -8V34H0Z', '#F59A0C', opacity=.6),
                 stroke('M-15 -7L-5 -8L-1 -18', '#FFFFFF', 3.4))
    return picture


@piece('race/effects/star-burst')
def star_burst():
    """Rays behind what is collected, 1.6 units across. Draw it additively; it grows and fades."""
    picture = Picture(-80, -80, 160, 160)
    light = picture.radial('light', (0, '#FFFFFF'), (.3, '#FFE58A', .9), (1, '#FFB92E', 0), centre=(0, 0), radius=80,
                           gradientUnits='userSpaceOnUse')
    rays = ''
    for i in range(12):
        angle, reach = i * math.pi / 6, 80 if i % 2 else 58
        rays += polygon([(0, 0), (reach * math.cos(angle - .09), reach * math.sin(angle - .09)),
                         (reach * math.cos(angle + .09), reach * math.sin(angle + .09))])
    picture.add(fill(rays, light), circle(0, 0, 30, light))
    return picture


@piece('race/effects/crash-star', '#FFE067', '#FF9A1F')
@piece('race/effects/crash-bolt', '#FFFFFF', '#FF5A4A')
def crash_star(colour, rim):
    """Star of a crash, 0.9 units across: several jump from the helmet. Turn it."""
    dice = random.Random(len(colour + rim) + ord(colour[5]))
    picture = Outlined(-50, -50, 100, 100)
    corners = [(radius * dice.uniform(.84, 1) * math.sin(i * math.pi / 7), -radius * dice.uniform(.9, 1) * math.cos(i * math.pi / 7))
               for i, radius in enumerate([45, 22] * 7)]
    picture.part('star', polygon(corners), rim, fill(polygon((x * .66, y * .66) for x, y in corners), colour))
    return picture


# Weather

@piece('race/effects/leaf-1', '#FF8A2E', '#D9521E')
@piece('race/effects/leaf-2', '#FFC93C', '#E08A14')
@piece('race/effects/petal-1', '#FFD3DF', '#F9A9C0')
@piece('race/effects/petal-2', '#FFB8CB', '#F08FAC')
def leaf(light, shade):
    """Leaf or petal, 0.4 units long. Turn it."""
    picture = Picture(-22, -14, 44, 28)
    picture.add(fill('M-20 2Q-8 -14 18 -3Q10 12 -8 9Q-14 8 -20 2Z', light), fill('M-20 2Q0 0 18 -3Q10 12 -8 9Q-14 8 -20 2Z', shade))
    return picture


@piece('race/effects/snowflake')
def snowflake():
    """Snowflake, 0.2 units across."""
    picture = Picture(-12, -12, 24, 24)
    picture.add(circle(0, 0, 12, picture.radial('soft', (0, '#FFFFFF'), (.55, '#FFFFFF', .95), (1, '#E6F1FF', 0))))
    return picture


@piece('race/effects/feather')
def feather():
    """Feather of a startled bird, 0.4 units long. Turn it."""
    picture = Picture(-24, -12, 48, 24)
    picture.add(fill('M-22 4Q-6 -14 20 -8Q16 6 -2 9Q-12 10 -22 4Z', '#5FE0D2'), stroke('M-22 4Q0 2 18 -6', '#FFFFFF', 2.4))
    return picture
