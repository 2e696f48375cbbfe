#pragma once
#include "framework/Vantor/API/Models/Common.h"

namespace Aldoran::Vantor::Core::Models {

// A read-only view of the message that comes with a reward.
class RewardsMessageData {
 public:
  explicit RewardsMessageData(API::Models::RewardsMessageData data) : _data(std::move(data)) {}

  const Text& GetTitle() const { return _data.title; }
  const Text& GetBody() const { return _data.body; }
  std::optional<std::int32_t> GetSecondsUntilExpiry() const { return _data.secondsUntilExpiry; }
  std::optional<std::int32_t> GetSecondsAfterReadUntilExpiry() const {
    return _data.secondsAfterReadUntilExpiry;
  }
  const List<Text>& GetTags() const { return _data.tag; }

 private:
  API::Models::RewardsMessageData _data;
};

}  // namespace Aldoran::Vantor::Core::Models
