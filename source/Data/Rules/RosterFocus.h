#pragma once
#include "Data/Rules/IPlayerState.h"

namespace Tessarin {

class UserDataController;

// A task leads to a roster without naming a character: its go-to target has the focus "Level" or "Equipment". Returns
// the character of that type for whom the player can take such a step, if possible one that he can pay for, or an empty
// id if nobody has a step left. Any other focus is returned unchanged.
Text ResolveRosterFocus(const Text& focus, std::string_view characterType, const UserDataController& player,
                        const GameContent& content);

}  // namespace Tessarin
