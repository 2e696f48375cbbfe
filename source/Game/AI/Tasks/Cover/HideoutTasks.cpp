// Tasks by which a character retreats into a hideout or to a place for healing. Hiding takes four tasks in
// this order: FindHideoutEntrance, MoveToHideoutEntrance, MoveOutOfHideout and LeaveHideout. SetCanUseHideout
// must allow the character to enter.
#include "Game/AI/Behaviours/ColliderOverrides.h"
#include "Game/AI/Tasks/Cover/DistanceChoice.h"
#include "Game/AI/Tasks/Cover/MoveToLandmark.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/LandmarksController.h"
#include "Game/Missions/Room/NavMeshArea.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Scene/CameraUtils.h"
#include "Utilities/Scene/NavMeshUtils.h"
#include "engine/maths/Random.h"
#include "engine/physics/Collider.h"

namespace Tessarin {

// ---- Finding a hideout

struct FindHideoutFields {
  SharedVec3 HideoutDestination;  // Receives its position, or the origin when there is none.
};

// Base of the searches for a hideout. Writes the result to the tree's variables, and remembers it as the
// character's previous hideout. Fails if there is none.
class FindHideout : public CharacterAction, FindHideoutFields {
  virtual Hideout* ChooseHideout() const { return nullptr; }

  void onStart() override {
    _hideout = ChooseHideout();
    GetCharacter().PreviousHideout = _hideout;
    HideoutDestination.set(_hideout ? _hideout->transform().position() : Vec3{});
  }
  TreeStatus onUpdate() override { return successIf(bool(_hideout)); }

  Ref<Hideout> _hideout;
};

// Random decides for each hideout with a probability of one half, and uses the last one chosen. So it may
// choose none.
enum class HideoutSelectionType { Closest, Farthest, Random };

struct FindHideoutEntranceFields {
  OffscreenBufferRatios _offscreenBufferRatios;  // How far beyond the screen the hideout may lie.
  HideoutSelectionType _selectionType = HideoutSelectionType::Closest;
  NavFilter _navmeshQueryfilter{0, NavMeshAreas::kReachable};  // For the way to its entrance.
};

// Never chooses the previous hideout. Paths and distances start at the character's target, if it has one.
class FindHideoutEntrance : public FindHideout, FindHideoutEntranceFields {
  Hideout* ChooseHideout() const override {
    const LandmarksController* landmarks = GetCharacter().GetCharactersController()->GetLandmarksController();
    if (!landmarks) return nullptr;
    const Vec3 reference =
        MathUtils::X0Z(GetAimedObject() ? GetAimedObject()->transform().position() : GetPosition());
    DistanceChoice<Hideout> byDistance(_selectionType == HideoutSelectionType::Closest);
    Hideout* byChance = nullptr;
    for (const Ref<Hideout>& hideout : landmarks->GetHideouts()) {
      if (!hideout || !Suits(*hideout)) continue;
      const Vec3 position = hideout->transform().position();
      if (!IsNearScreen(position) || !HasEntrance(position, reference)) continue;
      if (_selectionType != HideoutSelectionType::Random)
        byDistance.Offer(*hideout, (MathUtils::X0Z(position) - reference).squaredLength());
      else if (Random::global().fraction() > 0.5)
        byChance = hideout.get();
    }
    return byChance ? byChance : byDistance.GetChosen();
  }

  bool Suits(const Hideout& hideout) const {
    return GetCharacter().PreviousHideout != &hideout && (hideout.IsLarge || !GetCharacter().HasTag("Large"));
  }

  bool IsNearScreen(Vec3 position) const {
    const Ref<Camera>& camera = GetCharacter().GetMainCamera();
    const OffscreenBufferRatios& margin = _offscreenBufferRatios;
    return camera && CameraUtils::IsPositionWithinVisibleBounds(
                         *camera, position, -margin.Left, 1 + margin.Right, -margin.Down, 1 + margin.Up);
  }

