#include "engine/services/FacebookAccounts.h"

#include "engine/services/Phone.h"

namespace engine {

Task<> FacebookAccounts::initialise() {
  return answer([this] { initialised_ = true; });
}

Task<FacebookLoginResult> FacebookAccounts::logIn(Permissions permissions) {
  if (!initialised_) throw StateError("the Facebook service is not initialised");
  requests.push_back(std::move(permissions));
  return answer([this] {
    if (!choice.cancelled && choice.error.empty()) accessToken_ = choice.accessToken;
    return choice;
  });
}

template <class Answer>
Task<std::invoke_result_t<Answer>> FacebookAccounts::answer(Answer answer) {
  if (answers) return answerLater(std::move(answer));
  const TaskSource<std::invoke_result_t<Answer>> source;
  unanswered_.push_back([source] {});
  return source.task();
}

}  // namespace engine
