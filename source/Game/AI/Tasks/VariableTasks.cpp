// Tasks that set and check a tree's variables, and copy values of the character to them.
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Tasks/CharacterTask.h"
#include "Game/AI/Tasks/CompareOperation.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeCharacterGameStatistics.h"
#include "Utilities/Scene/MathUtils.h"

namespace Tessarin {

// ---- Booleans

struct EvaluateBooleanValueFields {
  SharedBool BooleanValue;
};

// Turns the variable's present value into the task's result, so that a tree can branch on it.
class EvaluateBooleanValue : public ConditionalTask, EvaluateBooleanValueFields {
  TreeStatus onUpdate() override { return successIf(BooleanValue.get()); }
};

struct EvaluateMultiBooleanValuesFields {
  List<SharedBool> BooleanValues;
};

// Succeeds when all are true.
class EvaluateMultiBooleanValues : public ConditionalTask, EvaluateMultiBooleanValuesFields {
  // An empty list counts as all true, so a task without variables succeeds.
  TreeStatus onUpdate() override { return successIf(std::ranges::all_of(BooleanValues, &SharedBool::get)); }
};

struct SetBooleanValueFields {
  SharedBool BooleanValue;
  bool _isTrue = false, _isFalse = false;  // With neither it writes nothing. With both it also fails.
};

class SetBooleanValue : public ActionTask, SetBooleanValueFields {
  TreeStatus onUpdate() override {
    // The flags differ when exactly one of them is set, and then _isTrue is itself the value to
    // write: with _isFalse alone it is false.
    if (_isTrue != _isFalse) BooleanValue.set(_isTrue);
    return successIf(!(_isTrue && _isFalse));
  }
};

struct ResetVariablesFields {
  List<SharedBool> FalseBooleanValues, TrueBooleanValues;
  List<SharedFloat> ZeroFloatValues;
  List<SharedObject> GameObjects;  // They hold no object afterwards.
};

class ResetVariables : public ActionTask, ResetVariablesFields {
  // The work is done once per start. The lists are written in order, so a variable that stands in
  // both boolean lists ends up true.
  void onStart() override {
    for (SharedBool& variable : FalseBooleanValues) variable.set(false);
    for (SharedBool& variable : TrueBooleanValues) variable.set(true);
    for (SharedFloat& variable : ZeroFloatValues) variable.set(0);
    for (SharedObject& variable : GameObjects) variable.set(nullptr);
  }
};

// ---- Numbers

struct CompareSnapshotFloatValueFields {
  SharedFloat Value;
  CompareOperator _operator = CompareOperator::Equal;
  float _comparisonValueForSuccess = 0.25f;
};

struct CompareSnapshotIntValueFields {
  SharedInt Value;
  CompareOperator _operator = CompareOperator::Equal;
  int _comparisonValueForSuccess = 1;
};

// Checks how much a value has increased since the task last succeeded, or since the tree started.
template <class Fields>
class CompareSnapshot : public ActionTask, protected Fields {
  // The first baseline is taken when the task awakes, not at its first start, so changes before
  // the first check count too. The prefix this-> is needed because Value comes from a base class
  // that depends on the template parameter.
  void onAwake() override { _previousSnapshot = this->Value.get(); }
  TreeStatus onUpdate() override {
    // The difference is the new value minus the old one, so a value that has dropped from 5 to 3
    // passes -2 to the comparison.
    const bool holds = CompareOperation::CompareDifferenceToThreshold(
        this->Value.get() - _previousSnapshot, this->_comparisonValueForSuccess, this->_operator);
    // The baseline moves only on success, so small changes add up over failed checks. From a
    // baseline of 10, values of 10.1 and then 10.2 are measured as 0.1 and 0.2, not as 0.1 twice.
    if (holds) _previousSnapshot = this->Value.get();
    return successIf(holds);
  }

