#pragma once
#include "engine/time/DateTime.h"

namespace backend {

using namespace engine;

// What Google, Apple and Facebook hand out when somebody signs in there, and the game's server asks them about.
// Here both the tokens and the people are made up:
//
//   phone<GoogleAccounts>().choice = {.Id = "anna", .IdToken = SocialToken{"google", "anna", end}.toText()};
struct SocialToken {
  std::string provider;  // "google", "apple" or "facebook"
  std::string person;
  DateTime end;  // Not valid any more from then on.

  std::string toText() const;
  static std::optional<SocialToken> parse(std::string_view text);
};

}  // namespace backend
