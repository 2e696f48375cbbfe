#include "Core/Analytics/GameEvents.h"
#include "Core/FeatureDisableController.h"
#include "State/Tutorial/Statements/BaseStatementPlayer.h"
#include "engine/reflection/Class.h"
#include "framework/Analytics/AnalyticsDispatcher.h"

// Act on the tutorial itself.
namespace Tessarin {

// Holds the sequence here until somebody cancels it. It counts as playing for so long.
struct BlockSequence final : ActionStatement<BlockSequence> {
  struct StatementPlayer final : GameStatementPlayer<BlockSequence> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      while (!sequencePlayer->IsCancelled()) co_await sequencePlayer->NextFrame();
    }
  };
};

struct SetFeatureDisabledFields {
  List<Feature> _features;
  bool _isDisabled = true;
};
// Each time that a sequence disables a feature it has to enable it once, or the feature stays off.
struct SetFeatureDisabledStatement final : ActionStatement<SetFeatureDisabledStatement>,
                                           SetFeatureDisabledFields {
  struct StatementPlayer final : GameStatementPlayer<SetFeatureDisabledStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const Ref features = sequencePlayer->GetDependency<FeatureDisableController>();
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
      sequencePlayer->GetDependency<Aldoran::Analytics::AnalyticsDispatcher>()->LogEvent(
          FTUEStepEvent({.step_name = Statement->_stepName, .ftue_sequence = Statement->_ftueSequence}));
      co_return;
    }
  };
};

}  // namespace Tessarin

template struct reflect::Class<Tessarin::BlockSequence, Tessarin::BaseActionStatement>;
template struct reflect::Class<Tessarin::SetFeatureDisabledStatement, Tessarin::BaseActionStatement,
                               Tessarin::SetFeatureDisabledFields>;
template struct reflect::Class<Tessarin::SendFTUEAnalyticEventStatement, Tessarin::BaseActionStatement,
                               Tessarin::SendFTUEAnalyticEventFields>;
