/*
 * Builds the texts that describe abilities by putting numbers and tags from the content into
 * translated patterns. GetAbilityDisplayLocalization sorts the sources of a display by their place
 * in the pattern, turns each place into one text and passes these to the display's own pattern.
 * For a source, SourceValue finds the effect or condition, works out the level to show and
 * evaluates the value there and one level higher. ConditionSearch serves it by walking through
 * effects, abilities and projectiles.
 */
#include "Data/Rules/AbilityDescriptions.h"

#include <set>

#include "Data/Rules/ProgressiveValues.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "Utilities/Constants/Characters.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin::RosterUtils {
namespace {

// Goes through the lists of the whole content, not just those of the character, and takes the
// first match. Conditions, in contrast, are searched for within one character or mastery.
const Effect* FindEffect(std::string_view effectId, const GameContent& content) {
  for (const auto& [id, list] : content.Effects)
    if (const Effect* effect = list.effects.find(effectId)) return effect;
  return nullptr;
}

// Finds a condition. There is no table of them, because they are parts of effects, abilities and projectiles.
class ConditionSearch {
 public:
  // Keeps a view of the id and a reference to the content, so both must outlive the search. Use a
  // new object for each search: projectile lists that were visited once are skipped afterwards.
  ConditionSearch(std::string_view conditionId, const GameContent& content)
      : _id(conditionId), _content(content) {}

  // The first match wins, so the character's own effects come before shared ones and those before
  // abilities. The mastery is consulted only for a companion or when there is no character.
  const Condition* FindFor(const Character* character, std::string_view masteryId) {
    if (character) {
      if (const auto* found = InEffects(character->effectsArrayId)) return found;
      if (const auto* found = InEffects(character->sharedEffectsArrayId)) return found;
      if (const auto* found = InAbilities(character->abilitiesArrayId)) return found;
      if (character->type != Constants::CharacterTypes::kCompanion) return nullptr;
    }
    const Mastery* mastery = FindNamed(_content.Masteries, masteryId);
    return mastery ? InEffects(mastery->effectsArrayId) : nullptr;
  }

 private:
  const Condition* In(const List<Condition>& conditions) const {
    for (const Condition& condition : conditions)
      if (condition.id == _id) return &condition;
    return nullptr;
  }

  const Condition* InEffects(std::string_view listId) const {
    if (const EffectList* list = FindNamed(_content.Effects, listId))
      for (const auto& [id, effect] : list->effects)
        if (const auto* found = In(effect.conditions)) return found;
    return nullptr;
  }

  const Condition* InAbilities(std::string_view listId) {
    if (const AbilityList* list = FindNamed(_content.Abilities, listId))
      for (const auto& [id, ability] : list->abilities)
        if (const auto* found = In(ability.conditions, ability.effectsArrayId, ability.projectilesDataId))
          return found;
    return nullptr;
  }

  const Condition* InProjectiles(std::string_view listId) {
    const ProjectileList* list = FindNamed(_content.Projectiles, listId);
    // The list is marked before its projectiles are visited. If one of them splits into the same
    // list, the second visit returns null at once and the search goes on with the next projectile
    // instead of recursing forever.
    if (!list || !_searchedProjectiles.insert(list).second) return nullptr;
    for (const auto& [id, projectile] : list->projectiles)
      if (const auto* found =
              In(projectile.conditions, projectile.onHitEffectsArrayId, projectile.subProjectilesArrayId))
        return found;
    return nullptr;
  }

  // Abilities and projectiles share this structure: conditions of their own, then a list of
  // effects, then projectiles. Together with InProjectiles it descends through projectiles that
  // split.
  const Condition* In(const List<Condition>& own, std::string_view effectsId,
                      std::string_view projectilesId) {
    if (const auto* found = In(own)) return found;
    if (const auto* found = InEffects(effectsId)) return found;
    return InProjectiles(projectilesId);
  }

