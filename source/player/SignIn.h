#pragma once

namespace player {

// For a game that a person plays: he is asked before each sign-in with an account of Apple, Google or Facebook. Whoever
// agrees is the same person everywhere, and finds his progress again.
void letPersonSignIn();

}  // namespace player
