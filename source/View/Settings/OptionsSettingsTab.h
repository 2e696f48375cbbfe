/*
 * Declares a settings page that keeps two references into its list of language rows: the selected
 * row, which changes at once, and the loaded row, which follows when the texts have arrived. They
 * differ while a language loads.
 */
#pragma once
#include "View/Settings/LanguagePopup.h"
#include "View/Settings/SettingsTab.h"

namespace Tessarin {

class SoundAndQualityWidget;

struct OptionsSettingsTabFields {
  Ref<SoundAndQualityWidget> _soundAndQuality;
  Ref<Button> _languageButton;
  Ref<Label> _languageButtonText;
  Ref<LanguagePopup> _languagePopup;
};

// The page for sound, quality and language.
class OptionsSettingsTab final : public SettingsTab, OptionsSettingsTabFields {
 public:
  Event<> OnLanguagePopupOpened, OnLanguagePopupClosed;

  void Setup(Ref<ILocalizationProvider> localizationProvider,
             Ref<VantorGameDefinitionDataController> gameContentController,
             const Services& services) override;
  void Teardown() override;
  bool BackRequested() override;

 protected:
  void validate() override;
  void onDisabled() override;

 private:
  std::vector<Culture> GetLanguages() const;
  // Falls back to the provider's default culture.
  Culture GetSavedCulture() const;
  void AddLanguageWidgets();
  void ShowLanguage(LanguageWidget& widget);
  void OpenLanguagePopup();
  void OnLanguageSelected(LanguageWidget& widget);
  Task<> LoadChosenLanguageAsync();

  // Filled by Setup() only while it is empty, so the rows outlive Teardown() and the references
  // below stay valid.
  std::vector<Ref<LanguageWidget>> _languageWidgets;
  Ref<LanguageWidget> _currentCultureWidget;  // The selected language.
  Ref<LanguageWidget> _loadedCultureWidget;   // The language whose texts are loaded.
  bool _isLanguageLoading = false;
};

}  // namespace Tessarin
