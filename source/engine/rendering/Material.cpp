/*
 * Looks up material properties in the material's own map and then in its shader's defaults,
 * through one helper for numbers, colours and textures. Vectors take the path of colours, and
 * tint() combines several properties into one factor.
 */
#include "engine/rendering/Material.h"

#include "engine/maths/Shades.h"
#include "engine/reflection/Class.h"

template struct reflect::Class<engine::Shader, engine::Asset, engine::ShaderFields>;
template struct reflect::Class<engine::Material, engine::Asset, engine::MaterialFields>;

namespace engine {
namespace {

template <class T>
const T* findProperty(std::string_view property, const Map<T>& own, const Ref<Shader>& shader,
                      Map<T> ShaderFields::* defaults) {
  // The pointer is tested, not the value, so an own value of 0 or a null texture still hides the
  // shader's default.
  if (const T* value = own.find(property)) return value;
  return shader ? ((*shader).*defaults).find(property) : nullptr;
}

}  // namespace

Material& Material::fromShader(Ref<Shader> shader) {
  auto& made = create<Material>(shader ? shader->name() : "Material");
  made.shader_ = std::move(shader);
  return made;
}

Material& Material::copy() const {
  auto& made = create<Material>(name());
  // Assigns only the MaterialFields part, which leaves the Asset base of the new material as
  // create() made it.
  static_cast<MaterialFields&>(made) = *this;
  return made;
}

bool Material::has(std::string_view property) const {
  // The three maps are separate, so a name counts as soon as one of them has it, whatever the
  // type.
  return findProperty(property, numbers_, shader_, &ShaderFields::numbers) ||
         findProperty(property, colors_, shader_, &ShaderFields::colors) ||
         findProperty(property, textures_, shader_, &ShaderFields::textures);
}

float Material::number(std::string_view property, float otherwise) const {
  const float* value = findProperty(property, numbers_, shader_, &ShaderFields::numbers);
  return value ? *value : otherwise;
}

Color Material::color(std::string_view property, Color otherwise) const {
  const Color* value = findProperty(property, colors_, shader_, &ShaderFields::colors);
  return value ? *value : otherwise;
}

Vec4 Material::vector(std::string_view property) const {
  const Color value = color(property);
  return {value.r, value.g, value.b, value.a};
}

void Material::setVector(std::string_view property, Vec4 value) {
  setColor(property, {value.x, value.y, value.z, value.w});
}

Ref<Texture> Material::texture(std::string_view property) const {
  const Ref<Texture>* value = findProperty(property, textures_, shader_, &ShaderFields::textures);
  return value ? *value : nullptr;
}

Color Material::tint() const {
  const Color product = tinted(color("_Color", Color::white), color("_MainColor", Color::white));
  // Properties that are missing count as white or 1 and change nothing. Opacities multiply: 0.5
  // for both numbers passes 0.25 to faded().
  return faded(product, number("_Alpha", 1) * number("_MainTexDissolution", 1));
}

}  // namespace engine
