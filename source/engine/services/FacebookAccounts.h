#pragma once
#include <set>

#include "engine/reflection/Text.h"
#include "engine/tasks/TaskSource.h"

namespace engine {

struct FacebookLoginResult {
  bool cancelled = false;  // by the player
  std::string error;       // empty: none
  Text accessToken;
};

// Signing in with a Facebook account. Whoever has logged in stays it until logOut().
class FacebookAccounts {
 public:
  using Permissions = std::set<std::string>;

  bool initialised() const { return initialised_; }
  Task<> initialise();                                       // before all else
  Task<FacebookLoginResult> logIn(Permissions permissions);  // asks the player; they are only for reading
  void logOut() { accessToken_ = nullptr; }
  const Text& accessToken() const { return accessToken_; }  // of who is logged in, else none

  FacebookLoginResult choice{.cancelled = true};  // how the player leaves the dialogue
  bool answers = true;                            // it may also happen that the service never does
  std::vector<Permissions> requests;

 private:
  template <class Answer>
  Task<std::invoke_result_t<Answer>> answer(Answer answer);

  bool initialised_ = false;
  Text accessToken_;
  std::vector<std::function<void()>> unanswered_;  // each keeps a task running
};

}  // namespace engine
