#pragma once
#include "engine/scene/Component.h"
#include "framework/Args.h"
#include "framework/UI/ViewType.h"

namespace engine {
class Canvas;
class CanvasGroup;
}  // namespace engine

namespace Aldoran::UI {

class ViewController;

enum class ViewState : std::int32_t { Unknown, Closed, Opening, Opened, Closing };
enum class ActivationMode : std::int32_t { Object, Canvas };

struct ViewStateChangedInfo {
  ViewState OldState, NewState;
};

// What analytics are told about one opening or closing, when it stands among the arguments.
struct ViewContext {
  Text Source, ContextId, ContextType;
};

struct ViewFields {
  Ref<Canvas> _canvas;
  Ref<CanvasGroup> _canvasGroup;  // optional
  std::int32_t _defaultLayer = 0;
  bool _defaultActive = false;
  bool _sendOpenCloseAnalytics = true;
  bool _sendUpdateDisplayAnalytics = false;
};

// Base of every screen and popup, on the top object of its template. Its ViewController creates it.
class View : public Component, ViewFields {
 public:
  bool Open(const Args& args = {});
  void Close(const Args& args = {});

  ViewState GetState() const { return _state; }
  bool IsOpen() const { return _state == ViewState::Opening || _state == ViewState::Opened; }
  bool IsVisible() const;
  ViewController* GetController() const;
  Event<View&, ViewStateChangedInfo> OnStateChanged;

 protected:
  virtual Steps Initialize() { return {}; }
  virtual bool ShouldOpen(const Args&) { return true; }
  virtual void PrepareOpening(const Args&) {}
  virtual void UpdateData(const Args&) {}
  virtual void OnStartOpening() {}
  virtual Steps DoOpen();
  virtual void OnEndOpening() {}
  virtual void OnStartClosing() {}
  virtual Steps DoClose();
  virtual void OnEndClosing() {}

  std::optional<ViewContext> _context;

 private:
  ViewState _state = ViewState::Unknown;
};

}  // namespace Aldoran::UI
