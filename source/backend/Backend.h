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
  std::optional<std::int64_t> end{};  // Unix seconds.
};

struct BackendSettings {
  std::string documents = "assets/content";  // The folder with the content documents.
  std::string texts = "assets/resources";    // The folder with the complete texts of each culture.
  std::string gameVersion = "1.0.0";  // The version of the clients for which the texts and documents are.
  std::string gameBuild = "1";        // The build of these clients.
  int largestPage = 1000;             // The greatest number of entries of a long list in one answer.
  std::string memory{};  // The file that keeps the data from run to run. Without one, nothing is kept.
  // Items that are added to those that every client requests, or replace them.
  Map<Json> configuration = noItems;
  List<Models::ActionResultGetContentModifiers> contentModifiers = noItems;  // They apply to every player.
  Map<PromoCode> promoCodes = noItems;                                       // By their codes, in upper case.
  // The highest score that an invented rival reaches by the end of an event.
  std::int32_t bestRivalScore = 500'000;
  std::int32_t seed = 1;  // With the same seed, the same requests give the same loot.
};

// Stands in for the game's server, in tests and wherever no other server is configured. Its players, sign-ins
// and purchases are invented, but it uses the server's protocol and the same rules: it refuses whoever isn't
// logged in, sends invalid data or asks for too much. A refused request changes nothing, and neither does one
// that can't be stored because the disk is full.
//
// LocalBackend makes it available over HTTP; tests use BackendTest. Any thread may call it.
//
// Its functions come from its areas. Each area is a class that Backend.cpp adds in one line:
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

  // Refuses the next request for the operation, whatever it contains. Further calls are for the requests
  // after it.
  template <class Asked>
  void refuseNext(Refusal refusal) {
    const std::lock_guard lock(mutex_);
    refusals_.emplace_back(Asked::endpoint, std::move(refusal));
  }

  // These are the actions of the people who run the server. A ban without a length lasts for ever;
  // maintenance refuses every request.
  void ban(const std::string& userId, Text reason, Duration length = {});
  void setMaintenance(bool isOn);
  void setFeature(const std::string& name, bool isOn);

  // Called by the advert network when a player has watched an advert or earned something on the offer wall.
  void creditAdvert(const std::string& userId, const Text& placement, std::int32_t amount = 1);

  // For tests. The clock advances for the game's rules and the "Date" header, but nobody is logged out by it.
  // A gift, give(id, {{"currency", 500, "SC"}}), reaches the client with the next complete data.
  void advanceClock(Duration duration);
  void give(const std::string& userId, const List<Models::Reward>& rewards);
  void withPlayer(const std::string& userId, const std::function<void(game::Player&)>& inspectOrChange);

  // Areas call these while they are created.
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
  DateTime now() const;  // Without the clients' time travel.

  std::mutex mutex_;
  // Read from the device's clock only once, because the player can change that clock. From then on the time
  // since boot counts.
  const DateTime start_;
  const Duration startSinceBoot_;
  BackendSettings settings_;
  Documents documents_;
  Storage storage_;
  Sessions sessions_;
  AnswerMemory answers_;
  std::vector<Operation> operations_;
  std::vector<std::shared_ptr<void>> areas_;
  std::vector<std::pair<Aldoran::Network::Endpoint, Refusal>> refusals_;
  Duration clockShift_;
  Bans* bans_ = nullptr;  // These three are areas, too.
  Features* features_ = nullptr;
  game::Game* game_ = nullptr;
  bool isInMaintenance_ = false;
  bool isDeviceFull_ = false;
};

}  // namespace backend
