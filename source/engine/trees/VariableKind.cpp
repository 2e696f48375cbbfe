/*
 * Ties the type names that files may use to C++ types and to functions that make a variable from
 * JSON. One table holds these kinds. The lookups by name and by type walk it from the front and
 * return pointers into it, which stay valid for the whole program.
 */
#include "engine/trees/VariableKind.h"

#include "engine/core/TypeName.h"
#include "engine/maths/Vec2.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

// The lambda captures nothing, so it converts to the plain function pointer `read` and the table
// can be constexpr.
template <class T>
constexpr VariableKind variableKind(std::string_view name) {
  return {name, typeid(T), [](const Json& value, reflect::Context* context) -> std::shared_ptr<TreeVariable> {
            auto variable = std::make_shared<TreeVariableOf<T>>();
            // On null the variable keeps the value it was made with, such as 0 for Int or false
            // for Bool.
            if (!value.isNull())
              variable->value = reflect::fromJson<T>(value, {.strict = true, .context = context});
            return variable;
          }};
}

constexpr VariableKind variableKinds[] = {variableKind<Ref<SceneObject>>("Object"),
                                          variableKind<List<Ref<SceneObject>>>("Objects"),
                                          variableKind<bool>("Bool"),
                                          variableKind<int>("Int"),
                                          variableKind<float>("Float"),
                                          variableKind<Text>("Text"),
                                          variableKind<Vec2>("Vec2"),
                                          variableKind<Vec3>("Vec3"),
                                          variableKind<List<Vec2>>("Vec2s")};

}  // namespace

const VariableKind* VariableKind::named(std::string_view name) {
  for (const VariableKind& kind : variableKinds)
    if (kind.name == name) return &kind;
  return nullptr;
}

const VariableKind* VariableKind::of(const std::type_info& type) {
  for (const VariableKind& kind : variableKinds)
    if (kind.type == type) return &kind;
  return nullptr;
}

// For int this gives "Int"; double is in no row of the table, so it gets its C++ name.
std::string VariableKind::nameOf(const std::type_info& type) {
  const VariableKind* kind = of(type);
  return kind ? std::string(kind->name) : typeName(type);
}

}  // namespace engine
