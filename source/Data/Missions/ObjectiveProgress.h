#pragma once

namespace Tessarin {

// How far an objective of a mission is.
class ObjectiveProgress : public Tracked {
 public:
  ObjectiveProgress(std::int32_t maxCount, std::int32_t currentCount)
      : _maxCount(maxCount), _currentCount(currentCount) {}

  std::int32_t GetMaxCount() const { return _maxCount; }
  std::int32_t GetCurrentCount() const { return _currentCount; }
  bool IsFailed() const { return _isFailed; }
  bool IsFullyCompleted() const { return !_isFailed && _currentCount == _maxCount; }

  void Increment();  // Nothing once it is completed or failed.
  void SetAsFailed();
  Event<std::int32_t, bool> OnProgressUpdated;  // The current count, and whether it has failed.

 private:
  std::int32_t _maxCount;
  std::int32_t _currentCount;
  bool _isFailed = false;
};

// How the list of objectives shows one.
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
