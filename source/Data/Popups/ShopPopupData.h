#pragma once
#include "Data/Models/ActionQueues.h"
#include "Data/Popups/PopupData.h"
#include "GameData/GameConstants.h"
#include "GameData/Sales.h"
#include "Utilities/Constants/Rewards.h"

namespace Tessarin {

class IStoreOffer;
class WwwSpritesController;
struct ActiveSquadMission;
struct CharacterDatabase;

// The price for skipping a timed action. It falls while the popup is open, so the popup computes it from
// these values.
struct SkipCostData {
  ActionInstance Action;
  const DataModels::ActionParameters* ActionParameters = nullptr;
};

// Asks for a confirmation before the player pays.
struct ConfirmPaymentPopupData : PopupData {
  Text TitleLocalizationKey;
  Text DescriptionLocalizationKey;
  LocalizationArguments DescriptionLocalizationArguments;
  std::variant<Cost, SkipCostData> CostData;
  Text ItemId;
  Event<ConfirmPaymentPopupData&> OnPurchaseClicked;

  std::string_view GetCostId() const {  // The id of the currency to pay with.
    const Cost* cost = std::get_if<Cost>(&CostData);
    return cost ? cost->id.view() : Constants::Currencies::kHardCurrency;
  }
};

// Offers to end a squad mission at once.
struct SkipSquadMissionPopupData : PopupData {
  Text TitleLocalizationKey;
  Text DescriptionLocalizationKey;
  LocalizationArguments DescriptionLocalizationArguments;
  Text CostId;
  Tessarin::ActionInstance ActionInstance;
  const DataModels::ActionParameters* ActionParameters = nullptr;
  Text ItemId;
  Event<SkipSquadMissionPopupData&> OnPurchaseClicked;
  Event<SkipSquadMissionPopupData&> OnAdSkipClicked;
};
// The same, opened from the screen of a creature that is on the mission.
struct SkipSquadMissionExtendedPopupData : SkipSquadMissionPopupData {
  std::shared_ptr<const Tessarin::ActiveSquadMission> ActiveSquadMission;
  Ref<const Tessarin::CharacterDatabase> CharacterDatabase;
  Text CharacterId;
};

struct NotEnoughCurrencyPopupData : PopupData {
  Text CurrencyId;
  std::int32_t Price = 0;  // What he wants to pay in that currency.
  bool CanPurchaseCurrency = false;
  // The popup from which the player has come, or null. It is opened again unless he goes to the shop.
  std::shared_ptr<PopupData> PreviousPopup;
  Event<const std::shared_ptr<PopupData>&> OnPurchaseClicked;  // Passes that popup.
};

struct StaminaRefillPopupData : PopupData {
  Text StaminaId;
  Text TitleKey;
  Text DescriptionKey;
  std::shared_ptr<IStoreOffer> StoreOffer1;
  std::shared_ptr<IStoreOffer> StoreOffer2;
  std::optional<std::int32_t> RequiredStamina;
  bool AreAdsEnabled = false;
  Event<StaminaRefillPopupData&, const std::shared_ptr<const IStoreOffer>&> OnPurchaseRequested;
};

// The details of an offer before the player buys it.
struct ShopPurchasePopupData : PopupData {
  std::shared_ptr<const IStoreOffer> StoreOffer;
  std::shared_ptr<Tessarin::WwwSpritesController> WwwSpritesController;
  // The flag says whether crates are opened in a scene of their own.
  Event<const std::shared_ptr<ShopPurchasePopupData>&, bool> OnPurchaseClicked;
  Event<const std::shared_ptr<ShopPurchasePopupData>&> OnBackClicked;
};
// An advertisement for an offer.
struct SalesPopupData : PopupData {
  const DataModels::Sale* Sale = nullptr;
  std::shared_ptr<const IStoreOffer> StoreOffer;
  std::shared_ptr<Tessarin::WwwSpritesController> WwwSpritesController;
  Event<const DataModels::Sale&> OnCallToActionRequested;
};

}  // namespace Tessarin
