// The part of CharacterAbilityBehaviour that fires volleys, synchronised with the character's clips.
#include "Data/Animation/AnimationEventData.h"
#include "Data/Combat/ProjectileTemplate.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/Abilities/CharacterAbilityBehaviour.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/Attacks/PermanentOnSelfProjectile.h"
#include "Game/Combat/Target.h"
#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "Utilities/Scene/MathUtils.h"
#include "engine/physics/Body.h"

namespace Tessarin {
namespace {

constexpr float kMinPerformDuration = 0.01f;  // Seconds. A duration of 0 would mean the clip's own length.

bool HasFirePoint(const AnimationClipInfo& clipInfo, int projectileIndex) {
  return clipInfo.Clip && std::ranges::any_of(clipInfo.Clip->events(), [&](const AnimationEvent& event) {
           return event.number == projectileIndex &&
                  dynamic_cast<const FireProjectileEventData*>(event.object.get());
         });
}

// An aura that was replaced by another one has returned to its pool, and may belong to another character by
// now.
bool IsStillAuraOf(const Ref<AttackBase>& aura, const Ref<CharacterBase>& character) {
  return aura && aura->IsArmed() && aura->GetAttacker() == character;
}

}  // namespace

// ---- Bursts

Task<> CharacterAbilityBehaviour::SpawnBurstAsync(Burst burst) {
  const ProjectileDataPtr data = burst.ProjectileData;
  if (!TryValidateAmmoCount(*data) && !burst.IsSubProjectile) co_return;
  const Ref<const ProjectileTemplate> projectileTemplate = FindTemplate(*data);
  if (!projectileTemplate) co_return;
  co_await PoolProjectiles(data, projectileTemplate);
  if (IsInterrupted(burst)) co_return;

  const RunningBurst running = EnterBurst(burst, *projectileTemplate);
  const OnExit end{[&] { ExitBurst(running); }};
  burst.Orientation = ChooseOrientation(*data);
  for (int volley = 0; volley < data->GetAmmoCount() && !IsInterrupted(burst); ++volley) {
    // The bursts of a sub-projectile can overlap, and they share their data. Each must fire its own volleys.
    if (data->GetAmmoIndex() != volley) data->SetAmmoIndex(volley);
    if (!co_await FireVolleyAsync(burst, projectileTemplate)) break;
  }
}

// A burst counts as fired from its first volley on.
void CharacterAbilityBehaviour::ExitBurst(const RunningBurst& running) {
  AbilityBehaviourBase::ExitBurst(running);
  ActionModeProjectileData& data = *running->ProjectileData;
  if (data.GetAmmoIndex() > 0) data.SetBurstIndex(data.GetBurstIndex() + 1);
  data.SetAmmoIndex(0);
}

// An even spread starts on the side away from the target and turns towards it.
BurstOrientation CharacterAbilityBehaviour::ChooseOrientation(
    const ActionModeProjectileData& projectileData) const {
  const Target* target = GetTarget();
  if (!target || projectileData.ProjectileFormation != AbilityProjectileFormation::Circular ||
      projectileData.IsProjectileFormationDistributedRandomly)
    return BurstOrientation::Forward;
  const Vec3 toTarget = target->transform().position() - transform().position();
  const bool isToTheRight = cross(transform().forward(), toTarget).y > 0;
  return isToTheRight ? BurstOrientation::Clockwise : BurstOrientation::CounterClockwise;
}

// Returns false if the burst was cancelled.
Task<bool> CharacterAbilityBehaviour::FireVolleyAsync(Burst burst,
                                                      Ref<const ProjectileTemplate> projectileTemplate) {
  const ProjectileDataPtr data = burst.ProjectileData;
  const float start = Loop::gameTime();
  const Clip performClip = TriggerPerformClip(burst, data->GetTimeToShootOneAmmo());

  bool leavesAtFirePoints = false;
  if (performClip.Info && burst.AbilityType != AbilityType::Passive) {
    leavesAtFirePoints = TryLeaveVolleyToFirePoints(performClip, burst, *projectileTemplate);
    if (!co_await WaitForFirstFrameOf(performClip)) co_return false;
    // The clip makes up for the frames that it took to start.
    const float timeLeft = data->GetTimeToShootOneAmmo() - (Loop::gameTime() - start);
    GetAnimation()->SetClipSpeedMultiplier(performClip.Info, std::max(timeLeft, kMinPerformDuration));
  }
  if (!leavesAtFirePoints && IsEligible(*data))
    for (int count = data->ProjectileCount; count > 0; --count)
      SpawnVolleyProjectile(burst, projectileTemplate);
  data->SetAmmoIndex(data->GetAmmoIndex() + 1);

  while (IsAbilityClipRunning()) {
    if (performClip.Info && IsBurstCancelled(performClip)) co_return false;
    co_await nextFrame();
  }
  co_return true;
}

// All projectiles of a volley get the same index, and so the same place in an even spread. The index is one
// too high, which compensates for the spread that starts one step early. The values of weapons are chosen for
// this.
void CharacterAbilityBehaviour::SpawnVolleyProjectile(
    const Burst& burst, const Ref<const ProjectileTemplate>& projectileTemplate) {
  const ActionModeProjectileData& data = *burst.ProjectileData;
  forget(SpawnProjectileAsync(burst, projectileTemplate, data.ProjectileCount * (1 + data.GetAmmoIndex())));
}

// ---- The Perform clip

CharacterAbilityBehaviour::Clip CharacterAbilityBehaviour::TriggerPerformClip(const Burst& burst,
                                                                              float duration) {
  if (burst.IsSubProjectile || !burst.AbilityData) return {};
  for (const AnimationClipPhase phase : {AnimationClipPhase::Perform, AnimationClipPhase::None})
    if (HasClip(*burst.AbilityData, phase))
      return {GetAnimation()->TriggerAbility(burst.AbilityData->Id, phase, duration), burst.Interruptions};
  return {};
}

// A fire point's number is the index of the projectile data in its ability.
bool CharacterAbilityBehaviour::TryLeaveVolleyToFirePoints(Clip performClip, const Burst& burst,
                                                           const ProjectileTemplate& projectileTemplate) {
  const std::vector<ProjectileDataPtr>& all = burst.AbilityData->ProjectilesData;
  const auto index = static_cast<int>(std::ranges::find(all, burst.ProjectileData) - all.begin());
  if (!HasFirePoint(*performClip.Info, index)) return false;
  FillSpawnProjectileActions(burst, &projectileTemplate, _fireProjectileActions[index]);
  return true;
}

void CharacterAbilityBehaviour::FillSpawnProjectileActions(
    const Burst& burst, const Ref<const ProjectileTemplate>& projectileTemplate,
    SpawnActions& spawnProjectileActions) {
  spawnProjectileActions.clear();
  if (!IsEligible(*burst.ProjectileData)) return;
  for (int count = burst.ProjectileData->ProjectileCount; count > 0; --count)
    spawnProjectileActions.emplace_back([=, this] {
      if (!IsInterrupted(burst)) SpawnVolleyProjectile(burst, projectileTemplate);
    });
}

const CharacterAbilityBehaviour::SpawnActions* CharacterAbilityBehaviour::GetFireProjectileActions(
    int projectileIndex) const {
  const auto found = _fireProjectileActions.find(projectileIndex);
  return found == _fireProjectileActions.end() ? nullptr : &found->second;
}

// The same clip may still be playing for the last volley, so its time must have returned to 0 as well.
Task<bool> CharacterAbilityBehaviour::WaitForFirstFrameOf(Clip performClip) {
  if (!co_await WaitForClipToStart(performClip)) co_return false;
  while (const AnimationBehaviour* animation = GetAnimation()) {
    if (animation->CurrentStateInfo.normalizedTime == 0) co_return true;
    if (IsBurstCancelled(performClip)) break;
    co_await nextFrame();
  }
  co_return false;
}

bool CharacterAbilityBehaviour::IsAbilityClipRunning() const {
  const AnimationBehaviour* animation = GetAnimation();
  return animation && animation->GetCurrentStateId() == CharacterAnimationUtils::State::Ability &&
         (animation->IsClipLooped() || animation->CurrentStateInfo.normalizedTime < 1);
}

bool CharacterAbilityBehaviour::IsBurstCancelled(Clip performClip) const {
  return !IsStillPlaying(performClip) || !_character->activeAndEnabled();
}

// ---- Projectiles

Vec3 CharacterAbilityBehaviour::DetermineProjectileDirection(const Burst& burst, int index) const {
  const ActionModeProjectileData& data = *burst.ProjectileData;
  if (data.ProjectileFormation == AbilityProjectileFormation::Static)
    return GetOrigin(burst.AbilityType).forward();
  const float spread = data.IsUsingAccuracy ? clamp01(1 - _character->GetCharacterData()->Accuracy) : 1;
  return GetFormationDirection(burst, index, data.ProjectileFormationAngle * spread);
}

void CharacterAbilityBehaviour::PoolAbilitiesProjectiles() {
  for (const AbilityDataPtr& ability : _character->GetCharacterData()->Abilities) PoolProjectilesOf(*ability);
}

void CharacterAbilityBehaviour::OnProjectileInitialized(AttackBase& projectile) {
  if (dynamic_cast<PermanentOnSelfProjectile*>(&projectile))
    _permanentProjectilesOnSelf.emplace_back(&projectile);
  if (_character->GetRigidbody()) projectile.IgnoreRigidbody(*_character->GetRigidbody());
}

Task<bool> CharacterAbilityBehaviour::SpawnHoldableProjectiles(
    AbilityDataPtr abilityData, std::shared_ptr<std::vector<Ref<SceneObject>>> projectiles,
    bool isSubProjectile, bool shouldShowForeshadow) {
  if (!abilityData) co_return false;
  const OnExit end{[this] { SetIsUsingAbility(false); }};
  SetIsUsingAbility(true);
  for (const ProjectileDataPtr& data : std::vector(abilityData->ProjectilesData)) {
    const Ref<const ProjectileTemplate> projectileTemplate = FindTemplate(*data);
    if (!projectileTemplate) continue;
    co_await PoolProjectiles(data, projectileTemplate);
    if (!AreConditionsMet(data->Conditions, nullptr)) continue;

    const Burst burst{data, abilityData->Type, shouldShowForeshadow, isSubProjectile};
    for (int index = 0; index < data->ProjectileCount; ++index) {
      const Ref<AttackBase> projectile = co_await SpawnProjectileAsync(
          burst, projectileTemplate, index + data->ProjectileCount * data->GetAmmoIndex());
      if (projectile && projectiles) projectiles->emplace_back(&projectile->object());
    }
  }
  co_return true;
}

void CharacterAbilityBehaviour::ClearPermanentProjectilesOnSelf() {
  const std::vector<Ref<AttackBase>> auras = std::exchange(_permanentProjectilesOnSelf, {});
  for (auto aura = auras.rbegin(); aura != auras.rend(); ++aura)
    if (IsStillAuraOf(*aura, _character)) (*aura)->Clear();
}

void CharacterAbilityBehaviour::SetPermanentProjectilesEnabled(bool areActive) {
  for (const Ref<AttackBase>& aura : _permanentProjectilesOnSelf)
    if (IsStillAuraOf(aura, _character)) aura->object().setActive(areActive);
}

}  // namespace Tessarin
