#pragma once
#include "engine/reflection/Map.h"

namespace engine {

// Any JSON value. Objects keep the order of their members; whole numbers stay exact to 64 bits and apart from
// floating-point ones.
//
//   Json data = Json::parse(text);                      throws FormatError, with the line
//   data["offers"][0]["id"].text()                      a missing member or element reads as null
//   data.object()["price"] = 5;                         asking for another kind than it is throws FormatError
//   Json made = Map<Json>{{"id", "a"}, {"tags", List<Json>{"x", 1.5}}};
class Json {
 public:
  enum class Kind : std::uint8_t { Null, Bool, Int, Double, Text, List, Object };

  Json() noexcept : integer_(0) {}
  Json(std::nullptr_t) noexcept : Json() {}
  template <std::integral T>  // Takes bool and the integers, but never a pointer.
  Json(T value) noexcept
      : kind_(std::is_same_v<T, bool> ? Kind::Bool : Kind::Int), integer_(static_cast<std::int64_t>(value)) {
    if constexpr (sizeof(T) == 8 && std::is_unsigned_v<T>)
      if (integer_ < 0) *this = static_cast<double>(value);
  }
  Json(double value) noexcept : kind_(Kind::Double), double_(value) {}
  Json(engine::Text value) noexcept : kind_(value ? Kind::Text : Kind::Null), text_(std::move(value)) {}
  Json(const char* value) : Json(engine::Text(value)) {}
  Json(std::string_view value) : Json(engine::Text(value)) {}
  Json(const std::string& value) : Json(engine::Text(value)) {}
  Json(engine::List<Json> value) noexcept;
  Json(Map<Json> value) noexcept;
  Json(const Json&);
  Json(Json&& other) noexcept : Json() { swap(other); }
  Json& operator=(Json other) noexcept {
    swap(other);
    return *this;
  }
  ~Json() {
    if (kind_ >= Kind::Text) destroy();
  }
  void swap(Json& other) noexcept;

  static Json parse(std::string_view text);
  std::string toText() const;

  Kind kind() const { return kind_; }
  bool isNull() const { return kind_ == Kind::Null; }
  bool isNumber() const { return kind_ == Kind::Int || kind_ == Kind::Double; }
  bool isText() const { return kind_ == Kind::Text; }
  bool isList() const { return kind_ == Kind::List; }
  bool isObject() const { return kind_ == Kind::Object; }

  bool boolean() const;
  std::int64_t integer() const;  // Also accepts a floating-point number without a fraction.
  double number() const;
  const engine::Text& text() const;
  engine::List<Json>& list();
  const engine::List<Json>& list() const;
  Map<Json>& object();
  const Map<Json>& object() const;

  // Returns a member or element, or null when there is none or this is no object or list.
  const Json& operator[](std::string_view key) const;
  const Json& operator[](std::size_t index) const;

  // The line of the text from which it was read, counted from 1; 0 when code has made it.
  std::uint32_t line() const { return line_; }
  void setLine(std::uint32_t line) { line_ = line; }

  // The order of members doesn't matter, and 1 equals 1.0.
  friend bool operator==(const Json& a, const Json& b);

 private:
  void destroy();
  void expect(Kind) const;

  Kind kind_ = Kind::Null;
  std::uint32_t line_ = 0;
  union {
    std::int64_t integer_;
    double double_;
    engine::Text text_;
    engine::List<Json> list_;
    Map<Json> object_;
  };
};

// Returns "text", "a list" and so on, for error messages.
const char* nameOf(Json::Kind);

}  // namespace engine
