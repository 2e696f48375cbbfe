/*
 * Supplies the default log names of statements and conditions, and the pool from which each run of
 * a statement takes its player.
 */
#include "framework/UserExperience/BaseStatement.h"

#include "engine/core/TypeName.h"
#include "engine/reflection/Class.h"
#include "engine/reflection/OwnShortNames.h"
#include "framework/UserExperience/BaseCondition.h"

template struct reflect::Class<Aldoran::UserExperience::BaseStatement, reflect::None, reflect::None,
                               reflect::OwnShortNames{}>;
template struct reflect::Class<Aldoran::UserExperience::BaseActionStatement,
                               Aldoran::UserExperience::BaseStatement>;
template struct reflect::Class<Aldoran::UserExperience::BaseCondition, reflect::None, reflect::None,
                               reflect::OwnShortNames{}>;

namespace Aldoran::UserExperience {

// typeid looks at the object itself, so a derived class gets its own name without overriding this.
std::string BaseStatement::ToString() const { return shortTypeName(typeid(*this)); }
std::string BaseCondition::ToString() const { return shortTypeName(typeid(*this)); }

// The player leaves the pool while it is in use, so two runs at the same time get different ones.
std::shared_ptr<IStatementPlayer> BaseStatement::GetPlayer() {
  std::shared_ptr<IStatementPlayer> player;
  if (_availableStatementPlayers.empty()) {
    player = CreatePlayer();
  } else {
    player = std::move(_availableStatementPlayers.back());
    _availableStatementPlayers.pop_back();
  }
  // New players are reset too, so both kinds start alike.
  player->Reset();
  return player;
}

}  // namespace Aldoran::UserExperience
