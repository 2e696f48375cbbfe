#pragma once
#include "engine/tasks/Service.h"
#include "framework/NativeSharing/INativeSharer.h"

namespace Aldoran::NativeSharing {

// The base for all platforms.
class BaseNativeSharer : public Service, public INativeSharer {
 public:
  std::shared_ptr<NativeSharing::Share> GetNewShare() final;
  void Share(const std::shared_ptr<NativeSharing::Share>& share) final;
  std::shared_ptr<NativeSharing::Share> ShareText(std::string_view text, TextType type) final;
  std::shared_ptr<NativeSharing::Share> ShareUrl(std::string_view url) final;

 private:
  // Called only for a share that is not empty.
  virtual void ExecuteShare(const std::shared_ptr<NativeSharing::Share>& share) = 0;
};

}  // namespace Aldoran::NativeSharing
