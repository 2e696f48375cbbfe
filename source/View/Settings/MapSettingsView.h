#pragma once
#include "View/Settings/SettingsTab.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace engine {
class Button;
}

namespace Tessarin {

class SettingsTabPoolingScrollHandler;
class SettingsTabSelectionWidget;

struct MapSettingsViewFields {
  List<Ref<SettingsTab>> _settingsTabs;  // In the order of their buttons.
  Ref<Button> _backButton;
  Ref<SettingsTabPoolingScrollHandler> _settingsTabPoolingScroll;
  Ref<Button> _inviteFriendButton;
};

// The settings on the world map: a list of pages, and the selected page. Its owner gets the pages from it and
// handles their events.
class MapSettingsView final : public TessarinView,
                              public ILocalizedView,
                              public ISessionSpriteView,
                              public IGameContentView,
                              MapSettingsViewFields {
 public:
  using Parameters = SettingsTab::Services;

  Event<> OnInviteFriendRequested;

  template <std::derived_from<SettingsTab> T>
  T* GetSettingsTab() const {  // Returns the first page of this class, or null.
    for (const Ref<SettingsTab>& tab : _settingsTabs)
      if (auto* found = dynamic_cast<T*>(tab.get())) return found;
    return nullptr;
  }

  // These texts are shown on the support page. An empty text is left out.
  void SetDevelopmentBuildText(const Text& text) const;
  void SetVantorUserIdText(const Text& text) const;
  void SetVantorVersionText(const Text& text) const;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnEndOpening() override;
  void OnStartClosing() override;

 private:
  int GetTabCount() const { return static_cast<int>(_settingsTabs.size()); }
  SettingsTab& GetCurrentTab() const { return *_settingsTabs[static_cast<std::size_t>(_currentTabIndex)]; }
  void HandleShowSettingsTabWidget(SettingsTabSelectionWidget& widget, int index);
  void HandleHideSettingsTabWidget(SettingsTabSelectionWidget& widget, int index);
  void HandleTabChanged(int index);
  void RefreshTabButtons();

  int _currentTabIndex = 0;  // Kept until the next opening.
};

}  // namespace Tessarin