  std::string_view _id;
  const GameContent& _content;
  std::set<const ProjectileList*> _searchedProjectiles;  // A projectile may split into its own kind.
};

// The value of the effect or condition that a source names, as a number or a tag.
class SourceValue {
 public:
  // Stores references to its arguments, so they must outlive the object. A source of another type
  // than these two finds nothing.
  SourceValue(const DisplaySource& source, const AbilityDisplay& display,
              const AbilityDisplayContext& context)
      : _source(source), _display(display), _context(context) {
    if (source.type == "Effect") _effect = FindEffect(source.contentId, context.Content);
    if (source.type == "Condition")
      _condition =
          ConditionSearch(source.contentId, context.Content).FindFor(context.Character, context.MasteryId);
    // Stays null for a character that the player doesn't own; levels then come from the player and
    // the mastery.
    if (context.Character) _owned = context.Player.GetOwnedCharacters().find(context.Character->id);
  }

  // Must be true before a number is requested, because TryGetNumber uses the condition without a
  // test when there is no effect.
  bool IsFound() const { return _effect || _condition; }

  // Covers the modes and targets whose value is a word and not a number. The view points into the
  // content, except for the fixed "Push".
  std::optional<std::string_view> GetTag() const {
    if (_effect && _effect->mode == "AddTag") return _effect->effectValue.view();
    if (_effect && _effect->mode == "Push") return "Push";
    if (_condition && (_condition->target == "targetTag" || _condition->target == "sourceTag" ||
                       _condition->target == "missionFaction"))
      return _condition->value.view();
    return std::nullopt;
  }

  // Reads 0 when the shown level itself is beyond the cap.
  float GetCurrent() const { return TryGetNumber(0).value_or(0); }

  // With 20 at the current level and 25 at the next, the change is 5.
  std::optional<float> GetChangeAtNextLevel() const {  // Returns nullopt at the highest level.
    const auto next = TryGetNumber(1);
    return next ? std::optional(*next - GetCurrent()) : std::nullopt;
  }

 private:
  std::optional<float> TryGetNumber(std::int32_t additionalLevels) const {
    // Computed in 64 bits, so that an addition near the 32-bit maximum can't overflow; the check
    // below runs before the value is narrowed.
    const std::int64_t level = GetShownLevel() + additionalLevels;
    const FormulaOffsets* caps = _context.MaxProgressionValues;
    // The cap itself is still allowed. With a cap of 10, level 10 has a value but 11 has none,
    // which is how GetChangeAtNextLevel recognizes the highest level.
    if (level > (caps ? GetOffset(caps, GetProgressionType()) : std::numeric_limits<std::int32_t>::max()))
      return std::nullopt;
    const auto scalingValue = static_cast<std::int32_t>(level);
    const auto& formulas = _context.Content.Formulas;
    const float value =
        _effect ? GetValue(*_effect, scalingValue, formulas) : GetValue(*_condition, scalingValue, formulas);
    // A value of 0.25 is shown as 25; the pattern has to supply any percent sign.
    return _source.isPercentage ? value * 100 : value;
  }

  // What is still locked can show the value that it will have when it is unlocked. A condition always does.
  std::int64_t GetShownLevel() const {
    const GameContent& content = _context.Content;
    const std::string_view type = GetProgressionType();
    const Unlock* unlock = GetLockStatusFromSourceId(_display.unlockType, _display.unlockSourceId, content);
    const bool isUnlocked = _owned ? UserDataUtils::IsUnlocked(unlock, _owned, content)
                                   : UserDataUtils::IsUnlocked(unlock, _context.Player, _context.MasteryId);
    // The types must match, because the unlock's minimum is a level on its own scale and means
    // nothing for a value that grows by another. The minimum is returned without the preview
    // offsets: something that unlocks at level 5 shows its value at 5.
    if (!isUnlocked && (_condition || _source.shouldPredictUnlockValue) && unlock->type.view() == type)
      return unlock->minValue;

    const std::int64_t current =
        _owned ? UserDataUtils::GetScalingValue(type, _owned, content)
               : UserDataUtils::GetScalingValue(type, _context.Player, _context.MasteryId);
    return current + GetOffset(_context.Offsets, type);
  }

  std::string_view GetProgressionType() const {
    return _effect ? _effect->progressionType : _condition->progressionType;
  }

