#pragma once

namespace engine {
class SceneObject;
}

namespace Tessarin {

// A component that a build tool prepares before the scenes are built. The game never calls it.
class IPrepareForBuild {
 public:
  virtual ~IPrepareForBuild() = default;
  virtual bool PrepareForBuild() = 0;  // Returns whether the component has changed.
  virtual SceneObject& GetSceneObject() const = 0;
};

}  // namespace Tessarin
