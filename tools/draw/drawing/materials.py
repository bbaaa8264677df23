"""What things that one plays with are made of."""
import math

from drawing.svg import NAVY, fill, polygon

TONES = {       # light, base, shade
    'wood': ('#FFCF86', '#EBA052', '#C06F30'), 'plank': ('#FFDDA2', '#F0AC5E', '#CB7A38'),
    'steel': ('#FFFFFF', '#C3CFE8', '#7282AB'), 'iron': ('#8492C2', '#4E5A85', '#2B3354'),
    'navy': ('#6C7BBB', '#3C4878', '#262E52'), 'white': ('#FFFFFF', '#E6EEFB', '#A0B3D4'),
    'red': ('#FF9A7C', '#FF4B3A', '#B91D3C'), 'orange': ('#FFC08A', '#FF7A32', '#D2401A'),
    'yellow': ('#FFF3A6', '#FFCB2B', '#EE8E08'), 'green': ('#D3FF9C', '#62D63E', '#1C8C42'),
    'teal': ('#A0F8E6', '#1CC9B8', '#0B7E88'), 'blue': ('#8FE8FF', '#18B4F2', '#0A69B4'),
    'violet': ('#E2C2FF', '#9C62F2', '#5829AE'), 'stone': ('#E9E0EE', '#B3A6C4', '#75678F'),
    'ice': ('#FFFFFF', '#BFEBFF', '#6DB9EA')}


def paint(picture, material, end=(0, 1), middle=.45):
    """A colour that goes from light to shade, by default from top to bottom."""
    light, base, shade = TONES[material]
    name = f'{material}-{end[0]}-{end[1]}'.replace('.', '')
    if any(f'id="{name}"' in gradient for gradient in picture.gradients):
        return f'url(#{name})'
    return picture.gradient(name, (0, light), (middle, base), (1, shade), end=end)


def warning(left, top, width, height, step=26, colour=NAVY):
    """Slanted bars across a strip, to be cut off at its edge."""
    count = math.ceil(width / step) + 2
    bars = ''.join(f'M{left + (i - 1) * step} {top + height}l{height} {-height}h{step / 2}l{-height} {height}Z'
                   for i in range(-int(height / step), count))
    return fill(bars, colour)


def star(x, y, outer, inner, points=5, turn=0):
    corners = range(2 * points)
    return polygon((x + (inner if i % 2 else outer) * math.sin(i * math.pi / points + turn),
                    y - (inner if i % 2 else outer) * math.cos(i * math.pi / points + turn)) for i in corners)


def bolts(*places, radius=3.4):
    """Heads of screws."""
    return fill(''.join(f'M{x - radius} {y}a{radius} {radius} 0 1 0 {2 * radius} 0a{radius} {radius} 0 1 0 '
                        f'{-2 * radius} 0Z' for x, y in places), NAVY)
