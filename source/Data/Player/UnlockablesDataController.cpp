/*
 * Keeps two copies of each character: the backend's last state and the one that screens show,
 * which may be ahead of it by predicted upgrades. StartUpgrade() changes only the shown copy;
 * EndUpgrade() builds it again from the received one and the upgrades still under way. Both finish
 * in PredictData(), which raises the event.
 */
#include "Data/Player/UnlockablesDataController.h"

#include "GameData/Characters.h"

namespace Tessarin {

void PredictedUpgrade::ApplyTo(CharacterSplinteredState& character) {
  // Changes the character first and copies it last, so that Result has both the new data and the
  // raised version.
  Change(character.data);
  ++character.version;
  Result = character;
}

void UnlockablesDataController::UpdateData(const CharacterSplinteredState& receivedData) {
  StoreUnlessOlder(_lastReceived, receivedData.data.definitionId, receivedData);
  // The shown copy may have a higher version than the received one. After a prediction on version
  // 7 it has 8, so another state with version 7 doesn't undo the upgrade on screen.
  if (StoreUnlessOlder(_unlockableCharacters, receivedData.data.definitionId, receivedData)) OnDataUpdated();
}

void UnlockablesDataController::DeleteData(const CharacterSplinteredState& receivedData) {
  _unlockableCharacters.erase(receivedData.data.definitionId);
  OnDataUpdated();
}

std::shared_ptr<const PredictedUpgrade> UnlockablesDataController::StartUpgrade(
    const Text& characterId, std::function<void(CharacterServerData&)> change) {
  const auto upgrade = std::make_shared<PredictedUpgrade>(std::move(change));
  // A copy, because PredictData() writes to the map. at() relies on the character being there.
  CharacterSplinteredState character = _unlockableCharacters.at(characterId);
  upgrade->ApplyTo(character);
  _upgrades.push_back(upgrade);
  PredictData(std::move(character));
  return upgrade;
}

void UnlockablesDataController::EndUpgrade(const std::shared_ptr<const PredictedUpgrade>& upgrade) {
  // Has to come first, or the step below would apply the ended upgrade again.
  std::erase(_upgrades, upgrade);
  RevertPredictedData(upgrade->Result);
}

void UnlockablesDataController::PredictData(CharacterSplinteredState predictedData) {
  CharacterSplinteredState& shown = _unlockableCharacters[predictedData.data.definitionId];
  shown = std::move(predictedData);
  OnDataUpdated();
}

void UnlockablesDataController::RevertPredictedData(const CharacterSplinteredState& predictedData) {
  const Text& id = predictedData.data.definitionId;
  const CharacterSplinteredState* received = _lastReceived.find(id);
  if (!received) return DeleteData(predictedData);
  CharacterSplinteredState shown = *received;
  // Replays the remaining upgrades in the order in which they began. If version 7 was received and
  // two were under way, the screen showed 9; after one ends it shows 8. Each replay also renews
  // that upgrade's Result.
  for (const auto& upgrade : _upgrades)
    if (upgrade->Result.data.definitionId == id) upgrade->ApplyTo(shown);
  PredictData(std::move(shown));
}

bool UnlockablesDataController::IsConfirmed(const CharacterServerData& predicted) const {
  // Asks the received state, since the shown one includes the prediction itself.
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
  // Only a bonus that was found is cached; for a character without one, each call searches again.
  if (bonus) _factionBonuses[character.id] = *bonus;
  return bonus;
}

}  // namespace Tessarin
