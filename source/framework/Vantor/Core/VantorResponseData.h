#pragma once

namespace Aldoran::Vantor::Core {

// The names of the player's data in the backend's answers. The game's part of the backend uses further names.
struct VantorResponseData {
  static constexpr const char* Achievement = "achievement";
  static constexpr const char* Cost = "cost";
  static constexpr const char* DailyObjective = "dailyObjective";
  static constexpr const char* PlayerConsent = "playerConsent";
  static constexpr const char* PlayerInventory = "playerInventory";
  static constexpr const char* PlayerState = "playerState";
  static constexpr const char* Leaderboard = "leaderboard";
  static constexpr const char* Reward = "reward";
  static constexpr const char* Scenario = "scenario";
  static constexpr const char* SplinteredState = "splinteredState";
  static constexpr const char* State = "state";
  static constexpr const char* Store = "store";
  static constexpr const char* Wallet = "wallet";
};

}  // namespace Aldoran::Vantor::Core
