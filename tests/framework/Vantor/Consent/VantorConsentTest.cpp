/*
 * Checks how the player's consents are asked for, stored and dropped, with definitions from the
 * published content and answers kept by a local backend. The fixture logs in and updates the
 * content first, because the consents of a session build on both. The tests then fetch or set
 * consents and watch the status, the list of those needing attention and the number of requests,
 * which shows what is decided without the backend. The locks that keep requests for the same
 * consent apart are tested on their own.
 */
#include "framework/Vantor/Consent/VantorConsent.h"

#include "framework/Vantor/API/Consent.h"
#include "framework/Vantor/Consent/ConsentLocks.h"
#include "support/ContentTest.h"

namespace Aldoran::Vantor::Consent {
namespace {

using namespace engine;
using Status = Consent::Status;

// The versions of "terms" are out of order on purpose of the tests: "2" is in force, as 2000 is
// the latest date already past, while "3" waits until 4000000000. Only "ads" can be revoked.
constexpr const char* firstConsents = R"([
  {"id": "terms", "versions": [{"label": "1", "entryDate": 1000}, {"label": "3", "entryDate": 4000000000},
                               {"label": "2", "entryDate": 2000}]},
  {"id": "ads", "isRevocable": true, "versions": [{"label": "1", "entryDate": 1000}]}])";

class VantorConsentTest : public ContentTest {
 protected:
  VantorConsentTest() : ContentTest({{"consent", firstConsents}}) {
    resultOf(login->Login("vantor"));
    resultOf(content->Update({.useContentPatches = false}));
    consents = session->GetInstance<VantorConsent>();
  }

  std::string NeedingAttention() {
    std::string ids;
    // Follows the order of the content, so the expected strings depend on it.
    for (const auto& consent : consents->GetConsents(true)) ids += consent->GetId() + " ";
    return ids;
  }

  const std::shared_ptr<Login::VantorLogin> login = Resolver::GetInstance<Login::VantorLogin>();
  std::shared_ptr<VantorConsent> consents;
};

