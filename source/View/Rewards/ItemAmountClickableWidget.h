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

// Members marked with (o) may be null.
struct ItemAmountClickableWidgetFields {
  Ref<Picture> _itemImage, _itemBackgroundImage;
  Ref<Label> _itemAmountText;
  Ref<SceneObject> _claimableBackground, _claimedBackground;  // (o)
  Ref<Picture> _claimedIcon;  // (o) A tick. Without it, only the backgrounds show the objective's state.
  Ref<SceneObject> _hideOnClaimableObject;  // (o)
  List<Ref<SceneObject>> _hideOnClaimedObjects;
  Ref<SceneObject> _clickableContainer, _claimableBadge;  // (o)
  Ref<Canvas> _widgetCanvas;                              // (o)
  Ref<Button> _claimButton;
  Ref<SceneObject> _stackContainer;          // (o) A mark for more rewards.
  Ref<Picture> _stackImage, _stackPlusSign;  // (o) Parts of the mark.
  Ref<Button> _tooltipButton;                // (o)
  Ref<Picture> _tooltipButtonImage;          // (o)
};

// The cell with the reward of a daily objective. A click claims it once the objective is completed. If there
// are several rewards, it shows the first one. Lists of rewards also use this cell for crates, and set only
// its icon and amount.
class ItemAmountClickableWidget final : public Component, ItemAmountClickableWidgetFields {
 public:
  // Raised for a click on a reward that can be claimed. Passes the object of the claim button.
  Event<const std::shared_ptr<DailyObjectiveProgress>&, SceneObject&> OnItemClicked;
  // Raised when the cell is activated again after Initialize(). The tracker then updates its cells.
  Event<> OnShownAgain;

  void Initialize(std::shared_ptr<DailyObjectiveProgress> progress,
                  Ref<const ILocalizationProvider> localizationProvider,
                  Ref<const SpritesContainer> spritesContainer,
                  Ref<TooltipControllerBehaviour> tooltipController, List<Reward> rewards);
  // Hides or shows the parts of the mark. The container itself is always active.
  void EnableStackContainer(bool enable);

  void SetItemAmountLocalizedText(Text text) { _itemAmountText->setText(std::move(text)); }
  const Text& GetItemAmountLocalizedText() const { return _itemAmountText->text(); }
  void SetItemSprite(Ref<Sprite> sprite) { _itemImage->setSprite(std::move(sprite)); }
  const Ref<Sprite>& GetItemSprite() const { return _itemImage->sprite(); }
  // Hides the background without a sprite, and on a claimed cell.
  void SetItemBackgroundSprite(Ref<Sprite> sprite);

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
