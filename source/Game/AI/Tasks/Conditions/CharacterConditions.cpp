// Conditions about the tree's own character, and about the tags of others.
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/PackBehaviour.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/Characters/BossCharacter.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/CriticalArea.h"
#include "Game/Missions/CharactersController.h"

namespace Tessarin {

// ---- Tags

struct HasTagsFields {
  enum class Operator { HasOne, HasAll };

  // For a character that holds only the first of two tags, HasOne succeeds and HasAll fails.
  Operator ConditionType = Operator::HasAll;
  List<Text> Tags;
};

class HasTags : public CharacterConditional, public HasTagsFields {
  // The character that onUpdate tests. A derived class overrides this alone to ask the same
  // question about another one, and may return null, which makes the condition fail.
  virtual const CharacterBase* GetTestedCharacter() const { return &GetCharacter(); }

  TreeStatus onUpdate() override {
    const CharacterBase* character = GetTestedCharacter();
    if (!character) return TreeStatus::Failure;
    const auto isHeld = [&](const Text& tag) { return character->HasTag(tag); };
    // With an empty list, HasAll succeeds, as no tag is missing, and HasOne fails, as none is
    // held. A value that is neither operator fails too.
    return successIf(ConditionType == Operator::HasOne
                         ? std::ranges::any_of(Tags, isHeld)
                         : ConditionType == Operator::HasAll && std::ranges::all_of(Tags, isHeld));
  }
};

// Checks the character's target. If that is a critical area, its owner is checked.
class TargetHasTags : public HasTags {
  // Without a target, the cast of a null pointer gives null, so the last line handles that case.
  // The result is also null when the critical area's owner is no character, and then the condition
  // fails instead of falling back to the area's own object.
  const CharacterBase* GetTestedCharacter() const override {
    const Target* target = GetTargeting().GetTarget().get();
    if (const auto* weakSpot = dynamic_cast<const CriticalArea*>(target))
      return dynamic_cast<const CharacterBase*>(weakSpot->GetDamageable().get());
    return target ? target->object().find<CharacterBase>() : nullptr;
  }
};

struct IsAnyCharacterWithTagsAliveFields {
  List<Text> _tags;  // One character must have all of them. Without any, the task fails.
  Faction _faction = Faction::Player;
  bool _excludesSelf = true;
};

class IsAnyCharacterWithTagsAlive : public CharacterConditional, IsAnyCharacterWithTagsAliveFields {
  // The check for an empty list is needed because all_of is true for no tags, which would let a
  // character pass on its faction and state alone. Null entries in the controller's list are
  // skipped before IsWanted takes a reference.
  TreeStatus onUpdate() override {
    return successIf(!_tags.empty() &&
                     std::ranges::any_of(GetCharacter().GetCharactersController()->GetAllCharacters(),
                                         [this](const auto& each) { return each && IsWanted(*each); }));
  }

  // Compares addresses to leave out the character itself, which matters when _faction is its own
  // faction. A character that is leaving the screen doesn't count, even though it is still alive.
  bool IsWanted(const CharacterBase& other) const {
    if (_excludesSelf && &other == &GetCharacter()) return false;
    return other.IsAlive() && !other.IsLeavingScreen() && other.GetFaction() == _faction &&
           std::ranges::all_of(_tags, [&](const Text& tag) { return other.HasTag(tag); });
  }
};

// ---- The character's state

struct IsBelowHealthPercentageFields {
  static constexpr float _kDefaultPercentageValue = 0.5f;

