/*
 * Holds the player's last state and turns the difference between it and a new one into events.
 * UpdateData() announces level-ups and rewards before it replaces _data, since the comparison
 * needs the old levels.
 */
#include "Data/Player/PlayerDataController.h"

#include "engine/text/Unicode.h"

namespace Tessarin {

void PlayerDataController::UpdateData(const PlayerSplinteredState& receivedData,
                                      const List<Reward>& rewards) {
  // Without masteries there is no earlier state to compare with, and each level would look new.
  if (_data.masteries.present()) AnnounceMasteryLevelUps(receivedData.data.masteries, rewards);
  if (!rewards.empty()) OnRewardsReceived(rewards);
  _data = receivedData.data;
  OnDataUpdated();
}

void PlayerDataController::AnnounceMasteryLevelUps(const Map<LevelableWithXp>& masteries,
                                                   const List<Reward>& rewards) const {
  for (const auto& [id, mastery] : masteries) {
    const LevelableWithXp* held = _data.masteries.find(id);
    // Raises one event per level: from 3 to 5, it passes 4 and then 5. A mastery that wasn't held
    // starts from 0.
    for (std::int32_t level = held ? held->level : 0; level < mastery.level; ++level)
      OnMasteryLevelUp(id, level + 1, rewards);
  }
}

void PlayerDataController::DeleteData(const PlayerSplinteredState&) {
  _data = {};
  OnDataUpdated();
}

void PlayerDataController::UpdatePlayerProfile(std::string_view fullName) {
  _playerFullName = fullName;
  const auto pieces = split(_playerFullName, "#");
  _playerName = pieces[0];
  // A name without "#" gets an empty suffix.
  _playerNameSuffix = pieces.size() > 1 ? pieces[1] : "";
  OnPlayerProfileUpdated(_playerName, _playerNameSuffix);
}

}  // namespace Tessarin
