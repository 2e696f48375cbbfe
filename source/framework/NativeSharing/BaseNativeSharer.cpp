/*
 * The steps that do not depend on the platform. ShareText() and ShareUrl() build a share with one
 * item and hand it to Share(), which lets only shares that are neither pending nor empty through
 * to ExecuteShare().
 */
#include "framework/NativeSharing/BaseNativeSharer.h"

namespace Aldoran::NativeSharing {

std::shared_ptr<Share> BaseNativeSharer::GetNewShare() { return std::make_shared<NativeSharing::Share>(); }

void BaseNativeSharer::Share(const std::shared_ptr<NativeSharing::Share>& share) {
  if (share->GetStatus() == ShareStatus::Pending) return;
  if (share->GetItems().empty())
    share->SetAsCompleted(ShareResult::Failure, ShareTarget::None);
  else
    ExecuteShare(share);
}

// Blank text is not added to the share, so the caller gets back an empty one that has already
// failed. ShareUrl() does the same for a text that is not a full URL.
std::shared_ptr<Share> BaseNativeSharer::ShareText(std::string_view text, TextType type) {
  auto share = GetNewShare();
  share->AddText(text, type);
  Share(share);
  return share;
}

std::shared_ptr<Share> BaseNativeSharer::ShareUrl(std::string_view url) {
  auto share = GetNewShare();
  share->AddUrl(url);
  Share(share);
  return share;
}

}  // namespace Aldoran::NativeSharing
