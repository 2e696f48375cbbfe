/*
 * Shows the licence text, assembled from numbered localized parts, and handles presses on its
 * links. A press swaps the link's idle colour tag for the hold tag inside the text itself and
 * remembers the tag's position. Lifting the finger, pressing a link again or hiding the panel
 * writes the idle tag back. Both tags have the same length, so the swap moves nothing else in the
 * text.
 */
#include "View/StartUp/EULAWidget.h"

#include "Utilities/Assets/ValidationUtils.h"
#include "engine/canvas/Button.h"
#include "engine/device/Device.h"
#include "engine/scene/SceneObject.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EULAWidget, engine::Component, Tessarin::EULAWidgetFields>;

namespace Tessarin {
namespace {

constexpr std::string_view kLinksColorIdleText = "color=#8588FE";
constexpr std::string_view kLinksColorHoldText = "color=#45478a";
static_assert(kLinksColorIdleText.size() == kLinksColorHoldText.size(), "one is written over the other");

std::string AssembleText(const ILocalizationProvider& texts) {
  std::string whole;
  // Parts count from 1 and end at the first missing key: with parts 1, 2 and 4 present, part 4 is
  // left out.
  for (int part = 1;; ++part) {
    const std::string key = format(invariantCulture, "mandatory_gdpr_eula_text_{0}", part);
    if (!texts.ContainsKey(key)) return whole;
    whole += texts.GetText(key);
  }
}

// A tag after the end of the link belongs to another one.
std::optional<std::size_t> FindIdleColorTag(std::string_view text, const TextLink& link) {
  // A failed search gives npos, which isn't below link.end, so it also yields nullopt.
  const std::size_t tag = text.find(kLinksColorIdleText, link.start);
  return tag < link.end ? std::optional(tag) : std::nullopt;
}

}  // namespace

void EULAWidget::Initialize(const ILocalizationProvider& localizationProvider) {
  // A second run would add the Hide handlers twice, and OnHidden would fire twice for one click.
  if (_initialized) return;
  UpdateText(localizationProvider);
  _eulaCloseButton->onClicked.add(this, &EULAWidget::Hide);
  _eulaBackgroundButton->onClicked.add(this, &EULAWidget::Hide);
  _initialized = true;
}

void EULAWidget::UpdateText(const ILocalizationProvider& localizationProvider) {
  _eulaText->setText(AssembleText(localizationProvider));
}

void EULAWidget::Show() { object().setActive(true); }

void EULAWidget::Hide() {
  ReleaseLink();
  object().setActive(false);
  OnHidden();
}

void EULAWidget::validate() {
  using namespace ValidationUtils;
  if (!ValidateObjectFields(MarkedField{_eulaText, {FieldMarker::NotNull}},
                            MarkedField{_eulaCloseButton, {FieldMarker::NotNull}},
                            MarkedField{_eulaBackgroundButton, {FieldMarker::NotNull}}))
    logError("The licence panel \"" + object().name() + "\" lacks its text or a button", this);
}

void EULAWidget::onPointerDown(const PointerEvent& pointer) {
  const auto link = FindLink(pointer);
  if (!link) return;
  ReleaseLink();  // Another finger may hold one.
  // Searched after the release: if the same link was still held, its tag had the hold colour and
  // the search would miss it.
  _linkStartIndex = FindIdleColorTag(_eulaText->text(), *link);
  if (_linkStartIndex) SetColorTag(*_linkStartIndex, kLinksColorHoldText);
}

void EULAWidget::onClick(const PointerEvent& pointer) {
  // The end of a drag over a link doesn't open it.
  if (pointer.dragging) return;
  if (const auto link = FindLink(pointer)) Device::openAddress(link->id);
}

std::optional<TextLink> EULAWidget::FindLink(const PointerEvent& pointer) const {
  if (pointer.objectUnderPointer != &_eulaText->object()) return std::nullopt;
  return _eulaText->linkAt(pointer.position);
}

void EULAWidget::ReleaseLink() {
  // Emptying the index makes a second release, such as Hide() after the finger is up, do nothing.
  if (const auto index = std::exchange(_linkStartIndex, std::nullopt))
    SetColorTag(*index, kLinksColorIdleText);
}

void EULAWidget::SetColorTag(std::size_t index, std::string_view tag) {
  std::string text = _eulaText->text();
  _eulaText->setText(text.replace(index, tag.size(), tag));
}

}  // namespace Tessarin
