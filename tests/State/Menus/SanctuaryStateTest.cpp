/*
 * Plays one rank-up of a creature from the world map through to the sanctuary's list of masteries.
 * The backend first gets everything the rank needs, then the game is relaunched and the rest is
 * done by touches. The popups come in a fixed order, mastery first and sanctuary level second, and
 * each has to be dismissed before the next step.
 */
#include "State/Menus/SanctuaryState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/RosterUtils.h"
#include "GameData/GameContent.h"
#include "State/Menus/DinosaurState.h"
#include "State/Tutorial/FTUEController.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/Popups/Popup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/LevelUpView.h"
#include "View/Sanctuary/MasteryWidget.h"
#include "View/WorldMap/WorldMapHeaderView.h"
#include "backend/game/Player.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Scenes.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

using SanctuaryStateTest = SessionTest;

TEST_F(SanctuaryStateTest, ANewRankRaisesAMasteryAndTheSanctuary) {
  backend.give(
      userId(),
      {{"currency", 30, "DNA_Raptor"}, {"currency", 500, "SC"}, {"xp", 50, "M1"}, {"xp", 60, "Sanctuary"}});
  backend.withPlayer(userId(), [](backend::game::Player& player) {
    player.record.characters.at("Dino_Raptor").data.level = 10;
  });
  services().ftueController->ForceCompleteSequences({"FTUE_RankUp"});
  wait(1);
  // The gifts and the level were written to the backend only; the new start loads them into the
  // game.
  relaunch();
  ASSERT_TRUE(playToTheEnd());
  wait(3);

  tap(*Ref(services().sessionUI->FindView<WorldMapHeaderView>()->object().findChild("Player")));
  ASSERT_TRUE(waitUntil(&isIn<SanctuaryState>));
  wait(1);
  savePictureIfAsked("screens/Sanctuary");
  ASSERT_TRUE(press("hub_creatures"));
  ASSERT_TRUE(waitUntil(&isIn<DinosaurState>));
  ASSERT_TRUE(press("btn_RankUp"));
  ASSERT_TRUE(press("btn_RankUp"));
  ASSERT_TRUE(waitUntil([] {
    const auto* popup = services().popupController->GetCurrentPopup();
    return popup && popup->GetViewType() == ViewType{"MasteryLevelUpPopup"};
  }));
  wait(1);
  savePictureIfAsked("screens/MasteryLevelUp");
  const GameContent& content = services().gameDefinitionDataController->GetGameContent();
  const UserDataController& player = *services().userDataController;
  // Computes the creature's damage ratio with the given formula offsets, so the same player data
  // can be read as if a level were different.
  const auto getDamageRatio = [&](const FormulaOffsets& offsets) {
    return RosterUtils::GetFloatAttributeFromEffects(
        content.Characters.at("Dino_Raptor"), content, "DamageRatio", player, &offsets,
        &player.GetOwnedCharacters().at("Dino_Raptor"), 1, FactionTag::None);
  };
  // An offset of -1 on the mastery gives the ratio of one level below, so the difference is what
  // the last level added: 0.02, compared with a tolerance because these are floats.
  EXPECT_NEAR(getDamageRatio({}) - getDamageRatio({{"Mastery", -1}}), 0.02f, 1e-4f)
      << "the numbers that the player reads have it too";
  ASSERT_TRUE(press("btn_Continue"));
  ASSERT_TRUE(waitUntil([] { return services().sessionUI->FindView<LevelUpView>()->IsOpen(); }));
  wait(1);
  savePictureIfAsked("screens/SanctuaryLevelUp");
  ASSERT_TRUE(press("btn_Continue"));
  wait(1);

  pressBackKey();  // The popup of the new rank.
  wait(1);
  pressBackKey();
  ASSERT_TRUE(waitUntil(&isIn<SanctuaryState>)) << "he goes back to where he came from";
  wait(1);
  ASSERT_TRUE(press("sanctuary_masteries"));
  wait(1);
  savePictureIfAsked("screens/MasteriesPlayed");
  const auto* claws = Scenes::findAll<MasteryWidget>().front();
  // The widget must show the raised level in the text that is drawn, not just in the player's
  // data.
  EXPECT_EQ(Ref(Ref(claws->object().findChild("Number"))->find<Label>())->visibleText(), "2");
}

}  // namespace
}  // namespace Tessarin
