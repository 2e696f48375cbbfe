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

// One player during one request: his record, his wallet and inventory, and the answer. The client's rules can
// read him like the client's own copy of the player's state.
class Player final : public IPlayerState {
 public:
  Player(Game& game, Call& call);

  const GameDefinitions& definitions;
  const GameContent& content;
  PlayerRecord& record;
  TessarinRequestResponse answer;

  const std::string& userId() const { return call_.userId(); }
  const BackendSettings& settings() const;
  std::int64_t now() const { return call_.seconds(); }  // Unix seconds, like the next one.
  double exactTime() const { return call_.time.toUnixSeconds(); }

  bool meets(const List<Requirement>& requirements) const;
  // Refuses the request when the requirements aren't met.
  void require(const List<Requirement>& requirements, const Text& what) const;

  // These refuse the request when the player has too little, or the content doesn't have the id.
  void pay(const List<Cost>& costs);
  void changeBalance(const Text& currencyId, std::int64_t amount);
  void raiseTier(const Text& currencyId, std::int32_t tiers);
  void changeStock(const Text& itemId, std::int32_t amount);
  // Changes the number of watched adverts that the player has not used yet.
  void changeAdverts(const Text& placement, std::int32_t amount);
  void useReceipt(const Text& transactionId);  // Refuses a transaction that any player has used before.

  // Refuses a character that the player doesn't own.
  CharacterSplinteredState& character(const Text& objectId);
  // Refuses a character that is on a squad mission.
  void checkIsFree(const CharacterSplinteredState& character) const;

  // Each call returns different numbers. The same account gets the same ones at the same point of its life.
  Random newRandom() { return Random(record.seed++); }
  List<Text> choose(List<Text> candidates, std::int32_t count);  // The chosen ones keep their order.

  template <class Part>
  Part newPart(const Text& stateName, const Text& objectId) const {
    Part part;
    part.userId = userId();
    part.stateName = stateName;
    part.objectId = objectId;
    return part;
  }

  // The answer contains this data as a whole, not only its changes.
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
