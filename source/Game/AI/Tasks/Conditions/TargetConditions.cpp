// Conditions about the target. A task with a Target field fails while that contains no object.
#include "Game/AI/Tasks/AIContext.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/TasksWithTarget.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/navigation/NavAgent.h"

namespace Tessarin {

// ---- State of the target

struct IsHeroAliveFields {
  SharedAIContext AIContext;
};

class IsHeroAlive : public ConditionalTask, IsHeroAliveFields {
  TreeStatus onUpdate() override {
    const auto& context = AIContext.get();
    return successIf(context && context->Hero && context->Hero->IsAlive());
  }
};

// The variable is used only while the character has no target.
class IsTargetAlive : public CharacterConditional, TaskTargetFields {
  TreeStatus onUpdate() override {
    const SceneObject* tested = GetTargeting().HasTarget() ? GetAimedObject() : Target.get().get();
    const auto* damageable = tested ? tested->find<DamageableBase>() : nullptr;
    return successIf(damageable && damageable->IsAlive());
  }
};

// While a conditional abort evaluates it, it checks the target that it had at its start.
class IsTargetKnockedOut : public ConditionalTask, TaskTargetFields {
  void onStart() override { _character = Target.get() ? Target.get()->find<CharacterBase>() : nullptr; }
  TreeStatus onUpdate() override { return successIf(_character && !_character->IsAlive()); }

  Ref<CharacterBase> _character;
};

struct IsTargetAcquisitionTypeFields {
  TargetAcquisitionType _expectedAcquisitionType = TargetAcquisitionType::None;
};

class IsTargetAcquisitionType : public CharacterConditional, IsTargetAcquisitionTypeFields {
  TreeStatus onUpdate() override {
    return successIf(GetTargeting().GetTargetAcquisitionType() == _expectedAcquisitionType);
  }
};

// ---- Direction of the target

// Fails if the hero is between the target and the character.
class IsBetweenHeroAndTarget : public CharacterConditional, TaskTargetFields {
  TreeStatus onUpdate() override {
    const Ref<Hero>& hero = GetCharacter().GetCharactersController()->GetHero();
    if (!hero || !Target.get()) return TreeStatus::Failure;
    const Vec3 heroPosition = hero->transform().position();
    return successIf(TargetingUtils::IsPositionInFrontOfTarget(
        heroPosition - Target.get()->transform().position(), GetPosition(), heroPosition));
  }
};

struct IsFacingTargetFields {
  SharedObject Target;
  SharedFloat MaxConeDegreesOneSide = 15.f;  // Despite its name, twice as much is allowed to either side.
};

class IsFacingTarget : public ConditionalTask, IsFacingTargetFields {
  TreeStatus onUpdate() override {
    return successIf(
        Target.get() &&
        angleBetween(transform().forward(), Target.get()->transform().position() - transform().position()) <
            2 * MaxConeDegreesOneSide.get());
  }
};

// Left is the world's -x, independent of the character's direction.
class IsTargetOnLeftSide : public ConditionalTask, TaskTargetFields {
  TreeStatus onUpdate() override {
    if (!Target.get()) return TreeStatus::Failure;
    const float angle = MathUtils::CartesianAngle(MathUtils::XZ(transform().position()),
                                                  MathUtils::XZ(Target.get()->transform().position()));
    return successIf(90 <= angle && angle <= 270);
  }
};

// ---- Obstacles

// Succeeds if the character could walk straight to its target.
class IsExposedToTarget : public CharacterConditional {
  TreeStatus onUpdate() override { return successIf(GetCharacter().IsExposedToTarget()); }
};

struct LineOfSightFields {
  bool _useOverrideHeight = false;  // Otherwise the character looks from its centre of mass.
  float _overrideHeightFromGround = 0.25f;

  bool SeesTarget(const CharacterBase& character) const {
    if (!_useOverrideHeight) return character.IsTargetInLineOfSight();
    return character.IsTargetInLineOfSight(
        MathUtils::WithY(character.transform().position(), _overrideHeightFromGround));
  }
};

class IsInLineOfSight : public CharacterConditional, LineOfSightFields {
  TreeStatus onUpdate() override { return successIf(SeesTarget(GetCharacter())); }
};

// ---- Distance of the target

struct IsWithinRangeFields {
  SharedObject Target;
  SharedFloat SharedMinRange, SharedMaxRange;
  bool _useSharedRanges = false;  // The two variables take the place of the next two ranges.
  float _minRange = 0, _maxRange = 0;
  // Detect replaces the maximum by the character's range, Attack both by those of its selected ability, if it has one.
  bool _useTargetingRange = false;
  TargetingRange _targetingRange = TargetingRange::Detect;
  bool _considerTargetRadius = true;  // A character is measured to its edge.
  bool _ignoreMinRange = true, _ignoreMaxRange = false;
  bool _useOriginOverride = false;  // It measures from that object instead of the character, if there is one.
  SharedObject OriginOverride;
};

// Both ends of the range are included.
class IsWithinRange : public CharacterConditional, IsWithinRangeFields {
 protected:
  bool IsTargetInRange() const {
    if (!Target.get()) return false;
    const auto [minimum, maximum] = GetRange();
    const float distance = MeasureDistanceTo(*Target.get());
    return (_ignoreMaxRange || distance <= maximum) && (_ignoreMinRange || distance >= minimum);
  }

