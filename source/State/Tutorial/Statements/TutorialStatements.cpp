/*
 * Lets a sequence act on the tutorial's own machinery: hold itself, complete, start or reopen
 * sequences, lock features and report progress. Apart from the blocking step, each one makes its
 * calls to a controller or to the analytics dispatcher and ends without waiting for a frame. The
 * steps keep no state of their own; whatever they change lives in the service they call.
 * Completing and starting sequences share one template, which differs only in the method of
 * FTUEController that it calls.
 */
#include "Core/Analytics/GameEvents.h"
#include "Core/FeatureDisableController.h"
#include "State/Tutorial/FTUEController.h"
#include "State/Tutorial/Statements/BaseStatementPlayer.h"
#include "State/Tutorial/Statements/Elements.h"
#include "engine/reflection/Class.h"
#include "framework/Analytics/AnalyticsDispatcher.h"

// Steps that control the tutorial itself.
namespace Tessarin {

// Stops the sequence here until it is cancelled from outside. Until then it counts as playing.
struct BlockSequence final : ActionStatement<BlockSequence> {
  // Cancellation ends the loop and Execute returns normally. If the sequence is cancelled already,
  // not a single frame is waited for.
  struct StatementPlayer final : GameStatementPlayer<BlockSequence> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      while (!sequencePlayer->IsCancelled()) co_await sequencePlayer->NextFrame();
    }
  };
};

// These three start their work and continue at once.
struct SequenceIdsFields {
  List<SequenceId> _sequenceIds;
};
// Command is a pointer to a method of FTUEController, fixed at compile time. It must take one
// argument that can be built from a pair of iterators. The derived statements below add nothing
// but their name and this choice.
template <auto Command>
struct SequencesStatement : ActionStatement<SequencesStatement<Command>>, SequenceIdsFields {
  struct StatementPlayer final : GameStatementPlayer<SequencesStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // The "this->" is required: the base class depends on the template parameter, so the bare
      // name Statement would not be found. An empty list still leads to a call, with an empty
      // range.
      const List<SequenceId>& ids = this->Statement->_sequenceIds;
      ((*sequencePlayer->GetDependency<FTUEController>()).*Command)({ids.begin(), ids.end()});
      co_return;
    }
  };
};
// Running sequences are cancelled, even the one that contains this step.
struct ForceCompleteSequencesStatement final : SequencesStatement<&FTUEController::ForceCompleteSequences> {};
// Also starts sequences that are completed.
struct ForceStartSequencesStatement final : SequencesStatement<&FTUEController::ForceStartSequences> {};

struct SetSequenceNotCompletedFields {
  SequenceId _sequenceId;
};
struct SetSequenceNotCompletedStatement final : ActionStatement<SetSequenceNotCompletedStatement>,
                                                SetSequenceNotCompletedFields {
  struct StatementPlayer final : GameStatementPlayer<SetSequenceNotCompletedStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Takes a single id, unlike the steps above. Several sequences need several steps.
      sequencePlayer->GetDependency<FTUEController>()->SetSequenceNotCompleted(Statement->_sequenceId);
      co_return;
    }
  };
};

struct SetFeatureDisabledFields {
  List<Feature> _features;
  // Holds for the whole list. To disable some features and enable others takes two steps.
  bool _isDisabled = true;
};
// Calls are counted: a sequence that disables a feature twice must also enable it twice.
struct SetFeatureDisabledStatement final : ActionStatement<SetFeatureDisabledStatement>,
                                           SetFeatureDisabledFields {
  struct StatementPlayer final : GameStatementPlayer<SetFeatureDisabledStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const Ref features = sequencePlayer->GetDependency<FeatureDisableController>();
      // One request goes out per entry, so a feature that is listed twice counts twice. The same
      // list with _isDisabled set to false balances it exactly.
      for (const Feature feature : Statement->_features)
        features->RequestSetFeatureDisabled(feature, Statement->_isDisabled);
      co_return;
    }
  };
};

struct SendFTUEAnalyticEventFields {
  Text _stepName;
  Text _ftueSequence;
};
struct SendFTUEAnalyticEventStatement final : ActionStatement<SendFTUEAnalyticEventStatement>,
                                              SendFTUEAnalyticEventFields {
  struct StatementPlayer final : GameStatementPlayer<SendFTUEAnalyticEventStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Both texts are sent as they were authored. Nothing here checks that _ftueSequence is the
      // sequence that is running.
      sequencePlayer->GetDependency<Aldoran::Analytics::AnalyticsDispatcher>()->LogEvent(
          FTUEStepEvent({.step_name = Statement->_stepName, .ftue_sequence = Statement->_ftueSequence}));
      co_return;
    }
  };
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::BlockSequence, Tessarin::BaseActionStatement>;
// SequencesStatement, which lies between this class and its base, isn't named here. Only the base
// of all steps and the struct with the ids are listed.
template struct reflect::Class<Tessarin::ForceCompleteSequencesStatement, Tessarin::BaseActionStatement,
                               Tessarin::SequenceIdsFields>;
template struct reflect::Class<Tessarin::ForceStartSequencesStatement, Tessarin::BaseActionStatement,
                               Tessarin::SequenceIdsFields>;
template struct reflect::Class<Tessarin::SetSequenceNotCompletedStatement, Tessarin::BaseActionStatement,
                               Tessarin::SetSequenceNotCompletedFields>;
template struct reflect::Class<Tessarin::SetFeatureDisabledStatement, Tessarin::BaseActionStatement,
                               Tessarin::SetFeatureDisabledFields>;
template struct reflect::Class<Tessarin::SendFTUEAnalyticEventStatement, Tessarin::BaseActionStatement,
                               Tessarin::SendFTUEAnalyticEventFields>;
