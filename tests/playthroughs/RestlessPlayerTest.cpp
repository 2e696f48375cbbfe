#include "player/RestlessPlayer.h"

#include <fmt/format.h>

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Data/Tutorial/FTUEDatabase.h"
#include "State/Mission/PlayingMissionState.h"
#include "State/Tutorial/FTUEController.h"
#include "View/Tutorial/UISpotlightController.h"
#include "backend/Refusal.h"
#include "backend/game/Characters.h"
#include "backend/game/Inbox.h"
#include "backend/game/Levels.h"
#include "backend/game/Missions.h"
#include "engine/canvas/Pointers.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/display/Display.h"
#include "engine/http/HttpRequest.h"
#include "engine/input/Input.h"
#include "engine/reflection/Enumeration.h"
#include "engine/scene/Scenes.h"
#include "engine/services/Phone.h"
#include "engine/services/PurchaseStore.h"
#include "framework/UI/View.h"
#include "player/PhoneDialogs.h"
#include "player/Screen.h"
#include "playthroughs/PersonAtPlay.h"
#include "playthroughs/PulledPlugs.h"
#include "playthroughs/ReadNumber.h"
#include "support/Pictures.h"

namespace Tessarin {

using Aldoran::UI::View;

namespace {

// A child has got hold of the phone and presses whatever is on the screen. Now and then the game restarts its session, or
// the battery dies. Afterwards the phone's owner finds his way back to the map, and at the next launch the device knows
// exactly what the backend knows.
//
// What kind of account it is, the date and the network follow from the seed. STORY=1 tells all that happens.
class RestlessPlayerTest : public PersonAtPlay, public testing::WithParamInterface<int> {
 protected:
  RestlessPlayerTest() : PersonAtPlay({.seed = GetParam()}) {}

  void SetUp() override {
    child_.onPress.add(this, [this](const std::string& what) { note("The child presses " + what); });
    setSeed(GetParam());
    skipsTheTutorialMission = GetParam() % 5 != 0;
    chooseDate();
    launch();
    player::showPhoneDialogs();
    if (GetParam() % 10 == 5) return;  // The child opens the game for the first time.
    ASSERT_TRUE(playToTheEnd(600));
    findLinks();
    owner_ = userId();
    if (GetParam() % 4 != 1) makeRich();
    if (GetParam() % 4 >= 2) bringFurther();
    relaunch();
    ASSERT_TRUE(playToTheEnd(600));
    player::showPhoneDialogs();
  }

  void TearDown() override {
    EXPECT_FALSE(log.contains("part of the picture")) << "see Display::draw()";
    if (readNumber("STORY", 0)) tellStory(log.lines.size());
  }

  // What can't be drawn shows only on a screen.
  void watchFrame() override {
    constexpr int framesBetweenPictures = 5;
    if (Loop::frameNumber() % framesBetweenPictures == 0) display_.draw();
  }

  void tellStory(std::size_t lastLines) const {
    for (const auto& line :
         log.lines | std::views::drop(log.lines.size() - std::min(lastLines, log.lines.size())))
      fmt::print("{}{}\n",
                 line.type == LogType::Log || line.type == LogType::Warning ? "" : "error: ", line.text);
  }

  // Other events are open in each week.
  void chooseDate() {
    const DateTime start = DateTime::utc(2030, 1, 1).addDays(GetParam() + random_.fraction());
    backend.advanceClock(start - Clock::utcNow());
    Clock::simulate({start, Clock::sinceBoot(), Clock::bootSession()});
  }