  bool HasEntrance(Vec3 position, Vec3 reachedFrom) const {
    constexpr float kSamplePositionMaxDistance = 4;
    const std::optional<Vec3> entrance =
        Navigation::nearestPoint(position, kSamplePositionMaxDistance, _navmeshQueryfilter);
    return entrance && NavMeshUtils::CanReach(reachedFrom, *entrance, _navmeshQueryfilter);
  }
};

struct LeaveHideoutFields {
  SharedVec3 HideoutDestination;  // It is set to the origin.
  bool _clearMemory = false;      // The same hideout may then be chosen again.
};

class LeaveHideout : public CharacterAction, LeaveHideoutFields {
  void onStart() override {
    HideoutDestination.set({});
    if (_clearMemory) GetCharacter().PreviousHideout = nullptr;
  }
};

struct IsInHideoutFields {
  float _samplingDistance = 0.25f;
};

// Checks the ground, not whether the character is visible.
class IsInHideout : public ConditionalTask, IsInHideoutFields {
  TreeStatus onUpdate() override {
    return successIf(object().find<NavAgent>() &&
                     NavMeshUtils::IsPositionInNavMeshArea(transform().position(), NavMeshAreas::kHideout,
                                                           _samplingDistance));
  }
};

// ---- Entering and leaving

struct MoveInHideoutFields {
  SharedVec3 HideoutDestination;
  RenderMode _hiddenRenderMode =
      RenderMode::Opaque;  // How the character is drawn after the switch, in either direction.
  Ref<FXEventData> _hideoutTriggeredFXEventData, _characterHiddenFXEventData;  // Both play at the switch.
};

// Base of the two tasks that cross the edge of a hideout. The character is hidden or shown when its hideout
// collider crosses the edge, or when the task ends for any reason.
class MoveInHideout : public MoveToLandmark, protected MoveInHideoutFields {
 protected:
  // Listens to one of the collider's two events, if the character has such a collider.
  void SwitchAt(Event<Collider&> ChargeColliderOverride::* crossing, bool isHidden) {
    HideoutColliderOverride* collider = GetCharacter().GetHideoutColliderOverride().get();
    if (!collider) return;
    collider->object().setActive(true);
    (collider->*crossing).add(this, [this, isHidden](Collider& other) {
      if (other.object().layer() == LayerIds::Hideout) SetIsHidden(isHidden);
    });
  }

  void StopListening() {
    HideoutColliderOverride* collider = GetCharacter().GetHideoutColliderOverride().get();
    if (!collider) return;
    collider->object().setActive(false);
    collider->OnColliderEntered.remove(this);
    collider->OnColliderExited.remove(this);
  }

  void SetIsHidden(bool isHidden) {
    if (std::exchange(_isHidden, isHidden) == isHidden) return;
    AICharacter& character = GetCharacter();
    character.SetModelVisibility(isHidden ? ModelVisibility::WithoutWidgets(_hiddenRenderMode)
                                          : ModelVisibility{.RenderMode = _hiddenRenderMode});
    character.SetOwnTargetValidity(!isHidden);
    for (const Ref<FXEventData>& fx : {_hideoutTriggeredFXEventData, _characterHiddenFXEventData})
      if (fx) FxHelper::TriggerFX(fx->Data, character);
  }

  bool _isHidden = false;
};

class MoveToHideoutEntrance : public MoveInHideout {
  void onStart() override {
    _isHidden = false;
    SwitchAt(&ChargeColliderOverride::OnColliderEntered, /*isHidden=*/true);
    if (HideoutDestination.isBound() && !HasArrived()) MoveTo(HideoutDestination.get());
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();  // NOLINT(bugprone-parent-virtual-call): it has its own tests of arrival.
    if (!HideoutDestination.isBound() || IsAgentAtRest()) return TreeStatus::Failure;
    if (!HasArrived()) return TreeStatus::Running;
    GetAbilityBehaviour().TriggerPassiveAbility(AbilityTrigger::OnHideoutEntered);
    return TreeStatus::Success;
  }

  void onEnd() override {
    SetIsHidden(true);
    StopListening();
    Move::onEnd();
  }

