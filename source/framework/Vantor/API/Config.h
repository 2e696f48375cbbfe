/*
 * Describes the requests that read the configuration: a single item by its key, or the list of all
 * entries.
 */
#pragma once
#include "framework/Vantor/API/Endpoint.h"
#include "framework/Vantor/API/Models/Configuration.h"

namespace Aldoran::Vantor::API::Config {

struct GetConfigItem {
  static constexpr Endpoint endpoint{Get, "/config/{keyName}"};
  using Success = Json;
  struct Path {
    Required<Text> keyName;
  } path;
  struct Query {
    Text keys;
  } query;
};

// Reads the same key as GetConfigItem, but delivers the value as Text instead of Json.
struct GetConfigItemRaw {
  static constexpr Endpoint endpoint{Get, "/config/{keyName}/raw"};
  using Success = Text;
  struct Path {
    Required<Text> keyName;
  } path;
};

struct GetConfig {
  static constexpr Endpoint endpoint{Get, "/config"};
  using Success = List<Models::CloudConfig>;
};

}  // namespace Aldoran::Vantor::API::Config