  // Enough to buy, raise and open something of everything, and letters with more.
  void makeRich() {
    List<Models::Reward> gifts;
    for (const Currency& currency : services().gameDefinitionDataController->GetCurrencies())
      gifts.push_back({"currency",
                       currency.isHardCurrency     ? 500
                       : currency.id == "GachaKey" ? 20
                                                   : 5'000,
                       currency.id});
    for (const char* id : {"Leaderboard_Storm", "Leaderboard_Tide"})
      gifts.push_back({"leaderboard", 30'000, id});
    backend.give(userId(), gifts);
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      const auto write = [&](const Reward& gift) {
        backend::game::send(player,
                            {.title = "inbox_gift_title", .body = "inbox_gift_body", .rewards = {gift}});
      };
      write({{"Sanctuary", 2'000, "xp"}});
      write({{"Crate_Harbour", 2, "collection"}});
      for (const auto& [id, mastery] : player.content.Masteries) write({{id, 300, "xp"}});
    });
  }

  // Half of the story is behind him, and he has all creatures.
  void bringFurther() {
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      const GameContent& content = player.content;
      for (const auto& [groupId, group] : content.ChapterGroups)
        if (group.category == "Standard")
          for (const Mission& mission : group.chapters.front().missions)
            if (random_.fraction() < 0.8) backend::game::markAsWon(player, mission.identifier);
      for (const auto& [id, character] : content.Characters)
        if (const CompanionData* companion = content.Companions.find("Comp_" + id);
            character.type == "Hero" || (companion && companion->isEnabled))
          backend::game::addCharacter(player, id);
      for (auto& [id, character] : player.record.characters)
        for (int steps = random_.intIn(0, 15); steps > 0; --steps)
          ++(UserDataUtils::IsAtCurrentMaxLevel(content.Characters.at(id), character, content)
                 ? character.data.rank
                 : character.data.level);
      backend::game::gainLevels(player, "Sanctuary", random_.intIn(2, 12));
    });
  }

  // Into every place of the game, and to missions and squads that may or may not be open.
  void findLinks() {
    const GameContent& content = services().gameDefinitionDataController->GetGameContent();
    const auto add = [this](std::string_view place, std::string_view focus) {
      child_.links.push_back(
          fmt::format("https://tessarin.example/open?action=goto&location={}&focus={}", place, focus));
    };
    for (const auto& place : reflect::valuesOf<ContextType>()) add(place.name, "");
    for (const auto& [id, squad] : content.SquadMissions) add("SquadMissionSetup", id);
    for (const auto& [id, event] : content.Events) add("MissionSelection", id);
    for (const char* id :
         {"Mission_Harbour_03", "Mission_Harbour_05", "Mission_Marsh_05", "Mission_Storm_01"})
      add("StandardMissionSetup", id);
  }

  void letTheChildPlay(double seconds) {
    while (seconds > 0) {
      const double untilFault = std::min(seconds, 10 + 100 * random_.fraction());
      const bool hasHelp = random_.fraction() < 0.6;
      play(untilFault, [&] { return hasHelp && isIn<PlayingMissionState>(); });
      if (hasHelp && isIn<PlayingMissionState>()) {
        note("Somebody else fights");
        (void)playUntil([] { return !isIn<PlayingMissionState>(); }, 300);
        play(20 * random_.fraction());
      }
      seconds -= untilFault;
      if (seconds > 0) interrupt();
    }
  }

  void play(double seconds, const Condition& isOver = [] { return false; }) {
    const double end = Loop::exactRealTime() + seconds;
    (void)waitUntil(
        [&] {
          if (Loop::exactRealTime() >= end || isOver()) return true;
          child_.act();
          return false;
        },
        seconds + 1);
    child_.lift();
  }

  // The game restarts its session as it does after some errors, or the battery dies.
  void interrupt() {
    const int choice = random_.intIn(0, 3);
    if (choice == 0) {
      note("The session restarts");
      if (player::RunningGame::machine()) forget(forceReboot());
      return;
    }
    if (choice == 1) playIntoARequest();
    note("The battery dies");
    kill();
    launch();
    player::showPhoneDialogs();
  }

  // Until something is under way that changes the account. It gets lost, or its answer does.
  void playIntoARequest() {
    const auto wasSent = std::make_shared<std::atomic<bool>>(false);
    intercept([this, wasSent, isHeard = random_.fraction() < 0.5](
                  const ServerRequest& request) -> std::optional<ServerAnswer> {
      if (request.method == "GET" || request.path.starts_with("/gameDataAnalytics")) return std::nullopt;
      if (isHeard) (void)backend.answer(request);
      *wasSent = true;
      return ServerAnswer{.cutAfter = 0};
    });
    play(60,
         [&] { return HttpRequest::isAnyUnderWay() && HttpRequest::waitForAnswers(patience) && *wasSent; });
  }

  void note(const std::string& what) { log.lines.push_back({engine::LogType::Log, what}); }

  // What the phone still keeps as unconfirmed was delivered, and only the device hasn't heard of that. What another account
  // has bought waits for that one.
  void expectWhatWasPaid() {
    if (userId() != owner_) return;
    backend.withPlayer(userId(), [](backend::game::Player& player) {
      for (const std::string& id : phone<PurchaseStore>().unconfirmedTransactions())
        EXPECT_THROW(player.useReceipt(id), backend::Refusal) << "he has paid for nothing";
    });
  }

  // He answers what asks him something, finishes a fight, and otherwise presses the back key.
  Result findTheWayBack() {
    const auto isDone = [] { return Loop::frameNumber() % 8 == 0 && (isAtTheMap() || findWayOut()); };
    for (const double end = Loop::exactRealTime() + 900; Loop::exactRealTime() < end && !isAtTheMap();) {
      if (const auto wayOut = findWayOut()) {
        touchAt(*wayOut);
        wait(1);
      } else if (!playUntil(isDone, 5)) {
        Input::keyDown(Key::Escape);
        Input::keyUp(Key::Escape);
      }
    }
    return waitUntil(&isAtTheMap, 1);
  }

  void expectThatTheOwnerFindsAllInOrder() {
    if (const Result back = findTheWayBack(); !back) {
      savePicture(fmt::format("DeadEnd_{}", GetParam()));
      tellStory(40);
      std::string views;
      for (const View* view : Scenes::findAll<View>())
        if (view->IsOpen()) views += " " + view->GetViewType().Name;
      for (const auto& [id, lesson] : services().ftueController->GetFTUEDatabase()->GetSequences())
        if (services().ftueController->IsSequencePlaying(id))
          views += fmt::format(", the lesson {}", id.view());
      FAIL() << (Pointers::enabled() ? "" : "the input is blocked; ") << "target "
             << reflect::nameOf(machine().GetTargetContext().Type)
             << (services().spotlightController->IsSpotlightActive() ? " spotlight" : "") << ", open are"
             << views << "; " << back.message() << ", after "
             << testing::PrintToString(
                    std::vector(enteredStates.end() - std::min<std::ptrdiff_t>(12, std::ssize(enteredStates)),
                                enteredStates.end()));
    }
    calmTheNetwork();
    const auto linesBefore = std::ssize(log.lines);
    relaunch();
    ASSERT_TRUE(playToTheEnd(600));
    wait(5);
    expectWhatTheBackendKnows();
    expectWhatWasPaid();
    for (const auto& line : log.lines | std::views::drop(linesBefore))  // The network is no excuse any more.
      EXPECT_TRUE(line.type == LogType::Log || line.type == LogType::Warning) << line.text;
  }

  static std::optional<Vec2> findWayOut() {
    using player::Screen;
    if (!player::RunningGame::machine() || !Pointers::enabled()) return std::nullopt;
    for (const char* label : {"btn_Collect", "btn_Cancel", "phone_advert_no", "events_toMap"})
      if (const auto button = Screen::findButton(Screen::wording(label))) return button;
    for (const char* icon : {"close", "arrow-left"})
      if (const auto button = Screen::findIconButton(icon)) return button;
    return std::nullopt;
  }

 private:
  Display display_{1};  // The other cores play with other children.
  Random random_{GetParam()};
  player::RestlessPlayer child_{GetParam()};
  std::string owner_;  // The account at the beginning; none when the child makes it.
};

TEST_P(RestlessPlayerTest, FindsNoDeadEnd) {
  if (GetParam() % 2 == 0) {
    log.allow("");
    goThrough({.seed = GetParam(), .silence = std::chrono::seconds(15), .inLoopTime = true});
  }
  letTheChildPlay(readNumber("SECONDS_OF_PLAY", 240));
  expectThatTheOwnerFindsAllInOrder();
}

INSTANTIATE_TEST_SUITE_P(, RestlessPlayerTest,
                         testing::Range(readNumber("FIRST_SEED", 1),
                                        readNumber("FIRST_SEED", 1) + readNumber("CHILDREN", 8)));

// Whatever the child asks of the backend, something happens to it.
class RestlessPlugsTest : public RestlessPlayerTest {
 protected:
  void TearDown() override {
    calmTheNetwork();  // The game may still send something when it ends.
    RestlessPlayerTest::TearDown();
  }

