#pragma once

namespace Tessarin {

// Shows a blurred picture of the screen behind a popup. It takes the picture at the end of the frame.
class IBlurredScreenshotter {
 public:
  virtual ~IBlurredScreenshotter() = default;
  virtual void Activate() = 0;
  virtual void Deactivate() = 0;
};

}  // namespace Tessarin
