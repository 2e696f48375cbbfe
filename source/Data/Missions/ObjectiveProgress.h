#pragma once

namespace Tessarin {

// The progress of an objective in a mission.
class ObjectiveProgress : public Tracked {
 public:
  ObjectiveProgress(std::int32_t maxCount, std::int32_t currentCount)
      : _maxCount(maxCount), _currentCount(currentCount) {}

  std::int32_t GetMaxCount() const { return _maxCount; }
  std::int32_t GetCurrentCount() const { return _currentCount; }
  bool IsFailed() const { return _isFailed; }
  bool IsFullyCompleted() const { return !_isFailed && _currentCount == _maxCount; }

  void Increment();  // Does nothing when it is completed or failed.
  void SetAsFailed();
  // Passes the current count, and whether the objective has failed.
  Event<std::int32_t, bool> OnProgressUpdated;

 private:
  std::int32_t _maxCount;
  std::int32_t _currentCount;
  bool _isFailed = false;
};

// The entry of an objective in the list of objectives.
struct ObjectiveDisplayData {
  Text LocalizationKey;
  Text SecondaryLocalizationKey;
  Text CountLocalizationKey;
  bool IsHidden = false;
};

struct ObjectiveData {
  std::shared_ptr<ObjectiveProgress> Progress;
  ObjectiveDisplayData DisplayData;
};

}  // namespace Tessarin
