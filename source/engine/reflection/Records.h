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
  // When true, a member that the record lacks is an error, which is right for files that we write ourselves.
  // When false, it is skipped, and a key may also match a member in another letter case.
  bool strict = false;
  // Accepts numbers and flags that are given as texts, and texts that are given as numbers or flags, if
  // nothing is lost.
  bool convert = false;
  // Reads an unknown name of an enumeration as the value 0 (or as absent) instead of throwing.
  bool unknownNames = false;
  Context* context = nullptr;  // For custom types.
};

struct Writing {
  // The greatest number of digits after the point; -1 writes as many as are needed to read back the same
  // value.
  int decimals = -1;
  int indent = 0;  // Spaces for each level; 0 writes everything on one line.
  Context* context = nullptr;
};

// Makes a new record from a text or a Json. Members that are missing or null in the document keep their
// defaults.
template <class T>
T fromJson(std::string_view text, const Reading& = {});
template <class T, std::same_as<engine::Json> Json>
T fromJson(const Json& json, const Reading& = {});

// The same for an existing record. After an error it is unchanged.
template <class T>
void fill(T& record, std::string_view text, const Reading& = {});
template <class T, std::same_as<engine::Json> Json>
void fill(T& record, const Json& json, const Reading& = {});

template <class T>
std::string toJson(const T& record, const Writing& = {});
// Writes the record as a Json tree instead of a text.
template <class T>
engine::Json toValue(const T& record);

// The functions that do the work, by descriptor. After an error the value may be partly read.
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
