#include <list>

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

// Reads values by their descriptor from a Scanner (text) or a JsonSource.
template <class Source>
class Reader {
 public:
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
      case Kind::Shared:
        wasUnknownName_ = false;
        value(*type.element, type.emplace(at));
        if (type.element->kind == Kind::Enumeration && wasUnknownName_) type.reset(at);
        return;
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
    converted_ = source_.text();
    Scanner scanner(converted_);
    if (!scanner.isNumber()) source_.fail("expected a number, found another text");
    auto digits = scanner.number();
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
    if (!parseWhole(text, whole)) {  // 3.0 and 3e2 are whole numbers too
      double number = 0;
      if (!parseNumber(text, number) || std::abs(number) > 9e15) source_.fail("a number out of range");
      if (number != std::floor(number)) source_.fail("expected a whole number");
      whole = static_cast<std::int64_t>(number);
    }
    if (!storeInteger(type, at, whole)) source_.fail("a number out of range");
  }

  void enumeration(const Type& type, void* at) {
    if (!source_.isText()) return integer(type, at);
    auto name = source_.text();
    auto value = enumeratorValue(type, name);
    wasUnknownName_ = !value;
    if (!value && !options_.unknownNames) source_.fail("there is no value named '" + std::string(name) + "'");
    storeInteger(type, at, value.value_or(0));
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
    } catch (const engine::Error& error) { failAt(source_.place, error.what(), json.line()); }
  }

  void list(const Type& type, RawList& list) {
    list.release(*type.ops);
    list.makePresent();
    source_.list([&] {
      auto* element = list.append(*type.ops);
      if (!source_.takeNull()) value(*type.element, element);
    });
  }

  void map(const Type& type, RawMap& map) {
    map.release(*type.ops);
    map.makePresent();
    source_.object([&](std::string_view key) {
      auto* entry = map.findOrAppend(key, *type.ops);
      if (!source_.takeNull()) value(*type.element, entry);
    });
  }

  void record(const Type& type, void* at) {
    auto& plan = RecordPlan::of(type);
    std::size_t next = 0;
    source_.object([&](std::string_view key) {
      auto* member = plan.find(key, next, options_.strict);
      if (member) {
        if (!source_.takeNull()) value(*member->type, member->of(at));
      } else {
        if (options_.strict) source_.fail("there is no such member");
        source_.skip();
      }
    });
    for (auto* member : plan.required)
      if (isAbsent(*member->type, member->of(at)))
        source_.fail("the member '" + member->key + "' is missing");
  }

  Source& source_;
  const Reading& options_;
  std::string converted_;
  bool wasUnknownName_ = false;  // of the enumeration read last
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

namespace {

// A record's former members, for the case that reading new ones fails half-way.
class Saved {
 public:
  Saved(const Type& type, void* record) : type_(type), record_(record) {
    for (auto& part : RecordPlan::of(type).parts) {
      auto& kept = parts_.emplace_back(*part.type);
      copy(*part.type, kept.memory, static_cast<char*>(record) + part.offset);
    }
  }
  void restore() {
    auto part = parts_.begin();
    for (auto& [type, offset] : RecordPlan::of(type_).parts)
      copy(*type, static_cast<char*>(record_) + offset, (part++)->memory);
  }

 private:
  struct Part {
    const Type& type;
    void* memory;

    explicit Part(const Type& of) : type(of), memory(::operator new(of.size)) { type.ops->construct(memory); }
    Part(const Part&) = delete;
    ~Part() {
      if (type.ops->destroy) type.ops->destroy(memory);
      ::operator delete(memory);
    }
  };

  const Type& type_;
  void* record_;
  std::list<Part> parts_;
};

template <class Document>
void fillFrom(const Document& document, const Type& type, void* record, const Reading& options) {
  Saved saved(type, record);
  try {
    read(document, type, record, options);
  } catch (...) {
    saved.restore();
    throw;
  }
}

}  // namespace

void fill(std::string_view text, const Type& type, void* record, const Reading& options) {
  fillFrom(text, type, record, options);
}
void fill(const engine::Json& json, const Type& type, void* record, const Reading& options) {
  fillFrom(json, type, record, options);
}

}  // namespace reflect
