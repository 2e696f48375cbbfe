/*
 * Fills the pause menu with the mission, its rewards and some lines of text, and turns button
 * presses into events and popups. Initialize fills it in advance, while the buttons get their
 * listeners when the view starts to open. The view builds the abandon popup but leaves it to the
 * listeners of OnRequestPopup to show it. The login popup is opened and closed here through the
 * controller: it receives the keys stored by Initialize, and the chosen one leaves through
 * OnLoginRequested.
 */
#include "View/Mission/PauseView.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/Chapters.h"
#include "View/Mission/MissionObjectiveBannerWidget.h"
#include "View/Rewards/RewardDetailWidget.h"
#include "View/Settings/LoginPopup.h"
#include "View/Settings/SoundAndQualityWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/UI/ViewController.h"

template struct reflect::Class<Tessarin::PauseView, Tessarin::TessarinView, Tessarin::PauseViewFields>;

namespace Tessarin {

// Counted from zero, so this is the second button of the abandon popup.
static constexpr std::size_t kQuitButtonIndex = 1;

void PauseView::Initialize(const Setup& setup) {
  ShowMission(setup);
  ShowRewards(setup);
  _developmentBuildText->setText(setup.DevelopmentVersion);
  _vantorUserIdText->setText(setup.VantorId);
  _vantorVersionText->setText(setup.VantorVersion);
  _guestAuthenticationProviderKey = setup.GuestAuthenticationProviderKey;
  _appleAuthenticationProviderKey = setup.AppleAuthenticationProviderKey;
  _googleAuthenticationProviderKey = setup.GoogleAuthenticationProviderKey;
  _facebookAuthenticationProviderKey = setup.FacebookAuthenticationProviderKey;
  _loginButton->object().setActive(setup.IsLoginDisplayed);
}

void PauseView::ShowMission(const Setup& setup) {
  const MissionHistoryDataController& histories = GetUserDataController()->GetMissionHistoryDataController();
  const int repetitions =
      histories.GetRepetitionsCount(histories.GetMissionHistory(setup.Mission->identifier), *setup.Mission);
  // The banner gets the number of the repetition in progress, not of those in the history: with 2
  // counted and a maximum of 5, it receives 3 and 5. Without a difficulty it gets an empty text
  // for it.
  _missionObjectiveBannerWidget->Initialize(
      {.Mission = setup.Mission,
       .IsEventMission = setup.IsEventMission,
       .MainObjectiveTemplate = setup.MainObjectiveTemplate,
       .MainObjectiveDetailString = setup.MainObjectiveDetailString,
       .MissionBannerSpriteController = setup.MissionBannerSpriteController,
       .SessionSpritesContainer = GetSessionSpritesContainer(),
       .Difficulty = setup.MissionDifficulty ? setup.MissionDifficulty->type : Text(),
       .LocalizationProvider = GetLocalizationProvider(),
       .MissionCountNumerator = repetitions + 1,
       .MissionCountDenominator = setup.Mission->maxRepetitions});
}

void PauseView::ShowRewards(const Setup& setup) {
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  // Without a difficulty no mission rewards are added, and the list goes to the widget as it is.
  // The sources of VIP perks are collected in both cases.
  if (setup.MissionDifficulty)
    UserDataUtils::PopulateMissionRewards(*setup.Mission, *setup.MissionDifficulty, *GetUserDataController(),
                                          content, _missionRewards);
  List<Text> vipPerkSources;
  RewardsUtils::FillVIPPerkSources(vipPerkSources, setup.Mission->identifier, content);
  _rewardDetailWidget->InitializeWidget(RewardServicesOf(*this));
  _rewardDetailWidget->FillRewards(_missionRewards, vipPerkSources);
}

// ---- Opening and closing

void PauseView::OnStartOpening() {
  TessarinView::OnStartOpening();
  _soundAndQuality->Setup();
  // Passes the change on through the view's own event of the same name, so listeners need not know
  // the widget.
  Listen(_soundAndQuality->OnSettingsChanged,
         [this](const Text& name, const Text& value) { OnSettingsChanged(name, value); });
  Listen(_backButton->onClicked, &PauseView::RequestClose);
  Listen(_playButton->onClicked, &PauseView::RequestClose);
  Listen(_quitButton->onClicked, &PauseView::RequestAbandon);
  Listen(_loginButton->onClicked, &PauseView::RequestLogin);
}

void PauseView::OnStartClosing() {
  TessarinView::OnStartClosing();
  _soundAndQuality->Teardown();
}

void PauseView::OnEndClosing() {
  TessarinView::OnEndClosing();
  // Raised after the base class has done its part of the closing, so listeners run last.
  OnClose();
}

void PauseView::RequestClose() { GetController()->Close(this); }

// Takes the first step that applies. The tooltip comes before the check for blocked input, so it
// can be hidden even while input is blocked. After that, blocked input returns false and nothing
// else happens. Otherwise the view either requests to go back or asks for the abandon popup to be
// closed, and returns true.
bool PauseView::BackRequested(bool) {
  if (GetTooltipController() && GetTooltipController()->TryHideTooltip()) return true;
  if (IsCurrentlyBlockingInput()) return false;
  if (CanRequestBackAction)
    RequestBack();
  else
    RequestCloseAbandonPopup();
  return true;
}

// ---- Popups

// The record gets its own buttons: a listener on those of the asset would stay there when the popup is
// cancelled.
void PauseView::RequestAbandon() {
  // With victory decided the event is raised at once, and no popup is built.
  if (IsVictoryDecided) return OnGameAbandoned();
  _abandonPopup = _abandonPopupData->CreateInformationPopupData();
  // The loop variable must be a reference: it replaces the pointers in the record itself, and this
  // has to happen before the listener is added below.
  for (auto& button : _abandonPopup->Buttons) button = std::make_shared<PopupButtonData>(*button);
  _abandonPopup->Buttons.at(kQuitButtonIndex)->OnPressed.add(this, [this] { OnGameAbandoned(); });
  OnRequestPopup(_abandonPopup);
}

// The record is null if the popup was never requested, and it stays set after the popup has
// closed. Listeners of OnRequestClosePopup must cope with both.
void PauseView::RequestCloseAbandonPopup() { OnRequestClosePopup(_abandonPopup); }

void PauseView::RequestLogin() {
  auto* popup = GetController()->Open<LoginPopup>();
  if (!popup) return;
  popup->InitializeView(_guestAuthenticationProviderKey, _appleAuthenticationProviderKey,
                        _googleAuthenticationProviderKey, _facebookAuthenticationProviderKey);
  // A closed popup stays loaded, so this may be the same object as last time, with listeners still
  // attached if it was closed in another way. Removing them first keeps one press from being
  // handled twice.
  popup->OnContinueButtonClicked.remove(this);
  popup->OnLoginButtonClicked.remove(this);
  popup->OnCloseRequested.remove(this);
  popup->OnContinueButtonClicked.add(this, &PauseView::CloseLoginPopup);
  popup->OnCloseRequested.add(this, &PauseView::CloseLoginPopup);
  popup->OnLoginButtonClicked.add(this, [this](const Text& providerId) {
    CloseLoginPopup();
    OnLoginRequested(providerId);  // The closed popup stays loaded, and with it the key.
  });
}

void PauseView::CloseLoginPopup() {
  // The popup is looked up again instead of being kept as a pointer, so a call when none is found
  // does nothing.
  auto* popup = GetController()->FindView<LoginPopup>();
  if (!popup) return;
  // The listeners go before the popup closes, so an event it raises while closing can't lead back
  // here.
  popup->OnContinueButtonClicked.remove(this);
  popup->OnLoginButtonClicked.remove(this);
  popup->OnCloseRequested.remove(this);
  GetController()->Close(popup);
}

}  // namespace Tessarin
