#pragma once
#include "framework/Names.h"

namespace Tessarin {

class ActionModeCharacterData;
class Companion;
class GameView;
class Hero;
class MissionHelper;
class SummonButton;

// Connects the buttons and displays of the GameView to the hero and his companions, until this object is
// destroyed.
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
  // Own what was subscribed: without them nobody is called any more.
  std::optional<Tracked> _bindings, _companionBindings;
};

}  // namespace Tessarin