TEST_F(VantorConsentTest, AsksUntilThePlayerHasAgreedToTheTextInForce) {
  const auto terms = consents->GetConsent("terms");
  EXPECT_EQ(terms->GetLastStatus(), Status::Unknown);
  // As long as the status is unknown nobody is asked; only a fetched NeverSet calls for attention.
  EXPECT_EQ(NeedingAttention(), "");
  EXPECT_TRUE(resultOf(consents->FetchAll()).success);
  EXPECT_EQ(terms->GetLastStatus(), Status::NeverSet);
  EXPECT_EQ(NeedingAttention(), "terms ads ");

  EXPECT_TRUE(resultOf(terms->Set(true)).success);
  EXPECT_EQ(terms->GetLastStatus(), Status::Accepted);
  EXPECT_EQ(terms->GetLastStatusChangeVersion()->label, "2");
  EXPECT_EQ(NeedingAttention(), "ads ");
  // From here on the answers are known locally: repeating the same one succeeds and revoking
  // "terms" fails, both without a request.
  const std::size_t requests = server.requests().size();
  EXPECT_TRUE(resultOf(terms->Set(true)).success);
  EXPECT_EQ(resultOf(terms->Set(false)).error, SetError::IrrevocableConsent);
  EXPECT_EQ(server.requests().size(), requests);

  // The third text comes into force.
  Resolver::GetInstance<Time::VantorTime>()->SetTimeTravelOffset(3'000'000'000);
  EXPECT_TRUE(resultOf(terms->Fetch()).success);
  // An offset of 3000000000 passes the date of "3" from any clock beyond 1000000000. The agreement
  // to "2" no longer suffices then.
  EXPECT_EQ(terms->GetLatestAvailableVersion()->label, "3");
  EXPECT_EQ(NeedingAttention(), "terms ads ");
}

TEST_F(VantorConsentTest, SeveralAnswersGoAtOnce) {
  const auto set = [&](const Map<bool>& answers) { return resultOf(consents->SetMultiple(answers)); };
  const std::size_t requests = server.requests().size();
  // One unknown id refuses the whole call, so the answer for "ads" isn't sent either.
  EXPECT_EQ(set({{"ads", true}, {"unknown", true}}).error, SetError::ConsentDisabled);
  EXPECT_EQ(server.requests().size(), requests);
  EXPECT_TRUE(set({{"ads", true}, {"terms", true}}).success);
  EXPECT_EQ(NeedingAttention(), "");
  EXPECT_TRUE(set({{"ads", true}, {"terms", true}}).success);
  // Of the two equal calls only the first needed a request.
  EXPECT_EQ(server.requests().size(), requests + 1);
  EXPECT_EQ(set({{"ads", false}, {"terms", false}}).error, SetError::IrrevocableConsent);
  EXPECT_TRUE(set({{"ads", false}}).success);
  // A consent that was declined needs attention again.
  EXPECT_EQ(NeedingAttention(), "ads ");

  // The backend has already dropped one of them.
  Publish("1.0.0.2-1", {{"consent", R"([{"id": "ads", "isRevocable": true}])"}});
  // The content isn't updated here, so the game still knows "terms"; the new login forgets the
  // statuses, so that both answers are really sent.
  resultOf(login->Logout(true));
  resultOf(login->Login("vantor"));
  EXPECT_FALSE(set({{"ads", true}, {"terms", true}}).success);
  // The call fails as a whole, yet the answer that the backend did accept is kept.
  EXPECT_EQ(consents->GetConsent("ads")->GetLastStatus(), Status::Accepted);
  EXPECT_EQ(consents->GetConsent("terms")->GetLastStatus(), Status::Unknown);
}

TEST_F(VantorConsentTest, FollowsTheContentAndTheLogin) {
  int changes = 0;
  consents->OnConsentDefinitionsChanged.add(consents.get(), [&] { ++changes; });
  const auto terms = consents->GetConsent("terms");
  Publish("1.0.0.2-1", {{"consent", R"([{"id": "ads"}])"}});
  resultOf(content->Update({.useContentPatches = false}));
  EXPECT_EQ(changes, 1);
  resultOf(consents->FetchAll());
  EXPECT_EQ(consents->GetConsent("terms"), nullptr);
  // A consent object outlives its definition: reading it throws, while a request reports the error
  // in its result.
  EXPECT_THROW((void)terms->GetId(), StateError);
  EXPECT_EQ(resultOf(terms->Fetch()).error, FetchError::ConsentDisabled);

  const auto ads = consents->GetConsent("ads");
  // Still under way when the player logs out, which must not bring the old object back to life.
  const auto fetch = ads->Fetch();
  resultOf(login->Logout(true));
  EXPECT_FALSE(ads->IsValid());
  EXPECT_EQ(consents->GetConsent("ads")->GetLastStatus(), Status::Unknown);

  const auto fetchAll = consents->FetchAll();
  StartSession();
  // The new session ends the old one, whose open requests finish as aborted instead of leaving
  // their callers waiting.
  EXPECT_EQ(resultOf(fetchAll).failureReason, Core::VantorResult::FailureReasonType::Aborted);
  EXPECT_THROW((void)consents->GetConsents(), StateError);
}

TEST(ConsentLocksTest, OnlyRequestsForDifferentConsentsRunTogether) {
  const auto conflict = [](const Network::LockRegistrations& a, const Network::LockRegistrations& b) {
    Network::RequestLocks locks[2];
    for (const auto& each : a) locks[0].Register(each);
    for (const auto& each : b) locks[1].Register(each);
    // Which request comes first must not matter, so the conflict is checked both ways.
    EXPECT_EQ(locks[0].ConflictsWith(locks[1]), locks[1].ConflictsWith(locks[0]));
    return locks[0].ConflictsWith(locks[1]);
  };
  EXPECT_FALSE(conflict(ConsentLocks::For("a"), ConsentLocks::For("b")));
  EXPECT_TRUE(conflict(ConsentLocks::For("a"), ConsentLocks::For("a")));
  EXPECT_TRUE(conflict(ConsentLocks::For("a"), ConsentLocks::ForAll()));
  EXPECT_TRUE(conflict(ConsentLocks::ForAll(), ConsentLocks::ForAll()));
}

}  // namespace
}  // namespace Aldoran::Vantor::Consent
