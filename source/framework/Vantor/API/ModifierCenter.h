#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/ContentModifiers.h"

// The content modifiers that apply to a player.
namespace Aldoran::Vantor::API::ModifierCenter {

struct GetAllActiveModifiers {
  static constexpr Endpoint endpoint{Get, "/modifierCenter"};
  using Success = Models::GetAllActiveModifiersReponse;
};

struct GetAllActiveModifiersById {
  static constexpr Endpoint endpoint{Get, "/modifierCenter/modifiers/{userId}"};
  using Success = Models::GetAllActiveModifiersReponse;
  struct Path {
    Required<Text> userId;
  } path;
};

}  // namespace Aldoran::Vantor::API::ModifierCenter
