#pragma once

namespace Aldoran::AddressableAssets {

// The side of an operation that belongs to its context. Others release through ILoadingContext::TryRelease().
class IReleasable {
 public:
  virtual ~IReleasable() = default;
  virtual bool IsReleased() const = 0;
  virtual void Release() = 0;  // May be refused; IsReleased() stays false then.
};

}  // namespace Aldoran::AddressableAssets
