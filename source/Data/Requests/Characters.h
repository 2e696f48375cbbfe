#pragma once
#include "Data/Requests/TessarinRequest.h"

namespace Tessarin {

struct BuyCharacterRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/character/buy"};
  struct Body {
    Id<Character> characterId;
  } body;
};

// In all requests from here on, a character is one that the player owns, identified by the objectId of its
// CharacterSplinteredState.

struct EquipCharacterRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/character/equip"};
  struct Body {
    Text characterId;
    Text equipmentId;
  } body;
};

struct LevelUpRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/character/levelUp"};
  struct Body {
    Text characterId;
  } body;
};

struct RankUpCharacterRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/character/rankUp"};
  struct Body {
    Text characterId;
  } body;
};

struct UpgradeEquipmentRequest : TessarinRequest {
  static constexpr Endpoint endpoint{HttpMethod::Post, "/character/upgradeEquipment"};
  struct Body {
    Text characterId;
    Text equipmentId;
  } body;
};

}  // namespace Tessarin
