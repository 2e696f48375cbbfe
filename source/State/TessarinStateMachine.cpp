/*
 * Connects the state stack with the session's services: it switches the anonymous mode, waits for
 * unloading work before a reboot, and releases assets. TriggerBeforeReboot() has to finish before
 * TriggerReboot(), because exiting states may still use what the latter releases.
 */
#include "State/TessarinStateMachine.h"

#include "Core/AssetLoader/DatabaseController.h"
#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpriteAtlasController.h"
#include "Data/Backend/TessarinWebRequestOperationProvider.h"
#include "State/Analytics/VantorAnonymousAnalyticsSolution.h"
#include "State/Sequences/DialogManager.h"
#include "State/TessarinStateBase.h"
#include "State/Tutorial/FTUEController.h"
#include "View/AddressableViewProvider.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Utils/Async/TaskExtensions.h"
#include "framework/Vantor/Analytics/AnalyticsSolution.h"

namespace Tessarin {

void TessarinStateMachine::SetAnonymousMode(bool isAnonymous) {
  _anonymousMode = isAnonymous;
  _services->ftueController->SetSaveEnabled(!isAnonymous);
  _services->tessarinWebRequestOperationProvider->isAnonymous = isAnonymous;
  const auto& analytics = *_services->analyticsDispatcher;
  // Either solution may be absent. When both exist, exactly one of them is enabled.
  if (const auto named = analytics.GetSolution<Aldoran::Vantor::Analytics::AnalyticsSolution>())
    named->SetEnabled(!isAnonymous);
  if (const auto anonymous = analytics.GetSolution<VantorAnonymousAnalyticsSolution>())
    anonymous->SetEnabled(isAnonymous);
}

void TessarinStateMachine::RunExitTask(Task<> task) {
  // Drops finished tasks here, so the list doesn't grow throughout a long session.
  std::erase_if(_unloadingTasks, std::mem_fn(&Task<>::done));
  Catch(task);
  _unloadingTasks.push_back(std::move(task));
}

bool TessarinStateMachine::IsRunningExitTasks() const {
  return !std::ranges::all_of(_unloadingTasks, &Task<>::done);
}

Task<> TessarinStateMachine::TriggerBeforeReboot() {
  // States read the target when asked for a transition, so it must be set before the transitions
  // are processed. Their exits may then add tasks, which the loop below waits for.
  SetTargetContext(ContextType::Reboot);
  ProcessStateTransitions();
  while (!_unloadingTasks.empty()) {
    // A copy, because RunExitTask() may change the vector during the wait. The loop looks at the
    // list again each time, so tasks added meanwhile are awaited too.
    const Task<> task = _unloadingTasks.back();
    co_await task.settled();
    std::erase_if(_unloadingTasks, std::mem_fn(&Task<>::done));
  }
  co_await _services->rebootHandler->TriggerBeforeReboot();
}

Task<> TessarinStateMachine::TriggerReboot() {
  _services->missionBannerSpriteController->ReleaseAllSprites();
  _services->addressableViewProvider->ReleaseAllAssets();
  _services->spriteAtlasController->ReleaseAssets();
  if (_services->databaseController) _services->databaseController->Release();
  co_await _services->rebootHandler->TriggerReboot();
}

void TessarinStateMachine::Unload() {
  if (_services->dialogManager) _services->dialogManager->ReleaseDialogAssets();
}

void TessarinStateMachine::Dispose() {
  // Set first, so from here on IsActive() is false and a state's access to services throws
  // TaskCancelled.
  _isDisposed = true;
  for (const auto& state : GetStateStack())
    if (auto* gameState = dynamic_cast<TessarinStateBase*>(state.get())) gameState->StopListening();
}

}  // namespace Tessarin
