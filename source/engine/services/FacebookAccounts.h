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

// Signs the player in with a Facebook account. He stays signed in until logOut().
class FacebookAccounts {
 public:
  using Permissions = std::set<std::string>;

  bool initialised() const { return initialised_; }
  Task<> initialise();                                       // Must be called before anything else.
  Task<FacebookLoginResult> logIn(Permissions permissions);  // Asks the player for these read permissions.
  void setAdvertiserTracking(bool isOn) { tracksForAdvertisers = isOn; }
  void logOut();
  // The token of the logged-in player, or absent.
  const Text& accessToken() const { return accessToken_; }

  FacebookLoginResult choice{.cancelled = true};  // How the player leaves the dialogue.
  bool answers = true;                            // Set to false to simulate a service that never answers.
  std::vector<Permissions> requests;
  std::optional<bool> tracksForAdvertisers;  // Absent until the game has set it.

 private:
  template <class Answer>
  Task<std::invoke_result_t<Answer>> answer(Answer answer);

  bool initialised_ = false;
  Text accessToken_;
  // The calls that are never answered. Keeping them here keeps their tasks running.
  std::vector<std::function<void()>> unanswered_;
};

}  // namespace engine
