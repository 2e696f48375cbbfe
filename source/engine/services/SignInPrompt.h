#pragma once
#include "engine/services/Phone.h"

namespace engine {

// The dialogue in which a player signs in with his account at another company. When a person plays, `ask` is
// set: it shows him a dialogue and sets the choice of that company's stand-in to his answer. Otherwise there
// is no dialogue, and the choice is used as it is.
struct SignInPrompt {
  std::function<Task<>(std::string company)> ask;
  // Called when the player has signed out there, so that he is asked again.
  std::function<void(const std::string& company)> forget;

  void signOut(const std::string& company) const {
    if (forget) forget(company);
  }
};

// Like answerLater(), but it first waits for that dialogue.
template <class Answer>
Task<std::invoke_result_t<Answer>> answerAfterSignIn(std::string company, Answer answer) {
  if (const auto& ask = phone<SignInPrompt>().ask) co_await ask(std::move(company));
  co_return co_await answerLater(std::move(answer));
}

}  // namespace engine
