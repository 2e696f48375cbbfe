/*
 * Plays the story by touches and reads the game's own state to know where it stands. playChapter
 * wins the missions in order and lets runErrands follow each victory; win trains, chooses the
 * mission, fills the line-up and fights, and may repeat an earlier mission to earn more. Its
 * training and fighting run inside outlive, which catches the battery death that watchFrame
 * throws, launches anew and does the step again, so a step must cope with what is already done.
 * One suite adds errands and checks upgrades, the other counts defeats and repetitions at given
 * skills.
 */
#include <fmt/format.h>

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Game/WorldMap/ChapterSetupController.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionState.h"
#include "State/MissionSetup/SkipMissionState.h"
#include "State/MissionSetup/StandardMissionSetupState.h"
#include "State/WorldMap/LoadedWorldMap.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/MissionSetup/MissionSetupCharacterWidget.h"
#include "View/Roster/CompanionSelectionWidget.h"
#include "View/WorldMap/ChapterButton.h"
#include "View/WorldMap/ChapterDifficultySelectorWidget.h"
#include "engine/canvas/Button.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"
#include "player/Battlefield.h"
#include "player/Screen.h"
#include "playthroughs/PulledPlugs.h"
#include "playthroughs/ReadNumber.h"
#include "playthroughs/ReadSkill.h"
#include "playthroughs/Training.h"

// The whole story from a first launch on, by touches alone, with what the player earns on the way.
namespace Tessarin {
namespace {

using player::Screen;

class StoryTest : public Training {
 protected:
  // Without a TROUBLE other than 0, plugs_ stays empty, and watchFrame and most of TearDown do
  // nothing. Otherwise the troubles begin after the launch and before the way to the map.
  void begin(int seed) {
    setSeed(seed);
    skipsTheTutorialMission = false;
    hearsEveryChannel = true;
    launch();
    if (readNumber("TROUBLE", 0)) pullPlugs(seed);
    ASSERT_TRUE(returnToTheMap(400));
    tell("He has landed");
  }

  void TearDown() override {
    // The failure is set for all files, not for this test's object, so it would outlast the test.
    // That is why it is reset before the early return.
    Files::failAfter(0, Files::Failure::None);
    if (!plugs_) return;
    tell(fmt::format("The battery has died {} times. These troubles have met these requests:\n{}", deaths_,
                     plugs_->describe()));
    calmTheNetwork();
  }

  // Each kind of request meets every trouble but a refusal.
  void pullPlugs(int seed) {
    log.allow("");
    keepTrying();
    plugs_.emplace([this](const ServerRequest& request) { return backend.answer(request); }, seed,
                   PulledPlugs::allButRefusals());
    pullPlugs();
  }
  // Stands alone because outlive needs it after each new launch: plugs_ lives on with its counts,
  // and just the interception is set again.
  void pullPlugs() {
    intercept([this](const ServerRequest& request) {
      // The address of the documents ends with their host, which is how their requests are told
      // apart. Those get no answer from plugs_ and so no trouble.
      const bool isForDocuments = documents.url("").ends_with(*request.headers.find("Host"));
      return isForDocuments ? std::nullopt : plugs_->carry(request);
    });
  }

  // Brings about the two troubles that no single request can show: a full disk and a dead battery.
  void watchFrame() override {
    constexpr double secondsToMakeRoom = 3;
    if (!plugs_) return;
    if (plugs_->takeFullDisk()) {
      Files::failAfter(0, Files::Failure::FullDisk);
      // Real time counts here. A disk that fills at 100.0 has room again in the first frame at or
      // after 103.0, and another full disk before then moves that moment back.
      hasRoomAt_ = Loop::exactRealTime() + secondsToMakeRoom;
    } else if (hasRoomAt_ && Loop::exactRealTime() >= *hasRoomAt_) {
      Files::failAfter(0, Files::Failure::None);
      hasRoomAt_.reset();
    }
    // The order of the two conditions matters: outside a step of outlive, takeBatteryDeath isn't
    // even asked, so a death that is due isn't used up where nobody would catch it.
    if (canStartAnew_ && plugs_->takeBatteryDeath()) throw BatteryDeath();
  }

