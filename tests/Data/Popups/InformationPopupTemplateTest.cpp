/*
 * Checks how popup data is made from a template asset and what the other popup and toast types
 * yield by default. A template hands out one shared popup and also creates separate ones with
 * their own error and arguments; counted taps show which handlers the two kinds have in common.
 */
#include "Data/Popups/InformationPopupTemplate.h"

#include "Data/Popups/LeaguePopupData.h"
#include "Data/Popups/PlayerPopupData.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Popups/ToastData.h"
#include "engine/assets/AssetTest.h"
#include "engine/assets/ResourceFolder.h"
#include "engine/text/Format.h"

namespace Tessarin {
namespace {

class InformationPopupTemplateTest : public AssetTest {};

TEST_F(InformationPopupTemplateTest, PopupsOfATemplateShareItsButtons) {
  write("resources/Ban.json",
        R"({"type": "BannedErrorPopupTemplate", "_priority": 5, "_titleLocalizationKey": "ban",
    "_onCloseBehaviour": "Reboot", "_buttons": [{"LocalizationKey": "ok"}]})");
  const auto ban = ResourceFolder::load<BannedErrorPopupTemplate>("Ban");
  // Both calls return the same object, so a handler added through one call is there for the next.
  EXPECT_EQ(ban->GetPopupData(), ban->GetPopupData());
  int taps = 0;
  ban->GetPopupData()->OnBackgroundPressed.add(ban.get(), [&] { ++taps; });

  const auto error =
      ban->CreateErrorPopupData({.ErrorCode = "E1", .DescriptionLocalizationArguments = {"Mara", 3}});
  EXPECT_EQ(error->Priority, 5);
  EXPECT_EQ(error->TitleLocalizationKey, "ban");
  EXPECT_EQ(error->ErrorCode, "E1");
  EXPECT_EQ(error->OnCloseBehaviour, CloseBehaviour::Reboot);
  EXPECT_TRUE(error->ShouldDisplayCustomerSupportButton);
  // The arguments keep their types: 3 is still a number, so d2 can pad it to 03.
  EXPECT_EQ(formatAll(invariantCulture, "{0}: {1:d2}", ToFormat(error->DescriptionLocalizationArguments)),
            "Mara: 03");
  // The arguments given to the created popup must not leak into the shared one.
  EXPECT_TRUE(ban->GetPopupData()->DescriptionLocalizationArguments.empty());

  ASSERT_EQ(error->Buttons.size(), 1);
  error->Buttons[0]->OnPressed.add(ban.get(), [&] { taps += 10; });
  // The handler was added through the created popup's button and is reached through the shared
  // popup's, which shows that the buttons are the same objects.
  ban->GetPopupData()->Buttons[0]->OnPressed();
  error->OnBackgroundPressed();
  ban->CreateBanPopupData({}, {.banReason = "cheating"})->OnBackgroundPressed();
  // Ten come from the button and one from the two background presses together.
  EXPECT_EQ(taps, 11);
}

TEST(PopupDataTest, CostsAndLists) {
  ConfirmPaymentPopupData payment;
  payment.CostData = Cost{.id = "SC", .amount = 5};
  EXPECT_EQ(payment.GetCostId(), "SC");
  // A skip cost carries no id of its own here, and HC is reported for it.
  payment.CostData = SkipCostData{};
  EXPECT_EQ(payment.GetCostId(), "HC");
  EXPECT_EQ(ContentUnlockPopupData().ListType, PopupListType::ReturnToWorldMap);
  EXPECT_EQ(LeaguesPopupData().ListType, PopupListType::General);
}

TEST(ToastDataTest, OnlyCompletedChallengesLeadSomewhere) {
  EXPECT_EQ(ToastData{.Type = ToastData::ToastType::DailyObjectiveCompleted}.GetGoToData()->focus,
            "DailyObjectives");
  EXPECT_FALSE(ToastData{.Type = ToastData::ToastType::Error}.GetGoToData());
}

}  // namespace
}  // namespace Tessarin
