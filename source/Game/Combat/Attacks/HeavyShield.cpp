/*
 * Connects a shield to its carrier: it registers the shield's cover, turns attackers into targets,
 * and plays the effects of hits. validate() finds the carrier, which onStart() needs to add the
 * cover and to subscribe to the carrier's events. From then on those events remove the cover or
 * switch the object off and on. AbsorbAttack() takes a blocked hit and ends by raising
 * OnAttackAbsorbed.
 */
#include "Game/Combat/Attacks/HeavyShield.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sound/AudioUtils.h"
#include "Data/Combat/ProjectileTemplate.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Room/LandmarksController.h"
#include "Game/Presentation/FxHelper.h"

template struct reflect::Class<Tessarin::HeavyShield, engine::Component, Tessarin::HeavyShieldFields>;

namespace Tessarin {
namespace {

LandmarksController* GetLandmarksOf(const CharacterBase& character) {
  const Ref<CharactersController>& characters = character.GetCharactersController();
  return characters ? characters->GetLandmarksController() : nullptr;
}

}  // namespace

void HeavyShield::validate() {
  if (!_carrier) _carrier = object().findAbove<CharacterBase>();
  if (!_carrier) logError("The shield \"" + object().name() + "\" has no carrier.", this);
}

void HeavyShield::onCreated() {
  for (const auto* fx : {&_onAttackAbsorbedVFX, &_onShieldIgnoredVFX})
    if (*fx) forget(FxHelper::PreloadFXAsync(**fx));
}

void HeavyShield::onStart() {
  if (!_carrier) return;
  if (LandmarksController* landmarks = GetLandmarksOf(*_carrier); landmarks && _cover)
    landmarks->AddCover(*_cover);
  _carrier->OnKnockedOut.add(this, &HeavyShield::HandleCarrierKnockedOut);
  // Both events share one handler, which deactivates the shield's object on true and activates it
  // on false.
  _carrier->GetMovementBehaviour()->OnStunned.add(this, &HeavyShield::HandleCarrierImpaired);
  _carrier->GetMovementBehaviour()->OnFeared.add(this, &HeavyShield::HandleCarrierImpaired);
}

void HeavyShield::HandleCarrierKnockedOut(CharacterBase& carrier, const ActionModeCharacterData*) {
  if (LandmarksController* landmarks = GetLandmarksOf(carrier); landmarks && _cover)
    landmarks->RemoveCover(*_cover);
}

void HeavyShield::AbsorbAttack(CharacterBase* attacker, Vec3 impactLocation,
                               const ProjectileTemplate* projectileTemplate) {
  // A carrier who already has a target keeps it. A missing attacker or a dead carrier skips only
  // this step; the effects and the event still follow.
  if (attacker && _carrier && _carrier->IsAlive() && !_carrier->GetTargetingBehaviour()->HasTarget())
    _carrier->GetTargetingBehaviour()->SetTarget(&attacker->transform(), TargetAcquisitionType::Natural);
  ProcessOnAttackAbsorbedFX(impactLocation, projectileTemplate);
  OnAttackAbsorbed();
}

void HeavyShield::ProcessOnAttackAbsorbedFX(Vec3 impactLocation,
                                            const ProjectileTemplate* projectileTemplate) {
  if (_onAttackAbsorbedVFX) FxHelper::TriggerFX(*_onAttackAbsorbedVFX, &transform(), impactLocation);
  if (!projectileTemplate) return;
  // The switch is set before the event is posted to the same object, so that the impact sound can
  // use the variant for this shield.
  AudioController::SetSwitch(AudioUtils::GetSwitchGroup().ProjectileImpact,
                             _isElectric ? "Shield_Electric" : "Shield_Regular", &object());
  projectileTemplate->SoundEvents.PostImpactEvent(&object());
}

void HeavyShield::TriggerOnShieldIgnoredFX() {
  if (_onShieldIgnoredVFX && _shieldBreakVFXOrigin)
    FxHelper::TriggerFX(*_onShieldIgnoredVFX, &transform(), _shieldBreakVFXOrigin->position());
}

}  // namespace Tessarin
