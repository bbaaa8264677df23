"""What lies buried under a road. One comes upon it now and then, so it stands apart from the road's face."""
from drawing.svg import Picture, circle, clip, ellipse, fill, piece, place, rect, stroke, two_tone
from pieces import desert, england, japan, tokyo, wasteland, winterland


def find(name, width, height, draw):
    """Width and height: half of the picture. Origin: its middle."""
    @piece(f'race/{name}')
    def picture():
        """Buried under the road. Origin: its middle."""
        picture = Picture(-width, -height, 2 * width, 2 * height)
        picture.add(draw())
        return picture


def saurian():
    """The skull of something with many teeth."""
    bone, shade, hollow = '#E6B08A', '#B56E52', '#4C1A28'
    skull = 'M-86 6Q-92 -34 -48 -46Q-10 -56 20 -40L96 -26Q116 -20 112 0L106 12H-40Q-78 26 -86 6Z'
    jaw = 'M-74 22Q-70 48 -30 46L88 36Q104 32 100 22Q30 30 -40 20Z'
    teeth = ''.join(f'M{x} 10L{x + 5} 27L{x + 10} 10Z' for x in range(-20, 96, 15))
    return (fill(skull, hollow, transform='translate(3,7)') + two_tone(skull, shade, bone, -3, -8)
            + two_tone(jaw, shade, bone, -2, -5) + fill(teeth, '#FFE4C4') + ellipse(-38, -18, 15, 12, hollow)
            + ellipse(-68, -6, 8, 12, hollow) + fill('M76 -16L96 -12L78 -6Z', hollow))


def sword():
    """Who draws it will be king."""
    return place(0, 0, 1, fill('M-9 -30H9V70L0 92L-9 70Z', '#C9D2E6') + fill('M0 -30H9V70L0 92Z', '#8C96B8')
                 + fill('M-38 -42H38V-30H-38Z', '#E8B44A') + fill('M0 -42H38V-30H0Z', '#B57C2C')
                 + fill('M-6 -74H6V-42H-6Z', '#7A3B34') + circle(0, -80, 10, '#E8B44A') + circle(-2, -82, 4, '#FFE9A8')
                 + fill('M-52 36Q-30 10 -4 16Q34 8 50 40Q62 84 34 98H-40Q-66 84 -52 36Z', '#8A7A7C')
                 + fill('M8 18Q38 12 50 40Q62 84 34 98H6Q30 60 8 18Z', '#6A5A64') + fill('M-9 18H9L6 32H-6Z', '#4A3A48'))


def lucky_cat():
    """It waves from a niche in the wall."""
    white, shade, pink = '#FFFFFF', '#B7B0F0', '#FF4FA8'
    head = 'M-34 -14L-32 -48L-14 -34H14L32 -48L34 -14Q34 12 0 12Q-34 12 -34 -14Z'
    return (circle(0, 0, 80, '#0B0926', stroke='#5A4CB8', stroke_width=9) + circle(0, 0, 66, '#3A2A80')
            + fill('M24 22Q26 -8 40 -26Q52 -30 54 -16Q50 8 34 30Z', white) + two_tone('M-30 52Q-36 6 0 6Q36 6 30 52Z', shade, white, -5, 0)
            + two_tone(head, shade, white, -5, -2) + fill('M-28 -36L-26 -22L-18 -30ZM28 -36L26 -22L18 -30Z', pink)
            + stroke('M-20 -12Q-14 -19 -8 -12M8 -12Q14 -19 20 -12', '#1B2036', 4) + fill('M-4 -5H4L0 0Z', pink)
            + rect(-26, 9, 52, 8, pink) + circle(0, 20, 7, '#FFD36A'))


def wishing_doll():
    """One paints its second eye when the wish has come true."""
    red, shade, cream = '#B9504C', '#83384C', '#F4DCCB'
    body = 'M0 -54Q52 -54 54 2Q54 50 0 50Q-54 50 -54 2Q-52 -54 0 -54Z'
    return (fill(body, '#211A3C', transform='translate(3,7)') + two_tone(body, shade, red, -6, -5)
            + fill('M0 -32Q34 -36 36 -10Q36 16 0 18Q-36 16 -36 -10Q-34 -36 0 -32Z', cream)
            + circle(-15, -8, 9, '#FFFFFF') + circle(15, -8, 9, '#FFFFFF') + circle(-15, -8, 5, '#261F42')
            + stroke('M-28 -24Q-16 -32 -6 -22M28 -24Q16 -32 6 -22', '#261F42', 5) + stroke('M-7 10Q0 5 7 10', '#261F42', 3)
            + stroke('M-26 34Q0 44 26 34', '#FFC65A', 5))


