#pragma once

namespace player {

// Shows dialogues for purchases, adverts, sign-ins and what is shared, whose outcome the player decides, and for web pages
// that would open. Call it when somebody plays who can see the screen. Without it there are no dialogues, and the services
// act as they are configured.
void showPhoneDialogs();

// Shows only the dialogues for signing in with Apple, Google or Facebook. A player who agrees always gets the
// same account, so he finds his progress again.
void letPersonSignIn();

}  // namespace player
