#include "playthroughs/HeavyBlows.h"

#include "Game/AI/AICharacter.h"
#include "Game/AI/Behaviours/AnimationBehaviour.h"
#include "Game/AI/Behaviours/ColliderOverrides.h"
#include "Game/Characters/Hero.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/Attacks/AimedBallisticProjectile.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Presentation/Widgets/AttackForeshadow.h"
#include "Utilities/Animation/CharacterAnimationUtils.h"
#include "engine/rendering/Renderer.h"
#include "engine/scene/Scenes.h"

namespace Tessarin {

constexpr float secondsBetweenLooks = 0.1f;  // Anything longer is a new sight.

void HeavyBlows::startFight() {
  hero_ = {};
  marks_.clear();
  attacks_.clear();
  windUps_.clear();
}

void HeavyBlows::look() {
  if (!hero_)
    for (Hero* hero : Scenes::findAll<Hero>())
      if (hero->GetEffectsController()) {
        hero_ = hero;
        hero->GetEffectsController()->OnEffectApplied.add(
            this, [this](const EffectDataPtr& effect, bool) { noteBlow(effect); });
        break;
      }
  if (!hero_) return;
  if (hero_->IsAlive()) maxHealth_ = hero_->GetMaxHealth();
  noteMarks<AttackForeshadow>();
  noteMarks<AimedBallisticProjectileIndicator>();
  noteWindUps();
  const float now = Loop::gameTime();
  for (const AttackBase* attack : Scenes::findAll<AttackBase>()) {
    if (!attack->IsArmed()) continue;
    Span& span = attacks_[attack];
    if (now - span.end > secondsBetweenLooks) span.start = now;
    span.end = now;
  }
}

template <class T>
void HeavyBlows::noteMarks() {
  const float now = Loop::gameTime();
  for (const T* each : Scenes::findAll<T>()) {
    const auto* area = each->object().template findBelow<Renderer>();
    if (!area) continue;
    const Bounds bounds = area->bounds();
    const Vec3 middle = area->transform().toWorld(bounds.center);
    const Vec3 corner = area->transform().toWorld(bounds.center + bounds.extents);
    Mark& mark = marks_[each];
    if (now - mark.end > secondsBetweenLooks) mark.start = now;
    mark.end = now;
    mark.middle = middle;
    mark.radius = distanceBetween(middle, corner);
  }
}

// Whether he raises his arm, bellows or storms at somebody.
static bool isAttacking(const AICharacter& character) {
  const Ref<ChargeColliderOverride>& charge = character.GetChargeColliderOverride();
  if (charge && charge->object().active()) return true;
  const AnimationBehaviour* animation = character.GetAnimationBehaviour().get();
  return animation && (animation->GetCurrentStateId() == CharacterAnimationUtils::State::Ability ||
                       animation->GetCurrentStateId() == CharacterAnimationUtils::State::OptionalAction);
}

void HeavyBlows::noteWindUps() {
  const float now = Loop::gameTime();
  for (const AICharacter* each : Scenes::findAll<AICharacter>()) {
    if (!isAttacking(*each)) continue;
    std::vector<Span>& spans = windUps_[each->GetCharacterData().get()];
    if (spans.empty() || now - spans.back().end > secondsBetweenLooks) spans.push_back({now, now});
    spans.back().end = now;
  }
}

void HeavyBlows::noteBlow(const EffectDataPtr& effect) {
  if (effect->Result.DamageDealt < kHeavy * maxHealth_) return;
  const float warning = findWarning(effect->Result.SourceCharacterData.get());
  const auto [found, isNew] = shortestWarnings_.try_emplace(effect->EffectId, warning);
  if (!isNew) found->second = std::min(found->second, warning);
}

// Returns how many seconds ago the player could first see what has now hit the hero.
float HeavyBlows::findWarning(const ActionModeCharacterData* attacker) const {
  constexpr float secondsAfterMark = 0.5f, margin = 0.6f;  // A charge comes when its mark has gone.
  const float now = Loop::gameTime();
  const Vec3 place = hero_->transform().position();
  float first = now;
  for (const auto& [component, mark] : marks_)
    if (now - mark.end < secondsAfterMark && distanceBetween(mark.middle, place) < mark.radius + margin)
      first = std::min(first, mark.start);

  // The attack that is nearest to him, and the wind-up with which it began.
  float launch = now, nearest = std::numeric_limits<float>::infinity();
  for (const AttackBase* attack : Scenes::findAll<AttackBase>()) {
    if (!attack->IsArmed() || !attack->GetAttacker() ||
        attack->GetAttacker()->GetCharacterData().get() != attacker)
      continue;
    const float distance = distanceBetween(attack->transform().position(), place);
    if (distance >= nearest) continue;
    nearest = distance;
    const auto span = attacks_.find(attack);
    launch =
        span != attacks_.end() && now - span->second.end <= secondsBetweenLooks ? span->second.start : now;
  }
  first = std::min(first, launch);
  if (const auto spans = windUps_.find(attacker); spans != windUps_.end())
    for (const Span& span : spans->second)
      if (span.start <= launch && launch <= span.end + secondsBetweenLooks)
        first = std::min(first, span.start);
  return now - first;
}

}  // namespace Tessarin
