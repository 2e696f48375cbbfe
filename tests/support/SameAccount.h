#pragma once

namespace backend::game {
class Player;
}

namespace Tessarin {

class UserDataController;

// Expects the device to know what the backend knows about its player: balances, characters, missions, masteries, gifts,
// tasks, offers and squads. Both are asked at the same moment, after a launch or another full answer. GameTest has it as
// expectWhatTheBackendKnows().
void expectSameAccount(const UserDataController& mirror, const backend::game::Player& account);

}  // namespace Tessarin
