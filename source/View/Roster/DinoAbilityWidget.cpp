/*
 * Draws a single ability in two forms, as a card with lines of effects and as an icon with a
 * tooltip, and provides the group that holds cards of passive abilities. Each widget takes its
 * services in Initialize, which must run before it shows anything. A card remembers its ability
 * and character in Setup, so UpdateWidgetState can redraw it for other predicted numbers. An icon
 * is set in one step by SetMetaAbility, which also prepares the text that ShowTooltip shows later.
 * Both get their texts from the same routine in RosterUtils, with the upper bounds from
 * GetHighestLevels.
 */
#include "View/Roster/DinoAbilityWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/AbilityDescriptions.h"
#include "Data/Rules/RosterUtils.h"
#include "Data/Rules/UnlockConditions.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Pooling/GameObjectPoolerComponent.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/scene/Callable.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::DinoAbilityWidget, engine::Component,
                               Tessarin::DinoAbilityWidgetFields>;
template struct reflect::Class<Tessarin::PassiveDinoAbilityGroupWidget, engine::Component,
                               Tessarin::PassiveDinoAbilityGroupWidgetFields>;
template struct reflect::Class<Tessarin::RosterAbilityIconWidget, engine::Component,
                               Tessarin::RosterAbilityIconWidgetFields>;
// Instantiates the template for the method that templates bind to, so its code exists without a
// direct C++ call.
template struct engine::Callable<&Tessarin::RosterAbilityIconWidget::ShowTooltip>;

namespace Tessarin {

namespace {

// The highest levels by which the abilities of a character grow.
FormulaOffsets GetHighestLevels(const Character& character, const GameContent& content) {
  // A maximum rank of 0 is raised to 1, in line with the cards, which never show a rank below 1.
  // Mastery gets the largest 32-bit integer, a bound that no 32-bit value can exceed.
  return {{Constants::UnlockType::kLevel, UserDataUtils::GetMaxLevel(character, content)},
          {Constants::UnlockType::kRank, std::max(UserDataUtils::GetMaxRank(character, content), 1)},
          {Constants::UnlockType::kMastery, std::numeric_limits<std::int32_t>::max()}};
}

}  // namespace

// ---- The card of an ability

void DinoAbilityWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                   Ref<const SpritesContainer> spritesContainer,
                                   Ref<const GameDefinitions> gameDefinitions,
                                   Ref<const UserDataController> userDataController,
                                   FactionTag missionFactionTag) {
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
  _gameDefinitions = std::move(gameDefinitions);
  _userDataController = std::move(userDataController);
  _missionFactionTag = missionFactionTag;
}

// Keeps pointers to the ability and the character, so both must outlive their use by the card. The
// state is only passed through and not stored.
void DinoAbilityWidget::Setup(const MetaAbility* ability, const CharacterSplinteredState* state,
                              const Character& character, int predictedDinoLevel, int predictedDinoRank) {
  _metaAbility = ability;
  _character = &character;
  UpdateWidgetState(state, predictedDinoLevel, predictedDinoRank);
}

// Needs an earlier Setup, because GetLines dereferences the character. Without an ability it
// leaves the icon and both texts alone and updates only the lines.
void DinoAbilityWidget::UpdateWidgetState(const CharacterSplinteredState* state, int predictedDinoLevel,
                                          int predictedDinoRank) {
  if (_metaAbility) {
    _typeText->setText(_localizationProvider->GetText(format("ability_{0}", _metaAbility->type)));
    _nameText->setText(_localizationProvider->GetText(_metaAbility->localizationKey));
    _iconImage->setSprite(_spritesContainer->GetSprite(_metaAbility->iconId));
  }
  // The panel passes -1 for a creature that isn't owned, which becomes 1 here, so the card
  // describes it at level 1 and rank 1.
  _displayedEffects.Show(GetLines(state, std::max(predictedDinoLevel, 1), std::max(predictedDinoRank, 1)),
                         *_effectPool, *_effectParentTransform);
}

std::vector<std::string> DinoAbilityWidget::GetLines(const CharacterSplinteredState* state, int level,
                                                     int rank) const {
  const ILocalizationProvider& texts = *_localizationProvider;
  const GameContent& content = _gameDefinitions->GetGameContent();
  // Comes before the check for an ability, so a card in this mode shows the attack even without
  // one. The mission's faction matters only here.
  if (_showAttackOnly) {
    const int attack = RosterUtils::GetCharacterAttack(*_character, content, *_userDataController, nullptr,
                                                       state, _missionFactionTag);
    return {texts.GetText("stats_combined_Power", {attack, texts.GetText("attribute_short_Attack")})};
  }
  std::vector<std::string> lines;
  if (!_metaAbility) return lines;
  // The offsets are differences from the present state, not absolute numbers. A creature at level
  // 10 and rank 2, predicted at 12 and 3, gives 2 and 1. Without a state the base is 0, so level 1
  // gives an offset of 1. If the prediction equals the present state, both are 0.
  const FormulaOffsets offsets{{Constants::UnlockType::kLevel, level - (state ? state->data.level : 0)},
                               {Constants::UnlockType::kRank, rank - (state ? state->data.rank : 0)}};
  const FormulaOffsets highest = GetHighestLevels(*_character, content);
  // The context holds plain pointers to offsets and highest, so both are named locals that live
  // until the call has returned.
  RosterUtils::UpdateAbilityDisplayLocalizations(_metaAbility->abilityDisplays,
                                                 {.Localization = texts,
                                                  .Player = *_userDataController,
                                                  .Content = content,
                                                  .Character = _character,
                                                  .MasteryId = _character->master,
                                                  .Offsets = &offsets,
                                                  .MaxProgressionValues = &highest},
                                                 lines);
  return lines;
}

