#pragma once
#include "engine/tasks/Service.h"
#include "engine/tasks/Task.h"

namespace engine {

// The company that plays rewarded videos and shows a wall of offers. It reports what the player earns there
// to the game's backend, never to the game.
//
// This stand-in shows no adverts and earns no money. It sends its report, and then closes the video or the
// wall.
class AdvertNetwork : public Service {
 public:
  using Parameters = std::map<std::string, std::string>;

  void setUserId(std::string id) { userId = std::move(id); }
  // Reports use this id if it is set, or else the other one.
  void setDynamicUserId(std::string id) { dynamicUserId = std::move(id); }
  void start(std::string key);  // Throws StateError at a second call.

  bool isVideoAvailable() const { return appKey && hasVideos; }
  void clearServerParameters() { serverParameters.clear(); }
  void setServerParameters(const Parameters& parameters);  // Adds to the parameters that are set already.
  void showVideo(std::string placement);
  // They come in this order, also when the video is closed before its end, which earns nothing.
  Event<> onVideoOpened, onVideoStarted, onVideoClosed;
  Event<const std::string&> onVideoLoadFailed, onVideoShowFailed;

  bool isOfferWallAvailable() const { return appKey && hasOffers; }
  void showOfferWall(std::string placement);
  Event<> onOfferWallOpened, onOfferWallClosed;
  Event<const std::string&> onOfferWallShowFailed;

  // The address to which earnings are reported. A real network has it among its own settings. When it is
  // empty, nothing is reported.
  std::string reportUrl;

  // Templates of PhoneDialogs in which the player chooses whether he stays to the end. When they are empty,
  // he does.
  std::string videoDialog, offerWallDialog;

  enum class Outcome { Earned, ClosedEarly, LoadFails, ShowFails, NeverOpens };
  Outcome outcome = Outcome::Earned;  // How each video and each visit to the wall ends.
  bool staysOpen = false;             // The player doesn't close the video or the wall while this is set.
  bool hasVideos = true, hasOffers = true;
  std::string offerWallCurrency = "OfferWallCurrency";
  int offerWallEarnings = 5;  // What the player earns at each visit.

  std::optional<std::string> appKey;  // Absent before the start.
  std::string userId, dynamicUserId;
  Parameters serverParameters;
  std::vector<std::string> shownPlacements;

 private:
  Task<> playVideo(std::string placement);
  Task<> visitOfferWall();
  Task<> earn(std::string placement, int amount, std::string dialog);
};

}  // namespace engine
