#pragma once
#include "framework/IDisposable.h"
#include "framework/Lifecycle/ILifecycleListener.h"
#include "framework/NativeSharing/BaseNativeSharer.h"

namespace Aldoran::NativeSharing {

// Uses the phone's share sheet. There is only one: while it is open, every other share fails.
class AndroidNativeSharer final : public BaseNativeSharer,
                                  public IFocusListener,
                                  public IUnpauseListener,
                                  public IDisposable {
 public:
  // Only the first call has an effect. Until then every share fails.
  void Initialize(std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher,
                  std::shared_ptr<IAldoranLogger> logger);
  void Dispose() override;  // Cancels the pending share.

 private:
  void ExecuteShare(const std::shared_ptr<NativeSharing::Share>& share) override;
  std::shared_ptr<NativeSharing::Share> TakePendingShare();

  // The focus means that the player is back from the share sheet.
  void OnFocus() override { CompletePendingShare(); }
  void OnUnpause() override { CompletePendingShare(); }
  void CompletePendingShare();

  static inline Ref<AndroidNativeSharer> _sPendingSharer;  // The sharer whose share sheet is open.

  std::shared_ptr<ILifecycleDispatcher> _lifecycleDispatcher;
  std::shared_ptr<IAldoranLogger> _logger;
  std::shared_ptr<NativeSharing::Share> _pendingShare;
  int _pendingRequest = -1;
  bool _initialized = false;
};

}  // namespace Aldoran::NativeSharing
