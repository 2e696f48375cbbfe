/*
 * Turns the definitions of the game content into the objects that a fight works with. The
 * constructor indexes all effects and abilities by key, and after that the loader's methods leave
 * its own state unchanged. LoadCharacterData is the main path: it copies the definition into new
 * data, creates the two controllers around that data, adds the abilities, applies the innate
 * effects and finally sets the health. The steps build on each other, so their order matters.
 * Abilities, effects and projectiles are built by a FightDataFactory that is created for each call
 * and bound to the character, if there is one.
 */
#include "Game/Combat/ActionModeDataLoader.h"

#include "Data/Rules/UserDataUtils.h"
#include "Game/Combat/AbilitiesController.h"
#include "Game/Combat/ActionModeAbilityData.h"
#include "Game/Combat/ActionModeCharacterData.h"
#include "Game/Combat/ActionModeCharacterLoadingParameters.h"
#include "Game/Combat/ActionModeConditionUtils.h"
#include "Game/Combat/ContentReading.h"
#include "Game/Combat/EffectsController.h"
#include "Game/Combat/FightDataFactory.h"
#include "GameData/GameContent.h"
#include "engine/text/Parse.h"

namespace Tessarin {
namespace {

// Flattens a map of lists into one map, so that a key can be found without knowing its list. The
// member pointer selects the map inside each list, which lets effects and abilities share this
// code. The index holds addresses of the definitions themselves, so the content must not be moved
// or changed while the index is in use.
template <class Definition, class DefinitionList>
Map<const Definition*> IndexByKey(const Map<DefinitionList>& lists,
                                  Map<Definition> DefinitionList::* definitions) {
  Map<const Definition*> index;
  for (const auto& [listId, list] : lists) {
    for (const auto& [key, definition] : list.*definitions) {
      // Without this check, the list visited last would silently replace the definition of an
      // earlier one.
      if (index.contains(key)) throw ArgumentError("two lists of the content have the key " + key);
      index[key] = &definition;
    }
  }
  return index;
}

// Must run before AddAbilities, which checks the tags and the rank set here, and before
// ApplyInnateEffects, which finds the definition again through CharacterId. Negative numbers are
// raised to 0, so a level of -3 becomes 0.
void SetIdentity(ActionModeCharacterData& data, const Character& definition,
                 const ActionModeCharacterLoadingParameters& parameters) {
  data.CharacterId = parameters.CharacterId;
  data.CharacterMaster = definition.master;
  data.CharacterLevel = std::max(parameters.Level, 0);
  data.CharacterRank = std::max(parameters.Rank, 0);
  data.CharacterPower = std::max(parameters.Power, 0);
  data.CharacterType = ContentReading::ParseName<CharacterType>(definition.type, parameters.CharacterId);
  data.Faction = parameters.Faction;
  for (const Text& tag : definition.tags) data.Tags.Add(tag);
}

// Ignores the definition's acceleration, as all characters have the same.
void SetMovement(ActionModeCharacterData& data, const Character& definition) {
  data.BaseSpeed = definition.baseSpeed;
  data.WalkSpeedModifier = definition.walkSpeedModifier;
  data.RunSpeedModifier = definition.runSpeedModifier;
  data.SprintSpeedModifier = definition.sprintSpeedModifier;
  data.SprintOnHitPenaltySpeedModifier = definition.sprintOnHitPenaltySpeedModifier;
  data.SprintOnHitPenaltyDuration = definition.sprintOnHitPenaltyDuration;
  data.OrientationSpeedInDegreesPerSecond = definition.orientationSpeedInDegreesPerSecond;
  data.DashSpeed = definition.dashSpeed;
  data.DashDuration = definition.dashDuration;
  data.DashCooldown = definition.dashCooldown;
}

// Sets the base maximum of the health but not the current health, which LoadCharacterData sets
// once the effects are applied.
void SetStrength(ActionModeCharacterData& data, const Character& definition) {
  data.BaseMaxHealth = definition.baseMaxHealth;
  data.HealthRegenFromValue = definition.healthRegenFromValue;
  data.HealthRegenFromMaxHPRatio = definition.healthRegenFromMaxHPRatio;
  data.Attack = definition.attack;
  data.AttackRate = definition.attackRate;
  data.Accuracy = definition.accuracy;
  data.CriticalOdds = definition.criticalOdds;
  data.CriticalDamageRatio = definition.criticalDamageRatio;
  data.Defense = definition.defense;
  data.EvadeOdds = definition.evadeOdds;
  data.EvadeDamageRatio = definition.evadeDamageRatio;
  data.WindDownTime = definition.windDownTime;
}

void SetPerception(ActionModeCharacterData& data, const Character& definition) {
  data.DetectRange = definition.detectRange;
  data.FollowRange = definition.followRange;
  data.OverrideRange = definition.overrideRange;
  data.TrackerRange = definition.trackerRange;
  data.MeleeDetectionDistance = definition.meleeDetectionDistance;
  data.MeleeDetectionMaxDegreeAngle = definition.meleeDetectionMaxDegreeAngle;
  data.Threat = definition.threat;
}

void SetFullEndurance(ActionModeCharacterData& data, const Character& definition) {
  data.NaturalEnduranceReplenishmentSpeed = definition.naturalEnduranceReplenishmentSpeed;
  data.SecondsToWaitForNaturalEnduranceReplenishment =
      definition.secondsToWaitForNaturalEnduranceReplenishment;
  data.ForcedEnduranceReplenishmentSpeed = definition.forcedEnduranceReplenishmentSpeed;
  data.SecondsToWaitForForcedEnduranceReplenishment = definition.secondsToWaitForForcedEnduranceReplenishment;
  data.RatioOfMaxEnduranceToExitForcedEnduranceReplenishment =
      definition.ratioOfMaxEnduranceToExitForcedEnduranceReplenishment;
  data.DashEnduranceCost = definition.dashEnduranceCost;
  data.SprintEnduranceCost = definition.sprintEnduranceCost;
  data.SprintEnduranceCostPerSecond = definition.sprintEnduranceCostPerSecond;
  // Unlike the health, the endurance is filled before the innate effects are applied, from the
  // maximum in the definition.
  data.SetMaxEndurance(definition.maxEndurance);
  data.SetEndurance(definition.maxEndurance);
}

// Pieces without a slot come first.
void SortBySlot(List<CharacterEquipmentData>& equipments, const EquipmentList& slots) {
  // The sort key is the position of the piece's id in the slot list, or -1 if it isn't there. With
  // the slots helmet, sword and the pieces sword, ring, helmet, the keys are 1, -1 and 0, which
  // gives ring, helmet, sword. The sort isn't stable, so pieces with equal keys, such as two
  // without a slot, may end up in either order.
  std::ranges::sort(equipments, {}, [&](const CharacterEquipmentData& owned) -> std::ptrdiff_t {
    const Equipment* slot = std::ranges::find(slots.equipments, owned.id, &Equipment::id);
    return slot == slots.equipments.end() ? -1 : slot - slots.equipments.begin();
  });
}

// Needs the abilities to be loaded already. The loop doesn't stop at a match, so the last ability
// of a type wins, and a type that the hero lacks leaves its field untouched.
void AssignHeroAbilities(ActionModeCharacterData& hero) {
  for (const AbilityDataPtr& ability : hero.Abilities) {
    if (ability->Type == AbilityType::Melee) hero.MeleeAbility = ability;
    if (ability->Type == AbilityType::First) hero.HeroMainAbility = ability;
  }
}

}  // namespace

// The content and the databases are kept as references, but the mission facts are copied, so the
// pointer from GetMission stays valid as long as the loader does.
ActionModeDataLoader::ActionModeDataLoader(const GameContent& gameContent, const Databases& databases,
                                           std::optional<MissionFacts> mission,
                                           std::shared_ptr<const IPlayerState> player)
    : _gameContent(gameContent),
      _databases(databases),
      _mission(mission),
      _player(std::move(player)),
      _effects(IndexByKey(gameContent.Effects, &EffectList::effects)),
      _abilities(IndexByKey(gameContent.Abilities, &AbilityList::abilities)) {}

ActionModeDataLoader::LoadedCharacter ActionModeDataLoader::LoadCharacterData(
    Ref<CharacterBase> character, const ActionModeCharacterLoadingParameters& loadingParameters) const {
  const Character& definition = _gameContent.Characters.at(loadingParameters.CharacterId);
  const auto data = std::make_shared<ActionModeCharacterData>(std::move(character));
  SetIdentity(*data, definition, loadingParameters);
  SetMovement(*data, definition);
  SetStrength(*data, definition);
  SetPerception(*data, definition);
  SetFullEndurance(*data, definition);
  data->Equipments = loadingParameters.Equipments;
  // Without a slot list, the pieces keep the order in which they were passed in.
  if (const EquipmentList* slots = _gameContent.Equipments.find(definition.equipmentArrayId))
    SortBySlot(data->Equipments, *slots);

  // Both controllers get the same data object. shared_from_this throws std::bad_weak_ptr if no
  // std::shared_ptr owns the loader yet.
  LoadedCharacter loaded{data, std::make_shared<EffectsController>(data, shared_from_this()),
                         std::make_shared<AbilitiesController>(data, shared_from_this())};
  // The abilities are chosen before the innate effects are applied, so a tag that such an effect
  // adds has no influence on which abilities the character gets.
  AddAbilities(definition, *data, *loaded.AbilitiesController);
  ApplyInnateEffects(*data, *loaded.EffectsController);
  // The health comes last, because the effects may have raised its maximum.
  const auto& health = loadingParameters.CurrentHealth;
  // Only a missing value means full health; a value of 0 is passed on as 0. If the base maximum is
  // 100 and an innate effect raises it to 120, a character without a value starts at 120.
  data->SetCurrentHealth(health ? static_cast<float>(*health) : data->GetMaxHealth());
  if (data->CharacterType == CharacterType::Hero) AssignHeroAbilities(*data);
  return loaded;
}

// The data and the controller receive the same pointer, so both see one shared ability object. A
// character whose list can't be found is left without abilities.
void ActionModeDataLoader::AddAbilities(const Character& definition, ActionModeCharacterData& characterData,
                                        AbilitiesController& abilitiesController) const {
  const AbilityList* list = ContentReading::FindList(_gameContent.Abilities, definition.abilitiesArrayId);
  if (!list) return;
  for (const auto& [key, ability] : list->abilities) {
    if (!IsMeantFor(ability, characterData)) continue;
    characterData.Abilities.push_back(LoadAbility(ability, &characterData));
    abilitiesController.AddAbility(characterData.Abilities.back());
  }
}

// Conditions about the character's own tags and rank decide whether it gets the ability at all. All others
// are evaluated when the ability is used.
bool ActionModeDataLoader::IsMeantFor(const Ability& ability,
                                      const ActionModeCharacterData& characterData) const {
  if (!ActionModeConditionUtils::IsUnlocked(ability.unlock, &characterData, _gameContent)) return false;
  return std::ranges::all_of(ability.conditions, [&](const Condition& condition) {
    // A condition with another target counts as met here, so an ability that needs "targetHpRatio"
    // below 0.5 is still added. This is also why the target can be null: the conditions that get
    // past this test look at the source.
    return (condition.target != "sourceTag" && condition.target != "sourceRank") ||
           ActionModeConditionUtils::IsValid(condition, &characterData, nullptr, _gameContent, GetMission());
  });
}

// Applies the character's own list, then the shared one, and then at most one more: the mastery
// for a companion, or the mission's difficulty for a character that is neither companion nor hero.
// Nothing is removed first, so calling this while the innate effects are still active applies them
// a second time.
void ActionModeDataLoader::ApplyInnateEffects(ActionModeCharacterData& characterData,
                                              EffectsController& effectsController) const {
  const Character& definition = _gameContent.Characters.at(characterData.CharacterId);
  ApplyEffectsArrayId(definition.effectsArrayId, effectsController, &characterData);
  ApplyEffectsArrayId(definition.sharedEffectsArrayId, effectsController, &characterData);
  if (characterData.CharacterType == CharacterType::Companion)
    ApplyMasteryEffects(effectsController, characterData);
  else if (characterData.CharacterType != CharacterType::Hero && _mission && _mission->Difficulty)
    ApplyEffectsArrayId(_mission->Difficulty->enemyEffectsArrayId, effectsController, &characterData);
}

AbilityDataPtr ActionModeDataLoader::LoadAbility(std::string_view abilityId) const {
  // The index stores pointers, and its find returns a pointer to the stored one, hence the double
  // dereference. The ability is made without a character.
  if (const auto* ability = _abilities.find(abilityId)) return LoadAbility(**ability, nullptr);
  logWarning("The content has no ability \"" + std::string(abilityId) + "\"; it is skipped.");
  return nullptr;
}

AbilityDataPtr ActionModeDataLoader::LoadAbility(const Ability& ability,
                                                 ActionModeCharacterData* characterData) const {
  return FightDataFactory(_gameContent, _databases, characterData).MakeAbility(ability);
}

// The scaling value is chosen in a fixed order. An override wins even if a mastery is given.
// Otherwise a mastery that isn't blank takes the value from the player, or 0 without a player. If
// neither is given, the value stays empty and the choice is left to the factory. An override of 3
// together with a mastery therefore stays 3.
EffectDataPtr ActionModeDataLoader::LoadEffect(ActionModeCharacterData* characterData, const Effect& effect,
                                               std::optional<std::int32_t> overrideScalingValue,
                                               std::string_view mastery) const {
  if (!overrideScalingValue && !isBlank(mastery))
    overrideScalingValue =
        _player ? UserDataUtils::GetScalingValue(effect.progressionType, *_player, mastery) : 0;
  return FightDataFactory(_gameContent, _databases, characterData).MakeEffect(effect, overrideScalingValue);
}

ProjectileDataPtr ActionModeDataLoader::LoadProjectile(const Projectile& projectile,
                                                       ActionModeCharacterData* characterData) const {
  return FightDataFactory(_gameContent, _databases, characterData).MakeProjectile(projectile);
}

// An unknown id gives nullopt, without an exception or a log entry. The four offscreen ratios are
// packed in the order up, down, left, right, which code that reads them by position has to follow.
std::optional<ActionModeCompanionData> ActionModeDataLoader::LoadCompanionData(
    std::string_view companionId) const {
  const CompanionData* companion = _gameContent.Companions.find(companionId);
  if (!companion) return std::nullopt;
  return ActionModeCompanionData{
      .Cost = companion->summonCost,
      .Cooldown = companion->cooldown,
      .TargetCount = companion->targetCount,
      .MinLifetime = companion->minLifetime,
      .MaxLifetime = companion->maxLifetime,
      .SpawnType = companion->spawnType,
      .SpawnAngle = companion->spawnAngle,
      .SpawnDeadAngle = companion->spawnDeadAngle,
      .OffscreenBufferRatios = {companion->offscreenBufferRatioUp, companion->offscreenBufferRatioDown,
                                companion->offscreenBufferRatioLeft, companion->offscreenBufferRatioRight}};
}

// The player isn't consulted here, in contrast to ApplyMasteryEffects. Each pointer is moved into
// the controller, as the list of new effects is discarded after the loop.
void ActionModeDataLoader::ApplyEffectsArrayId(std::string_view effectsArrayId,
                                               EffectsController& effectsController,
                                               ActionModeCharacterData* characterData) const {
  for (EffectDataPtr& effect :
       FightDataFactory(_gameContent, _databases, characterData).MakeEffects(effectsArrayId))
    effectsController.ApplyEffect(std::move(effect));
}

// Does nothing if the character has no master, the master has no mastery, or the mastery's list
// can't be found.
void ActionModeDataLoader::ApplyMasteryEffects(EffectsController& effectsController,
                                               ActionModeCharacterData& characterData) const {
  if (isBlank(characterData.CharacterMaster)) return;
  const Mastery* mastery = _gameContent.Masteries.find(characterData.CharacterMaster);
  const EffectList* list =
      mastery ? ContentReading::FindList(_gameContent.Effects, mastery->effectsArrayId) : nullptr;
  if (!list) return;
  for (const auto& [key, effect] : list->effects)
    if (!_player || UserDataUtils::IsUnlocked(&effect.unlock, *_player, mastery->master))
      effectsController.ApplyEffect(LoadEffect(&characterData, effect, std::nullopt, mastery->master));
}

const EffectList* ActionModeDataLoader::TryGetEffectList(std::string_view effectListId) const {
  return _gameContent.Effects.find(effectListId);
}

const Effect* ActionModeDataLoader::TryGetEffect(std::string_view effectId) const {
  const auto* effect = _effects.find(effectId);
  return effect ? *effect : nullptr;
}

// A value that parseInt can't read counts as 0, so the effect isn't regarded as healing, whatever
// its mode.
bool EffectExtensions::IsHealing(const Effect& effect) {
  return (effect.mode == "Healing" || effect.mode == "HealingPercentage") &&
         parseInt(effect.effectValue).value_or(0) > 0;
}

}  // namespace Tessarin
