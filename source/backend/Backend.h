#pragma once
#include <mutex>

#include "backend/AnswerMemory.h"
#include "backend/Documents.h"
#include "backend/Operation.h"
#include "backend/Storage.h"
#include "framework/Vantor/API/Models/Common.h"
#include "framework/Vantor/API/Models/ContentModifiers.h"

namespace backend {

class Bans;
class Features;
namespace game {
class Game;
class Player;
}  // namespace game

// A code that each player can redeem once.
struct PromoCode {
  List<Models::Reward> rewards;
  std::optional<std::int64_t> end{};  // Unix seconds
};

struct BackendSettings {
  std::string documents = "assets/content";  // The folder with the content documents.
  std::string texts = "assets/resources";    // The folder with the complete texts of each culture.
  std::string gameVersion = "1.0.0";         // of the clients that these are for,
  std::string gameBuild = "1";               // and their build
  int largestPage = 1000;                    // How many of a long list come in one answer.
  std::string memory{};                      // The file that outlives the program; without one nothing does.
  Map<Json> configuration = noItems;  // Items beside, or in place of, those that every client asks for.
  List<Models::ActionResultGetContentModifiers> contentModifiers = noItems;  // For every player.
  Map<PromoCode> promoCodes = noItems;                                       // By their codes, in upper case.
  std::int32_t bestRivalScore = 500'000;  // That a made-up rival reaches by the end of an event.
  std::int32_t seed = 1;                  // With the same one, the same requests draw the same loot.
};

// Stands in for the game's server, in tests and wherever no other one is named. It is none: its players, their
// sign-ins and their purchases are made up. But it speaks as the server does, and it keeps the same rules:
// whoever isn't logged in, sends nonsense or asks for too much is refused, and what is refused changes nothing. So is what
// can't be stored, because the device is full.
//
// LocalBackend lets it answer over HTTP; tests have BackendTest. Any thread may call it.
//
// What it can do comes from its areas, each a class of its own that Backend.cpp adds in one line:
//
//   class Friends {
//    public:
//     explicit Friends(Backend& backend) {
//       backend.keep("friends", friends_);
//       backend.answer(this, &Friends::findAll);
//     }
//
//    private:
//     List<Models::Friend> findAll(const API::Friends::FindAll& asked, Call& call) {
//       return call.recordIn(friends_);
//     }
//     Map<List<Models::Friend>> friends_;  // by user id
//   };
class Backend {
 public:
  explicit Backend(BackendSettings settings = {});

  ServerAnswer answer(const ServerRequest& request);

  // The next request for the operation is refused, whatever it says; further calls are for the ones after it.
  template <class Asked>
  void refuseNext(Refusal refusal) {
    const std::lock_guard lock(mutex_);
    refusals_.emplace_back(Asked::endpoint, std::move(refusal));
  }

  // What those do who run the server. A ban without a length is for ever; maintenance refuses every request.
  void ban(const std::string& userId, Text reason, Duration length = {});
  void setMaintenance(bool isOn);
  void setFeature(const std::string& name, bool isOn);

  // What the advert network does when a player has watched an advert or earned something at the offer wall.
  void creditAdvert(const std::string& userId, const Text& placement, std::int32_t amount = 1);

  // For tests. The clock moves for the game's rules and the "Date" header; nobody is logged out by it. The
  // client learns of a gift with the next full data: give(id, {{"currency", 500, "SC"}}).
  void advanceClock(Duration duration);
  void give(const std::string& userId, const List<Models::Reward>& rewards);
  void withPlayer(const std::string& userId, const std::function<void(game::Player&)>& inspectOrChange);

  // For areas, while they are created.
  template <class Area, class Result, class Asked>
  void answer(Area* area, Result (Area::*function)(const Asked&, Call&)) {
    answer<Asked>(
        [area, function](const Asked& asked, Call& call) { return (area->*function)(asked, call); });
  }
  template <class Asked, class Function>
  void answer(Function function) {
    operations_.emplace_back(std::type_identity<Asked>(), std::move(function));
  }
  template <class T>
  void keep(std::string name, T& record) {
    storage_.keep(std::move(name), record);
  }
  const BackendSettings& settings() const { return settings_; }
  Documents& documents() { return documents_; }
  Sessions& sessions() { return sessions_; }

 private:
  template <class Area, class... Others>
  Area& add(Others&... others) {
    auto area = std::make_shared<Area>(*this, others...);
    areas_.push_back(area);
    return *area;
  }
  std::string carryOut(Call& call);
  void store();
  void throwNextRefusal(const Aldoran::Network::Endpoint& endpoint);
  DateTime now() const;  // Without the shift.

  std::mutex mutex_;
  const DateTime start_;           // By the device's clock, which only counts this once:
  const Duration startSinceBoot_;  // The player can set it, but not the server's.
  BackendSettings settings_;
  Documents documents_;
  Storage storage_;
  Sessions sessions_;
  AnswerMemory answers_;
  std::vector<Operation> operations_;
  std::vector<std::shared_ptr<void>> areas_;
  std::vector<std::pair<Aldoran::Network::Endpoint, Refusal>> refusals_;
  Duration clockShift_;
  Bans* bans_ = nullptr;  // These three are among the areas.
  Features* features_ = nullptr;
  game::Game* game_ = nullptr;
  bool isInMaintenance_ = false;
  bool isDeviceFull_ = false;
};

}  // namespace backend