  // Does this again when the battery dies meanwhile. During anything else, the battery lasts until the next such step.
  void outlive(const std::function<void()>& step) {
    for (bool isAlive = false; !isAlive;) {
      canStartAnew_ = true;
      try {
        step();
        isAlive = true;
      } catch (const BatteryDeath&) { ++deaths_; }
      // This must be false before the launch below, which is outside the try block: a death thrown
      // there would leave outlive and end the test.
      canStartAnew_ = false;
      // A failed ASSERT only returns from the step, so a step that failed looks alive here. The
      // second condition also stops the loop when a death came after a failure.
      if (isAlive || HasFatalFailure()) return;
      hasRoomAt_.reset();
      kill();
      launch();
      pullPlugs();  // The death has ended it.
      ASSERT_TRUE(returnToTheMap(400));
    }
  }

  // Each launch loads it anew.
  static const Chapter& findChapter(const std::string& id) {
    return *services().gameDefinitionDataController->GetGameContent().TryGetChapterFromId(id);
  }

  // Chapters are looked up by id at each use, since win may launch anew and a reference from
  // before would be stale. The default of 100 is cut down to the chapter's size; 1 plays just its
  // first mission.
  void playChapter(const std::string& id, std::size_t missions = 100) {
    for (std::size_t i = 0; i < std::min(missions, findChapter(id).missions.size()); ++i) {
      ASSERT_NO_FATAL_FAILURE(win(id, i)) << id << ", mission " << i + 1;
      // A mission that can't be skipped leaves the one before it in place, so earnMore has
      // something to repeat even after a boss.
      if (!findChapter(id).missions[i].skipRequirements.empty()) lastVictory_ = {id, i};
      ASSERT_NO_FATAL_FAILURE(runErrands(findChapter(id).missions[i].identifier));
    }
  }

  // What he does after his victory in this mission.
  virtual void runErrands(const std::string& /*missionId*/) {}

  // Makes up to ten attempts, each with training first, so what earnMore brought in is spent
  // before the next fight. A hero who looks too weak doesn't fight: the attempt counts as a
  // defeat, and he earns more at once.
  void win(const std::string& chapterId, std::size_t index) {
    constexpr int attempts = 10;
    // If the mission was completed before, its completion says nothing about a fight in this call,
    // so it must not pass for a victory below.
    const bool wasWonBefore = isCompleted(chapterId, index);
    for (int attempt = 0; attempt < attempts; ++attempt) {
      // Training and fighting are separate steps, so that a battery death in the fight doesn't
      // repeat the training.
      ASSERT_NO_FATAL_FAILURE(outlive([this] { trainHeroes(); }));
      ASSERT_NO_FATAL_FAILURE(outlive([this] { trainCreatures(); }));
      // These two live outside the step because it may run twice. If the battery dies after the
      // victory, the second run returns early, and the line-up from the first is still there to
      // tell of.
      std::string lineUp;
      bool isTooWeak = false;
      ASSERT_NO_FATAL_FAILURE(outlive([&] {
        // The battery may have died while he looked at his results.
        isWon_ = !wasWonBefore && isCompleted(chapterId, index);
        if (isWon_) return;
        ASSERT_NO_FATAL_FAILURE(choose(chapterId, index));
        ASSERT_NO_FATAL_FAILURE(fillTheLineUp());
        lineUp = describeTheLineUp();
        // Judged on the setup screen, after newcomers have joined and before the mission starts.
        // isWon_ is already false here, so without a fight the attempt isn't taken for a victory.
        isTooWeak = isTheHeroTooWeak();
        if (!isTooWeak) fight();
      }));
      tell(fmt::format("{} {} with {:.0f} % health: {}; he has {}",
                       findChapter(chapterId).missions[index].identifier.view(),
                       isWon_      ? "is won"
                       : isTooWeak ? "looks too hard"
                                   : "is lost",
                       lowestHealth_ * 100, lineUp, describeThePurse()));
      ++(isWon_ ? victories_ : defeats_);
      if (isWon_) return;
      // After his first defeat he just tries again.
      if (isTooWeak || (attempt > 0 && earnsAfterDefeats_)) ASSERT_NO_FATAL_FAILURE(earnMore());
    }
    FAIL() << "it can't be won";
  }

