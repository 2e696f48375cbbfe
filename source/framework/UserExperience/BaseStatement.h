#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Task.h"

namespace Aldoran::UserExperience {

class SequencePlayer;

// Carries out one statement, one execution at a time, and holds all data that changes meanwhile.
class IStatementPlayer : public Service {
 public:
  // The task ends when the step is done; an error ends the whole run. `skip` is stopped when the step is
  // skipped, the sequence restarts or the run is cancelled. The framework's statements then return at once;
  // the game's ignore it.
  //
  // Wait for frames with `co_await sequencePlayer->NextFrame()`, which also ends the task with its session.
  virtual Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token skip) = 0;
  // Called before each Execute().
  virtual void Reset() {}
};

// An authored step of a sequence. Several runs may play it at the same time, so it must not change itself
// while it runs: each run takes a player from the statement's pool. Most statements derive from
// ActionStatement, below.
class BaseStatement : public Tracked {
 public:
  virtual std::string ToString() const;  // For log lines. Returns the name of the class by default.

  // Set by debugging tools. The run then calls the director's OnSequenceBreakpoint.
  bool HasBreakpoint() const { return _breakpoint; }
  void SetBreakpoint(bool hasBreakpoint) { _breakpoint = hasBreakpoint; }

 protected:
  // Called when its fields have been read. Throw here for an error in the file, such as the name of a missing
  // screen.
  virtual void Validate() const {}
  // Called when the statement's player has finished, also after a skip. Null ends the sequence.
  virtual Ref<BaseStatement> GetNextStatement(SequencePlayer& sequencePlayer,
                                              IStatementPlayer& statementPlayer) = 0;
  virtual std::shared_ptr<IStatementPlayer> CreatePlayer() = 0;

 private:
  friend class SequencePlayer;
  friend class SequenceReader;
  std::shared_ptr<IStatementPlayer> GetPlayer();
  void ReturnPlayer(std::shared_ptr<IStatementPlayer> player) {
    _availableStatementPlayers.push_back(std::move(player));
  }

  std::vector<std::shared_ptr<IStatementPlayer>> _availableStatementPlayers;
  bool _breakpoint = false;
};

// A statement with exactly one successor: the next line of the script.
class BaseActionStatement : public BaseStatement {
 protected:
  Ref<BaseStatement> GetNextStatement(SequencePlayer&, IStatementPlayer&) override { return _nextStatement; }

 private:
  friend class SequenceReader;
  Ref<BaseStatement> _nextStatement;
};

// The base of most statements. It creates the players:
//
//   struct WaitForDoorFields {
//     Text _id;                   // The first field is the value in a script: {"WaitForDoor": "Cellar"}
//   };
//   struct WaitForDoorStatement final : ActionStatement<WaitForDoorStatement>, WaitForDoorFields {
//     struct StatementPlayer final : PlayerOf<WaitForDoorStatement> {
//       Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token) override {
//         while (!IsOpen(Statement->_id)) co_await sequencePlayer->NextFrame();
//       }
//     };
//   };
//   template struct reflect::Class<Tessarin::WaitForDoorStatement, Aldoran::UserExperience::BaseActionStatement,
//                                  Tessarin::WaitForDoorFields>;
//
// Scripts leave out the "Statement" at the end of the name.
template <class T>
class ActionStatement : public BaseActionStatement {
 protected:
  std::shared_ptr<IStatementPlayer> CreatePlayer() override {
    auto player = std::make_shared<typename T::StatementPlayer>();
    player->Statement = static_cast<T*>(this);
    return player;
  }

 private:
  friend T;
  ActionStatement() = default;
};

template <class T, std::derived_from<IStatementPlayer> Base = IStatementPlayer>
struct PlayerOf : Base {
  Ref<T> Statement;  // The statement that it plays.
};

}  // namespace Aldoran::UserExperience