  const DisplaySource& _source;
  const AbilityDisplay& _display;
  const AbilityDisplayContext& _context;
  // At most one of _effect and _condition is set, because the source has a single type.
  const Effect* _effect = nullptr;
  const Condition* _condition = nullptr;
  const CharacterSplinteredState* _owned = nullptr;
};

// When a translation is no valid pattern, the plain number is returned.
std::string FormatWithText(std::string_view key, float value, const ILocalizationProvider& localization) {
  return tryFormat(currentCulture(), localization.GetText(key), {value}).value_or(formatValue(value));
}

std::string GetFloatLocalization(float value, const ILocalizationProvider& localization) {
  return FormatWithText("float_number", value, localization);
}

// The pattern receives two arguments, first the current value and then the increase, both already
// formatted as text.
std::string GetComparisonFloatLocalization(const DisplaySource& source, float current, float change,
                                           const ILocalizationProvider& localization) {
  return localization.GetText(source.localizationKey, {GetFloatLocalization(current, localization),
                                                       GetFloatLocalization(change, localization)});
}

// Needs at least one source, since the first one supplies the pattern for the sum. Sources that
// aren't found are left out.
std::string GetSummedDisplayLocalization(const std::vector<const DisplaySource*>& sources,
                                         const AbilityDisplay& display,
                                         const AbilityDisplayContext& context) {
  float total = 0;
  float change = 0;
  for (const DisplaySource* source : sources) {
    const SourceValue value(*source, display, context);
    if (!value.IsFound()) continue;
    total += value.GetCurrent();
    // A source at its highest level adds no change: 10 with an increase of 2 and 5 at its maximum
    // give 15 and 2.
    change += value.GetChangeAtNextLevel().value_or(0);
  }
  return GetComparisonFloatLocalization(*sources.front(), total, change, context.Localization);
}

}  // namespace

void UpdateAbilityDisplayLocalizations(const List<AbilityDisplay>& abilityDisplays,
                                       const AbilityDisplayContext& context,
                                       std::vector<std::string>& localizedDisplays) {
  localizedDisplays.clear();
  for (const AbilityDisplay& display : abilityDisplays)
    localizedDisplays.push_back(GetAbilityDisplayLocalization(display, context));
}

std::string GetAbilityDisplayLocalization(const AbilityDisplay& abilityDisplay,
                                          const AbilityDisplayContext& context) {
  // The map keeps the places in ascending order, which the resize below relies on. Sources with a
  // negative index are left out of the text.
  std::map<std::size_t, std::vector<const DisplaySource*>> sourcesByPlace;
  for (const DisplaySource& source : abilityDisplay.displaySources)
    if (source.index >= 0) sourcesByPlace[static_cast<std::size_t>(source.index)].push_back(&source);

  std::vector<std::string> texts;
  for (const auto& [place, sources] : sourcesByPlace) {
    // Fills gaps with empty texts, so that each text's position equals its index in the pattern.
    // For the indexes 0 and 2, place 1 stays empty; as places ascend, resize doesn't cut off
    // anything.
    texts.resize(place);
    // A source alone at its place can show a tag or a text for the highest level; sources that
    // share one are summed as numbers.
    texts.push_back(sources.size() == 1
                        ? GetSingleDisplayLocalization(*sources.front(), abilityDisplay, context)
                        : GetSummedDisplayLocalization(sources, abilityDisplay, context));
  }
  return context.Localization.GetText(abilityDisplay.localizationKey,
                                      std::vector<FormatArgument>(texts.begin(), texts.end()));
}

std::string GetSingleDisplayLocalization(const DisplaySource& source, const AbilityDisplay& abilityDisplay,
                                         const AbilityDisplayContext& context) {
  const ILocalizationProvider& localization = context.Localization;
  const SourceValue value(source, abilityDisplay, context);
  if (!value.IsFound()) return "";
  // Tags are handled before numbers, because their value is a word that can't be compared between
  // levels.
  if (const auto tag = value.GetTag()) return localization.GetText(format("dinoRoster_Tag_{0}_title", *tag));

  const float current = value.GetCurrent();
  // Without a pattern of its own, the source shows the bare number, even if a next level exists.
  if (isBlank(source.localizationKey)) return GetFloatLocalization(current, localization);
  if (const auto change = value.GetChangeAtNextLevel())
    return GetComparisonFloatLocalization(source, current, *change, localization);
  // Reached only when there is no next level, so the number is shown without an increase, in the
  // special text if there is one.
  if (isBlank(source.maxLevelLocalizationKey)) return GetFloatLocalization(current, localization);
  return FormatWithText(source.maxLevelLocalizationKey, current, localization);
}

}  // namespace Tessarin::RosterUtils
