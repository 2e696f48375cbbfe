#pragma once
#include "engine/scene/Component.h"
#include "framework/Args.h"
#include "framework/UI/Subscriber.h"
#include "framework/UI/ViewType.h"

namespace engine {
class Canvas;
class CanvasGroup;
}  // namespace engine

namespace Aldoran::Analytics {
class IAnalyticEvent;
}

namespace Aldoran::UI {

class ViewController;

enum class ViewState : std::int32_t { Unknown, Closed, Opening, Opened, Closing };
enum class ActivationMode : std::int32_t { Object, Canvas };  // What a view switches off when it closes.
enum class ViewDisplayAction : std::int32_t { Open, Update, Close };

struct ViewStateChangedInfo {
  ViewState OldState, NewState;
};

// Details for analytics about one opening or closing. It may be among the arguments.
struct ViewContext {
  Text Source, ContextId, ContextType;
};

struct ViewFields {
  Ref<Canvas> _canvas;
  Ref<CanvasGroup> _canvasGroup;   // May be null.
  std::int32_t _defaultLayer = 0;  // The sorting layer of the canvas below which it is created.
  bool _defaultActive = false;     // When true, the view is open from the start.
  bool _sendOpenCloseAnalytics = true;
  bool _sendUpdateDisplayAnalytics = false;
};

// Base of every screen and popup, on the top object of its template. Its ViewController creates it.
//
//   Open    ShouldOpen, PrepareOpening, UpdateData, switched on, OnStartOpening, Opening,
//           DoOpen, OnEndOpening, Opened
//   Close   Closing, OnStartClosing, the visit's subscriptions end,
//           DoClose, switched off, OnEndClosing, Closed
//
// The steps in each second line may take frames. They are abandoned when the opposite is requested meanwhile,
// so OnEndOpening() and OnEndClosing() may never be called. When an open view is opened again, only
// ShouldOpen() and UpdateData() are called.
//
// Subscribe with Listen() in PrepareOpening() or later; then nobody has to unsubscribe:
//
//   Listen(_buyButton->onClicked, &ShopView::Buy);
//
// Don't subscribe in UpdateData(), which may be called again while the view is open.
class View : public Component, public Subscriber, ViewFields {
 public:
  bool Open(const Args& args = {});  // Returns false when the view refuses to open.
  void Close(const Args& args = {});

  // These skip the data, the waits and the analytics. An opening or closing that is under way continues.
  void OpenImmediate();
  void CloseImmediate();
  virtual void SetToDefaultState();

  virtual void SetActive(bool isActive) { SetActive(isActive, ActivationMode::Object); }
  void SetActive(bool isActive, ActivationMode activationMode);
  virtual bool OnAndroidBack() { return false; }

  ViewState GetState() const { return _state; }
  ViewState GetPreviousState() const { return _previousState; }
  bool IsOpen() const { return _state == ViewState::Opening || _state == ViewState::Opened; }
  bool IsVisible() const;
  Event<View&, ViewStateChangedInfo> OnStateChanged;

  const ViewType& GetViewType() const;
  ViewController* GetController() const;
  std::int32_t GetDefaultLayer() const { return _defaultLayer; }
  bool IsDefaultActive() const { return _defaultActive; }
  Canvas& GetCanvas() const;
  CanvasGroup* GetCanvasGroup() const;

  // Sends the event to the controller's dispatcher, if there is one and its analytics are switched on.
  void LogAnalyticsEvent(const Aldoran::Analytics::IAnalyticEvent& event) const;

 protected:
  // Called once, when the view has been created and is in its default state.
  virtual Steps Initialize() { return {}; }
  virtual bool ShouldOpen(const Args&) { return true; }
  virtual void PrepareOpening(const Args&) {}
  virtual void UpdateData(const Args&) {}  // It may replace the context.
  virtual void OnStartOpening() {}
  virtual Steps DoOpen();
  virtual void OnEndOpening() {}
  virtual void OnStartClosing() {}
  virtual Steps DoClose();
  virtual void OnEndClosing() {}

  void UpdateContext(const Args& args);
  void SendViewDisplayEvent(ViewDisplayAction action) const;

  std::optional<ViewContext> _context;

 private:
  friend class ViewController;

  // Called before all other steps of an opening. For base classes, because a derived class may override the
  // other functions without calling theirs.
  virtual void ForgetLastVisit() {}

  void BeginVisit();
  void StartClosing();
  void SetState(ViewState state);
  void Run(Steps steps);
  Steps FinishOpening();
  Steps FinishClosing();

  ViewState _state = ViewState::Unknown;
  ViewState _previousState = ViewState::Unknown;
  std::shared_ptr<Routine> _routine;
  mutable ViewType _viewType;
  Ref<ViewController> _controller;
};

}  // namespace Aldoran::UI
