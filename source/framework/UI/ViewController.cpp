/*
 * Keeps one live view for each view class and passes requests to open, close and destroy on to it.
 * A new view goes through InstantiateView(), which has the behaviour copy the template, registers
 * the copy under its class and puts it into its default state; the loading routines then run its
 * Initialize(). Lookups use the map by class, while the list beside it keeps the order of
 * registration, so both must change together. SetViewBehaviour() must be called before a template
 * is instantiated.
 */
#include "framework/UI/ViewController.h"

#include <set>

#include "engine/scene/SceneObject.h"
#include "framework/UI/ViewControllerBehaviour.h"

namespace Aldoran::UI {

View* ViewController::Open(View* view, const Args& args) const {
  return HasTypeOf(view) && view->Open(args) ? view : nullptr;
}

void ViewController::Close(View* view, const Args& args) const {
  if (HasTypeOf(view)) view->Close(args);
}

// A view that is still opening counts as open and is closed; one that is closing is opened again.
// Null goes on to Open(), which returns null for it.
void ViewController::Toggle(View* view, const Args& args) const {
  if (view && view->IsOpen())
    Close(view, args);
  else
    Open(view, args);
}

View* ViewController::FindView(const ViewType& viewType) const {
  const auto found = _viewsByType.find(viewType);
  return found == _viewsByType.end() ? nullptr : found->second.get();
}

std::vector<View*> ViewController::GetViews() const {
  std::vector<View*> views;
  // A view that was destroyed without being unregistered leaves a null reference in the list.
  for (const Ref<View>& view : _views)
    if (view) views.push_back(view.get());
  return views;
}

std::vector<View*> ViewController::GetViewsForLayer(std::int32_t layer) const {
  std::vector<View*> views = GetViews();
  std::erase_if(views, [layer](const View* view) { return view->GetDefaultLayer() != layer; });
  return views;
}

std::vector<std::int32_t> ViewController::GetViewLayers() const {
  // The set sorts the layers and drops duplicates: views on 5, 0 and 5 give 0 and 5.
  std::set<std::int32_t> layers;
  for (const View* view : GetViews()) layers.insert(view->GetDefaultLayer());
  return {layers.begin(), layers.end()};
}

Steps ViewController::LoadViewsAsync(std::vector<ViewType> requiredViewTypes) {
  // All places start out null, and those that the provider doesn't fill are skipped below. Shared
  // ownership keeps the list alive while loading waits.
  const auto templates = std::make_shared<ViewTemplates>(requiredViewTypes.size());
  if (_viewProvider)
    co_yield _viewProvider->LoadViewsAsync(requiredViewTypes, templates);
  else
    co_yield frame;

  for (const Ref<View>& viewTemplate : *templates) {
    if (!viewTemplate) continue;
    if (View* view = InstantiateView(*viewTemplate)) co_yield view->Initialize();
  }
}

void ViewController::DisposeViews(const std::vector<ViewType>& requiredViewTypes) {
  for (const ViewType& viewType : requiredViewTypes) {
    View* view = FindView(viewType);
    if (!view || std::ranges::count(_persistentViews, Ref<View>(view)) > 0) continue;
    // This comes before the destruction because it still needs the view's type and its event.
    UnregisterViewInstance(view);
    ViewControllerBehaviour::DestroyView(*view);
  }
  if (_viewProvider) _viewProvider->UnloadViews(requiredViewTypes);
}

Steps ViewController::InitializePersistentViewsAsync() {
  if (_persistentViewProvider)
    co_yield InitializePersistentViewsAsync(_persistentViewProvider->GetPersistentViews());
}

// Creates all views before the first one is initialised. Views of an earlier call are initialised again.
Steps ViewController::InitializePersistentViewsAsync(ViewTemplates templates) {
  // A class that already has its view gives null here, so that view doesn't become persistent.
  for (const Ref<View>& viewTemplate : templates)
    if (View* view = InstantiateView(*viewTemplate)) _persistentViews.emplace_back(view);

  // A copy, because another call may add to _persistentViews during the waits below, which would
  // invalidate the iterators of this loop.
  const std::vector<Ref<View>> views = _persistentViews;
  for (const Ref<View>& view : views) co_yield view->Initialize();
}

View* ViewController::InstantiateView(const View& viewTemplate) {
  if (HasTypeOf(&viewTemplate)) return nullptr;
  View& view = _viewControllerBehaviour->InstantiateView(viewTemplate);
  // Registered first, so the view already has its controller and its listener when it enters the
  // default state.
  RegisterViewInstance(&view);
  view.SetToDefaultState();
  return &view;
}

void ViewController::RegisterViewInstance(View* view) {
  if (!view || HasTypeOf(view)) return;
  view->_controller = this;
  view->OnStateChanged.add(this, OnViewStateChanged);  // a copy
  // An entry whose view was destroyed counts as absent in the check above, so it is simply
  // overwritten here.
  _viewsByType[view->GetViewType()] = view;
  _views.emplace_back(view);
}

void ViewController::UnregisterViewInstance(View* view) {
  // Another view of the same class must not remove the registered one.
  if (!view || FindView(view->GetViewType()) != view) return;
  view->OnStateChanged.remove(this);
  _viewsByType.erase(view->GetViewType());
  std::erase(_views, view);
}

ViewControllerBehaviour* ViewController::GetControllerBehaviour() const {
  return _viewControllerBehaviour.get();
}

void ViewController::SetViewBehaviour(Ref<ViewControllerBehaviour> behaviour) {
  _viewControllerBehaviour = std::move(behaviour);
  const SceneObject& object = _viewControllerBehaviour->object();
  // A provider that was set earlier stays in use when the object has none.
  if (auto* provider = object.find<IViewProvider>()) _viewProvider = provider;
  if (auto* provider = object.find<IPersistentViewProvider>()) _persistentViewProvider = provider;
}

bool ViewController::IsAnalyticsEnabled() const {
  return _viewControllerBehaviour && _viewControllerBehaviour->IsAnalyticsEnabled();
}

}  // namespace Aldoran::UI