  void pullPlugs() {
    if (!plugs_)
      plugs_.emplace([this](const ServerRequest& request) { return backend.answer(request); }, GetParam());
    intercept([this](const ServerRequest& request) {
      const bool isForDocuments = documents.url("").ends_with(*request.headers.find("Host"));
      return isForDocuments ? std::nullopt : plugs_->carry(request);
    });
  }

  void letTheChildPlayOn(double seconds) {
    while (seconds > 0) {
      const double begin = Loop::exactRealTime();
      play(std::min(seconds, 60.0), [this] {
        expectNoUntruth();
        return plugs_->isAnythingToDo();
      });
      seconds -= std::max(1.0, Loop::exactRealTime() - begin);
      if (plugs_->takeBatteryDeath()) {
        note("The battery dies");
        kill();
        launch();
        pullPlugs();  // The death has ended it.
        player::showPhoneDialogs();
      } else if (plugs_->takeFullDisk()) {
        note("The disk is full");
        Files::failAfter(0, Files::Failure::FullDisk);
        play(15);
        Files::failAfter(0, Files::Failure::None);
      } else if (isIn<PlayingMissionState>()) {
        note("Somebody else fights");
        (void)playUntil([this] { return !isIn<PlayingMissionState>() || plugs_->isAnythingToDo(); }, 300);
      }
    }
    note("These troubles have met these requests:\n" + plugs_->describe());
  }

