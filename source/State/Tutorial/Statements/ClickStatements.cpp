#include "State/Tutorial/Statements/BaseStatementPlayer.h"
#include "State/Tutorial/Statements/Elements.h"
#include "View/Tutorial/TessarinUXInterfaceElement.h"
#include "engine/canvas/Button.h"
#include "engine/core/OnExit.h"
#include "engine/input/Input.h"
#include "engine/reflection/Class.h"

// Steps that wait until the player acts. A wait for an element also ends when the element is destroyed. Where only a
// click can end it, it also ends when the element is hidden: the player has done already what the step asks, or can't
// do it any more, and would wait behind the spotlight for ever.
namespace Tessarin {

static bool CanBeClicked(const Ref<TessarinUXInterfaceElement>& element) {
  return element && element->object().active();
}

struct WaitForUIElementClickFields {
  ElementId _id;  // The element must be there when the step begins.
};
// The click is stored in the statement, not in its player, so that one click ends all runs that wait in this
// step.
struct WaitForUIElementClickStatement : ActionStatement<WaitForUIElementClickStatement>,
                                        WaitForUIElementClickFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForUIElementClickStatement> {
    void Reset() override { Statement->_wasElementClicked = false; }

    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      Statement->_uiElement = &GetElement<TessarinUXInterfaceElement>(*sequencePlayer, Statement->_id);
      Statement->_uiElement->OnClicked.add(Statement.get(),
                                           &WaitForUIElementClickStatement::HandleUIElementClicked);
      while (!Statement->AreConditionsReached() && CanBeClicked(Statement->_uiElement))
        co_await sequencePlayer->NextFrame();
      Statement->StopListening();
    }
  };

 protected:
  virtual bool AreConditionsReached() { return _wasElementClicked; }
  void HandleUIElementClicked(TessarinUXInterfaceElement&) {
    StopListening();
    _wasElementClicked = true;
  }
  void StopListening() {
    if (_uiElement)
      _uiElement->OnClicked.remove(this, &WaitForUIElementClickStatement::HandleUIElementClicked);
  }

  Ref<TessarinUXInterfaceElement> _uiElement;
  bool _wasElementClicked = false;
};

// The back key has the same effect as a tap on the element.
struct WaitForUIElementClickOrBackButtonStatement final : WaitForUIElementClickStatement {
 private:
  bool AreConditionsReached() override {
    if (_uiElement && Input::wentDown(Key::Escape)) {
      if (auto* button = _uiElement->object().find<Button>())
        button->click();
      else
        HandleUIElementClicked(*_uiElement);
    }
    return _wasElementClicked;
  }
};

struct WaitForUIElementClickOrEventFields {
  ElementId _id;
  EventId _eventId;  // Counts at once if the sequence has received it before.
  bool _clearAfterExecution = true;
};
struct WaitForUIElementClickOrEventStatement final : ActionStatement<WaitForUIElementClickOrEventStatement>,
                                                     WaitForUIElementClickOrEventFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForUIElementClickOrEventStatement> {
    void Reset() override { _wasElementClicked = false; }

    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const Ref listener = &sequencePlayer->GetEventListener();
      const std::string event = Statement->_eventId;
      listener->StartListeningToEvent(event);
      const OnExit done{[&, clears = Statement->_clearAfterExecution] {
        if (!listener) return;
        listener->StopListeningToEvent(event);
        if (clears) listener->ClearReceivedEvent(event);
      }};
      const Ref element = &GetElement<TessarinUXInterfaceElement>(*sequencePlayer, Statement->_id);
      element->OnClicked.add(this, &StatementPlayer::HandleUIElementClicked);
      while (element && !_wasElementClicked && !listener->HasReceivedEvent(event))
        co_await sequencePlayer->NextFrame();
      if (element) element->OnClicked.remove(this, &StatementPlayer::HandleUIElementClicked);
    }

   private:
    void HandleUIElementClicked(TessarinUXInterfaceElement&) { _wasElementClicked = true; }
    bool _wasElementClicked = false;
  };
};

struct WaitForMultipleUIElementClicksFields {
  List<ElementId> _ids;
  bool _requiresOneClickOnly = true;      // On any of them.
  bool _waitForElementToBeActive = true;  // Else, those that aren't there are left out.
};
// Doesn't wait for an element that appears only after all others have been clicked.
struct WaitForMultipleUIElementClicksStatement final
    : ActionStatement<WaitForMultipleUIElementClicksStatement>,
      WaitForMultipleUIElementClicksFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForMultipleUIElementClicksStatement> {
    void Reset() override {
      _wereAllElementsClicked = false;
      ForgetElements();
    }

    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      for (std::size_t i = 0; i < Statement->_ids.size(); ++i) {
        const Text id = Statement->_ids[i];
        if (Statement->_waitForElementToBeActive)
          co_await WaitForElement<TessarinUXInterfaceElement>(sequencePlayer, id);
        auto* element = sequencePlayer->GetUIDirector().GetById<TessarinUXInterfaceElement>(id);
        if (!element) continue;
        element->OnClicked.add(this, &StatementPlayer::HandleUIElementClicked);
        _uiElements.emplace_back(element);
      }
      while (!_wereAllElementsClicked && std::ranges::any_of(_uiElements, CanBeClicked))
        co_await sequencePlayer->NextFrame();
    }

   private:
    void HandleUIElementClicked(TessarinUXInterfaceElement& element) {
      element.OnClicked.remove(this, &StatementPlayer::HandleUIElementClicked);
      std::erase(_uiElements, &element);
      if (Statement->_requiresOneClickOnly) ForgetElements();
      _wereAllElementsClicked = _uiElements.empty();
    }
    void ForgetElements() {
      for (const Ref<TessarinUXInterfaceElement>& element : std::exchange(_uiElements, {}))
        if (element) element->OnClicked.remove(this, &StatementPlayer::HandleUIElementClicked);
    }

    std::vector<Ref<TessarinUXInterfaceElement>> _uiElements;  // Those that are still to be clicked.
    bool _wereAllElementsClicked = false;
  };
};

struct WaitForClickOrTimeoutFields {
  bool _canTimeout = false;
  float _timeoutDuration = 0;  // Seconds of game time.
};
// Waits for a touch anywhere on the screen.
struct WaitForClickOrTimeoutStatement final : ActionStatement<WaitForClickOrTimeoutStatement>,
                                              WaitForClickOrTimeoutFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForClickOrTimeoutStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      float timeSpentInStatement = 0;
      co_await sequencePlayer->NextFrame();
      while (!IsScreenTouched() &&
             !(Statement->_canTimeout && timeSpentInStatement >= Statement->_timeoutDuration)) {
        co_await sequencePlayer->NextFrame();
        timeSpentInStatement += Loop::delta();
      }
    }

   private:
    static bool IsScreenTouched() {
      return std::ranges::any_of(Input::touchChanges(),
                                 [](const auto& change) { return change.kind == TouchChange::Kind::Down; });
    }
  };
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::WaitForUIElementClickStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForUIElementClickFields>;
template struct reflect::Class<Tessarin::WaitForUIElementClickOrBackButtonStatement,
                               Tessarin::WaitForUIElementClickStatement>;
template struct reflect::Class<Tessarin::WaitForUIElementClickOrEventStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForUIElementClickOrEventFields>;
template struct reflect::Class<Tessarin::WaitForMultipleUIElementClicksStatement,
                               Tessarin::BaseActionStatement, Tessarin::WaitForMultipleUIElementClicksFields>;
template struct reflect::Class<Tessarin::WaitForClickOrTimeoutStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForClickOrTimeoutFields>;
