#pragma once
#include "Data/Player/IServerDataReceiver.h"
#include "Data/Rules/IPlayerState.h"

namespace Tessarin {

// An upgrade that is shown before the backend has answered.
struct PredictedUpgrade {
  std::function<void(CharacterServerData&)> Change;
  CharacterSplinteredState Result;  // Includes the upgrades that were under way before this one.

  void ApplyTo(CharacterSplinteredState& character);
};

// The heroes and creatures that the player owns. Screens show an upgrade before the backend has answered:
//
//   const auto upgrade = unlockables.StartUpgrade(id, [](CharacterServerData& data) { ++data.level; });
//   … send the request and await its answer …
//   unlockables.EndUpgrade(upgrade);
class UnlockablesDataController final : public Tracked, public IServerDataReceiver<CharacterSplinteredState> {
 public:
  // By the definition's id, including predictions. Don't keep references: look a character up again after
  // each change.
  const Map<CharacterSplinteredState>& GetUnlockableCharacters() const { return _unlockableCharacters; }

  // Ignored when its version is older.
  void UpdateData(const CharacterSplinteredState& receivedData) override;
  void DeleteData(const CharacterSplinteredState& receivedData) override;

  // The player must own the character. Several upgrades may be under way.
  std::shared_ptr<const PredictedUpgrade> StartUpgrade(const Text& characterId,
                                                       std::function<void(CharacterServerData&)> change);
  // From now on only the data that has arrived tells whether the character has this upgrade.
  void EndUpgrade(const std::shared_ptr<const PredictedUpgrade>& upgrade);

  // Its version has to be higher than that of the shown state, so that only the answer replaces it.
  void PredictData(CharacterSplinteredState predictedData);
  // Restores the backend's last state, with the upgrades that are still under way. A character that the
  // backend has never sent is removed.
  void RevertPredictedData(const CharacterSplinteredState& predictedData);
  // Whether the backend has confirmed at least these levels and this rank.
  bool IsConfirmed(const CharacterServerData& predicted) const;

  // Like FindFactionBonus(), but with a cache. A cached bonus stays for the whole session, even if the
  // content changes.
  std::optional<BonusDamageRatioAgainstFaction> TryGetCharacterFactionBonus(const Character& character,
                                                                            const GameContent& gameContent);

 private:
  Map<CharacterSplinteredState> _unlockableCharacters = noItems;
  Map<CharacterSplinteredState> _lastReceived;
  std::vector<std::shared_ptr<PredictedUpgrade>> _upgrades;  // Those under way, the oldest first.
  Map<BonusDamageRatioAgainstFaction> _factionBonuses;
};

}  // namespace Tessarin
