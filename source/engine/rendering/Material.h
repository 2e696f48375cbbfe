#pragma once
#include "engine/assets/Texture.h"
#include "engine/maths/Color.h"

namespace engine {

// Values by property name. A vector is stored as a colour, so each can be read as the other.
struct ShaderFields {
  Map<float> numbers;
  Map<Color> colors;
  Map<Ref<Texture>> textures;
};

// The properties that its materials have, with their default values. There is no shader code.
class Shader : public Asset, public ShaderFields {};

struct MaterialFields {
  Ref<Shader> shader_;
  std::int32_t renderQueue_ = 2000;  // Only remembered.
  Map<float> numbers_;
  Map<Color> colors_;
  Map<Ref<Texture>> textures_;
};

// Named properties that change how a Renderer or a Graphic looks. All are stored and can be read back, but
// the display uses only these:
//
//   "_Color", "_MainColor"             multiply the colour and the opacity
//   "_Alpha", "_MainTexDissolution"    multiply the opacity
//   "_EmissiveColor"                   is added to the colour of solids, for a flash
//   "_Angle", "_Size"                  open a Disc by this fraction of a full turn, and scale Tiles and Discs
//   "_WindDirection", "_WindSpeed"     let solids sway, the higher the further
class Material : public Asset, MaterialFields {
 public:
  // These two create an asset that stays until the caller destroys it.
  static Material& fromShader(Ref<Shader> shader);
  Material& copy() const;

  const Ref<Shader>& shader() const { return shader_; }
  void setShader(Ref<Shader> shader) { shader_ = std::move(shader); }  // Values that were set stay.
  std::int32_t renderQueue() const { return renderQueue_; }
  void setRenderQueue(std::int32_t queue) { renderQueue_ = queue; }

  // Whether the material or its shader has a value for the property.
  bool has(std::string_view property) const;

  // Return the material's own value, or else the shader's default, or else the last argument, zero or null.
  float number(std::string_view property, float otherwise = 0) const;
  Color color(std::string_view property, Color otherwise = {0, 0, 0, 0}) const;
  Vec4 vector(std::string_view property) const;
  Ref<Texture> texture(std::string_view property) const;

  void setNumber(std::string_view property, float value) { numbers_[property] = value; }
  void setColor(std::string_view property, Color value) { colors_[property] = value; }
  void setVector(std::string_view property, Vec4 value);
  void setTexture(std::string_view property, Ref<Texture> value) { textures_[property] = std::move(value); }

  // The factor that the properties for colour and opacity give together.
  Color tint() const;
};

}  // namespace engine
