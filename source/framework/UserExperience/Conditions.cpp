/*
 * Implements the conditions with which a sequence asks about received events, visible elements and
 * completed sequences, and one that joins two others. Each keeps what it was given in its fields
 * and gets everything else from the sequence player during Evaluate(). Nothing is remembered
 * between calls, so the same condition may give a different answer each time.
 */
#include "engine/reflection/Class.h"
#include "engine/text/Format.h"
#include "framework/UserExperience/BaseCondition.h"
#include "framework/UserExperience/ISaveProvider.h"
#include "framework/UserExperience/Ids.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "framework/UserExperience/UI/UIDirector.h"
#include "framework/UserExperience/Utils.h"

namespace Aldoran::UserExperience {

enum class LogicalOperation : std::int32_t { OR, AND };

// The parts may be combined conditions themselves, which allows expressions of more than two
// parts.
struct CombinedFields {
  // One that is missing counts as false.
  Condition _condition1;
  LogicalOperation _logicalOperation = LogicalOperation::OR;
  Condition _condition2;
};
struct CombinedCondition final : BaseCondition, CombinedFields {
  // Both are always asked.
  bool Evaluate(SequencePlayer& sequencePlayer) const override {
    const bool first = _condition1 && _condition1->Evaluate(sequencePlayer);
    const bool second = _condition2 && _condition2->Evaluate(sequencePlayer);
    // With one condition missing, AND is false whatever the other says, and OR gives the result of
    // the other.
    return _logicalOperation == LogicalOperation::AND ? first && second : first || second;
  }
  std::string ToString() const override {
    // A missing condition becomes an empty text. With only an IsElementActiveCondition for Shop as
    // the first one, the line reads "CombinedCondition - IsElementActiveCondition - Element Shop
    // OR", followed by spaces.
    const auto describe = [](const Condition& condition) { return condition ? condition->ToString() : ""; };
    return format(invariantCulture, "{0} - {1} {2} {3} ", "CombinedCondition", describe(_condition1),
                  _logicalOperation == LogicalOperation::AND ? "AND" : "OR", describe(_condition2));
  }
};

struct IsEventReceivedFields {
  List<EventId> _events;
};
// True when all of the events were received since the sequence has begun to listen to them.
struct IsEventReceivedCondition final : BaseCondition, IsEventReceivedFields {
  bool Evaluate(SequencePlayer& sequencePlayer) const override {
    // The order in which the events arrived doesn't matter. An empty list gives true.
    return std::ranges::all_of(_events, [&](const Text& event) {
      return sequencePlayer.GetEventListener().HasReceivedEvent(event);
    });
  }
  std::string ToString() const override {
    return "IsEventReceivedCondition - Events " + Utils::CombineAsString(_events, ", ");
  }
};

struct IsElementActiveFields {
  ElementId _id;
};
// False for an element that is hidden.
struct IsElementActiveCondition final : BaseCondition, IsElementActiveFields {
  bool Evaluate(SequencePlayer& sequencePlayer) const override {
    // The element is looked up anew each time, so one that appears or goes away later is noticed.
    // An id without an element gives false.
    const UXInterfaceElement* element = sequencePlayer.GetUIDirector().GetById(_id);
    return element && element->object().active();
  }
  std::string ToString() const override { return "IsElementActiveCondition - Element " + _id; }
};

struct IsSequenceCompletedFields {
  // This must stay the first field, because a value written directly after the condition's name
  // goes into it.
  SequenceId _sequenceId;
  Text _sequenceIdSuffix;
};
struct IsSequenceCompletedCondition final : BaseCondition, IsSequenceCompletedFields {
  bool Evaluate(SequencePlayer& sequencePlayer) const override {
    const auto& saves = sequencePlayer.GetSaveProvider();
    // The two parts are joined without a separator: "Intro" and "_2" ask for "Intro_2". Without a
    // save provider, no sequence counts as completed.
    return saves && saves->IsSequenceCompleted(_sequenceId + _sequenceIdSuffix);
  }
};

}  // namespace Aldoran::UserExperience

// The conditions are described to the reflection system with their base and their fields. A new
// condition needs such an entry as well.
template struct reflect::Class<Aldoran::UserExperience::CombinedCondition,
                               Aldoran::UserExperience::BaseCondition,
                               Aldoran::UserExperience::CombinedFields>;
template struct reflect::Class<Aldoran::UserExperience::IsEventReceivedCondition,
                               Aldoran::UserExperience::BaseCondition,
                               Aldoran::UserExperience::IsEventReceivedFields>;
template struct reflect::Class<Aldoran::UserExperience::IsElementActiveCondition,
                               Aldoran::UserExperience::BaseCondition,
                               Aldoran::UserExperience::IsElementActiveFields>;
template struct reflect::Class<Aldoran::UserExperience::IsSequenceCompletedCondition,
                               Aldoran::UserExperience::BaseCondition,
                               Aldoran::UserExperience::IsSequenceCompletedFields>;
