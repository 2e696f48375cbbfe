#pragma once
#include "Game/Missions/Encounters/EncounterMonitor.h"
#include "engine/assets/AssetUse.h"
#include "support/FightTest.h"

namespace Tessarin {

// Base of tests that define their own encounters. The database "@test/Mobs" contains these mobs for the tag
// set "@test/Kinds":
//
//   id       cost  tags  progression level
//   Small     100   1     0
//   Large     150   2     0
//   Twin      100   4     0
//   Veteran    50   8     5
//   Stranger   50  16     not in the content
//
// All of them are the plain mob of FightTest. Budgets are scaled by 1 unless a test calls ScaleBudgets().
class WavesTest : public FightTest {
 protected:
  WavesTest();

  // Creates objects from JSON. The top object gets an EncounterMonitor for all encounters below it.
  EncounterMonitor& Place(const std::string& members);
  // These three do the same as a mission, in its order. Begin() calls the other two, and records the events
  // in `story`.
  void ChooseMobs(const List<DataModels::Tag>& missionTags = {}, int seed = 1);
  void Preload();
  void Begin();

  void ScaleBudgets(float scale, float minimum);
  template <class T>
  T& Get(std::string_view name) const {
    return *Ref(Ref(monitor->object().findChild(name))->find<T>());
  }
  AICharacter& MobOf(std::string_view slot) const { return *Get<WaveSpawn>(slot).GetAICharacter(); }
  void Defeat(std::string_view slot);  // Waits for its mob first.
  std::string GetChosenMobs() const;   // Returns their ids, with "-" for each empty slot.
  std::string TakeStory() { return std::exchange(story, ""); }
  std::vector<Ref<WaveSpawn>> GetSpawns() const;

  Ref<EncounterMonitor> monitor;
  std::string story;

 private:
  std::vector<AssetUse> _files;
};

}  // namespace Tessarin
