#pragma once
#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Combat/FactionUtils.h"
#include "Game/Combat/Target.h"
#include "engine/trees/SharedValue.h"
#include "engine/trees/TreeTask.h"

namespace Tessarin {

// Gives a task access to the AI character whose tree runs it, and to that character's behaviours. In the line
// for reflection, name the base from the angle brackets:
//
//   class Halt : public CharacterTask<ActionWithTarget> { void onStart() override { GetMovement().StopMovement(); } };
//   template struct reflect::Class<Tessarin::Halt, Tessarin::ActionWithTarget>;
template <std::derived_from<TreeTask> Base>
class CharacterTask : public Base {
 protected:
  AICharacter& GetCharacter() const {
    if (!_ownCharacter) _ownCharacter = this->object().template find<AICharacter>();
    if (!_ownCharacter) throw StateError("this task needs an AICharacter on the object of its tree");
    return *_ownCharacter;
  }
  ActionModeCharacterData& GetData() const { return *GetCharacter().GetCharacterData(); }
  EffectsController& GetEffects() const { return *GetCharacter().GetEffectsController(); }
  MovementBehaviour& GetMovement() const { return *GetCharacter().GetMovementBehaviour(); }
  NavAgent& GetAgent() const { return *GetMovement().GetAgent(); }
  TargetingBehaviour& GetTargeting() const { return *GetCharacter().GetTargetingBehaviour(); }
  auto& GetAnimation() const { return *GetCharacter().GetAnimationBehaviour(); }
  auto& GetAbilityBehaviour() const { return *GetCharacter().GetAbilityBehaviour(); }

  Vec3 GetPosition() const { return this->transform().position(); }
  float GetDistanceTo(Vec3 point) const { return distanceBetween(GetPosition(), point); }
  // Returns the vector from the character to the point, without the difference in height.
  Vec3 GetGroundWayTo(Vec3 point) const {
    const Vec3 way = point - GetPosition();
    return {way.x, 0, way.z};
  }
  std::uint32_t GetEnemyLayers() const {
    return FactionUtils::GetLayerMask(GetCharacter().GetEnemyFactions());
  }
  // Returns the object of the targeting behaviour's target, or null.
  SceneObject* GetAimedObject() const {
    return GetTargeting().HasTarget() ? &GetTargeting().GetTarget()->object() : nullptr;
  }

 private:
  mutable Ref<AICharacter> _ownCharacter;
};

// For the update of a task that waits for something.
constexpr TreeStatus RunningUntil(bool isDone) { return isDone ? TreeStatus::Success : TreeStatus::Running; }

using CharacterAction = CharacterTask<ActionTask>;
using CharacterConditional = CharacterTask<ConditionalTask>;

}  // namespace Tessarin
