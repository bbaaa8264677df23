/*
 * Fills the labels of a multiplayer result from the view's state. Render copies finished strings
 * and colours and computes nothing, so formatting has to be done before the data is set. The two
 * group views add nothing to their base.
 */
#include "screens/MultiplayerResultViews.h"

#include "core/extensions/EngineUiExtensions.h"
#include "engine/scene/Fields.h"

using EngineUiExtensions::TrySetColor;
using EngineUiExtensions::TrySetText;

template struct Registered<PostMultiplayerTimeView>;
template struct Registered<PostMultiplayerTimeTrick>;
template struct Registered<PostMultiplayerTrick>;
template struct Registered<PostMultiplayerTimeTricks>;
template struct Registered<PostMultiplayerTricks>;

void PostMultiplayerTimeView::Describe(Fields& fields) {
    fields("TimeFinal1Text", TimeFinal1Text);
    fields("TimeFinal2Text", TimeFinal2Text);
}

void PostMultiplayerTimeView::Render() {
    TrySetText(TimeFinal1Text, State().TimeFinal1);
    TrySetText(TimeFinal2Text, State().TimeFinal2);
}

void PostMultiplayerTimeTrick::Describe(Fields& fields) {
    fields("TrickNameText", TrickNameText);
    fields("Time1Text", Time1Text);
    fields("Time2Text", Time2Text);
}

// Each time has a colour of its own that comes with the data, so which of the two stands out is
// decided by whoever fills it.
void PostMultiplayerTimeTrick::Render() {
    TrySetText(TrickNameText, State().TrickName);
    TrySetText(Time1Text, State().Time1);
    TrySetColor(Time1Text, State().Color1);
    TrySetText(Time2Text, State().Time2);
    TrySetColor(Time2Text, State().Color2);
}

void PostMultiplayerTrick::Describe(Fields& fields) {
    fields("TrickName", TrickName);
    fields("TrickCount", TrickCount);
}

// The label TrickName takes its text from TrickNameText, and the count arrives as text too.
void PostMultiplayerTrick::Render() {
    TrySetText(TrickName, State().TrickNameText);
    TrySetText(TrickCount, State().TrickCountText);
}
