// The part of AbilityBehaviourBase that creates projectiles from their data.
#include "Data/Combat/ProjectileTemplate.h"
#include "Game/AI/Behaviours/TargetingBehaviour.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/Abilities/AbilityBehaviourBase.h"
#include "Game/Combat/Abilities/ProjectileStock.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeProjectileData.h"
#include "Game/Combat/Attacks/AttackBase.h"
#include "Game/Combat/Target.h"
#include "Utilities/Tasks/AsyncExtensions.h"
#include "engine/maths/Random.h"

namespace Tessarin {

// ---- The stock

const ProjectileTemplate* AbilityBehaviourBase::FindTemplate(
    const ActionModeProjectileData& projectileData) const {
  // Needs the stock, so there must be one before this is called. PoolProjectiles() without
  // parameters checks for it instead.
  return _stock->FindTemplate(projectileData);
}

Task<> AbilityBehaviourBase::PoolProjectiles(ProjectileDataPtr projectileData,
                                             Ref<const ProjectileTemplate> projectileTemplate) {
  return _stock->FillAsync(std::move(projectileData), std::move(projectileTemplate));
}

// Starts to fill the stock for the ability's projectiles and returns without waiting. Those
// without a template are passed over. SpawnBurstAsync() waits for its own call of
// PoolProjectiles(), so it doesn't depend on this having finished.
void AbilityBehaviourBase::PoolProjectilesOf(const ActionModeAbilityData& abilityData) {
  for (const ProjectileDataPtr& projectileData : abilityData.ProjectilesData)
    if (const ProjectileTemplate* projectileTemplate = FindTemplate(*projectileData))
      forget(PoolProjectiles(projectileData, projectileTemplate));
}

void AbilityBehaviourBase::PoolProjectiles() {
  if (_stock) _stock->ReturnAll();
}

// ---- Bursts

Task<> AbilityBehaviourBase::CreateAbilityProjectiles(AbilityDataPtr abilityData, bool shouldShowForeshadow,
                                                      int interruptions) {
  std::vector<Task<>> bursts;
  // A passive ability can run without the state "using an ability", so IsStillInUse() can't speak
  // for it. Any other ability that was interrupted during its foreshadow gets no bursts, and the
  // returned task then waits for an empty list.
  if (IsStillInUse(interruptions) || abilityData->Type == AbilityType::Passive) {
    for (const ProjectileDataPtr& projectileData : abilityData->ProjectilesData)
      if (IsEligible(*projectileData))
        bursts.push_back(SpawnBurstAsync({.ProjectileData = projectileData,
                                          .AbilityType = abilityData->Type,
                                          .ShouldShowForeshadow = shouldShowForeshadow,
                                          .AbilityData = abilityData,
                                          .Interruptions = interruptions}));
  }
  return whenAll(bursts);
}

// The check and the time stamp belong together. The stamp is set before SpawnBurstAsync() first
// waits, so the time spent on filling the stock and on the foreshadow already counts as time since
// this burst.
bool AbilityBehaviourBase::TryValidateAmmoCount(ActionModeProjectileData& projectileData) {
  if (!projectileData.IsBurstReady(Loop::gameTime())) return false;
  projectileData.LastBurstTimeStamp = Loop::gameTime();
  return true;
}

Task<> AbilityBehaviourBase::SpawnBurstAsync(Burst burst) {
  const ProjectileDataPtr data = burst.ProjectileData;
  // Sub-projectiles come from a hit, not from a choice of the owner, so they skip the check. They
  // neither set the time stamp here nor advance the burst index below.
  if (!burst.IsSubProjectile && !TryValidateAmmoCount(*data)) co_return;
  const Ref<const ProjectileTemplate> projectileTemplate = FindTemplate(*data);
  if (!projectileTemplate) co_return;
  co_await PoolProjectiles(data, projectileTemplate);
  if (burst.ShouldShowForeshadow && TryShowBurstForeshadow(*data, *projectileTemplate))
    co_await TaskUtils::WaitForSeconds(data->ForeshadowDisplayDuration);
  // The owner may have been interrupted during the waits above. Leaving before EnterBurst() means
  // that no range sound starts and that the burst index stays as it is.
  if (IsInterrupted(burst)) co_return;

  const RunningBurst running = EnterBurst(burst, *projectileTemplate);
  // Runs on every way out from here, so a burst whose conditions aren't met still advances the
  // burst index. It has to be declared after the variables that it captures, so that it is
  // destroyed before them.
  const OnExit end{[&] {
    data->SetAmmoIndex(0);
    if (!burst.IsSubProjectile) data->SetBurstIndex(data->GetBurstIndex() + 1);
    ExitBurst(running);
  }};
  if (!IsEligible(*data)) co_return;

  for (int volley = 0;
       volley < data->GetAmmoCount() && (IsStillInUse(burst.Interruptions) || burst.IsSubProjectile);
       ++volley) {
    // The index runs on through the volleys: with a ProjectileCount of 3, volley 2 has the indices
    // 6, 7 and 8. Nobody waits for these tasks, so the foreshadow of a single projectile delays
    // that projectile but not the next volley.
    for (int index = 0; index < data->ProjectileCount; ++index)
      forget(SpawnProjectileAsync(burst, projectileTemplate, index + data->ProjectileCount * volley));
    // This wait also follows the last volley: three volleys at 0.5 seconds keep the burst, and
    // with it the range sound, going for 1.5 seconds.
    co_await TaskUtils::WaitForSeconds(data->GetTimeToShootOneAmmo());
    data->SetAmmoIndex(volley + 1);
  }
}

// The count matters as well as the flag: a burst that began at 2 interruptions stays interrupted
// when a later activation sets the flag again at 3.
bool AbilityBehaviourBase::IsInterrupted(const Burst& burst) const {
  return !IsStillInUse(burst.Interruptions) && !burst.IsSubProjectile &&
         burst.AbilityType != AbilityType::Passive;
}

AbilityBehaviourBase::RunningBurst AbilityBehaviourBase::EnterBurst(
    const Burst& burst, const ProjectileTemplate& projectileTemplate) {
  // Each burst gets an object of its own, because ExitBurst() finds it by its pointer. Two bursts
  // with the same data thus stay apart.
  auto running = std::make_shared<const BurstTaskData>(burst.ProjectileData, &projectileTemplate);
  _burstTaskDatas.push_back(running);
  projectileTemplate.SoundEvents.PostStartRangeEvent(&object());
  return running;
}

// Does nothing if the burst has already left the list, so the stop event is posted once per burst.
void AbilityBehaviourBase::ExitBurst(const RunningBurst& running) {
  if (std::erase(_burstTaskDatas, running) == 0) return;
  if (running->ProjectileTemplate) running->ProjectileTemplate->SoundEvents.PostStopRangeEvent(&object());
  // This also drops the foreshadows of other bursts that are still running. HideAllForeshadows()
  // no longer reaches them.
  _foreshadows.clear();
}

// ---- Single projectiles

Task<Ref<AttackBase>> AbilityBehaviourBase::SpawnProjectileAsync(
    Burst burst, Ref<const ProjectileTemplate> projectileTemplate, int index) {
  const ProjectileDataPtr data = burst.ProjectileData;
  // Determined before the foreshadow, so the projectile gets the direction that its mark has
  // shown, even if the target moves during the wait. The transform to follow is looked up later,
  // in InitializeProjectile().
  const Vec3 direction = DetermineProjectileDirection(burst, index);
  // Without a target, this is a point at full range from the owner, not from the projectile
  // origin. For an owner at (2, 0, 3), the direction (0, 0, 4) and a Range of 10, it is (2, 0,
  // 13).
  const Vec3 targetPosition = GetTarget() ? GetTargetTransform()->position()
                                          : transform().position() + direction.normalized() * data->Range;

  if (burst.ShouldShowForeshadow && projectileTemplate->Foreshadow.AttackForeshadowConfiguration &&
      projectileTemplate->IsForeshadowPerProjectile) {
    forget(ShowForeshadowAsync(projectileTemplate->Foreshadow, &transform(), GetTargetTransform(), direction,
                               data->ForeshadowDisplayDuration, data->Range));
    co_await TaskUtils::WaitForSeconds(data->ForeshadowDisplayDuration);
  }

  // Taken after the wait, so that no projectile is withheld from the stock while its foreshadow is
  // shown.
  const Ref<AttackBase> projectile = co_await _stock->TakeAsync(data, projectileTemplate);
  if (!projectile) co_return nullptr;
  InitializeProjectile(*projectile, *projectileTemplate, burst, targetPosition, direction);
  co_return projectile->IsArmed() ? projectile : nullptr;
}

void AbilityBehaviourBase::InitializeProjectile(AttackBase& projectile,
                                                const ProjectileTemplate& projectileTemplate,
                                                const Burst& burst, Vec3 targetPosition, Vec3 direction) {
  if (Transform* target = GetTargetTransform()) projectile.SetTargetTransform(target);
  // This may change the parent, so it comes before the rotation: in Target mode, clearing the
  // local rotation turns the projectile like its parent.
  SetProjectileOrigin(projectile, burst);
  projectile.SetSourceTransform(&transform());
  projectile.SetTargetPosition(targetPosition);
  if (burst.ProjectileData->SpawnMode == ProjectileSpawnMode::Target)
    projectile.transform().setLocalRotation({});
  else
    projectile.SetDirection(direction);

  // A shell that can't reach its target ends when it is armed, and a strike when it is executed. Either is then back
  // in its pool.
  SetProjectileAttackData(projectile, projectileTemplate, burst);
  // Going on would activate an object that is already back in its pool.
  if (!projectile.IsArmed()) return;
  projectile.object().setActive(true);
  projectile.ForceExecuteAttack(GetTarget());
  if (projectile.IsArmed()) OnProjectileInitialized(projectile);
}

void AbilityBehaviourBase::SetProjectileAttackData(AttackBase& projectile,
                                                   const ProjectileTemplate& projectileTemplate,
                                                   const Burst& burst) {
  // The attacker is null unless a derived class overrides GetOwnCharacter().
  projectile.SetAttackData({.ProjectileTemplate = &projectileTemplate,
                            .ProjectileData = burst.ProjectileData,
                            .CharactersController = _charactersController,
                            .Attacker = GetOwnCharacter(),
                            .TargetingBehaviour = _targetingBehaviour,
                            .AbilityBehaviour = this,
                            .AbilityType = burst.AbilityType});
}

void AbilityBehaviourBase::SetProjectileOrigin(AttackBase& projectile, const Burst& burst) {
  ActionModeProjectileData& data = *burst.ProjectileData;
  Transform& origin = GetOrigin(burst.AbilityType);
  if (data.SpawnMode == ProjectileSpawnMode::Unparented) {
    // A sub-projectile without an override starts at the origin like any other projectile.
    const bool startsAtHit = burst.IsSubProjectile && burst.OriginOverride;
    if (startsAtHit) projectile.object().setParent(nullptr, Keep::World);
    projectile.transform().setPosition(startsAtHit ? *burst.OriginOverride : origin.position());
    return;
  }

  // Projectiles that attach to a target keep to the first one, for as long as it exists.
  if (data.SpawnMode == ProjectileSpawnMode::Source)
    data.Parent = &origin;
  else if (!data.Parent)
    data.Parent = GetTargetTransform();
  // The parent is kept in the projectile data, so all projectiles with that data share it.
  // Keep::World leaves the projectile where it was; clearing the local position then moves it onto
  // its parent.
  projectile.object().setParent(data.Parent ? &data.Parent->object() : nullptr, Keep::World);
  projectile.transform().setLocalPosition({});
}

// ---- Directions

Transform& AbilityBehaviourBase::GetOrigin(AbilityType abilityType) const {
  return abilityType == AbilityType::Melee ? GetMeleeAttackOrigin() : GetProjectileOrigin();
}

Vec3 AbilityBehaviourBase::DetermineProjectileDirection(const Burst& burst, int index) const {
  return GetFormationDirection(burst, index, burst.ProjectileData->ProjectileFormationAngle);
}

Vec3 AbilityBehaviourBase::GetFormationDirection(const Burst& burst, int index, float formationAngle) const {
  const ActionModeProjectileData& data = *burst.ProjectileData;
  const Transform& origin = GetOrigin(burst.AbilityType);
  if (data.ProjectileFormation == AbilityProjectileFormation::Linear) {
    const Target* target = GetTarget();
    // The same for every index, and as long as the distance to the target.
    return target ? target->GetWorldCenterOfMass() - origin.position() : origin.forward();
  }
  if (data.IsProjectileFormationDistributedRandomly)
    return DetermineRandomCircularDirections(formationAngle, origin.forward());
  // The fan is spread over the whole burst, not over each volley: 3 projectiles in each of 2
  // volleys make a count of 6.
  return DetermineEqualCircularDirections(formationAngle, index, data.ProjectileCount * data.GetAmmoCount(),
                                          origin.forward(), burst.Orientation);
}

Vec3 AbilityBehaviourBase::DetermineRandomCircularDirections(float angleInDegrees, Vec3 centreDirection) {
  // The angle counts to each side here: 30 gives a yaw between -30 and 30, a range twice as wide
  // as the fan of an even spread with the same angle.
  return Quaternion::about(Vec3::up, Random::global().floatIn(-angleInDegrees, angleInDegrees)) *
         centreDirection;
}

Vec3 AbilityBehaviourBase::DetermineEqualCircularDirections(float angleInDegrees, int index, int count,
                                                            Vec3 centerDirection,
                                                            BurstOrientation burstOrientation) {
  // Forward turns the same way as CounterClockwise.
  const float side = burstOrientation == BurstOrientation::Clockwise ? -1 : 1;
  // A count of 1 would otherwise divide by zero.
  const float step = count >= 2 ? angleInDegrees / static_cast<float>(count - 1) : angleInDegrees;
  // With 90 degrees and a count of 4, the step is 30, and the indices 0 to 3 give 75, 45, 15 and
  // -15. Clockwise mirrors them to -75, -45, -15 and 15.
  const float yaw = side * angleInDegrees / 2 - side * step * static_cast<float>(index - 1);
  return Quaternion::about(Vec3::up, yaw) * centerDirection;
}

}  // namespace Tessarin
