#pragma once
#include "engine/tasks/Task.h"

namespace Aldoran::UserExperience {

// Stores which sequences the player has completed.
class ISaveProvider {
 public:
  virtual ~ISaveProvider() = default;
  virtual bool IsSequenceCompleted(const std::string& sequenceId) const = 0;
  // The task ends when the value is stored.
  virtual Task<> SetSequenceCompleted(std::string sequenceId, bool completed,
                                      std::stop_token cancellation) = 0;
};

}  // namespace Aldoran::UserExperience
