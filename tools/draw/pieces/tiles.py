"""What goes on without end: each lies to the right of its origin and tiles in x. Turn what stands or hangs."""
from drawing.materials import paint, warning
from drawing.svg import NAVY, Outlined, Picture, fill, piece, rect, stroke


@piece('race/tiles/beam')
def beam():
    """Beam of a laser, 0.3 units thick."""
    picture = Picture(0, -15, 100, 30)
    picture.cover(picture.gradient('red', (0, '#FF2B4A', 0), (.22, '#FF2B4A', .55), (.36, '#FF4B5A'), (.42, '#FFFFFF'),
                                   (.58, '#FFFFFF'), (.64, '#FF4B5A'), (.78, '#FF2B4A', .55), (1, '#FF2B4A', 0)))
    return picture


@piece('race/tiles/chain')
def chain():
    """Chain, 0.2 units thick."""
    picture = Outlined(0, -12, 100, 24)
    steel = paint(picture, 'steel')
    for x in 0, 50, 100:
        picture.tube(f'link{x}', f'M{x - 13} 0H{x + 13}', 5, '#8492C2', '#C3CFE8')
    for x in 25, 75:
        picture.part(f'ring{x}', f'M{x - 19} 0Q{x - 19} -8.5 {x - 9} -8.5H{x + 9}Q{x + 19} -8.5 {x + 19} 0Q{x + 19} 8.5 {x + 9} '
                                 f'8.5H{x - 9}Q{x - 19} 8.5 {x - 19} 0Z', steel)
        picture.add(stroke(f'M{x - 9} 0H{x + 9}', NAVY, 5))
    return picture


@piece('race/tiles/rod')
def rod():
    """Rod that drives a crusher, 0.4 units thick."""
    picture = Picture(0, -22, 100, 44)
    picture.add(rect(0, -22, 100, 44, NAVY), rect(0, -17.5, 100, 35, paint(picture, 'steel')),
                rect(10, -17.5, 10, 35, NAVY, opacity=.35), rect(60, -17.5, 10, 35, NAVY, opacity=.35))
    return picture


@piece('race/tiles/truss')
def truss():
    """Frame of steel on which a lift stands, 0.9 units thick."""
    picture = Picture(0, -46, 100, 92)
    braces = 'M0 -34L50 34L100 -34M0 34L50 -34L100 34'
    picture.add(stroke(braces, NAVY, 13, stroke_linejoin='bevel'), stroke(braces, '#66739F', 7, stroke_linejoin='bevel'))
    for y in -36, 36:
        picture.add(rect(0, y - 9, 100, 18, NAVY), rect(0, y - 5.5, 100, 11, '#8492C2'),
                    rect(0, y - 5.5, 100, 3.5, '#C3CFE8'))
    return picture


@piece('race/tiles/rail')
def rail():
    """Rail of a path."""
    picture = Picture(0, -8, 100, 16)
    picture.add(rect(0, -7, 100, 14, NAVY), rect(0, -3.6, 100, 7.2, '#66739F'), rect(0, -3.6, 100, 2.6, '#AEBBEC'))
    return picture


@piece('race/tiles/rope')
def rope():
    """Rope."""
    picture = Picture(0, -8, 100, 16)
    turns = ''.join(f'M{x} 4L{x + 7} -4' for x in range(-3, 104, 10))
    picture.add(rect(0, -7, 100, 14, NAVY), rect(0, -4, 100, 8, '#EBC48A'), stroke(turns, '#A9692F', 2.4),
                rect(0, -4, 100, 2.4, '#FFEFC9'))
    return picture


@piece('race/tiles/spikes')
def spikes():
    """Deadly spikes, 0.5 units high."""
    picture = Outlined(0, -56, 100, 62)
    steel = paint(picture, 'steel', end=(1, 0))
    for x in 0, 33.33, 66.67:
        picture.part(f'spike{x:.0f}', f'M{x + 3} -6L{x + 16.7} -51L{x + 30.3} -6Z', steel,
                     fill(f'M{x + 16.7} -51L{x + 19} -6H{x + 34}Z', '#5F6E98'),
                     fill(f'M{x + 8.5} -25L{x + 16.7} -54L{x + 24.5} -25Z', '#FF3B2E'))
    picture.part('base', 'M-10 -14H110V2H-10Z', paint(picture, 'yellow'), warning(-10, -14, 120, 16, 20),
                 stroke('M-10 -11H110', '#FFFFFF', 2.4, opacity=.8))
    return picture
