/*
 * Loads, hides and unloads the views of a session. Loading waits for a whole list of views and
 * then gives each view the services whose interfaces it implements. Hiding works as a stack: each
 * DeactivateCurrentlyActiveViews() adds a level that lists the views it hid, views opened later
 * can join the innermost level, and ActivateDeactivatedViews() removes that level and shows its
 * views again. A view is listed in at most one level.
 */
#include "View/TessarinSessionUISubsystem.h"

#include <ranges>

#include "View/AddressableViewProvider.h"
#include "View/IWorldMapHeaderConfigurer.h"
#include "View/TessarinView.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/SceneObject.h"
#include "framework/UI/ViewControllerBehaviour.h"

namespace Tessarin {

namespace {

// Views that don't implement the interface are skipped, and so is a null view, for which the cast
// gives null.
template <class Need, class T>
void Give(View* view, void (Need::*set)(Ref<T>), const Ref<T>& service) {
  if (auto* need = dynamic_cast<Need*>(view)) (need->*set)(service);
}

void SetShown(View& view, bool isShown) {
  if (auto* gameView = dynamic_cast<TessarinView*>(&view))
    isShown ? gameView->Show() : gameView->Hide();
  else
    view.object().setActive(isShown);
}

}  // namespace

TessarinSessionUISubsystem::TessarinSessionUISubsystem(const UISubsystemDependencies& dependencies,
                                                       SessionViewServices services)
    : BaseUISubsystem(dependencies), _services(std::move(services)) {}

// ---- Loading

std::vector<ViewType> TessarinSessionUISubsystem::TypesOf(ViewGroup group) const {
  const auto* provider =
      GetViewController()->GetControllerBehaviour()->object().find<AddressableViewProvider>();
  // Without a provider the group counts as empty, and the callers pass on an empty list.
  return provider ? provider->GetViewTypes(group) : std::vector<ViewType>();
}

Steps TessarinSessionUISubsystem::LoadSessionViews() {
  // The flag is set before the wait, so a second call during loading ends at once and doesn't wait
  // for the views.
  if (!std::exchange(_areSessionViewsLoaded, true)) co_yield LoadViews(TypesOf(ViewGroup::Session));
}

Steps TessarinSessionUISubsystem::LoadWorldmapViews() { return LoadViews(TypesOf(ViewGroup::WorldMap)); }
Steps TessarinSessionUISubsystem::LoadMissionViews() { return LoadViews(TypesOf(ViewGroup::Mission)); }

// The list is taken by value because it is read again after the wait, when the caller's list may
// be gone.
Steps TessarinSessionUISubsystem::LoadViews(std::vector<ViewType> viewTypes) {
  co_yield GetViewController()->LoadViewsAsync(viewTypes);
  for (const ViewType& viewType : viewTypes) GiveServices(GetViewController()->FindView(viewType));
}

void TessarinSessionUISubsystem::GiveServices(View* view) const {
  GiveLocalizationProvider(view);
  Give(view, &IUserDataView::SetUserDataController, _services.userDataController);
  Give(view, &ISessionSpriteView::SetSessionSpritesContainer, _services.spritesContainer);
  Give(view, &IGameContentView::SetGameDefinitionDataController, _services.gameDefinitionDataController);
  Give(view, &ITimeView::SetVantorTime, _services.vantorTime);
  Give(view, &IRewardView::SetRewardController, _services.rewardController);
  Give(view, &ICustomerSupportPopup::SetCustomerSupportController, _services.customerSupportController);
  Give(view, &IBlurredView::SetBlurredScreenshotter, _services.blurredScreenshotter);
  Give(view, &ITooltipControllerView::SetTooltipController, _services.tooltipController);
}

Steps TessarinSessionUISubsystem::LinkLoadedWorldMapHeaderConfiguringViews() {
  const ViewType headerType{"WorldMapHeaderView"};
  if (!GetViewController()->FindView(headerType)) co_yield LoadViews(std::vector(1, headerType));
  // Looked up again, because the header may have been loaded just now.
  View* header = GetViewController()->FindView(headerType);
  for (const View* view : GetViewController()->GetViews())
    if (auto* configurer = view->object().find<IWorldMapHeaderConfigurer>())
      configurer->SetWorldMapHeaderView(header);
}

void TessarinSessionUISubsystem::UnloadWorldmapViews() {
  GetViewController()->DisposeViews(TypesOf(ViewGroup::WorldMap));
}

void TessarinSessionUISubsystem::UnloadMissionViews() {
  GetViewController()->DisposeViews(TypesOf(ViewGroup::Mission));
}

void TessarinSessionUISubsystem::Unload() {
  std::vector<ViewType> viewTypes;
  for (View* view : GetViewController()->GetViews()) {
    GetViewController()->Close(view);
    viewTypes.push_back(view->GetViewType());
  }
  // Disposed after the loop, so that views aren't destroyed while they are being walked.
  GetViewController()->DisposeViews(viewTypes);
}

// ---- Hiding

void TessarinSessionUISubsystem::DeactivateCurrentlyActiveViews(std::vector<ViewType> ignoredViews) {
  // Added even if no view gets hidden, so that each call has a level for its counterpart to
  // remove.
  _deactivations.push_back({.ignoredViews = std::move(ignoredViews)});
  for (View* view : GetViewController()->GetViews())  // What the outer ones ignore doesn't count here.
    if (view->IsOpen() && view->GetCanvas().activeAndEnabled() && !_deactivations.back().Ignores(*view))
      Deactivate(*view);
}

void TessarinSessionUISubsystem::OnViewOpened(View& view) {
  BaseUISubsystem::OnViewOpened(view);
  const auto ignoresIt = [&view](const Deactivation& each) { return each.Ignores(view); };
  // A listed view is hidden again even if a level ignores it. An unlisted view stays visible as
  // soon as one level ignores it: with an outer level that ignores nothing and an inner one that
  // ignores A, a first opening of A leaves it shown. The check for an empty stack is needed
  // because none_of is true for no levels, and Deactivate() would then use back() of an empty
  // vector.
  if (IsDeactivated(view) || (!_deactivations.empty() && std::ranges::none_of(_deactivations, ignoresIt)))
    Deactivate(view);
}

bool TessarinSessionUISubsystem::IsDeactivated(View& view) const {
  return std::ranges::any_of(_deactivations, [&view](const Deactivation& each) {
    return std::ranges::count(each.hiddenViews, Ref<View>(&view)) > 0;
  });
}

// A view that is in the list already is hidden again: if it was closed in the meantime, its opening has made
// it visible.
void TessarinSessionUISubsystem::Deactivate(View& view) {
  // The innermost level takes the view unless a level has it already. If the outer level hid A and
  // the inner one B, the end of the inner one shows B, and A stays hidden.
  if (!IsDeactivated(view)) _deactivations.back().hiddenViews.emplace_back(&view);
  SetShown(view, false);
}

void TessarinSessionUISubsystem::ActivateDeactivatedViews() {
  if (_deactivations.empty()) return;
  // The level is taken out before any view is shown, so it no longer counts if showing a view
  // leads back to this class.
  const std::vector<Ref<View>> hiddenViews = std::move(_deactivations.back().hiddenViews);
  _deactivations.pop_back();
  // The view hidden last is shown first. Empty references are skipped.
  for (const Ref<View>& view : std::views::reverse(hiddenViews))
    if (view) SetShown(*view, true);
}

}  // namespace Tessarin
