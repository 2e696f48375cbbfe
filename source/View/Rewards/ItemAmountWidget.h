#pragma once
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/reflection/List.h"
#include "framework/Names.h"

namespace engine {
class Button;
}

namespace Tessarin {

class NumberChangeEffect;
class SpritesContainer;

struct ItemAmountWidgetFields {
  Ref<Picture> _itemImage, _itemBackground;
  // Backgrounds of the whole cell. Only one of them is active.
  Ref<SceneObject> _backgroundStandard, _backgroundRare, _backgroundVIP, _backgroundRareVIP;
  Ref<Material> _standardTextMaterial, _vipTextMaterial;  // For the amount; may be null.
  Ref<Picture> _amountContainerImage;
  Color _standardBackdropColor, _vipBackdropColor;
  List<Ref<Button>> _allPossibleButtons;  // Each of them opens the tooltip.
  Ref<SceneObject> _amountContainer;
  Ref<Label> _itemAmountText;
  Ref<Label> _descriptionText;
  // These may be null.
  // Their effects start again whenever they are activated.
  Ref<SceneObject> _valueIncreasedFXContainer, _valueDecreasedFXContainer;
  Ref<SceneObject> _stackContainer;  // A mark for more items.
  Ref<NumberChangeEffect> _numberChangeEffect;
};

// How a cell changes to a new amount.
struct AmountDisplay {
  bool EnableStackContainer = false;
  // Plays the effects for a higher or a lower amount, but never for the first amount of a cell.
  bool ShouldPlaySFX = true;
  // Whether the number counts to the new amount. CurrentValue keeps the old one meanwhile.
  bool ShouldPlayVFX = false;
};

// The cell of an item: its icon, its amount, and the texts of its tooltip. Most screens show rewards, prices
// and currencies with it.
//
//   cell.Initialize(texts);
//   cell.ShowItem(reward.id, reward.type, rewards.IsRewardAGacha(reward), sprites);
//   cell.SetDisplayedValue(reward.amount);
//   cell.OnTooltipToggled.add(this, &RewardList::HandleTooltipToggled);    // See ViewUtils::ShowBasicTooltip().
//   …
//   cell.Teardown();                                                       // Before it returns to its pool.
class ItemAmountWidget : public UXIdSubstringProvider, ItemAmountWidgetFields {
 public:
  // The cell itself raises it only with `true`, to have the tooltip shown.
  Event<ItemAmountWidget&, bool> OnTooltipToggled;

  // The texts of the tooltip, already localised.
  Text TooltipTitleText, TooltipDescriptionText;
  Ref<Sprite> TooltipIconSprite, TooltipIconBackgroundSprite;

  void Initialize(Ref<const ILocalizationProvider> localizationProvider);
  virtual void Teardown();

  // Sets the icon, the description and the tooltip, but not the amount and the rarity. Crates have their own
  // names.
  void ShowItem(const Text& id, const Text& type, bool isCrate, const SpritesContainer& sprites);

  virtual void SetDisplayedValue(int value, const AmountDisplay& display = {});
  virtual void SetDisplayedValue(float value, const AmountDisplay& display = {});
  float GetCurrentValue() const { return _currentValue; }
  void CountUp();  // Shows the same amount again, counting up from 0.

  void SetRarity(bool isRare, bool isVIP);
  static bool IsRare(std::string_view itemId);  // Returns whether the item is a creature's DNA.

  void SetItemAmountLocalizedText(Text text) { _itemAmountText->setText(std::move(text)); }
  const Text& GetItemAmountLocalizedText() const { return _itemAmountText->text(); }
  void SetAmountContainerVisibility(bool isVisible) { _amountContainer->setActive(isVisible); }

  void SetItemSprite(Ref<Sprite> sprite) { _itemImage->setSprite(std::move(sprite)); }
  const Ref<Sprite>& GetItemSprite() const { return _itemImage->sprite(); }
  void SetItemBackgroundSprite(Ref<Sprite> sprite);  // Hides the background without a sprite.
  const Ref<Sprite>& GetItemBackgroundSprite() const { return _itemBackground->sprite(); }
  void SetItemSpriteVisibility(bool isVisible);

  void SetDescriptionText(Text text) { _descriptionText->setText(std::move(text)); }
  void SetActiveOnDescriptionText(bool isActive) { _descriptionText->object().setActive(isActive); }

  std::optional<Text> TryGetUXIdSubstring() const override { return std::nullopt; }

 protected:
  const Ref<const ILocalizationProvider>& GetLocalizationProvider() const { return _localizationProvider; }

 private:
  void SetCurrentValue(float value, const AmountDisplay& display);
  void TriggerValueChangedFXs(float newValue) const;

  Ref<const ILocalizationProvider> _localizationProvider;
  float _currentValue = 0;
  bool _isItemAmountInitialized = false;
};

struct ItemAmountOddsWidgetFields {
  Ref<Label> _oddsAmountText;
};

// A cell that also shows the chance to get the item.
class ItemAmountOddsWidget final : public ItemAmountWidget, ItemAmountOddsWidgetFields {
 public:
  void SetOddAmountLocalizedText(Text text) { _oddsAmountText->setText(std::move(text)); }
  const Text& GetOddAmountLocalizedText() const { return _oddsAmountText->text(); }
};

}  // namespace Tessarin
