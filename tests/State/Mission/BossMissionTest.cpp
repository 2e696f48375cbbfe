#include "Data/Missions/BossFightPoints.h"
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/Combat/ActionModeEffectData.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/Widgets/TrackingUnderfootWidget.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionCompletedState.h"
#include "State/Mission/MissionRoadTest.h"
#include "View/Mission/BossFightHUDWidget.h"
#include "View/Mission/BossFightTimerWidget.h"
#include "View/Mission/BossFightView.h"
#include "View/Mission/ShootButton.h"
#include "engine/camera/Camera.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/maths/Rect.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"
#include "support/BossHunt.h"
#include "support/Pictures.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

class BossMissionTest : public MissionRoadTest {};

TEST_F(BossMissionTest, ABossFightEndsWithAnEvacuationAndReportsItsLoops) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  savePictureIfAsked("MissionBoss");
  // A shot that was under way when he saw the hero.
  const CharacterBase& boss = *mission().GetCharactersController()->GetMobCharacters().front();
  boss.GetEffectsController()->OnEffectApplied(
      std::make_shared<ActionModeEffectData>(
          ActionModeEffectData{.Result = {.SourceCharacterData = hero().GetCharacterData().get(),
                                          .TargetCharacterData = boss.GetCharacterData().get(),
                                          .DamageDealt = 7}}),
      false);
  ASSERT_TRUE(playOn([] { huntBoss(mission()); }));
  returnToTheWorldMap(/*asWinner=*/true);
  expectReport(/*isPlayerAlive=*/true, /*isMissionAbandoned=*/false);
  EXPECT_EQ(lastReport()["missionStats"]["bossFightStats"]["bossLoopsCompleted"], Json(1));
  EXPECT_EQ(lastReport()["missionStats"]["heroes"][0]["damageDealt"], Json(7)) << "it belongs to no loop";
  EXPECT_GT(lastReport()["missionStats"]["heroes"][0]["damageDealtPerLoop"][0].number(), 0)
      << "the boss has fallen by his own hand, which counts for the hero";
}

TEST_F(BossMissionTest, TheHeroIsSeenBetweenTheDisplaysWhereverABossGoes) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  hero().ModifyInvincibilityCounter(true);
  ASSERT_TRUE(waitUntil([] { return followBoss(mission()); }));
  const Vec3 court = mission().GetBossFight().GetController()->ActiveArea->transform().position();
  for (const Vec3 place : {Vec3{0, 0, -4}, Vec3{-8, 0, 10}, Vec3{0, 0, 16}, Vec3{0, 0, 38}, Vec3{8, 0, 30}}) {
    hero().GetMovementBehaviour()->Warp(court + place);
    wait(2);
    const Vec3 seen = Camera::main()->worldToViewport(hero().transform().position());
    savePictureIfAsked(format("BossView{0}_{1}", place.x, place.z));
    EXPECT_TRUE((Rect{0.24f, 0.27f, 0.5f, 0.38f}.contains({seen.x, seen.y})))
        << format("{0}, {1} is seen at {2}, {3}", place.x, place.z, seen.x, seen.y);
  }
}

TEST_F(BossMissionTest, AnEvacuationIsSeenWithoutTheFightsDisplaysAndCanBeLeft) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  hero().OnEvacuationStarted();
  const auto isFightShown = [] {
    const CommonRoomContainer& room = *mission().GetLayoutController().GetCommonRoomContainer();
    return room.object().find<CanvasGroup>()->alpha > 0 || room.GetFloorUITransform()->object().active() ||
           !player::Screen::findWidgets<ShootButton>().empty();
  };
  wait(0.5);
  savePictureIfAsked("MissionEvacuation");
  EXPECT_FALSE(isFightShown());
  pressBackKey();
  wait(1);
  pressBackKey();
  wait(0.2);
  EXPECT_EQ(Loop::timeScale, 1);
  EXPECT_FALSE(isFightShown());

  pressBackKey();
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the menu";
  ASSERT_TRUE(press("btn_AbandonMission")) << "in the question";
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  wait(8);
  returnToTheWorldMap(/*asWinner=*/false);
}

TEST_F(BossMissionTest, WhoeverIsFlownOutBeforeAStorysBossFallsHasLost) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  bool isHeroDown = false;
  ASSERT_TRUE(playOn([&] {
    if (!isHeroDown && followBoss(mission())) {
      isHeroDown = true;
      hero().Kill();
    }
  }));
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  wait(2);
  savePicture("BossLost");
  returnToTheWorldMap(/*asWinner=*/false);
  expectReport(/*isPlayerAlive=*/false, /*isMissionAbandoned=*/false);
}

TEST_F(BossMissionTest, WhoLeavesABeatenBossHasWon) {
  logIn();
  ASSERT_TRUE(play("Mission_Harbour_05"));
  ASSERT_TRUE(playOn([] { huntBoss(mission()); }, [] { return mission().IsVictoryDecided(); }));
  wait(4);
  savePictureIfAsked("MissionBossGivesUp");
  std::vector<ObjectiveData> goals;
  mission().GetObjectivesController().FillObjectivesDataList(goals);
  EXPECT_TRUE(goals.front().Progress->IsFullyCompleted());
  EXPECT_FALSE(mission().GetBossFight().GetView()->GetBossFightHUDWidget()->object().active());
  EXPECT_TRUE(hero().GetCharacterData()->IsInvincible());
  const float bonus = mission().GetBossFight().GetPointsProvider()->GetPointsPerLoop()[0].TimeBonusPoints;
  EXPECT_GT(bonus, 0);
  const SceneObject& clock = mission().GetBossFight().GetView()->GetBossFightTimer()->object();
  EXPECT_EQ(replaceAll(std::string(clock.findChild("Bonus")->findBelow<Label>()->text()), ",", ""),
            std::to_string(toInt(bonus)));
  for (const auto* arrow : Scenes::findAll<TrackingUnderfootWidget>()) EXPECT_FALSE(arrow->TrackedTransform);
  hero().Kill();
  wait(0.5);
  pressBackKey();
  ASSERT_TRUE(press("btn_AbandonMission"));
  ASSERT_TRUE(waitUntil(&isIn<MissionCompletedState>));
  returnToTheWorldMap(/*asWinner=*/true);
  expectReport(/*isPlayerAlive=*/true, /*isMissionAbandoned=*/false);
  EXPECT_EQ(lastReport()["missionStats"]["bossFightStats"]["bossLoopsCompleted"], Json(1));
}

}  // namespace
}  // namespace Tessarin
