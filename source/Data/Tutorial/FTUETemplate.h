#pragma once
#include "Data/Templates/Template.h"
#include "framework/UserExperience/BaseCondition.h"
#include "framework/UserExperience/Sequence.h"

// The conditions under which the sequences of the tutorial are played.
namespace Tessarin {

// An event of the game that starts a sequence when it has at least these parameters.
struct ParameterInfo {
  Text ParameterId;
  Text Value;
};
struct TriggerInfo {
  Text EventId;
  List<ParameterInfo> Parameters;
};

struct BaseFTUETemplateFields {
  Ref<Aldoran::UserExperience::Sequence> Sequence;
  Aldoran::UserExperience::Condition StartCondition;
  // When this condition is met, the player needs the sequence no more. It then counts as completed.
  Aldoran::UserExperience::Condition SetToCompletedCondition;
};
struct BaseFTUETemplate : Template, BaseFTUETemplateFields {
  virtual const TriggerInfo* GetTrigger() const { return nullptr; }

 protected:
  BaseFTUETemplate() = default;
};

// A step of the tutorial that an event starts.
struct FTUETemplateFields {
  bool IsInTheFTUEFlow = true;  // It blocks other features that would start at the same time.
  std::optional<TriggerInfo> Trigger;
};
struct FTUETemplate : BaseFTUETemplate, FTUETemplateFields {
  const TriggerInfo* GetTrigger() const override { return Trigger ? &*Trigger : nullptr; }
};

// A hint that is shown when its condition is met.
struct ContextualFTUETemplateFields {
  std::int32_t Priority = 0;  // Hints with a higher priority come first.
};
struct ContextualFTUETemplate : BaseFTUETemplate, ContextualFTUETemplateFields {};

}  // namespace Tessarin
