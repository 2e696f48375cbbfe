#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"

namespace Tessarin {

// The player's own level and experience (those of his sanctuary), his masteries and his name.
class PlayerDataController final : public Tracked, public IServerDataReceiver<PlayerSplinteredState> {
 public:
  const PlayerServerData& GetData() const { return _data; }
  std::int32_t GetLevel() const { return _data.sanctuary.level; }
  std::int32_t GetXp() const { return _data.sanctuary.xp; }
  // Absent before the first state.
  const Map<LevelableWithXp>& GetMasteries() const { return _data.masteries; }

  const std::string& GetPlayerFullName() const { return _playerFullName; }      // "Rex#1234"
  const std::string& GetPlayerName() const { return _playerName; }              // "Rex"
  const std::string& GetPlayerNameSuffix() const { return _playerNameSuffix; }  // "1234"

  void UpdateData(const PlayerSplinteredState& receivedData, const List<Reward>& rewards);
  void UpdateData(const PlayerSplinteredState& receivedData) override { UpdateData(receivedData, {}); }
  void DeleteData(const PlayerSplinteredState& receivedData) override;
  void UpdatePlayerProfile(std::string_view fullName);

  // These two come first, while the getters still answer the old state. A mastery tells its id, each level that it has
  // gained and the rewards of the whole answer; the first state of a session gains none.
  Event<const Text&, std::int32_t, const List<Reward>&> OnMasteryLevelUp;
  Event<const List<Reward>&> OnRewardsReceived;
  Event<const std::string&, const std::string&> OnPlayerProfileUpdated;  // The name and its suffix.

 private:
  void AnnounceMasteryLevelUps(const Map<LevelableWithXp>& masteries, const List<Reward>& rewards) const;

  PlayerServerData _data;
  std::string _playerFullName, _playerName, _playerNameSuffix;
};

}  // namespace Tessarin
