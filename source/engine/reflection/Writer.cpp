/*
 * Turns a value into JSON text by walking its type descriptor. write() handles absence, and
 * writePresent() picks the form by kind and calls write() again for whatever the value contains.
 * Custom types first produce an engine::Json tree, which has its own overload of the same walk.
 * Everything is appended to one string, whose last character also tells next() and close() whether
 * a bracket has just been opened.
 */
#include "engine/reflection/Writer.h"

#include <charconv>

#include "engine/reflection/Custom.h"
#include "engine/reflection/Enumeration.h"
#include "engine/reflection/Number.h"
#include "engine/reflection/RecordPlan.h"
#include "engine/reflection/Values.h"

namespace reflect {

void Writer::write(const Type& type, const void* value) {
  if (isAbsent(type, value)) {
    to_ += "null";
  } else {
    writePresent(type, value);
  }
}

// Needs a value that isAbsent() has ruled present, because texts and contents are dereferenced
// here without another check.
void Writer::writePresent(const Type& type, const void* value) {
  switch (type.kind) {
    case Kind::Bool: to_ += *static_cast<const bool*>(value) ? "true" : "false"; return;
    case Kind::Integer: writeInteger(integerOf(type, value)); return;
    case Kind::Float: appendNumber(to_, *static_cast<const float*>(value), options_.decimals); return;
    case Kind::Double: appendNumber(to_, *static_cast<const double*>(value), options_.decimals); return;
    case Kind::String: writeText(*static_cast<const std::string*>(value)); return;
    case Kind::Text: writeText(*static_cast<const engine::Text*>(value)); return;
    case Kind::Json: write(*static_cast<const engine::Json*>(value)); return;
    case Kind::Custom: write(type.custom->write(value, options_.context)); return;
    case Kind::Optional:
    // Goes back through write(), since the content may be absent in its own right, such as an
    // optional that holds a null shared record.
    case Kind::Shared: write(*type.element, contentOf(type, value)); return;
    case Kind::Enumeration: {
      auto number = integerOf(type, value);
      // A number without an enumerator name is written as a plain integer, so the value is not
      // lost.
      auto name = enumeratorName(type, number);
      return name.empty() ? writeInteger(number) : writeText(name);
    }
    case Kind::List:
      open('[');
      forElements(type, value, [&](auto* element) {
        next();
        write(*type.element, element);
      });
      return close(']');
    case Kind::Map:
      open('{');
      forElements(type, value, [&](auto* entry) {
        key(*reinterpret_cast<const engine::Text*>(entry));
        write(*type.element, entry + type.ops->valueAt);
      });
      return close('}');
    case Kind::Record:
      open('{');
      for (auto& member : RecordPlan::of(type).members) writeMember(member, member.of(value));
      return close('}');
  }
}

void Writer::writeMember(const Member& member, const void* value) {
  // An absent member is left out together with its key. Absent list elements and map values become
  // null instead, which keeps list positions and map keys.
  if (isAbsent(*member.type, value)) return;
  if (member.type->kind != Kind::Custom) {
    key(member);
    return writePresent(*member.type, value);
  }
  // The custom type has to run before the key is written, because only its result shows whether
  // the member is to be left out.
  if (auto json = member.type->custom->write(value, options_.context); !json.isNull()) {
    key(member);
    write(json);
  }
}

void Writer::write(const engine::Json& json) {
  using Json = engine::Json;
  switch (json.kind()) {
    case Json::Kind::Null: to_ += "null"; return;
    case Json::Kind::Bool: to_ += json.boolean() ? "true" : "false"; return;
    case Json::Kind::Int: writeInteger(json.integer()); return;
    case Json::Kind::Double: appendNumber(to_, json.number(), options_.decimals); return;
    case Json::Kind::Text: writeText(json.text()); return;
    case Json::Kind::List:
      open('[');
      for (auto& element : json.list()) {
        next();
        write(element);
      }
      return close(']');
    case Json::Kind::Object:
      open('{');
      for (auto& [name, member] : json.object()) {
        key(name);
        write(member);
      }
      return close('}');
  }
}

void Writer::writeInteger(std::int64_t number) {
  // The longest 64-bit number, -9223372036854775808, takes 20 characters, so to_chars cannot run
  // out of room.
  char digits[24];
  to_.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
}

void Writer::writeText(std::string_view text) {
  to_ += '"';
  auto *at = text.data(), *end = at + text.size();
  while (at < end) {
    // Characters that need no escape are appended as one run. The unsigned comparison lets the
    // bytes of multi-byte UTF-8 characters pass unchanged; as signed chars they would be below the
    // space.
    auto* plain = at;
    while (at < end && static_cast<std::uint8_t>(*at) >= ' ' && *at != '"' && *at != '\\') at++;
    to_.append(plain, at);
    if (at == end) break;
    to_ += '\\';
    switch (char c = *at++) {
      case '\n': to_ += 'n'; break;
      case '\r': to_ += 'r'; break;
      case '\t': to_ += 't'; break;
      case '"':
      case '\\': to_ += c; break;
      default: to_ += c < 16 ? "u000" : "u001"; to_ += "0123456789abcdef"[c & 15];
    }
  }
  to_ += '"';
}

void Writer::open(char bracket) {
  to_ += bracket;
  depth_++;
}

void Writer::newLine() {
  // With an indent of 2 and a depth of 3, the new line starts with 6 spaces. An indent of 0 keeps
  // everything on one line.
  if (options_.indent > 0) to_.append("\n").append(std::size_t(depth_) * std::size_t(options_.indent), ' ');
}

void Writer::next() {
  // An opening bracket at the end means that this is the first element. A text that ends in a
  // bracket cannot be mistaken for one, because its closing quote follows.
  if (to_.back() != '[' && to_.back() != '{') to_ += ',';
  newLine();
}

void Writer::key(std::string_view key) {
  next();
  writeText(key);
  to_ += options_.indent > 0 ? ": " : ":";
}

void Writer::key(const Member& member) {
  next();
  // Appended as it stands, without the escaping that writeText() does for other keys.
  to_ += member.quotedKey;
  to_ += options_.indent > 0 ? ": " : ":";
}

void Writer::close(char bracket) {
  // The depth drops first, so that the closing bracket lines up with the line that opened it. An
  // empty list or object stays closed up, as [] or {}.
  depth_--;
  if (to_.back() != '[' && to_.back() != '{') newLine();
  to_ += bracket;
}

std::string write(const Type& type, const void* value, const Writing& options) {
  std::string text;
  Writer(text, options).write(type, value);
  return text;
}

}  // namespace reflect
