#pragma once
#include <functional>
#include <utility>

namespace engine {

// Lists all Statics, and resets them when the loop shuts down.
class StaticBase {
 public:
  StaticBase(const StaticBase&) = delete;
  StaticBase& operator=(const StaticBase&) = delete;
  virtual void reset() = 0;

 protected:
  StaticBase();
  ~StaticBase();
};

// A static variable that returns to its initial value when the loop shuts down, after all scenes, services
// and tasks have ended. So a test never sees values that an earlier one has left. A reboot of the game does
// not reset it.
//
//   static inline Static<Text> sVersion;
//   static inline Static<float> sSpeed{1.5f};
//   *sVersion = "12";  if (!sVersion->empty()) …
template <class T>
class Static final : public StaticBase {
 public:
  Static() : initial_([] { return T(); }) {}
  explicit Static(T initial) : initial_([initial] { return initial; }) {}

  T& operator*() noexcept { return value_; }
  T* operator->() noexcept { return &value_; }
  void reset() override { value_ = initial_(); }

 private:
  std::function<T()> initial_;
  T value_ = initial_();
};

}  // namespace engine
