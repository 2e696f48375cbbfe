#pragma once
#include "Utilities/Widgets/UXIdSubstringProvider.h"

namespace engine {
class Camera;
}

// Open place: the world map. These stand in for its classes, with what the tutorial asks of them; each gives way to the
// class of its name.
namespace Tessarin {

class WorldMapController : public Service {
 public:
  virtual bool IsPlayingOpeningAnimation() const = 0;
};

class WorldMapCameraController : public Component {
 public:
  virtual Ref<Camera> GetCamera() const = 0;
};

// A mission on the map.
class Node : public UXIdSubstringProvider {};

}  // namespace Tessarin
