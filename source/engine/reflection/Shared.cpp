#include "engine/reflection/Shared.h"

namespace engine {
namespace {

RawShared::Count* countOf(void* value) { return static_cast<RawShared::Count*>(value) - 1; }

}  // namespace

void RawShared::retain() const noexcept {
  __atomic_add_fetch(&countOf(value_)->references, 1, __ATOMIC_RELAXED);
}

void RawShared::release() const noexcept {
  auto* count = countOf(value_);
  // The only holder needs no exchange with other threads, and it is the usual case.
  if (__atomic_load_n(&count->references, __ATOMIC_ACQUIRE) == 1 ||
      __atomic_sub_fetch(&count->references, 1, __ATOMIC_ACQ_REL) == 0)
    count->destroy(count);
}

void throwAbsent() { throw StateError("a record was used that is absent"); }

}  // namespace engine
