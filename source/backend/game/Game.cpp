/*
 * Connects the subjects of the game to the backend and runs their functions on a player's record.
 * Each subject registers its requests in the constructor, and they arrive in withPlayer, directly
 * or through carryOut. There a new player is welcomed, the record is caught up with time, and then
 * the function runs. The records and used receipts are kept by the backend, while the content is
 * read per version on first use.
 */
#include "backend/game/Game.h"

#include "Data/Requests/Player.h"
#include "GameData/GameDefinitions.h"
#include "backend/Accounts.h"
#include "backend/game/Achievements.h"
#include "backend/game/Calendars.h"
#include "backend/game/Characters.h"
#include "backend/game/DailyObjectives.h"
#include "backend/game/Events.h"
#include "backend/game/FutureDates.h"
#include "backend/game/GeneratedMissions.h"
#include "backend/game/Inbox.h"
#include "backend/game/Leaderboards.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "backend/game/Profile.h"
#include "backend/game/Rewards.h"
#include "backend/game/Squads.h"
#include "backend/game/Store.h"

namespace backend::game {
namespace {

// Runs once, before the first catchUp. The seed is set first, so that it is in place for whatever
// draws from it.
void welcome(Player& player, std::int64_t seed) {
  PlayerRecord& record = player.record;
  record.seed = seed;
  record.progress = player.newPart<PlayerSplinteredState>("player", "player");
  record.progress.data = {.sanctuary = {.level = 1}, .masteries = noItems};
  record.squadMissions = player.newPart<SquadMissionsSplinteredState>("squadMissions", "squadMissions");
  give(player, player.content.GetGameConstants().initialRewards);
  // Drops what giving the initial rewards has put into the answer. The two messages are sent
  // afterwards, so they aren't affected.
  player.answer = {};
  send(player, {.title = "inbox_welcome_title",
                .body = "inbox_welcome_body",
                .presentation = {.goToData = GoToData{"WorldMap"},
                                 .messagePreview = "inbox_welcome_preview",
                                 .headerImageLink = "{0}/Inbox_Welcome.png"}});
  send(player, {.title = "inbox_gift_title",
                .body = "inbox_gift_body",
                .rewards = {{{"SC", 200, "currency"}}, {{"HC", 10, "currency"}}},
                .presentation = {.messagePreview = "inbox_gift_preview"}});
}

// Applies the effects of time and progress. There is no background work: they are computed when the player
// sends a request.
void catchUp(Player& player) {
  // The order matters. Future dates go first, because the other steps rely on the stored dates.
  // Events come before achievements and generated missions: a new occurrence resets its
  // achievements, and which missions are shown depends on the events that are open. The inbox is
  // last, after the steps that can send messages.
  forgetFutureDates(player);
  for (const auto& [id, mastery] : player.content.Masteries)
    player.record.progress.data.masteries[id];  // Adds it at level 0, which screens show as the first one.
  updateEvents(player);
  updateAchievements(player);
  updateDailyObjectives(player);
  updateGeneratedMissions(player);
  updateSquads(player);
  updateOffers(player);
  updateCalendars(player);
  updateInbox(player);
}

void tellEverything(const FullDataRequest&, Player& player) { player.repeatEverything(); }

}  // namespace

// The report of the advert network, from server to server, about a watched advert or earnings on the offer
// wall.
struct Game::AdvertCredit {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/standIn/adverts/credit"};
  struct Body {
    Text userId;
    Text placement;
    std::int32_t amount = 1;
  } body;
};

Game::Game(Backend& backend, const Accounts& accounts, Wallets& wallets, Inventories& inventories)
    : backend_(backend), accounts_(accounts), wallets_(wallets), inventories_(inventories) {
  // Only these two maps are handed over for keeping. The briefings and definitions live as long as
  // this object.
  backend.keep("players", records_);
  backend.keep("receipts", usedReceipts_);
  backend.answer(this, &Game::creditAdvert);
  answer(tellEverything);
  answerAchievements(*this);
  answerCalendars(*this);
  answerCharacters(*this);
  answerDailyObjectives(*this);
  answerEvents(*this);
  answerGeneratedMissions(*this);
  answerInbox(*this);
  answerLeaderboards(*this);
  answerMissions(*this);
  answerProfile(*this);
  answerSquads(*this);
  answerStore(*this);
}

// Defined here because the header only declares GameDefinitions, and destroying the map of
// unique_ptr needs the complete type.
Game::~Game() = default;

void Game::withPlayer(Call& call, const std::function<void(Player&)>& function) {
  // Refusing first keeps an unknown id from getting a record.
  if (!accounts_.exists(call.userId())) throw Refusal::ofUnknown("there is no such player");
  // This has to be asked before the Player is made, which works on the record in the same map. A
  // seed of 3 with 5 records gives 3005 << 20, and the next player's seed lies 1,048,576 higher.
  const bool isNew = !records_.contains(call.userId());
  Player player(*this, call);
  // The seeds of players lie far apart, because each draw takes the next one.
  if (isNew) welcome(player, (std::int64_t{backend_.settings().seed} * 1'000 + std::ssize(records_)) << 20);
  catchUp(player);
  function(player);
}

TessarinRequestResponse Game::carryOut(Call& call, const std::function<void(Player&)>& function) {
  TessarinRequestResponse answer;
  withPlayer(call, [&](Player& player) {
    function(player);
    // It must precede finishAnswer, so that the answer includes what this second pass changes.
    catchUp(player);  // The request may have opened an event or a squad mission.
    answer = player.finishAnswer(call.recordIn(briefings_));
  });
  return answer;
}

void Game::creditAdvert(const AdvertCredit& asked, Call& call) {
  const auto& [userId, placement, amount] = asked.body;
  if (placement.empty() || amount <= 0) throw Refusal::ofInput("a credit needs a placement and an amount");
  // The call comes from a server and has no player's login, so the user id of the body takes its
  // place; withPlayer finds the player by it.
  call.login = Session{.userId = userId};
  withPlayer(call, [&](Player& player) { player.changeAdverts(asked.body.placement, asked.body.amount); });
}

const GameDefinitions& Game::definitionsFor(const Call& call) {
  const Documents& documents = backend_.documents();
  const std::string version = documents.versionOf(call.request.headers);
  // This is a reference to the map's own entry, which is empty for a version not seen before.
  std::unique_ptr<GameDefinitions>& known = definitions_[version];
  if (!known) {
    // The definitions are stored only after Read has succeeded. If it throws, the entry stays
    // empty and the next request tries again.
    auto definitions = std::make_unique<GameDefinitions>();
    definitions->Read([&](std::string_view type) {
      const std::string* text = documents.find(type, version);
      return text ? std::optional(*text) : std::nullopt;
    });
    known = std::move(definitions);
  }
  return *known;
}

}  // namespace backend::game
