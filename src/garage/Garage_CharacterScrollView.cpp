/*
 * Shows the riders as a carousel in which size, height and tint follow the distance from the
 * middle. SetUp makes one place per bike, and the position in both vectors, the style id and the
 * click index are the same number. A click or a turn of the wheel ends in PressedItem, which only
 * tells panelDelegate; the row moves when CenterOnSelectedItemSmooth is called. That glides the
 * content, and in each late frame every place measures itself anew and passes the result to its
 * picture.
 */
#include "garage/Garage_CharacterScrollView.h"

#include "core/AsyncProcessor.h"
#include "core/StartupState.h"
#include "data/BikeData.h"
#include "data/GarageCharacterSpriteCache.h"
#include "engine/animation/Tween.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/physics/Layers.h"
#include "engine/resources/Resources.h"
#include "engine/scene/Fields.h"
#include "engine/scene/Template.h"
#include "ui/lists/ScrollGeometry.h"

template struct Registered<Garage_Character2D>;
template struct Registered<Garage_CharacterBehaviour>;
template struct Registered<Garage_CharacterScrollView>;

static constexpr const char* IdleState = "rig|Garage_anim_Idle";

// --- The picture ---

void Garage_Character2D::Describe(Fields& fields) {
    fields("character", character);
    fields("characterAnim", characterAnim);
}

void Garage_Character2D::Init(int styleId) {
    style = styleId;
    // The resting place, from which UpdateImage works out the height each time. Lowering the
    // current position instead would add up from frame to frame.
    positionLocation = Get<RectTransform>()->Position;
    garageScroll = GetInParents<Garage_CharacterScrollView>();
}

void Garage_Character2D::UpdateImage(float value) {
    lastValue = std::exchange(currentValue, value);
    SceneObject& picture = character->Object();
    // More than one unit away, the rider is switched off and neither loaded nor animated.
    if (value > 1) {
        if (picture.Active()) picture.SetActive(false);
        return;
    }
    if (!_loaded || !picture.Active()) {
        GarageCharacterEntry entry;
        GarageCharacterSpriteCache::Default().GetOrLoadSync(style, entry);
        // Without a sprite `_loaded` stays false, so the next frame asks again.
        if (!_loaded && entry.Sprite) {  // it may still be on its way
            _loaded = true;
            character->Sprite = entry.Sprite;
            auto location = BikeLineupManager::data().GetLocationRecord(style);
            // Adds to the position, so it may happen only once per rider, which `_loaded` ensures.
            character->Get<RectTransform>()->Position += vec2(location->Position);
            picture.SetLocalScale(location->Scale);
        }
        picture.SetActive(true);
    }
    if (characterAnim) Animate();

    constexpr float Sinks = 130;  // units at a distance of 1
    // At 0.25 this is 0.45: the rider sinks by 32.5 units, has a scale of 0.55 and a tint of about
    // 0.52, 0.60 and 0.96. Red and green are held at 0 further out; blue needs no limit, as
    // `shrinks` is at most 1.8 here.
    float shrinks = 1.8f * value;
    Get<RectTransform>()->Position.y = positionLocation.y - Sinks * value;
    Object().SetLocalScale(vec3(std::max(0.0f, 1 - shrinks)));
    character->Tint = {std::max(0.0f, 1 - 1.0769230f * shrinks), std::max(0.0f, 1 - 0.8968610f * shrinks),
                       1 - 0.1f * shrinks, 1};
}

void Garage_Character2D::Animate() {
    // Works because SetUp gives each rider his index as style.
    bool isSelected = garageScroll && garageScroll->SelectedIndex() == style;
    if (!isSelected && stayStillOnce) {
        characterAnim->SetBool("stayStill", true);
        stayStillOnce = false;
    } else if (isSelected && changeOnce) {
        characterAnim->SetInteger("animation", Random::Range(1, 4));
        characterAnim->SetBool("stayStill", false);
        changeOnce = false;
        // Arms the first branch again, so that he is stilled once when another rider is selected.
        stayStillOnce = true;
    } else if (lastValue == currentValue && characterAnim->NormalisedTime() > 0.95f &&
               characterAnim->State() != IdleState) {
        // The row rests and the clip is nearly over, so he goes back to standing still.
        characterAnim->SetBool("stayStill", true);
    }
}

