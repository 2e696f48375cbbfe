#pragma once
#include <set>

#include "framework/IDisposable.h"

namespace Tessarin {

class IRebootHandler {
 public:
  virtual ~IRebootHandler() = default;
  virtual Task<> TriggerBeforeReboot() = 0;  // brings the game to where it can be torn down
  virtual Task<> TriggerReboot() = 0;
};

// What RebootController gives to those who allow or block a reboot. A fresh one is none.
enum class AllowRebootHandle : int {};
enum class BlockRebootHandle : int {};

// Replaces the running session by a new one, as soon as the game is in a place where it may. Game states say
// where that is:
//
//   _allowReboot = _rebootController->AllowReboot();    when it is entered
//   _rebootController->Release(_allowReboot);           when it is left
//
// A reboot needs at least one that allows it, and nobody who blocks it. Its order: the handler prepares it, the
// listeners hear of it, those with tasks are awaited, the handler reboots. A failure ends it there and reaches
// whoever asked for it. Who asks while one is under way waits for that one.
class RebootController final : public Service, public IDisposable {
 public:
  enum class Phase : std::uint8_t { None, PreparingToReboot, Rebooting };

  void InitializeController(Ref<IRebootHandler> handler) { _handler = std::move(handler); }
  void Dispose() override;  // with the session; who still waits for a reboot is cancelled

  AllowRebootHandle AllowReboot() { return *_allowRebootHandles.insert(AllowRebootHandle{++sLastId}).first; }
  BlockRebootHandle BlockReboot() { return *_blockRebootHandles.insert(BlockRebootHandle{++sLastId}).first; }
  void Release(AllowRebootHandle handle) { _allowRebootHandles.erase(handle); }
  void Release(BlockRebootHandle handle) { _blockRebootHandles.erase(handle); }
  bool CanReboot() const { return !_allowRebootHandles.empty() && _blockRebootHandles.empty(); }

  Task<bool> TryRebootAsync();  // false: it may not now
  Task<> RebootWhenAllowedAsync(std::stop_token stop = {});
  Task<> ForceRebootAsync() { return TriggerReboot(); }  // allowed or not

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
  std::optional<Task<>> _reboot;  // under way
  bool _isDisposed = false;
};

}  // namespace Tessarin
