/*
 * Runs the blizzard as a small state machine, which onUpdate advances by comparing the game time
 * with stored end times. The hero's entry and a later hit on the boss each set a flag; with both
 * set, the hazard leaves Inactive and then alternates between Resting and Active. Each change goes
 * through SetState, which passes it on to the visual, the screen effect and the boss fight. Stop
 * clears the flags and lets a running blizzard blow out in RampingDown, which leads back to
 * Inactive.
 */
#include "Game/Missions/BossFight/BlindingBlizzardHazard.h"

#include "Game/AI/AICharacter.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/CommonRoomContainer.h"
#include "Game/Missions/Room/LayoutController.h"
#include "Game/Presentation/Cameras/CameraScreenFX.h"
#include "Game/Presentation/FxHelper.h"
#include "Utilities/Collections/CollectionExtensions.h"
#include "Utilities/Scene/Layers.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::BlizzardVisual, engine::Component, Tessarin::BlizzardVisualFields>;
template struct reflect::Class<Tessarin::BlindingBlizzardHazard, Tessarin::BossFightHazardBase,
                               Tessarin::BlindingBlizzardHazardFields>;

namespace Tessarin {

void BlizzardVisual::Initialize() {
  if (_vfxPrefab) _vfxInstance = &instantiate(*_vfxPrefab, &object());
}

void BlizzardVisual::Destroy() {
  if (_vfxInstance) _vfxInstance->destroy();
}

void BlindingBlizzardHazard::onCreated() {
  BossFightHazardBase::onCreated();
  // One data object serves for each blizzard. It has no duration yet, because StartBlizzard sets
  // that from the chosen visual.
  _blindEffectData = std::make_shared<ActionModeEffectData>(ActionModeEffectData{.EffectId = "Blizzard_Blind",
                                                                                 .Mode = EffectMode::AddTag,
                                                                                 .MaxStack = 1,
                                                                                 .Cycles = 1,
                                                                                 .StringValue = "Blind"});
  for (const Ref<BlizzardVisual>& visual : _blizzardVisuals) {
    visual->Initialize();
    visual->object().setActive(false);
  }
}

void BlindingBlizzardHazard::onStart() { OnEnter.add(this, &BlindingBlizzardHazard::HandleEnter); }

void BlindingBlizzardHazard::onDestroyed() {
  BossFightHazardBase::onDestroyed();
  for (const Ref<BlizzardVisual>& visual : _blizzardVisuals)
    if (visual) visual->Destroy();
}

void BlindingBlizzardHazard::HandleEnter(Collider& other) {
  // The flag keeps a second entry from adding the listener again. Hits before the hero's entry
  // don't count, since the boss is listened to only from then on.
  if (_didHeroTriggerBlizzard || IsLocked() || _state != BlindingBlizzardState::Inactive) return;
  if (other.object().layer() != LayerIds::Hero || !_boss) return;
  _didHeroTriggerBlizzard = true;
  _boss->OnHitReceived.add(this, &BlindingBlizzardHazard::HandleBossHit);
}

void BlindingBlizzardHazard::HandleBossHit() {
  _wasBossHit = true;
  if (_boss) _boss->OnHitReceived.remove(this);
}

void BlindingBlizzardHazard::onUpdate() {
  using enum BlindingBlizzardState;
  switch (_state) {
    case Inactive:
      if (_wasBossHit && _didHeroTriggerBlizzard) Rest();
      break;
    case Resting: UpdateRest(); break;
    case Active:
    case RampingDown:
      FollowHero();
      // Both states share one end time, but only an Active blizzard is followed by a pause.
      if (Loop::gameTime() >= _blizzardActiveTime) _state == Active ? Rest() : SetState(Inactive);
      break;
  }
}

void BlindingBlizzardHazard::Rest() {
  // With the default times, a pause that begins at 100 and draws 7 ends at 107, and its warning
  // appears at 104.
  _blizzardRestTime = Loop::gameTime() + Random::global().floatIn(_minRestDuration, _maxRestDuration);
  SetState(BlindingBlizzardState::Resting);
  FxHelper::TriggerSFX(_onBlizzardStopSFX, &object());
}

void BlindingBlizzardHazard::UpdateRest() {
  if (_blizzardVisuals.empty()) return;
  // The flag lets the warning appear once per pause. If the pause is shorter than
  // _warningRampUpTime, it appears at the first update.
  if (!_isWarningActive && Loop::gameTime() >= _blizzardRestTime - _warningRampUpTime) ShowWarning();
  if (Loop::gameTime() >= _blizzardRestTime) StartBlizzard();
}

void BlindingBlizzardHazard::StartBlizzard() {
  HideWarning();
  // Has to be chosen before SetState, which switches on the active visual. The previous one is
  // already off by then, because a blizzard is left only through Resting or Inactive.
  _activeVisual = GetRandomElement(_blizzardVisuals);
  _blindEffectData->Duration = _activeVisual->Duration;
  if (_boss) _boss->GetEffectsController()->ApplyEffect(_blindEffectData);
  _blizzardActiveTime = Loop::gameTime() + _activeVisual->Duration;
  SetState(BlindingBlizzardState::Active);
  FxHelper::TriggerSFX(_onBlizzardStartSFX, &object());
}

void BlindingBlizzardHazard::Stop() {
  using enum BlindingBlizzardState;
  _didHeroTriggerBlizzard = _wasBossHit = false;
  // The hero may have entered without a hit on the boss so far. A listener left behind could still
  // set _wasBossHit, and the next entry would then start the hazard without a new hit.
  if (_boss) _boss->OnHitReceived.remove(this);
  HideWarning();
  // The end time stays as it is: a blizzard that is due to end at 108 and is stopped at 103 blows
  // for 5 more seconds. A pause ends at once.
  SetState(_state == Resting ? Inactive : RampingDown);
  FxHelper::TriggerSFX(_onBlizzardStopSFX, &object());
}

void BlindingBlizzardHazard::FollowHero() const {
  if (!_activeVisual || !_boss) return;
  if (const Ref<Hero>& hero = _boss->GetCharactersController()->GetHero())
    _activeVisual->transform().setPosition(hero->transform().position());
}

void BlindingBlizzardHazard::SetState(BlindingBlizzardState state) {
  _state = state;
  // RampingDown counts as blowing, so the visual and the screen effect last until the blizzard has
  // really ended.
  const bool isBlowing =
      state == BlindingBlizzardState::Active || state == BlindingBlizzardState::RampingDown;
  if (_activeVisual) _activeVisual->object().setActive(isBlowing);
  if (CameraScreenFX* screen = GetScreenFX()) isBlowing ? screen->PlayBlizzardFX() : screen->StopBlizzardFX();
  if (BossFightController* fight = GetBossFight()) fight->SetHazardState(kHazardId, isBlowing);
}

void BlindingBlizzardHazard::ShowWarning() {
  BossFightController* fight = GetBossFight();
  if (!fight) return;
  // Set only if there is a fight to show the warning. Otherwise UpdateRest tries again at the next
  // update.
  _isWarningActive = true;
  fight->SetHazardActivation(true, "UI_BossFight_Blizzard", "blizzard_warning_title");
}

void BlindingBlizzardHazard::HideWarning() {
  _isWarningActive = false;
  if (BossFightController* fight = GetBossFight()) fight->SetHazardActivation(false, {}, {});
}

BossFightController* BlindingBlizzardHazard::GetBossFight() const {
  return _boss ? _boss->GetCharactersController()->GetBossFightController().get() : nullptr;
}

CameraScreenFX* BlindingBlizzardHazard::GetScreenFX() const {
  const BossFightController* fight = GetBossFight();
  if (!fight || !fight->LayoutController) return nullptr;
  const Ref<CommonRoomContainer>& room = fight->LayoutController->GetCommonRoomContainer();
  return room ? room->GetCameraScreenFX().get() : nullptr;
}

}  // namespace Tessarin
