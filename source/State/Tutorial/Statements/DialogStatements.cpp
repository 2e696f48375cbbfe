// Steps in which a character speaks to the player.
#include "State/Sequences/DialogManager.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/Statements/BaseStatementPlayer.h"
#include "framework/Utils/Async/TaskExtensions.h"

namespace Tessarin {

using DataModels::DialogLayoutType;
using DataModels::DialogOrientation;
using DataModels::DialogPosition;

namespace {

// Each step asks the state machine's services anew, so it needs a TessarinStateMachine among the
// dependencies of its sequence. The caller gets its own share in the manager, which therefore
// outlives the waits of the step.
std::shared_ptr<DialogManager> FindDialogManager(const SequencePlayer& sequencePlayer) {
  return sequencePlayer.GetDependency<TessarinStateMachine>()->GetServices().dialogManager;
}

}  // namespace

// Plays a dialogue of the content to its end.
struct PlayFullDialogSequenceFields {
  Text _dialogsArrayId;
};
struct PlayFullDialogSequenceStatement final : ActionStatement<PlayFullDialogSequenceStatement>,
                                               PlayFullDialogSequenceFields {
  struct StatementPlayer final : GameStatementPlayer<PlayFullDialogSequenceStatement> {
    // The same id is first used to prepare the assets and then to play. The step ends only when
    // the dialogue has ended and one more frame has passed.
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const auto dialogs = FindDialogManager(*sequencePlayer);
      // Declared before the loading starts, so the assets are also released when loading or
      // playing throws. The lambda holds its own copy of the pointer. On a normal run it fires
      // last, after the extra frame.
      const OnExit release([dialogs] { dialogs->ReleaseDialogAssets(); });
      co_await dialogs->InitializeDialogAssetsAsync(Statement->_dialogsArrayId);
      co_await dialogs->StartDialogSequenceAsync(Statement->_dialogsArrayId);
      co_await sequencePlayer->NextFrame();
    }
  };
};

// ---- Single lines

// Shows one line and continues. The line stays, and lets all touches through, until another one replaces it
// or a CloseCurrentDialog follows.
struct ShowSingleDialogBaseStatement : ActionStatement<ShowSingleDialogBaseStatement> {
  // Derived statements only say what the line looks like. The player below works on this base and
  // so serves both the large and the small form.
  virtual Dialog CreateDialog() const = 0;

  struct StatementPlayer final : GameStatementPlayer<ShowSingleDialogBaseStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Built once per run, so the assets that are loaded and the line that is shown come from the
      // same values.
      const Dialog line = Statement->CreateDialog();
      const auto dialogs = FindDialogManager(*sequencePlayer);
      // Only the loading is awaited. The showing is handed to Catch without co_await, which is why
      // the sequence can go on while the line is still visible.
      co_await dialogs->InitializeDialogAssetsAsync(line);
      // Nobody releases the portrait at its end: that would end a dialogue which has begun meanwhile.
      Catch(dialogs->ShowStandloneDialogAsync(line, /*isRaycastBlockingEnabled=*/false));
    }
  };
};

namespace {

// A template, because the two structs of fields have no common base and share only the names of
// these three members. Orientation and position are left for the caller to set.
template <class Fields>
Dialog MakeLine(const Fields& fields, DialogLayoutType layout) {
  // The layout travels as the name of its enumerator, so DialogLayoutType::Tutorial is passed as
  // "Tutorial".
  return {.id = fields._localizationId,
          .actorId = fields._actorId,
          .pose = fields._actorPose,
          .layout = reflect::nameOf(layout),
          .autoSkipDelay = -1};
}

}  // namespace

struct ShowLargeDialogFields {
  Text _localizationId;
  Text _actorId;
  Text _actorPose = "Neutral";
  DialogOrientation _orientation = DialogOrientation::Left;
};
struct ShowLargeDialogStatement final : ShowSingleDialogBaseStatement, ShowLargeDialogFields {
  Dialog CreateDialog() const override {
    Dialog line = MakeLine(*this, DialogLayoutType::Default);
    // Only the large layout sets an orientation. The small one sets a position instead.
    line.orientation = reflect::nameOf(_orientation);
    return line;
  }
};

struct ShowSmallDialogFields {
  Text _localizationId;
  Text _actorId;
  Text _actorPose = "Neutral";
  DialogPosition _position = DialogPosition::TopLeft;
};
struct ShowSmallDialogStatement final : ShowSingleDialogBaseStatement, ShowSmallDialogFields {
  Dialog CreateDialog() const override {
    Dialog line = MakeLine(*this, DialogLayoutType::Tutorial);
    line.position = reflect::nameOf(_position);
    return line;
  }
};

struct CloseCurrentDialogStatement final : ActionStatement<CloseCurrentDialogStatement> {
  struct StatementPlayer final : GameStatementPlayer<CloseCurrentDialogStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Asks for the next dialogue and doesn't wait for the effect. The co_return below is needed
      // although nothing is awaited: it makes this function a coroutine.
      FindDialogManager(*sequencePlayer)->ForceRequestNextDialog();
      co_return;
    }
  };
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::PlayFullDialogSequenceStatement,
                               Aldoran::UserExperience::BaseActionStatement,
                               Tessarin::PlayFullDialogSequenceFields>;
template struct reflect::Class<Tessarin::ShowSingleDialogBaseStatement,
                               Aldoran::UserExperience::BaseActionStatement>;
// The base named here is the shared single-line statement, which has its own instantiation above,
// and not BaseActionStatement directly.
template struct reflect::Class<Tessarin::ShowLargeDialogStatement, Tessarin::ShowSingleDialogBaseStatement,
                               Tessarin::ShowLargeDialogFields>;
template struct reflect::Class<Tessarin::ShowSmallDialogStatement, Tessarin::ShowSingleDialogBaseStatement,
                               Tessarin::ShowSmallDialogFields>;
template struct reflect::Class<Tessarin::CloseCurrentDialogStatement,
                               Aldoran::UserExperience::BaseActionStatement>;
