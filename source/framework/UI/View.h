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
enum class ActivationMode : std::int32_t { Object, Canvas };  // What a closed view switches off.
enum class ViewDisplayAction : std::int32_t { Open, Update, Close };

struct ViewStateChangedInfo {
  ViewState OldState, NewState;
};

// What analytics are told about one opening or closing, when it stands among the arguments.
struct ViewContext {
  Text Source, ContextId, ContextType;
};

struct ViewFields {
  Ref<Canvas> _canvas;
  Ref<CanvasGroup> _canvasGroup;   // Optional.
  std::int32_t _defaultLayer = 0;  // The sorting-layer id of the canvas that it is created under.
  bool _defaultActive = false;     // It starts opened.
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
// The second lines may take frames, and are abandoned when the opposite is asked for meanwhile: don't count on
// OnEndOpening() or OnEndClosing(). An open view that is opened again hears ShouldOpen() and UpdateData() only.
//
// From PrepareOpening() on, a view subscribes with Listen() and never has to unsubscribe:
//
//   Listen(_buyButton->onClicked, &ShopView::Buy);
//
// As UpdateData() is called again while the view is open, it is no place for that.
class View : public Component, public Subscriber, ViewFields {
 public:
  bool Open(const Args& args = {});  // False when it refuses.
  void Close(const Args& args = {});

  // Without data, waits or analytics. An opening or closing that is under way goes on.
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

  // To the controller's dispatcher, if there is one and its analytics are switched on.
  void LogAnalyticsEvent(const Aldoran::Analytics::IAnalyticEvent& event) const;

 protected:
  virtual Steps Initialize() { return {}; }  // Once, when it is created and in its default state.
  virtual bool ShouldOpen(const Args&) { return true; }
  virtual void PrepareOpening(const Args&) {}
  virtual void UpdateData(const Args&) {}  // May replace the context.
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

  // Before all other steps of an opening. For base classes, which can't rely on being called by overrides.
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