  // Asks the profile rather than isWon_, which is set only when a fight has been seen to its end.
  static bool isCompleted(const std::string& chapterId, std::size_t index) {
    const Chapter& chapter = findChapter(chapterId);
    return services().userDataController->IsDifficultyCompleted(
        chapter.TryGetDifficulty(chapter.missions[index])->id);
  }

  // The last mission that he has won and can skip, a boss can't be, once more without a fight.
  void earnMore() {
    const auto [chapter, index] = lastVictory_;
    if (chapter.empty()) return;  // He has lost the very first fight, and tries again.
    ASSERT_NO_FATAL_FAILURE(choose(chapter, index));
    ASSERT_TRUE(press("btn_WinNow"));
    ASSERT_TRUE(waitUntil(&isIn<SkipMissionState>, 20));
    ASSERT_TRUE(returnToTheMap());
    ++repetitions_;
    tell("He has earned more");
  }

  // ---- The map

  void choose(const std::string& chapterId, std::size_t index) {
    constexpr int enoughForAMission = 8;
    ASSERT_TRUE(returnToTheMap());
    // Below 8 Stamina he comes back three hours later; with 8 he goes on. This comes before the
    // search for the mission, because coming back is a new launch and the map has to be looked at
    // afterwards.
    if (balance("Stamina") < enoughForAMission) ASSERT_TRUE(comeBackLater(3));
    const std::string mission = findChapter(chapterId).missions[index].identifier;
    // No node means that the map shows another chapter or difficulty.
    if (!findNode(mission)) ASSERT_NO_FATAL_FAILURE(turnTo(chapterId));
    ASSERT_TRUE(seekAndTouch([&] { return findNode(mission); })) << mission;
    ASSERT_TRUE(waitUntil(&isIn<StandardMissionSetupState>, 10)) << mission;
    wait(1.5);
  }

  // The map shows one chapter at one difficulty.
  void turnTo(const std::string& chapterId) {
    // The chapter's first mission stands for all of it: once its node is there, the map has
    // turned.
    const auto isThere = [&] {
      return findNode(findChapter(chapterId).missions.front().identifier) != nullptr;
    };
    const ChapterGroup* group =
        services().gameDefinitionDataController->GetGameContent().TryGetChapterGroupFromChapterId(chapterId);
    const auto& chapters = machine().GetState<WorldMapState>()->GetMap().GetChapterSetupController();
    // The right group may be chosen already at the wrong difficulty; then the list of chapters
    // stays closed and just the difficulty is touched.
    if (chapters->GetSelectedChapterGroup() != group) {
      ASSERT_TRUE(touch([]() -> const SceneObject* {
        const auto* list = Scenes::find<DropdownChaptersPoolingScrollHandler>();
        return list ? &list->object() : nullptr;
      }));
      wait(1);
      ASSERT_TRUE(touch([&]() -> const SceneObject* {
        for (const auto* each : Scenes::findAll<ChapterButton>())
          if (each->GetChapterGroup() == group) return &Ref(each->object().findBelow<Button>())->object();
        return nullptr;
      }));
      // Choosing a group may bring up the wanted difficulty by itself, and then nothing is left to
      // touch.
      if (waitUntil(isThere, 2)) return;
    }
    // The index comes from addresses: the third chapter of the group lies 2 after the first, so
    // the third choice is touched. This needs findChapter to return the element in the group's own
    // list, not a copy, and the choices to be in the same order.
    const auto difficulty = static_cast<std::size_t>(&findChapter(chapterId) - group->chapters.data());
    ASSERT_TRUE(touch([&]() -> const SceneObject* {
      const auto choices = Scenes::findAll<ChapterDifficultyWidget>();
      return difficulty < choices.size() ? &Ref(choices[difficulty]->object().findBelow<Button>())->object()
                                         : nullptr;
    }));
    ASSERT_TRUE(waitUntil(isThere, 5)) << chapterId;
    wait(1);
  }

