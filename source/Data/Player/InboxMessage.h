#pragma once
#include "Data/Models/Messages.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

// A message of the inbox as screens show it. Times are the backend's, in Unix seconds.
class InboxMessage {
 public:
  using StatusFlag = InboxMessageData::StatusFlag;

  explicit InboxMessage(const InboxMessageData& data) { UpdateMessage(data); }
  // An update that lacks the go-to target or the reward keeps the earlier one.
  void UpdateMessage(const InboxMessageData& data);

  const InboxMessageData& GetData() const { return _data; }
  const std::optional<GoToData>& GetGoToData() const { return _goToData; }
  const std::optional<MessageReward>& GetReward() const { return _reward; }
  bool IsDeleteable() const { return _data.gameSpecificData && _data.gameSpecificData->isDeleteable; }

  const Text& GetTitleLocalizationKey() const { return _data.message.title; }
  const Text& GetBodyLocalizationKey() const { return _data.message.body; }
  const Text& GetSummaryLocalizationKey() const;  // The body when there is no preview.
  List<Json> GetLocalizationParameters() const;
  // Texts are looked up as keys and numbers written in the player's language; anything else stays as it is.
  List<Json> GetLocalizedParameters(const ILocalizationProvider& provider) const;

  // A message disappears some time before it expires at the backend, so that a claim doesn't come too late.
  bool HasExpirationTime() const { return _data.expireAt.has_value(); }
  double GetVisibilityExpirationTime() const;  // The largest double when it never expires.
  // Negative once it has disappeared; 0 when it never expires.
  double GetSecondsUntilVisibilityExpiration(const Aldoran::Vantor::Time::VantorTime& time) const;
  bool ShouldBeDisplayed(double referenceTime) const;

  StatusFlag Status = StatusFlag::New;  // The inbox sets it ahead of the backend's answer.

 private:
  double GetVisibilityOffset() const;

  InboxMessageData _data;
  std::optional<GoToData> _goToData;
  std::optional<MessageReward> _reward;
};

}  // namespace Tessarin
