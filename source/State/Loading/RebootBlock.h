#pragma once
#include "Core/RebootController.h"

namespace Tessarin {

// While one of these exists, only a forced reboot can replace the session.
class RebootBlock {
 public:
  explicit RebootBlock(RebootController& controller)
      : _controller(&controller), _handle(controller.BlockReboot()) {}
  RebootBlock(const RebootBlock&) = delete;
  RebootBlock& operator=(const RebootBlock&) = delete;
  ~RebootBlock() {
    if (_controller) _controller->Release(_handle);
  }

 private:
  Ref<RebootController> _controller;
  BlockRebootHandle _handle;
};

}  // namespace Tessarin