  // ---- The line-up

  static bool isInTheLineUp(const Text& character) {
    return std::ranges::any_of(Scenes::findAll<MissionSetupCharacterWidget>(),
                               [&](const auto* slot) { return slot->GetCharacterId() == character; });
  }

  // Who has joined since the last mission comes along.
  void fillTheLineUp() {
    const auto findEmptySlot = []() -> const SceneObject* {
      for (const auto* slot : Scenes::findAll<MissionSetupCharacterWidget>())
        if (!slot->HasCharacter()) return &slot->object();
      return nullptr;
    };
    // With a full line-up the selection isn't opened at all, and the characters of the last time
    // stay.
    if (!findEmptySlot()) return;
    ASSERT_TRUE(touch(findEmptySlot));
    wait(1);
    // Ids are kept rather than cards, and the card is sought again for each touch, since the list
    // may change after the one before. Cards without a character state are passed over.
    std::vector<Text> newcomers;
    for (const auto* card : Scenes::findAll<CompanionSelectionWidget>())
      if (card->GetCharacterState() && !isInTheLineUp(card->GetCharacterId()))
        newcomers.push_back(card->GetCharacterId());
    for (const Text& newcomer : newcomers) {  // Not everybody may go on every mission.
      // There may be more newcomers than slots; those left over stay behind.
      if (!findEmptySlot()) break;
      ASSERT_TRUE(touch([&]() -> const SceneObject* {
        for (const auto* card : Scenes::findAll<CompanionSelectionWidget>())
          if (card->GetCharacterId() == newcomer) return &card->object();
        return nullptr;
      })) << newcomer.view();
      wait(0.3);
    }
    ASSERT_TRUE(press("btn_OK"));
    wait(1);
  }

  // Goes by the warning that the player sees. Only the first slot whose id begins with "Hero_"
  // decides, so a weak companion doesn't keep him from fighting, and without such a slot the
  // answer is no.
  static bool isTheHeroTooWeak() {
    for (const auto* slot : Scenes::findAll<MissionSetupCharacterWidget>())
      if (slot->GetCharacterId().view().starts_with("Hero_"))
        return std::ranges::count(Screen::textsOf(slot->object()), Screen::wording("character_power_weak")) >
               0;
    return false;
  }

  static std::string describeTheLineUp() {
    std::string described;
    for (const auto* slot : Scenes::findAll<MissionSetupCharacterWidget>())
      described += fmt::format("{} [{}]", described.empty() ? "" : ",",
                               fmt::join(Screen::textsOf(slot->object()), " "));
    return described;
  }

  static std::string describeThePurse() {
    std::string described;
    for (const char* currency : {"SC", "HC", "HandlerXP", "DinoXP", "Stamina", "GachaKey"})
      described += fmt::format("{}{} {}", described.empty() ? "" : ", ", balance(currency), currency);
    return described;
  }

  // ---- The fight

  void fight() {
    // Full health is the start of the minimum taken below, so each fight has its own.
    lowestHealth_ = 1;
    // Counted while the setup screen still shows the slots. A fight that a battery death cuts
    // short counts as well, and again when it is repeated.
    for (const auto* slot : Scenes::findAll<MissionSetupCharacterWidget>())
      if (slot->HasCharacter()) ++fights[slot->GetCharacterId()];
    ASSERT_TRUE(press("btn_Play"));
    ASSERT_TRUE(waitUntil(&isIn<MissionState>, 30));
    // Looks at the health in every thirtieth call only. When there is none to read, value_or puts
    // in the lowest so far, and the minimum stays as it is.
    const auto isOver = [this, frame = 0]() mutable {
      if (++frame % 30 == 0)
        lowestHealth_ = std::min(player::Battlefield::heroHealth().value_or(lowestHealth_), lowestHealth_);
      return isIn<WorldMapState>();
    };
    ASSERT_TRUE(playUntil(isOver, 900));
    // The result comes with the arrival on the map, so it can be read only once the wait has ended
    // there.
    isWon_ = machine().GetState<WorldMapState>()->GetArrival().LastPlayedMissionData->WasMissionSuccessful;
  }

