/*
 * Checks when a consent counts as up to date and accepted, and which ids are currencies. The
 * consent test needs its order: login, content update, fetch, answer, then a jump in time to the
 * next version of the terms.
 */
#include "Utilities/Content/VantorUtils.h"

#include "framework/Vantor/Consent/VantorConsent.h"
#include "support/ContentTest.h"

namespace Tessarin {
namespace {

using namespace ConsentExtensions;

struct ConsentExtensionsTest : engine::ContentTest {
  ConsentExtensionsTest()
      : ContentTest({{"consent", R"([{"id": "terms", "versions": [{"label": "1", "entryDate": 1000},
                                                                  {"label": "2", "entryDate": 4000000000}]}])"}}) {
  }
};

TEST_F(ConsentExtensionsTest, AnAnswerIsGoodUntilTheNextText) {
  resultOf(Resolver::GetInstance<Aldoran::Vantor::Login::VantorLogin>()->Login("vantor"));
  resultOf(content->Update({.useContentPatches = false}));
  const auto consents = session->GetInstance<Aldoran::Vantor::Consent::VantorConsent>();
  const auto terms = consents->GetConsent("terms");
  // Neither no consent at all nor one that hasn't been fetched is up to date.
  EXPECT_FALSE(IsUpToDate(nullptr) || IsUpToDate(terms.get()));
  resultOf(consents->FetchAll());
  // Fetched, but not answered yet.
  EXPECT_FALSE(IsUpToDate(terms.get()));

  resultOf(terms->Set(true));
  EXPECT_TRUE(IsUpToDate(terms.get()) && IsAccepted(terms.get()));

  // The offset carries the clock past 4000000000, when the second version begins.
  Resolver::GetInstance<Aldoran::Vantor::Time::VantorTime>()->SetTimeTravelOffset(3'000'000'000);
  resultOf(terms->Fetch());
  // The old answer is still on record, but it was given to version 1, so it no longer counts as
  // accepted.
  EXPECT_EQ(terms->GetLastStatus(), Consent::Status::Accepted);
  EXPECT_FALSE(IsUpToDate(terms.get()) || IsAccepted(terms.get()));
}

TEST(VantorUtils, MoneyIsTwoOfTheCurrencies) {
  using VantorUtils::IsCurrencyReward;
  EXPECT_TRUE(IsCurrencyReward("SC") && IsCurrencyReward("HC"));
  EXPECT_FALSE(IsCurrencyReward("sc") || IsCurrencyReward("DNA"));
}

}  // namespace
}  // namespace Tessarin