// ---- The group of passive abilities

void PassiveDinoAbilityGroupWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                               int rankRequirement) {
  _localizationProvider = std::move(localizationProvider);
  _rankRequirement = rankRequirement;
}

// The overlay and the canvas group switch together. The number is written only when locking, so
// Initialize must have set the provider and the rank by then.
void PassiveDinoAbilityGroupWidget::SetLocked(bool locked) {
  _lockedOverlay->setActive(locked);
  _lockedCanvasGroup->setEnabled(locked);
  if (locked) _rankText->setText(_localizationProvider->GetInt(_rankRequirement));
}

// ---- The icon of an ability

namespace {

// Lets a template leave out parts of the icon, so callers needn't check each one.
void ShowPart(const Ref<SceneObject>& part, bool isShown) {
  if (part) part->setActive(isShown);
}

// The required value itself is enough: a condition of rank 3 locks at rank 2 and no longer at rank
// 3. No condition, or one with a blank type, never locks. Any type other than level and rank
// counts as locked, because nothing passed in could show that it is met.
bool IsLocked(const Unlock* condition, int level, int rank) {
  if (!condition || isBlank(condition->type)) return false;
  if (condition->type == Constants::UnlockType::kLevel) return condition->minValue > level;
  if (condition->type == Constants::UnlockType::kRank) return condition->minValue > rank;
  return true;
}

}  // namespace

// Here userDataController comes before gameDefinitions, the reverse of the order in
// DinoAbilityWidget::Initialize.
void RosterAbilityIconWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                         Ref<const SpritesContainer> spritesContainer,
                                         Ref<const UserDataController> userDataController,
                                         Ref<const GameDefinitions> gameDefinitions,
                                         Ref<TooltipControllerBehaviour> tooltipController) {
  _localizationProvider = std::move(localizationProvider);
  _spritesContainer = std::move(spritesContainer);
  _userDataController = std::move(userDataController);
  _gameDefinitions = std::move(gameDefinitions);
  _tooltipController = std::move(tooltipController);
}

void RosterAbilityIconWidget::SetMetaAbility(const MetaAbility& ability, const Character& character,
                                             int characterLevel, int characterRank, bool shouldForceLock) {
  const Unlock* condition = GetLockStatusFromSourceId(ability.unlockType, ability.unlockSourceId,
                                                      _gameDefinitions->GetGameContent());
  // The force flag covers creatures that aren't owned, whose abilities without a condition would
  // otherwise appear unlocked.
  const bool isLocked = shouldForceLock || IsLocked(condition, characterLevel, characterRank);
  _iconImage->setSprite(_spritesContainer->GetSprite(ability.iconId));
  ShowPart(_lockedParentGameObject, isLocked);
  ShowPart(_unlockedParentGameObject, !isLocked);
  // The condition is passed on even if it is null or already met, so the required number doesn't
  // depend on whether the icon is locked.
  ShowUnlockCondition(condition);
  ShowPercentage(ability, character);
}

void RosterAbilityIconWidget::ShowUnlockCondition(const Unlock* condition) {
  // At most one of the two flags is true, and either implies that the condition isn't null.
  const bool needsLevel = condition && condition->type == Constants::UnlockType::kLevel;
  const bool needsRank = condition && condition->type == Constants::UnlockType::kRank;
  ShowPart(_unlockLevelParentGameObject, needsLevel);
  ShowPart(_unlockRankParentGameObject, needsRank);
  // Falls back to the rank label when neither flag is set, which is harmless because the next line
  // checks the flags before it reads the condition.
  const Ref<Label>& text = needsLevel ? _unlockLevelText : _unlockRankText;
  if ((needsLevel || needsRank) && text) text->setText(_localizationProvider->GetInt(condition->minValue));
}

void RosterAbilityIconWidget::ShowPercentage(const MetaAbility& ability, const Character& character) {
  const GameContent& content = _gameDefinitions->GetGameContent();
  const FormulaOffsets highest = GetHighestLevels(character, content);
  const AbilityDisplayContext context{.Localization = *_localizationProvider,
                                      .Player = *_userDataController,
                                      .Content = content,
                                      .Character = &character,
                                      .MaxProgressionValues = &highest};
  std::vector<std::string> lines;
  // The description is made before the early return below, so the tooltip gets its text even if
  // the template has no place for a percentage.
  RosterUtils::UpdateAbilityDisplayLocalizations(ability.abilityDisplays, context, lines);
  _description = lines.empty() ? "" : lines.front();

  if (ability.abilityDisplays.empty() || !_percentageParentGameObject || !_percentageText) return;
  const AbilityDisplay& display = ability.abilityDisplays.front();
  // Of the first display, the first source marked for the icon supplies the number. If none is
  // marked, the search returns the end and the percentage is hidden.
  const DisplaySource* source =
      std::ranges::find_if(display.displaySources, &DisplaySource::shouldShowOnIcon);
  _percentageParentGameObject->setActive(source != display.displaySources.end());
  if (source != display.displaySources.end())
    _percentageText->setText(_localizationProvider->GetText(
        "abilitiesDisplay_single_progressivePercent_Neutral",
        {RosterUtils::GetSingleDisplayLocalization(*source, display, context)}));
}

// Shows the description from the latest SetMetaAbility, without a title.
void RosterAbilityIconWidget::ShowTooltip() {
  _tooltipController->ShowTooltip(&transform(), {.Description = _description});
}

}  // namespace Tessarin
