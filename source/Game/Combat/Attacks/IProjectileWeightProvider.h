#pragma once

namespace Tessarin {

// The strength of a hit on objects that can break. The values can be combined as flags.
enum class ProjectileWeight : std::int32_t { Light = 1, Medium = 2, Heavy = 4 };

// A component whose collider can break objects: a projectile or a charging character.
class IProjectileWeightProvider {
 public:
  virtual SceneObject* GetProjectileOwner() const = 0;  // Returns the character that fired it, or null.
  virtual ProjectileWeight GetProjectileWeight() const = 0;
  virtual SceneObject& GetGameObject() const = 0;

 protected:
  ~IProjectileWeightProvider() = default;
};

}  // namespace Tessarin
