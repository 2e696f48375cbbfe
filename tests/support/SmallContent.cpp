/*
 * Feeds JSON from a test to the reader of GameDefinitions and fills in a player's state by hand.
 * DefineContent completes the tables and passes them on to Define.
 */
#include "support/SmallContent.h"

#include "Data/Rules/MissionHistoryUtils.h"

namespace Tessarin {

void SmallContent::Define(std::string_view document, const std::string& json) {
  Read([&](std::string_view name) {
    // Only the named document gets an answer; for others, the reader is told that there is none.
    return name == document ? std::optional(R"({"result": )" + json + "}") : std::nullopt;
  });
}

const GameContent& SmallContent::DefineContent(const std::string& tables) {
  // Searches the plain text, so the quoted name counts at any depth.
  const bool hasConstants = tables.find("\"GameConstants\"") != std::string::npos;
  const std::string constants = R"("GameConstants": {"Default": {}})";
  Define("gameContent", "{" +
                            (hasConstants     ? tables
                             : tables.empty() ? constants
                                              : constants + "," + tables) +
                            "}");
  return GetGameContent();
}

CharacterSplinteredState& FakePlayer::Own(const char* definitionId, std::int32_t level, std::int32_t rank) {
  // Replaces a character already owned under this id.
  return characters[definitionId] = {.data = {.rank = rank, .definitionId = definitionId, .level = level}};
}

bool FakePlayer::IsDifficultyCompleted(std::string_view difficultyId) const {
  return std::ranges::any_of(histories, [&](const auto& each) {
    const DifficultyHistory* played = MissionHistoryUtils::FindDifficulty(&each.value, difficultyId);
    return played && played->difficultyCompleted;
  });
}

}  // namespace Tessarin
