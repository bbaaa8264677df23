"""What the bike collects."""
from drawing.materials import bolts, paint, star
from drawing.svg import NAVY, Outlined, Picture, circle, fill, group, piece, stroke


@piece('race/pickups/coin-x2')
def big_coin():
    """Big coin, 1.3 units across. Origin: its middle. Spin it by scaling x."""
    picture = Picture(-70, -70, 140, 140)
    rim = picture.gradient('rim', (0, '#FFF3A6'), (.45, '#FFC21A'), (1, '#E87E04'), end=(1, 1))
    face = picture.gradient('face', (0, '#FF8F4A'), (1, '#E63E1E'), end=(1, 1))
    notches = ''.join(star(0, 0, 63, 59.5, 24))
    picture.add(circle(0, 0, 66, NAVY), fill(notches, rim), circle(0, 0, 46, face, stroke='#B4501A', stroke_width=3.4))
    # "x2" as shapes, so that no font is needed
    letters = ('M-33 -13h13l7 10l7 -10h13l-13 17l14 18h-13.6l-7.7 -10.6l-7.7 10.6h-13.6l14 -18Z'
               'M8 -8Q9 -25 24 -25Q40 -25 40 -11Q40 -3 31 4L25 9.4H41V22H7V12L23 -2.6Q27 -6.4 27 -9.6Q27 -13.4 23.6 -13.4'
               'Q20 -13.4 19.6 -8Z')
    for colour, right, down in ('#8E2410', 2.4, 4), ('#FFF6C4', 0, 0):
        picture.add(fill(letters, colour, stroke=colour, stroke_width=2, stroke_linejoin='round',
                         transform=f'translate({right - 3},{down + 1})'))
    picture.add(stroke('M-49 -20A53 53 0 0 1 -14 -51', '#FFFFFF', 6.4), circle(2, -53, 3.6, '#FFFFFF'))
    return picture


@piece('race/pickups/money-5', 1, 'green', '#0F6A38')
@piece('race/pickups/money-10', 2, 'blue', '#0A4F96')
@piece('race/pickups/money-20', 3, 'violet', '#43208C')
def money(stars, colour, ink):
    """Bill, 1.2 x 0.66 units, worth more with each star. Origin: its middle."""
    picture = Outlined(-68, -44, 136, 88)
    sheet = 'M-60 -27Q-30 -39 0 -31Q32 -23 60 -34V27Q32 38 0 31Q-30 24 -60 34Z'
    picture.part('sheet', sheet, paint(picture, colour, end=(1, 1)),
                 fill('M-51 -20Q-28 -29 0 -22Q28 -15 51 -24V20Q28 29 0 22Q-28 15 -51 25Z', '#FFFFFF', opacity=.38),
                 stroke('M-57 -25Q-30 -36 0 -28Q32 -20 57 -31', '#FFFFFF', 3.4, opacity=.85),
                 fill('M18 -40Q30 0 16 40H70V-40Z', ink, opacity=.16))
    picture.add(circle(0, 0, 19.5, ink), circle(0, 0, 15.6, paint(picture, 'yellow', end=(1, 1))),
                fill(star(0, .6, 11, 5), '#FFF9DC'))
    for i in range(stars):
        down = (i - (stars - 1) / 2) * 13
        picture.add(fill(star(-39, 1 + down, 7.4, 3.4), ink), fill(star(39, -2 + down, 7.4, 3.4), ink))
    return picture


@piece('race/pickups/diamond-egg')
def diamond_egg():
    """Egg of diamond in a golden cup, 0.9 x 1.1 units. Origin: its middle."""
    picture = Outlined(-50, -62, 100, 122)
    egg = 'M0 -56C24 -56 40 -20 40 6C40 30 24 42 0 42C-24 42 -40 30 -40 6C-40 -20 -24 -56 0 -56Z'
    picture.part('egg', egg, '#4CC9F5',
                 fill('M0 -60L-16 -26L-48 -20V-60Z', '#C9F8FF'), fill('M0 -60L-16 -26H16Z', '#FFFFFF'),
                 fill('M0 -60L16 -26L48 -20V-60Z', '#8DE6FF'), fill('M-16 -26L-48 -20L-44 14L-24 8Z', '#8DE6FF'),
                 fill('M-16 -26H16L24 8H-24Z', '#B6F2FF'), fill('M16 -26L48 -20L44 14L24 8Z', '#35AEEA'),
                 fill('M-24 8H24L0 46Z', '#5AD0FA'), fill('M-24 8L-44 14L-30 46H0Z', '#35AEEA'),
                 fill('M24 8L44 14L30 46H0Z', '#1B7FCB'), stroke('M-30 -14Q-25 -34 -12 -45', '#FFFFFF', 5))
    picture.part('cup', 'M-42 14Q-22 34 0 24Q22 34 42 14Q42 40 14 46L12 50H22Q27 51 26 57H-26Q-27 51 -22 50H-12L-14 46'
                        'Q-42 40 -42 14Z', paint(picture, 'yellow', end=(1, 1)),
                 stroke('M-37 24Q-32 38 -14 42', '#FFFFFF', 3.6, opacity=.9))
    picture.add(circle(0, 36, 5.4, '#FF4B3A', stroke=NAVY, stroke_width=2.2))
    return picture


