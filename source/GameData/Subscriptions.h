#pragma once
#include "GameData/Id.h"

namespace DataModels {

struct Currency;
struct StoreOfferDefinition;

struct PerkSource {
  Text id;  // "StandardMission", "EventMission" or "SquadMission".
};

// Changes the rewards in a currency.
struct SubscriptionPerk {
  Text id;
  Id<Currency> currencyId;
  Text type;  // "Multiplication", "Division", "Addition" or "IncreaseTier".
  float value = 0;
  List<PerkSource> sources;
};

// A line on the subscription's card in the shop.
struct VIPOfferLocalizationData {
  Text bundleSource = "";  // The reward of the offer, or the perk, whose amount is shown in the texts.
  // When that reward is a calendar: the reward in it whose amounts are added up.
  Text bundleTargetField = "";
  Text spriteKey = "";
  Text titleKey = "";
  Text subtitleKey = "";
};

// A subscription.
struct VIP {
  Text id;
  List<SubscriptionPerk> perks;
  Id<StoreOfferDefinition> offerId;
  List<VIPOfferLocalizationData> offerLocalizationData;
};

}  // namespace DataModels
