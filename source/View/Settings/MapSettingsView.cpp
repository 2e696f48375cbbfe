/*
 * Runs the settings screen over a list of pages, of which the current index picks the visible one.
 * Opening first hands the services to the pages and subscribes to them; when it has ended, the
 * list of buttons is filled and the current page activated. A clicked button changes the index,
 * which switches the page and updates the buttons. Closing saves the preferences, empties the list
 * and tears the pages down.
 */
#include "View/Settings/MapSettingsView.h"

#include "Core/Sprites/SpritesContainer.h"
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

  // Makes a handler that sets the flag to a fixed value. isAllowed is copied into it, since it
  // runs after allowBack has returned. While a page shows something on top of itself, the flag is
  // false and BackRequested() turns to that page.
  const auto allowBack = [this](bool isAllowed) {
    return [this, isAllowed] { CanRequestBackAction = isAllowed; };
  };
  if (auto* options = GetSettingsTab<OptionsSettingsTab>()) {
    Listen(options->OnLanguagePopupOpened, allowBack(false));
    Listen(options->OnLanguagePopupClosed, allowBack(true));
  }
  if (auto* privacy = GetSettingsTab<PrivacySettingsTab>()) {
    Listen(privacy->OnEulaOpened, allowBack(false));
    Listen(privacy->OnEulaClosed, allowBack(true));
  }
  Listen(_inviteFriendButton->onClicked, [this] { OnInviteFriendRequested(); });
}

void MapSettingsView::OnEndOpening() {
  TessarinView::OnEndOpening();
  Listen(_backButton->onClicked, &MapSettingsView::RequestBack);
  Listen(_settingsTabPoolingScroll->OnShowSettingsTabWidget, &MapSettingsView::HandleShowSettingsTabWidget);
  Listen(_settingsTabPoolingScroll->OnHideSettingsTabWidget, &MapSettingsView::HandleHideSettingsTabWidget);
  Listen(GetLocalizationProvider()->OnLocalizationChanged, &MapSettingsView::RefreshTabButtons);
  // The show and hide handlers must be in place before this call, or the first buttons would
  // appear without their setup.
  _settingsTabPoolingScroll->FillScroll(GetTabCount());
  GetCurrentTab().object().setActive(true);
}

void MapSettingsView::OnStartClosing() {
  TessarinView::OnStartClosing();
  if (!GetLocalizationProvider()) return;  // A new view is closed once before it has its services.
  try {
    Device::preferences().flush();
  } catch (const IoError& error) {
    // A failed write is only logged, so that the list and the pages are still cleaned up.
    logWarning(std::string("The settings can't be saved now: ") + error.what());
  }
  _settingsTabPoolingScroll->EmptyScroll();
  for (const Ref<SettingsTab>& tab : _settingsTabs) tab->Teardown();
}

// ---- The list of pages

void MapSettingsView::HandleShowSettingsTabWidget(SettingsTabSelectionWidget& widget, int index) {
  // The last argument marks the end of the list: with 4 pages it is true for index 3, as 3 + 1 ==
  // 4.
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
  // GetCurrentTab() reads this index, so the old page is hidden before the change and the new one
  // shown after it. From 0 to 2, page 0 goes off and page 2 on.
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

// ---- The back key

bool MapSettingsView::BackRequested(bool isFTUECurrentlyPlaying) {
  if (AcceptsBackKey(isFTUECurrentlyPlaying)) return RequestBack();
  // The page gets the back key only while the flag is false, and not during the FTUE or while
  // input is blocked.
  if (CanRequestBackAction || isFTUECurrentlyPlaying || IsCurrentlyBlockingInput()) return false;
  return GetCurrentTab().BackRequested();
}

}  // namespace Tessarin
