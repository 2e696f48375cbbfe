#pragma once
#include <typeindex>

#include "engine/tasks/TaskSource.h"

namespace engine {

// The services of a phone, and of the companies behind it:
//
//   phone<ShareSheet>().open({.text = "Look at this"});
//
// This machine has no such services, so the classes of this folder stand in for them. Each follows the rules
// of its service, remembers the calls, and answers as its public members say, which tests read and change.
// All of them start anew after the end of the loop.
template <class T>
T& phone();

// For these classes: returns a random id that stays the same in every run on this device.
std::string lastingId(const std::string& name);

// For these classes: calls the function at the start of the next frame, never inside this call. Its result or
// error ends the task.
template <class Answer>
Task<std::invoke_result_t<Answer>> answerLater(Answer answer);

// ---- The functions that do the work.

namespace detail {
std::shared_ptr<void>& phoneService(std::type_index type);
void addAnswer(std::function<void()> answer);
}  // namespace detail

template <class T>
T& phone() {
  std::shared_ptr<void>& service = detail::phoneService(typeid(T));
  if (!service) service = std::make_shared<T>();
  return *static_cast<T*>(service.get());
}

template <class Answer>
Task<std::invoke_result_t<Answer>> answerLater(Answer answer) {
  using Result = std::invoke_result_t<Answer>;
  TaskSource<Result> source;
  detail::addAnswer([source, answer = std::move(answer)] {
    try {
      if constexpr (std::is_void_v<Result>) {
        answer();
        source.complete();
      } else {
        source.complete(answer());
      }
    } catch (...) { source.fail(std::current_exception()); }
  });
  return source.task();
}

}  // namespace engine
