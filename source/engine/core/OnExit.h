#pragma once
#include <exception>
#include <utility>

#include "engine/core/Log.h"

namespace engine {

// Runs clean-up code when its scope ends: on return, on an error, and when a coroutine is destroyed in the
// middle.
//   OnExit done{[this] { busy_ = false; }};
// The code must not wait; an error in it is logged.
template <class F>
class [[nodiscard]] OnExit {
 public:
  explicit OnExit(F function) : function_(std::move(function)) {}
  OnExit(const OnExit&) = delete;
  OnExit& operator=(const OnExit&) = delete;
  ~OnExit() {
    try {
      function_();
    } catch (...) { logError(std::current_exception(), "clean-up failed"); }
  }

 private:
  F function_;
};

}  // namespace engine
