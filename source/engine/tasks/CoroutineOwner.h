#pragma once
#include <concepts>
#include <span>
#include <string_view>
#include <type_traits>

#include "engine/tasks/Service.h"
#include "engine/tasks/TaskHost.h"

// What Task and Steps have in common: the owner of a coroutine, and the check of its parameters.
namespace engine {

// Base of every promise. Its constructor is given the object whose member coroutine is called.
class CoroutineOwner : public CoroutineFrame {
 public:
  CoroutineOwner() noexcept { join(freeCoroutines()); }
  template <class Self, class... A>
  explicit CoroutineOwner(Self& self, A&...) noexcept {
    if constexpr (std::derived_from<Self, TaskHost>) {
      join(static_cast<const TaskHost&>(self).coroutines_);
    } else {
      if constexpr (std::derived_from<Self, Service>) hold(self);
      join(freeCoroutines());
    }
  }

  struct Start {
    bool allowed;
    bool await_ready() const noexcept { return allowed; }
    // Waits for ever: its host is being destroyed and will destroy the coroutine, too.
    void await_suspend(std::coroutine_handle<>) const noexcept {}
    void await_resume() const noexcept {}
  };

 protected:
  Start start() const noexcept { return {allowed_}; }

 private:
  void join(CoroutineFrames& frames) noexcept;
  void hold(const Service& service) noexcept;
  std::shared_ptr<const Service> service_;
  bool allowed_ = true;
};

namespace detail {

template <class T>
inline constexpr bool isView = false;
template <>
inline constexpr bool isView<std::string_view> = true;
template <class T, std::size_t N>
inline constexpr bool isView<std::span<T, N>> = true;

template <class A>
inline constexpr bool byValue = !std::is_reference_v<A> && !isView<std::remove_cv_t<A>> &&
                                (!std::is_pointer_v<A> || std::is_function_v<std::remove_pointer_t<A>>);

// The class of a lambda is incomplete while its body is compiled, so LambdaPromise checks it.
template <class T>
concept Complete = requires { sizeof(T); };

// Checks a coroutine's first parameter, which for a member coroutine is its object.
template <class A, class Self = std::remove_cvref_t<A>>
constexpr bool mayBeFirst() {
  if constexpr (byValue<A> || !Complete<Self>)
    return true;
  else
    return std::derived_from<Self, TaskHost> || std::derived_from<Self, Service> || std::is_empty_v<Self>;
}

template <class... A>
inline constexpr bool parametersAreSafe = true;
template <class First, class... A>
inline constexpr bool parametersAreSafe<First, A...> = mayBeFirst<First>() && (byValue<A> && ...);

template <class Promise, class Lambda>
struct LambdaPromise : Promise {
  using Promise::Promise;
  typename Promise::ReturnObject get_return_object() noexcept {
    static_assert(std::is_empty_v<Lambda>,
                  "a coroutine lambda captures nothing: pass what it needs as parameters");
    return Promise::begin(std::coroutine_handle<LambdaPromise>::from_promise(*this));
  }
};

template <class Promise, class... A>
struct PromiseFor {
  static_assert(
      parametersAreSafe<A...>,
      "a coroutine is a free function or a member of a TaskHost or Service, and takes its parameters by "
      "value (Ref or shared_ptr for objects)");
  using Type = Promise;
};
template <class Promise, class Self, class... A>
  requires(std::is_reference_v<Self> && !Complete<std::remove_cvref_t<Self>>)
struct PromiseFor<Promise, Self, A...> {
  static_assert((byValue<A> && ...),
                "a coroutine takes its parameters by value (Ref or shared_ptr for objects)");
  using Type = LambdaPromise<Promise, std::remove_cvref_t<Self>>;
};

}  // namespace detail
}  // namespace engine
