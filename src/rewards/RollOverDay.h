#pragma once

// Begins the new day for all that is daily: missions, the free spin, a premium spin that was bought, videos,
// and the first look at ranked races. Whoever notices that the day has changed calls it; it does nothing on
// the same day, and while the prize wheel turns or shows what was won. True if a new day began.
bool RollOverDay();