@piece('race/pickups/golden-helmet')
def golden_helmet():
    """Golden helmet, 1 x 0.85 units. Origin: its middle."""
    picture = Outlined(-46, -48, 106, 88, scale=.84)
    gold = paint(picture, 'yellow', end=(.4, 1))
    picture.part('shell', 'M-28 36Q-44 28 -45 0Q-44 -36 -12 -43Q20 -45 32 -26L37 -10L48 14Q51 29 39 34Q14 41 -8 39'
                          'Q-20 39 -28 36Z', gold, fill('M-50 18Q-16 36 56 20V50H-50Z', '#D96F00', opacity=.4),
                 stroke('M-39 -2Q-36 -24 -20 -33', '#FFFFFF', 6))
    picture.part('strap', 'M-45 -8L8 -11V4L-44 10Z', '#B4560A', stroke('M-50 -4L8 -7', '#FFB44A', 3), inside=True)
    picture.part('goggles', 'M7 -17Q24 -22 38 -16L45 5Q45 15 36 15H18Q7 14 5 3Z', paint(picture, 'blue', end=(1, .4)),
                 fill('M14 -24L30 -24L18 20H4Z', '#FFFFFF', opacity=.85), line=3.6, inside=True)
    picture.part('vent', 'M28 23L46 18L48 26L32 31Z', '#7A3A08', inside=True)
    picture.part('peak', 'M-16 -37Q-8 -49 10 -49L36 -46L63 -36Q68 -32 61 -29.5L36 -30Q16 -25 -4 -29Q-20 -32 -16 -37Z', gold,
                 stroke('M-10 -40Q-4 -45.5 10 -45.5L35 -42.5L61 -33', '#FFFBE0', 3.4))
    return picture


# Crates with boosters

def magnet():
    return (fill('M-21 -22H-7V4A7 7 0 0 0 7 4V-22H21V4A21 21 0 0 1 -21 4Z', '#FF4B3A')
            + fill('M-21 -22H-7V-11H-21ZM7 -22H21V-11H7Z', '#FFFFFF'))


def shield():
    return (fill('M0 -25Q12 -17 23 -18Q24 14 0 27Q-24 14 -23 -18Q-12 -17 0 -25Z', '#1CC9B8')
            + fill('M0 -25Q12 -17 23 -18Q24 14 0 27Z', '#0C93A0') + stroke('M-10 0L-2 9L12 -9', '#FFFFFF', 6.6))


def snowflake():
    arms = ''.join(f'M0 0L{x} {y}' for x, y in ((0, -25), (0, 25), (21.6, -12.5), (-21.6, 12.5), (21.6, 12.5),
                                                (-21.6, -12.5)))
    tips = 'M-7 -23L0 -16L7 -23M-7 23L0 16L7 23M16 -18L14 -8L24 -5M-16 18L-14 8L-24 5M24 5L14 8L16 18M-24 -5L-14 -8L-16 -18'
    return stroke(arms, '#FFFFFF', 6) + stroke(tips, '#FFFFFF', 4.6)


def can():
    return (fill('M-17 -14L-8 -24H14Q19 -24 19 -19V20Q19 25 14 25H-12Q-17 25 -17 20Z', '#FF4B3A')
            + fill('M4 -24H14Q19 -24 19 -19V20Q19 25 14 25H4Z', '#C4233A')
            + fill('M-1 -14L-9 4H-1L-4 18L10 -2H2L6 -14Z', '#FFE067') + fill('M-20 -19l8 -9l6 5l-8 9Z', '#FFFFFF'))


def coins():
    return circle(0, 0, 24, '#FFCB2B') + circle(0, 0, 17.5, '#F59A0C') + fill(star(0, 1, 13, 6), '#FFF6C4')


@piece('race/pickups/crate-coins', 'orange', coins)
@piece('race/pickups/crate-magnet', 'blue', magnet)
@piece('race/pickups/crate-shield', 'yellow', shield)
@piece('race/pickups/crate-ice', 'ice', snowflake)
@piece('race/pickups/crate-fuel', 'green', can)
def booster_crate(colour, icon):
    """Crate with a gift in it, 1 x 1 unit. Origin: middle of its bottom edge."""
    picture = Outlined(-56, -106, 112, 112)
    picture.part('box', 'M-42 -100H42Q50 -100 50 -92V-8Q50 0 42 0H-42Q-50 0 -50 -8V-92Q-50 -100 -42 -100Z',
                 paint(picture, colour, end=(1, 1)), stroke('M-45 -10V-90Q-45 -95 -40 -95H40', '#FFFFFF', 5, opacity=.75))
    picture.part('front', 'M-28 -86H28Q36 -86 36 -78V-22Q36 -14 28 -14H-28Q-36 -14 -36 -22V-78Q-36 -86 -28 -86Z',
                 '#2B345C', fill('M-40 -90H40V-78H-40Z', NAVY, opacity=.6), inside=True)
    for x, y, right, down in (-50, -100, 1, 1), (50, -100, -1, 1), (-50, 0, 1, -1), (50, 0, -1, -1):
        picture.part(f'corner{x}{y}', f'M{x} {y + 26 * down}V{y + 8 * down}Q{x} {y} {x + 8 * right} {y}H{x + 26 * right}Z',
                     paint(picture, 'steel', end=(1, 1)))
    picture.add(bolts(*((x, y) for x in (-42.5, 42.5) for y in (-92.5, -7.5)), radius=2.8),
                group('icon', icon(), transform='translate(0,-50)'))
    return picture
