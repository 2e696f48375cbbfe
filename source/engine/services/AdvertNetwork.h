#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Task.h"

namespace engine {

// The company that plays rewarded videos and shows a wall of offers. What the player earns there it reports to the
// game's backend, never to the game.
//
// This stand-in shows no adverts and earns no money. It makes its report, and then closes the video or the wall.
class AdvertNetwork : public Service {
 public:
  using Parameters = std::map<std::string, std::string>;

  void setUserId(std::string id) { userId = std::move(id); }
  // Reports name this id if it is set, and the other one if not.
  void setDynamicUserId(std::string id) { dynamicUserId = std::move(id); }
  void start(std::string key);  // Throws StateError the second time.

  bool isVideoAvailable() const { return appKey && hasVideos; }
  void clearServerParameters() { serverParameters.clear(); }
  void setServerParameters(const Parameters& parameters);  // Adds to those that are set already.
  void showVideo(std::string placement);
  Event<> onVideoOpened, onVideoStarted, onVideoClosed;  // They come in this order.
  Event<const std::string&> onVideoLoadFailed, onVideoShowFailed;

  bool isOfferWallAvailable() const { return appKey && hasOffers; }
  void showOfferWall(std::string placement);
  Event<> onOfferWallOpened, onOfferWallClosed;
  Event<const std::string&> onOfferWallShowFailed;

  // Where the backend takes reports. A real network has that in its own settings. Without it nothing is reported.
  std::string reportUrl;

  // Templates of PhoneDialogs, in which the player chooses whether he stays to the end. Empty: he does.
  std::string videoDialog, offerWallDialog;

  enum class Outcome { Earned, ClosedEarly, LoadFails, ShowFails, NeverOpens };
  Outcome outcome = Outcome::Earned;  // How videos and the wall end.
  bool staysOpen = false;             // The player doesn't close the video or the wall while this is set.
  bool hasVideos = true, hasOffers = true;
  std::string offerWallCurrency = "OfferWallCurrency";
  int offerWallEarnings = 5;  // At each visit.

  std::optional<std::string> appKey;  // Empty before the start.
  std::string userId, dynamicUserId;
  Parameters serverParameters;
  std::vector<std::string> shownPlacements;

 private:
  Task<> playVideo(std::string placement);
  Task<> visitOfferWall();
  Task<> earn(std::string placement, int amount, std::string dialog);
};

}  // namespace engine
