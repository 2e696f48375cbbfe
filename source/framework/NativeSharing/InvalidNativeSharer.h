#pragma once
#include "framework/NativeSharing/BaseNativeSharer.h"

namespace Aldoran::NativeSharing {

// For platforms without other apps: every share fails.
class InvalidNativeSharer final : public BaseNativeSharer {
  void ExecuteShare(const std::shared_ptr<NativeSharing::Share>& share) override {
    share->SetAsCompleted(ShareResult::Failure, ShareTarget::None);
  }
};

}  // namespace Aldoran::NativeSharing
