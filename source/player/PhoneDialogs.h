#pragma once

namespace player {

// For a game that somebody plays who sees the screen: he is asked before each purchase, advert and sign-in, and his
// answer decides how that ends. Otherwise nobody is asked, and what the phone's services are set to happens.
void showPhoneDialogs();

// Only the sign-ins with an account of Apple, Google or Facebook. Whoever agrees is the same person everywhere, and finds
// his progress again.
void letPersonSignIn();

}  // namespace player
