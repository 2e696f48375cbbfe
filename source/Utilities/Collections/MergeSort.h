#pragma once

namespace Tessarin {

// A stable sort. Unlike std::sort, it accepts a comparison that contradicts itself. The result is the same in
// every run.
template <class T, class ComesBefore>
void MergeSort(std::span<T> items, const ComesBefore& comesBefore) {
  if (items.size() < 2) return;
  const std::span<T> left = items.first(items.size() / 2), right = items.subspan(items.size() / 2);
  MergeSort(left, comesBefore);
  MergeSort(right, comesBefore);
  std::vector<T> merged;
  merged.reserve(items.size());
  auto nextLeft = left.begin(), nextRight = right.begin();
  while (nextLeft != left.end() && nextRight != right.end())
    merged.push_back(std::move(comesBefore(*nextRight, *nextLeft) ? *nextRight++ : *nextLeft++));
  std::move(nextLeft, left.end(), std::back_inserter(merged));
  std::move(nextRight, right.end(), std::back_inserter(merged));
  std::ranges::move(merged, items.begin());
}

}  // namespace Tessarin
