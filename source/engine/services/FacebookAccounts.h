#pragma once
#include <set>

#include "engine/reflection/Text.h"
#include "engine/tasks/TaskSource.h"

namespace engine {

struct FacebookLoginResult {
  bool cancelled = false;  // The player closed the dialogue.
  std::string error;       // Empty after a success.
  Text accessToken;
};

// Signing in with a Facebook account. Whoever has logged in stays it until logOut().
class FacebookAccounts {
 public:
  using Permissions = std::set<std::string>;

  bool initialised() const { return initialised_; }
  Task<> initialise();                                       // Must be called before anything else.
  Task<FacebookLoginResult> logIn(Permissions permissions);  // Asks the player for these read permissions.
  void setAdvertiserTracking(bool isOn) { tracksForAdvertisers = isOn; }
  void logOut();
  // The token of the logged-in player; absent when nobody is logged in.
  const Text& accessToken() const { return accessToken_; }

  FacebookLoginResult choice{.cancelled = true};  // How the player leaves the dialogue.
  bool answers = true;                            // Set to false to simulate a service that never answers.
  std::vector<Permissions> requests;
  std::optional<bool> tracksForAdvertisers;  // Empty until the game has said.

 private:
  template <class Answer>
  Task<std::invoke_result_t<Answer>> answer(Answer answer);

  bool initialised_ = false;
  Text accessToken_;
  std::vector<std::function<void()>> unanswered_;  // Each keeps a task running.
};

}  // namespace engine
