#pragma once

namespace engine {

// For whoever has switched the Pointers off for a moment, such as for an animation that the player has set off himself. Call it
// when they are on again: what he has tapped meanwhile is pressed in the next frame. Does nothing while others keep
// them off.
//
// The tapped object must still be there, and must not be the one that he has tapped before: the second half of a
// double tap does nothing, so nobody buys twice. A tap is forgotten after a second. One on a popup's background doesn't
// count, because it would close the popup unread.
void takeLateTap();

}  // namespace engine
