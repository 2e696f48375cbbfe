#pragma once
#include "Data/Player/IServerDataReceiver.h"
#include "Data/Rules/IPlayerState.h"

namespace Tessarin {

// The heroes and creatures that the player owns. Screens show an upgrade before the backend has answered:
//
//   CharacterSplinteredState predicted = shown;
//   ++predicted.data.level;
//   ++predicted.version;                       so that only the answer replaces it, and no older state
//   unlockables.PredictData(predicted);
//   … and RevertPredictedData(predicted) when the request fails.
class UnlockablesDataController final : public Tracked, public IServerDataReceiver<CharacterSplinteredState> {
 public:
  // By the definition's id, including predictions. Don't keep references: look a character up again after
  // each change.
  const Map<CharacterSplinteredState>& GetUnlockableCharacters() const { return _unlockableCharacters; }

  // Ignored when its version is older.
  void UpdateData(const CharacterSplinteredState& receivedData) override;
  void DeleteData(const CharacterSplinteredState& receivedData) override;

  void PredictData(CharacterSplinteredState predictedData);
  // Restores the backend's last state. A character that the backend has never sent is removed.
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
  Map<BonusDamageRatioAgainstFaction> _factionBonuses;
};

}  // namespace Tessarin
