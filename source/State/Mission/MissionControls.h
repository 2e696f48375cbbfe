#pragma once
#include "framework/Names.h"

namespace Tessarin {

class ActionModeCharacterData;
class Companion;
class Encounter;
class GameView;
class Hero;
class MissionHelper;
class SummonButton;

// Binds the buttons of the GameView to the hero and his companions, and lets its displays follow them. With the end of
// this object all of that ends.
class MissionControls final : public Tracked {
 public:
  explicit MissionControls(MissionHelper& mission);

  void UnbindUIEvents(bool clearSummonButtons);
  void StopFollowingCompanions();

 private:
  void BindUIEvents();
  void BindShootButton();
  void BindDashButton();
  void BindEnduranceBar();
  void BindWavesWidget();
  void BindSummonButtons();
  void BindSummonButton(SummonButton& button, Companion& companion);
  void BindAbilityPoints();
  void SpawnCompanionAtIndex(int index);

  MissionHelper& _mission;
  GameView& _view;
  Ref<Hero> _hero;
  // How far each encounter is that the hero has met. He counts the waves of the mission, not those of each place.
  std::unordered_map<const Encounter*, int> _metWaves;
  // Own what was subscribed: without them nobody is called any more.
  std::optional<Tracked> _bindings, _companionBindings;
};

}  // namespace Tessarin
