// Tasks with which a boss tells the mission's boss fight how far it has come.
#include "engine/trees/TreeTask.h"

namespace Tessarin {

class SetupBossFight : public ActionTask {
  void onStart() override {
    // Open place: BossFightController::SetupFight with this boss, then Enter on its active BossFightArea.
  }
};

class StartBossFightArea : public ActionTask {
  void onStart() override {
    // Open place: StartFight on the active BossFightArea of the BossFightController.
  }
};

class EndBossFightArea : public ActionTask {
  void onStart() override {
    // Open place: EndFight on the active BossFightArea, if this is a boss and the mission has a BossFightController.
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::SetupBossFight, engine::ActionTask>;
template struct reflect::Class<Tessarin::StartBossFightArea, engine::ActionTask>;
template struct reflect::Class<Tessarin::EndBossFightArea, engine::ActionTask>;
