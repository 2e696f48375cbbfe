// Documents from outside, read as a free value and into a record of all kinds of members.
#include "engine/reflection/Records.h"

namespace {

using namespace engine;

// Values below zero and far apart, so that an enum can't pass as a small unsigned number.
enum class Kind { None = -1, One, Two, Far = 1 << 20 };

struct Point {
  double x = 1, y = 2;
};
struct Base {
  Text id;
  std::int8_t small = 0;
  bool on = false;
};
// Contains itself through a pointer and through a list, so documents can nest to different depths.
// The members of Base are read and written as part of it.
struct Record : Base {
  std::int64_t whole = 0;
  std::optional<std::uint32_t> limit;
  Kind kind = Kind::One;
  Point point;
  Map<Point> points;
  List<List<Text>> texts;
  Shared<Record> next;
  List<Record> all;
  Json free;
  std::string plain;
  using Fields =
      reflect::Derived<Base, &Record::whole, &Record::limit, &Record::kind, &Record::point, &Record::points,
                       &Record::texts, &Record::next, &Record::all, &Record::free, &Record::plain>;
};

// What it writes again, or nothing when it can't be read.
template <class Document>
std::optional<std::string> rewritten(const Document& document, const reflect::Reading& options) {
  try {
    return reflect::toJson(reflect::fromJson<Record>(document, options));
  } catch (const FormatError&) { return std::nullopt; }
}

void check(bool holds) {
  if (!holds) std::abort();
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const std::uint8_t* data, std::size_t size) {
  const std::string_view text(reinterpret_cast<const char*>(data), size);
  Json json;
  try {
    json = Json::parse(text);
  } catch (const FormatError&) {
    // What isn't JSON must not become a record either, though the record is read straight from the
    // text.
    check(!rewritten(text, {}));
    return 0;
  }
  const auto again = json.toText();
  // Writing is stable: the second text equals the first.
  check(Json::parse(again) == json && Json::parse(again).toText() == again);

  const auto record = rewritten(text, {.strict = true});
  // Reading from the text and from the parsed value must agree, also in refusing, since two empty
  // results are equal.
  check(record == rewritten(json, {.strict = true}));
  if (record) check(record == rewritten(*record, {.strict = true}));
  // Lenient reading takes converted values and unknown names, but what it writes must then be
  // readable without these options.
  const auto converted = rewritten(text, {.convert = true, .unknownNames = true});
  if (converted) check(converted == rewritten(*converted, {}));
  return 0;
}
