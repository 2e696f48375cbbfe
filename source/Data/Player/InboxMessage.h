#pragma once
#include "Data/Models/Messages.h"
#include "framework/Names.h"

namespace Aldoran::Vantor::Time {
class VantorTime;
}

namespace Tessarin {

// A message of the inbox, prepared for screens. Times are Unix seconds of the backend's clock.
class InboxMessage {
 public:
  using StatusFlag = InboxMessageData::StatusFlag;

  explicit InboxMessage(const InboxMessageData& data) { UpdateMessage(data); }
  // When the update has no go-to target or no reward, the earlier one stays.
  void UpdateMessage(const InboxMessageData& data);

  const InboxMessageData& GetData() const { return _data; }
  const std::optional<GoToData>& GetGoToData() const { return _goToData; }
  const std::optional<MessageReward>& GetReward() const { return _reward; }
  bool IsDeleteable() const { return _data.gameSpecificData && _data.gameSpecificData->isDeleteable; }

  const Text& GetTitleLocalizationKey() const { return _data.message.title; }
  const Text& GetBodyLocalizationKey() const { return _data.message.body; }
  const Text& GetSummaryLocalizationKey() const;  // Returns the body when there is no preview.
  List<Json> GetLocalizationParameters() const;
  // Texts are used as keys of localised texts, and numbers are formatted for the player's language. All other
  // values stay as they are.
  List<Json> GetLocalizedParameters(const ILocalizationProvider& provider) const;

  // A message is hidden some time before it expires on the backend, so that no claim comes too late.
  bool HasExpirationTime() const { return _data.expireAt.has_value(); }
  double GetVisibilityExpirationTime() const;  // Returns the largest double when it never expires.
  // Negative when the message is hidden already; 0 when it never expires.
  double GetSecondsUntilVisibilityExpiration(const Aldoran::Vantor::Time::VantorTime& time) const;
  bool ShouldBeDisplayed(double referenceTime) const;

  StatusFlag Status = StatusFlag::New;  // The inbox sets it before the backend has answered.

 private:
  double GetVisibilityOffset() const;

  InboxMessageData _data;
  std::optional<GoToData> _goToData;
  std::optional<MessageReward> _reward;
};

}  // namespace Tessarin
