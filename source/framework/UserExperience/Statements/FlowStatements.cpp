/*
 * Plays another sequence inside the running one, sends a sequence back to its start, stores
 * whether it counts as completed, and completes the conditional statement. A player's Execute does
 * a statement's work, while GetNextStatement, where it is overridden, picks what follows. A child
 * sequence gets its parent, suffix and properties before it starts, and the statement that plays
 * it lasts until the child's Execute has ended. One statement asks the save provider and another
 * writes to it; both also work without one.
 */
#include "engine/reflection/Class.h"
#include "framework/UserExperience/ISaveProvider.h"
#include "framework/UserExperience/Ids.h"
#include "framework/UserExperience/Sequence.h"
#include "framework/UserExperience/SequencePlayer.h"
#include "framework/UserExperience/Statements/ConditionalStatement.h"

// Statements that decide how a sequence continues, and what is stored about it.
namespace Aldoran::UserExperience {

// The branch is chosen in GetNextStatement, so there is nothing to do or to wait for here. The
// co_return is what makes Execute a coroutine.
std::shared_ptr<IStatementPlayer> ConditionalStatement::CreatePlayer() {
  struct StatementPlayer final : IStatementPlayer {
    Task<> Execute(Ref<SequencePlayer>, std::stop_token) override { co_return; }
  };
  return std::make_shared<StatementPlayer>();
}

struct RuntimeProperty {
  Text Id, Value;
};
struct PlaySequenceFields {
  SequenceId _sequenceId;
  Text _sequenceIdSuffix;  // So that the same sequence can be completed for several things.
  List<RuntimeProperty> _runtimeProperties;
  bool _playIfNotCompleted = false;  // Only then.
  bool _keepOverrides = false;       // They last until the playing sequence ends, too.
};
// Continues when the other sequence has ended. That one receives the events to which this one listens.
struct PlaySequenceStatement final : ActionStatement<PlaySequenceStatement>, PlaySequenceFields {
  // The id alone. The save provider is asked for the id with the suffix.
  const Text& GetSequenceId() const { return _sequenceId; }
  std::string ToString() const override { return "PlaySequenceStatement - Sequence: " + _sequenceId; }

  struct StatementPlayer final : PlayerOf<PlaySequenceStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token) override {
      // This shared pointer stays in the coroutine's frame and so keeps the child alive while the
      // statement waits for it.
      const auto child = MakeChild(*sequencePlayer);
      if (!child) co_return;
      sequencePlayer->_childSequencePlayer = child.get();
      co_await child->Execute();
      sequencePlayer->_childSequencePlayer = nullptr;
    }

   private:
    // A sequence that plays itself would never end.
    static void ThrowIfTooDeep(const SequencePlayer& parent) {
      // Counts the parent and the players around it. A parent without a parent gives 1; the
      // twentieth player in a chain gives 20 and may still play a child, but that child gives 21
      // and throws.
      int depth = 0;
      for (const SequencePlayer* each = &parent; each; each = each->GetParentSequencePlayer())
        if (++depth > 20) throw StateError("too many sequences play each other: " + parent.GetSequenceId());
    }
    std::shared_ptr<SequencePlayer> MakeChild(SequencePlayer& parent) const {
      const auto& saves = parent.GetSaveProvider();
      // Without a save provider the sequence plays even if _playIfNotCompleted is set. With the id
      // "Intro" and the suffix "_2", the provider is asked for "Intro_2". A completed sequence
      // returns here, before the depth is checked.
      if (saves && Statement->_playIfNotCompleted &&
          saves->IsSequenceCompleted(Statement->_sequenceId + Statement->_sequenceIdSuffix))
        return nullptr;
      ThrowIfTooDeep(parent);
      auto child = parent._director->GetSequencePlayer(Statement->_sequenceId, &parent);
      if (!child) return nullptr;
      child->SetParentSequencePlayer(parent, Statement->_keepOverrides);
      child->SetSequenceIdSuffix(Statement->_sequenceIdSuffix);
      for (const RuntimeProperty& property : Statement->_runtimeProperties)
        child->SetRuntimeProperty(property.Id, property.Value);
      child->_dependencyContainer = parent._dependencyContainer;
      return child;
    }
  };
};

class RestartSequenceStatement final : public BaseStatement {
  Ref<BaseStatement> GetNextStatement(SequencePlayer& sequencePlayer, IStatementPlayer&) override {
    // The next step comes from the player's sequence, not from a successor stored in this
    // statement.
    return sequencePlayer.GetSequence()->GetStartStatement();
  }
  std::shared_ptr<IStatementPlayer> CreatePlayer() override {
    struct StatementPlayer final : IStatementPlayer {
      Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token) override {
        sequencePlayer->Restart();
        co_return;
      }
    };
    return std::make_shared<StatementPlayer>();
  }
};

struct SetSequenceCompletedFields {
  // False stores the sequence as not completed.
  bool _isCompleted = true;
};
// Continues when the value is stored.
struct SetSequenceCompletedStatement final : ActionStatement<SetSequenceCompletedStatement>,
                                             SetSequenceCompletedFields {
  struct StatementPlayer final : PlayerOf<SetSequenceCompletedStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token skip) override {
      // Without a provider nothing is stored and the sequence goes on. This is a copy, as it is
      // used across a suspension; MakeChild never suspends and uses a reference.
      if (const auto saves = sequencePlayer->GetSaveProvider())
        co_await saves->SetSequenceCompleted(sequencePlayer->GetSequenceId(), Statement->_isCompleted,
                                             std::move(skip));
    }
  };
};

}  // namespace Aldoran::UserExperience

using Aldoran::UserExperience::BaseActionStatement;
// An explicit instantiation has to stand in a namespace that encloses its template, so these
// follow after the namespace is closed. They name the statement, its base and, if it has any, the
// struct with its fields.
template struct reflect::Class<Aldoran::UserExperience::ConditionalStatement,
                               Aldoran::UserExperience::BaseStatement,
                               Aldoran::UserExperience::ConditionalFields>;
template struct reflect::Class<Aldoran::UserExperience::PlaySequenceStatement, BaseActionStatement,
                               Aldoran::UserExperience::PlaySequenceFields>;
template struct reflect::Class<Aldoran::UserExperience::RestartSequenceStatement,
                               Aldoran::UserExperience::BaseStatement>;
template struct reflect::Class<Aldoran::UserExperience::SetSequenceCompletedStatement, BaseActionStatement,
                               Aldoran::UserExperience::SetSequenceCompletedFields>;
