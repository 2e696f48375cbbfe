/*
 * Prepares the versions of the downloads on entry, and holds back the inner states until that has
 * succeeded. OnEnter() starts the task, KeepTryingAsync() repeats it after a failure, and
 * GetTransition() reads its result.
 */
#include "State/StartUp/RootState.h"

#include "Core/Sprites/WwwSpritesController.h"
#include "Data/Backend/BackendCore.h"
#include "State/Loading/LoadingTimeHelper.h"
#include "State/StartUp/BootState.h"
#include "State/StartUp/RebootState.h"
#include "State/Update/Versions.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

static constexpr const char* kContext = LoadingTimeHelper::kAppBootContext;

void RootState::OnEnter() {
  // The machine's flag is read and cleared in one go below, so a later root state on the same
  // machine doesn't begin the launch step again.
  TessarinStateMachine& machine = GetTessarinStateMachine();
  GetServices().persistentUI->ShowView<BootView>();
  // The world map ends this step, or the first mission.
  if (std::exchange(machine.IsLoadingSessionForFirstTime, false))
    GetServices().loadingTimeHelper->BeginStep(kContext, "launch_app_loading_time");
  _initTask = KeepTryingAsync([this] { return InitAsync(); });
  Catch(*_initTask);
}

Task<bool> RootState::InitAsync() {
  GetServices().loadingTimeHelper->BeginStep(kContext, "update_versions");
  co_await Versions::UpdateVersionsAsync(&GetServices().backendCore->GetVantorCore());
  LoadingTimeHelper& loadingTime = *GetServices().loadingTimeHelper;
  loadingTime.EndStep(kContext, "update_versions");

  loadingTime.BeginStep(kContext, "load_localization");  // what analytics call this step; it loads no texts
  // Has to follow the update above, which determines the version that is read here.
  WwwSpritesController::SetSpritesVersion(Versions::GetSpritesVersion());
  try {
    WwwSpritesController::DeleteExpiredFiles();
  } catch (const IoError& error) { logWarning(error.what()); }  // they only take up room
  loadingTime.EndStep(kContext, "load_localization");
  // Never returns false, so only an exception leads to another try.
  co_return true;
}

Transition RootState::GetTransition() {
  // Covers a task that is missing, still running or failed: the boot screen stays.
  if (!CompletedSuccessfully(_initTask)) return Transition::None();
  // Checked before the normal start-up. The sibling replaces this state, whereas BootState is
  // entered inside it.
  if (GetTessarinStateMachine().GetTargetContext().Type == ContextType::Reboot)
    return Transition::Sibling<RebootState>();
  return Transition::InnerEntry<BootState>();
}

}  // namespace Tessarin
