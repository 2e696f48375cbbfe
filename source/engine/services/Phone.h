#pragma once
#include <typeindex>

#include "engine/tasks/TaskSource.h"

namespace engine {

// What a phone, and the companies behind it, do for the game:
//
//   phone<ShareSheet>().open({.text = "Look at this"});
//
// This machine has nobody to do it. The classes of this folder stand in: each keeps the rules of its service,
// remembers what it was asked, and answers as its public members say. Tests read and change those. After the
// end of the loop all of them begin anew.
template <class T>
T& phone();

// For these classes: a random id that stays the same in every run on this device.
std::string lastingId(const std::string& name);

// For these classes: runs at the start of the next frame, never inside the call that asks, and its result or
// error ends the task.
template <class Answer>
Task<std::invoke_result_t<Answer>> answerLater(Answer answer);

// ---- The work behind them.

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
