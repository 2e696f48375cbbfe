/*
 * Turns what happens in a running mission into calls on the MissionStatsController. The
 * constructor subscribes to the characters, to the hero's shooting and to a boss fight if there is
 * one, so these have to exist before the recorder is built. Update adds play time and distance,
 * and the remaining health is written when the caller asks for it. The recorder itself keeps
 * little more than the hero's id and last position, and passes the figures on at once.
 */
#include "State/Mission/MissionStatsRecorder.h"

#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Missions/BossFight/BossFightController.h"
#include "Game/Missions/CharactersController.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionHelper.h"

namespace Tessarin {

MissionStatsRecorder::MissionStatsRecorder(MissionHelper& mission)
    : _mission(mission), _heroId(mission.GetSelectedHero().data.definitionId) {
  const CharactersController& characters = *mission.GetCharactersController();
  for (const Ref<CharacterBase>& character : characters.GetAllCharacters()) {
    if (!character) continue;
    character->GetEffectsController()->OnEffectApplied.add(this, &MissionStatsRecorder::HandleEffectApplied);
    character->OnKnockedOut.add(this, &MissionStatsRecorder::HandleCharacterKnockedOut);
  }
  // The hero is used without a check and so has to exist, while a hero without a shooting
  // behaviour simply records no shots.
  if (const Ref<ShootingBehaviour>& shooting = characters.GetHero()->GetShootingBehaviour())
    shooting->OnShoot.add(this,
                          [this] { _mission.GetMissionStatsController().AddHeroShotFired(_heroId, 1); });
  if (const Ref<BossFightController>& bossFight = mission.GetBossFight().GetController())
    bossFight->OnBossFightEventAdded.add(this, [this](const BossFightEvent& event) {
      if (event.EventType == BossFightEvent::Type::LoopCompleted)
        _mission.GetMissionStatsController().SetBossLoopCompleted(event.LoopCount, event.TimeRemainingInLoop);
    });
}

void MissionStatsRecorder::Update(float deltaTime) {
  _mission.GetMissionStatsController().AddPlayTime(deltaTime);
  if (const Hero* hero = _mission.GetCharactersController()->GetHero().get())
    UpdateHeroTravelDistance(hero->transform().position());
}

// The first movement puts the hero in his place and doesn't count.
void MissionStatsRecorder::UpdateHeroTravelDistance(Vec3 heroPosition) {
  // The step is a straight line in three dimensions. If the previous position is the origin and
  // the hero appears at (3, 0, 4), the 5 is dropped; a move to (3, 0, 6) then adds 2. Standing
  // still doesn't use up the first movement.
  const float distance = (heroPosition - std::exchange(_previousHeroPosition, heroPosition)).length();
  if (distance <= 0) return;
  if (_isRecordingDistanceTravelled)
    _mission.GetMissionStatsController().AddDistanceTravelled(_heroId, distance);
  _isRecordingDistanceTravelled = true;
}

void MissionStatsRecorder::RecordRemainingHealth() {
  // Reads the health at the moment of the call, so it has to come while the hero still exists.
  // Without him nothing is written.
  if (const Hero* hero = _mission.GetCharactersController()->GetHero().get())
    _mission.GetMissionStatsController().SetHeroHealthRemaining(_heroId, hero->GetHealth());
}

void MissionStatsRecorder::HandleEffectApplied(const EffectDataPtr& effect, bool) {
  const EffectResult& result = effect->Result;
  const ActionModeCharacterData* target = result.TargetCharacterData.get();
  if (!target) return;
  // An effect that both damages and heals goes into both records. The source may be null here, and
  // RecordDamage allows for that.
  if (effect->IsDamagingEffect()) RecordDamage(result.SourceCharacterData.get(), *target, result.DamageDealt);
  if (effect->IsHealingEffect() && target->CharacterType == CharacterType::Hero)
    _mission.GetMissionStatsController().AddHeroHealthReceived(target->CharacterId, result.HealingDone);
}

void MissionStatsRecorder::RecordDamage(const ActionModeCharacterData* source,
                                        const ActionModeCharacterData& target, float damage) {
  MissionStatsController& stats = _mission.GetMissionStatsController();
  const Ref<BossFightController>& bossFight = _mission.GetBossFight().GetController();
  // A boss who is hit before his fight has begun brings no points for it, neither here nor in the ranking.
  const std::optional<int> loop =
      bossFight && bossFight->GetBoss() ? std::optional(bossFight->GetLoopCount()) : std::nullopt;
  // What the arena or the boss himself does to the boss counts for the hero, as it does in the fight's points.
  const bool isFromCompanion = source && source->CharacterType == CharacterType::Companion;
  // This comes before the check for a source, because damage to the boss may have none. In a boss
  // fight 40 from nobody is added to the hero, while 40 from a companion goes on to the switch and
  // is added to the companion.
  if (bossFight && target.CharacterType == CharacterType::Boss && !isFromCompanion)
    return stats.AddHeroDamageDealt(_heroId, damage, loop);
  if (!source) return;
  switch (source->CharacterType) {
    case CharacterType::Hero: return stats.AddHeroDamageDealt(source->CharacterId, damage, loop);
    case CharacterType::Companion: return stats.AddCompanionDamageDealt(source->CharacterId, damage, loop);
    case CharacterType::Boss:
    case CharacterType::Mob:
      // What a mob or boss does to a companion isn't recorded; received damage is kept for the
      // hero alone.
      if (target.CharacterType == CharacterType::Hero)
        stats.AddHeroDamageReceived(target.CharacterId, damage);
      return;
    default: return;
  }
}

void MissionStatsRecorder::HandleCharacterKnockedOut(CharacterBase& character,
                                                     const ActionModeCharacterData* attackerData) {
  _mission.GetMissionStatsController().AddCharacterDefeated(*character.GetCharacterData(), attackerData);
}

}  // namespace Tessarin
