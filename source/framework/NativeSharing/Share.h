#pragma once
#include "engine/reflection/Text.h"
#include "framework/NativeSharing/ShareTarget.h"

namespace Aldoran::NativeSharing {

enum class TextType : std::int32_t { Plain, Rtf, Html, Json };
struct TextShareItem {
  TextType Type = TextType::Plain;
  std::string Text;
};
struct UrlShareItem {
  std::string Url;
};
using ShareItem = std::variant<TextShareItem, UrlShareItem>;

enum class ShareStatus : std::int32_t { Modifiable, Pending, Completed };

// The other app rarely tells whether the player has really sent it.
enum class ShareResult : std::int32_t {
  Unknown,
  Failure,
  Cancellation,
  UnguaranteedSuccess,
  GuaranteedSuccess
};

// What the player shares, and what has become of it. INativeSharer creates and opens it.
class Share {
 public:
  Share& AddText(std::string_view text, TextType type = TextType::Plain);  // Ignores a blank text.
  Share& AddUrl(std::string_view url);                                     // Ignores what is no full URL.
  Share& SetSubject(std::string subject);

  const std::vector<ShareItem>& GetItems() const { return _items; }
  const std::string& GetSubject() const { return _subject; }
  std::string ToString() const;

  ShareStatus GetStatus() const { return _status; }
  ShareResult GetResult() const { return _result; }
  ShareTarget GetResolvedTarget() const { return _resolvedTarget; }  // The app that the player picked.
  const Text& GetResolvedTargetPlatformSpecificId() const { return _resolvedTargetPlatformSpecificId; }
  Event<Share&, ShareStatus, ShareStatus> OnStatusChanged;  // The old status, the new one.

  // For sharers. Does nothing when the share has this status already.
  void SetStatus(ShareStatus status, ShareResult result, ShareTarget target, const Text& targetId);
  void SetAsPending() { SetStatus(ShareStatus::Pending, ShareResult::Unknown, ShareTarget::Unknown, {}); }
  void SetAsCompleted(ShareResult result, ShareTarget target, const Text& targetId = {}) {
    SetStatus(ShareStatus::Completed, result, target, targetId);
  }

 private:
  std::vector<ShareItem> _items;
  std::string _subject;
  ShareStatus _status = ShareStatus::Modifiable;
  ShareResult _result = ShareResult::Unknown;
  ShareTarget _resolvedTarget = ShareTarget::Unknown;
  Text _resolvedTargetPlatformSpecificId;
};

}  // namespace Aldoran::NativeSharing
