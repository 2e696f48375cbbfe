/*
 * Names currencies, reward types and rarities as texts, and ranks rewards and rarities by enums.
 * The texts are matched by exact comparison, as VantorUtils::IsCurrencyReward does with an id and
 * the soft and hard currencies. The enums aren't tied to the texts, so code that needs both has to
 * map one to the other.
 */
#pragma once

// The names that the content and the backend use for rewards and prices.
namespace Tessarin::Constants {

using Name = std::string_view;

namespace Currencies {
// Adding a currency here doesn't give it a place in RewardsOrder; kSquadFreeSkip, for one, has
// none.
inline constexpr Name kSoftCurrency = "SC", kHardCurrency = "HC", kGachaKeyCurrency = "GachaKey",
                      kStaminaCurrency = "Stamina", kSquadFreeSkip = "SquadFreeSkip",
                      kSquadAccessFree = "SquadAccessFree", kSquadAccessPaid = "SquadAccessPaid",
                      kDinoXP = "DinoXP", kHandlerXP = "HandlerXP", kDynamic = "Dynamic",
                      kSanctuary = "Sanctuary", kDNA = "DNA", kCurrency = "currency",
                      kExperience = "Experience", kBasicCurrency = "BasicCurrency", kBlueprint = "Blueprint";
}

// The types of costs and rewards.
namespace RewardTypes {
// kBlueprint and kCurrency have the same texts as their namesakes in Currencies.
inline constexpr Name kGacha = "Gacha", kShard = "Shard", kItem = "Item", kEffect = "Effect",
                      kHeroAndCompanionAbility = "HeroAndCompanionAbility", kHeroAbility = "HeroAbility",
                      kCompanionAbility = "CompanionAbility", kBlueprint = "Blueprint",
                      kExperiencePoints = "xp", kCurrency = "currency", kWalletTier = "walletTier",
                      kLootTable = "lootTable", kInventory = "inventory", kCollection = "collection",
                      kLeaderboard = "leaderboard", kAdvert = "ad", kLevel = "level",
                      kCharacter = "character", kOfferwall = "offerwall", kCalendar = "calendar";
}

namespace Rarity {
inline constexpr Name kCommon = "Common", kUncommon = "Uncommon", kRare = "Rare", kEpic = "Epic",
                      kLegendary = "Legendary", kUltimate = "Ultimate", kLocked = "Locked",
                      kHandler = "Handler", kHandlerSetup = "HandlerSetup";
// Lower values are rarer, so a < b means that a is the rarer one.
enum class Order { Legendary, Epic, Rare, Common };
}  // namespace Rarity

// The order in which rewards are shown.
enum class RewardsOrder {
  // Values count up from 0 here, so an ascending sort shows this first and BasicCurrency, 15,
  // last.
  GachaKeyCurrency,
  Character,
  DNA,
  HardCurrency,
  HandlerXP,
  DinoXP,
  SoftCurrency,
  Blueprint,
  StaminaCurrency,
  SquadAccessFree,
  SquadAccessPaid,
  Dynamic,
  Sanctuary,
  Currency,
  Experience,
  BasicCurrency
};

}  // namespace Tessarin::Constants
