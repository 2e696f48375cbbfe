#pragma once
#include <any>

#include "engine/reflection/Text.h"
#include "engine/tasks/Service.h"

namespace Aldoran {

// Values of any types, for a state that is entered or a view that opens. The receiver asks for the types that
// it expects. A value that is missing, null or of another type reads as the type's default value:
//
//   Args args("chapter1", hero, true);
//   args.Get<Text>(0)                          "chapter1"
//   args.Get<std::shared_ptr<Character>>(1)    the hero, if Hero derives from Character
//   args.Get<std::int32_t>(2)                  0
//   args.TryGet<Task<>>(2)                     std::nullopt
//
// All kinds of texts count as one type, all integers, and all floating-point numbers. An object may be given
// and read as pointer, Ref or std::shared_ptr, of any of its classes and interfaces. Everything else is read
// as exactly the type that it was given as.
class Args {
 public:
  Args() = default;
  template <class... Values>
    requires(sizeof...(Values) > 0 && !(std::same_as<std::remove_cvref_t<Values>, Args> || ...))
  explicit Args(Values&&... values) {
    std::vector<std::any> list;
    list.reserve(sizeof...(Values));
    (list.push_back(Pack(std::forward<Values>(values))), ...);
    _values = std::make_shared<const std::vector<std::any>>(std::move(list));
  }

  std::size_t size() const { return _values ? _values->size() : 0; }

  template <class T>
  std::optional<T> TryGet(std::size_t index) const {
    return index < size() ? Unpack<T>((*_values)[index]) : std::nullopt;
  }
  template <class T>
  T Get(std::size_t index) const {
    return TryGet<T>(index).value_or(T());
  }

  // Returns the Parameters of a view, a popup or a state, which are the first value: a reference into these
  // Args for a struct, a copy for a pointer to a record. Throws ArgumentError when they are missing.
  template <class Parameters>
  decltype(auto) Read() const;

 private:
  struct Object {
    Ref<Tracked> object;
    std::shared_ptr<const void> owner;  // Set when the value was given as std::shared_ptr.
  };
  template <class T>
  static std::any Pack(T&& value);
  template <class T>
  static std::optional<T> Unpack(const std::any& value);

  std::shared_ptr<const std::vector<std::any>> _values;  // Copies share them.
};

// A view or a state that declares `Parameters` can be opened or entered only with these:
//
//   struct Parameters { Text ShopId; bool ShowsOffer = false; };
//   Transition::Sibling<ShopState>({.ShopId = "Daily"})
template <class T>
concept HasParameters = requires { typename T::Parameters; };

// The Parameters of a view or a state that takes none.
struct NoParameters {};
template <class T>
concept TakesNoParameters = HasParameters<T> && std::same_as<typename T::Parameters, NoParameters>;

// ---- Internals

namespace detail {

template <class T>
T* addressOf(T* pointer) {
  return pointer;
}
template <class Pointer>
auto addressOf(const Pointer& pointer) -> decltype(pointer.get()) {
  return pointer.get();
}
template <class Pointer>
using Pointee = std::remove_pointer_t<decltype(addressOf(std::declval<const Pointer&>()))>;

template <class T>
concept ObjectPointer = std::is_polymorphic_v<Pointee<T>>;
template <class T>
concept Integer = std::integral<T> && !std::same_as<T, bool>;

}  // namespace detail

template <class Parameters>
decltype(auto) Args::Read() const {
  constexpr const char* missing = "a view or a state was not given its Parameters";
  if constexpr (detail::ObjectPointer<Parameters>) {
    if (std::optional<Parameters> record = TryGet<Parameters>(0)) return Parameters(std::move(*record));
    throw ArgumentError(missing);
  } else {
    const Parameters* parameters = size() > 0 ? std::any_cast<Parameters>(&_values->front()) : nullptr;
    if (!parameters) throw ArgumentError(missing);
    return *parameters;
  }
}

template <class T>
std::any Args::Pack(T&& value) {
  using Value = std::decay_t<T>;
  if constexpr (std::same_as<Value, std::nullptr_t>) {
    return {};
  } else if constexpr (std::convertible_to<Value, std::string_view>) {
    return Text(std::forward<T>(value));
  } else if constexpr (detail::ObjectPointer<Value>) {
    // Throws when the object is not Tracked.
    const Ref<detail::Pointee<Value>> object = detail::addressOf(value);
    Object kept{.object = dynamic_cast<Tracked*>(object.get())};
    if constexpr (std::convertible_to<Value, std::shared_ptr<const void>>) kept.owner = value;
    return kept;
  } else if constexpr (detail::Integer<Value>) {
    return static_cast<std::int64_t>(value);
  } else if constexpr (std::floating_point<Value>) {
    return static_cast<double>(value);
  } else {
    return std::forward<T>(value);
  }
}

template <class T>
std::optional<T> Args::Unpack(const std::any& value) {
  if constexpr (std::convertible_to<T, std::string_view>) {
    if (const Text* text = std::any_cast<Text>(&value); text && *text) return T(*text);
  } else if constexpr (detail::ObjectPointer<T>) {
    const Object* kept = std::any_cast<Object>(&value);
    auto* object = dynamic_cast<detail::Pointee<T>*>(kept ? kept->object.get() : nullptr);
    if constexpr (std::constructible_from<T, std::shared_ptr<void>, decltype(object)>) {
      if (auto* service = dynamic_cast<Service*>(object)) return T(service->shared_from_this(), object);
    } else {
      if (object) return T(object);
    }
  } else if constexpr (detail::Integer<T>) {
    if (const auto* number = std::any_cast<std::int64_t>(&value)) return static_cast<T>(*number);
  } else if constexpr (std::floating_point<T>) {
    if (const auto* number = std::any_cast<double>(&value)) return static_cast<T>(*number);
  } else {
    if (const T* same = std::any_cast<T>(&value)) return *same;
  }
  return std::nullopt;
}

}  // namespace Aldoran
