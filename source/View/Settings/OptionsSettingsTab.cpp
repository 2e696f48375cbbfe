/*
 * Connects the sound widget and the list of languages to the page, and loads the texts of a chosen
 * language. The rows are made once and kept, so their subscriptions don't use Listen(), whose
 * subscriptions end with Teardown. A click marks the row at once and starts a loading loop unless
 * one is running. The loop goes on until the loaded row is the selected one, and saves a language
 * only after its texts have loaded.
 */
#include "View/Settings/OptionsSettingsTab.h"

#include "Core/VantorGameDefinitionDataController.h"
#include "GameData/GameContent.h"
#include "Utilities/Assets/ValidationUtils.h"
#include "Utilities/Texts/LocalizationUtils.h"
#include "View/Settings/SoundAndQualityWidget.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/PlayerPrefCultureSaver.h"

template struct reflect::Class<Tessarin::OptionsSettingsTab, Tessarin::SettingsTab,
                               Tessarin::OptionsSettingsTabFields>;

namespace Tessarin {

using Aldoran::Localization::PlayerPrefCultureSaver;
using Aldoran::Localization::TextSet;

void OptionsSettingsTab::Setup(Ref<ILocalizationProvider> localizationProvider,
                               Ref<VantorGameDefinitionDataController> gameContentController,
                               const Services& services) {
  SettingsTab::Setup(std::move(localizationProvider), std::move(gameContentController), services);
  if (_languageWidgets.empty()) AddLanguageWidgets();
  Listen(_languageButton->onClicked, &OptionsSettingsTab::OpenLanguagePopup);
  Listen(_languagePopup->OnLanguagePopupClosed, [this] { OnLanguagePopupClosed(); });
  _soundAndQuality->Setup();
  Listen(_soundAndQuality->OnSettingsChanged,
         [this](const Text& name, const Text& value) { OnSettingsChanged(name, value); });
}

void OptionsSettingsTab::Teardown() {
  SettingsTab::Teardown();
  _soundAndQuality->Teardown();
}

// ---- Languages

std::vector<Culture> OptionsSettingsTab::GetLanguages() const {
  std::vector<Culture> cultures;
  const GameContent& content = GetGameDataController()->GetGameContent();
  // The game content decides which languages are offered; the provider's supported cultures are
  // used only if it gives none. The result is empty if neither has a language.
  if (const auto* constants = content.GameConstants.find("Default"))
    LocalizationUtils::FillCultureListFromData(constants->availableLanguages, cultures);
  if (cultures.empty())
    if (const auto settings = GetLocalizationProvider()->GetSettings()) {
      const auto supported = settings->GetCultureSettings()->GetSupportedCultures();
      cultures.assign(supported.begin(), supported.end());
    }
  return cultures;
}

Culture OptionsSettingsTab::GetSavedCulture() const {
  const Culture saved = PlayerPrefCultureSaver().GetSavedCulture();
  // A saved culture without info counts as none.
  return saved.GetInfo() ? saved : GetLocalizationProvider()->GetDefaultCulture();
}

void OptionsSettingsTab::AddLanguageWidgets() {
  const Culture current = GetSavedCulture();
  for (const Culture& culture : GetLanguages()) {
    LanguageWidget& widget = instantiate(*_languagePopup->GetLanguageWidgetTemplate(),
                                         &_languagePopup->GetLanguageWidgetParentTransform()->object());
    widget.object().setActive(true);
    widget.Initialize(culture, /*isSelected=*/false);
    widget.OnLanguageSelected.add(this, &OptionsSettingsTab::OnLanguageSelected);
    _languageWidgets.emplace_back(&widget);
    // The row of the saved or default language is taken as already loaded, so choosing it again
    // loads nothing. If no row matches, both references stay null.
    if (culture.GetName() != current.GetName()) continue;
    _loadedCultureWidget = &widget;
    ShowLanguage(widget);
  }
}

void OptionsSettingsTab::ShowLanguage(LanguageWidget& widget) {
  if (_currentCultureWidget) _currentCultureWidget->Deselect();
  _currentCultureWidget = &widget;
  widget.Select();
  _languageButtonText->setText(widget.GetCulture().GetNiceName());
}

void OptionsSettingsTab::OnLanguageSelected(LanguageWidget& widget) {
  ShowLanguage(widget);
  // A running loop sees the new selection by itself; a second one would load side by side with it.
  if (!_isLanguageLoading) forget(LoadChosenLanguageAsync());
}

// The player may choose another language while the texts are loading. A language without texts in this build
// is not saved, as the next start would not find them either.
Task<> OptionsSettingsTab::LoadChosenLanguageAsync() {
  _isLanguageLoading = true;
  // Resets the flag on each way out, also by an exception; if it stayed true, no later choice
  // would be loaded.
  const OnExit done{[this] { _isLanguageLoading = false; }};
  while (_currentCultureWidget != _loadedCultureWidget) {
    // Kept in a local, as the selection can change during the wait. If C is chosen while B loads,
    // B is still saved when it arrives, and the next round loads C.
    const Ref<LanguageWidget> chosen = _currentCultureWidget;
    const bool isLoaded =
        co_await GetLocalizationProvider()->LoadCulture(chosen->GetCulture(), TextSet::Complete);
    if (isLoaded) {
      _loadedCultureWidget = chosen;
      PlayerPrefCultureSaver().Save(chosen->GetCulture());
      OnSettingsChanged("User Language", chosen->GetCulture().GetInfo()->englishName);
    } else if (_currentCultureWidget == chosen) {
      // The failed row is still selected here. Going back to the loaded row makes both references
      // equal and ends the loop; without a loaded row, the same load would repeat forever.
      if (!_loadedCultureWidget) break;
      ShowLanguage(*_loadedCultureWidget);
    }
  }
}

// ---- The list of languages

void OptionsSettingsTab::OpenLanguagePopup() {
  // The event comes first, so listeners can react before the list appears.
  OnLanguagePopupOpened();
  _languagePopup->Show();
}

bool OptionsSettingsTab::BackRequested() {
  if (!_languagePopup->activeAndEnabled()) return false;
  _languagePopup->BackRequested();
  return true;
}

void OptionsSettingsTab::validate() {
  using namespace ValidationUtils;
  if (!ValidateObjectFields(MarkedField{_soundAndQuality, {FieldMarker::NotNull}},
                            MarkedField{_languageButton, {FieldMarker::NotNull}},
                            MarkedField{_languageButtonText, {FieldMarker::NotNull}}))
    logError("The page \"" + object().name() + "\" lacks a part", this);
}

void OptionsSettingsTab::onDisabled() {
  // A page that gets hidden closes its list, so the list isn't open when the page returns.
  if (_languagePopup && _languagePopup->object().activeSelf()) _languagePopup->BackRequested();
}

}  // namespace Tessarin
