#pragma once

namespace Aldoran::AddressableAssets {

// The functions of an operation that only its context calls. Everybody else releases it with
// ILoadingContext::TryRelease().
class IReleasable {
 public:
  virtual ~IReleasable() = default;
  virtual bool IsReleased() const = 0;
  virtual void Release() = 0;  // May be refused; then IsReleased() stays false.
};

}  // namespace Aldoran::AddressableAssets
