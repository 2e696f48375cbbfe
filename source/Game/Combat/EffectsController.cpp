/*
 * Applies effects to one character, keeps the lasting ones and undoes them when they end.
 * ApplyEffect() redirects an effect that is meant for its source, tests conditions and immunity,
 * and then treats it as temporary, permanent or instant. TryApplyEffect() makes the actual change,
 * on application as well as in the cycles and the regeneration that Update() runs. Events go out
 * once the lists are up to date, and their listeners may change the lists again, so the code looks
 * entries up anew by serial number or asks IsHolding() before it removes them. Dispose() ends the
 * use of a controller.
 */
#include "Game/Combat/EffectsController.h"

#include "Data/Combat/EffectTagTemplate.h"
#include "Data/Templates/Databases.h"
#include "Game/Characters/CharacterBase.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/ActionModeConditionUtils.h"
#include "Game/Combat/ActionModeDataLoader.h"
#include "Game/Combat/AttributeEffects.h"
#include "Game/Combat/DamageModule.h"
#include "Game/Combat/DamageableBase.h"
#include "Game/Combat/FactionUtils.h"
#include "GameData/Abilities.h"
#include "Utilities/Scene/MathUtils.h"

namespace Tessarin {
namespace {

constexpr std::string_view kCritReactEffectsArrayId = "Crit_React_Effects";
constexpr std::string_view kCritReactEffectId = "Crit_React_Effects_01";

// Returns the tag that is removed when the effect ends.
const Text& GetHeldTagId(const ActionModeEffectData& effect) {
  return effect.TagTemplate ? effect.TagTemplate->Id : effect.StringValue;
}

// Returns how many copies of the effect have to be removed before another one fits.
std::size_t GetSurplus(std::size_t copies, const ActionModeEffectData& effect) {
  // With MaxStack 3 there is room for 2 older copies, so 3 copies have a surplus of 1. Values
  // below 1 count as 1 and leave room for none; without that limit, the conversion to an unsigned
  // number would turn -1 into a huge room.
  const auto room = static_cast<std::size_t>(std::max(effect.MaxStack, 1) - 1);
  return copies > room ? copies - room : 0;
}

// A projectile that heals its attacker may hit after the attacker's death.
bool WouldHealTheDead(const ActionModeEffectData& effect, const ActionModeCharacterData& receiver) {
  const bool isHealing = effect.Mode == EffectMode::Healing || effect.Mode == EffectMode::HealingPercentage;
  return isHealing && receiver.Character && receiver.Character->IsKillEventSent();
}

}  // namespace

// _tags is built from _characterData and _loader, so the class has to declare both before it:
// members are initialized in the order of their declaration.
EffectsController::EffectsController(CharacterDataPtr characterData,
                                     std::shared_ptr<const ActionModeDataLoader> loader)
    : _characterData(std::move(characterData)),
      _loader(std::move(loader)),
      _tags(*_characterData, _loader->GetDatabases().EffectTagDatabase.get()),
      _healthRegenEffectData(std::make_shared<ActionModeEffectData>()) {
  // Lets the controllers of other characters find this one when they redirect an effect to its
  // source.
  _characterData->EffectsController = this;
  _healthRegenEffectData->EffectId = "HealthRegen";
  _healthRegenEffectData->Result.IsAppliedEveryUpdate = true;

  const EffectList* reactions = _loader->TryGetEffectList(kCritReactEffectsArrayId);
  if (const Effect* reaction = reactions ? reactions->effects.find(kCritReactEffectId) : nullptr)
    _critReactEffectData = _loader->LoadEffect(_characterData.get(), *reaction);
}

// ---- Applying

void EffectsController::ApplyEffect(EffectDataPtr effect, float elapsed, int cyclesElapsed,
                                    const ActionModeEffectData* contextualEffect) {
  // Comes first, because conditions and immunity have to be those of the character that gets the
  // effect in the end.
  if (TryRedirectToSource(effect)) return;
  ResolveTagTemplate(*effect);
  if (!IsEffectValid(*effect) || IsCharacterImmuneToEffect(*effect)) return;

  if (effect->IsTemporaryEffect())
    ApplyTemporaryEffect(effect, elapsed, cyclesElapsed, contextualEffect);
  else if (effect->IsPermanentEffect())
    ApplyPermanentEffect(effect, contextualEffect);
  else if (TryApplyEffect(effect, contextualEffect))
    SendEffectAppliedEvents(effect, EffectDuration::Instant);
}

void EffectsController::ApplyEffectTag(DamageableBase& receiver, DamageableBase* emitter,
                                       EffectDataPtr effect, float elapsed, int cyclesElapsed) {
  if (emitter && FactionUtils::IsEnemyOf(emitter->GetFaction(), receiver.GetFaction())) {
    // Has to read the effect before it is moved into ApplyEffect() below. A missing or allied
    // emitter is not fixated on.
    const EffectTagTemplate* tag = _tags.FindTemplate(effect->StringValue);
    if (tag && tag->IsModifyingBehaviour) receiver.FixateOn(*emitter);
  }
  ApplyEffect(std::move(effect), elapsed, cyclesElapsed);
}

bool EffectsController::TryRedirectToSource(const EffectDataPtr& effect) {
  EffectResult& result = effect->Result;
  // An effect whose target is already its source stops here, which also ends the recursion through
  // the source's controller.
  if (effect->Targeting != EffectTargeting::Source ||
      result.TargetCharacterData == result.SourceCharacterData)
    return false;
  result.TargetCharacterData = result.SourceCharacterData;
  if (!result.SourceCharacterData || !result.SourceCharacterData->EffectsController) return false;
  // Healing for a dead source is dropped but still counts as redirected, or the caller would apply
  // it to its own character instead.
  if (!WouldHealTheDead(*effect, *result.SourceCharacterData))
    result.SourceCharacterData->EffectsController->ApplyEffect(effect);
  return true;
}

void EffectsController::ResolveTagTemplate(ActionModeEffectData& effect) const {
  if (std::exchange(effect.IsTagTemplateInitialized, true)) return;
  effect.TagTemplate = _tags.FindTemplate(effect.GetTagId());
}

void EffectsController::ApplyTemporaryEffect(const EffectDataPtr& effect, float elapsed, int cyclesElapsed,
                                             const ActionModeEffectData* contextualEffect) {
  MakeRoomForTemporaryEffect(*effect);
  if (!TryApplyEffect(effect, contextualEffect)) return;
  // The diminishing is done by starting the effect partly elapsed: with a duration of 10 and a
  // returned value of 4, it has 6 left. The value replaces the one that was passed.
  if (effect->TagTemplate && effect->TagTemplate->GetDiminishingReturns())
    elapsed = _tags.Diminish(*effect->TagTemplate, effect->Duration);

  ActionModeCharacterData* source = effect->Result.SourceCharacterData.get();
  // The entry shares ownership of the source's data, so that it lasts as long as the entry. The
  // rising serial numbers keep the list sorted, which FindEntryBefore() relies on.
  _temporaryEffects.push_back(
      {effect, elapsed, cyclesElapsed, source ? source->weak_from_this().lock() : nullptr, _nextSerial++});
  SendEffectAppliedEvents(effect, EffectDuration::Temporary);
}

// Removes the oldest copies if there are too many.
void EffectsController::MakeRoomForTemporaryEffect(const ActionModeEffectData& effect) {
  std::vector<const TemporaryEffect*> copies;
  for (const TemporaryEffect& entry : _temporaryEffects)
    if (entry.Effect->EffectId == effect.EffectId) copies.push_back(&entry);
  // The longest elapsed comes first, and among equals the one that was added first: elapsed times
  // of 5, 2 and 5 with the serials 1, 2 and 3 give the order 1, 3, 2.
  std::ranges::sort(copies, {},
                    [](const TemporaryEffect* entry) { return std::pair(-entry->Elapsed, entry->Serial); });

  // The pointers in copies can become invalid with the first removal, so the effects are copied
  // out before.
  std::vector<EffectDataPtr> surplus;
  for (const TemporaryEffect* entry : std::span(copies).first(GetSurplus(copies.size(), effect)))
    surplus.push_back(entry->Effect);
  RemoveThoseStillHeld(surplus, true);
}

// Unlike for temporary effects, the newest copies are removed and the oldest stay.
void EffectsController::ApplyPermanentEffect(const EffectDataPtr& effect,
                                             const ActionModeEffectData* contextualEffect) {
  // With MaxStack 3 and the copies A, B and C, C goes and the new effect takes its place after A
  // and B.
  std::vector<EffectDataPtr> copies;
  std::copy_if(_permanentEffects.rbegin(), _permanentEffects.rend(), std::back_inserter(copies),
               [&](const EffectDataPtr& each) { return each->EffectId == effect->EffectId; });
  RemoveThoseStillHeld(std::span(copies).first(GetSurplus(copies.size(), *effect)), true);

  if (!TryApplyEffect(effect, contextualEffect)) return;
  _permanentEffects.push_back(effect);
  SendEffectAppliedEvents(effect, EffectDuration::Permanent);
}

bool EffectsController::TryApplyEffect(const EffectDataPtr& effect,
                                       const ActionModeEffectData* contextualEffect) {
  EffectResult& result = effect->Result;
  result.TargetCharacterData = _characterData.get();

  float damage = 0, healing = 0;
  switch (effect->Mode) {
    // Also stores the attack, which a ReflectDamage effect multiplies if it reacts to this one.
    case EffectMode::DirectDamage: damage = result.EffectAttack = effect->Value; break;
    case EffectMode::ReflectDamage:
      // Without a blow to reflect, GetEffectAttack() would throw.
      if (!contextualEffect || !contextualEffect->IsReflectable) return false;
      [[fallthrough]];
    case EffectMode::AttackDamage:
    case EffectMode::HealthRatioDamage:
    case EffectMode::CollisionDamage: {
      const DamageModule::DamageResult blow = DamageModule::ComputeDamageReceived(
          *effect, _loader->GetGameContent(), _loader->GetMission(), contextualEffect);
      result.Type = blow.EffectResultType;
      result.EffectAttack = blow.Attack;
      damage = blow.DamageDealt;
      break;
    }
    case EffectMode::Healing: healing = effect->Value * _characterData->HealRatio; break;
    case EffectMode::HealingPercentage:
      healing = effect->Value * MathUtils::kPercentageToRatio * _characterData->GetMaxHealth();
      break;
    case EffectMode::ModifyAttribute: ApplyAttributeEffect(effect); break;
    case EffectMode::ApplyEffect: ApplySubEffects(*effect); break;
    case EffectMode::AddTag:
    case EffectMode::Push:
      if (!TryAddTag(GetHeldTagId(*effect))) return false;
      break;
    case EffectMode::GainAP:
      if (_enableApGain)
        _characterData->SetCurrentAbilityPoints(_characterData->GetCurrentAbilityPoints() + effect->Value);
      break;
    case EffectMode::IncrementAIInt:
    case EffectMode::IncrementAIFloat: break;  // The AI listens for these.
  }
  // Also runs for modes without damage or healing, which overwrites the amounts that an earlier
  // cycle has left in the result.
  SettleHealth(result, damage, healing);
  return true;
}

void EffectsController::ApplySubEffects(const ActionModeEffectData& effect) {
  // One tag that cannot be applied blocks all sub-effects. Other invalid ones are merely skipped
  // by their own ApplyEffect().
  if (!CanApplyEffects(effect.SubEffects)) return;
  for (const EffectDataPtr& subEffect : effect.SubEffects) {
    subEffect->Result.TargetCharacterData = effect.Result.TargetCharacterData;
    subEffect->Result.SourceCharacterData = effect.Result.SourceCharacterData;
    subEffect->Direction = effect.Direction;
    ApplyEffect(subEffect);
  }
}

// With 30 of 100 health, a damage of 50 deals 30 with an excess of 20, and a healing of 90 heals
// 70 with 20 too much. If the health is above the maximum, missingHealth is negative and brings it
// down: 100 with a maximum of 80 becomes 80 even without healing.
void EffectsController::SettleHealth(EffectResult& result, float damage, float healing) {
  const float health = _characterData->GetCurrentHealth();
  const float missingHealth = _characterData->GetMaxHealth() - health;
  result.ExcessDamageDealt = std::max(0.f, damage - health);
  result.DamageDealt = std::min(health, damage);
  result.OverhealingDone = std::max(0.f, healing - missingHealth);
  result.HealingDone = std::min(missingHealth, healing);
  _characterData->SetCurrentHealth(health + result.HealingDone - result.DamageDealt);
}

void EffectsController::ApplyAttributeEffect(const EffectDataPtr& effect) {
  AttributeEffects::Apply(effect, *_characterData);
}

void EffectsController::RevertAttributeEffect(const EffectDataPtr& effect) {
  AttributeEffects::Revert(effect, *_characterData);
}

bool EffectsController::TryAddTag(const Text& tagId) {
  if (!_tags.CanApply(tagId)) return false;
  // Removes the effects with weaker tags, and thereby their tags, before the new one is added.
  if (const EffectTagTemplate* tag = _tags.FindTemplate(tagId))
    for (const EffectTagTemplate* weaker : tag->FindTagsToRemoveFromActiveTags(_tags.GetTemplates()))
      RemoveAllEffectsSharingTagTemplate(weaker);
  _tags.Add(tagId);
  return true;
}

// ---- Updates

void EffectsController::Update(float deltaTime) {
  // Once a cycle has killed the character, the rest of this frame must not heal it back to life.
  const bool hadHealth = _characterData->GetCurrentHealth() > 0;
  // A character without health at the start of the frame has not just died, so its cycles and
  // regeneration go on.
  const auto hasJustDied = [&] { return hadHealth && _characterData->GetCurrentHealth() == 0; };

  std::vector<EffectDataPtr> ended;
  // Listeners of a cycle may add and remove entries, so the walk from the newest to the oldest keeps its place by
  // the serial number.
  std::uint64_t place = _nextSerial;
  // With the serials 3, 5 and 8, and 9 as the next one, the walk visits 8, 5 and 3. An entry that
  // a listener adds gets 9 or more and waits for the next frame.
  while (TemporaryEffect* entry = FindEntryBefore(place)) {
    place = entry->Serial;
    entry->Elapsed += deltaTime;
    // Copied, because RunDueCycles() can move or erase the entry.
    EffectDataPtr effect = entry->Effect;
    const bool hasExpired = effect->Duration != kInfiniteDuration && entry->Elapsed > effect->Duration;
    if (hasExpired || (effect->IsCycling() && !hasJustDied() && RunDueCycles(effect, place)))
      ended.push_back(std::move(effect));
  }
  RemoveThoseStillHeld(ended);
  if (!hasJustDied()) Regenerate(deltaTime);
}

EffectsController::TemporaryEffect* EffectsController::FindEntryBefore(std::uint64_t serial) {
  // Finds the first serial that is not smaller, by binary search; the entry right before it is the
  // wanted one, if there is any.
  const auto later = std::ranges::lower_bound(_temporaryEffects, serial, {}, &TemporaryEffect::Serial);
  return later == _temporaryEffects.begin() ? nullptr : &later[-1];
}

EffectsController::TemporaryEffect* EffectsController::FindEntry(std::uint64_t serial) {
  TemporaryEffect* entry = FindEntryBefore(serial + 1);
  return entry && entry->Serial == serial ? entry : nullptr;
}

// Returns whether the effect has completed its last cycle. A cycle that fails is repeated in the next frame.
// An endless effect without a delay is applied once in each frame.
bool EffectsController::RunDueCycles(const EffectDataPtr& effect, std::uint64_t serial) {
  const bool isEndless = effect->Cycles == kInfiniteCycles;
  // The reference may be used only until the first cycle, which can change the list. Update() has
  // just found the entry, so it exists.
  const TemporaryEffect& start = *FindEntry(serial);
  // With a delay of 0.5 and 2 cycles elapsed, the next is due at 1.0. At an elapsed time of 2.2
  // the loop catches up on those at 1.0, 1.5 and 2.0 and stops at 2.5.
  float dueTime = effect->CyclesDelay * static_cast<float>(start.CyclesElapsed);

  while (const TemporaryEffect* entry = FindEntry(serial)) {
    if (!isEndless && entry->CyclesElapsed >= effect->Cycles) return true;
    if (!(dueTime < entry->Elapsed) || !TryApplyEffect(effect)) break;
    // Looked up again, since applying the effect may have removed its own entry.
    if (TemporaryEffect* survivor = FindEntry(serial)) ++survivor->CyclesElapsed;
    SendEffectAppliedEvents(effect, EffectDuration::Temporary);

    const float lastDueTime = std::exchange(dueTime, dueTime + effect->CyclesDelay);
    // Without a delay, or with one too small to change dueTime, the loop would not end. Effects
    // with a limited number of cycles need no such stop, since CyclesElapsed rises up to Cycles.
    if (isEndless && dueTime <= lastDueTime) break;
  }
  return false;
}

void EffectsController::Regenerate(float deltaTime) {
  const float perSecond = _characterData->GetHealthRegen();
  if (perSecond == 0) return;
  const float change = perSecond * deltaTime;
  // The sign chooses the mode and the amount stays positive: -4 per second gives 2 points of
  // DirectDamage after 0.5 seconds. The same effect object is reused in each frame, and conditions
  // and immunity are not tested.
  _healthRegenEffectData->Value = std::abs(change);
  _healthRegenEffectData->Mode = change > 0 ? EffectMode::Healing : EffectMode::DirectDamage;
  if (TryApplyEffect(_healthRegenEffectData))
    SendEffectAppliedEvents(_healthRegenEffectData, EffectDuration::Instant);
}

// ---- Removing

void EffectsController::RemoveEffect(EffectDataPtr effect, bool exceededStackCount) {
  // The parameter is a copy of the pointer, so the effect outlives its entry in the list.
  ResolveTagTemplate(*effect);
  if (effect->IsTemporaryEffect()) {
    const auto entry = std::ranges::find(_temporaryEffects, effect, &TemporaryEffect::Effect);
    if (entry != _temporaryEffects.end()) _temporaryEffects.erase(entry);
  } else if (const auto held = std::ranges::find(_permanentEffects, effect);
             held != _permanentEffects.end()) {
    _permanentEffects.erase(held);
  }

  // What cycles have changed stays. The rest is undone even if neither list held the effect, so
  // callers have to make sure that it is applied, as RemoveThoseStillHeld() does.
  if (!effect->IsCycling()) {
    if (effect->Mode == EffectMode::ModifyAttribute) RevertAttributeEffect(effect);
    if (effect->IsTagEffect()) RemoveTag(GetHeldTagId(*effect));
  }
  OnEffectRemoved(effect, exceededStackCount);
  if (effect->MaxStack >= 2 && effect->IsTagEffect()) OnEffectTagStacksChanged(effect->GetTagId());
}

// Searches temporary effects first, then permanent ones.
template <class Test>
std::vector<EffectDataPtr> EffectsController::Collect(Test test) const {
  std::vector<EffectDataPtr> effects;
  for (const TemporaryEffect& entry : _temporaryEffects)
    if (test(*entry.Effect)) effects.push_back(entry.Effect);
  for (const EffectDataPtr& effect : _permanentEffects)
    if (test(*effect)) effects.push_back(effect);
  return effects;
}

// A listener may have removed some of them in the meantime. Removing those again would revert their changes
// twice.
void EffectsController::RemoveThoseStillHeld(std::span<const EffectDataPtr> effects,
                                             bool exceededStackCount) {
  for (const EffectDataPtr& effect : effects)
    if (IsHolding(effect)) RemoveEffect(effect, exceededStackCount);
}

void EffectsController::RemoveAllEffectsWithId(const Text& effectId) {
  RemoveThoseStillHeld(
      Collect([&](const ActionModeEffectData& effect) { return effect.EffectId == effectId; }));
}

void EffectsController::RemoveAllEffectsSharingTagTemplate(const EffectTagTemplate* tagTemplate) {
  // Null would match the effects that have no template and remove them too.
  if (!tagTemplate) return;
  RemoveThoseStillHeld(
      Collect([&](const ActionModeEffectData& effect) { return effect.TagTemplate == tagTemplate; }));
}

void EffectsController::ClearTemporaryEffects() {
  RemoveThoseStillHeld(
      Collect([](const ActionModeEffectData& effect) { return effect.IsTemporaryEffect(); }));
}

void EffectsController::ClearEffects() {
  RemoveThoseStillHeld(Collect([](const ActionModeEffectData&) { return true; }));
  _characterData->ClearConditionalAttributes();
  _tags.ClearImmunities();
}

void EffectsController::Dispose() {
  // Comes before the events are emptied, so that listeners still hear of the removals.
  ClearEffects();
  // Leaves the pointer alone if another controller has taken over the data.
  if (_characterData->EffectsController == this) _characterData->EffectsController = nullptr;
  OnEffectApplied = {};
  OnEffectRemoved = {};
  OnEffectMaxStacksReached = {};
  OnEffectTagStacksChanged = {};
}

// ---- Queries

bool EffectsController::IsEffectValid(const ActionModeEffectData& effect) const {
  // The conditions of these are tested at each hit instead.
  if (effect.Mode == EffectMode::ModifyAttribute &&
      IsContainedInConditionalAttributeName(effect.AffectedAttribute))
    return true;
  return ActionModeConditionUtils::AreValid(effect.Conditions, effect.Result.SourceCharacterData.get(),
                                            _characterData.get(), _loader->GetGameContent(),
                                            _loader->GetMission()) &&
         (effect.Mode != EffectMode::AddTag || IsEffectTagValid(effect));
}

bool EffectsController::IsEffectTagValid(const ActionModeEffectData& effect) const {
  return CanApplyEffectTag(GetHeldTagId(effect));
}

bool EffectsController::IsCharacterImmuneToEffect(const ActionModeEffectData& effect) const {
  if (effect.GoesThroughImmunity) return false;
  return _characterData->IsImmuneToEffects() || (effect.IsTagEffect() && _tags.IsImmuneTo(effect.GetTagId()));
}

bool EffectsController::CanApplyEffects(std::span<const EffectDataPtr> effects,
                                        EffectDataPtr* effectPreventingApplication) const {
  const auto invalid = std::ranges::find_if(effects, [this](const EffectDataPtr& effect) {
    return effect->Mode == EffectMode::AddTag && !IsEffectValid(*effect);
  });
  if (effectPreventingApplication)
    *effectPreventingApplication = invalid == effects.end() ? nullptr : *invalid;
  return invalid == effects.end();
}

bool EffectsController::IsHolding(const EffectDataPtr& effect) const {
  return std::ranges::count(_temporaryEffects, effect, &TemporaryEffect::Effect) > 0 ||
         std::ranges::count(_permanentEffects, effect) > 0;
}

bool EffectsController::DidTemporaryEffectReachMaxStack(const ActionModeEffectData& effect) const {
  const auto isCopy = [&](const TemporaryEffect& entry) { return entry.Effect->EffectId == effect.EffectId; };
  // SendEffectAppliedEvents() asks once the new copy is listed: with MaxStack 3, two older copies
  // and the new one reach the limit.
  return std::ranges::count_if(_temporaryEffects, isCopy) == std::max(effect.MaxStack, 1);
}

bool EffectsController::DidPermanentEffectReachMaxStack(const ActionModeEffectData& effect) const {
  const auto isCopy = [&](const EffectDataPtr& each) { return each->EffectId == effect.EffectId; };
  return std::ranges::count_if(_permanentEffects, isCopy) == std::max(effect.MaxStack, 1);
}

int EffectsController::GetNumberOfStacksOfAddTagTemporaryEffects(std::string_view tagId) const {
  return static_cast<int>(std::ranges::count_if(
      _temporaryEffects, [&](const TemporaryEffect& entry) { return entry.Effect->GetTagId() == tagId; }));
}

void EffectsController::FillActiveEffectTagTemplatesWithVisualEffects(
    std::vector<const EffectTagTemplate*>& templates) const {
  for (const EffectTagTemplate* tag : _tags.GetTemplates())
    if (tag->TryGetFXData(1)) templates.push_back(tag);
}

void EffectsController::SendEffectAppliedEvents(const EffectDataPtr& effect, EffectDuration duration) {
  OnEffectApplied(effect, false);
  if (duration == EffectDuration::Instant || effect->MaxStack < 2) return;
  if (effect->IsTagEffect()) OnEffectTagStacksChanged(effect->GetTagId());
  const bool isAtLimit = duration == EffectDuration::Temporary ? DidTemporaryEffectReachMaxStack(*effect)
                                                               : DidPermanentEffectReachMaxStack(*effect);
  if (isAtLimit) OnEffectMaxStacksReached(effect);
}

}  // namespace Tessarin
