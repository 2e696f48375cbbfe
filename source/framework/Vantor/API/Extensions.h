#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Configuration.h"

// The game's own part of the backend.
namespace Aldoran::Vantor::API::Extensions {

struct Call {
  static constexpr Endpoint endpoint{Post, "/extensions/{extension_namespace}/{action}"};
  using Success = Json;
  struct Path {
    Required<Text> extension_namespace;
    Required<Text> action;
  } path;
  Shared<Models::ExtensionsBody> body;
};

struct CallVersion {
  static constexpr Endpoint endpoint{Post, "/extensions/{version}/{extension_namespace}/{action}"};
  using Success = Json;
  struct Path {
    Required<Text> version;
    Required<Text> extension_namespace;
    Required<Text> action;
  } path;
  Shared<Models::ExtensionsBody> body;
};

}  // namespace Aldoran::Vantor::API::Extensions
