/*
 * Implements the JSON value as a tagged union: kind_ says which member is alive, and copying,
 * swapping and destroying keep the two in step. The accessors check the kind first and throw with
 * the line, while operator[] answers with null instead. Scanner and Writer do the work of parsing
 * and printing.
 */
#include "engine/reflection/Json.h"

#include <cstring>

#include "engine/reflection/Scanner.h"
#include "engine/reflection/Writer.h"

namespace engine {

Json::Json(engine::List<Json> value) noexcept : kind_(Kind::List), list_(std::move(value)) {}
Json::Json(Map<Json> value) noexcept : kind_(Kind::Object), object_(std::move(value)) {}

Json::Json(const Json& other) : kind_(other.kind_), line_(other.line_), integer_(0) {
  switch (kind_) {
    case Kind::Text: new (&text_) engine::Text(other.text_); return;
    case Kind::List: new (&list_) engine::List<Json>(other.list_); return;
    case Kind::Object: new (&object_) Map<Json>(other.object_); return;
    // Also carries over a double, which shares these eight bytes.
    default: integer_ = other.integer_;
  }
}

// Moving and assigning both rest on this, so the line number travels along with the value.
void Json::swap(Json& other) noexcept {  // whatever it holds can be moved by its bytes
  char bytes[sizeof(Json)];
  std::memcpy(bytes, static_cast<void*>(this), sizeof bytes);
  std::memcpy(static_cast<void*>(this), static_cast<void*>(&other), sizeof bytes);
  std::memcpy(static_cast<void*>(&other), bytes, sizeof bytes);
}

// The destructor calls this only from Kind::Text upwards, so what is neither text nor list is an
// object.
void Json::destroy() {
  if (kind_ == Kind::Text) {
    text_.~Text();
  } else if (kind_ == Kind::List) {
    list_.~List();
  } else {
    object_.~Map();
  }
}

Json Json::parse(std::string_view text) {
  reflect::Scanner scanner(text);
  auto json = scanner.value();
  scanner.finish();
  return json;
}

std::string Json::toText() const {
  std::string text;
  reflect::Writer(text, {}).write(*this);
  return text;
}

void Json::expect(Kind kind) const {
  if (kind_ != kind)
    reflect::failAt(nullptr, std::string("expected ") + nameOf(kind) + ", found " + nameOf(kind_), line_);
}

bool Json::boolean() const {
  expect(Kind::Bool);
  return integer_ != 0;
}

std::int64_t Json::integer() const {
  // The range keeps the cast defined: 2^63 itself no longer fits. 3.0 gives 3, while 3.5, NaN and
  // infinity fall through to expect() and throw.
  if (kind_ == Kind::Double && double_ == std::floor(double_) && double_ >= -0x1p63 && double_ < 0x1p63)
    return static_cast<std::int64_t>(double_);
  expect(Kind::Int);
  return integer_;
}

double Json::number() const {
  if (kind_ == Kind::Int) return static_cast<double>(integer_);
  expect(Kind::Double);
  return double_;
}

const engine::Text& Json::text() const {
  expect(Kind::Text);
  return text_;
}

engine::List<Json>& Json::list() {
  expect(Kind::List);
  return list_;
}
const engine::List<Json>& Json::list() const { return const_cast<Json*>(this)->list(); }

Map<Json>& Json::object() {
  expect(Kind::Object);
  return object_;
}
const Map<Json>& Json::object() const { return const_cast<Json*>(this)->object(); }

const Json& Json::operator[](std::string_view key) const {
  // One shared null outlives every call, so lookups can be chained through members that are
  // missing.
  static const Json null;
  auto* member = isObject() ? object_.find(key) : nullptr;
  return member ? *member : null;
}

const Json& Json::operator[](std::size_t index) const {
  static const Json null;
  return isList() && index < list_.size() ? list_[index] : null;
}

// An integer and a double must agree both as doubles and as integers. 2^53 + 1 rounds to 2^53 as a
// double, and only the second comparison tells them apart. The limit comes before integer(), which
// would throw at 2^63.
bool operator==(const Json& a, const Json& b) {
  using Kind = Json::Kind;
  // The largest integer rounds to the floating-point number 2^63, which no integer equals.
  if (a.kind_ != b.kind_)
    return a.isNumber() && b.isNumber() && a.number() == b.number() && a.number() < 0x1p63 &&
           a.integer() == b.integer();
  switch (a.kind_) {
    case Kind::Double: return a.double_ == b.double_;
    case Kind::Text: return a.text_ == b.text_;
    case Kind::List: return a.list_ == b.list_;
    case Kind::Object: return a.object_ == b.object_;
    default: return a.integer_ == b.integer_;
  }
}

const char* nameOf(Json::Kind kind) {
  // Indexed by Kind, so the order must follow the enum.
  constexpr const char* names[] = {"null", "a flag", "a number", "a number", "a text", "a list", "an object"};
  return names[static_cast<std::size_t>(kind)];
}

}  // namespace engine