// --- Its place ---

void Garage_CharacterBehaviour::Describe(Fields& fields) {
    fields("layoutElement", layoutElement);
    fields("clickIndexDelegate", clickIndexDelegate);
    fields("garage_Character2D", garage_Character2D);
}

void Garage_CharacterBehaviour::SetStyleID(int id) {
    styleID = id;
    Actualize(id);
}

void Garage_CharacterBehaviour::Actualize(int styleId) {
    garage_Character2D->Init(styleId);
    clickIndexDelegate->index = styleId;
}

void Garage_CharacterBehaviour::SetLayout(float, float height) { layoutElement->Least.y = height; }

// After the carousel has moved.
void Garage_CharacterBehaviour::OnLateFrame() {
    if (!scrollRectTransform) return;
    vec3 middle = ScrollGeometry::GetWidgetWorldPoint(*Get<RectTransform>());
    float x = ScrollGeometry::GetWorldPointInWidget(*scrollRectTransform, middle).x;
    // An offset of 1100 units gives 1, the limit at which UpdateImage hides the rider; 275 gives
    // 0.25.
    garage_Character2D->UpdateImage(std::abs(x / 11) / 100);
}

// --- The carousel ---

void Garage_CharacterScrollView::Describe(Fields& fields) {
    fields("_container", _container);
    fields("_contentRectTransform", _contentRectTransform);
    fields("_scrollRectTransform", _scrollRectTransform);
    fields("_scrollRect", _scrollRect);
    fields("_scrollViewController", _scrollViewController);
    fields("TweeningDuration", TweeningDuration);
}

void Garage_CharacterScrollView::SetUp() {
    _scrollViewController->ScrollDelegate = Action<bool>(this, &Garage_CharacterScrollView::SetIsScrolling);
    // A later Init only renews the delegate; the places are made once.
    if (!_characterToogles.empty()) return;
    _scrollRect->Changed.Add(Action<vec2>(this, &Garage_CharacterScrollView::StopAtEnds));
    // Goes from the last child to the first, so removing one doesn't shift those still to come.
    for (int i = _container->ChildCount(); i-- > 0;) _container->Child(i).DestroyNow();
    auto pattern = Resources::Load<Template>("Prefabs/UI/Garage_Character");
    for (int i = 0; i < BikeLineupManager::LengthOfBikes(); ++i) {
        SceneObject& place = pattern->Create(_container.Get());
        place.SetName("Garage_Character" + ToText(i));
        place.SetLayer(Layers::Find("UI"));
        Ref<Garage_CharacterBehaviour> behaviour = place.Get<Garage_CharacterBehaviour>();
        behaviour->scrollRectTransform = _scrollRectTransform;
        behaviour->scrollRect = _scrollRect;
        behaviour->SetStyleID(i);
        behaviour->SetLayout(0, _scrollRectTransform->Size().y);
        behaviour->clickIndexDelegate->indexDelegate =
            Action<int>(this, &Garage_CharacterScrollView::PressedItem);
        _characterBehaviours.push_back(behaviour);
        Ref<Toggle> toggle = place.Get<Toggle>();
        toggle->SetQuietly(false);
        toggle->Group = _container->Get<ToggleGroup>();
        _characterToogles.push_back(toggle);
    }
}

// Once the screen has its size.
void Garage_CharacterScrollView::OnEnable() {
    StartupState::MB->DelayToNextFrame(Action<>(this, &Garage_CharacterScrollView::CenterAtOnce));
}

void Garage_CharacterScrollView::CenterAtOnce() {
    // The screen may have been closed again within that frame, and OnDisable then has reset the
    // index.
    if (Object().IsShown() && _selectedIndex >= 0) CenterOnSelectedItemSmooth(_selectedIndex, 0);
}

void Garage_CharacterScrollView::OnDisable() {
    Tween::Stop(Object(), "glide");
    _selectedIndex = -1;
    // Matches no index, so the arrival plays again even if the same rider is centred at the next
    // opening.
    _lastSelectedIndex = -5;
}

