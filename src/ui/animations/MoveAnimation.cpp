/*
 * Moves its object away from local zero and back, a second each way, for as long as it is enabled.
 */
#include <optional>

#include "engine/animation/Tween.h"
#include "engine/scene/Fields.h"

// An arrow that draws back and springs forward again. No template has it yet.
class MoveAnimation : public Component {
public:
    enum class Directions { up, down, left, right };

    void Describe(Fields& fields) override {
        fields("ArrowDirection", ArrowDirection);
        fields("animationRange", animationRange);
    }
    void OnEnable() override {
        // Indexed by the value of Directions, so both must keep the same order.
        static constexpr vec3 directions[] = {{0, 1, 0}, {0, -1, 0}, {-1, 0, 0}, {1, 0, 0}};
        vec3 direction = directions[static_cast<std::size_t>(ArrowDirection)];
        sequence.emplace(Object());
        // The minus draws it back first: up with a range of 10 goes to (0, -10, 0), then returns
        // to zero.
        sequence->MoveTo(Object(), direction * -animationRange, 1, Ease::QuadOut)
            .MoveTo(Object(), vec3(0), 1, Ease::QuadIn)
            .Loops(-1)
            .Start();
    }
    void OnDisable() override {
        sequence->Kill();
        // The loop can be cut off anywhere, so the object is put back where the next one begins.
        Object().SetLocalPosition(vec3(0));
    }

private:
    Directions ArrowDirection = Directions::up;
    float animationRange = 10;
    std::optional<Sequence> sequence;
};

template struct Registered<MoveAnimation>;
