/*
 * Holds a sequence until something on the screen or in the state machine has happened. Most steps
 * find their target first, then listen for an event and look once a frame whether it has come,
 * which also catches an event that is over within the frame. They differ in what a missing target
 * means: a screen's element is waited for, a view or map that isn't there lets the sequence go on,
 * and a missing widget is an error. The two steps that name a class in their data check that name
 * in Validate, so a wrong one is reported as an error instead of being waited for.
 */
#include "Game/WorldMap/WorldMapController.h"
#include "State/TessarinStateBase.h"
#include "State/Tutorial/Statements/BaseStatementPlayer.h"
#include "State/Tutorial/Statements/Elements.h"
#include "View/FTUEView.h"
#include "View/Tutorial/FTUEWidget.h"
#include "engine/reflection/Class.h"
#include "engine/reflection/Enumeration.h"
#include "engine/text/Format.h"
#include "framework/UI/ViewController.h"

// Steps that wait until a state, a screen or a part of it is ready.
namespace Tessarin {

using Aldoran::UI::View;
using Aldoran::UI::ViewController;
using Aldoran::UI::ViewState;
using Aldoran::UI::ViewType;

struct WaitForStateFields {
  Text _expectedState;  // Its class, which needs a line that lets authored data name it (State.h).
};
// Waits until a state is entered. A state that is on the stack already doesn't count, and neither does a
// derived class.
struct WaitForStateStatement final : ActionStatement<WaitForStateStatement>, WaitForStateFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForStateStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Lives in the coroutine, as do the other locals that the handler refers to, and is the
      // owner under which the handler is registered.
      struct Listener : Tracked {
        bool hasEntered = false;
      } listener;
      // The name is resolved before the handler is added, so the handler only has to compare
      // types.
      const std::type_info& expected = reflect::classNamed(Statement->_expectedState).type;
      // The comparison uses the exact dynamic type. The "|=" keeps a hit: if the expected state is
      // entered and another follows in the same frame, the loop still sees true.
      sequencePlayer->GetDependency<TessarinStateMachine>()->OnStateEnter.add(
          &listener,
          [&](const TessarinStateBase& state) { listener.hasEntered |= typeid(state) == expected; });
      while (!listener.hasEntered) co_await sequencePlayer->NextFrame();
    }
  };

 private:
  // Rejects a name that is unknown as well as one that belongs to a class other than a state. The
  // second would otherwise never match, and the step would wait without end.
  void Validate() const override {
    const reflect::ClassInfo* type = reflect::findClass(_expectedState);
    if (!type || !type->isA<TessarinStateBase>())
      throw NotFoundError("no state that files may name is called \"" + _expectedState + "\"");
  }
};

struct WaitForViewStateFields {
  Text _viewType;  // Its class.
  ViewState _desiredState = ViewState::Opened;
};
// Continues at once when there is no such view.
struct WaitForViewStateStatement final : ActionStatement<WaitForViewStateStatement>, WaitForViewStateFields {
  // Gives, for example, "WaitForViewStateStatement - View: AgeSelectionView State: Opened".
  std::string ToString() const override {
    return format("WaitForViewStateStatement - View: {0} State: {1}", _viewType,
                  reflect::nameOf(_desiredState));
  }

  struct StatementPlayer final : GameStatementPlayer<WaitForViewStateStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const ViewState desired = Statement->_desiredState;
      // Searched for only once. A view that opens later isn't noticed, so the step belongs after
      // the one that opens it.
      const Ref view =
          sequencePlayer->GetDependency<ViewController>()->FindView(ViewType{Statement->_viewType});
      // The state is checked before listening, because the event only tells of changes and would
      // stay silent for a view that is already there.
      if (!view || view->GetState() == desired) co_return;
      // It may pass through the state within a frame.
      struct Listener : Tracked {
        bool isInDesiredState = false;
      } listener;
      // Once the state has been reached, a further change doesn't take it back. The loop below
      // also ends when the view is destroyed, so a view that closes for good can't hold the
      // sequence.
      view->OnStateChanged.add(&listener, [&](View&, Aldoran::UI::ViewStateChangedInfo info) {
        listener.isInDesiredState |= info.NewState == desired;
      });
      while (view && !listener.isInDesiredState) co_await sequencePlayer->NextFrame();
    }
  };

 private:
  // The name must belong to a class derived from View. Whether such a view is open is left to
  // Execute.
  void Validate() const override {
    const reflect::ClassInfo* type = reflect::findClass(_viewType);
    if (!type || !type->isA<View>()) throw NotFoundError("no screen is called \"" + _viewType + "\"");
  }
};

// Continues at once when there is no map.
struct WaitForWorldMapOpeningAnimationCompletedStatement final
    : ActionStatement<WaitForWorldMapOpeningAnimationCompletedStatement> {
  struct StatementPlayer final : GameStatementPlayer<WaitForWorldMapOpeningAnimationCompletedStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Fetched once. The wait ends when the animation stops or the map is destroyed, and it
      // doesn't begin at all if no animation is playing at this moment.
      const Ref map = sequencePlayer->GetDependency<WorldMapController>();
      while (map && map->IsPlayingOpeningAnimation()) co_await sequencePlayer->NextFrame();
    }
  };
};