void Garage_CharacterScrollView::SetIsScrolling(bool isScrolling) {
    // Otherwise the glide and the player's finger would both move the content.
    if (isScrolling) Tween::Stop(Object(), "glide");
}

// A flick doesn't carry all riders out of sight.
void Garage_CharacterScrollView::StopAtEnds(vec2) {
    constexpr float Room = 40;  // behind the middle
    float speed = _scrollRect->Velocity().x;
    if (_scrollRect->IsDragged() || speed == 0) return;
    const auto& end = speed > 0 ? _characterBehaviours.front() : _characterBehaviours.back();
    float place = _scrollViewController->CenterOnItem(*end->Get<RectTransform>());
    // Moving right, the first rider may get at most 40 units past the middle; moving left, the
    // same holds for the last one.
    if (speed > 0 ? place > Room : place < -Room) _scrollRect->StopMovement();
}

void Garage_CharacterScrollView::OnScroll(PointerEvent& event) {
    constexpr double Pause = 0.15;  // seconds: a touchpad sends many small turns
    // A vertical turn of -1 gives 1 and so the next rider.
    float way = event.Scroll.x - event.Scroll.y;
    int next = _selectedIndex + (way > 0 ? 1 : -1);
    bool isThere = next >= 0 && next < static_cast<int>(_characterBehaviours.size());
    if (way == 0 || !isThere || Time::RealNow - _wheelTurned < Pause) return;
    _wheelTurned = Time::RealNow;
    // Takes the same way as a click, so a disabled scroll blocks the wheel too.
    _characterBehaviours[static_cast<std::size_t>(next)]->clickIndexDelegate->Click();
}

void Garage_CharacterScrollView::PressedItem(int index) {
    if (CanScroll() && panelDelegate) panelDelegate(index);
}

bool Garage_CharacterScrollView::SetToggleByIndex(int index) {
    if (!Object().IsShown() || index < 0 || index >= static_cast<int>(_characterToogles.size())) return false;
    if (_activeStyleToggle) _activeStyleToggle->SetQuietly(false);
    _activeStyleToggle = _characterToogles[static_cast<std::size_t>(index)];
    _activeStyleToggle->SetQuietly(true);
    return true;
}

void Garage_CharacterScrollView::CenterOnSelectedItemSmooth(int index, int duration) {
    if (index < 0 || index >= static_cast<int>(_characterBehaviours.size())) return;
    // Kept even if the toggle below refuses because the view is hidden; CenterAtOnce can then
    // finish the work after OnEnable.
    _selectedIndex = index;
    SetToggleByIndex(index);
    // Items that were made in this frame have no places yet.
    for (const Ref<LayoutController>& layout : _container->GetAll<LayoutController>()) layout->Arrange();
    const auto& chosen = _characterBehaviours[static_cast<std::size_t>(index)];
    SnapTo(*chosen->Get<RectTransform>(), duration == -1 ? TweeningDuration : static_cast<float>(duration),
           index);
}

void Garage_CharacterScrollView::SnapTo(const RectTransform& target, float duration, int index) {
    float start = _contentRectTransform->Position.x;
    // With the content at -300 and an item 200 right of the middle, it ends at -500.
    float end = start - _scrollViewController->CenterOnItem(target);
    auto place = [this](float x) { _contentRectTransform->Position = {x, 0}; };
    Tween::Stop(Object(), "glide");
    // Leftover speed from a flick would carry the row away from its goal.
    _scrollRect->StopMovement();
    if (std::abs(duration) < 0.01f) {
        place(end);
    } else {
        Tween::Run(Object(), "glide",
                   {.From = vec4(start),
                    .To = vec4(end),
                    .Seconds = duration,
                    .Ease = Ease::SineOut,
                    .OnStep = [place](vec4 x) { place(x.x); }});
    }
    // Centring the same rider again doesn't replay his arrival.
    if (index == _lastSelectedIndex) return;
    _characterBehaviours[static_cast<std::size_t>(index)]->Character()->ChangeOnce();
    _lastSelectedIndex = index;
}
