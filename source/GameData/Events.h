#pragma once
#include "GameData/Common.h"
#include "GameData/Requirements.h"

namespace DataModels {

struct Leaderboard;
struct StoreOfferDefinition;

struct HeaderCurrency {
  Id<Currency> currencyId;
  Text widgetType;  // "Currency" or "Stamina".
};
struct ShopOffer {
  Id<StoreOfferDefinition> offerId;
};
struct EventShopButton {
  List<ShopOffer> shopOffers;
  Text offerIcon;
};
struct EventMessage {
  Text id;
  Text titleLocalizationKey;
  Text bodyLocalizationKey;
  Text summaryLocalizationKey = "";
  Text headerImageLink = "";
  Text footerImageLink = "";
};

// A live event. Dates are Unix seconds and belong to its first occurrence.
struct TessarinEvent {
  Text id;
  Text nameLocalizationKey;
  Text descriptionLocalizationKey;
  Text endedDescriptionLocalizationKey;
  bool isEnabled = false;
  std::int64_t initialPreviewDate = 0;
  std::int64_t initialStartDate = 0;
  std::int64_t initialEndDate = 0;
  std::int64_t initialExpirationDate = 0;
  // Seconds from one start to the next. Below 1 the event occurs only once.
  std::int32_t repetitionOffset = 0;
  std::int32_t repetitionCount = 0;  // A negative number means without end.
  Text descriptionHeader;
  Text descriptionFooter = "";
  Text spriteSmall;  // Both sprites are loaded from the web.
  Text spriteLarge;
  List<HeaderCurrency> headerCurrencies;  // The currencies that the world map shows during the event.
  // When triggers are enabled or there are requirements, the backend decides who takes part.
  EventTriggers eventTriggers;
  bool showStartedLocNotif = false;
  bool showEndingLocNotif = false;
  std::int64_t endingLocNotifTimeDelta = 0;  // Seconds before the end.
  bool showEndedLocNotif = false;
  std::int32_t displayPriority = 0;
  Id<FindData> findDataId = "";
  List<EventShopButton> eventShopButtons;
  Id<Leaderboard> leaderboardId = "";
  // These currencies are added to the header of another event.
  List<HeaderCurrency> highlightHeaderCurrencies;
  List<EventMessage> startEventMessages;
  List<EventMessage> endEventMessages;
  List<Requirement> requirements;
  Text eventTabBackgroundImage = "";
};

}  // namespace DataModels
