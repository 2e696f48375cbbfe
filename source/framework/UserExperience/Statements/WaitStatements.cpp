/*
 * Holds a sequence until events have arrived, a time has passed or a condition gives the expected
 * answer. The three waiting players poll: they test, and while the test fails and no skip is
 * requested they suspend until the next frame, so a test that succeeds at once costs no frame.
 * StartEventListeningStatement does not wait. It shares the sequence's event listener with
 * WaitForEventStatement, which can therefore accept an event that came before it.
 */
#include "engine/frame/Loop.h"
#include "engine/reflection/Class.h"
#include "engine/text/Format.h"
#include "framework/UserExperience/BaseCondition.h"
#include "framework/UserExperience/BaseStatement.h"
#include "framework/UserExperience/Ids.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "framework/UserExperience/Utils.h"

// Statements that wait. All of them end at once when they are skipped.
namespace Aldoran::UserExperience {

struct StartEventListeningFields {
  List<EventId> _events;
  bool _clearIfAlreadyReceived = false;  // Ignores events received before this statement.
};
// From now on these events are remembered, for a later wait or condition.
struct StartEventListeningStatement final : ActionStatement<StartEventListeningStatement>,
                                            StartEventListeningFields {
  std::string ToString() const override {
    return "StartEventListeningStatement - Events: " + Utils::CombineAsString(_events, ", ");
  }
  struct StatementPlayer final : PlayerOf<StartEventListeningStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token) override {
      EventListener& listener = sequencePlayer->GetEventListener();
      for (const Text& event : Statement->_events) {
        // The event is forgotten before listening starts, so that just what arrives from here on
        // counts.
        if (Statement->_clearIfAlreadyReceived) listener.ClearReceivedEvent(event);
        listener.StartListeningToEvent(event);
      }
      co_return;
    }
  };
};

struct WaitForEventFields {
  List<EventId> _events;
  bool _clearAfterExecution = true;  // Forgets the events once all of them have been received.
};
// Waits for all of the events. If the sequence was listening to them already, earlier ones count. Afterwards
// it no longer listens to them.
struct WaitForEventStatement final : ActionStatement<WaitForEventStatement>, WaitForEventFields {
  std::string ToString() const override {
    return "WaitForEventStatement - Events: " + Utils::CombineAsString(_events, ", ");
  }
  struct StatementPlayer final : PlayerOf<WaitForEventStatement> {
    // A skipped run can leave events in the list. Without this they would still be there when the
    // player runs again.
    void Reset() override { _missingEvents.clear(); }

    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token skip) override {
      // Listening to all events starts before the first check. Otherwise one that arrives during
      // the wait for another would be missed.
      for (const Text& event : Statement->_events) {
        sequencePlayer->GetEventListener().StartListeningToEvent(event);
        _missingEvents.push_back(event);
      }
      // The order of arrival does not matter, because the listener remembers. With A, B and C, the
      // last is checked first: if A and B are there already, the loop waits frame by frame for C
      // and then removes all three without another wait. An empty list ends at once.
      while (!_missingEvents.empty()) {
        if (skip.stop_requested()) co_return;
        if (sequencePlayer->GetEventListener().HasReceivedEvent(_missingEvents.back()))
          _missingEvents.pop_back();
        else
          co_await sequencePlayer->NextFrame();
      }
      // This goes through the statement's own list, as _missingEvents is empty by now.
      for (const Text& event : Statement->_events) {
        sequencePlayer->GetEventListener().StopListeningToEvent(event);
        if (Statement->_clearAfterExecution) sequencePlayer->GetEventListener().ClearReceivedEvent(event);
      }
    }

   private:
    // Events not yet found to be received. They are taken from the back.
    std::vector<std::string> _missingEvents;
  };
};

struct WaitForSecondsFields {
  // Zero or less ends the wait without a frame.
  float _secondsToWait = 0;
  // Game time, which stands still while the game is paused; otherwise real time.
  bool _useScaledTime = false;
};
struct WaitForSecondsStatement final : ActionStatement<WaitForSecondsStatement>, WaitForSecondsFields {
  std::string ToString() const override {
    return format(invariantCulture, "{0} - Seconds {1} ScaledTime {2}", "WaitForSecondsStatement",
                  _secondsToWait, _useScaledTime);
  }
  struct StatementPlayer final : PlayerOf<WaitForSecondsStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token skip) override {
      // Chosen once, so that the end and the later comparisons use the same clock; the two must
      // not be mixed.
      const auto clock = Statement->_useScaledTime ? &Loop::gameTime : &Loop::realTime;
      // At 10 with 2.5 seconds to wait, the end is 12.5. If frames fall at 12.49 and 12.51, the
      // wait ends in the second, so it can last up to a frame longer than asked.
      const float end = clock() + Statement->_secondsToWait;
      while (end > clock() && !skip.stop_requested()) co_await sequencePlayer->NextFrame();
    }
  };
};

struct WaitUntilFields {
  Condition _condition;
  // With false, the statement waits until the condition no longer holds.
  bool _value = true;  // What the condition has to answer.
};
struct WaitUntilStatement final : ActionStatement<WaitUntilStatement>, WaitUntilFields {
  std::string ToString() const override {
    return format(invariantCulture, "{0} - Condition: {1} Expected Value: {2}", "WaitUntilStatement",
                  _condition->ToString(), _value);
  }
  struct StatementPlayer final : PlayerOf<WaitUntilStatement> {
    // The condition comes first in the test, so it is evaluated at least once even if a skip has
    // been requested already.
    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token skip) override {
      while (Statement->_condition->Evaluate(*sequencePlayer) != Statement->_value && !skip.stop_requested())
        co_await sequencePlayer->NextFrame();
    }
  };

 private:
  // ToString and Execute use the condition without checking it and rely on this. In a
  // ConditionalStatement, by contrast, a missing condition is allowed and counts as false.
  void Validate() const override {
    if (!_condition) throw FormatError("a condition is missing");
  }
};

}  // namespace Aldoran::UserExperience

// StartEventListeningStatement and the waits are instantiated with their field structs as separate
// arguments, so a field added to such a struct needs no change to the argument list.
template struct reflect::Class<Aldoran::UserExperience::StartEventListeningStatement,
                               Aldoran::UserExperience::BaseActionStatement,
                               Aldoran::UserExperience::StartEventListeningFields>;
template struct reflect::Class<Aldoran::UserExperience::WaitForEventStatement,
                               Aldoran::UserExperience::BaseActionStatement,
                               Aldoran::UserExperience::WaitForEventFields>;
template struct reflect::Class<Aldoran::UserExperience::WaitForSecondsStatement,
                               Aldoran::UserExperience::BaseActionStatement,
                               Aldoran::UserExperience::WaitForSecondsFields>;
template struct reflect::Class<Aldoran::UserExperience::WaitUntilStatement,
                               Aldoran::UserExperience::BaseActionStatement,
                               Aldoran::UserExperience::WaitUntilFields>;
