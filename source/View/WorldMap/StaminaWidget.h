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

// The services that the counters in the world map's header need.
struct CurrencyWidgetServices {
  Ref<const UserDataController> UserData;
  Ref<const GameDefinitions> Definitions;
  Ref<const ILocalizationProvider> LocalizationProvider;
  Ref<const SpritesContainer> Sprites;
  Ref<const Aldoran::Vantor::Time::VantorTime> VantorTime;
};

struct StaminaWidgetFields {
  Ref<Picture> _currencyImage;
  Ref<Picture> _addButton;  // The plus sign on the refill button.
  Ref<Label> _staminaValueText, _staminaMaxValueText;
  Ref<SceneObject> _staminaTimerGroup;
  Ref<UITimer> _staminaRefillTimer;
  Ref<ProgressBarWidget> _staminaProgressBar;
  Ref<Button> _staminaRefillButton;
  // Colours of the maximum. The second one is used when a subscription has raised it.
  Color _standardTextColor, _vipTextColor;
};

// The player's amount of a currency that refills itself, with its maximum and the time until the next point.
// The widget is pooled: call Setup() and Cleanup() for each use.
class StaminaWidget final : public UXIdSubstringProvider, StaminaWidgetFields {
 public:
  Event<const Text&> OnRefillRequested;  // Passes the currency's id.
  Event<StaminaWidget&> OnTimerExpired;  // Raised when the next point has been refilled.

  // The refill button is shown if the store has an offer for it. The map of offers may still be filled later,
  // and must exist until Cleanup(). Call SetDisplayedValue() afterwards, because the bar is first filled
  // before the maximum is known.
  void Setup(const CurrencyWidgetServices& services, Text currencyId, const StoreOffers* storeOffers);
  void Cleanup();

  void SetDisplayedValue(int balance);
  void TryApplyVIPColors();  // Call it when the player's subscriptions have changed.
  const Text& GetCurrencyId() const { return _currencyId; }
  std::optional<Text> TryGetUXIdSubstring() const override;

 private:
  void UpdateMaxAmount();
  void ShowRefillTime();
  void HandleTimerExpired();
  Steps SetupAddButton();

  CurrencyWidgetServices _services;
  std::shared_ptr<Aldoran::Vantor::Wallet::Currency> _currency;  // Null when the wallet doesn't contain it.
  Text _currencyId;
  const StoreOffers* _storeOffers = nullptr;
  int _maxAmount = 0;
  std::shared_ptr<Routine> _setupAddButton;
};

}  // namespace Tessarin
