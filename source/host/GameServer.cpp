#include "host/GameServer.h"

#include <limits>

#include "backend/LocalBackend.h"
#include "engine/assets/AssetFolder.h"
#include "engine/device/Device.h"
#include "engine/frame/Static.h"
#include "engine/reflection/Class.h"
#include "framework/Boot/BootMethod.h"
#include "framework/Build/Version.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Vantor/Core/Settings.h"

namespace {

using namespace Aldoran;

Static<std::unique_ptr<backend::LocalBackend>> standIn;

}  // namespace

void GameServer::start() {
  auto* config = Resolver::GetInstance<ISettingsProvider<Vantor::Core::Settings>>()->Get()->GetActiveConfig();
  if (!config || !config->GetServer().endPoint.empty()) return;
  const DeviceFacts& device = Device::facts();
  *standIn = std::make_unique<backend::LocalBackend>(
      backend::BackendSettings{.documents = AssetFolder::root + "/content",
                               .texts = AssetFolder::root + "/resources",
                               .gameVersion = device.version,
                               .gameBuild = Build::Version::GetBuildVersion(),
                               .memory = device.persistentFolder + "/backend.json",
                               .promoCodes = {{"LANDFALL", {{{"currency", 25, "HC"}}}}}},
      badNetwork);
  config->SetEndPoints((*standIn)->url(), (*standIn)->documentsUrl());
}

template struct reflect::Function<&GameServer::start,
                                  BootMethod{BootStep::PreBoot, std::numeric_limits<int>::max()}>;
