/*
 * Wraps the backend's data for one inbox message and derives what a screen needs: the summary, the
 * localised parameters, and whether and how long the message is shown. All expiry methods use the
 * same offset, so they agree on the moment of hiding.
 */
#include "Data/Player/InboxMessage.h"

#include "Utilities/Time/VantorTimeExtensions.h"
#include "framework/Localization/ILocalizationProvider.h"

namespace Tessarin {
namespace {

Json LocalizeParameter(const Json& parameter, const ILocalizationProvider& provider) {
  if (parameter.isText()) return provider.GetText(parameter.text());
  if (parameter.kind() == Json::Kind::Double)
    return provider.GetFloat(static_cast<float>(parameter.number()));
  // The provider takes 32-bit integers. A larger number, such as 3000000000, falls through and is
  // returned unformatted.
  if (parameter.kind() == Json::Kind::Int && std::in_range<std::int32_t>(parameter.integer()))
    return provider.GetInt(static_cast<std::int32_t>(parameter.integer()));
  return parameter;
}

}  // namespace

void InboxMessage::UpdateMessage(const InboxMessageData& data) {
  _data = data;
  // The backend's flag replaces any status that the inbox has set in advance.
  Status = data.flag;
  if (data.gameSpecificData && data.gameSpecificData->goToData) _goToData = data.gameSpecificData->goToData;
  if (data.message.claimable) _reward = data.message.claimable;
}

const Text& InboxMessage::GetSummaryLocalizationKey() const {
  const bool hasPreview = _data.gameSpecificData && _data.gameSpecificData->messagePreview;
  return hasPreview ? _data.gameSpecificData->messagePreview : _data.message.body;
}

List<Json> InboxMessage::GetLocalizationParameters() const {
  return _data.gameSpecificData ? _data.gameSpecificData->localizationParameters : List<Json>();
}

List<Json> InboxMessage::GetLocalizedParameters(const ILocalizationProvider& provider) const {
  List<Json> localized = noItems;
  for (const Json& parameter : GetLocalizationParameters())
    localized.push_back(LocalizeParameter(parameter, provider));
  return localized;
}

double InboxMessage::GetVisibilityExpirationTime() const {
  if (!_data.expireAt) return std::numeric_limits<double>::max();
  // With expireAt at 10000 and an offset of 600, the message is hidden from 9400 on:
  // ShouldBeDisplayed is true at 9399 and false at 9400.
  return static_cast<double>(*_data.expireAt) - GetVisibilityOffset();
}

double InboxMessage::GetSecondsUntilVisibilityExpiration(
    const Aldoran::Vantor::Time::VantorTime& time) const {
  // A result of 0 can also mean that the message is being hidden right now, so check
  // HasExpirationTime() to tell the two apart.
  if (!_data.expireAt) return 0;
  return VantorTimeExtensions::SecondsUntil(time, static_cast<double>(*_data.expireAt)) -
         GetVisibilityOffset();
}

bool InboxMessage::ShouldBeDisplayed(double referenceTime) const {
  return Status != StatusFlag::Archived &&
         (!HasExpirationTime() || referenceTime < GetVisibilityExpirationTime());
}

double InboxMessage::GetVisibilityOffset() const {
  // Without game-specific data, the message is shown right up to its expiry.
  return _data.gameSpecificData ? _data.gameSpecificData->visibilityOffsetDuration : 0;
}

}  // namespace Tessarin
