/*
 * Gives, withdraws and lists a player's consents against a small document with two of them. The
 * fixture writes that document, starts the backend on its folder and logs a guest in, so each test
 * begins with no answers. Later dates are reached by a session header that shifts the time, not by
 * waiting.
 */
#include "backend/Consents.h"

#include "framework/Vantor/API/Auth.h"
#include "framework/Vantor/API/Me.h"
#include "support/BackendTest.h"

namespace backend {
namespace {

using API::Consent::FindAllConsent;
using API::Consent::FindOneConsent;
using API::Consent::UpdateConsent;
using API::Consent::UpdateMultipleConsent;

struct ConsentDocuments {
  ConsentDocuments() {
    // The label 3 of the terms enters in the year 2100 and stands before label 2, so neither the
    // last nor the highest label is simply the current one.
    Files::write(folder / "consent.json", R"({"result": [
      {"id": "terms", "versions": [{"label": "1", "entryDate": 1000}, {"label": "3", "entryDate": 4102444800},
                                   {"label": "2", "entryDate": 2000}]},
      {"id": "ads", "isRevocable": true, "versions": [{"label": "1", "entryDate": 1000}]}
    ]})");
  }
  TemporaryFolder folder;
};
// Bases are constructed in the order written here, so the document exists before BackendTest is
// given its folder.
class ConsentsTest : ConsentDocuments, public BackendTest {
 protected:
  ConsentsTest() : BackendTest({.documents = folder.path}) { ask<API::Auth::GuestLogin>(); }

  auto set(const char* id, bool isGiven) {
    return ask<UpdateConsent>([&](auto& asked) {
      asked.path.consentId = id;
      asked.body = Models::ConsentUpdatePayload{isGiven};
    });
  }
  std::string needingAttention() {
    const auto all = ask<FindAllConsent>([](auto& asked) { asked.query.onlyAttentionNeeded = true; });
    std::string ids;
    for (const auto& consent : all->GetSuccess()->consentList) ids += consent.consentId + " ";
    return ids;
  }
};

TEST_F(ConsentsTest, KeepsThePlayersAnswers) {
  const auto find = [&] {
    return *ask<FindOneConsent>([](auto& asked) { asked.path.consentId = "terms"; })->GetSuccess();
  };
  // A consent without an answer has -1 as its date.
  EXPECT_EQ(find().updatedDate, -1);
  EXPECT_EQ(needingAttention(), "terms ads ");

  EXPECT_EQ(set("terms", true)->GetSuccess()->version, "2");
  EXPECT_TRUE(find().isGiven);
  EXPECT_EQ(needingAttention(), "ads ");

  // Until there is a new text.
  core->SetSessionHeader("DEVICE-TIME-OFFSET", "3000000");
  EXPECT_EQ(needingAttention(), "ads ");
  core->SetSessionHeader("DEVICE-TIME-OFFSET", "3000000000");  // past the year 2100
  EXPECT_EQ(needingAttention(), "terms ads ");
}

TEST_F(ConsentsTest, SomeAnswersCanNotBeWithdrawn) {
  for (const char* id : {"terms", "ads"}) set(id, true);
  // The terms lack isRevocable, so a yes can't be taken back.
  EXPECT_EQ(set("terms", false)->GetOperation()->GetResponseCode(), 409);

  const auto several = ask<UpdateMultipleConsent>([](auto& asked) {
    asked.body = Models::ConsentUpdateMultiplePayload{{{"terms", false}, {"ads", false}, {"unknown", true}}};
  });
  const auto& [success, failure, updated] = *several->GetSuccess();
  // Each answer is judged by itself: ads succeeds although terms and unknown fail, and the
  // failures keep the order of the request.
  EXPECT_EQ(success, List<Text>{"ads"});
  ASSERT_EQ(failure.size(), 2);
  EXPECT_EQ(failure[1].code, 404);
  EXPECT_FALSE(updated[0].isGiven);
}

TEST_F(ConsentsTest, SeveralAnswersNeedALoginAsOneDoes) {
  ask<API::Me::Logout>();
  const auto several = ask<UpdateMultipleConsent>([](auto& asked) {
    asked.body = Models::ConsentUpdateMultiplePayload{{{"terms", true}, {"ads", true}}};
  });
  // Without a login the whole request fails, instead of listing both ids as failures.
  EXPECT_EQ(several->GetOperation()->GetResponseCode(), 403);
}

}  // namespace
}  // namespace backend