  bool HasArrived() const { return IsWithin(_reachedDistance, HideoutDestination.get()); }
};

struct MoveOutOfHideoutFields {
  float _samplingDistance = 1;  // It is out when no ground of a hideout is this near.
};

// Walks towards the character's target until the character has left the hideout. Fails without a target.
class MoveOutOfHideout : public MoveInHideout, MoveOutOfHideoutFields {
  void onStart() override {
    _isHidden = true;
    if (!GetAimedObject() || HasReachedTarget()) return;
    SwitchAt(&ChargeColliderOverride::OnColliderExited, /*isHidden=*/false);
    MoveTo(GetAimedObject()->transform().position());
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();  // NOLINT(bugprone-parent-virtual-call): it has its own tests of arrival.
    if (!GetAimedObject() || IsAgentAtRest()) return TreeStatus::Failure;
    return RunningUntil(HasReachedTarget() || !NavMeshUtils::IsPositionInNavMeshArea(
                                                  GetPosition(), NavMeshAreas::kHideout, _samplingDistance));
  }

  void onEnd() override {
    SetIsHidden(false);
    StopListening();
    GetAbilityBehaviour().TriggerPassiveAbility(AbilityTrigger::OnHideoutExited);
    Move::onEnd();
  }

  bool HasReachedTarget() const {
    return IsWithin(_reachedDistance, GetAimedObject()->transform().position());
  }
};

// ---- Healing

struct MoveToHealingAnchorFields {
  SharedFloat Radius = 16.f;  // On the ground.
};

// Removes all temporary effects and walks to the nearest healing anchor. The character is immune to crowd
// control while the task runs. Fails if there is no anchor. The following tasks do the healing.
class MoveToHealingAnchor : public MovementTask, MoveToHealingAnchorFields {
  void onStart() override {
    GetData().SetIsImmuneToCrowdControlsCounter(GetData().GetIsImmuneToCrowdControlsCounter() + 1);
    _destination = FindNearestAnchor();
    if (!_destination) return;
    GetEffects().ClearTemporaryEffects();
    MoveTo(MathUtils::X0Z(_destination->transform().position()));
  }

  TreeStatus onUpdate() override {
    Move::onUpdate();
    if (!_destination || IsAgentAtRest()) return TreeStatus::Failure;
    return RunningUntil(GetGroundWayTo(_destination->transform().position()).length() <=
                        MoveToLandmarkFields::_kDefaultReachedDistance);
  }

  void onEnd() override {
    Move::onEnd();
    GetData().SetIsImmuneToCrowdControlsCounter(GetData().GetIsImmuneToCrowdControlsCounter() - 1);
  }

  HealingAnchor* FindNearestAnchor() const {
    const LandmarksController* landmarks = GetCharacter().GetCharactersController()->GetLandmarksController();
    if (!landmarks) return nullptr;
    DistanceChoice<HealingAnchor> choice(/*wantsClosest=*/true);
    for (const Ref<HealingAnchor>& anchor : landmarks->GetHealingAnchors()) {
      if (!anchor) continue;
      const float squaredDistance = GetGroundWayTo(anchor->transform().position()).squaredLength();
      if (squaredDistance <= MathUtils::Square(Radius.get())) choice.Offer(*anchor, squaredDistance);
    }
    return choice.GetChosen();
  }

  Ref<HealingAnchor> _destination;
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::FindHideout, engine::ActionTask, Tessarin::FindHideoutFields>;
template struct reflect::Class<Tessarin::FindHideoutEntrance, Tessarin::FindHideout,
                               Tessarin::FindHideoutEntranceFields>;
template struct reflect::Class<Tessarin::LeaveHideout, engine::ActionTask, Tessarin::LeaveHideoutFields>;
template struct reflect::Class<Tessarin::IsInHideout, engine::ConditionalTask, Tessarin::IsInHideoutFields>;
template struct reflect::Class<Tessarin::MoveInHideout, Tessarin::MoveToLandmark,
                               Tessarin::MoveInHideoutFields>;
template struct reflect::Class<Tessarin::MoveToHideoutEntrance, Tessarin::MoveInHideout>;
template struct reflect::Class<Tessarin::MoveOutOfHideout, Tessarin::MoveInHideout,
                               Tessarin::MoveOutOfHideoutFields>;
template struct reflect::Class<Tessarin::MoveToHealingAnchor, Tessarin::Move,
                               Tessarin::MoveToHealingAnchorFields>;
