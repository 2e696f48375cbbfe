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
  // Behind the whole cell. One of them shows.
  Ref<SceneObject> _backgroundStandard, _backgroundRare, _backgroundVIP, _backgroundRareVIP;
  Ref<Material> _standardTextMaterial, _vipTextMaterial;  // Of the amount; may be null.
  Ref<Picture> _amountContainerImage;
  Color _standardBackdropColor, _vipBackdropColor;
  List<Ref<Button>> _allPossibleButtons;  // Each opens the tooltip.
  Ref<SceneObject> _amountContainer;
  Ref<Label> _itemAmountText;
  Ref<Label> _descriptionText;
  // These may be null.
  Ref<SceneObject> _valueIncreasedFXContainer, _valueDecreasedFXContainer;  // Begin anew when switched on.
  Ref<SceneObject> _stackContainer;                                         // A mark that more items follow.
  Ref<NumberChangeEffect> _numberChangeEffect;
};

// How a cell takes a new amount.
struct AmountDisplay {
  bool EnableStackContainer = false;
  // The effects for more and for less. The first amount of a cell never plays them.
  bool ShouldPlaySFX = true;
  bool ShouldPlayVFX = false;  // The number counts to the new amount; CurrentValue keeps the old one.
};

// The cell of an item: its icon, its amount, and the texts of its tooltip. Rewards, prices and currencies are shown
// with it all over the game.
//
//   cell.Initialize(texts);
//   cell.ShowItem(reward.id, reward.type, rewards.IsRewardAGacha(reward), sprites);
//   cell.SetDisplayedValue(reward.amount);
//   cell.OnTooltipToggled.add(this, &RewardList::HandleTooltipToggled);    most call ViewUtils::ShowBasicTooltip
//   …
//   cell.Teardown();                                                       before it goes back to its pool
class ItemAmountWidget : public UXIdSubstringProvider, ItemAmountWidgetFields {
 public:
  Event<ItemAmountWidget&, bool> OnTooltipToggled;  // The cell itself only asks to show the tooltip: true.

  // What the tooltip says, already localised.
  Text TooltipTitleText, TooltipDescriptionText;
  Ref<Sprite> TooltipIconSprite, TooltipIconBackgroundSprite;

  void Initialize(Ref<const ILocalizationProvider> localizationProvider);
  virtual void Teardown();

  // Everything but the amount and the rarity: icon, description and tooltip. Crates have names of their own.
  void ShowItem(const Text& id, const Text& type, bool isCrate, const SpritesContainer& sprites);

  virtual void SetDisplayedValue(int value, const AmountDisplay& display = {});
  virtual void SetDisplayedValue(float value, const AmountDisplay& display = {});
  float GetCurrentValue() const { return _currentValue; }
  void CountUp();  // Shows the amount once more, counted from nothing.

  void SetRarity(bool isRare, bool isVIP);
  static bool IsRare(std::string_view itemId);  // The DNA of creatures is.

  void SetItemAmountLocalizedText(Text text) { _itemAmountText->setText(std::move(text)); }
  const Text& GetItemAmountLocalizedText() const { return _itemAmountText->text(); }
  void SetAmountContainerVisibility(bool isVisible) { _amountContainer->setActive(isVisible); }

  void SetItemSprite(Ref<Sprite> sprite) { _itemImage->setSprite(std::move(sprite)); }
  const Ref<Sprite>& GetItemSprite() const { return _itemImage->sprite(); }
  void SetItemBackgroundSprite(Ref<Sprite> sprite);  // Without a sprite the background is hidden.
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

// The same with the chance to get the item.
class ItemAmountOddsWidget final : public ItemAmountWidget, ItemAmountOddsWidgetFields {
 public:
  void SetOddAmountLocalizedText(Text text) { _oddsAmountText->setText(std::move(text)); }
  const Text& GetOddAmountLocalizedText() const { return _oddsAmountText->text(); }
};

}  // namespace Tessarin
