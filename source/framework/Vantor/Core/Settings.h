#pragma once
#include "engine/assets/Asset.h"
#include "framework/NetworkService/RequestConfig.h"
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Vantor::Core {

struct ServerSettings {
  Text endPoint;  // "https://…", in front of every path; the program may name it at the start
  Network::RetryData retryData;
  Network::DebugData debugData;
};

struct ProjectConfigFields {
  ServerSettings _server;
  Map<Text> _headers;       // Go with every request to the server.
  ServerSettings _content;  // Where content documents are downloaded from.
};

// One backend that the game can work with. Its name is part of the folder where its data lies on the device.
class ProjectConfig : public Asset, ProjectConfigFields {
 public:
  const ServerSettings& GetServer() const { return _server; }
  const Map<Text>& GetHeaders() const { return _headers; }
  const ServerSettings& GetContent() const { return _content; }

  // For cores that are created from now on.
  void SetEndPoints(Text server, Text content) {
    _server.endPoint = std::move(server);
    _content.endPoint = std::move(content);
  }
};

struct SettingsFields {
  Ref<ProjectConfig> _projectConfig;
};
class Settings : public Asset, SettingsFields {
 public:
  ProjectConfig* GetActiveConfig() const { return _projectConfig.get(); }  // Null: there is no backend.
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::Vantor::Core
