#pragma once
#include "framework/NativeSharing/Share.h"

namespace Aldoran::NativeSharing {

// Lets the player send something with another app of the device.
//
//   const auto share = sharer->GetNewShare();
//   share->AddUrl(link).SetSubject("Join me!");
//   sharer->Share(share);
//
// The share is pending until the player is back in the game; then it is completed. When nothing can be
// shared, it is completed at once. After that it can be shared again.
class INativeSharer {
 public:
  virtual ~INativeSharer() = default;

  virtual std::shared_ptr<NativeSharing::Share> GetNewShare() = 0;
  // Does nothing while the share is pending.
  virtual void Share(const std::shared_ptr<NativeSharing::Share>& share) = 0;

  // These create and open a new share with just this content.
  virtual std::shared_ptr<NativeSharing::Share> ShareText(std::string_view text, TextType type) = 0;
  virtual std::shared_ptr<NativeSharing::Share> ShareUrl(std::string_view url) = 0;
};

}  // namespace Aldoran::NativeSharing
