#pragma once
#include "engine/maths/Rect.h"

namespace engine {

// Call it when other things have come to stand in an area of the screen, as when a list closes up. If the player's last
// touch was there, another one in the same place does nothing for half a second: he meant what stood there before.
void ignoreSecondTap(const Rect& area);

}  // namespace engine
