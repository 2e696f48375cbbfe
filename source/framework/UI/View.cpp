#include "framework/UI/View.h"

#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/core/OnExit.h"
#include "engine/scene/SceneObject.h"
#include "framework/Analytics/IAnalyticsDispatcher.h"
#include "framework/UI/Analytics/Events.h"
#include "framework/UI/ViewController.h"
#include "framework/UI/ViewStateChanges.h"

template struct reflect::Class<Aldoran::UI::View, engine::Component, Aldoran::UI::ViewFields>;

namespace Aldoran::UI {

bool View::Open(const Args& args) {
  if (!ShouldOpen(args)) return false;
  if (!IsOpen()) {
    BeginVisit();
    PrepareOpening(args);
  }
  UpdateContext(args);
  UpdateData(args);
  if (IsOpen()) {
    if (_sendUpdateDisplayAnalytics) SendViewDisplayEvent(ViewDisplayAction::Update);
    return true;
  }

  stopRoutine(_routine);
  SetActive(true);
  OnStartOpening();
  SetState(ViewState::Opening);
  if (_sendOpenCloseAnalytics) SendViewDisplayEvent(ViewDisplayAction::Open);
  Run(FinishOpening());
  return true;
}

// Also ends subscriptions, because something may have called Listen() while the view was closed.
void View::BeginVisit() {
  StopListening();
  ForgetLastVisit();
}

Steps View::FinishOpening() {
  co_yield DoOpen();
  OnEndOpening();
  if (IsOpen()) SetState(ViewState::Opened);  // the step above may have closed it
}

void View::Close(const Args& args) {
  if (!IsOpen()) return;
  UpdateContext(args);
  stopRoutine(_routine);
  SetState(ViewState::Closing);
  StartClosing();
  if (_sendOpenCloseAnalytics) SendViewDisplayEvent(ViewDisplayAction::Close);
  if (_state == ViewState::Closing) Run(FinishClosing());  // A step above may have opened it again.
}

// Subscriptions last until OnStartClosing() has ended, so that a list that is emptied there still reports
// each item. A callback in there may open the view again; new subscriptions then belong to the next visit.
void View::StartClosing() {
  const OnExit stopListening{[this, before = _state] {
    if (_state == before) StopListening();
  }};
  OnStartClosing();
}

Steps View::FinishClosing() {
  co_yield DoClose();
  SetActive(false);
  const ViewState before = _state;  // not always Closing: OpenImmediate() lets a closing go on
  OnEndClosing();
  if (_state == before) SetState(ViewState::Closed);  // the step above may have opened it again
}

// When the steps end at once, a listener may have started the next ones already. Their handle must not be
// overwritten.
void View::Run(Steps steps) {
  std::shared_ptr<Routine> routine = startRoutine(std::move(steps));
  if (routine && !routine->ended()) _routine = std::move(routine);
}

Steps View::DoOpen() { co_yield frame; }
Steps View::DoClose() { co_yield frame; }

void View::OpenImmediate() {
  if (!IsOpen()) BeginVisit();
  OnStartOpening();
  SetActive(true);
  OnEndOpening();
  SetState(ViewState::Opened);
}

void View::CloseImmediate() {
  StartClosing();
  SetActive(false);
  OnEndClosing();
  SetState(ViewState::Closed);
}

void View::SetToDefaultState() {
  if (_defaultActive && !IsOpen()) OpenImmediate();
  if (!_defaultActive && _state != ViewState::Closed) CloseImmediate();
}

static std::uint64_t sViewStateChanges = 0;
std::uint64_t CountViewStateChanges() { return sViewStateChanges; }

void View::SetState(ViewState state) {
  if (state == _state) return;
  _previousState = std::exchange(_state, state);
  ++sViewStateChanges;
  OnStateChanged(*this, {_previousState, state});
}

void View::SetActive(bool isActive, ActivationMode activationMode) {
  const bool switchesObject = isActive || activationMode == ActivationMode::Object;
  const bool switchesCanvas = isActive || activationMode == ActivationMode::Canvas;
  if (switchesObject) object().setActive(isActive);
  if (switchesCanvas) _canvas->setEnabled(isActive);
}

bool View::IsVisible() const {
  return activeAndEnabled() && _canvas->enabled() && (!_canvasGroup || _canvasGroup->alpha > 0);
}

const ViewType& View::GetViewType() const {
  if (_viewType.Name.empty()) _viewType = ViewType::Of(typeid(*this));
  return _viewType;
}

ViewController* View::GetController() const { return _controller.get(); }
Canvas& View::GetCanvas() const { return *_canvas; }
CanvasGroup* View::GetCanvasGroup() const { return _canvasGroup.get(); }

void View::UpdateContext(const Args& args) {
  _context.reset();
  if (!_controller || !_controller->GetAnalyticsDispatcher()) return;
  for (std::size_t i = 0; i < args.size() && !_context; ++i) _context = args.TryGet<ViewContext>(i);
}

void View::SendViewDisplayEvent(ViewDisplayAction action) const {
  LogAnalyticsEvent(Analytics::ViewDisplayEvent(*this, action, _context));
}

void View::LogAnalyticsEvent(const Aldoran::Analytics::IAnalyticEvent& event) const {
  if (!_controller || !_controller->IsAnalyticsEnabled()) return;
  if (auto* dispatcher = _controller->GetAnalyticsDispatcher()) dispatcher->LogEvent(event);
}

}  // namespace Aldoran::UI
