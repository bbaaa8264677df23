"""Draws flat pictures as SVG.

A path is the text that SVG's `d` takes. Its coordinates may have any number of decimals: every shape rounds them to
tenths. Further attributes go in by name: `opacity=.5`, `stroke_dasharray='7 5'`.
"""
import colorsys
import re
import zlib

NAVY = '#1B2036'    # every outline
PIECES = {}         # name of the picture -> function that returns its SVG


def piece(name, *arguments):
    """Marks the function that draws <name>.svg when it is called with these arguments.

    Its docstring goes to the top of the file: there the game's developers look up the origin and the size.
    """
    def register(draw):
        def svg():
            picture = draw(*arguments)
            return picture.svg(' '.join(f'{draw.__doc__ or ""} {picture.note}'.split()))
        PIECES[name] = svg
        return draw
    return register


def repaint(folder, new_folder, hues, turn):
    """Draws the pieces of a folder once more, with every colour between two hues turned to another hue, in degrees."""
    def repainted(match):
        colour = match[0]
        hue, light, strong = colorsys.rgb_to_hls(*(int(colour[i:i + 2], 16) / 255 for i in (1, 3, 5)))
        if strong < .3 or not hues[0] <= hue * 360 <= hues[1]:
            return colour
        rgb = colorsys.hls_to_rgb((hue + turn / 360) % 1, light * .9, strong * .8)      # full green or violet glares
        return '#' + ''.join(f'{round(part * 255):02X}' for part in rgb)

    for name, svg in list(PIECES.items()):
        if name.startswith(f'{folder}/'):
            PIECES[name.replace(folder, new_folder, 1)] = lambda svg=svg: re.sub('#[0-9A-F]{6}', repainted, svg())


def tag(kind, *content, **attributes):
    start = f'<{kind}' + ''.join(f' {key.replace("_", "-")}="{value}"' for key, value in attributes.items())
    return '\n'.join([f'{start}>', *content, f'</{kind}>']) if content else f'{start}/>'


# Paths

def tenths(path):
    def short(number):
        return f'{float(number[0]):.1f}'.rstrip('0').rstrip('.')
    return re.sub(r'-?(\d+\.?\d*|\.\d+)(e-?\d+)?', short, path)


def polyline(points):
    return 'M' + 'L'.join(f'{x} {y}' for x, y in points)


def polygon(points):
    return polyline(points) + 'Z'


def smooth(points, closed=True, bend=.17):
    """A curve through all points; the higher the bend, the rounder."""
    count = len(points)

    def at(i):
        return points[i % count] if closed else points[max(0, min(count - 1, i))]

    path = polyline(points[:1])
    for i in range(count if closed else count - 1):
        (ax, ay), (bx, by), (cx, cy), (dx, dy) = (at(i + k) for k in (-1, 0, 1, 2))
        path += (f'C{bx + (cx - ax) * bend} {by + (cy - ay) * bend} {cx - (dx - bx) * bend} {cy - (dy - by) * bend} '
                 f'{cx} {cy}')
    return path + ('Z' if closed else '')


# Shapes

def fill(path, colour, **more):
    return tag('path', d=tenths(path), fill=colour, **more)


def stroke(path, colour, width, **more):
    ends = {'stroke_linecap': 'round', 'stroke_linejoin': 'round'}
    return tag('path', d=tenths(path), fill='none', stroke=colour, stroke_width=round(width, 2), **ends | more)


def circle(x, y, radius, colour, **more):
    return tag('circle', cx=round(x, 1), cy=round(y, 1), r=round(radius, 1), fill=colour, **more)


def ellipse(x, y, across, down, colour, **more):
    return tag('ellipse', cx=round(x, 1), cy=round(y, 1), rx=round(across, 1), ry=round(down, 1), fill=colour, **more)


def rect(x, y, width, height, colour, **more):
    return tag('rect', x=round(x, 1), y=round(y, 1), width=round(width, 1), height=round(height, 1), fill=colour,
               **more)


def group(name, *shapes, **more):
    return tag('g', *shapes, id=name, **more)


def place(x, y, size, *shapes):
    """Shapes that were drawn round 0,0, scaled and moved to x,y."""
    return tag('g', *shapes, transform=f'translate({x:.1f},{y:.1f}) scale({size:.3f})')


def clip(path, *shapes):
    """Shapes, cut off where they leave the path."""
    name = f'clip-{zlib.crc32(path.encode()):x}'
    return tag('clipPath', fill(path, NAVY), id=name) + tag('g', *shapes, clip_path=f'url(#{name})')


