#pragma once
#include "GameData/Rewards.h"
#include "engine/assets/Sprite.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Aldoran::Vantor::Wallet {
class VantorWallet;
}

namespace Tessarin {

class RewardCollectionWidget;
class RewardController;
class SpritesContainer;

// The contents of a tooltip. Absent parts are left out. Texts are already localised.
struct TooltipContent {
  Text Description;
  Text Title;
  Ref<Sprite> IconSprite;
  Ref<Sprite> IconBackgroundSprite;
  Ref<Sprite> ButtonIconSprite;
  bool UseButton = false;
  std::function<void()> ButtonAction;
  List<Reward> Rewards;
};

// The services that the rewards in a tooltip need.
struct TooltipServices {
  Ref<ILocalizationProvider> localizationProvider;
  Ref<SpritesContainer> spritesContainer;
  Ref<Aldoran::Vantor::Wallet::VantorWallet> vantorWallet;
  Ref<RewardController> rewardController;
};

struct TooltipWidgetFields {
  Ref<Label> _titleText, _descriptionText;
  Ref<Picture> _iconImage, _iconBackgroundImage;
  Ref<Button> _button;
  Ref<Picture> _buttonIconImage;
  Ref<RewardCollectionWidget> _rewardCollectionWidget;
  Ref<SceneObject> _overlay;  // Covers the screen behind the bubble.
  Ref<Button> _overlayButton;
};

// One of the tooltip's bubbles. A tap on its button or outside the bubble hides it.
class TooltipWidget : public Component, TooltipWidgetFields {
 public:
  Event<bool> OnTooltipToggled;
  Event<> OnButtonClicked;  // Raised after the content's action.

  void Initialize(const TooltipServices& services);
  void Show(const TooltipContent& content);
  void Hide();

 private:
  void HandleOverlayClicked();
  void HandleButtonClicked();
  void StopListening();

  std::function<void()> _buttonAction;
};

}  // namespace Tessarin
