#pragma once
#include "Data/Player/DailyObjectiveDataController.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Canvas;
}  // namespace engine

namespace Tessarin {

class SpritesContainer;
class TooltipControllerBehaviour;

// What is marked with (o) may be null.
struct ItemAmountClickableWidgetFields {
  Ref<Picture> _itemImage, _itemBackgroundImage;
  Ref<Label> _itemAmountText;
  Ref<SceneObject> _claimableBackground, _claimedBackground;  // (o)
  Ref<Picture> _claimedIcon;  // (o) A tick. Without it, only the backgrounds follow the objective's state.
  Ref<SceneObject> _hideOnClaimableObject;  // (o)
  List<Ref<SceneObject>> _hideOnClaimedObjects;
  Ref<SceneObject> _clickableContainer, _claimableBadge;  // (o)
  Ref<Canvas> _widgetCanvas;                              // (o)
  Ref<Button> _claimButton;
  Ref<SceneObject> _stackContainer;          // (o) A mark for further rewards.
  Ref<Picture> _stackImage, _stackPlusSign;  // (o) Its parts.
  Ref<Button> _tooltipButton;                // (o)
  Ref<Picture> _tooltipButtonImage;          // (o)
};

// The cell of a daily objective's rewards, which a click claims once the objective is completed. It shows the first
// reward. Lists of rewards use it for crates too, and then set only its icon and its amount.
class ItemAmountClickableWidget final : public Component, ItemAmountClickableWidgetFields {
 public:
  // The claimable cell was clicked. The object is that of its claim button.
  Event<const std::shared_ptr<DailyObjectiveProgress>&, SceneObject&> OnItemClicked;
  Event<> OnShownAgain;  // It was switched on after its set-up; its tracker fills its cells anew then.

  void Initialize(std::shared_ptr<DailyObjectiveProgress> progress,
                  Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer,
                  Ref<TooltipControllerBehaviour> tooltipController, List<Reward> rewards);
  void EnableStackContainer(bool enable);  // The mark itself shows in any case, its parts only when they may.

  void SetItemAmountLocalizedText(Text text) { _itemAmountText->setText(std::move(text)); }
  const Text& GetItemAmountLocalizedText() const { return _itemAmountText->text(); }
  void SetItemSprite(Ref<Sprite> sprite) { _itemImage->setSprite(std::move(sprite)); }
  const Ref<Sprite>& GetItemSprite() const { return _itemImage->sprite(); }
  void SetItemBackgroundSprite(Ref<Sprite> sprite);  // Hidden without a sprite, and on a claimed cell.

 protected:
  void onCreated() override;
  void onEnabled() override;

 private:
  void ShowState();
  void SetupRewardDisplay(List<Reward> rewards);
  void EnableTooltip();

  std::shared_ptr<DailyObjectiveProgress> _progress;
  Ref<const ILocalizationProvider> _localizationProvider;
  Ref<const SpritesContainer> _spritesContainer;
  Ref<TooltipControllerBehaviour> _tooltipController;
  List<Reward> _rewards;
  bool _isClaimable = false, _isClaimed = false, _isSetUp = false;
};

}  // namespace Tessarin
