#pragma once
#include "Data/Models/SplinteredStates.h"
#include "Data/Player/IServerDataReceiver.h"

namespace Tessarin {

// The player's own level and experience (also called those of the sanctuary), his masteries and his name.
class PlayerDataController final : public Tracked, public IServerDataReceiver<PlayerSplinteredState> {
 public:
  const PlayerServerData& GetData() const { return _data; }
  std::int32_t GetLevel() const { return _data.sanctuary.level; }
  std::int32_t GetXp() const { return _data.sanctuary.xp; }
  // Absent until the first state has arrived.
  const Map<LevelableWithXp>& GetMasteries() const { return _data.masteries; }

  const std::string& GetPlayerFullName() const { return _playerFullName; }      // "Rex#1234"
  const std::string& GetPlayerName() const { return _playerName; }              // "Rex"
  const std::string& GetPlayerNameSuffix() const { return _playerNameSuffix; }  // "1234"

  void UpdateData(const PlayerSplinteredState& receivedData, const List<Reward>& rewards);
  void UpdateData(const PlayerSplinteredState& receivedData) override { UpdateData(receivedData, {}); }
  void DeleteData(const PlayerSplinteredState& receivedData) override;
  void UpdatePlayerProfile(std::string_view fullName);

  // These two are raised first, while the getters still return the old state. For a mastery, they pass its
  // id, each new level, and the rewards of the whole answer. The first state of a session raises none.
  Event<const Text&, std::int32_t, const List<Reward>&> OnMasteryLevelUp;
  Event<const List<Reward>&> OnRewardsReceived;
  Event<const std::string&, const std::string&> OnPlayerProfileUpdated;  // Passes the name and its suffix.

 private:
  void AnnounceMasteryLevelUps(const Map<LevelableWithXp>& masteries, const List<Reward>& rewards) const;

  PlayerServerData _data;
  std::string _playerFullName, _playerName, _playerNameSuffix;
};

}  // namespace Tessarin
