#pragma once
#include "Game/Missions/Room/Exit.h"
#include "State/Sequences/ScriptedSequenceManager.h"
#include "support/MissionCastTest.h"

namespace Tessarin {

class ObjectivesController;

// Base of tests that play a mission of the content in its room. The hero Mara and three creatures have the
// level for that mission. The test controls the hero.
//
//   Begin("Mission_Marsh_02");
//   Defeat(*GetMonitor().GetEncounters().front());
class PlayedMissionTest : public MissionCastTest {
 protected:
  void Begin(const char* missionId, int seed = 1);  // Returns at the end of the mission's intro.

  void Visit(Vec3 place);                   // Moves the hero there at once.
  void Defeat(const Encounter& encounter);  // Defeats the encounter's mobs as soon as they appear.
  // Moves the hero to the object when no enemy is near, and taps its prompt.
  void Use(InteractiveObject& object);
  bool IsEverybodyDefeated(const Encounter& encounter) const;

  std::shared_ptr<ObjectivesController> objectives;
  ExitController exit;

 private:
  ScriptedSequenceManagerCollectionController _sequences{dispatcher.get()};
  ScriptedSequenceHiddenCollectionController _hiddenParts{dispatcher.get()};
};

}  // namespace Tessarin
