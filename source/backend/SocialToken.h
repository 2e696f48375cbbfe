#pragma once
#include "engine/time/DateTime.h"

namespace backend {

using namespace engine;

// The token that Google, Apple or Facebook issues at a sign-in, and that the game's server checks with them.
// Here both the tokens and the people are invented:
//
//   phone<GoogleAccounts>().choice = {.Id = "anna", .IdToken = SocialToken{"google", "anna", end}.toText()};
struct SocialToken {
  std::string provider;  // One of "google", "apple" and "facebook".
  std::string person;
  DateTime end;  // From then on the token is invalid.

  std::string toText() const;
  static std::optional<SocialToken> parse(std::string_view text);
};

}  // namespace backend
