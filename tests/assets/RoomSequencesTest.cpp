#include "Game/Missions/Interactive/InteractiveObject.h"
#include "Game/Missions/Objectives/IObjective.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/Exit.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "support/MissionCastTest.h"
#include "support/Pictures.h"

namespace Tessarin {
namespace {

// The scripted sequences of the sample game's rooms.
class RoomSequencesTest : public MissionCastTest {
 protected:
  void Enter(const char* missionId) {
    CreateController(missionId);
    CreateCharacters({});
    exit.OnTriggered.add(&exit, [this](bool) { ++exits; });
    for (const Ref<ScriptedSequenceManager>& manager : managers.GetItems())
      manager->Init({.charactersController = &*characters,
                     .scriptedSequenceUICollection = &parts,
                     .room = *collections,
                     .exitController = &exit});
  }

  ScriptedSequenceHiddenCollectionController parts{dispatcher.get()};
  ScriptedSequenceManagerCollectionController managers{dispatcher.get()};
  ExitController exit;
  int exits = 0;
};

TEST_F(RoomSequencesTest, TheHeroWalksIn) {
  Enter("Mission_Harbour_01");
  ASSERT_EQ(managers.GetItems().size(), 1);
  ScriptedSequenceManager& manager = *managers.GetItems().front();
  const Task<> intro = manager.PlayEnterRoomSequenceAsync();
  for (int i = 0; !intro.done() && i < 90; ++i) {
    frames(1, 1.f / 30);
    if (i % 6 == 0) savePictureIfAsked("Arrival" + std::to_string(i));
  }
  EXPECT_TRUE(intro.done());
  EXPECT_NEAR(GetHero().transform().position().z, 0, 0.1f);
  EXPECT_FALSE(GetHero().IsControlledByScriptedSequence());
}

}  // namespace
}  // namespace Tessarin
