/*
 * Checks how changed data reaches the handlers registered for it. Distribute takes updated data
 * and deleted data by key, plus one piece of game specific data for the handlers of that kind. The
 * handlers write each call into a shared story, so the tests compare both who was told and in
 * which order.
 */
#include "framework/Vantor/Core/VantorResponseDataDistributor.h"

#include "support/LoopTest.h"

namespace Aldoran::Vantor::Core {
namespace {

// Shared by all handlers to keep one common order of calls. The fixture clears it, or the lines of
// an earlier test would remain.
std::vector<std::string> story;

class Handler : public Tracked, public IVantorDataHandler, public IGameSpecificDataHandler {
 public:
  explicit Handler(std::string name) : _name(std::move(name)) {}
  std::function<void()> onUpdate = [] {};

 private:
  void ReceiveUpdatedData(const Json& data) override {
    story.push_back(_name + " updated " + data.toText());
    onUpdate();
  }
  void ReceiveDeletedData(const Json& data) override { story.push_back(_name + " deleted " + data.toText()); }
  void ReceiveData(const Json& data) override { story.push_back(_name + " game " + data.toText()); }
  std::string _name;
};

class DistributorTest : public LoopTest {
 protected:
  DistributorTest() { story.clear(); }
  VantorResponseDataDistributor distributor;
  Handler store{"store"}, wallet{"wallet"};
};

TEST_F(DistributorTest, TellsEachHandlerWhatIsMeantForIt) {
  distributor.RegisterVantorDataHandler("store", store);
  // Registering the same handler twice for a key must not make it hear things twice: the story has
  // a single "store updated 2".
  distributor.RegisterVantorDataHandler("store", store);
  distributor.RegisterVantorDataHandler("wallet", wallet);
  distributor.UnregisterVantorDataHandler("wallet", wallet);
  distributor.RegisterGameSpecificDataHandler(wallet);
  // "unknown" has no handler and the wallet has left its key, so both entries are passed over.
  // Null game data is not passed on, while the 5 below is.
  distributor.Distribute({{"wallet", 1}, {"store", 2}, {"unknown", 3}}, {{"store", 4}}, nullptr);
  distributor.Distribute({}, {}, 5);
  EXPECT_EQ(story, (std::vector<std::string>{"store updated 2", "store deleted 4", "wallet game 5"}));
}

TEST_F(DistributorTest, AnErrorKeepsNothingFromTheOthers) {
  log.expect("no such offer");
  store.onUpdate = [] { throw NotFoundError("no such offer"); };
  distributor.RegisterVantorDataHandler("store", store);
  distributor.RegisterVantorDataHandler("store", wallet);
  // The failing store comes first, yet the wallet still gets the update and both get the deletion.
  // All updates come before the first deletion.
  distributor.Distribute({{"store", 1}}, {{"store", 2}}, nullptr);
  EXPECT_EQ(story, (std::vector<std::string>{"store updated 1", "wallet updated 1", "store deleted 2",
                                             "wallet deleted 2"}));
}

TEST_F(DistributorTest, HandlersComeAndGoMeanwhile) {
  auto shortLived = std::make_unique<Handler>("short-lived");
  // Runs in the middle of the first Distribute. The destroyed handler must not be called any more,
  // and the wallet, added during the round, hears nothing until the second one, by which time the
  // store is gone.
  store.onUpdate = [&] {
    shortLived = nullptr;
    distributor.UnregisterVantorDataHandler("store", store);
    distributor.RegisterVantorDataHandler("store", wallet);
  };
  distributor.RegisterVantorDataHandler("store", store);
  distributor.RegisterVantorDataHandler("store", *shortLived);
  distributor.Distribute({{"store", 1}}, {}, nullptr);
  distributor.Distribute({{"store", 2}}, {}, nullptr);
  EXPECT_EQ(story, (std::vector<std::string>{"store updated 1", "wallet updated 2"}));
}

}  // namespace
}  // namespace Aldoran::Vantor::Core
