#pragma once
#include "Data/Store/StoreOffer.h"
#include "Utilities/Widgets/UXIdSubstringProvider.h"
#include "engine/maths/Color.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}
namespace Aldoran::Vantor::Wallet {
class Currency;
}

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class GameDefinitions;
class ProgressBarWidget;
class SpritesContainer;
class UITimer;
class UserDataController;

// What the counters of the world map's header work with.
struct CurrencyWidgetServices {
  Ref<const UserDataController> UserData;
  Ref<const GameDefinitions> Definitions;
  Ref<const ILocalizationProvider> LocalizationProvider;
  Ref<const SpritesContainer> Sprites;
  Ref<const Aldoran::Vantor::Time::VantorTime> VantorTime;
};

struct StaminaWidgetFields {
  Ref<Picture> _currencyImage;
  Ref<Picture> _addButton;  // The plus sign of the refill button.
  Ref<Label> _staminaValueText, _staminaMaxValueText;
  Ref<SceneObject> _staminaTimerGroup;
  Ref<UITimer> _staminaRefillTimer;
  Ref<ProgressBarWidget> _staminaProgressBar;
  Ref<Button> _staminaRefillButton;
  Color _standardTextColor,
      _vipTextColor;  // Colours of the maximum; the second one when a subscription raises it.
};

// How much the player has of a currency that refills itself, up to which amount, and when the next point comes. It is
// pooled: Setup() and Cleanup() enclose each use.
class StaminaWidget final : public UXIdSubstringProvider, StaminaWidgetFields {
 public:
  Event<const Text&> OnRefillRequested;  // Passes the currency's id.
  Event<StaminaWidget&> OnTimerExpired;  // The next point has come.

  // The store's offers decide whether there is a refill button. They may still be on their way; the map must outlive this
  // use of the widget. Show the amount again afterwards: the bar was filled before the maximum was known.
  void Setup(const CurrencyWidgetServices& services, Text currencyId, const StoreOffers* storeOffers);
  void Cleanup();

  void SetDisplayedValue(int balance);
  void TryApplyVIPColors();  // The player's subscriptions have changed.
  const Text& GetCurrencyId() const { return _currencyId; }
  std::optional<Text> TryGetUXIdSubstring() const override;

 private:
  void UpdateMaxAmount();
  void ShowRefillTime();
  void HandleTimerExpired();
  Steps SetupAddButton();

  CurrencyWidgetServices _services;
  std::shared_ptr<Aldoran::Vantor::Wallet::Currency> _currency;  // Null when the wallet lacks it.
  Text _currencyId;
  const StoreOffers* _storeOffers = nullptr;
  int _maxAmount = 0;
  std::shared_ptr<Routine> _setupAddButton;
};

}  // namespace Tessarin
