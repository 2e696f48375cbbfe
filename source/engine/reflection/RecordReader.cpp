/*
 * Fills existing objects from JSON, guided by their type descriptors. One switch on the kind of a
 * type sends each value to its reader, and lists, maps and records call back into that switch for
 * what they hold. The same code runs on a text or on a parsed tree; a record that holds other
 * records is first turned from text into a tree. Options decide whether texts and numbers may
 * stand for each other, and how unknown keys and names are treated.
 */
#include "engine/reflection/Custom.h"
#include "engine/reflection/Enumeration.h"
#include "engine/reflection/JsonSource.h"
#include "engine/reflection/RecordPlan.h"
#include "engine/reflection/Records.h"
#include "engine/reflection/Scanner.h"
#include "engine/reflection/Values.h"

namespace reflect {
namespace {

using engine::RawList, engine::RawMap;

// Reads values by their descriptor from a Scanner (for a text) or a JsonSource.
template <class Source>
class Reader {
 public:
  // Source and options are kept by reference, so both must outlive the reader.
  Reader(Source& source, const Reading& options) : source_(source), options_(options) {}

  void value(const Type& type, void* at) {
    switch (type.kind) {
      case Kind::Bool: *static_cast<bool*>(at) = boolean(); return;
      case Kind::Integer: integer(type, at); return;
      case Kind::Float: number(*static_cast<float*>(at)); return;
      case Kind::Double: number(*static_cast<double*>(at)); return;
      case Kind::Enumeration: enumeration(type, at); return;
      case Kind::String: static_cast<std::string*>(at)->assign(text()); return;
      case Kind::Text: static_cast<engine::Text*>(at)->assign(text()); return;
      case Kind::Json: *static_cast<engine::Json*>(at) = source_.value(); return;
      case Kind::Custom: custom(type, at); return;
      case Kind::Optional:
        if (type.element->kind == Kind::Enumeration) {
          // The element has to exist before it can be read into. An unknown name then takes it
          // away again, so the optional ends up absent instead of holding 0.
          if (!enumeration(*type.element, type.emplace(at))) type.reset(at);
          return;
        }
        [[fallthrough]];
      case Kind::Shared: value(*type.element, type.emplace(at)); return;
      case Kind::List: list(type, *static_cast<RawList*>(at)); return;
      case Kind::Map: map(type, *static_cast<RawMap*>(at)); return;
      case Kind::Record: record(type, at); return;
    }
  }

 private:
  bool boolean() {
    if (!options_.convert || !source_.isText()) return source_.boolean();
    auto text = source_.text();
    if (text == "true" || text == "True") return true;
    if (text != "false" && text != "False") source_.fail("expected a flag, found another text");
    return false;
  }

  std::string_view digits() {
    if (!options_.convert || !source_.isText()) return source_.number();
    // Kept in a member because the returned digits are a view into it; the next conversion
    // overwrites them.
    converted_ = source_.text();
    Scanner scanner(converted_);
    if (!scanner.isNumber()) source_.fail("expected a number, found another text");
    auto digits = scanner.number();
    // The number must fill the whole text: in "12px" the digits would be 2 characters out of 4.
    if (digits.size() != converted_.size()) source_.fail("expected a number, found another text");
    return digits;
  }

  template <class Number>
  void number(Number& at) {
    if (!parseNumber(digits(), at)) source_.fail("a number out of range");
  }

  void integer(const Type& type, void* at) {
    auto text = digits();
    std::int64_t whole = 0;
    // Whole numbers are tried first, so that large ones don't lose digits on the way through a
    // double.
    if (!parseWhole(text, whole)) {  // 3.0 and 3e2 are whole numbers too
      double number = 0;
      // Up to 9e15, a little below 2^53, a double holds every whole number exactly. So 3e2 becomes
      // 300, while 1e16 is refused in this notation.
      if (!parseNumber(text, number) || std::abs(number) > 9e15) source_.fail("a number out of range");
      if (number != std::floor(number)) source_.fail("expected a whole number");
      whole = static_cast<std::int64_t>(number);
    }
    if (!storeInteger(type, at, whole)) source_.fail("a number out of range");
  }

