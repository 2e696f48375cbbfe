#include <fmt/format.h>

#include "GameData/GameContent.h"
#include "State/Mission/PlayingMissionState.h"
#include "backend/game/Characters.h"
#include "backend/game/Levels.h"
#include "backend/game/Missions.h"
#include "backend/game/Player.h"
#include "player/PhoneDialogs.h"
#include "player/RestlessPlayer.h"
#include "playthroughs/BrokenReferences.h"
#include "playthroughs/ReadNumber.h"
#include "support/ExpectedLayoutFaults.h"
#include "support/GameTest.h"

namespace Tessarin {
namespace {

// The server delivers content whose references lead nowhere, others in each test. Much is missing then, and the game may
// refuse to go on, but it never ends. Every fourth player is new and fights the first mission with it.
//
// TOGETHER says how many groups of references break at once, REFERENCES breaks those alone that have this in their names.
class BrokenContentTest : public GameTest, public testing::WithParamInterface<int> {
 protected:
  static constexpr const char* kDocuments[] = {"gameContent", "store",       "currency",
                                               "catalog",     "action",      "actionQueue",
                                               "achievement", "leaderboard", "dailyObjectiveDefinition"};

  void SetUp() override {
    log.allow("");
    BrokenReferences::Documents documents;
    for (const char* name : kDocuments) documents[name] = Json::parse(*backend.documents().find(name));
    const BrokenReferences references(std::move(documents));
    const std::set<std::string> groups = chooseGroups(references.groups());
    for (const std::string& group : groups) fmt::print("breaks {}\n", group);
    std::fflush(stdout);

    const bool isNew = GetParam() % 4 == 0;
    if (!isNew) {
      launch();
      ASSERT_TRUE(playToTheEnd());
      bringFurther();
      backend.documents().publish("1.0.0.2-1", {});
      quit();
    }
    skipsTheTutorialMission = !isNew;
    deliver(references.broken(groups));
    launch();
    player::showPhoneDialogs();
  }

  std::set<std::string> chooseGroups(const std::vector<std::string>& all) const {
    std::set<std::string> chosen;
    if (const char* wanted = std::getenv("REFERENCES")) {
      for (const std::string& group : all)
        if (group.find(wanted) != group.npos) chosen.insert(group);
      return chosen;
    }
    const auto together = static_cast<std::size_t>(readNumber("TOGETHER", 10));
    for (std::size_t i = 0; i < together; ++i)
      chosen.insert(all[(static_cast<std::size_t>(GetParam()) * together + i) % all.size()]);
    return chosen;
  }

  // The backend itself goes by the sound content, so that the game gets as far as it can.
  void deliver(std::map<std::string, std::string, std::less<>> texts) {
    intercept([texts = std::move(texts)](const ServerRequest& request) -> std::optional<ServerAnswer> {
      const std::string_view path = request.path;
      const auto document = texts.find(path.substr(path.rfind('/') + 1));
      if (request.method != "GET" || !path.starts_with("/1.0.0.") || document == texts.end())
        return std::nullopt;
      return ServerAnswer{.headers = {{"Content-Type", "application/json"}}, .body = document->second};
    });
  }

  void bringFurther() {
    for (const char* currency : {"SC", "HC", "GachaKey", "HandlerXP", "DinoXP"})
      backend.give(userId(), {{"currency", 500, currency}});
    backend.withPlayer(userId(), [](backend::game::Player& player) {
      for (const char* mission :
           {"Mission_Harbour_01", "Mission_Harbour_02", "Mission_Harbour_03", "Mission_Harbour_04"})
        backend::game::markAsWon(player, mission);
      for (const char* character : {"Dino_Ankylosaur", "Dino_Dimetrodon", "Hero_Teo"})
        backend::game::addCharacter(player, character);
      backend::game::gainLevels(player, "Sanctuary", 5);
    });
  }

  const ExpectedLayoutFaults brokenScreens_;
  player::RestlessPlayer child_{GetParam()};
};

TEST_P(BrokenContentTest, NeverEndsTheProgram) {
  (void)playToTheEnd(200);
  const double end = Loop::exactRealTime() + readNumber("SECONDS_OF_PLAY", 120);
  const auto isFighting = [] { return isIn<PlayingMissionState>(); };
  while (Loop::exactRealTime() < end) {
    (void)waitUntil(
        [&] {
          child_.act();
          return isFighting();
        },
        20);
    child_.lift();
    if (isFighting()) (void)playUntil([&] { return !isFighting(); }, 60);
  }
}

INSTANTIATE_TEST_SUITE_P(, BrokenContentTest, testing::Range(0, readNumber("BROKEN", 24)));

}  // namespace
}  // namespace Tessarin
