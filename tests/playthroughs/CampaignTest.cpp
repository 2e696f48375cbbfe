#include "playthroughs/PersonAtPlay.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "Game/WorldMap/Node.h"
#include "GameData/GameContent.h"
#include "State/Mission/MissionState.h"
#include "State/MissionSetup/SkipMissionState.h"
#include "State/MissionSetup/StandardMissionSetupState.h"
#include "State/WorldMap/WorldMapState.h"
#include "View/WorldMap/ChapterButton.h"
#include "View/WorldMap/ChapterDifficultySelectorWidget.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "backend/game/Characters.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Scenes.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "player/Screen.h"

// The story from a first launch on, by touches alone. The test only trains the team, as the roster's screens would.
namespace Tessarin {
namespace {

using player::Screen;

class CampaignTest : public PersonAtPlay {
 protected:
  static const GameContent& content() { return services().gameDefinitionDataController->GetGameContent(); }

  // He comes back later, with the levels that the mission expects, and with new strength. Nothing else has changed.
  void returnFor(const Mission& mission) {
    const std::int32_t level = mission.difficulties.front().playerProgressionLevel;
    backend.withPlayer(userId(), [&](backend::game::Player& player) {
      for (const char* id : {"Dino_Ankylosaur", "Dino_Dimetrodon"})
        if (level > 2) backend::game::addCharacter(player, id);
      for (auto& [id, character] : player.record.characters) {
        const Character& definition = player.content.Characters.at(character.data.definitionId);
        while (character.data.level < level)
          ++(UserDataUtils::IsAtCurrentMaxLevel(definition, character, player.content)
                 ? character.data.rank
                 : character.data.level);
      }
    });
    ASSERT_TRUE(comeBackLater(6));
    expectTheWalletInTheHeader();
  }

  void expectTheWalletInTheHeader() {
    wait(3);
    const auto* header = Scenes::find<WorldMapHeaderView>();
    for (const char* id : {"SC", "HC"}) {
      std::int32_t balance = 0;
      backend.withPlayer(userId(),
                         [&](backend::game::Player& player) { balance = *player.GetSynchedBalance(id); });
      std::string shown = Screen::textsOf(header->GetCurrencyWidgetTransform(id, "")->object()).front();
      std::erase(shown, ',');
      EXPECT_EQ(shown, std::to_string(balance)) << id;
    }
  }

  // The map shows one chapter at one difficulty.
  void turnTo(const ChapterGroup& group, const Chapter& chapter) {
    if (findNode(chapter.missions.front().identifier)) return;
    const auto findGroup = [&]() -> const SceneObject* {
      for (const ChapterButton* each : Scenes::findAll<ChapterButton>())
        if (each->GetChapterGroup() == &group)
          return each->object().findBelow<Button>() ? &each->object().findBelow<Button>()->object() : nullptr;
      return nullptr;
    };
    const auto findList = []() -> const SceneObject* {
      const auto* list = Scenes::find<DropdownChaptersPoolingScrollHandler>();
      return list ? &list->object() : nullptr;
    };
    ASSERT_TRUE(touch(findList));
    wait(1);
    (void)touch(findGroup);  // It may be the selected one, which only closes the list.
    wait(2);
    if (findNode(chapter.missions.front().identifier)) return;
    const auto index = static_cast<std::size_t>(&chapter - group.chapters.data());
    ASSERT_TRUE(touch([&]() -> const SceneObject* {
      const auto choices = Scenes::findAll<ChapterDifficultyWidget>();
      const auto* button = index < choices.size() ? choices[index]->object().findBelow<Button>() : nullptr;
      return button ? &button->object() : nullptr;
    }));
    wait(3);
  }

  static const Node* findNode(const Text& missionId) {
    for (const Node* node : Scenes::findAll<Node>())
      if (node->GetMission() && node->GetMission()->identifier == missionId) return node;
    return nullptr;
  }

  void choose(const Mission& mission) {
    ASSERT_TRUE(returnToTheMap()) << mission.identifier.view();
    ASSERT_TRUE(seekAndTouch([&]() -> const SceneObject* {
      const Node* node = findNode(mission.identifier);
      return node ? &node->object().findBelow<Button>()->object() : nullptr;
    })) << mission.identifier.view();
    ASSERT_TRUE(waitUntil(&isIn<StandardMissionSetupState>, 10)) << mission.identifier.view();
    wait(1.5);
  }

  void win(const Mission& mission) {
    for (int attempt = 0; attempt < 4; ++attempt) {
      choose(mission);
      if (HasFatalFailure()) return;
      ASSERT_TRUE(press("btn_Play"));
      ASSERT_TRUE(waitUntil([] { return isIn<MissionState>(); }, 30));
      ASSERT_TRUE(playUntil([] { return isIn<WorldMapState>(); }, 900)) << mission.identifier.view();
      const bool isWon =
          machine().GetState<WorldMapState>()->GetArrival().LastPlayedMissionData->WasMissionSuccessful;
      ASSERT_TRUE(playToTheEnd()) << mission.identifier.view();
      wait(2);
      tell(std::string(mission.identifier) + (isWon ? " is won" : " is lost, once more"));
      if (isWon) return;
    }
    FAIL() << mission.identifier.view() << " can't be won";
  }

  // A squad goes away for hours, and he comes back for what it has found.
  void sendASquad() {
    ASSERT_TRUE(press("hub_squads"));
    ASSERT_TRUE(press("squadMission_go"));
    ASSERT_TRUE(waitUntil([] { return Screen::findButton(Screen::wording("btn_Skip")).has_value(); }));
    wait(2);
    passTime(12 * 3600);
    ASSERT_TRUE(press("btn_Claim"));
    wait(2);
    ASSERT_TRUE(press("btn_Collect"));
    wait(2);
  }

  void playChapter(const char* chapterId, std::size_t missions = 100) {
    for (std::size_t i = 0; i < missions; ++i) {
      const Chapter* chapter = content().TryGetChapterFromId(chapterId);
      if (i >= chapter->missions.size()) return;
      returnFor(chapter->missions[i]);
      chapter = content().TryGetChapterFromId(chapterId);
      turnTo(*content().TryGetChapterGroupFromChapterId(chapterId), *chapter);
      if (HasFatalFailure()) return;
      win(chapter->missions[i]);
      if (HasFatalFailure()) return;
    }
  }
};

TEST_F(CampaignTest, FromAFirstLaunchToAHarderDifficulty) {
  skipsTheTutorialMission = false;
  launch();
  ASSERT_TRUE(playToTheEnd(400));
  ASSERT_NO_FATAL_FAILURE(playChapter("Chapter_Harbour_Easy"));
  ASSERT_NO_FATAL_FAILURE(playChapter("Chapter_Marsh_Easy"));
  ASSERT_NO_FATAL_FAILURE(playChapter("Chapter_Harbour_Medium", 1));

  const Mission& won = content().TryGetChapterFromId("Chapter_Harbour_Medium")->missions.front();
  choose(won);
  ASSERT_TRUE(press("btn_Skip"));
  ASSERT_TRUE(playUntil([] { return isIn<SkipMissionState>(); }));
  ASSERT_TRUE(playToTheEnd());
  ASSERT_NO_FATAL_FAILURE(sendASquad());

  relaunch();
  ASSERT_TRUE(playToTheEnd());
  expectTheWalletInTheHeader();
  for (const char* id : {"Mission_Harbour_05_Easy", "Mission_Marsh_05_Easy", "Mission_Harbour_01_Medium"})
    EXPECT_TRUE(services().userDataController->IsDifficultyCompleted(id)) << id;
}

}  // namespace
}  // namespace Tessarin
