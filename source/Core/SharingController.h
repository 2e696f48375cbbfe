#pragma once
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/NativeSharing/INativeSharer.h"

namespace Tessarin {

// Lets players send something to their friends.
class SharingController : public Service {
 public:
  explicit SharingController(
      std::shared_ptr<Aldoran::Localization::ILocalizationProvider> localizationProvider);

  // Ends when the share sheet is open. Fails when there is no link.
  Task<> InviteFriendAsync();

 private:
  std::shared_ptr<Aldoran::Localization::ILocalizationProvider> _localizationProvider;
  std::shared_ptr<Aldoran::NativeSharing::INativeSharer> _nativeSharer;
};

}  // namespace Tessarin
