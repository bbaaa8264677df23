/*
 * Collects the rectangles of visible graphics in a band at the top of the notice's parent, then
 * tries places from the middle outwards and moves the notice to where they cover the least width.
 * The whole scene is searched from its root, so all rectangles are first brought into the parent's
 * coordinates.
 */
#include "screens/notices/FreeRoom.h"

#include <algorithm>

#include "engine/ui/Graphic.h"

namespace {

// What stands along the edge, in the coordinates of the notice's parent.
struct Row {
    const SceneObject& space;
    const SceneObject& notice;
    Rect room;
    std::vector<Rect> taken;

    // A turned or mirrored rectangle has its corners in another order, so the bounds are taken
    // over all four.
    Rect Place(RectTransform& rectangle) const {
        vec3 corners[4];
        rectangle.WorldCorners(corners);
        vec2 min = vec2(space.ToLocal(corners[0])), max = min;
        for (vec3 corner : corners) {
            min = glm::min(min, vec2(space.ToLocal(corner)));
            max = glm::max(max, vec2(space.ToLocal(corner)));
        }
        return {min, max - min};
    }

    void Collect(SceneObject& object) {
        if (!object.Active() || &object == &notice) return;
        if (Ref<RectTransform> rectangle = object.Get<RectTransform>()) {
            Rect place = Place(*rectangle);
            bool isInside = place.Max().y > room.min.y && place.min.y < room.Max().y;
            // Without a mask, children may reach beyond their parent, so the walk goes on below an
            // object that is itself outside the band.
            if (!isInside && object.Get<Mask>()) return;  // nor is anything in it
            Ref<Graphic> graphic = object.Get<Graphic>();
            // In a band 1000 wide and 70 high, whatever is wider than 500 or higher than 210 is
            // left out. Its children are still looked at.
            bool isBackdrop = place.size.x > room.size.x / 2 || place.size.y > 3 * room.size.y;
            bool counts = !isBackdrop && place.size.x > 24;  // what is smaller is confetti
            if (isInside && counts && graphic && graphic->Enabled() && graphic->Tint.a > 0)
                taken.push_back(place);
        }
        for (int i = 0; i < object.ChildCount(); ++i) Collect(object.Child(i));
    }

    // Overlapping places count twice: between 0 and 100, places at 20..50 and 40..60 give 30 + 20
    // = 50.
    float Covered(float from, float to) const {
        float sum = 0;
        for (const Rect& place : taken)
            sum += std::max(std::min(to, place.Max().x) - std::max(from, place.min.x), 0.0f);
        return sum;
    }
};

}  // namespace

void StandInFreeRoom(RectTransform& notice, float height) {
    constexpr float Margin = 16, Step = 4;
    SceneObject& parent = *notice.Object().Parent();
    Rect room = parent.Get<RectTransform>()->Rect();
    room = {{room.min.x, room.Max().y - height}, {room.size.x, height}};
    Row row{parent, notice.Object(), room, {}};
    SceneObject* root = &parent;
    while (root->Parent()) root = root->Parent();
    row.Collect(*root);

    // With a room of 1000 and a notice of 400 the search reaches 500 - 200 - 16 = 284 to either
    // side. If the notice is too wide, `farthest` is negative, the loop doesn't run and the notice
    // stays in the middle.
    float half = notice.SizeDelta.x / 2, farthest = room.size.x / 2 - half - Margin;
    float best = 0, covered = row.Covered(room.Middle().x - half, room.Middle().x + half);
    for (float way = Step; way <= farthest; way += Step)
        for (float place : {-way, way}) {
            float middle = room.Middle().x + place;
            float covers = row.Covered(middle - half, middle + half);
            // Less, not equal: a tie keeps the place found earlier, which is nearer to the middle,
            // or the left one of a pair.
            if (covers < covered) covered = covers, best = place;
        }
    notice.Position.x = best;
}
