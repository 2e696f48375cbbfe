#pragma once
#include "Game/Missions/Room/Exit.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "support/MissionCastTest.h"

namespace Tessarin {

class ObjectivesController;

// Base of tests that play a mission of the content in its room. Mara and three creatures have the level that the mission
// expects, and the hero obeys the test.
//
//   Begin("Mission_Marsh_02");
//   Defeat(*GetMonitor().GetEncounters().front());
class PlayedMissionTest : public MissionCastTest {
 protected:
  void Begin(const char* missionId, int seed = 1);  // Up to the end of its intro.

  void Visit(Vec3 place);                   // The hero is put there.
  void Defeat(const Encounter& encounter);  // Its mobs fall as they come.
  void Use(InteractiveObject& object);      // He steps up to it, once nobody is near, and taps its prompt.
  bool IsEverybodyDefeated(const Encounter& encounter) const;

  std::shared_ptr<ObjectivesController> objectives;
  ExitController exit;

 private:
  ScriptedSequenceManagerCollectionController _sequences{dispatcher.get()};
  ScriptedSequenceHiddenCollectionController _hiddenParts{dispatcher.get()};
};

}  // namespace Tessarin