 private:
  TreeStatus onUpdate() override { return successIf(IsTargetInRange()); }

  AICharacter::Range GetRange() const {
    const AICharacter::Range given = _useSharedRanges
                                         ? AICharacter::Range{SharedMinRange.get(), SharedMaxRange.get()}
                                         : AICharacter::Range{_minRange, _maxRange};
    return _useTargetingRange ? GetCharacter().GetRange(_targetingRange, given) : given;
  }

  float MeasureDistanceTo(const SceneObject& target) const {
    const Transform& origin =
        _useOriginOverride && OriginOverride.get() ? OriginOverride.get()->transform() : transform();
    const auto* character = _considerTargetRadius ? target.find<CharacterBase>() : nullptr;
    return distanceBetween(origin.position(), target.transform().position()) -
           (character ? character->GetMovementBehaviour()->GetAgent()->radius : 0);
  }
};

struct IsWithinRangeAndBooleanFields {
  SharedBool BooleanValue;
};

class IsWithinRangeAndBoolean : public IsWithinRange, IsWithinRangeAndBooleanFields {
  TreeStatus onUpdate() override { return successIf(IsTargetInRange() && BooleanValue.get()); }
};

class IsWithinRangeAndExposed : public IsWithinRange {
  TreeStatus onUpdate() override {
    return successIf(IsTargetInRange() && GetCharacter().IsExposedToTarget());
  }
};

// The range is checked first, because it needs much less time than the line of sight.
class IsWithinRangeAndLineOfSight : public IsWithinRange, LineOfSightFields {
  TreeStatus onUpdate() override { return successIf(IsTargetInRange() && SeesTarget(GetCharacter())); }
};

struct IsWithinRangeTimedEvaluationFields {
  SharedFloat SharedMinEvaluationTime;  // Seconds.
};

// For conditional aborts: keeps each result for a certain time, so that a target at the edge of the range
// doesn't make the tree switch to and fro between two branches.
class IsWithinRangeTimedEvaluation : public IsWithinRange, IsWithinRangeTimedEvaluationFields {
  void onStart() override { _status = TreeStatus::Inactive; }
  TreeStatus onUpdate() override {
    const TreeStatus answer = successIf(IsTargetInRange());
    const bool isHeld = _status != TreeStatus::Inactive &&
                        Loop::gameTime() <= _previousEvaluationTime + SharedMinEvaluationTime.get();
    if (!isHeld && answer != _status) {
      _status = answer;
      _previousEvaluationTime = Loop::gameTime();
    }
    return _status;
  }

  TreeStatus _status = TreeStatus::Inactive;
  float _previousEvaluationTime = 0;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::IsHeroAlive, engine::ConditionalTask, Tessarin::IsHeroAliveFields>;
template struct reflect::Class<Tessarin::IsTargetAlive, engine::ConditionalTask, Tessarin::TaskTargetFields>;
template struct reflect::Class<Tessarin::IsTargetKnockedOut, engine::ConditionalTask,
                               Tessarin::TaskTargetFields>;
template struct reflect::Class<Tessarin::IsTargetAcquisitionType, engine::ConditionalTask,
                               Tessarin::IsTargetAcquisitionTypeFields>;
template struct reflect::Class<Tessarin::IsBetweenHeroAndTarget, engine::ConditionalTask,
                               Tessarin::TaskTargetFields>;
template struct reflect::Class<Tessarin::IsFacingTarget, engine::ConditionalTask,
                               Tessarin::IsFacingTargetFields>;
template struct reflect::Class<Tessarin::IsTargetOnLeftSide, engine::ConditionalTask,
                               Tessarin::TaskTargetFields>;
template struct reflect::Class<Tessarin::IsExposedToTarget, engine::ConditionalTask>;
template struct reflect::Class<Tessarin::IsInLineOfSight, engine::ConditionalTask,
                               Tessarin::LineOfSightFields>;
template struct reflect::Class<Tessarin::IsWithinRange, engine::ConditionalTask,
                               Tessarin::IsWithinRangeFields>;
template struct reflect::Class<Tessarin::IsWithinRangeAndBoolean, Tessarin::IsWithinRange,
                               Tessarin::IsWithinRangeAndBooleanFields>;
template struct reflect::Class<Tessarin::IsWithinRangeAndExposed, Tessarin::IsWithinRange>;
template struct reflect::Class<Tessarin::IsWithinRangeAndLineOfSight, Tessarin::IsWithinRange,
                               Tessarin::LineOfSightFields>;
template struct reflect::Class<Tessarin::IsWithinRangeTimedEvaluation, Tessarin::IsWithinRange,
                               Tessarin::IsWithinRangeTimedEvaluationFields>;
