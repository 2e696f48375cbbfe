#include "View/Settings/MapSettingsView.h"

#include "View/Settings/OptionsSettingsTab.h"
#include "View/Settings/PrivacySettingsTab.h"
#include "View/Settings/SettingsTabSelectionWidget.h"
#include "View/Settings/SupportSettingsTab.h"
#include "engine/canvas/Button.h"
#include "engine/device/Device.h"
#include "engine/device/Preferences.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::MapSettingsView, Tessarin::TessarinView,
                               Tessarin::MapSettingsViewFields>;

namespace Tessarin {

void MapSettingsView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  for (const Ref<SettingsTab>& tab : _settingsTabs)
    tab->Setup(GetLocalizationProvider(), GetGameDefinitionDataController(), args.Read<Parameters>());

  const auto allowBack = [this](bool isAllowed) {
    return [this, isAllowed] { CanRequestBackAction = isAllowed; };
  };
  if (auto* options = GetSettingsTab<OptionsSettingsTab>()) {
    options->OnLanguagePopupOpened.add(this, allowBack(false));
    options->OnLanguagePopupClosed.add(this, allowBack(true));
  }
  if (auto* privacy = GetSettingsTab<PrivacySettingsTab>()) {
    privacy->OnEulaOpened.add(this, allowBack(false));
    privacy->OnEulaClosed.add(this, allowBack(true));
  }
  _inviteFriendButton->onClicked.add(this, [this] { OnInviteFriendRequested(); });
}

void MapSettingsView::OnEndOpening() {
  TessarinView::OnEndOpening();
  _backButton->onClicked.add(this, [this] { RequestBack(); });
  _settingsTabPoolingScroll->OnShowSettingsTabWidget.add(this, &MapSettingsView::HandleShowSettingsTabWidget);
  _settingsTabPoolingScroll->OnHideSettingsTabWidget.add(this, &MapSettingsView::HandleHideSettingsTabWidget);
  GetLocalizationProvider()->OnLocalizationChanged.add(this, &MapSettingsView::RefreshTabButtons);
  _settingsTabPoolingScroll->FillScroll(GetTabCount());
  GetCurrentTab().object().setActive(true);
}

void MapSettingsView::OnStartClosing() {
  TessarinView::OnStartClosing();
  if (!GetLocalizationProvider()) return;  // A new view is closed once before it has its services.
  try {
    Device::preferences().flush();
  } catch (const IoError& error) {
    logWarning(std::string("The settings can't be saved now: ") + error.what());
  }
  _backButton->onClicked.remove(this);
  _inviteFriendButton->onClicked.remove(this);
  _settingsTabPoolingScroll->EmptyScroll();
  _settingsTabPoolingScroll->OnShowSettingsTabWidget.remove(this);
  _settingsTabPoolingScroll->OnHideSettingsTabWidget.remove(this);
  GetLocalizationProvider()->OnLocalizationChanged.remove(this);
  for (const Ref<SettingsTab>& tab : _settingsTabs) tab->Teardown();
  if (auto* options = GetSettingsTab<OptionsSettingsTab>()) {
    options->OnLanguagePopupOpened.remove(this);
    options->OnLanguagePopupClosed.remove(this);
  }
  if (auto* privacy = GetSettingsTab<PrivacySettingsTab>()) {
    privacy->OnEulaOpened.remove(this);
    privacy->OnEulaClosed.remove(this);
  }
}

// ---- The list of pages

void MapSettingsView::HandleShowSettingsTabWidget(SettingsTabSelectionWidget& widget, int index) {
  widget.Setup(*GetLocalizationProvider(), *GetSessionSpritesContainer(),
               _settingsTabs[static_cast<std::size_t>(index)]->GetSettingsTabId(), index,
               index == _currentTabIndex, index + 1 == GetTabCount());
  widget.OnTabButtonClicked.remove(this);
  widget.OnTabButtonClicked.add(this, &MapSettingsView::HandleTabChanged);
}

void MapSettingsView::HandleHideSettingsTabWidget(SettingsTabSelectionWidget& widget, int) {
  widget.Teardown();
  widget.OnTabButtonClicked.remove(this);
}

void MapSettingsView::HandleTabChanged(int index) {
  if (index == _currentTabIndex) return;
  GetCurrentTab().object().setActive(false);
  _currentTabIndex = index;
  GetCurrentTab().object().setActive(true);
  _settingsTabPoolingScroll->UpdateScroll(GetTabCount());
}

void MapSettingsView::RefreshTabButtons() { _settingsTabPoolingScroll->RefreshShownItems(); }

// ---- Texts

void MapSettingsView::SetDevelopmentBuildText(const Text& text) const {
  if (auto* support = GetSettingsTab<SupportSettingsTab>()) support->SetDevelopmentBuildText(text);
}
void MapSettingsView::SetVantorUserIdText(const Text& text) const {
  if (auto* support = GetSettingsTab<SupportSettingsTab>()) support->SetVantorUserIdText(text);
}
void MapSettingsView::SetVantorVersionText(const Text& text) const {
  if (auto* support = GetSettingsTab<SupportSettingsTab>()) support->SetVantorVersionText(text);
}

// ---- Back

bool MapSettingsView::BackRequested(bool isFTUECurrentlyPlaying) {
  if (AcceptsBackKey(isFTUECurrentlyPlaying)) return RequestBack();
  if (CanRequestBackAction || isFTUECurrentlyPlaying || IsCurrentlyBlockingInput()) return false;
  return GetCurrentTab().BackRequested();
}

}  // namespace Tessarin
