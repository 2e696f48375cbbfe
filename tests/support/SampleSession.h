#pragma once
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/GameContent.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/assets/AssetUse.h"
#include "engine/http/HttpServer.h"

namespace Tessarin {

// The parts of a session that screens need, without states: the sample content with its sprites, a tooltip,
// the data of a new player, and a backend that only provides the time. That is a day in January 2026 with two
// active live events.
//
//   session.Receive(R"("walletAccounts": [{"currency": "SC", "balance": 500}])");
class SampleSession {
 public:
  static constexpr double kNow = 1'768'100'400;

  explicit SampleSession(std::shared_ptr<ILocalizationProvider> texts);
  ~SampleSession();

  SessionViewServices GetViewServices() const;
  void Receive(
      // Takes the members of a backend's answer without the surrounding braces.
      const std::string& answer) const;
  const GameContent& GetContent() const { return definitions->GetGameContent(); }

  std::shared_ptr<Container> container;
  std::shared_ptr<VantorGameDefinitionDataController> definitions;
  std::shared_ptr<UserDataController> userData;
  std::shared_ptr<RewardController> rewards;
  std::shared_ptr<SpritesContainer> sprites;
  Ref<TooltipControllerBehaviour> tooltip;

 private:
  void ConnectBackend();

  static ServerAnswer Answer(const ServerRequest& request);  // Serves the pictures of the sample content.

  HttpServer _backend{&SampleSession::Answer};
  std::vector<AssetUse> _files;
};

}  // namespace Tessarin
