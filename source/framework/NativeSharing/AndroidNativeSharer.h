#pragma once
#include "framework/IDisposable.h"
#include "framework/Lifecycle/ILifecycleListener.h"
#include "framework/NativeSharing/BaseNativeSharer.h"

namespace Aldoran::NativeSharing {

// Over the phone's share sheet. There is only one sheet: while it is open every other share fails.
class AndroidNativeSharer final : public BaseNativeSharer,
                                  public IFocusListener,
                                  public IUnpauseListener,
                                  public IDisposable {
 public:
  // Only the first call counts. Before it every share fails.
  void Initialize(std::shared_ptr<ILifecycleDispatcher> lifecycleDispatcher,
                  std::shared_ptr<IAldoranLogger> logger);
  void Dispose() override;  // Cancels the pending share.

 private:
  void ExecuteShare(const std::shared_ptr<NativeSharing::Share>& share) override;
  std::shared_ptr<NativeSharing::Share> TakePendingShare();

  // The player is back.
  void OnFocus() override { CompletePendingShare(); }
  void OnUnpause() override { CompletePendingShare(); }
  void CompletePendingShare();

  static inline Ref<AndroidNativeSharer> _sPendingSharer;  // The one whose share sheet is open.

  std::shared_ptr<ILifecycleDispatcher> _lifecycleDispatcher;
  std::shared_ptr<IAldoranLogger> _logger;
  std::shared_ptr<NativeSharing::Share> _pendingShare;
  int _pendingRequest = -1;
  bool _initialized = false;
};

}  // namespace Aldoran::NativeSharing
