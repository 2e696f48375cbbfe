/*
 * Reads a field as a literal value or as the name of a variable, and connects it to a variable
 * when it is copied for a tree. read() only stores a name, because the lookup needs the variables
 * that a VariableBinder brings to copy(). Until then a named field has no variable.
 */
#include "engine/trees/SharedValue.h"

#include "engine/trees/VariableKind.h"

namespace engine {

void SharedValueType::read(void* value, const Json& from, reflect::Context* context) const {
  auto& field = *static_cast<SharedValueBase*>(value);
  if (from.isText() && from.text().view().starts_with('=')) {
    // "=Target" is stored as "Target". Text without the sign is read as a literal.
    field.name_ = from.text().view().substr(1);
    field.variable_ = nullptr;
    return;
  }
  const VariableKind* kind = VariableKind::of(type_);
  if (!kind) throw FormatError("expected the name of a global variable, such as \"=Name\"");
  field.name_ = {};
  field.variable_ = kind->read(from, context);
}

void SharedValueType::copy(void* to, const void* from, reflect::Context* context) const {
  auto& field = *static_cast<SharedValueBase*>(to);
  // Without a binder this is all that happens, and both fields share one variable.
  field = *static_cast<const SharedValueBase*>(from);
  auto* binder = dynamic_cast<VariableBinder*>(context);
  if (!binder) return;
  if (field.name_) {
    field.variable_ = variableFor(field.name_, binder->variables);
  } else if (field.variable_) {
    // A literal gets a new variable in each bound copy, so changing it there leaves the source as
    // it was.
    field.variable_ = field.variable_->copy();
    binder->variables.add({.variable = field.variable_});
  }
}

std::shared_ptr<TreeVariable> SharedValueType::variableFor(const Text& name, const TreeVariables& own) const {
  auto variable = own.named(name);
  // The tree's own variable hides a global one of the same name, even if only the global one has
  // the right type.
  if (!variable) variable = TreeVariables::globals().named(name);
  if (!variable) throw NotFoundError("there is no variable \"" + name + "\"");
  if (variable->type() != type_)
    throw FormatError("the variable \"" + name + "\" is of the kind " +
                      VariableKind::nameOf(variable->type()) + ", but the field takes " +
                      VariableKind::nameOf(type_));
  return variable;
}

}  // namespace engine
