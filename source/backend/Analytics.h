#pragma once
#include "backend/Backend.h"
#include "framework/Vantor/API/GameDataAnalytics.h"

namespace backend {

// Accepts the events that clients report, even for players who aren't logged in. They are not evaluated here.
class Analytics {
 public:
  explicit Analytics(Backend& backend);

 private:
  Models::FirehoseRecordId take(const API::GameDataAnalytics::GameDataAnalyticsSend& asked, Call& call);
  Models::FirehoseRequestResponse takeSeveral(const API::GameDataAnalytics::GameDataAnalyticsBatchSend& asked,
                                              Call& call);
};

}  // namespace backend
