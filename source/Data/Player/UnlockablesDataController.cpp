#include "Data/Player/UnlockablesDataController.h"

#include "GameData/Characters.h"

namespace Tessarin {

void UnlockablesDataController::UpdateData(const CharacterSplinteredState& receivedData) {
  StoreUnlessOlder(_lastReceived, receivedData.data.definitionId, receivedData);
  if (StoreUnlessOlder(_unlockableCharacters, receivedData.data.definitionId, receivedData)) OnDataUpdated();
}

void UnlockablesDataController::DeleteData(const CharacterSplinteredState& receivedData) {
  _unlockableCharacters.erase(receivedData.data.definitionId);
  OnDataUpdated();
}

void UnlockablesDataController::PredictData(CharacterSplinteredState predictedData) {
  CharacterSplinteredState& shown = _unlockableCharacters[predictedData.data.definitionId];
  shown = std::move(predictedData);
  OnDataUpdated();
}

void UnlockablesDataController::RevertPredictedData(const CharacterSplinteredState& predictedData) {
  if (const CharacterSplinteredState* received = _lastReceived.find(predictedData.data.definitionId))
    PredictData(*received);
  else
    DeleteData(predictedData);
}

bool UnlockablesDataController::IsConfirmed(const CharacterServerData& predicted) const {
  const CharacterSplinteredState* received = _lastReceived.find(predicted.definitionId);
  if (!received || received->data.level < predicted.level || received->data.rank < predicted.rank)
    return false;
  return std::ranges::all_of(predicted.equipments, [&](const CharacterEquipmentData& each) {
    const auto& owned = received->data.equipments;
    const auto found = std::ranges::find(owned, each.id, &CharacterEquipmentData::id);
    return found != owned.end() && found->level >= each.level;
  });
}

std::optional<BonusDamageRatioAgainstFaction> UnlockablesDataController::TryGetCharacterFactionBonus(
    const Character& character, const GameContent& gameContent) {
  if (const auto* cached = _factionBonuses.find(character.id)) return *cached;
  const auto bonus = FindFactionBonus(character, gameContent);
  if (bonus) _factionBonuses[character.id] = *bonus;
  return bonus;
}

}  // namespace Tessarin
