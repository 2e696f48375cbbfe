/*
 * Finds and shows prices, keeps them in step with the player's balances, and runs the popups'
 * animations. Initialize() has to come first, as it supplies the services. SetLevelBasedData()
 * then stores the price, draws it through the derived SetCosts() and listens to the balances in
 * it. Animations start with a trigger, and the exits of the animator's states report how far they
 * have come. The controller cleans and hides one popup before it shows the next.
 */
#include "View/Roster/RosterPopupWidget.h"

#include "Core/Sound/AudioController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Animation/BaseAnimatorState.h"
#include "View/Roster/CharacterIconWidget.h"
#include "engine/animation/Animator.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::RosterPopupWidget, Tessarin::FTUEWidget,
                               Tessarin::RosterPopupWidgetFields>;
template struct reflect::Class<Tessarin::RosterPopupWidgetController, engine::Component,
                               Tessarin::RosterPopupWidgetControllerFields>;

namespace Tessarin {

// ---- Prices

const GameContent& RosterWidgetServices::GetGameContent() const { return gameDefinitions->GetGameContent(); }

const Cost* RosterWidgetServices::TryGetCost(const CostList& costs, std::string_view currencyGroup) const {
  const List<Currency>& currencies = gameDefinitions->GetCurrencies();
  // Costs are tested in list order, so the first match wins. A cost whose id isn't among the known
  // currencies never matches.
  const Cost* cost = std::ranges::find_if(costs.costs, [&](const Cost& each) {
    const Currency* currency = std::ranges::find(currencies, each.id, &Currency::id);
    return currency != currencies.end() && currency->currencyGroup == currencyGroup;
  });
  return cost == costs.costs.end() ? nullptr : cost;
}

std::string RosterWidgetServices::GetPriceText(const Cost& cost, const Text& notEnoughColor) const {
  std::string amount = localizationProvider->GetText("int_number", {cost.amount});
  return UserDataUtils::CanAfford(cost, *userDataController)
             ? amount
             : InjectCssUtils::InjectCssColor(amount, notEnoughColor);
}

const Cost* RosterWidgetServices::ShowPrice(const CostList& costs, std::string_view currencyGroup,
                                            const Text& notEnoughColor, Label& text, Picture& icon) const {
  const Cost* cost = TryGetCost(costs, currencyGroup);
  if (!cost) return nullptr;
  text.setText(GetPriceText(*cost, notEnoughColor));
  icon.setSprite(spritesContainer->GetCurrencySprite(cost->id));
  return cost;
}

bool RosterPopupWidget::ShowPrice(std::string_view currencyGroup, SceneObject& container, Label& text,
                                  Picture& icon) const {
  const Cost* cost = _services.ShowPrice(_costList, currencyGroup, _notEnoughCurrencyColor, text, icon);
  container.setActive(cost != nullptr);
  // No price in this group counts as payable, so a missing currency doesn't block the upgrade.
  return !cost || UserDataUtils::CanAfford(*cost, *_services.userDataController);
}

void RosterPopupWidget::AddCurrencyListeners() {
  // Only currencies in the price are watched: with a price in coins alone, a change of another
  // balance doesn't redraw anything.
  for (const auto& currency : _services.userDataController->GetWallet().GetAllCurrencies(/*enabled=*/true))
    if (std::ranges::find(_costList.costs, currency->GetId(), &Cost::id) != _costList.costs.end())
      currency->GetBalance().OnForeseenValueUpdated.add(this, [this](const auto&...) {
        if (!_costList.costs.empty()) SetCosts();
      });
}

void RosterPopupWidget::RemoveCurrencyListeners() {
  // Before Initialize() there is no wallet, and no listener can have been added.
  if (!_services.userDataController) return;
  // Goes through all enabled currencies rather than those of the price, so it works whatever the
  // price list holds by now.
  for (const auto& currency : _services.userDataController->GetWallet().GetAllCurrencies(/*enabled=*/true))
    currency->GetBalance().OnForeseenValueUpdated.remove(this);
}

// ---- The level

void RosterPopupWidget::Initialize(const RosterWidgetServices& services) {
  _services = services;
  // This would halt a running animation, so initialize the popup before activating it: onEnabled()
  // starts the opening.
  _animator->setEnabled(false);
}

void RosterPopupWidget::SetLevelBasedData(CostList levelUpCostList, int level) {
  // Data is set again after each step. Without this, a currency found in both the old and the new
  // price would get a second listener.
  RemoveCurrencyListeners();
  _costList = std::move(levelUpCostList);
  _displayedLevel = level;
  SetCosts();
  AddCurrencyListeners();
  SetLevel(level);
}

void RosterPopupWidget::SetLevel(int level) {
  const auto show = [this](const Ref<CharacterSimpleLevelWidget>& widget, int shown) {
    if (!widget) return;
    // At level 1 the previous widget gets 0 and is hidden, while the others show 1 and 2. There is
    // no upper limit here.
    widget->object().setActive(shown > 0);
    widget->SetLevel(shown, *_services.localizationProvider);
  };
  show(_previousLevelWidget, level - 1);
  show(_currentLevelWidget, level);
  show(_nextLevelWidget, level + 1);
}

// ---- Animations

void RosterPopupWidget::onCreated() {
  // A state and its trigger share one name, so one hash both starts an animation and recognizes
  // its state in HandleStateExit().
  _openHash = nameHash(_animatorOpenStateAndTriggerName);
  _levelUpHash = nameHash(_animatorLevelUpStateAndTriggerName);
  _levelUpFastHash = nameHash(_animatorLevelUpFastStateAndTriggerName);
  _finishLevelUpHash = nameHash(_animatorFinishLevelUpStateAndTriggerName);
}

void RosterPopupWidget::onEnabled() {
  RegisterLevelUpEvent();
  // The popup may have been closed in the middle of a step, when the number was larger.
  if (_currentLevelWidget) _currentLevelWidget->transform().setLocalScale({1, 1, 1});
  // Paired with the removal in onDisabled(), so that reopening the popup doesn't add the listeners
  // twice.
  for (BaseAnimatorState* state : _animator->behaviours<BaseAnimatorState>())
    state->OnAnimatorStateExit.add(this, &RosterPopupWidget::HandleStateExit);
  StartAnimation(_openHash, false);
}

void RosterPopupWidget::onDisabled() {
  UnregisterLevelUpEvent();
  if (!_animator) return;  // It goes with the screen.
  for (BaseAnimatorState* state : _animator->behaviours<BaseAnimatorState>())
    state->OnAnimatorStateExit.remove(this);
}

void RosterPopupWidget::LevelUp() {
  AudioController::PostEvent(_levelUpSFX, &object());
  // Read before StartAnimation() resets the animator. An upgrade requested while an earlier one is
  // still playing or finishing gets the fast animation.
  const int current = _animator->current(0).nameHash;
  const bool isRepeated =
      current == _levelUpHash || current == _levelUpFastHash || current == _finishLevelUpHash;
  StartAnimation(isRepeated ? _levelUpFastHash : _levelUpHash, true);
}

void RosterPopupWidget::HandleStateExit(const StateInfo& state) {
  if (state.nameHash == _levelUpHash || state.nameHash == _levelUpFastHash) {
    // _isLevelingUp stays true here, until the finishing state is left as well.
    OnFinishingLevelUpAnimation(_displayedLevel);
  } else if (state.nameHash == _finishLevelUpHash) {
    _isLevelingUp = false;
  } else if (state.nameHash == _openHash && !_isLevelingUp) {
    // Skipped if LevelUp() interrupts the opening: the exit from the opening state would otherwise
    // switch off the animator in the middle of the upgrade.
    HandleOpeningAnimationFinished();
    SetupForAnimation(false);
  }
}

void RosterPopupWidget::StartAnimation(int stateHash, bool isLevelingUp) {
  // Comes before setTrigger(), because the reset inside would erase the new trigger.
  SetupForAnimation(true);
  _isLevelingUp = isLevelingUp;
  _animator->setTrigger(stateHash);
}

void RosterPopupWidget::SetupForAnimation(bool isAnimating) {
  // The reset also disables the animator, so it has to precede the line that enables it.
  if (isAnimating) ResetAnimator();
  _animator->setEnabled(isAnimating);
}

void RosterPopupWidget::ResetAnimator() {
  // A trigger that was set but not yet used would start its state later, on top of the next
  // animation.
  for (const int trigger : {_finishLevelUpHash, _levelUpHash, _levelUpFastHash, _openHash})
    _animator->resetTrigger(trigger);
  _animator->setEnabled(false);
}

void RosterPopupWidget::Clean() {
  ResetAnimator();
  RemoveCurrencyListeners();
}

// ---- The controller

void RosterPopupWidgetController::onCreated() {
  for (const Ref<Button>& button : {_backButton, _areaBackButton})
    button->onClicked.add(this, [this] { OnBackRequested(); });
}

void RosterPopupWidgetController::Show(RosterPopupWidget& widget) {
  // Also runs when the same popup is shown again, which closes it and plays its opening anew.
  Clean();
  _currentRosterPopupWidget = &widget;
  widget.object().setActive(true);
}

void RosterPopupWidgetController::Clean() {
  // Emptied first, so IsRosterPopupWidgetShown() is already false while the popup closes, and a
  // second call does nothing.
  const Ref<RosterPopupWidget> shown = std::exchange(_currentRosterPopupWidget, nullptr);
  if (!shown) return;
  shown->Clean();
  shown->object().setActive(false);
}

}  // namespace Tessarin