def gamepad():
    """A fossil of the days before."""
    body = 'M-64 -30Q0 -40 64 -30Q88 -26 90 20Q88 46 66 42Q50 38 38 14H-38Q-50 38 -66 42Q-88 46 -90 20Q-88 -26 -64 -30Z'
    return (fill(body, '#1D1822', transform='translate(3,8)') + two_tone(body, '#8E8462', '#CFC79A', -4, -8)
            + fill('M-58 -18H-46V-8H-36V4H-46V14H-58V4H-68V-8H-58Z', '#4A433E')
            + circle(42, 4, 7, '#A6F02E') + circle(62, -8, 7, '#4A433E') + circle(46, -18, 7, '#4A433E') + circle(28, -8, 7, '#4A433E')
            + stroke('M-10 -2H10', '#4A433E', 6) + stroke('M0 -36Q-10 -60 20 -66Q50 -74 44 -96', '#4A433E', 6))


def mammoth():
    """It has been cold for a long time."""
    fur, shade = '#2C4F94', '#213D7C'
    body = ('M-66 62V16Q-72 -30 -30 -44Q2 -48 18 -56Q44 -74 62 -50Q76 -34 72 -8Q70 22 84 40Q88 52 76 52Q60 44 54 16L46 24V62H20V30H-28V62Z')
    return (fill('M-104 -52L-10 -88L96 -74L122 -4L104 70L-60 82L-114 34Z', '#A8DCF6', opacity=.35) + fill(body, fur)
            + clip(body, fill('M-80 20Q0 6 40 26V70H-80Z', shade)) + fill('M38 -40Q18 -34 24 -8Q40 0 48 -22Z', shade)
            + stroke('M58 -4Q78 26 100 4', '#F2FAFF', 8) + circle(60, -34, 5, '#E6F6FF') + circle(61, -34, 2.6, '#1B2A62')
            + stroke('M-78 -40L-40 -58M84 -56L100 -24', '#E6F6FF', 5, opacity=.7))


def turtle():
    """It passes by under the boardwalk."""
    skin, dark, shell = '#8CD8B0', '#4BA08E', '#C98A52'
    dome = 'M-58 14Q-54 -40 4 -42Q56 -40 66 12Q4 30 -58 14Z'
    plates = 'M-20 -38L-10 -12L-34 6M-10 -12H26L44 8M26 -12L34 -32M-10 -12L-6 22M26 -12L20 22'
    return (fill('M30 14Q64 26 78 62Q44 58 14 20Z', dark) + fill('M-54 10Q-84 12 -100 32Q-72 36 -46 20Z', dark)
            + two_tone('M58 2Q66 -26 90 -24Q112 -20 108 0Q98 14 62 16Z', dark, skin, -2, -5) + two_tone(dome, '#8E5648', shell, -5, -8)
            + clip(dome, stroke(plates, '#F0BE80', 5)) + two_tone('M14 16Q20 56 -24 84Q-34 50 -18 18Z', dark, skin, -4, -4)
            + circle(92, -10, 5, '#10305A') + circle(90, -12, 2, '#FFFFFF'))


def helmet():
    """A diver left it there."""
    brass, shade, light = '#D9A24E', '#94603C', '#FFE09A'
    globe = 'M0 -62Q58 -62 60 -4Q60 34 40 46H-40Q-60 34 -60 -4Q-58 -62 0 -62Z'
    return (two_tone(globe, shade, brass, -7, -7) + fill('M-62 44H62L74 70H-74Z', shade) + fill('M-62 44H40L46 70H-74Z', brass)
            + circle(4, -8, 33, shade) + circle(2, -10, 30, brass) + circle(4, -8, 23, '#10305A') + fill('M-14 -16Q-8 -28 6 -28L-10 -4Z', '#8FE0EA')
            + circle(-54, -4, 10, shade) + stroke('M-38 -38Q-28 -52 -8 -54', light, 6)
            + ''.join(circle(x, 57, 4.5, light) for x in (-48, -16, 16, 48)))


@piece('race/wasteland/props/drain')
def drain():
    """The end of a pipe that drips, in its own green light. Origin: the middle of the pipe."""
    picture = Picture(-190, -130, 380, 380)
    picture.add(circle(0, 64, 190, picture.radial('shine', (0, wasteland.GREEN, .42), (.5, wasteland.GREEN, .15),
                                                  (1, wasteland.GREEN, 0))), place(0, 0, .9, wasteland.drain()))
    return picture


for name, half_width, half_height, draw in (
        ('desert/props/ammonite', 66, 66, desert.ammonite), ('desert/props/saurian', 120, 70, saurian),
        ('england/props/den', 112, 74, england.den), ('england/props/sword', 64, 104, sword),
        ('tokyo/props/metro', 94, 94, tokyo.metro), ('tokyo/props/lucky-cat', 90, 90, lucky_cat),
        ('japan/props/bowl', 70, 52, japan.bowl), ('japan/props/wishing-doll', 64, 64, wishing_doll),
        ('miami/props/turtle', 114, 90, turtle), ('miami/props/helmet', 80, 76, helmet),
        ('wasteland/props/gamepad', 100, 104, gamepad),
        ('winterland/props/fish', 118, 80, winterland.frozen_fish), ('winterland/props/mammoth', 128, 96, mammoth)):
    find(name, half_width, half_height, draw)
