/*
 * Shares through the container's sharer and a share sheet whose behaviour the test sets: "choice"
 * is the app that the player picks, and "error" keeps the sheet from opening. A share is Pending
 * until a frame has run, then Completed with a result and a target. The sharer handles one pending
 * share at a time, so a second one can succeed only after a frame.
 */
#include "engine/services/Phone.h"
#include "engine/services/ShareSheet.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/IDisposable.h"
#include "framework/NativeSharing/AndroidNativeSharer.h"
#include "framework/NativeSharing/INativeSharer.h"
#include "support/FrameworkTest.h"

namespace Aldoran::NativeSharing {
namespace {

class NativeSharerTest : public FrameworkTest {
 protected:
  std::shared_ptr<Share> shareText() { return sharer->ShareText("hello", TextType::Plain); }

  std::shared_ptr<INativeSharer> sharer = Resolver::GetInstance<INativeSharer>();
  ShareSheet& sheet = phone<ShareSheet>();
};

TEST_F(NativeSharerTest, EndsWhenThePlayerIsBackFromTheOtherApp) {
  struct Case {
    std::string choice;
    ShareResult result;
    ShareTarget target;
    Text id;
  };
  for (const auto& [choice, result, target, id] : {
           Case{"com.whatsapp", ShareResult::UnguaranteedSuccess, ShareTarget::WhatsApp, "com.whatsapp"},
           Case{"org.mail", ShareResult::UnguaranteedSuccess, ShareTarget::Other, "org.mail"},
           Case{"<none>", ShareResult::Cancellation, ShareTarget::None, {}},
           Case{"", ShareResult::Unknown, ShareTarget::Unknown, {}},
       }) {
    sheet.choice = choice;
    const auto share = shareText();
    EXPECT_EQ(share->GetStatus(), ShareStatus::Pending);
    // Fails at once and leaves the first share pending, which still gets its own result below.
    EXPECT_EQ(shareText()->GetResult(), ShareResult::Failure) << "there is only one sheet";
    frames();
    EXPECT_EQ(share->GetStatus(), ShareStatus::Completed);
    EXPECT_EQ(share->GetResult(), result) << choice;
    EXPECT_EQ(share->GetResolvedTarget(), target);
    EXPECT_EQ(share->GetResolvedTargetPlatformSpecificId(), id);
  }
}

TEST_F(NativeSharerTest, SendsEverythingAsOneText) {
  const auto share = sharer->GetNewShare();
  // The text without a link and the blank one are skipped without breaking the chain. What is left
  // is joined by line breaks in the order it was added, and the subject travels separately.
  share->AddUrl("no link").AddUrl("https://a.example").AddText(" \n").AddText("Join me").SetSubject("Hi");
  sharer->Share(share);
  EXPECT_EQ(sheet.opened.back().text, "https://a.example\nJoin me");
  EXPECT_EQ(sheet.opened.back().type, "text/plain");
  EXPECT_EQ(sheet.opened.back().subject, "Hi");
  EXPECT_EQ(share->ToString(), "[Subject : Hi]\n[Url]: https://a.example\n[Text] Plain : Join me");

  // Ends the first share; while it was pending, the next one would fail.
  frames();
  share->AddText("<b>now</b>", TextType::Html).AddText("!");
  sharer->Share(share);
  EXPECT_EQ(sheet.opened.back().type, "text/*");
}

TEST_F(NativeSharerTest, WhatCannotBeSharedFailsAtOnce) {
  // A text of nothing but spaces counts as empty.
  EXPECT_EQ(sharer->ShareText("  ", TextType::Plain)->GetResult(), ShareResult::Failure);
  sheet.error = "no app for it";
  EXPECT_EQ(shareText()->GetResult(), ShareResult::Failure);
  sheet.error = "";
  // The two failures have not left a pending share behind, so the next one can start.
  EXPECT_EQ(shareText()->GetStatus(), ShareStatus::Pending);
}

TEST_F(NativeSharerTest, ItsEndCancelsThePendingShare) {
  const auto share = shareText();
  std::vector<ShareStatus> statuses;
  // Added when the share is already Pending, so the end is the one change it hears of.
  share->OnStatusChanged.add(&log,
                             [&](Share&, ShareStatus, ShareStatus status) { statuses.push_back(status); });
  dynamic_cast<IDisposable&>(*sharer).Dispose();
  // A frame after the end neither changes the result nor reports a second change.
  frames();
  EXPECT_EQ(share->GetResult(), ShareResult::Cancellation);
  EXPECT_EQ(statuses, std::vector{ShareStatus::Completed});
}

TEST_F(NativeSharerTest, FailsBeforeItIsInitialised) {
  // Made by hand and not by the container, so it has not been initialised. Its shares fail without
  // opening the sheet, and it can still be disposed of.
  const auto uninitialised = std::make_shared<AndroidNativeSharer>();
  const auto share = uninitialised->ShareText("hello", TextType::Plain);
  EXPECT_EQ(share->GetResult(), ShareResult::Failure);
  EXPECT_EQ(share->GetResolvedTarget(), ShareTarget::None);
  EXPECT_TRUE(sheet.opened.empty());
  uninitialised->Dispose();
}

}  // namespace
}  // namespace Aldoran::NativeSharing
