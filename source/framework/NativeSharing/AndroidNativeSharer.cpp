/*
 * Opens the phone's share sheet and completes the share when the player comes back. With a
 * lifecycle dispatcher, ExecuteShare() keeps the share, marks this sharer as the one whose sheet
 * is open and registers for focus and unpause. The first of these events asks the sheet for the
 * picked app and turns the answer into a result. Both the return and Dispose() fetch the share
 * through TakePendingShare(), which resets that state, so a share is completed only once.
 */
#include "framework/NativeSharing/AndroidNativeSharer.h"

#include "engine/services/Phone.h"
#include "engine/services/ShareSheet.h"
#include "engine/text/Unicode.h"
#include "framework/Lifecycle/ILifecycleDispatcher.h"
#include "framework/Logger/IAldoranLogger.h"

namespace Aldoran::NativeSharing {

namespace {

constexpr std::string_view noneTargetFlag = "<none>";

// Several packages may lead to the same target, as the two for Weibo do. A package that is not
// listed becomes Other.
constexpr std::pair<std::string_view, ShareTarget> targetsOfPackages[] = {
    {"com.facebook.katana", ShareTarget::Facebook},
    {"com.facebook.orca", ShareTarget::FacebookMessenger},
    {"com.twitter.android", ShareTarget::Twitter},
    {"com.vimeo.android.videoapp", ShareTarget::Vimeo},
    {"com.flickr.android", ShareTarget::Flickr},
    {"com.sina.weibo", ShareTarget::Weibo},
    {"com.weico.international", ShareTarget::Weibo},
    {"com.tencent.qqlive", ShareTarget::TencentWeibo},
    {"com.google.android.gm", ShareTarget::Gmail},
    {"com.whatsapp", ShareTarget::WhatsApp},
    {"com.samsung.android.messaging", ShareTarget::SamsungMessages},
    {"com.google.android.apps.messaging", ShareTarget::GoogleMessages},
};

ShareTarget targetOf(std::string_view package) {
  for (const auto& [name, target] : targetsOfPackages)
    if (name == package) return target;
  return ShareTarget::Other;
}

// contentOf() picks these overloads through std::visit, so a new kind of item needs both a
// textOf() and a mimeTypeOf() to compile.
std::string_view textOf(const TextShareItem& item) { return item.Text; }
std::string_view textOf(const UrlShareItem& item) { return item.Url; }

std::string_view mimeTypeOf(const UrlShareItem&) { return "text/plain"; }
std::string_view mimeTypeOf(const TextShareItem& item) {
  switch (item.Type) {
    case TextType::Plain: return "text/plain";
    case TextType::Rtf: return "text/rtf";
    case TextType::Html: return "text/html";
    case TextType::Json: return "text/json";
  }
  return "text/*";
}

SharedContent contentOf(const Share& share) {
  std::vector<std::string_view> texts;
  std::string_view type;
  for (const ShareItem& item : share.GetItems()) {
    texts.push_back(std::visit([](const auto& each) { return textOf(each); }, item));
    const auto mimeType = std::visit([](const auto& each) { return mimeTypeOf(each); }, item);
    type = type.empty() || type == mimeType ? mimeType : "text/*";
  }
  return {.type = std::string(type),
          .text = join(texts, "\n"),
          .subject = isBlank(share.GetSubject()) ? "" : share.GetSubject()};
}

}  // namespace

void AndroidNativeSharer::Initialize(std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher,
                                     std::shared_ptr<IAldoranLogger> logger) {
  if (std::exchange(_initialized, true)) return;
  _lifecycleDispatcher = std::move(lifecycleDispatcher);
  _logger = std::move(logger);
}

void AndroidNativeSharer::ExecuteShare(const std::shared_ptr<NativeSharing::Share>& share) {
  // The pending sharer may be this one too, so a second share cannot overwrite _pendingShare.
  if (!_initialized || _sPendingSharer) return share->SetAsCompleted(ShareResult::Failure, ShareTarget::None);
  try {
    // The pending state is set only after the sheet has opened, so an error here leaves nothing to
    // undo.
    _pendingRequest = phone<ShareSheet>().open(contentOf(*share));
  } catch (const Error& error) {
    if (_logger) _logger->LogWarning("Share", std::string(error.what()) + '\n' + share->ToString());
    return share->SetAsCompleted(ShareResult::Failure, ShareTarget::None);
  }
  // Without a dispatcher nobody tells of the player's return, and the share stays pending.
  if (_lifecycleDispatcher) {
    _pendingShare = share;
    _sPendingSharer = this;
    _lifecycleDispatcher->Register(this);
  }
  share->SetAsPending();
}

std::shared_ptr<Share> AndroidNativeSharer::TakePendingShare() {
  if (_lifecycleDispatcher) _lifecycleDispatcher->Unregister(this);
  // Without a pending share of its own, this sharer must leave the mark alone, since it may belong
  // to another sharer whose sheet is open.
  if (_pendingShare) _sPendingSharer = nullptr;
  // The share is given up before the caller completes it, so code that reacts to the completion
  // can start the next share at once.
  return std::exchange(_pendingShare, nullptr);
}

void AndroidNativeSharer::CompletePendingShare() {
  const auto share = TakePendingShare();
  // Focus and unpause may both follow one return; the later one finds no share and ends here.
  if (!share) return;
  const std::string package = phone<ShareSheet>().pickedApp(_pendingRequest);
  if (isBlank(package))
    share->SetAsCompleted(ShareResult::Unknown, ShareTarget::Unknown);
  else if (package == noneTargetFlag)
    share->SetAsCompleted(ShareResult::Cancellation, ShareTarget::None);
  else
    share->SetAsCompleted(ShareResult::UnguaranteedSuccess, targetOf(package), package);
}

void AndroidNativeSharer::Dispose() {
  if (const auto share = TakePendingShare())
    share->SetAsCompleted(ShareResult::Cancellation, ShareTarget::Unknown);
}

}  // namespace Aldoran::NativeSharing
