/*
 * Sets up what a screen needs from a running session, using the sample content and a local HTTP
 * server in place of the backend. The constructor works in order of dependence: definitions, then
 * user data made from them, then the time from the server, and only then player data, rewards,
 * sprites and the tooltip. Player data enters as JSON, which Receive sends through the same
 * dispatcher each time. The view services and the tooltip get raw pointers, so the session must
 * outlive the views that use them.
 */
#include "support/SampleSession.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/Sprites/WwwSpritesController.h"
#include "Core/Sprites/WwwSpritesSettings.h"
#include "Data/Presentation/ItemTemplates.h"
#include "Data/Rewards/RewardController.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/assets/AssetFolder.h"
#include "engine/device/Clock.h"
#include "engine/device/Files.h"
#include "engine/scene/Instantiate.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/NetworkService/IJSONSerializer.h"
#include "framework/Vantor/Core/VantorCore.h"
#include "framework/Vantor/Time/VantorTime.h"
#include "framework/Vantor/Wallet/VantorWallet.h"
#include "support/LocalServer.h"
#include "support/PlayerDataTest.h"
#include "support/SampleContent.h"

namespace Tessarin {

SampleSession::SampleSession(std::shared_ptr<ILocalizationProvider> texts)
    : container(Resolver::CreateContainer("Session")),
      definitions(std::make_shared<VantorGameDefinitionDataController>(
          container->GetInstance<Aldoran::Vantor::Content::VantorContent>())),
      sprites(std::make_shared<SpritesContainer>()) {
  KeyValueStoreUtils::Initialize("SamplePlayer", false);
  definitions->Read([](std::string_view document) { return std::optional(sampleDocument(document)); });
  userData = MakeUserData(*container, definitions, texts);
  ConnectBackend();
  Receive(R"("updatedData": {"player": {"data": {"sanctuary": {"level": 7}}}})");
  // The event began 529,200 seconds before kNow, a good six days, so at the simulated time its
  // start has passed.
  userData->GetCore().GetResponseDataDistributor().Distribute(
      {{"eventRequirements", Json::parse(R"({"data": {"eventRequirementStates":
          {"Event_Hunt": {"areRequirementsMet": true, "startDate": 1767571200}}}})")}},
      {}, {});
  rewards = std::make_shared<RewardController>(definitions, userData);

  // _files holds each AssetUse for the life of the session, because the container gets the atlases
  // out of them.
  for (const auto& each : std::filesystem::directory_iterator(AssetFolder::root + "/ui/sprites"))
    sprites->AddAtlas(
        *_files.emplace_back(AssetUse::of("ui/sprites/" + each.path().filename().string())).get<Atlas>());
  sprites->SetGameDefinitions(definitions);
  sprites->SetCrateDatabase(
      _files.emplace_back(AssetUse::of("application/databases/Crates.json")).get<CrateDatabase>());
  sprites->AddSpriteBackgroundSource([this] { return definitions->GetDnaCurrencyBackgroundSource(); });

  tooltip = instantiate(*_files.emplace_back(AssetUse::of("ui/widgets/Tooltip.json")).get<SceneObject>())
                .find<TooltipControllerBehaviour>();
  tooltip->Initialize({.localizationProvider = texts.get(),
                       .spritesContainer = sprites.get(),
                       .vantorWallet = &userData->GetWallet(),
                       .rewardController = rewards.get()});
}

ServerAnswer SampleSession::Answer(const ServerRequest& request) {
  // Only the last part of the path counts: "/any/Crate.png" reads content/pictures/Crate.png.
  // Whatever isn't an existing PNG is answered with an empty JSON object, still dated kNow.
  const std::string picture =
      AssetFolder::root + "/content/pictures" + request.path.substr(request.path.rfind('/'));
  return {.headers = {{"Date", format("{0:r}", DateTime::fromUnixSeconds(kNow))}},
          .body = picture.ends_with(".png") && Files::exists(picture) ? Files::read(picture) : "{}"};
}

void SampleSession::ConnectBackend() {
  // The clock and both addresses must be set before Sync, which otherwise would start from the
  // real time and ask another server.
  Clock::simulate({DateTime::fromUnixSeconds(kNow), Clock::sinceBoot(), Clock::bootSession()});
  WwwSpritesController::SetEnvironment("Dev");
  Resolver::GetInstance<Aldoran::ISettingsProvider<WwwSpritesSettings>>()->Get()->SetAssetServer(
      _backend.url());
  container->GetInstance<Aldoran::Vantor::Core::VantorCore>()->GetConfig()->SetEndPoint(_backend.url());
  userData->GetTime().Sync();
  // The answer arrives through the loop, so the loop has to turn here. Without a time the
  // constructor fails instead of giving screens a wrong date.
  if (!turnLoopUntil([this] { return userData->GetTime().IsSynced(); }))
    throw StateError("nobody tells the time");
}

SampleSession::~SampleSession() {
  // The user data is disposed of while the key-value store from the constructor is still there.
  userData->Dispose();
  KeyValueStoreUtils::Teardown();
}

SessionViewServices SampleSession::GetViewServices() const {
  return {.userDataController = userData.get(),
          .gameDefinitionDataController = definitions.get(),
          .spritesContainer = sprites.get(),
          .vantorTime = &userData->GetTime(),
          .rewardController = rewards.get(),
          .tooltipController = tooltip};
}

void SampleSession::Receive(const std::string& answer) const {
  const auto response =
      container->GetInstance<Aldoran::Network::IJSONSerializer>()->TryDeserialize<TessarinRequestResponse>(
          "{" + answer + "}");
  if (!response) throw FormatError("no answer of the backend: " + answer);
  userData->GetServerDataDispatcher().ProcessServerResponse(*response);
}

}  // namespace Tessarin
