#pragma once
#include "framework/UserExperience/BaseCondition.h"
#include "framework/UserExperience/SequencePlayer.h"

namespace Tessarin {

// Base of the game's conditions. They find their services among the dependencies of the running sequence and
// of the tutorial. The tutorial also checks conditions before it starts a sequence; then only its own
// dependencies are available.
//
//   struct AreSquadMissionsEnabledCondition final : TessarinBaseCondition {
//     bool IsTrue(const Services& services) const override {
//       return services.Get<FTUEController>().IsSquadMissionLockSequenceCompleted();
//     }
//   };
class TessarinBaseCondition : public Aldoran::UserExperience::BaseCondition {
 public:
  using Director = Aldoran::UserExperience::Director;
  using SequencePlayer = Aldoran::UserExperience::SequencePlayer;

  bool Evaluate(SequencePlayer& sequencePlayer) const final { return IsTrue({&sequencePlayer, nullptr}); }
  bool Evaluate(const Director& director) const { return IsTrue({nullptr, &director}); }

 protected:
  struct Services {
    const SequencePlayer* sequencePlayer;
    const Director* director;

    template <class T>
    Ref<T> Find() const {
      return sequencePlayer ? sequencePlayer->GetDependency<T>() : director->GetDependency<T>();
    }
    template <class T>
    T& Get() const {  // Throws when there is no such service now.
      return *Find<T>();
    }
  };
  virtual bool IsTrue(const Services& services) const = 0;
};

}  // namespace Tessarin
