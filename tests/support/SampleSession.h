#pragma once
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/UserDataController.h"
#include "GameData/GameContent.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/assets/AssetUse.h"
#include "engine/http/HttpServer.h"

namespace Tessarin {

// What a session has for its screens: the sample content and its sprites, a tooltip, the data of a player who has just
// begun, and a backend that only tells the time: a day in January 2026 on which two live events are on. Without states.
//
//   session.Receive(R"("walletAccounts": [{"currency": "SC", "balance": 500}])");
class SampleSession {
 public:
  static constexpr double kNow = 1'768'100'400;

  explicit SampleSession(std::shared_ptr<ILocalizationProvider> texts);
  ~SampleSession();

  SessionViewServices GetViewServices() const;
  void Receive(
      const std::string& answer) const;  // The members of a backend's answer, without the braces around them.
  const GameContent& GetContent() const { return definitions->GetGameContent(); }

  std::shared_ptr<Container> container;
  std::shared_ptr<VantorGameDefinitionDataController> definitions;
  std::shared_ptr<UserDataController> userData;
  std::shared_ptr<RewardController> rewards;
  std::shared_ptr<SpritesContainer> sprites;
  Ref<TooltipControllerBehaviour> tooltip;

 private:
  void ConnectBackend();

  static ServerAnswer Answer(
      const ServerRequest& request);  // The pictures of the sample content, or nothing.

  HttpServer _backend{&SampleSession::Answer};
  std::vector<AssetUse> _files;
};

}  // namespace Tessarin
