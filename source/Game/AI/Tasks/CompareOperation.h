#pragma once

namespace Tessarin {

enum class CompareOperator { Equal, GreaterThanOrEqual, LessThanOrEqual, GreaterThan, LessThan };

namespace CompareOperation {

// Floats are also compared for exact equality. Returns false for an unknown operator.
template <class T>
constexpr bool CompareDifferenceToThreshold(const T& difference, const T& threshold,
                                            CompareOperator compareOperator) {
  switch (compareOperator) {
    case CompareOperator::Equal: return difference == threshold;
    case CompareOperator::GreaterThanOrEqual: return difference >= threshold;
    case CompareOperator::LessThanOrEqual: return difference <= threshold;
    case CompareOperator::GreaterThan: return difference > threshold;
    case CompareOperator::LessThan: return difference < threshold;
  }
  return false;
}

}  // namespace CompareOperation
}  // namespace Tessarin
