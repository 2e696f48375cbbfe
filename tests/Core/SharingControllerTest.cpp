/*
 * Sends an invitation through the sharing controller twice, with and without an invite link, and
 * reads what the share sheet and the attribution service have recorded.
 */
#include "Core/SharingController.h"

#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "engine/services/ShareSheet.h"
#include "framework/DependencyResolution/Resolver.h"
#include "support/FrameworkTest.h"

namespace Tessarin {
namespace {

using SharingControllerTest = engine::FrameworkTest;

TEST_F(SharingControllerTest, InvitesWithALinkOfThePlayer) {
  const auto localization = Resolver::GetInstance<Aldoran::Localization::ILocalizationProvider>();
  const auto sharing = std::make_shared<SharingController>(localization);
  phone<Attribution>().inviteLink = "https://play.example/7";
  const Task<> invitation = sharing->InviteFriendAsync();
  frames();
  invitation.result();
  EXPECT_EQ(phone<ShareSheet>().opened.front().text, "https://play.example/7\nsharing_InviteFriend_desc");
  EXPECT_EQ(phone<Attribution>().events.front().name, "af_invite");

  // Without a link the task ends in an IoError. Both counts stay at 1 from the first invitation,
  // so the failure opens no sheet and reports no event.
  phone<Attribution>().inviteLink = "";
  const Task<> failing = sharing->InviteFriendAsync();
  frames();
  EXPECT_THROW(failing.result(), IoError);
  EXPECT_EQ(phone<ShareSheet>().opened.size(), 1);
  EXPECT_EQ(phone<Attribution>().events.size(), 1);
}

}  // namespace
}  // namespace Tessarin