// These find their FTUEView or FTUEWidget by the id of the element on the same object.
struct WaitForFTUEElementFields {
  ElementId _id;
};

struct WaitForFTUEViewAnimationStatement final : ActionStatement<WaitForFTUEViewAnimationStatement>,
                                                 WaitForFTUEElementFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForFTUEViewAnimationStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const Ref element = co_await WaitForElement(sequencePlayer, Statement->_id);
      // Listening starts only now, so an animation that finished earlier doesn't count. An element
      // without an FTUEView ends the step without an error.
      if (const Ref view = element->object().find<FTUEView>())
        co_await WaitForEventOf(sequencePlayer, view, &FTUEView::OnAnimationDone);
    }
  };
};

struct WaitForFTUEViewOpeningFields {
  ElementId _id;
  bool _waitForPopup = false;  // For a popup that is part of the screen, not for the screen itself.
  // Read only together with _waitForPopup.
  bool _isClosing = false;     // Of the popup.
};
struct WaitForFTUEViewOpeningStatement final : ActionStatement<WaitForFTUEViewOpeningStatement>,
                                               WaitForFTUEViewOpeningFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForFTUEViewOpeningStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const Ref element = co_await WaitForElement(sequencePlayer, Statement->_id);
      const Ref view = element->object().find<FTUEView>();
      if (!view) co_return;
      // An opening that is over won't raise its event again for this wait, so a frame takes its
      // place. There is no such check for popups: their event has to come after this step has
      // begun.
      if (!Statement->_waitForPopup && view->IsViewOpeningAnimationFinished())
        co_await sequencePlayer->NextFrame();
      else
        co_await WaitForEventOf(sequencePlayer, view, GetAwaitedEvent());
      // Follows both branches. With an opening that was finished before, the step therefore lasts
      // two frames in all.
      co_await sequencePlayer->NextFrame();
    }

   private:
    // Without _waitForPopup the result is OnViewOpeningDone, whatever _isClosing says. With it,
    // _isClosing chooses between OnPopupClosingDone and OnPopupOpeningDone.
    Event<FTUEView&> FTUEView::* GetAwaitedEvent() const {
      if (!Statement->_waitForPopup) return &FTUEView::OnViewOpeningDone;
      return Statement->_isClosing ? &FTUEView::OnPopupClosingDone : &FTUEView::OnPopupOpeningDone;
    }
  };
};

// Unlike a screen, the widget must exist when its step begins.
Task<> WaitForWidget(Ref<SequencePlayer> sequencePlayer, Text id, Event<FTUEWidget&> FTUEWidget::* event) {
  // GetElement throws when no element has this id, whereas WaitForElement would go on looking.
  const Ref widget = GetElement(*sequencePlayer, id).object().find<FTUEWidget>();
  if (!widget) throw NotFoundError("the element \"" + id + "\" is no FTUEWidget");
  // Also returns when the widget is destroyed, so waiting for a widget to close ends even if its
  // object goes away first.
  co_await WaitForEventOf(sequencePlayer, widget, event);
}

struct WaitForFTUEWidgetOpeningStatement final : ActionStatement<WaitForFTUEWidgetOpeningStatement>,
                                                 WaitForFTUEElementFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForFTUEWidgetOpeningStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Not a coroutine itself: it passes on the task of WaitForWidget. That function takes the
      // player and the id by value, so its coroutine keeps its own copies while it waits.
      return WaitForWidget(std::move(sequencePlayer), Statement->_id, &FTUEWidget::OnWidgetOpeningDone);
    }
  };
};

struct WaitForFTUEWidgetClosingStatement final : ActionStatement<WaitForFTUEWidgetClosingStatement>,
                                                 WaitForFTUEElementFields {
  struct StatementPlayer final : GameStatementPlayer<WaitForFTUEWidgetClosingStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Differs from the opening step only in the event it hands over.
      return WaitForWidget(std::move(sequencePlayer), Statement->_id, &FTUEWidget::OnWidgetClosingDone);
    }
  };
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::WaitForStateStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForStateFields>;
template struct reflect::Class<Tessarin::WaitForViewStateStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForViewStateFields>;
template struct reflect::Class<Tessarin::WaitForWorldMapOpeningAnimationCompletedStatement,
                               Tessarin::BaseActionStatement>;
// WaitForFTUEElementFields serves this step and both widget steps, so a field added there appears
// in all three.
template struct reflect::Class<Tessarin::WaitForFTUEViewAnimationStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForFTUEElementFields>;
template struct reflect::Class<Tessarin::WaitForFTUEViewOpeningStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForFTUEViewOpeningFields>;
template struct reflect::Class<Tessarin::WaitForFTUEWidgetOpeningStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForFTUEElementFields>;
template struct reflect::Class<Tessarin::WaitForFTUEWidgetClosingStatement, Tessarin::BaseActionStatement,
                               Tessarin::WaitForFTUEElementFields>;
