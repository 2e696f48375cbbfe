#pragma once
#include "Data/Player/IServerDataReceiver.h"
#include "Data/Rules/IPlayerState.h"

namespace Tessarin {

// The heroes and creatures that the player owns. A screen shows an upgrade before the backend has answered:
//
//   CharacterSplinteredState predicted = shown;
//   ++predicted.data.level;
//   ++predicted.version;                       so that only the answer replaces it, and no older state
//   unlockables.PredictData(predicted);
//   … and RevertPredictedData(predicted) when the request doesn't succeed.
class UnlockablesDataController final : public Tracked, public IServerDataReceiver<CharacterSplinteredState> {
 public:
  // By their definition's id, predictions included. Look a character up again after each change.
  const Map<CharacterSplinteredState>& GetUnlockableCharacters() const { return _unlockableCharacters; }

  // Shown unless its version is older.
  void UpdateData(const CharacterSplinteredState& receivedData) override;
  void DeleteData(const CharacterSplinteredState& receivedData) override;

  void PredictData(CharacterSplinteredState predictedData);
  // Shows the backend's last state again; a character that the backend never sent goes.
  void RevertPredictedData(const CharacterSplinteredState& predictedData);
  // Whether the backend has told at least these levels and this rank.
  bool IsConfirmed(const CharacterServerData& predicted) const;

  // FindFactionBonus(). A bonus that was found once holds for the session, also over new content.
  std::optional<BonusDamageRatioAgainstFaction> TryGetCharacterFactionBonus(const Character& character,
                                                                            const GameContent& gameContent);

 private:
  Map<CharacterSplinteredState> _unlockableCharacters = noItems;
  Map<CharacterSplinteredState> _lastReceived;
  Map<BonusDamageRatioAgainstFaction> _factionBonuses;
};

}  // namespace Tessarin
