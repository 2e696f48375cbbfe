#pragma once
#include "Game/Missions/Encounters/EncounterMonitor.h"
#include "engine/assets/AssetUse.h"
#include "support/FightTest.h"

namespace Tessarin {

// Base of tests with encounters of their own. The database "@test/Mobs" holds, in the tag set "@test/Kinds":
//
//   id       cost  tags  progression level
//   Small     100   1     0
//   Large     150   2     0
//   Twin      100   4     0
//   Veteran    50   8     5
//   Stranger   50  16     unknown to the content
//
// All are the plain mob of FightTest. A budget is scaled by 1 until a test calls ScaleBudgets().
class WavesTest : public FightTest {
 protected:
  WavesTest();

  // Authored objects, with an EncounterMonitor on the top one that holds all encounters below it.
  EncounterMonitor& Place(const std::string& members);
  // These three do what a mission does, in its order. Begin() includes the other two, and notes in `story` what happens.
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
  std::string GetChosenMobs() const;   // Their ids, and "-" for an empty slot.
  std::string TakeStory() { return std::exchange(story, ""); }
  std::vector<Ref<WaveSpawn>> GetSpawns() const;

  Ref<EncounterMonitor> monitor;
  std::string story;

 private:
  std::vector<AssetUse> _files;
};

}  // namespace Tessarin
