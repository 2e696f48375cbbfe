#pragma once
#include "engine/trees/TreeVariables.h"

namespace engine {

// A type of variable that files can declare and give values to.
struct VariableKind {
  std::string_view name;
  const std::type_info& type;
  // A JSON null gives the default value.
  std::shared_ptr<TreeVariable> (*read)(const Json& value, reflect::Context* context);

  static const VariableKind* named(std::string_view name);
  static const VariableKind* of(const std::type_info& type);
  // For messages. It also accepts a type that is no kind.
  static std::string nameOf(const std::type_info& type);
};

}  // namespace engine
