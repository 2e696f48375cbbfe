#include "View/Mission/PauseView.h"

#include "Core/Sound/AudioController.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Player/MissionHistoryDataController.h"
#include "Data/Player/UserDataController.h"
#include "Data/Quality/TessarinQualitySettingsManager.h"
#include "Data/Rewards/RewardsUtils.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/Chapters.h"
#include "Utilities/Constants.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Mission/MissionObjectiveBannerWidget.h"
#include "View/Rewards/RewardDetailWidget.h"
#include "View/Settings/LoginPopup.h"
#include "View/Settings/SettingsToggleButton.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Slider.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/UI/ViewController.h"

template struct reflect::Class<Tessarin::PauseView, Tessarin::TessarinView, Tessarin::PauseViewFields>;

namespace Tessarin {
namespace {

using namespace Constants::PlayerPrefStrings;
constexpr std::size_t kQuitButtonIndex = 1;

// Answers whether the sound is on now.
bool SwitchSound(SettingsToggleButton& button, std::string_view key) {
  const int state = button.ShowNextState();
  KeyValueStoreUtils::SetInt(key, state);
  return state != 0;
}

}  // namespace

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
  _missionObjectiveBannerWidget->Initialize(
      {.Mission = setup.Mission,
       .IsEventMission = setup.IsEventMission,
       .MainObjectiveTemplate = setup.MainObjectiveTemplate,
       .MainObjectiveDetailString = setup.MainObjectiveDetailString,
       .MissionBannerSpriteController = setup.MissionBannerSpriteController,
       .SessionSpritesContainer = GetSessionSpritesContainer(),
       .Difficulty = setup.MissionDifficulty->type,
       .LocalizationProvider = GetLocalizationProvider(),
       .MissionCountNumerator = repetitions + 1,
       .MissionCountDenominator = setup.Mission->maxRepetitions});
}

void PauseView::ShowRewards(const Setup& setup) {
  const GameContent& content = GetGameDefinitionDataController()->GetGameContent();
  UserDataUtils::PopulateMissionRewards(*setup.Mission, *setup.MissionDifficulty, *GetUserDataController(),
                                        content, _missionRewards);
  List<Text> vipPerkSources;
  RewardsUtils::FillVIPPerkSources(vipPerkSources, setup.Mission->identifier, content);
  _rewardDetailWidget->InitializeWidget({GetLocalizationProvider(), GetSessionSpritesContainer(),
                                         GetRewardController(), GetTooltipController()});
  _rewardDetailWidget->FillRewards(_missionRewards, vipPerkSources);
}

// ---- Opening and closing

void PauseView::OnStartOpening() {
  TessarinView::OnStartOpening();
  ShowSettings();
  StopListening();
  _muteSFXButton->GetStateButton()->onClicked.add(this, &PauseView::HandleSFXToggled);
  _muteMusicButton->GetStateButton()->onClicked.add(this, &PauseView::HandleMusicToggled);
  _qualityButton->onValueChanged.add(this, &PauseView::HandleQualityChanged);
  _backButton->onClicked.add(this, &PauseView::RequestClose);
  _playButton->onClicked.add(this, &PauseView::RequestClose);
  _quitButton->onClicked.add(this, &PauseView::RequestAbandon);
  _loginButton->onClicked.add(this, &PauseView::RequestLogin);
}

void PauseView::OnStartClosing() {
  TessarinView::OnStartClosing();
  StopListening();
}

void PauseView::OnEndClosing() {
  TessarinView::OnEndClosing();
  OnClose();
}

void PauseView::StopListening() {
  for (const Ref<Button>& button : {_muteSFXButton->GetStateButton(), _muteMusicButton->GetStateButton(),
                                    _backButton, _playButton, _quitButton, _loginButton})
    button->onClicked.remove(this);
  _qualityButton->onValueChanged.remove(this);
}

void PauseView::RequestClose() { GetController()->Close(this); }

bool PauseView::BackRequested(bool) {
  if (const auto& tooltip = GetTooltipController(); tooltip && tooltip->IsTooltipOpen()) {
    tooltip->BackRequested();
    return true;
  }
  if (IsCurrentlyBlockingInput()) return false;
  if (CanRequestBackAction)
    RequestBack();
  else
    RequestCloseAbandonPopup();
  return true;
}

// ---- Settings

void PauseView::ShowSettings() {
  // An account that has just been created has stored neither of the two.
  _muteSFXButton->Setup(KeyValueStoreUtils::GetInt(SFXEnabled, 1));
  _muteMusicButton->Setup(KeyValueStoreUtils::GetInt(MusicEnabled, 1));
  _qualityButton->setValueSilently(static_cast<float>(Device::preferences().getInt(Quality)));
  const bool wasForced = TessarinQualitySettingsManager::Instance().WasQualityForced();
  _qualityDescription->setActive(!wasForced);
  _qualityWarning->setActive(wasForced);
}

void PauseView::HandleSFXToggled() {
  const bool isOn = SwitchSound(*_muteSFXButton, SFXEnabled);
  AudioController::SetSFXEnabled(isOn);
  OnSettingsChanged("SFX Enabled", isOn ? "True" : "False");
}

void PauseView::HandleMusicToggled() {
  const bool isOn = SwitchSound(*_muteMusicButton, MusicEnabled);
  AudioController::SetMusicEnabled(isOn);
  OnSettingsChanged("Music Enabled", isOn ? "True" : "False");
}

void PauseView::HandleQualityChanged(float value) {
  const int level = toInt(value);
  auto& quality = TessarinQualitySettingsManager::Instance();
  quality.SetQualityPropertyLevel(level);
  // A weak device has fewer levels than the slider.
  _qualityButton->setValueSilently(static_cast<float>(quality.GetCurrentQualityPropertyLevel()));
  OnSettingsChanged("Quality", std::to_string(level));
}

// ---- Popups

// The record has buttons of its own: a listener on those of the asset would outlive a popup that is cancelled.
void PauseView::RequestAbandon() {
  _abandonPopup = _abandonPopupData->CreateInformationPopupData();
  for (auto& button : _abandonPopup->Buttons) button = std::make_shared<PopupButtonData>(*button);
  _abandonPopup->Buttons.at(kQuitButtonIndex)->OnPressed.add(this, [this] { OnGameAbandoned(); });
  OnRequestPopup(_abandonPopup);
}

void PauseView::RequestCloseAbandonPopup() { OnRequestClosePopup(_abandonPopup); }

void PauseView::RequestLogin() {
  auto* popup = GetController()->Open<LoginPopup>();
  if (!popup) return;
  popup->InitializeView(_guestAuthenticationProviderKey, _appleAuthenticationProviderKey,
                        _googleAuthenticationProviderKey, _facebookAuthenticationProviderKey);
  popup->OnContinueButtonClicked.remove(this);
  popup->OnLoginButtonClicked.remove(this);
  popup->OnContinueButtonClicked.add(this, &PauseView::CloseLoginPopup);
  popup->OnLoginButtonClicked.add(this, [this](const Text& providerId) {
    const Text chosen = providerId;
    CloseLoginPopup();
    OnLoginRequested(chosen);
  });
}

void PauseView::CloseLoginPopup() {
  auto* popup = GetController()->FindView<LoginPopup>();
  if (!popup) return;
  popup->OnContinueButtonClicked.remove(this);
  popup->OnLoginButtonClicked.remove(this);
  GetController()->Close(popup);
}

}  // namespace Tessarin
