#pragma once
#include "Core/Sprites/WwwSpriteLoad.h"
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class SizedShopItems;
struct SalesPopupData;

struct SalesPopupFields {
  Ref<Button> _closeButton;
  Ref<Button> _gotoButton;  // Leads to the shop. Hidden for a sale that can be bought here.
  Ref<SizedShopItems> _shopItemWidgets;
  Ref<Picture> _overrideImage;  // Replaces the card's own picture.
  Ref<Label> _subTitle;         // Shows how often the offer can still be bought.
};

// Announces a sale.
class SalesPopup final : public Popup,
                         public IUserDataView,
                         public IGameContentView,
                         public ISessionSpriteView,
                         public IRewardView,
                         SalesPopupFields {
 public:
  using Parameters = std::shared_ptr<SalesPopupData>;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartClosing() override;

 private:
  void HandleCallToAction();
  void ShowOverridePicture();

  Parameters _salesPopupData;
  WwwSpriteLoad _wwwSprite;
};

}  // namespace Tessarin
