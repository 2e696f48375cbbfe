/*
 * Shows what a character's next level or rank costs and improves, and passes on the player's
 * request for it. SetData() stores the character and its state, hands the costs and level to
 * SetLevelBasedData(), then works out the formula offsets and writes the attributes from them.
 * SetCosts() shows both prices and picks the button that fits them. The buttons lead to
 * InvokeLevelUpRequested(), which raises OnLevelUpRequested with the stored data.
 */
#include "View/Roster/LevelUpRosterWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/PowerRatingUtils.h"
#include "Data/Rules/RosterUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Constants/Characters.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Roster/DinoProgressBarWidget.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::LevelUpRosterWidget, Tessarin::RosterPopupWidget,
                               Tessarin::LevelUpRosterWidgetFields>;

namespace Tessarin {

void LevelUpRosterWidget::Initialize(const RosterWidgetServices& services) {
  RosterPopupWidget::Initialize(services);
  if (_progressBarWidget)
    _progressBarWidget->Setup(services.userDataController, services.spritesContainer,
                              services.localizationProvider, services.gameDefinitions->GetCurrencies());
}

void LevelUpRosterWidget::SetData(const Character& definition, const CharacterSplinteredState& state,
                                  CostList costs, int level) {
  // The rank is the state's own, so the current rank offset comes out as 0 and the preview adds
  // one level.
  SetData(definition, state, std::move(costs), level, state.data.rank, /*incrementLevel=*/true);
}

void LevelUpRosterWidget::SetData(const Character& definition, const CharacterSplinteredState& state,
                                  CostList costs, int level, int rank, bool incrementLevel) {
  // Keeps just the address, so the definition has to outlive its use here; the state is copied.
  _characterDefinition = &definition;
  _splinteredState = state;
  SetLevelBasedData(std::move(costs), level);
  // UpdateOffset() measures from _splinteredState, and UpdateAttributeText() reads the offsets,
  // which fixes the order of these steps.
  UpdateOffset(level, rank, incrementLevel);
  UpdateAttributeText();
}

// ---- The request

void LevelUpRosterWidget::RegisterLevelUpEvent() {
  // The buttons share one handler, so a request can also come from the button for an unaffordable
  // price or a reached cap. The event doesn't tell its listeners which button was pressed.
  for (const Ref<Button>& button :
       {_affordableLevelUpButton, _unaffordableLevelUpButton, _levelCapReachedLevelUpButton})
    if (button) button->onClicked.add(this, &LevelUpRosterWidget::InvokeLevelUpRequested);
}

void LevelUpRosterWidget::UnregisterLevelUpEvent() {
  for (const Ref<Button>& button :
       {_affordableLevelUpButton, _unaffordableLevelUpButton, _levelCapReachedLevelUpButton})
    if (button) button->onClicked.remove(this);
}

void LevelUpRosterWidget::InvokeLevelUpRequested() {
  if (!_characterDefinition || !_splinteredState) return;
  // Copies: the answer to the request fills this popup anew.
  const CharacterSplinteredState state = *_splinteredState;
  const CostList costs = _costList;
  OnLevelUpRequested(*_characterDefinition, state, costs);
}

// ---- The price

std::string_view LevelUpRosterWidget::GetSecondCurrencyGroup() const {
  return Constants::Currencies::kExperience;
}

void LevelUpRosterWidget::SetCosts() {
  const bool hasCoins = ShowPrice(Constants::Currencies::kBasicCurrency, *_currencyContainer,
                                  *_currencyValueText, *_currencyImage);
  // ShowSecondCurrency() stands on the left because it also draws the second price. Behind
  // hasCoins it would be skipped when coins are lacking, and the old price would stay on the
  // screen.
  const bool isAffordable = ShowSecondCurrency() && hasCoins;
  // The cap counts only when it is to be checked and both the character and its state are set. It
  // takes precedence over the price: at the cap, both price buttons are hidden, whatever the
  // player can afford.
  const bool isAtCap = _shouldCheckLevelCap && _characterDefinition && _splinteredState &&
                       UserDataUtils::IsAtCurrentMaxLevel(*_characterDefinition, *_splinteredState,
                                                          _services.GetGameContent());
  _affordableLevelUpButton->object().setActive(!isAtCap && isAffordable);
  _unaffordableLevelUpButton->object().setActive(!isAtCap && !isAffordable);
  if (_levelCapReachedLevelUpButton) _levelCapReachedLevelUpButton->object().setActive(isAtCap);
}

bool LevelUpRosterWidget::ShowSecondCurrency() {
  // Without a second price both of its displays are hidden; with one, _useProgressBar chooses
  // between the bar and the plain numbers.
  const Cost* cost = _services.TryGetCost(_costList, GetSecondCurrencyGroup());
  if (_xpContainer) _xpContainer->setActive(cost && !_useProgressBar);
  if (_progressBarWidget) _progressBarWidget->object().setActive(cost && _useProgressBar);
  if (!cost) {
    LogSecondCurrencyError();
    // With no second price, the coins alone decide whether the request is affordable.
    return true;
  }
  const bool isAffordable = UserDataUtils::CanAfford(*cost, *_services.userDataController);
  if (_useProgressBar)
    _progressBarWidget->SetData(_costList, GetSecondCurrencyGroup());
  else
    ShowXpNumbers(*cost);
  return isAffordable;
}

void LevelUpRosterWidget::ShowXpNumbers(const Cost& cost) const {
  const SpritesContainer& sprites = *_services.spritesContainer;
  const int owned = UserDataUtils::GetForeseenBalance(_services.userDataController->GetWallet(), cost.id);
  _currentXpText->setText(_services.localizationProvider->GetText(
      "generic_UpgradeItemsOwned_desc",
      {InjectCssUtils::InjectCssText(_services.localizationProvider->GetInt(owned),
                                     _currentCurrencyCssText)}));
  _requiredXpText->setText(_services.GetPriceText(cost, _notEnoughCurrencyColor));
  _xpImage->setSprite(sprites.GetCurrencySprite(cost.id));
  const Ref<Sprite> background = sprites.GetCurrencyBackgroundSprite(cost.id);
  ShowOrHide(*_xpBackgroundImage, background);
}

// ---- What the new level improves

void LevelUpRosterWidget::UpdateOffset(int level, int rank, bool incrementLevel) {
  // The offsets are differences from the stored state. With a stored level of 10 and rank of 2, a
  // call with level 12 and rank 2 gives current offsets of 2 and 0. The next ones are 3 and 0 with
  // incrementLevel, or 2 and 1 without it.
  const int levelsAbove = level - _splinteredState->data.level;
  const int ranksAbove = rank - _splinteredState->data.rank;
  _currentLevelOffset = {{Constants::UnlockType::kLevel, levelsAbove},
                         {Constants::UnlockType::kRank, ranksAbove}};
  _nextLevelOffset = {{Constants::UnlockType::kLevel, levelsAbove + (incrementLevel ? 1 : 0)},
                      {Constants::UnlockType::kRank, ranksAbove + (incrementLevel ? 0 : 1)}};
}

void LevelUpRosterWidget::UpdateAttributeText() const {
  const ILocalizationProvider& texts = *_services.localizationProvider;
  const GameContent& content = _services.GetGameContent();
  const UserDataController& player = *_services.userDataController;
  const Character& character = *_characterDefinition;
  const CharacterSplinteredState* state = &*_splinteredState;
  const auto show = [&](const Ref<Label>& label, const auto& getValue) {
    const int current = getValue(&_currentLevelOffset);
    // The increase is the difference between two full results, so 100 now and 108 next are shown
    // as 100 and 8. A difference below 1 shows the current value alone.
    const int increase = getValue(&_nextLevelOffset) - current;
    label->setText(increase < 1
                       ? texts.GetInt(current)
                       : texts.GetText("abilitiesDisplay_progressiveDefault_Positive", {current, increase}));
  };
  show(_powerIncreaseText, [&](const FormulaOffsets* offsets) {
    return PowerRatingUtils::GetPowerRating(content, state, &character, player, offsets);
  });
  show(_healthIncreaseText, [&](const FormulaOffsets* offsets) {
    return RosterUtils::GetCharacterMaxHealth(character, content, player, offsets, state);
  });
  show(_attackIncreaseText, [&](const FormulaOffsets* offsets) {
    return RosterUtils::GetCharacterAttack(character, content, player, offsets, state);
  });
}

}  // namespace Tessarin
