#pragma once
#include "framework/UserExperience/BaseCondition.h"
#include "framework/UserExperience/BaseStatement.h"

namespace Aldoran::UserExperience {

struct ConditionalFields {
  Condition _condition;
};

// The "If" of a script. The condition is checked when the next step is due, even if this statement was
// skipped. A missing condition counts as false.
class ConditionalStatement final : public BaseStatement, ConditionalFields {
 public:
  std::string ToString() const override {
    return "ConditionalStatement - Condition: " + (_condition ? _condition->ToString() : "");
  }

 protected:
  Ref<BaseStatement> GetNextStatement(SequencePlayer& sequencePlayer, IStatementPlayer&) override {
    return _condition && _condition->Evaluate(sequencePlayer) ? _trueStatement : _falseStatement;
  }
  std::shared_ptr<IStatementPlayer> CreatePlayer() override;

 private:
  friend class SequenceReader;
  Ref<BaseStatement> _trueStatement;
  Ref<BaseStatement> _falseStatement;
};

}  // namespace Aldoran::UserExperience
