/*
 * Counts an objective up to its maximum and reports each step. Failure is final and keeps the
 * count reached.
 */
#include "Data/Missions/ObjectiveProgress.h"

namespace Tessarin {

void ObjectiveProgress::Increment() {
  if (_isFailed || _currentCount >= _maxCount) return;
  ++_currentCount;
  OnProgressUpdated(_currentCount, false);
}

void ObjectiveProgress::SetAsFailed() {
  _isFailed = true;
  OnProgressUpdated(_currentCount, true);
}

}  // namespace Tessarin
