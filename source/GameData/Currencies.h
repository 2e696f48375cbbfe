#pragma once
#include "GameData/Id.h"

namespace DataModels {

struct Currency;

struct ConversionData {
  Id<Currency> currency;
  float rate = 0;  // Units of the other currency for one unit of this one.
};

// Units that a wallet gains by itself.
struct CurrencyRefilledInfo {
  std::int32_t amountPerPeriod = 0;
  std::int32_t periodInSec = 0;      // 0: there is no refill
  std::int32_t maxAmount = 0;        // The refill stops at this balance.
  std::int64_t globalStartDate = 0;  // Unix seconds, from which periods are counted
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

// A currency of the wallet, which reads the same document with records of its own.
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

// What the game itself knows of a currency.
struct CurrencyGameSpecificData {
  Text id;
  Text imageOverride = "";  // the icon is "UI_Icon_" and this, or the currency's id
  Text behaviour;  // the name of a NotEnoughCurrencyBehaviours: what happens when the player lacks it
  Text errorMessageLocKey = "";
  Text storeOfferFocusId = "";  // the offer or section on which the shop opens to buy it
};

// An item of the inventory, which reads the same document with records of its own.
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
