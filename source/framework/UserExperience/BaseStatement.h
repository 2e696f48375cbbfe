#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Task.h"

namespace Aldoran::UserExperience {

class SequencePlayer;

// Does the work of one statement, once at a time, and holds what changes meanwhile.
class IStatementPlayer : public Service {
 public:
  // The task ends when the step is done; an error ends the whole run. `skip` is stopped when the step is skipped, the
  // sequence restarts or the run is cancelled: framework statements then return at once, the game's ignore it.
  //
  // Wait for frames with `co_await sequencePlayer->NextFrame()`, which also ends the task with its session.
  virtual Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token skip) = 0;
  // Before each Execute().
  virtual void Reset() {}
};

// A step of a sequence, as it is authored. Several runs may play it at the same time, so it changes nothing of its own
// while it runs; each run takes a player from its pool. Most statements derive from ActionStatement, below.
class BaseStatement : public Tracked {
 public:
  virtual std::string ToString() const;  // For log lines; the name of the class, unless it has more to say.

  // Set by debugging tools: the run then asks the director's OnSequenceBreakpoint.
  bool HasBreakpoint() const { return _breakpoint; }
  void SetBreakpoint(bool hasBreakpoint) { _breakpoint = hasBreakpoint; }

 protected:
  // Called once its fields are read. What it throws is an error in the file, such as the name of a missing screen.
  virtual void Validate() const {}
  // Asked after the statement's player has finished, also when it was skipped. Null ends the sequence.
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

// Saves a statement the making of its players:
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
  Ref<T> Statement;  // Which step it plays.
};

}  // namespace Aldoran::UserExperience
