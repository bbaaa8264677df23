/*
 * Fills a row of a leaderboard, and fills it again whenever its cell is to show another rider.
 * ScrollCellIndex takes the record from the local or the global board and passes it to setData,
 * which writes texts, medal and picture. The picture is delivered by a callback, so the row keeps
 * its record in _data to tell whether the answer still belongs to it.
 */
#include "screens/online/LeaderboardEntryBehaviour.h"

#include "core/extensions/EngineUiExtensions.h"
#include "core/extensions/NumberExtensions.h"
#include "data/BikeData.h"
#include "engine/base/Text.h"
#include "engine/scene/Fields.h"
#include "online/MultiplayerManager.h"

using namespace EngineUiExtensions;

template struct Registered<LeaderboardEntryBehaviour>;
template struct Registered<LeaderboardScrollIndexCallback>;

void LeaderboardEntryBehaviour::Describe(Fields& fields) {
    fields("leaderboardPanel", leaderboardPanel);
    fields("_highlight", _highlight);
    fields("_position", _position);
    fields("_name", _name);
    fields("_cups", _cups);
    fields("_cupIcon", _cupIcon);
    fields("_integralIcon", _integralIcon);
    fields("_picture", _picture);
    fields("_defaultPicture", _defaultPicture);
    fields("_riders", _riders);
    fields("_frames", _frames);
    fields("_topThree", _topThree);
    fields("firstPlace", firstPlace);
    fields("secondPlace", secondPlace);
    fields("thirdPlace", thirdPlace);
    fields("firstColor", firstColor);
    fields("secondColor", secondColor);
    fields("thirdColor", thirdColor);
    fields("defaultColor", defaultColor);
}

void LeaderboardEntryBehaviour::setData(std::shared_ptr<LeaderboardRecord> record) {
    _data = std::move(record);
    // Without a record the row keeps its old texts, but as _data is now empty, a picture that
    // comes late is dropped for the default one.
    if (!_data) return;
    // The player's own row takes his name from MultiplayerManager, not from the record, and below
    // the bike he has selected now.
    std::string name = _data->IsMe ? MultiplayerManager::PlayerName() : _data->Name;
    TrySetText(_name, name);
    TrySetText(_cups, NumberExtensions::PrettyString(_data->Cups));
    SetPosition(_data->Rank);
    auto bike = _data->IsMe ? BikeLineupManager::data().GetSelected() : nullptr;
    TrySetSprite(_defaultPicture, bike ? BikeLineupManager::GetIcon(bike->ID()) : RiderOf(name));
    // Removes the picture of the rider shown before, which would otherwise stay until the answer
    // comes. It has to precede the request: afterwards it could wipe out a picture delivered at
    // once.
    ShowPicture(_data->FBID, {});
    MultiplayerManager::GetPictureWithCallback(
        _data->FBID, Action<std::string, Ref<Sprite>>(this, &LeaderboardEntryBehaviour::ShowPicture));
    TrySetActive(_highlight, _data->IsMe);
    bool countsCups = _data->Model == "leaderboard";
    TrySetSceneObjectActive(_cupIcon, countsCups);
    TrySetSceneObjectActive(_integralIcon, !countsCups);
    // The greater of both ranks decides: with 150 in the record and 230 in MultiplayerManager the
    // player's own row is hidden here. Rows of others are shown whatever their rank.
    TrySetActive(leaderboardPanel,
                 !_data->IsMe || std::max(_data->Rank, MultiplayerManager::Rank) <= LastPlace);
}

// It may come late, when the row shows somebody else.
void LeaderboardEntryBehaviour::ShowPicture(std::string fbid, Ref<Sprite> picture) {
    if (!_data || _data->FBID != fbid) picture = {};
    if (_picture) _picture->Sprite = picture;
    TrySetSceneObjectActive(_picture, bool(picture));
    TrySetSceneObjectActive(_defaultPicture, !picture);
}

// The same name gets the same rider as long as the list of riders is unchanged. "AB" gives 65 * 31
// + 66 = 2081, which with four riders is number 1.
Ref<Sprite> LeaderboardEntryBehaviour::RiderOf(const std::string& name) const {
    if (_riders.empty()) return {};
    std::uint32_t sum = 0;
    // The sum is unsigned and may wrap around. The cast keeps letters beyond ASCII from counting
    // as negative where char is signed.
    for (char letter : name) sum = sum * 31 + static_cast<unsigned char>(letter);
    return _riders[sum % _riders.size()];
}

void LeaderboardEntryBehaviour::SetPosition(int position) {
    const struct {
        Ref<Sprite> medal;
        Color colour;
    } best[] = {{firstPlace, firstColor}, {secondPlace, secondColor}, {thirdPlace, thirdColor}};
    constexpr float upOnMedal = 5;
    bool isBest = position >= 1 && position <= 3;
    // For ranks outside 1 to 3 the 0 is a mere filler; each use of `place` below depends on
    // isBest.
    std::size_t place = isBest ? static_cast<std::size_t>(position - 1) : 0;
    TrySetText(_position, ToText(position));
    TrySetColor(_position, isBest ? best[place].colour : defaultColor);
    _position->Get<RectTransform>()->Position.y = isBest ? upOnMedal : 0;
    for (std::size_t i = 0; i < _frames.size(); ++i) TrySetActive(_frames[i], isBest && i == place);
    // Otherwise the old medal stays in the image, which the next line hides.
    if (isBest) TrySetSprite(_topThree, best[place].medal);
    TrySetSceneObjectActive(_topThree, isBest);
}

// --- The cell of the list ---

void LeaderboardScrollIndexCallback::Describe(Fields& fields) {
    fields("_entryBehaviour", _entryBehaviour);
    fields.Operation("ScrollCellIndex", this, &LeaderboardScrollIndexCallback::ScrollCellIndex);
}

void LeaderboardScrollIndexCallback::ScrollCellIndex(int idx) {
    LeaderboardList& boards = MultiplayerManager::Leaderboard;
    bool isLocal = boards.SelectedType == LeaderboardTypes::LOCAL;
    // The record is looked up at each call, so after a change of SelectedType a cell shows the
    // other board once it is called again.
    _entryBehaviour->setData((isLocal ? boards.GetLocal() : boards.GetGlobal()).GetItem(idx));
}
