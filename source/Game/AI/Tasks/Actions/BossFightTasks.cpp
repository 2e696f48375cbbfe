// Tasks by which a boss reports its progress to the mission's boss fight. They do nothing for other
// characters, and in a room without a boss fight.
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Missions/BossFight/BossFightArea.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/CharactersController.h"

namespace Tessarin {

class BossFightAction : public CharacterAction {
 protected:
  BossCharacter* GetBoss() const { return dynamic_cast<BossCharacter*>(&GetCharacter()); }
  BossFightController* GetFight() const {
    return GetBoss() ? GetCharacter().GetCharactersController()->GetBossFightController().get() : nullptr;
  }
  BossFightArea* GetActiveArea() const { return GetFight() ? GetFight()->ActiveArea.get() : nullptr; }
};

class SetupBossFight : public BossFightAction {
  void onStart() override {
    if (BossFightController* fight = GetFight()) fight->SetupFight(*GetBoss());
    if (BossFightArea* area = GetActiveArea()) area->Enter();
  }
};

class StartBossFightArea : public BossFightAction {
  void onStart() override {
    if (BossFightArea* area = GetActiveArea()) area->StartFight();
  }
};

class EndBossFightArea : public BossFightAction {
  void onStart() override {
    if (BossFightArea* area = GetActiveArea()) area->EndFight();
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::SetupBossFight, engine::ActionTask>;
template struct reflect::Class<Tessarin::StartBossFightArea, engine::ActionTask>;
template struct reflect::Class<Tessarin::EndBossFightArea, engine::ActionTask>;