  // Both are shares of the maximum health, from 0 to 1. The flag chooses the variable.
  SharedFloat PercentageValue = 1.f;
  bool _useDynamicPercentageValue = false;
  float _percentage = _kDefaultPercentageValue;
};

// The comparison is strict. With a maximum of 200 and a share of 0.5, the limit is 100, so a
// health of 100 fails and 99 succeeds. A share of 1 succeeds as soon as some health is missing.
class IsBelowHealthPercentage : public CharacterConditional, IsBelowHealthPercentageFields {
  TreeStatus onUpdate() override {
    const float ratio = _useDynamicPercentageValue ? PercentageValue.get() : _percentage;
    return successIf(GetCharacter().GetHealth() < GetCharacter().GetMaxHealth() * ratio);
  }
};

struct IsBossPowerLevelReachedFields {
  SharedInt Level = 0;
};

// Fails for a character that is not a BossCharacter, whatever the level. The level itself counts
// as reached: with Level at 2, a power level of 1 fails, while 2 and 3 succeed.
class IsBossPowerLevelReached : public CharacterConditional, IsBossPowerLevelReachedFields {
  TreeStatus onUpdate() override {
    const auto* boss = dynamic_cast<const BossCharacter*>(&GetCharacter());
    return successIf(boss && boss->PowerUpLevel >= Level.get());
  }
};

// Needs a movement behaviour on the character, as GetMovement dereferences it.
class IsMoving : public CharacterConditional {
  TreeStatus onUpdate() override { return successIf(GetMovement().IsMoving()); }
};

// A character without a pack behaviour counts as no leader, so the condition can be used in trees
// of characters that have no pack.
class IsPackLeader : public CharacterConditional {
  TreeStatus onUpdate() override {
    const Ref<PackBehaviour>& pack = GetCharacter().GetPackBehaviour();
    return successIf(pack && pack->IsLeader);
  }
};

class IsPatrolAllowed : public CharacterConditional {
  TreeStatus onUpdate() override { return successIf(GetCharacter().CanPatrol); }
};

// Succeeds if another character targets this one.
class IsTargeted : public CharacterConditional {
  TreeStatus onUpdate() override { return successIf(GetCharacter().GetOwnTarget()->IsTargeted()); }
};

// Needs an ability behaviour on the character, unlike IsPackLeader, which accepts a missing one.
class IsUsingAbility : public CharacterConditional {
  TreeStatus onUpdate() override { return successIf(GetAbilityBehaviour().IsUsingAbility()); }
};

struct IsAnimationClipSelectorTypeFields {
  AnimationClipSelector _clipSelector{};
  SharedText ClipStateName;
};

// Succeeds if the playing clip has the selector, or if the animator is in the state.
class IsAnimationClipSelectorType : public CharacterConditional, IsAnimationClipSelectorTypeFields {
  // The two tests are independent, so the state name can still match when no clip information is
  // available. If the name tests false, the state is not compared and the selector alone decides.
  TreeStatus onUpdate() override {
    const AnimationClipInfo* clip = GetAnimation().GetCurrentClipInfo();
    const Text& state = ClipStateName.get();
    return successIf((clip && clip->Selector == _clipSelector) ||
                     (state && state.view() == GetAnimation().GetCurrentStateName()));
  }
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::HasTags, engine::ConditionalTask, Tessarin::HasTagsFields>;
// Names HasTags as the base and no fields of its own, since the operator and the tags are
// inherited from there.
template struct reflect::Class<Tessarin::TargetHasTags, Tessarin::HasTags>;
template struct reflect::Class<Tessarin::IsAnyCharacterWithTagsAlive, engine::ConditionalTask,
                               Tessarin::IsAnyCharacterWithTagsAliveFields>;
template struct reflect::Class<Tessarin::IsBelowHealthPercentage, engine::ConditionalTask,
                               Tessarin::IsBelowHealthPercentageFields>;
template struct reflect::Class<Tessarin::IsBossPowerLevelReached, engine::ConditionalTask,
                               Tessarin::IsBossPowerLevelReachedFields>;
template struct reflect::Class<Tessarin::IsMoving, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsPackLeader, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsPatrolAllowed, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsTargeted, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsUsingAbility, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsAnimationClipSelectorType, engine::ConditionalTask,
                               Tessarin::IsAnimationClipSelectorTypeFields>;
