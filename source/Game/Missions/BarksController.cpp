/*
 * Indexes the content's barks by array and by id once, then answers lookups from these two maps.
 * The maps hold pointers into the content and copy only the weights.
 */
#include "Game/Missions/BarksController.h"

#include "Data/Combat/PlayBarkData.h"
#include "GameData/GameContent.h"
#include "Utilities/Collections/RandomUtils.h"

namespace Tessarin {

BarksController::BarksController(const GameContent& gameContent) : _gameContent(gameContent) {
  for (const auto& [arrayId, barks] : gameContent.Barks) {
    std::vector<WeightedBark>& weighted = _weightedBarksByBarksArrayId[arrayId];
    for (const auto& [barkId, bark] : barks.values) {
      weighted.push_back({&bark, bark.weight});
      // If an id occurs in several arrays, the first one visited is kept for lookups by id, while
      // each array still offers its own bark.
      if (!_barksById.contains(barkId)) _barksById[barkId] = &bark;
    }
  }
}

const Bark* BarksController::TryGetBark(std::string_view barksArrayId) const {
  const auto* barks = barksArrayId.empty() ? nullptr : _weightedBarksByBarksArrayId.find(barksArrayId);
  const WeightedBark* picked = barks ? RandomUtils::Pick(*barks, &Random::cosmetic()) : nullptr;
  return picked ? picked->Bark : nullptr;
}

const Bark* BarksController::TryGetBark(const PlayBarkData& playBarkData,
                                        std::string_view characterId) const {
  switch (playBarkData.Mode) {
    case PlayBarkData::BarkMode::SpecificBarkId: {
      // The map holds pointers, so find gives a pointer to a pointer, or null for an unknown id.
      const auto* bark = playBarkData.Id.empty() ? nullptr : _barksById.find(playBarkData.Id);
      return bark ? *bark : nullptr;
    }
    case PlayBarkData::BarkMode::RandomlyChosenFromBarksArrayId: return TryGetBark(playBarkData.Id);
    // This is the only mode that uses characterId. The character's array is then drawn from like
    // any other.
    case PlayBarkData::BarkMode::RandomlyChosenFromCharacterBarks: {
      const Character* character = _gameContent.Characters.find(characterId);
      return character ? TryGetBark(character->barksArrayId) : nullptr;
    }
  }
  return nullptr;
}

// The maps are filled only in the constructor, so both functions return null after this.
void BarksController::CleanUp() {
  _weightedBarksByBarksArrayId.clear();
  _barksById.clear();
}

}  // namespace Tessarin
