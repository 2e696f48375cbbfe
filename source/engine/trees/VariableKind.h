#pragma once
#include "engine/trees/TreeVariables.h"

namespace engine {

// A type of variable that files can declare and spell values of.
struct VariableKind {
  std::string_view name;
  const std::type_info& type;
  // Null gives the default.
  std::shared_ptr<TreeVariable> (*read)(const Json& value, reflect::Context* context);

  static const VariableKind* named(std::string_view name);
  static const VariableKind* of(const std::type_info& type);
  static std::string nameOf(const std::type_info& type);  // For messages; also of a type that is no kind.
};

}  // namespace engine
