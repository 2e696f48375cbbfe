#pragma once
#include "engine/services/Phone.h"

namespace engine {

// The dialogue in which a player signs in with his account at another company. Where a person plays, somebody sets
// `ask`: it shows him a dialogue and changes the choice of that company's stand-in by his answer. Otherwise there is no
// dialogue, and the choice stands already.
struct SignInPrompt {
  std::function<Task<>(std::string company)> ask;
  std::function<void(const std::string& company)>
      forget;  // He has signed out there: he is to be asked again.

  void signOut(const std::string& company) const {
    if (forget) forget(company);
  }
};

// The same as answerLater(), but behind that dialogue.
template <class Answer>
Task<std::invoke_result_t<Answer>> answerAfterSignIn(std::string company, Answer answer) {
  if (const auto& ask = phone<SignInPrompt>().ask) co_await ask(std::move(company));
  co_return co_await answerLater(std::move(answer));
}

}  // namespace engine
