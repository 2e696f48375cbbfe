#pragma once

namespace engine {

// Call it when other things have come to stand where the player may have tapped just now, as when a list closes up. For
// half a second, a touch in the place of his last one then does nothing: he meant what stood there before.
void ignoreSecondTap();

}  // namespace engine
