#pragma once
#include "engine/reflection/Enumeration.h"
#include "engine/text/NumberFormat.h"
#include "engine/time/DateTime.h"

namespace engine {

// A value to be written into a text. It can be made from a text, a number, a bool ("True", "False"), a date,
// a length of time, or anything with a ToString(). It only refers to the value, so never store one.
class FormatArgument {
 public:
  FormatArgument(std::nullptr_t) : FormatArgument("") {}
  FormatArgument(const char* text) : kind_(Kind::Text), text_(text ? text : "") {}
  FormatArgument(float number) : kind_(Kind::Float), float_(number) {}
  FormatArgument(double number) : kind_(Kind::Double), double_(number) {}
  FormatArgument(DateTime date) : kind_(Kind::Date), date_(date) {}
  FormatArgument(Duration duration) : kind_(Kind::Duration), duration_(duration) {}

  template <class T>
    requires std::convertible_to<const T&, std::string_view>
  FormatArgument(const T& text) : kind_(Kind::Text), text_(text) {}

  template <std::same_as<char> T>
  FormatArgument(const T& character) : kind_(Kind::Text), text_(&character, 1) {}

  template <std::same_as<bool> T>
  FormatArgument(T value) : FormatArgument(value ? "True" : "False") {}

  template <std::integral T>
    requires(!std::same_as<T, char> && !std::same_as<T, bool>)
  FormatArgument(T number) : kind_(Kind::Whole), whole_(WholeNumber::of(number)) {}

  template <class T>  // An enumeration is written by name, or by number when the value has no name.
    requires std::is_enum_v<T>
  FormatArgument(T value) : FormatArgument(reflect::nameOf(value)) {
    if (text_.empty()) *this = FormatArgument(static_cast<std::underlying_type_t<T>>(value));
  }

  template <class T>  // An empty optional is written as an empty text.
  FormatArgument(const std::optional<T>& value)
      : FormatArgument(value ? FormatArgument(*value) : FormatArgument(nullptr)) {}

  template <class T>
    requires requires(const T& object) { object.ToString(); }
  FormatArgument(const T& object)
      : kind_(Kind::Object), object_{&object, [](const void* that) -> std::string {
                                       return static_cast<const T*>(that)->ToString();
                                     }} {}

  // Throws FormatError when this kind of value has no such form.
  void write(std::string& out, std::string_view form, const Culture& culture) const;

 private:
  enum class Kind : std::uint8_t { Text, Whole, Float, Double, Date, Duration, Object };
  struct Object {
    const void* object;
    std::string (*toString)(const void*);
  };

  Kind kind_;
  union {
    std::string_view text_;
    WholeNumber whole_;
    float float_;
    double double_;
    DateTime date_;
    Duration duration_;
    Object object_;
  };
};

// The arguments of one call, written as {name, count}. Use it only as a parameter.
class FormatArguments : public std::span<const FormatArgument> {
 public:
  FormatArguments() = default;
  FormatArguments(std::initializer_list<FormatArgument> arguments)
      : span(arguments.begin(), arguments.size()) {}
  FormatArguments(const std::vector<FormatArgument>& arguments) : span(arguments) {}
};

}  // namespace engine
