/*
 * Fills the cell of an item and changes its amount, with or without effects. Initialize() comes
 * first, because ShowItem() and CountUp() use its localization provider. Both overloads of
 * SetDisplayedValue() write the text themselves unless the number is to count, and then meet in
 * SetCurrentValue(). That method compares the new amount with _currentValue to choose an effect,
 * and starts the counting.
 */
#include "View/Rewards/ItemAmountWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Utilities/Constants/Rewards.h"
#include "View/Widgets/NumberChangeEffect.h"
#include "engine/canvas/Button.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::ItemAmountWidget, engine::Component,
                               Tessarin::ItemAmountWidgetFields>;
template struct reflect::Class<Tessarin::ItemAmountOddsWidget, Tessarin::ItemAmountWidget,
                               Tessarin::ItemAmountOddsWidgetFields>;

namespace Tessarin {
namespace {

void RestartEffect(const Ref<SceneObject>& container) {
  if (!container) return;
  // An effect left active by the last change has to be switched off first, or activating it would
  // change nothing.
  container->setActive(false);
  container->setActive(true);
}

}  // namespace

void ItemAmountWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider) {
  _localizationProvider = std::move(localizationProvider);
  if (_valueIncreasedFXContainer) _valueIncreasedFXContainer->setActive(false);
  if (_valueDecreasedFXContainer) _valueDecreasedFXContainer->setActive(false);
  // Keeps a repeated Initialize() from adding a second listener, which would raise
  // OnTooltipToggled twice for a click. The qualified call isn't virtual, so it skips the
  // overrides of derived cells.
  ItemAmountWidget::Teardown();
  for (const Ref<Button>& button : _allPossibleButtons)
    button->onClicked.add(this, [this] { OnTooltipToggled(*this, true); });
}

void ItemAmountWidget::Teardown() {
  for (const Ref<Button>& button : _allPossibleButtons) button->onClicked.remove(this);
}

void ItemAmountWidget::ShowItem(const Text& id, const Text& type, bool isCrate,
                                const SpritesContainer& sprites) {
  TooltipIconSprite = sprites.GetCurrencySprite(id);
  TooltipIconBackgroundSprite = sprites.GetCurrencyBackgroundSprite(id);
  SetItemSprite(TooltipIconSprite);
  SetItemBackgroundSprite(TooltipIconBackgroundSprite);
  TooltipTitleText = _localizationProvider->GetText(format("RewardType_{0}", type));
  // The same text serves as the tooltip and as the cell's own description. For the id "X", the key
  // is "Offer_X_Singular_name" for a crate and "X_desc" otherwise.
  TooltipDescriptionText =
      _localizationProvider->GetText(format(isCrate ? "Offer_{0}_Singular_name" : "{0}_desc", id));
  SetDescriptionText(TooltipDescriptionText);
}

void ItemAmountWidget::SetDisplayedValue(int value, const AmountDisplay& display) {
  // If the number is to count, its text is left to the effect. Without a provider the text stays
  // as it is, but the call still goes on to SetCurrentValue().
  if (_localizationProvider && !display.ShouldPlayVFX)
    SetItemAmountLocalizedText(_localizationProvider->GetInt(value));
  SetCurrentValue(static_cast<float>(value), display);
}

void ItemAmountWidget::SetDisplayedValue(float value, const AmountDisplay& display) {
  if (_localizationProvider && !display.ShouldPlayVFX)
    SetItemAmountLocalizedText(_localizationProvider->GetFloat(value));
  SetCurrentValue(value, display);
}

void ItemAmountWidget::SetCurrentValue(float value, const AmountDisplay& display) {
  // Has to come before _currentValue changes. Going from 100 to 150 restarts the effect for an
  // increase, going back restarts the one for a decrease, and an equal amount restarts neither.
  if (_isItemAmountInitialized && display.ShouldPlaySFX) TriggerValueChangedFXs(value);
  if (display.ShouldPlayVFX) {
    _numberChangeEffect->Initialize(_localizationProvider, _currentValue, value);
    _numberChangeEffect->object().setActive(true);
  } else {
    _currentValue = value;
  }
  _isItemAmountInitialized = true;
  if (_stackContainer) _stackContainer->setActive(display.EnableStackContainer);
}

void ItemAmountWidget::CountUp() {
  if (!_numberChangeEffect) return;
  SetItemAmountLocalizedText(
      _localizationProvider->GetInt(0));  // The effect begins only with the next frame.
  // For an amount of 250 it counts from 0 to 250. _currentValue isn't touched, so the next change
  // is still compared with 250.
  _numberChangeEffect->Initialize(_localizationProvider, 0, _currentValue);
  _numberChangeEffect->object().setActive(true);
}

void ItemAmountWidget::TriggerValueChangedFXs(float newValue) const {
  if (newValue > _currentValue) RestartEffect(_valueIncreasedFXContainer);
  if (newValue < _currentValue) RestartEffect(_valueDecreasedFXContainer);
}

// The four conditions exclude each other and cover every case: a rare VIP item activates only
// _backgroundRareVIP. The colour and material of the amount depend on isVIP alone.
void ItemAmountWidget::SetRarity(bool isRare, bool isVIP) {
  _backgroundStandard->setActive(!isRare && !isVIP);
  _backgroundRare->setActive(isRare && !isVIP);
  _backgroundVIP->setActive(!isRare && isVIP);
  _backgroundRareVIP->setActive(isRare && isVIP);
  _amountContainerImage->setColor(isVIP ? _vipBackdropColor : _standardBackdropColor);
  _itemAmountText->setMaterial(isVIP ? _vipTextMaterial : _standardTextMaterial);
}

bool ItemAmountWidget::IsRare(std::string_view itemId) {
  // Matches the constant anywhere in the id, not just at its start or end, and respects upper and
  // lower case.
  return itemId.find(Constants::Currencies::kDNA) != std::string_view::npos;
}

void ItemAmountWidget::SetItemBackgroundSprite(Ref<Sprite> sprite) {
  _itemBackground->object().setActive(static_cast<bool>(sprite));
  _itemBackground->setSprite(std::move(sprite));
}

void ItemAmountWidget::SetItemSpriteVisibility(bool isVisible) {
  _itemImage->object().setActive(isVisible);
  // Showing the icon again must not bring back a background that has no sprite.
  _itemBackground->object().setActive(isVisible && _itemBackground->sprite());
}

}  // namespace Tessarin
