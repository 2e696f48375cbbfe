#pragma once
#include "engine/scene/Component.h"
#include "framework/Names.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine
namespace DataModels {
struct WelcomeBackCalendar;
}

namespace Tessarin {

class IStoreOffer;
class SpritesContainer;

struct WelcomeBackPurchaseWidgetFields {
  Ref<Picture> _calendarTypeIcon;
  Ref<Label> _title, _description;
  Ref<Button> _purchaseButton;
  Ref<Picture> _purchaseButtonIcon;
  Ref<Label> _purchaseButtonText;
  Ref<SceneObject> _eventTimer;  // Always hidden here. May be null.
};

// Sells a locked calendar, or leads to the shop that sells it.
class WelcomeBackPurchaseWidget final : public Component, WelcomeBackPurchaseWidgetFields {
 public:
  // The flag is true when the calendar is bought here, and false when the shop is to be opened.
  Event<const std::shared_ptr<const IStoreOffer>&, bool> OnPurchaseButtonClicked;

  void Setup(const DataModels::WelcomeBackCalendar& calendar, std::shared_ptr<const IStoreOffer> storeOffer,
             const ILocalizationProvider& texts, const SpritesContainer& sprites);
  void Reset();

 private:
  void SetupButton(const ILocalizationProvider& texts, const SpritesContainer& sprites);

  std::shared_ptr<const IStoreOffer> _storeOffer;
  bool _canBePurchasedInTheWelcomeBackView = false;
};

}  // namespace Tessarin