  // Carries nothing, as outlive needs to know only that it happened. It is thrown in watchFrame
  // alone.
  struct BatteryDeath {};

  std::pair<std::string, std::size_t> lastVictory_;  // That he can skip.
  std::optional<PulledPlugs> plugs_;
  std::optional<double> hasRoomAt_;  // Until then the disk is full.
  // True just while outlive runs a step.
  bool canStartAnew_ = false;
  int deaths_ = 0;
  // When false, he tries again after a defeat with what he has; a hero who looks too weak still
  // sends him to earn more.
  bool earnsAfterDefeats_ = true;
  bool isWon_ = false;  // The last fight.
  float lowestHealth_ = 1;
  int victories_ = 0, defeats_ = 0;
  int repetitions_ = 0;  // Missions that he has won again to earn more.
};

// The parameter is the seed for begin.
class CampaignTest : public StoryTest, public testing::WithParamInterface<int> {
 protected:
  void SetUp() override {
    skill = readSkill({});
    begin(GetParam());
  }

  // Errands run outside outlive, so the battery doesn't die during them. That matters because most
  // can't simply be done again: a gift that has been claimed is gone, and an offer would be paid
  // for twice.
  void runErrands(const std::string& missionId) override {
    struct Errand {
      std::string_view mission;
      const char* name;
      void (CampaignTest::*run)();
    };
    // Errands of the same mission run in the order of this list. Some need earlier ones: the prize
    // of the storm needs a fight in it, and the club's gifts need him to have joined.
    static constexpr std::array plan{
        Errand{"Mission_Harbour_01", "claimed the day's gifts", &CampaignTest::claimTheDaysGifts},
        Errand{"Mission_Harbour_01", "read the news", &CampaignTest::readTheNews},
        Errand{"Mission_Harbour_01", "changed the settings", &CampaignTest::changeTheSettings},
        Errand{"Mission_Harbour_02", "taken what the shop gives away", &CampaignTest::takeTheFreeOffer},
        Errand{"Mission_Harbour_02", "claimed what the day's tasks bring", &CampaignTest::claimTheTasks},
        Errand{"Mission_Harbour_02", "sent a squad", &CampaignTest::sendASquad},
        Errand{"Mission_Harbour_03", "claimed an achievement", &CampaignTest::claimTheAchievements},
        Errand{"Mission_Harbour_03", "opened a crate", &CampaignTest::openACrate},
        Errand{"Mission_Harbour_04", "claimed what his messages bring", &CampaignTest::claimTheMessages},
        Errand{"Mission_Harbour_04", "changed his name", &CampaignTest::changeHisName},
        Errand{"Mission_Harbour_05", "fought in the storm", &CampaignTest::playTheStorm},
        Errand{"Mission_Marsh_01", "claimed the prize of the storm", &CampaignTest::claimThePrizeOfTheStorm},
        Errand{"Mission_Marsh_01", "played with the tide", &CampaignTest::playTheTide},
        Errand{"Mission_Marsh_02", "bought coins", &CampaignTest::buyCoins},
        Errand{"Mission_Marsh_02", "used a code", &CampaignTest::claimACode},
        Errand{"Mission_Marsh_03", "earned at the offer wall", &CampaignTest::earnAtTheOfferWall},
        // After the story he is glad to pay.
        Errand{"Mission_Harbour_Medium_01", "bought amber", &CampaignTest::buyAmber},
        Errand{"Mission_Harbour_Medium_01", "joined the club", &CampaignTest::joinTheClub},
        Errand{"Mission_Harbour_Medium_01", "claimed the club's gifts", &CampaignTest::claimTheDaysGifts}};
    for (const auto& [mission, name, run] : plan) {
      if (mission != missionId) continue;
      ASSERT_TRUE(returnToTheMap());
      ASSERT_NO_FATAL_FAILURE((this->*run)()) << "he hasn't " << name;
      tell(fmt::format("He has {}, and {}", name, describeThePurse()));
    }
  }