def two_tone(path, colour, second, right, down):
    """A shape whose second tone is the same shape again, moved and cut off at its edge.

    A light second tone moved up and to the left leaves a shaded rim; a dark one moved down and to the right, a lit rim.
    """
    return fill(path, colour) + clip(path, fill(path, second, transform=f'translate({right:.1f},{down:.1f})'))


def mix(colour, other, share):
    """The colour with a share (0 to 1) of the other one."""
    pairs = ((int(colour[i:i + 2], 16), int(other[i:i + 2], 16)) for i in (1, 3, 5))
    return '#' + ''.join(f'{round(a * (1 - share) + b * share):02X}' for a, b in pairs)


class Picture:
    """Shapes in drawing order, with the gradients that they use."""

    def __init__(self, left, top, width, height, note=''):
        self.left, self.top, self.width, self.height, self.note = left, top, width, height, note
        self.gradients = []
        self.shapes = []

    def gradient(self, name, *stops, start=(0, 0), end=(0, 1), **more):
        """A colour for shapes, by default from top to bottom. A stop is (place from 0 to 1, colour[, opacity])."""
        return self._gradient('linearGradient', name, stops, x1=start[0], y1=start[1], x2=end[0], y2=end[1], **more)

    def radial(self, name, *stops, centre=(.5, .5), radius=.5, **more):
        return self._gradient('radialGradient', name, stops, cx=centre[0], cy=centre[1], r=radius, **more)

    def _gradient(self, kind, name, stops, **attributes):
        colours = ''.join(tag('stop', offset=place, stop_color=colour, **{'stop_opacity': part for part in opacity})
                          for place, colour, *opacity in stops)
        self.gradients.append(tag(kind, colours, id=name, **attributes))
        return f'url(#{name})'

    def add(self, *shapes):
        self.shapes += shapes

    def cover(self, colour, top=None):
        """Fills the whole picture, or only what lies below a height."""
        top = self.top if top is None else top
        self.add(rect(self.left, top, self.width, self.top + self.height - top, colour))

    def group(self, name, *shapes, **more):
        self.add(group(name, *shapes, **more))

    def tiled(self, name, x, reach, *shapes):
        """A group round x. What reaches over one edge of the picture comes in again at the other, so that it tiles."""
        name = f'{name}-{len(self.shapes)}'
        self.group(name, *shapes)
        if x - reach < self.left:
            self.add(tag('use', href=f'#{name}', x=self.width))
        if x + reach > self.left + self.width:
            self.add(tag('use', href=f'#{name}', x=-self.width))

    def content(self):
        return self.shapes

    def svg(self, note):
        box = f'{self.left} {self.top} {self.width} {self.height}'
        return tag('svg', f'<!-- {note} -->', tag('defs', *self.gradients), *self.content(),
                   xmlns='http://www.w3.org/2000/svg', viewBox=box, width=self.width, height=self.height) + '\n'


class Outlined(Picture):
    """What one plays with: a thin line round each part, a thick one round the whole. 100 units are 1 world unit."""

    def __init__(self, left, top, width, height, outline=2.6, line=2.4, scale=1):
        super().__init__(left, top, width, height)
        self.outline, self.line, self.scale = outline / scale, line / scale, scale
        self.silhouette = []

    def part(self, name, path, colour, *shading, line=None, inside=False):
        """A shape with shading that is cut off at its edge. A part that lies inside another needs no thick outline."""
        if not inside:
            self.silhouette.append(tag('path', d=tenths(path)))
        edge = stroke(path, NAVY, self.line if line is None else line, stroke_linecap='butt')
        self.group(name, fill(path, colour), clip(path, *shading) if shading else '', edge)

    def tube(self, name, path, width, colour, light):
        """A thick line with a light along its upper left side."""
        self.silhouette.append(tag('path', d=tenths(path), fill='none', stroke_width=width + 2 * self.outline))
        inner = width - self.line
        self.group(name, stroke(path, NAVY, width + self.line), stroke(path, colour, inner),
                   stroke(path, light, inner * .32, transform=f'translate({-width * .13:.2f},{-width * .15:.2f})'))

    def content(self):
        outline = group('outline', *self.silhouette, fill=NAVY, stroke=NAVY, stroke_width=2 * self.outline,
                        stroke_linejoin='round', stroke_linecap='round')
        return [place(0, 0, self.scale, outline, *self.shapes)]
