"""The bike with its rider, put together from their parts.

Lengths are in units. Places on the bike count from the middle of its body, to the right and up.
"""
import math
from typing import NamedTuple


class Pose(NamedTuple):
    """Places on the bike; of hands and feet, the near one first."""
    hip: tuple
    lean: float             # degrees that the back leans forward
    hands: tuple = ((.26, .66), (.35, .687))
    feet: tuple = ((-.16, -.15), (-.10, -.15))


POSES = {
    'ride': Pose((-.40, .62), 56),
    'stand': Pose((-.34, .86), 66),
    'lean-back': Pose((-.62, .58), 40),
    'jump': Pose((-.52, .80), 62),
    'land': Pose((-.46, .52), 66),
    'flip': Pose((-.42, .68), 44),
    'thrown': Pose((0, 0), 16, hands=((.60, .30), (-.45, .62)), feet=((-.40, -.66), (.50, -.60))),
}
FAR_SIDE = '#999EBD'        # darkens the arm and the leg behind the bike


def bend(start, end, upper, lower, side):
    """Where the elbow or knee is between two joints. Side, 1 or -1, is the way it points."""
    distance = min(math.dist(start, end), (upper + lower) * .999)
    angle = math.atan2(end[1] - start[1], end[0] - start[0])
    angle += side * math.acos((upper ** 2 + distance ** 2 - lower ** 2) / (2 * upper * distance))
    return start[0] + upper * math.cos(angle), start[1] + upper * math.sin(angle)


class Hero:
    """Rides on the ground at x, the front wheel lifted by a wheelie, or flies at x, y. Turn and wheelie are in degrees.

    Bike and rider are the folders of their parts; '' leaves one of them out. A ghost has an opacity below 1.
    """

    def __init__(self, ground, x, y=None, turn=0, wheelie=0, pose='ride', bike='first', rider='first', opacity=1):
        self.pose, self.bike, self.rider, self.opacity = POSES[pose], bike, rider, opacity
        self.flies = y is not None
        self.x, self.y, self.turn = x, y, turn
        self.rear, front = x - .62, x + .62     # where the wheels touch the ground
        if not self.flies:
            slope = math.atan2(ground(front) - ground(self.rear), front - self.rear)
            self.turn = math.degrees(slope) + wheelie
            self.x, self.y = self.rear - .4 * math.sin(slope), ground(self.rear) + .4 * math.cos(slope)
            self.x, self.y = self.place(.65, .45)       # from the rear axle to the middle
        self.upside_down = abs(self.turn) > 90
        self.axles = [(along, -.51 if self.flies else -.45) for along in (-.65, .65)]       # in the air the wheels hang

    def place(self, right, up):
        """Where a place on the bike is in the world."""
        cos, sin = math.cos(math.radians(self.turn)), math.sin(math.radians(self.turn))
        return self.x + right * cos - up * sin, self.y + right * sin + up * cos

    def above_hip(self, up, forward):
        lean = math.radians(self.pose.lean)
        return (self.pose.hip[0] + up * math.sin(lean) + forward * math.cos(lean),
                self.pose.hip[1] + up * math.cos(lean) - forward * math.sin(lean))

    def draw(self, stage):
        stage.see_through(self.opacity, self.draw_parts)

    def draw_parts(self, stage):
        def part(piece, joint, angle=0, colour='#FFFFFF'):
            stage.sprite(piece, *self.place(*joint), turn=self.turn + angle, zoom=4, colour=colour)

        def limb(piece, joint, end, colour):
            """A part that hangs down from its joint, turned towards the next one."""
            part(piece, joint, math.degrees(math.atan2(end[1] - joint[1], end[0] - joint[0])) + 90, colour)

        def arm(hand, colour):
            shoulder = self.above_hip(.46, .01)
            elbow = bend(shoulder, hand, .30, .30, -1)
            limb(f'riders/{self.rider}/arm-upper', shoulder, elbow, colour)
            limb(f'riders/{self.rider}/arm-lower', elbow, hand, colour)

        def leg(ankle, colour):
            knee = bend(self.pose.hip, ankle, .45, .42, 1)
            limb(f'riders/{self.rider}/shin', knee, ankle, colour)
            part(f'riders/{self.rider}/boot', ankle, colour=colour)
            limb(f'riders/{self.rider}/thigh', self.pose.hip, knee, colour)

        (near_hand, far_hand), (near_foot, far_foot) = self.pose.hands, self.pose.feet
        if self.rider:
            arm(far_hand, FAR_SIDE)
            leg(far_foot, FAR_SIDE)
        if self.bike:
            for axle in self.axles:
                part(f'bikes/{self.bike}/wheel', axle, -20)
            part(f'bikes/{self.bike}/swingarm', (-.18, -.30), 17.7)
            part(f'bikes/{self.bike}/fork', self.axles[1], 23.3)
            part(f'bikes/{self.bike}/body', (0, 0))
        if self.rider:
            leg(near_foot, '#FFFFFF')
            part(f'riders/{self.rider}/torso', self.pose.hip, -self.pose.lean)
            arm(near_hand, '#FFFFFF')
            part(f'riders/{self.rider}/head', self.above_hip(.57, .04), 14 if self.upside_down else 2 - self.turn / 2)

    def draw_shadow(self, stage):
        if self.opacity < 1:        # a ghost has none
            return
        (rear, _), (front, _) = (self.place(*axle) for axle in self.axles)
        height = self.y - .85 - stage.ground(self.x)
        stage.shadow((rear + front) / 2, 0, 1.1, opacity=1 / (1 + .2 * height))
        for axle in self.axles:
            x, y = self.place(*axle)
            stage.shadow(x, 0, .42, opacity=max(0, .8 - 1.3 * (y - .4 - stage.ground(x))))

    def draw_swoosh(self, stage):
        """Arcs that trail both wheels while the bike turns over."""
        for right, up in self.axles:
            angle = math.degrees(math.atan2(up, right))
            stage.sprite('race/common/swoosh', self.x, self.y, .03, turn=self.turn + angle + 4, size=.95)
