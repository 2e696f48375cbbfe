#pragma once
#include "engine/assets/Asset.h"
#include "framework/NetworkService/RequestConfig.h"
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::Vantor::Core {

struct ServerSettings {
  Text endPoint;  // "https://…", in front of every path; the program may name it at the start.
  Network::RetryData retryData;
  Network::DebugData debugData;
};

struct ProjectConfigFields {
  ServerSettings _server;
  Map<Text> _headers;       // Sent with every request to the server.
  ServerSettings _content;  // The server from which content documents are downloaded.
};

// One backend that the game can use. Its name is part of the folder in which its data is stored on the
// device.
class ProjectConfig : public Asset, ProjectConfigFields {
 public:
  const ServerSettings& GetServer() const { return _server; }
  const Map<Text>& GetHeaders() const { return _headers; }
  const ServerSettings& GetContent() const { return _content; }

  // Used by cores that are created from now on.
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
  // Null means that there is no backend.
  ProjectConfig* GetActiveConfig() const { return _projectConfig.get(); }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<Settings>;

}  // namespace Aldoran::Vantor::Core