  void buyCoins() { buy("Offer_Coins"); }
  void buyAmber() { buy("Offer_Amber_Sale"); }

  void expectEveryUpgrade() {
    for (const char* kind :
         {"hero joined", "hero's level", "equipment", "creature's level", "creature's rank"}) {
      tell(fmt::format("{}: {} times", kind, upgrades[kind]));
      EXPECT_GT(upgrades[kind], 0) << kind;
    }
    EXPECT_GE(services().userDataController->GetOwnedCharacters().size(), 6);  // He began with two.
    const PlayerServerData& profile = services().userDataController->GetProfile();
    EXPECT_GT(profile.sanctuary.level, 1);
    for (const auto& [id, mastery] : profile.masteries) EXPECT_GT(mastery.level, 0) << id.view();
  }
};

TEST_P(CampaignTest, FromAFirstLaunchToAHarderDifficulty) {
  ASSERT_NO_FATAL_FAILURE(playChapter("Chapter_Harbour_Easy"));
  ASSERT_NO_FATAL_FAILURE(playChapter("Chapter_Marsh_Easy"));
  ASSERT_NO_FATAL_FAILURE(playChapter("Chapter_Harbour_Medium", 1));
  // Repeats a mission once in any case, as he may have won everything without needing to.
  ASSERT_NO_FATAL_FAILURE(earnMore());
  expectEveryUpgrade();

  // Checked on both sides of a new launch: first the state that has grown during play, then the
  // one that has been loaded afresh.
  expectWhatTheBackendKnows();
  ASSERT_TRUE(comeBackLater(1));  // The new launch fetches everything anew.
  expectWhatTheBackendKnows();
  for (const char* id : {"Mission_Harbour_05_Easy", "Mission_Marsh_05_Easy", "Mission_Harbour_01_Medium"})
    EXPECT_TRUE(services().userDataController->IsDifficultyCompleted(id)) << id;
}

// People play the whole story with the levels that they have by then, and do nothing else for them.
class CampaignForPeopleTest : public StoryTest, public testing::WithParamInterface<const char*> {};

// Six chapters with 30 missions in all must be won. Up to 30 defeats are allowed over the whole
// story, so it is two tries for a mission on average, not for each one. A hero who looks too weak
// even once makes him repeat a mission, which fails the last check.
TEST_P(CampaignForPeopleTest, NeedsNoMoreThanTwoTriesAndNoRepetition) {
  skill = findSkill(GetParam());
  // Set before begin, like the skill, so that they hold from the first fight on.
  earnsAfterDefeats_ = false;
  begin(readNumber("FIRST_SEED", 1));
  for (const char* chapter : {"Chapter_Harbour_Easy", "Chapter_Marsh_Easy", "Chapter_Harbour_Medium",
                              "Chapter_Marsh_Medium", "Chapter_Harbour_Hard", "Chapter_Marsh_Hard"})
    ASSERT_NO_FATAL_FAILURE(playChapter(chapter));
  tell(fmt::format("{} victories, {} defeats, {} missions repeated", victories_, defeats_, repetitions_));
  EXPECT_EQ(victories_, 30);
  EXPECT_LE(defeats_, victories_);
  EXPECT_EQ(repetitions_, 0);
}

// The end of the range is excluded: FIRST_SEED 5 and CAMPAIGNS 3 play the seeds 5, 6 and 7, and
// without either there is one campaign with seed 1.
INSTANTIATE_TEST_SUITE_P(, CampaignTest,
                         testing::Range(readNumber("FIRST_SEED", 1),
                                        readNumber("FIRST_SEED", 1) + readNumber("CAMPAIGNS", 1)));
INSTANTIATE_TEST_SUITE_P(, CampaignForPeopleTest, testing::Values("beginner", "average", "skilled"),
                         [](const auto& info) { return info.param; });

}  // namespace
}  // namespace Tessarin
