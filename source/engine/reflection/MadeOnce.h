#pragma once
#include <atomic>

namespace reflect {

// Returns what `place` points to. The first call makes it from `source`, on any thread, and it is kept for
// ever.
template <class T, class Source>
const T& madeOnce(T*& place, const Source& source) {
  std::atomic_ref<T*> shared(place);
  if (auto* made = shared.load(std::memory_order_acquire)) return *made;
  auto mine = std::make_unique<T>(source);
  T* other = nullptr;
  return shared.compare_exchange_strong(other, mine.get(), std::memory_order_acq_rel) ? *mine.release()
                                                                                      : *other;
}

}  // namespace reflect