  bool enumeration(const Type& type, void* at) {  // false for an unknown name that is read as 0
    if (!source_.isText()) {
      // A number is stored as it is, without a check that an enumerator has this value.
      integer(type, at);
      return true;
    }
    auto name = source_.text();
    auto value = enumeratorValue(type, name);
    if (!value && !options_.unknownNames) source_.fail("there is no value named '" + std::string(name) + "'");
    storeInteger(type, at, value.value_or(0));
    // The value is 0 by now if the name was unknown; the result lets the caller tell this from a
    // real 0.
    return value.has_value();
  }

  std::string_view text() {
    if (!options_.convert || source_.isText()) return source_.text();
    if (source_.isFlag()) return source_.boolean() ? "true" : "false";
    return source_.isNumber() ? source_.number() : source_.text();
  }

  void custom(const Type& type, void* at) {
    const auto& json = source_.value();
    try {
      type.custom->read(at, json, options_.context);
    } catch (const engine::Error& error) {
      // The custom type reports only its own error, so the place reached in the document and the
      // line are added here.
      failInside(source_.place ? source_.place->text() : "", error.what(), json.line());
    }
  }

  void list(const Type& type, RawList& list) {
    list.release(*type.ops);
    // Makes an empty list in the document a present list without elements, not an absent one.
    list.makePresent();
    source_.list([&] {
      auto* element = list.append(*type.ops);
      // A null still takes up a place: [1, null, 3] read as integers gives 1, 0, 3.
      if (!source_.takeNull()) value(*type.element, element);
    });
  }

  void map(const Type& type, RawMap& map) {
    map.release(*type.ops);
    map.makePresent();
    source_.object([&](std::string_view key) {
      // A key that comes twice starts again from the default, so nothing of its first value shows
      // through in the second.
      auto* entry = map.renew(key, *type.ops);
      if (!source_.takeNull()) value(*type.element, entry);
    });
  }

  void record(const Type& type, void* at) {
    auto& plan = RecordPlan::of(type);
    // A record inside another keeps the values that the document doesn't give. When its key comes twice, the first
    // one must leave no trace, and in a Json only the last is left.
    if constexpr (std::is_same_v<Source, Scanner>)
      if (plan.holdsRecords) return throughJson(type, at);
    isInOrder() ? membersInOrder(plan, at) : membersByKey(plan, at);
    // Looks at the object, not at the document: a required member that had a value before the
    // reading counts as given, and one that was absent and is given as null does not.
    for (auto* member : plan.required)
      if (isAbsent(*member->type, member->of(at)))
        source_.fail("the member '" + member->key + "' is missing");
  }

  // Authored files may write [1, 2] for {"x": 1, "y": 2}.
  bool isInOrder() const {
    if constexpr (std::is_same_v<Source, JsonSource>) return options_.strict && source_.value().isList();
    return false;
  }

  void membersInOrder(const RecordPlan& plan, void* at) {
    std::size_t next = 0;
    source_.list([&] {
      // Too many values are an error, but too few are not: the members left over keep what they
      // had, and the check for required ones follows.
      if (next == plan.members.size()) source_.fail("there are too many values");
      const auto& member = plan.members[next++];
      if (!source_.takeNull()) value(*member.type, member.of(at));
    });
  }

  void membersByKey(const RecordPlan& plan, void* at) {
    // Lives across all keys of the object, so that a document in the order of the members finds
    // each one at the first try.
    std::size_t next = 0;
    source_.object([&](std::string_view key) {
      auto* member = plan.find(key, next, options_.strict);
      if (member) {
        if (!source_.takeNull())
          value(*member->type, member->of(at));
        else if (member->type->kind == Kind::Optional && member->type->element->kind == Kind::Json)
          // It can hold a given null.
          *static_cast<engine::Json*>(member->type->emplace(member->of(at))) = nullptr;
      } else {
        if (options_.strict) source_.fail("there is no such member");
        source_.skip();
      }
    });
  }

  void throughJson(const Type& type, void* at) {
    auto json = source_.value();
    // Passes on the place reached so far, so that errors inside the tree can still name the way
    // from the top of the document.
    JsonSource source(json, source_.place);
    Reader<JsonSource>(source, options_).value(type, at);
  }

  Source& source_;
  const Reading& options_;
  std::string converted_;
};

}  // namespace

void read(std::string_view text, const Type& type, void* value, const Reading& options) {
  Scanner scanner(text);
  Reader(scanner, options).value(type, value);
  scanner.finish();
}

void read(const engine::Json& json, const Type& type, void* value, const Reading& options) {
  JsonSource source(json);
  Reader(source, options).value(type, value);
}

}  // namespace reflect
