#pragma once
#include "framework/UserExperience/BaseStatement.h"
#include "framework/UserExperience/SequencePlayer.h"

namespace Tessarin {

using Aldoran::UserExperience::ActionStatement;
using Aldoran::UserExperience::BaseActionStatement;
using Aldoran::UserExperience::IStatementPlayer;
using Aldoran::UserExperience::PlayerOf;
using Aldoran::UserExperience::SequencePlayer;

// Base of the players of the game's statements. They always run to their end: a skip, a restart or a
// cancellation takes effect only then.
class BaseStatementPlayer : public IStatementPlayer {
 protected:
  virtual Task<> Execute(Ref<SequencePlayer> sequencePlayer) = 0;

 private:
  Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token) final {
    return Execute(std::move(sequencePlayer));
  }
};

// The game's statements are written like the framework's (BaseStatement.h), but with this base for the
// player:
//
//   struct OpenShopStatement final : ActionStatement<OpenShopStatement>, OpenShopFields {
//     struct StatementPlayer final : GameStatementPlayer<OpenShopStatement> {
//       Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
//         sequencePlayer->GetDependency<StoreController>()->Open(Statement->_offerId);
//         co_return;
//       }
//     };
//   };
template <class T>
using GameStatementPlayer = PlayerOf<T, BaseStatementPlayer>;

}  // namespace Tessarin
