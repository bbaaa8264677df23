#pragma once

// The ways to races against others, for every button that leads there. Whoever may not go there yet is stopped
// by the button.
namespace RacesAgainstOthers {

bool GoToMultiplayer();  // false if there is no such level
bool GoToRanked();       // the same

}  // namespace RacesAgainstOthers
