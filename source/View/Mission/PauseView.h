#pragma once
#include "Data/Popups/InformationPopupTemplate.h"
#include "GameData/Rewards.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace DataModels {
struct Mission;
struct MissionDifficulty;
}  // namespace DataModels

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Tessarin {

class MissionObjectiveBannerWidget;
class MultiSourceSpriteController;
class RewardDetailWidget;
class SoundAndQualityWidget;
struct ObjectiveTemplate;

struct PauseViewFields {
  Ref<SoundAndQualityWidget> _soundAndQuality;
  Ref<Button> _backButton, _playButton, _quitButton, _loginButton;
  Ref<InformationPopupTemplate> _abandonPopupData;  // The second button confirms.
  Ref<MissionObjectiveBannerWidget> _missionObjectiveBannerWidget;
  Ref<RewardDetailWidget> _rewardDetailWidget;
  Ref<Label> _developmentBuildText, _vantorUserIdText, _vantorVersionText;
};

// The menu of a paused mission: its objectives, the most important settings, and a button to abandon it. The
// mission pauses the game and shows the popups that the view requests.
class PauseView final : public TessarinView,
                        public ILocalizedView,
                        public IGameContentView,
                        public ISessionSpriteView,
                        public IRewardView,
                        public IUserDataView,
                        public ITooltipControllerView,
                        PauseViewFields {
 public:
  struct Setup {
    const DataModels::Mission* Mission = nullptr;
    // Null when the mission doesn't have the chosen difficulty.
    const DataModels::MissionDifficulty* MissionDifficulty = nullptr;
    bool IsEventMission = false;
    const ObjectiveTemplate* MainObjectiveTemplate = nullptr;
    std::string MainObjectiveDetailString;
    Ref<MultiSourceSpriteController> MissionBannerSpriteController;
    std::string DevelopmentVersion, VantorId, VantorVersion;  // Complete lines of text.
    // Keys of the login methods, for the login popup.
    Text GuestAuthenticationProviderKey, AppleAuthenticationProviderKey, GoogleAuthenticationProviderKey,
        FacebookAuthenticationProviderKey;
    bool IsLoginDisplayed = false;
  };
  void Initialize(const Setup& setup);  // Call it once for each mission, before the first opening.

  using PopupRecord = std::shared_ptr<InformationPopupData>;
  Event<const PopupRecord&> OnRequestPopup, OnRequestClosePopup;
  Event<> OnClose;  // Raised when the view has closed.
  Event<> OnGameAbandoned;
  bool IsVictoryDecided = false;                      // Who leaves then loses nothing, and isn't asked.
  Event<const Text&, const Text&> OnSettingsChanged;  // The setting's name and its new value.
  Event<const Text&> OnLoginRequested;                // Passes the provider's key.

  void RequestInformationPopup(const PopupRecord& popup) { OnRequestPopup(popup); }
  void RequestCloseAbandonPopup();

  // Closes the tooltip or the abandon popup first, if one is open.
  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void OnStartOpening() override;
  void OnStartClosing() override;
  void OnEndClosing() override;

 private:
  using View::Initialize;  // Without this line the function above would hide the base class's.

  void ShowMission(const Setup& setup);
  void ShowRewards(const Setup& setup);
  void RequestClose();
  void RequestAbandon();
  void RequestLogin();
  void CloseLoginPopup();

  List<Reward> _missionRewards;
  PopupRecord _abandonPopup;  // The latest popup that asks whether to abandon.
  Text _guestAuthenticationProviderKey, _appleAuthenticationProviderKey, _googleAuthenticationProviderKey,
      _facebookAuthenticationProviderKey;
};

}  // namespace Tessarin
