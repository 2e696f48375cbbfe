#pragma once

namespace backend::game {
class Player;
}

namespace Tessarin {

class UserDataController;

// Checks that the device's data about the player equals the backend's: balances, characters, missions,
// masteries, gifts, tasks, offers and squads. Call it after a launch or another complete answer. In a
// GameTest, call expectWhatTheBackendKnows() instead.
void expectSameAccount(const UserDataController& mirror, const backend::game::Player& account);

}  // namespace Tessarin
