#pragma once

namespace Tessarin {

// How hard something strikes, for what can be broken. Also as flags.
enum class ProjectileWeight : std::int32_t { Light = 1, Medium = 2, Heavy = 4 };

// A component whose collider can break things: a projectile, or a charging character.
class IProjectileWeightProvider {
 public:
  virtual SceneObject* GetProjectileOwner() const = 0;  // Who fired it, or null.
  virtual ProjectileWeight GetProjectileWeight() const = 0;
  virtual SceneObject& GetGameObject() const = 0;

 protected:
  ~IProjectileWeightProvider() = default;
};

}  // namespace Tessarin
