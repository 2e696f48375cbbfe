/*
 * Tells the AnimationBehaviour which clip is playing and raises that clip's events as its time
 * passes. Entering a state resets the shared record of raised events. Each update then looks up
 * the clip again, raises the events that have become due and passes the update on to the base
 * class. Events can leave effects and sounds for the end of the state, which onExit removes or
 * plays. Connect must come first: until then no layer counts as active, and entering or updating
 * does nothing.
 */
#include "Game/Characters/CharacterAnimatorState.h"

#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "engine/animation/Animator.h"

template struct reflect::Class<Tessarin::CharacterAnimatorState, Tessarin::BaseAnimatorState,
                               Tessarin::CharacterAnimatorStateFields>;

namespace Tessarin {
namespace {

bool IsFullBodyLayer(int layer) { return layer < 2; }
bool IsLegsLayer(int layer) { return layer == 2 || layer == 3; }
CharacterStance GetStanceOfLayer(int layer) { return static_cast<CharacterStance>(layer % 2); }

}  // namespace

void CharacterAnimatorState::Connect(AnimationBehaviour& animationBehaviour, Info& stateInfo) {
  _animationBehaviour = &animationBehaviour;
  _stateInfo = &stateInfo;
  _stateId = GetStateId();
}

std::int32_t CharacterAnimatorState::GetStateId() const {
  const std::int32_t id = nameHash(_stateName);
  // The name is looked up by its hash and compared again, so a different name that happens to
  // share the hash also gives 0.
  return CharacterAnimationUtils::State::TryGetName(id) == _stateName.view() ? id : 0;
}

bool CharacterAnimatorState::IsLayerActive(int layer) const {
  if (!_animationBehaviour) return false;
  const CharacterBase& character = *_animationBehaviour->GetCharacter();
  return character.GetCharacterData() && character.GetStance() == GetStanceOfLayer(layer);
}

void CharacterAnimatorState::onEnter(SceneObject& object, const StateInfo& state, int layer) {
  if (!IsLayerActive(layer)) return;
  if (IsFullBodyLayer(layer)) _animationBehaviour->CurrentStateInfo = state;
  *_stateInfo = {};
  ForgetLeftovers();
  RefreshClipInfo(state, layer);
  // Also when the clip is the one that played before, or else the state would be entered again as soon as it ends.
  if (_stateId == CharacterAnimationUtils::State::Ability)
    _animationBehaviour->GetAnimator()->setBool(CharacterAnimationUtils::BoolParameter::IsAbilityTriggered,
                                                false);
  BaseAnimatorState::onEnter(object, state, layer);
}

void CharacterAnimatorState::onUpdate(SceneObject& object, const StateInfo& state, int layer) {
  if (!IsLayerActive(layer)) return;
  // A state that is no longer the current one, for example while it blends out, must not overwrite
  // the info of its successor.
  if (IsFullBodyLayer(layer) && _animationBehaviour->GetCurrentStateId() == state.nameHash)
    _animationBehaviour->CurrentStateInfo = state;
  RefreshClipInfo(state, layer);
  if (AreEventsLeftToOtherLayers(layer)) return;
  if (_currentClipInfo) {
    if (!_currentClipInfo->Clip) return;
    FireDueEvents(state);
  }
  BaseAnimatorState::onUpdate(object, state, layer);
}

void CharacterAnimatorState::onExit(SceneObject& object, const StateInfo& state, int layer) {
  BaseAnimatorState::onExit(object, state, layer);
  // Done without asking whether the layer is active: the stance may have changed since the state
  // was entered, and its effects must end all the same.
  EndLeftovers(object);
}

void CharacterAnimatorState::EndLeftovers(SceneObject& object) {
  _vfxGameObjectsToDeleteOnStateChange.Remove();
  // The list is emptied before the first sound plays, so each sound is played only once.
  for (const Text& sound : std::exchange(_soundEventsToPlayOnStateChange, {}))
    FxHelper::TriggerSoundEvent(sound, &object);
}

bool CharacterAnimatorState::AreEventsLeftToOtherLayers(int layer) const {
  // While the full-body clip also moves the legs, layers 2 and 3 stay silent. Otherwise layers 0
  // and 1 are silent in the Move state, and the legs layers raise its events.
  if (_animationBehaviour->IsTakingControlOfLowerBody) return IsLegsLayer(layer);
  return IsFullBodyLayer(layer) && _stateId == CharacterAnimationUtils::State::Move;
}

void CharacterAnimatorState::RefreshClipInfo(const StateInfo& state, int layer) {
  AnimationBehaviour& animation = *_animationBehaviour;
  _animationClipInfos.clear();
  animation.FindEquippedAnimationClipInfos(_stateId, layer, _animationClipInfos);
  // Only a single match is certain to be the playing clip. With none or several, the clip of the
  // stance's move blend is used, which may be null.
  _currentClipInfo = _animationClipInfos.size() == 1
                         ? _animationClipInfos[0]
                         : animation.GetCurrentMoveBlendClipInfo(GetStanceOfLayer(layer));
  if (IsFullBodyLayer(layer) && _currentClipInfo != animation.GetCurrentClipInfo() &&
      animation.GetCurrentStateId() == state.nameHash)
    AnnounceClip();
}

// Runs when the clip changes, which can also happen without the state being entered again, so the
// record of raised events starts over here too. A null clip is announced as well, but leaves the
// play mode and the control of the legs as they were.
void CharacterAnimatorState::AnnounceClip() {
  AnimationBehaviour& animation = *_animationBehaviour;
  animation.SetCurrentClipInfo(_currentClipInfo);
  *_stateInfo = {};
  if (_stateId == CharacterAnimationUtils::State::Ability)
    animation.GetAnimator()->setBool(CharacterAnimationUtils::BoolParameter::IsAbilityTriggered, false);
  if (!_currentClipInfo) return;

  animation.SetCurrentClipPlayMode(_currentClipInfo->PlayMode);
  animation.SetIsClipLooped(_currentClipInfo->PlayMode ==
                            AnimationClipInfo::PlayClipMode::LoopedUntilManuallyStopped);
  animation.IsTakingControlOfLowerBody =
      _stateId == CharacterAnimationUtils::State::Move || _currentClipInfo->IsTakingControlOfLowerBody;
}

void CharacterAnimatorState::FireDueEvents(const StateInfo& state) {
  const Ref<AnimationClip> clip = _currentClipInfo->Clip;
  // A looped clip at time 2.3 is in cycle 2. If the record still says 1, a new round has begun and
  // the events are raised again from the first.
  if (const int cycle = toInt(state.normalizedTime); clip->loops() && _stateInfo->Cycle < cycle) {
    ForgetLeftovers();
    *_stateInfo = {.Cycle = cycle};
  }
  // A clip that doesn't loop stays at 1 once it has ended. Wrapping 1.2 to 0.2 would keep events
  // near its end from becoming due.
  const float progress = !clip->loops() && state.normalizedTime >= 1 ? 1 : repeat(state.normalizedTime, 1);
  while (_stateInfo->EventIndex < clip->events().size()) {
    const AnimationEvent& event = clip->events()[_stateInfo->EventIndex];
    // An event at 0.6 in a clip of length 1.5 is due at progress 0.4. The loop stops at the first
    // event that must wait, so events have to be in order of time. Events without
    // AnimationEventData don't wait and can't hold up later ones.
    if (progress < event.time / clip->length() && dynamic_cast<const AnimationEventData*>(event.object.get()))
      break;
    ++_stateInfo->EventIndex;  // First, because what the event sets off may restart the state.
    Fire(event);
    // The index was just raised, so 0 means that the event restarted the record. The progress
    // above then belongs to the earlier run and must not be used further.
    if (_stateInfo->EventIndex == 0) break;
  }
}

void CharacterAnimatorState::Fire(const AnimationEvent& event) {
  CharacterBase& character = *_animationBehaviour->GetCharacter();
  if (const auto* fx = dynamic_cast<const FXEventData*>(event.object.get())) {
    if (fx->AreVFXDeletedOnStateChange)
      forget(_vfxGameObjectsToDeleteOnStateChange.PlayAsync(fx->Data, character));
    else
      FxHelper::TriggerFX(fx->Data, character);
    if (!fx->SoundEventToPlayOnStateChange.empty())
      _soundEventsToPlayOnStateChange.push_back(fx->SoundEventToPlayOnStateChange);
  } else if (dynamic_cast<const FireProjectileEventData*>(event.object.get())) {
    if (const auto* actions = character.GetAbilityBehaviour()->GetFireProjectileActions(event.number))
      for (const auto& action : std::vector(*actions))
        action();  // A copy, because a shot may set off the next volley.
  }
}

// Lets go of the effects without removing them and drops the sounds unplayed, unlike EndLeftovers.
void CharacterAnimatorState::ForgetLeftovers() {
  _vfxGameObjectsToDeleteOnStateChange.Forget();
  _soundEventsToPlayOnStateChange.clear();
}

}  // namespace Tessarin
