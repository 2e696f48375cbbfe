#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Inventories.h"

namespace Aldoran::Vantor::API::Craft {

struct Crafting {
  static constexpr Endpoint endpoint{Post, "/craft/{objectId}/recipe/{recipeName}"};
  using Success = Models::Crafting;
  struct Path {
    Required<Text> objectId;
    Required<Text> recipeName;
  } path;
  Shared<Models::CraftingBody> body;
};

}  // namespace Aldoran::Vantor::API::Craft
