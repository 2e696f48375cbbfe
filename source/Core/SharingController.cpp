/*
 * Obtains an invite link, fills a share with it and the localized texts, opens the share and then
 * reports the invitation to the attribution service.
 */
#include "Core/SharingController.h"

#include "engine/services/Attribution.h"
#include "engine/services/Phone.h"
#include "framework/DependencyResolution/Resolver.h"

namespace Tessarin {

SharingController::SharingController(
    std::shared_ptr<Aldoran::Localization::ILocalizationProvider> localizationProvider)
    : _localizationProvider(std::move(localizationProvider)),
      _nativeSharer(Resolver::GetInstance<Aldoran::NativeSharing::INativeSharer>()) {}

Task<> SharingController::InviteFriendAsync() {
  // Comes first: if this throws, no share is opened and no event is sent.
  const std::string link = co_await phone<Attribution>().makeInviteLink();
  const auto share = _nativeSharer->GetNewShare();
  share->AddUrl(link)
      .SetSubject(_localizationProvider->GetText("sharing_InviteFriend_title"))
      .AddText(_localizationProvider->GetText("sharing_InviteFriend_desc"));
  _nativeSharer->Share(share);
  // Sent once Share has returned. It doesn't depend on whether the player really sends the
  // invitation.
  phone<Attribution>().sendEvent({"af_invite", {{"af_description", "Friend invited"}}});
}

}  // namespace Tessarin
