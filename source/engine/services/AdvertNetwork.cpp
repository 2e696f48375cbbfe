/*
 * Plays out a visit to a video or to the offer wall as a task that raises events over several
 * frames. The two show functions note the placement and return at once, and the tasks they leave
 * behind pick the events by outcome. Both tasks share earn(), which waits, asks the player and
 * posts the report, so the closing event comes only after the request has ended.
 */
#include "engine/services/AdvertNetwork.h"

#include "engine/http/HttpRequest.h"
#include "engine/reflection/Records.h"
#include "engine/services/PhoneDialog.h"

namespace engine {
namespace {

struct AdvertReport {
  Text userId;
  Text placement;
  std::int32_t amount = 0;
};

}  // namespace

void AdvertNetwork::start(std::string key) {
  // Even an empty key counts as a start, because the optional then holds a value.
  if (appKey) throw StateError("the advert network has been started already");
  appKey = std::move(key);
}

void AdvertNetwork::setServerParameters(const Parameters& parameters) {
  for (const auto& [name, value] : parameters) serverParameters[name] = value;
}

void AdvertNetwork::showVideo(std::string placement) {
  shownPlacements.push_back(placement);
  forget(playVideo(std::move(placement)));
}

void AdvertNetwork::showOfferWall(std::string placement) {
  shownPlacements.push_back(std::move(placement));
  forget(visitOfferWall());
}

Task<> AdvertNetwork::playVideo(std::string placement) {
  co_await nextFrame();
  // The outcome is read one frame after the call, so a change made right after showVideo() still
  // counts. LoadFails is tested before availability and wins even without a start. NeverOpens
  // matches no branch and raises nothing.
  if (outcome == Outcome::LoadFails) {
    onVideoLoadFailed.callAll("the video could not be loaded");
  } else if (outcome == Outcome::ShowFails || !isVideoAvailable()) {
    onVideoShowFailed.callAll("the video could not be shown");
  } else if (outcome != Outcome::NeverOpens) {
    onVideoOpened.callAll();
    onVideoStarted.callAll();
    co_await earn(std::move(placement), 1, videoDialog);
    onVideoClosed.callAll();
  }
}

Task<> AdvertNetwork::visitOfferWall() {
  co_await nextFrame();
  if (outcome == Outcome::LoadFails || outcome == Outcome::ShowFails || !isOfferWallAvailable()) {
    onOfferWallShowFailed.callAll("the offer wall could not be shown");
  } else if (outcome != Outcome::NeverOpens) {
    onOfferWallOpened.callAll();
    // The currency takes the place of a placement here: with the default members the report
    // credits 5 of "OfferWallCurrency", while a video credits 1 to its own placement.
    co_await earn(offerWallCurrency, offerWallEarnings, offerWallDialog);
    onOfferWallClosed.callAll();
  }
}

// Ends when the player closes what is shown.
Task<> AdvertNetwork::earn(std::string placement, int amount, std::string dialog) {
  // Waits at least one frame even when staysOpen is false, so opening and closing never fall into
  // the same frame.
  do co_await nextFrame();
  while (staysOpen);
  // Leaving here ends only this task. The caller goes on and raises its closing event.
  if (!co_await PhoneDialog::ask(std::move(dialog), placement)) co_return;
  if (outcome != Outcome::Earned || reportUrl.empty()) co_return;

  logInfo("The stand-in for the advert network credits " + placement + "; no advert was shown");
  HttpRequest report;
  report.method = "POST";
  report.url = reportUrl;
  report.timeoutSeconds = 10;
  report.headers.set("Content-Type", "application/json");
  report.body =
      reflect::toJson(AdvertReport{dynamicUserId.empty() ? userId : dynamicUserId, placement, amount});
  report.send();
  while (report.result() == HttpResult::InProgress) co_await nextFrame();
  // A failed report is only logged. It is not sent again, and the closing event still follows.
  if (report.result() != HttpResult::Success)
    logWarning("The backend has not taken the report: " + report.error());
}

}  // namespace engine
