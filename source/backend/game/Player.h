#pragma once
#include "Data/Rules/IPlayerState.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "backend/Call.h"
#include "backend/game/Briefing.h"
#include "backend/game/Tables.h"
#include "engine/maths/Random.h"

namespace backend {
struct BackendSettings;
}

namespace backend::game {

class Game;

// One player for the length of one request: his record, his wallet and inventory, and the answer that grows. The
// client's rules read him as they read the client's own mirror.
class Player final : public IPlayerState {
 public:
  Player(Game& game, Call& call);

  const GameDefinitions& definitions;
  const GameContent& content;
  PlayerRecord& record;
  TessarinRequestResponse answer;

  const std::string& userId() const { return call_.userId(); }
  const BackendSettings& settings() const;
  std::int64_t now() const { return call_.seconds(); }  // In Unix seconds, as is the next one.
  double exactTime() const { return call_.time.toUnixSeconds(); }

  bool meets(const List<Requirement>& requirements) const;
  // Refuses when they aren't met.
  void require(const List<Requirement>& requirements, const Text& what) const;

  // These refuse when the player has too little, and when the content doesn't know the id.
  void pay(const List<Cost>& costs);
  void changeBalance(const Text& currencyId, std::int64_t amount);
  void raiseTier(const Text& currencyId, std::int32_t tiers);
  void changeStock(const Text& itemId, std::int32_t amount);
  // The views that are confirmed and not spent.
  void changeAdverts(const Text& placement, std::int32_t amount);
  void useReceipt(const Text& transactionId);  // Refuses one that anybody has used before.

  CharacterSplinteredState& character(const Text& objectId);  // Refuses one that he doesn't own.
  // Refuses one that is on a squad mission.
  void checkIsFree(const CharacterSplinteredState& character) const;

  // Each call gives other numbers, and the same ones for the same account at the same point of its life.
  Random newRandom() { return Random(record.seed++); }
  List<Text> choose(List<Text> candidates, std::int32_t count);  // They keep their order.

  template <class Part>
  Part newPart(const Text& stateName, const Text& objectId) const {
    Part part;
    part.userId = userId();
    part.stateName = stateName;
    part.objectId = objectId;
    return part;
  }

  // The answer tells these as a whole, not only their changes.
  void repeat(Subject subject) { repeat_.subjects.insert(subject); }
  void repeatEverything() { repeat_.everything = true; }
  TessarinRequestResponse finishAnswer(Briefing& briefing);

  const PlayerServerData& GetProfile() const override { return record.progress.data; }
  const Map<CharacterSplinteredState>& GetOwnedCharacters() const override { return record.characters; }
  const MissionHistory* GetMissionHistory(std::string_view missionId) const override;
  bool IsDifficultyCompleted(std::string_view difficultyId) const override;
  bool IsSubscribed(std::string_view subscriptionId) const override;
  bool HasCurrency(std::string_view currencyId) const override {
    return GetSynchedBalance(currencyId).has_value();
  }
  std::optional<std::int32_t> GetSynchedBalance(std::string_view currencyId) const override;

 private:
  void tellAccounts();

  Game& game_;
  Call& call_;
  Briefing::Repeat repeat_;
  std::set<Text> changedCurrencies_, changedItems_;
};

}  // namespace backend::game
