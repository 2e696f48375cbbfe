#pragma once
#include "engine/reflection/Members.h"

// Reads records from JSON and writes them. A record is a plain struct whose members are its JSON keys:
//
//   struct Reward {
//     Text id;
//     std::int32_t amount = 0;
//     List<Text> tags;
//   };
//   auto reward = reflect::fromJson<Reward>(text);   throws FormatError: "/tags/0: expected a text, found …"
//   auto text = reflect::toJson(reward);             absent members are left out
namespace reflect {

class Context;

struct Reading {
  // A member that the record lacks is an error: right for files that we write ourselves. Otherwise it is
  // skipped, and a key that fits no member exactly may fit one in other letter case.
  bool strict = false;
  // Numbers and flags may be given as text and texts as numbers or flags, when nothing is lost.
  bool convert = false;
  // A name that an enumeration lacks is read as its value 0 (or as absent), not as an error.
  bool unknownNames = false;
  Context* context = nullptr;  // For custom types.
};

struct Writing {
  // At most so many digits after the point; -1: as many as reading back the same value takes.
  int decimals = -1;
  int indent = 0;  // Spaces for each level; 0: all on one line.
  Context* context = nullptr;
};

// A new record from a text or a Json. Members that the document lacks, or gives as null, keep their defaults.
template <class T>
T fromJson(std::string_view text, const Reading& = {});
template <class T, std::same_as<engine::Json> Json>
T fromJson(const Json& json, const Reading& = {});

// The same into a record that exists. When anything is wrong it stays as it was.
template <class T>
void fill(T& record, std::string_view text, const Reading& = {});
template <class T, std::same_as<engine::Json> Json>
void fill(T& record, const Json& json, const Reading& = {});

template <class T>
std::string toJson(const T& record, const Writing& = {});
template <class T>
engine::Json toValue(const T& record);  // Writes the record as a Json tree instead of a text.

// The work behind them, by descriptor. An error leaves a partly read value.
void read(std::string_view text, const Type&, void* value, const Reading&);
void read(const engine::Json&, const Type&, void* value, const Reading&);
std::string write(const Type&, const void* value, const Writing&);

template <class T>
T fromJson(std::string_view text, const Reading& options) {
  T value{};
  read(text, typeOf<T>(), &value, options);
  return value;
}
template <class T, std::same_as<engine::Json> Json>
T fromJson(const Json& json, const Reading& options) {
  T value{};
  read(json, typeOf<T>(), &value, options);
  return value;
}
template <class T>
void fill(T& record, std::string_view text, const Reading& options) {
  T filled = record;
  read(text, typeOf<T>(), &filled, options);
  record = std::move(filled);
}
template <class T, std::same_as<engine::Json> Json>
void fill(T& record, const Json& json, const Reading& options) {
  T filled = record;
  read(json, typeOf<T>(), &filled, options);
  record = std::move(filled);
}
template <class T>
std::string toJson(const T& record, const Writing& options) {
  return write(typeOf<T>(), &record, options);
}
template <class T>
engine::Json toValue(const T& record) {
  return engine::Json::parse(toJson(record));
}

}  // namespace reflect
