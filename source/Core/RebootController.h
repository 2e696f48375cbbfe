#pragma once
#include <set>

#include "framework/IDisposable.h"

namespace Tessarin {

class IRebootHandler {
 public:
  virtual ~IRebootHandler() = default;
  // Brings the game into a state in which the session can be destroyed.
  virtual Task<> TriggerBeforeReboot() = 0;
  virtual Task<> TriggerReboot() = 0;
};

// Identifies a request to allow or to block a reboot. A default value stands for no request.
enum class AllowRebootHandle : int {};
enum class BlockRebootHandle : int {};

// Replaces the running session by a new one, as soon as the game is in a state that allows it. Game states
// say so:
//
//   _allowReboot = _rebootController->AllowReboot();    when it is entered
//   _rebootController->Release(_allowReboot);           when it is left
//
// A reboot needs at least one request that allows it, and none that blocks it. First the handler prepares it,
// then the listeners are called and their tasks awaited, and then the handler reboots. A failure ends the
// reboot and is thrown to the caller. A further call during a reboot waits for that one.
class RebootController final : public Service, public IDisposable {
 public:
  enum class Phase : std::uint8_t { None, PreparingToReboot, Rebooting };

  void InitializeController(Ref<IRebootHandler> handler) { _handler = std::move(handler); }
  // Called at the end of the session. Callers that still wait for a reboot are cancelled.
  void Dispose() override;

  AllowRebootHandle AllowReboot() { return *_allowRebootHandles.insert(AllowRebootHandle{++sLastId}).first; }
  BlockRebootHandle BlockReboot() { return *_blockRebootHandles.insert(BlockRebootHandle{++sLastId}).first; }
  void Release(AllowRebootHandle handle) { _allowRebootHandles.erase(handle); }
  void Release(BlockRebootHandle handle) { _blockRebootHandles.erase(handle); }
  bool CanReboot() const { return !_allowRebootHandles.empty() && _blockRebootHandles.empty(); }

  Task<bool> TryRebootAsync();  // Returns false when a reboot isn't allowed now.
  Task<> RebootWhenAllowedAsync(std::stop_token stop = {});
  Task<> ForceRebootAsync() { return TriggerReboot(); }  // Reboots even if it isn't allowed.

  Phase GetState() const { return _state; }
  Event<> OnBeforeReboot;
  Event<Task<>()> OnBeforeRebootAsync;

 private:
  Task<> TriggerReboot();
  Task<> Run(TaskSource<> reboot);

  static inline int sLastId = 0;

  Ref<IRebootHandler> _handler;
  std::set<AllowRebootHandle> _allowRebootHandles;
  std::set<BlockRebootHandle> _blockRebootHandles;
  Phase _state = Phase::None;
  std::optional<Task<>> _reboot;  // The reboot that is under way.
  bool _isDisposed = false;
};

}  // namespace Tessarin
