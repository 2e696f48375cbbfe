/*
 * Simulates a Facebook login whose end is set by choice. initialise() must have been answered
 * before logIn(), and a successful login leaves its token here until logOut().
 */
#include "engine/services/FacebookAccounts.h"

#include "engine/services/SignInPrompt.h"

namespace engine {

Task<> FacebookAccounts::initialise() {
  // The flag is set only when the answer runs, so with answers false logIn() keeps throwing.
  return answer([this] { initialised_ = true; });
}

Task<FacebookLoginResult> FacebookAccounts::logIn(Permissions permissions) {
  if (!initialised_) throw StateError("the Facebook service is not initialised");
  requests.push_back(std::move(permissions));
  const auto leaveDialogue = [this] {
    // A cancelled or failed login leaves an earlier token in place. Its error is returned in the
    // result, not thrown.
    if (!choice.cancelled && choice.error.empty()) accessToken_ = choice.accessToken;
    return choice;
  };
  return answers ? answerAfterSignIn("Facebook", leaveDialogue) : answer(leaveDialogue);
}

void FacebookAccounts::logOut() {
  accessToken_ = nullptr;
  phone<SignInPrompt>().signOut("Facebook");
}

template <class Answer>
Task<std::invoke_result_t<Answer>> FacebookAccounts::answer(Answer answer) {
  if (answers) return answerLater(std::move(answer));
  const TaskSource<std::invoke_result_t<Answer>> source;
  unanswered_.push_back([source] {});
  return source.task();
}

}  // namespace engine
