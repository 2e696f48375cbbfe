// Tasks with which a character withdraws, into a hideout or to a healing anchor. Hiding takes four of them in a row:
// FindHideoutEntrance, MoveToHideoutEntrance, MoveOutOfHideout and LeaveHideout. SetCanUseHideout opens the ground.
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

// Publishes the hideout that a subclass chooses, and makes it the character's previous one. It fails without one.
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

// Random tosses a coin for each hideout and takes the last that wins, so it may take none.
enum class HideoutSelectionType { Closest, Farthest, Random };

struct FindHideoutEntranceFields {
  OffscreenBufferRatios _offscreenBufferRatios;  // How far beyond the screen the hideout may lie.
  HideoutSelectionType _selectionType = HideoutSelectionType::Closest;
  NavFilter _navmeshQueryfilter{0, NavMeshAreas::kReachable};  // For the way to its entrance.
};

// Never chooses the previous hideout. Ways and distances count from the character's target, if it has one.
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

// It asks the ground, not whether the character can be seen.
class IsInHideout : public ConditionalTask, IsInHideoutFields {
  TreeStatus onUpdate() override {
    return successIf(object().find<NavAgent>() &&
                     NavMeshUtils::IsPositionInNavMeshArea(transform().position(), NavMeshAreas::kHideout,
                                                           _samplingDistance));
  }
};

// ---- Going in and coming out

struct MoveInHideoutFields {
  SharedVec3 HideoutDestination;
  RenderMode _hiddenRenderMode =
      RenderMode::Opaque;  // How the character is drawn after the switch, in either direction.
  Ref<FXEventData> _hideoutTriggeredFXEventData, _characterHiddenFXEventData;  // Both play at the switch.
};

// Base of the two tasks that cross a hideout's border. The character is hidden or shown when its hideout collider
// crosses that, and at the latest when the task ends, whatever ends it.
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

// Walks towards whomever the character aims at, until it is out. It fails without a target.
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

// Shakes off all temporary effects and walks to the nearest anchor, immune to crowd control for as long as it runs. It
// fails when there is none. The healing itself is up to the tasks that follow.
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
