#pragma once
#include "engine/tasks/Steps.h"

namespace Tessarin {

// Shows how many repetitions are done, and can animate the count.
class IAnimatableCounter {
 public:
  virtual ~IAnimatableCounter() = default;
  virtual void SetValue(int staticValue) = 0;
  virtual Steps AnimateToValueCR(int initialValue, int finalValue) = 0;
  virtual void CancelAnimation() = 0;
  virtual void ClearValue() = 0;
  virtual int GetMaxValue() const = 0;
  virtual int GetCurrentValue() const = 0;
};

}  // namespace Tessarin
