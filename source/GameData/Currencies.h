#pragma once
#include "GameData/Id.h"

namespace DataModels {

struct Currency;

struct ConversionData {
  Id<Currency> currency;
  float rate = 0;  // Units of the other currency for one unit of this one.
};

// The units that a wallet gets over time.
struct CurrencyRefilledInfo {
  std::int32_t amountPerPeriod = 0;
  std::int32_t periodInSec = 0;      // 0 means that there is no refill.
  std::int32_t maxAmount = 0;        // The refill stops at this balance.
  std::int64_t globalStartDate = 0;  // The time from which periods are counted, in Unix seconds.
};
struct CurrencyTierRefillInfo {
  std::int32_t amountPerPeriod = 0;
  std::int32_t periodInSec = 0;
  std::int32_t maxAmount = 0;
};
struct CurrencyTier {
  std::int32_t maxLimit = 0;
  CurrencyTierRefillInfo refill;
};

// A currency of the wallet. The wallet reads the same document with its own records.
struct Currency {
  Text id;
  Text description;
  std::int32_t initialBalance = 0;
  Text currencyGroup;  // "BasicCurrency", "DNA", "Blueprint", "Experience", "Dynamic" …
  List<ConversionData> conversionData;
  std::int32_t maxLimit = 0;
  CurrencyRefilledInfo refill;
  bool disabled = false;
  List<CurrencyTier> tiers;
  bool isHardCurrency = false;
};

// The game's own data of a currency.
struct CurrencyGameSpecificData {
  Text id;
  Text imageOverride = "";  // the icon is "UI_Icon_" and this, or the currency's id
  // The name of a NotEnoughCurrencyBehaviours, which decides what happens when the player has too little.
  Text behaviour;
  Text errorMessageLocKey = "";
  // The offer or section at which the shop opens when the player wants to buy this currency.
  Text storeOfferFocusId = "";
};

// An item of the inventory. The inventory reads the same document with its own records.
struct CatalogMetaData {
  Text itemType = "";
  Text rarity = "";
  Text abilitiesArrayId = "";
  Text locationArrayId = "";
  Text packType = "";
  float bonusRatio = 0;
  std::int32_t value = 0;
};
struct CatalogItem {
  Text id;
  std::int32_t initialQuantity = 0;
  bool nonSecure = false;
  bool purchasable = false;
  bool unique = false;
  CatalogMetaData metaData;
};

}  // namespace DataModels
