/*
 * Gathers the names of content documents as constants, so that callers needn't spell them out. The
 * views point to string literals and stay valid for the whole run of the program.
 */
#pragma once

namespace Aldoran::Vantor::API {

// The names of the backend's content documents.
struct ContentType {
  // The strings don't follow from the names of the constants: Game stands for gameContent, and
  // plural names such as Currencies stand for a singular. They must therefore be looked up here,
  // not derived.
  static constexpr std::string_view Game = "gameContent";
  static constexpr std::string_view Catalog = "catalog";
  static constexpr std::string_view Currencies = "currency";
  static constexpr std::string_view LootTables = "lootTable";
  static constexpr std::string_view Achievements = "achievement";
  static constexpr std::string_view Leaderboards = "leaderboard";
  static constexpr std::string_view HappyHours = "happyHour";
  static constexpr std::string_view Events = "event";
  static constexpr std::string_view Subscriptions = "subscription";
  static constexpr std::string_view Scenarios = "scenario";
  static constexpr std::string_view RetentionRewardCalendars = "retentionRewardCalendar";
  static constexpr std::string_view Consents = "consent";
  static constexpr std::string_view Actions = "action";
  static constexpr std::string_view ActionQueues = "actionQueue";
  static constexpr std::string_view Referral = "referral";
  // Easily confused with the next one: configuration here, definitions there.
  static constexpr std::string_view DailyObjectiveConfiguration = "dailyObjectiveConfiguration";
  static constexpr std::string_view DailyObjectiveDefinitions = "dailyObjectiveDefinition";
  static constexpr std::string_view Store = "store";
};

}  // namespace Aldoran::Vantor::API
