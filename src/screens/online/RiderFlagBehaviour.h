/*
 * Declares the flag over a rider, which is filled once through SetData and then keeps its own
 * place and direction every frame.
 */
#pragma once

#include "engine/render/Renderer.h"
#include "engine/render/TextMesh.h"

// Name and picture over a rider in races against others.
class RiderFlagBehaviour : public Component {
public:
    void SetData(bool isPlayer);
    void UpdateImageSize(bool success);

    void Describe(Fields& fields) override;
    void OnLateFrame() override;

private:
    Ref<Sprite> HeadOf(bool isPlayer) const;
    Routine Shrink();

    Ref<SpriteRenderer> imageSpriteRenderer;
    Ref<TextMesh> nameTextMesh;
    Ref<Sprite> _defaultPlayerSprite;
    Ref<Sprite> _defaultOpponentSprite;
    Ref<SceneObject> _flagContainer;
    vec3 _defaultPlayerPosition;
    vec3 _defaultOpponentPosition;
    float desiredSpriteBoundrySize = 1.12f;
    // Divides the scale and also speeds up the shrinking, so it must be above zero: at zero the
    // loop in Shrink would never end.
    float playerFlagDownscaling = 1.5f;
    bool _isPlayer = false;
};
