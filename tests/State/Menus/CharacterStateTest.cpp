#include "State/Menus/CharacterState.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/EquipmentRules.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "State/WorldMap/MissionSelectionState.h"
#include "View/Roster/CharacterView.h"
#include "engine/canvas/Button.h"
#include "engine/scene/Scenes.h"
#include "support/Pictures.h"
#include "support/SessionTest.h"
#include "support/Touches.h"

namespace Tessarin {
namespace {

// By touches from the world map.
class CharacterStateTest : public SessionTest {
 protected:
  void SetUp() override {
    SessionTest::SetUp();
    backend.give(
        userId(),
        {{"currency", 500, "HandlerXP"}, {"currency", 3'000, "SC"}, {"currency", 40, "Blueprint_Teo"}});
    relaunch();
    ASSERT_TRUE(playToTheEnd());
    wait(2);
    ASSERT_TRUE(press("hub_heroes"));
    ASSERT_TRUE(waitUntil([] { return isIn<CharacterState>(); }));
    wait(1);
  }

  static const CharacterSplinteredState& hero(const char* id = "Hero_Mara") {
    return services().userDataController->GetOwnedCharacters().at(id);
  }
  static int balance(const char* currency) {
    return UserDataUtils::GetForeseenBalance(services().userDataController->GetWallet(), currency);
  }
};

TEST_F(CharacterStateTest, Pictures) {
  savePicture("Heroes");
  ASSERT_TRUE(press("btn_LevelUp"));
  wait(1);
  savePicture("HeroesLevelUp");
  ASSERT_TRUE(press("btn_LevelUp"));
  wait(1);
  EXPECT_EQ(hero().data.level, 2);
}

}  // namespace
}  // namespace Tessarin