  // Has the type of the threshold, float or int. No onStart resets it, so it outlasts restarts of
  // the branch.
  decltype(Fields::_comparisonValueForSuccess) _previousSnapshot{};
};

// The fields struct alone decides the type of the value. The named classes give reflection
// something to register for each type.
class CompareSnapshotFloatValue : public CompareSnapshot<CompareSnapshotFloatValueFields> {};
class CompareSnapshotIntValue : public CompareSnapshot<CompareSnapshotIntValueFields> {};

struct GetFloatStatisticFields {
  SharedFloat StatisticValue;
  CharacterFloatGameStatistic _statisticType = CharacterFloatGameStatistic::HealthPercentage;
};

// Copies the statistic at the moment of the update. The variable doesn't follow later changes
// until the task runs again.
class GetFloatStatistic : public CharacterAction, GetFloatStatisticFields {
  TreeStatus onUpdate() override {
    StatisticValue.set(GetCharacter().GetCharacterGameStats()->GetFloatStatistic(_statisticType));
    return TreeStatus::Success;
  }
};

struct GetIntegerStatisticFields {
  SharedInt StatisticValue;
  CharacterIntegerGameStatistic _statisticType = CharacterIntegerGameStatistic::HitsReceived;
};

// The integer counterpart. A variable that is filled here can serve as the Value of
// CompareSnapshotIntValue, which then measures its growth.
class GetIntegerStatistic : public CharacterAction, GetIntegerStatisticFields {
  TreeStatus onUpdate() override {
    StatisticValue.set(GetCharacter().GetCharacterGameStats()->GetIntegerStatistic(_statisticType));
    return TreeStatus::Success;
  }
};

struct GetAnimationClipTimesFields {
  SharedFloat ClipDuration, ClipElapsedTime, ClipRemainingTime;  // These receive seconds.
};

class GetAnimationClipTimes : public ActionTask, GetAnimationClipTimesFields {
  void onStart() override {
    const auto* animation = object().find<AnimationBehaviour>();
    // Without an animation behaviour the three variables keep their former values, so a reader
    // can't tell from them that nothing was written.
    if (!animation) return;
    const float duration = animation->GetCurrentClipDuration(),
                elapsed = animation->GetCurrentClipElapsedTime();
    ClipDuration.set(duration);
    ClipElapsedTime.set(elapsed);
    // Derived from the same two readings, so the three values agree with each other: a clip of 2
    // seconds at 0.5 leaves 1.5.
    ClipRemainingTime.set(duration - elapsed);
  }
};

// ---- Targets and positions

struct SetSharedTargetFields {
  SharedObject Target;  // Receives what the character aims at, or no object.
};

class SetSharedTarget : public CharacterAction, SetSharedTargetFields {
  // Succeeds even when nothing is aimed at, and then clears the variable. A task that needs an
  // object must check for it itself.
  TreeStatus onUpdate() override {
    Target.set(GetAimedObject());
    return TreeStatus::Success;
  }
};

struct GetDistanceToTargetFields {
  SharedObject Target;
  SharedFloat DistanceResult;  // On the ground.
  // 1 at the character, 0 at the end of the range, negative beyond it.
  SharedFloat AttackRangeRemainingRatio;
  bool _useOverrideAttackRange = false;  // Otherwise the range is that of the selected ability.
  float _overrideAttackRange = 0;
};

// Writes zeros and fails without a target or a selected ability.
class GetDistanceToTarget : public CharacterAction, GetDistanceToTargetFields {
  TreeStatus onUpdate() override {
    const AbilityDataPtr& ability = GetCharacter().GetCurrentAbilityData();
    // The ability is required even when the override supplies the range.
    if (!Target.get() || !ability) {
      // Zeros replace the results of an earlier run. A ratio of 0 also means a target exactly at
      // the end of the range, so only the Failure tells the two cases apart.
      DistanceResult.set(0);
      AttackRangeRemainingRatio.set(0);
      return TreeStatus::Failure;
    }
    const float distance = GetGroundWayTo(Target.get()->transform().position()).length();
    DistanceResult.set(distance);
    // With a range of 4, a distance of 1 gives 0.75, 4 gives 0 and 6 gives -0.5. The range is the
    // divisor, so this scale holds only for a range above 0.
    AttackRangeRemainingRatio.set(
        1 - distance / (_useOverrideAttackRange ? _overrideAttackRange : ability->MaximumAttackRange));
    return TreeStatus::Success;
  }
};

struct SavePositionFields {
  SharedVec3 Position;  // Receives the character's, at height 0.
};

class SavePosition : public ActionTask, SavePositionFields {
  // Saves once per start, not on every update, so the position stays fixed while later tasks
  // measure from it.
  void onStart() override { Position.set(MathUtils::X0Z(transform().position())); }
};

struct IsFurtherThanPreviousPositionFields {
  SharedVec3 PreviousPosition;
  SharedFloat MinDistanceForSuccess = 0.f;
};

class IsFurtherThanPreviousPosition : public ActionTask, IsFurtherThanPreviousPositionFields {
  TreeStatus onUpdate() override {
    // Only the present position is flattened here. The saved one must already lie at height 0, as
    // SavePosition writes it, or its height would count as distance. Both sides are squared, which
    // spares a square root: with a minimum of 3, an offset of 2 along each ground axis gives 8
    // against 9 and fails. An equal distance succeeds, so the default minimum of 0 accepts even a
    // character who hasn't moved.
    return successIf((MathUtils::X0Z(transform().position()) - PreviousPosition.get()).squaredLength() >=
                     MathUtils::Square(MinDistanceForSuccess.get()));
  }
};

}  // namespace Tessarin

