#pragma once
#include "engine/maths/Vec3.h"
#include "engine/reflection/Json.h"

namespace engine {

// Where an object was written, for error messages.
struct AuthoredPlace {
  std::string object;  // The path from the top, such as "/Panel/Ok"; empty for the top of a template.
  std::vector<std::string> uses;  // The templates that the object was made from.

  // Throws a FormatError. `what` begins with its place inside the object, such as "/Label/fontSize: …";
  // `writtenIn` is the used template that its line belongs to, or empty for the file that is being read.
  [[noreturn]] void fail(const std::string& what, const std::string& writtenIn) const;
};

struct AuthoredComponent {
  Json type;    // A text, with its line.
  Json fields;  // An object, which may hold "enabled".
  // The used template that each field comes from, and under the empty key the type. The file's own are left out.
  std::map<std::string, std::string, std::less<>> writtenIn;

  std::string fileOf(std::string_view field) const;
};

struct AuthoredProperties {
  Text name;
  std::int32_t layer = 0;
  bool active = true;
  Vec3 position;
  Vec3 rotation;  // Degrees; z is applied first, then x, then y.
  Vec3 scale{1, 1, 1};
};

// A scene object as a file means it, with the short form spelled out.
struct AuthoredObject : AuthoredProperties {
  AuthoredPlace place;
  std::vector<AuthoredComponent> components;
  std::vector<AuthoredObject> children;
};

}  // namespace engine
