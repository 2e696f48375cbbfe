/*
 * Keeps the atlas of the shop's offers loaded for as long as the shop is in use. ShopState starts
 * the load on entry and passes the task to ShopLoadingState, which shows a waiting screen and then
 * gives way to ShopReadyState.
 */
#include "State/Menus/ShopState.h"

#include "Core/Sprites/SpriteAtlasController.h"
#include "State/Menus/ShopReadyState.h"
#include "State/Store/SalesFlowController.h"
#include "View/RunWhenClosed.h"
#include "View/Shop/ShopView.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/WaitingView.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

static constexpr const char *kShopAtlas = "UI_ShopOffers", *kShop = "Shop";

void ShopState::OnEnter() {
  const SessionServices& services = GetServices();
  // The task is stored because both the inner state and OnExit() need it.
  Catch(_atlasLoadingTask.emplace(
      services.spriteAtlasController->AcquireSpriteAtlasAsync(kShopAtlas, /*useVariants=*/true)));
  services.salesFlowController->TryOpenSalePopup(kShop, SalesFlowController::State::Enter);
}

Transition ShopState::GetTransition() {
  return Transition::InnerEntry<ShopLoadingState>({.LoadingTask = _atlasLoadingTask});
}

void ShopState::OnExit() {
  // A failed load doesn't count as one.
  if (_atlasLoadingTask->status() == TaskStatus::Failed) return;
  // A load that is still under way is released too. This waits until the view has closed, since it
  // may show the pictures until then.
  const SessionServices& services = GetServices();
  forget(RunWhenClosed(services.sessionUI->FindView<ShopView>(), [atlases = services.spriteAtlasController] {
    atlases->ReleaseSpriteAtlas(kShopAtlas);
  }));
}

void ShopLoadingState::OnEnter() {
  _waitingScreen = std::make_shared<WaitingScreen>(*GetServices().sessionUI);
}

// The shop also opens when its pictures can't be loaded.
Transition ShopLoadingState::GetTransition() {
  const auto& loading = GetParameters<Parameters>().LoadingTask;
  // A missing task counts as finished, so the shop can't wait for a load that never began.
  return !loading || loading->done() ? Transition::Sibling<ShopReadyState>() : Transition::None();
}

void ShopLoadingState::OnExit() { _waitingScreen = nullptr; }

}  // namespace Tessarin