  // What the backend has carried out did not fail, even when its answer got lost. A payment that the child has cancelled
  // never got there.
  void expectNoUntruth() {
    if (Loop::frameNumber() % 16 != 0 || !player::RunningGame::machine()) return;
    const bool saysThatItFailed =
        (shows("error_PurchaseFailed_desc") && !player::Screen::shows(PurchaseStore::userCancelled)) ||
        shows("genericError_Transaction_Incomplete_desc");
    if (saysThatItFailed && !saidThatItFailed_)
      EXPECT_EQ(plugs_->changeWithoutAnswer(), "") << "the player reads that this has failed";
    saidThatItFailed_ = saysThatItFailed;
  }

 private:
  std::optional<PulledPlugs> plugs_;
  bool saidThatItFailed_ = false;
};

TEST_P(RestlessPlugsTest, AfterAnyTroubleDeviceAndBackendAgree) {
  log.allow("");
  pullPlugs();
  letTheChildPlayOn(readNumber("SECONDS_OF_PLAY", 900));
  expectThatTheOwnerFindsAllInOrder();
}

INSTANTIATE_TEST_SUITE_P(, RestlessPlugsTest,
                         testing::Range(readNumber("FIRST_SEED", 2),
                                        readNumber("FIRST_SEED", 2) + readNumber("PLUGS", 4)));

}  // namespace
}  // namespace Tessarin