// Each entry ties a task to an engine base and to the struct with its fields. The tasks that
// derive from CharacterAction are entered under engine::ActionTask, and the two snapshot tasks
// under their own names rather than the shared template.
template struct reflect::Class<Tessarin::EvaluateBooleanValue, engine::ConditionalTask,
                               Tessarin::EvaluateBooleanValueFields>;
template struct reflect::Class<Tessarin::EvaluateMultiBooleanValues, engine::ConditionalTask,
                               Tessarin::EvaluateMultiBooleanValuesFields>;
template struct reflect::Class<Tessarin::SetBooleanValue, engine::ActionTask,
                               Tessarin::SetBooleanValueFields>;
template struct reflect::Class<Tessarin::ResetVariables, engine::ActionTask, Tessarin::ResetVariablesFields>;
template struct reflect::Class<Tessarin::CompareSnapshotFloatValue, engine::ActionTask,
                               Tessarin::CompareSnapshotFloatValueFields>;
template struct reflect::Class<Tessarin::CompareSnapshotIntValue, engine::ActionTask,
                               Tessarin::CompareSnapshotIntValueFields>;
template struct reflect::Class<Tessarin::GetFloatStatistic, engine::ActionTask,
                               Tessarin::GetFloatStatisticFields>;
template struct reflect::Class<Tessarin::GetIntegerStatistic, engine::ActionTask,
                               Tessarin::GetIntegerStatisticFields>;
template struct reflect::Class<Tessarin::GetAnimationClipTimes, engine::ActionTask,
                               Tessarin::GetAnimationClipTimesFields>;
template struct reflect::Class<Tessarin::SetSharedTarget, engine::ActionTask,
                               Tessarin::SetSharedTargetFields>;
template struct reflect::Class<Tessarin::GetDistanceToTarget, engine::ActionTask,
                               Tessarin::GetDistanceToTargetFields>;
template struct reflect::Class<Tessarin::SavePosition, engine::ActionTask, Tessarin::SavePositionFields>;
template struct reflect::Class<Tessarin::IsFurtherThanPreviousPosition, engine::ActionTask,
                               Tessarin::IsFurtherThanPreviousPositionFields>;
