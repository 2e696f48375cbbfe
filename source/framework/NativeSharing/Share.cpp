/*
 * Collects the content of a share and keeps its status. Unusable items are dropped without an
 * error, so a share can still be empty after something was added. Status, result and target change
 * together in SetStatus(), which then tells the listeners.
 */
#include "framework/NativeSharing/Share.h"

#include "engine/reflection/Enumeration.h"
#include "engine/text/Unicode.h"

namespace Aldoran::NativeSharing {

namespace {

// Checks only for a scheme with something after it. "tel:1" passes, since its 5 characters are
// more than 3 + 1, while "tel:" fails with 4. Without a colon the whole text counts as the scheme,
// and the size test fails as well.
bool isFullUrl(std::string_view text) {
  // Setting bit 32 turns 'A' (65) into 'a' (97), so one range covers both cases.
  const auto isLetter = [](char c) { return (c | 32) >= 'a' && (c | 32) <= 'z'; };
  const auto mayBeInScheme = [&](char c) {
    return isLetter(c) || (c >= '0' && c <= '9') || c == '+' || c == '-' || c == '.';
  };
  const std::string_view scheme = text.substr(0, text.find(':'));
  return !scheme.empty() && isLetter(scheme.front()) && std::ranges::all_of(scheme, mayBeInScheme) &&
         text.size() > scheme.size() + 1;
}

std::string describe(const TextShareItem& item) {
  return "[Text] " + std::string(reflect::nameOf(item.Type)) + " : " + item.Text;
}
std::string describe(const UrlShareItem& item) { return "[Url]: " + item.Url; }

}  // namespace

Share& Share::AddText(std::string_view text, TextType type) {
  if (!isBlank(text)) _items.emplace_back(TextShareItem{type, std::string(text)});
  return *this;
}

Share& Share::AddUrl(std::string_view url) {
  if (isFullUrl(url)) _items.emplace_back(UrlShareItem{std::string(url)});
  return *this;
}

Share& Share::SetSubject(std::string subject) {
  _subject = std::move(subject);
  return *this;
}

std::string Share::ToString() const {
  std::vector<std::string> lines;
  if (!isBlank(_subject)) lines.push_back("[Subject : " + _subject + "]");
  for (const ShareItem& item : _items)
    lines.push_back(std::visit([](const auto& each) { return describe(each); }, item));
  // The subject does not count as content: a share with only a subject lists it and is still
  // marked as empty.
  if (_items.empty()) lines.emplace_back("<Empty share>");
  return join(lines, "\n");
}

void Share::SetStatus(ShareStatus status, ShareResult result, ShareTarget target, const Text& targetId) {
  // Completing a completed share again keeps the first result and raises no event.
  if (status == _status) return;
  const ShareStatus oldStatus = std::exchange(_status, status);
  _result = result;
  _resolvedTarget = target;
  _resolvedTargetPlatformSpecificId = targetId;
  // The event comes last, so that listeners already see the new result and target.
  OnStatusChanged(*this, oldStatus, status);
}

}  // namespace Aldoran::NativeSharing
