#pragma once
#include "Data/Rules/IPlayerState.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "engine/tasks/Service.h"

namespace Tessarin {

// Definitions from the test itself.
//
//   definitions.DefineContent(R"("Characters": {"Rex": {"id": "Rex", "type": "Companion"}})");
//   definitions.Define("lootTable", R"([{"id": "Coins"}])");
struct SmallContent final : GameDefinitions {
  SmallContent() { DefineContent(""); }

  void Define(std::string_view document, const std::string& json);
  // Takes the tables of "gameContent" without the surrounding braces. Adds empty constants if they are
  // missing.
  const GameContent& DefineContent(const std::string& tables);
};

// A player whose data the test sets, for rules that need no session.
struct FakePlayer final : IPlayerState {
  PlayerServerData profile;
  Map<CharacterSplinteredState> characters;
  Map<MissionHistory> histories;
  List<Text> subscriptions;
  Map<std::optional<std::int32_t>> balances;

  CharacterSplinteredState& Own(const char* definitionId, std::int32_t level = 1, std::int32_t rank = 1);

  const PlayerServerData& GetProfile() const override { return profile; }
  const Map<CharacterSplinteredState>& GetOwnedCharacters() const override { return characters; }
  const MissionHistory* GetMissionHistory(std::string_view missionId) const override {
    return histories.find(missionId);
  }
  bool IsDifficultyCompleted(std::string_view difficultyId) const override;
  bool IsSubscribed(std::string_view id) const override {
    return std::ranges::count(subscriptions, Text(id)) > 0;
  }
  bool HasCurrency(std::string_view id) const override { return balances.contains(id); }
  std::optional<std::int32_t> GetSynchedBalance(std::string_view id) const override {
    return balances.at(id);
  }
};

// Returns for example "SC 5, HC 2".
template <class Amounts>
std::string AmountsOf(const Amounts& amounts) {
  std::string text;
  for (const Cost& each : amounts)
    text += (text.empty() ? "" : ", ") + each.id + " " + std::to_string(each.amount);
  return text;
}

}  // namespace Tessarin
