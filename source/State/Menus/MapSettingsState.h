/*
 * Opens the settings view for one visit and sets up its tabs through separate helpers, which need
 * the view to be there.
 */
#pragma once
#include "State/StateRoles.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class InformationPopupTemplate;
class MapSettingsView;
class SupportSettingsTab;

// The settings screen on the world map, including the player's account.
class MapSettingsState final : public TessarinStateBase, public IBackableState {
 public:
  StateContext GetBackStateData() const override { return {ContextType::MapSettings}; }

 protected:
  void OnEnter() override;
  void OnExit() override;

 private:
  void SetupSupport();
  void SetupPrivacy() const;
  void LogSettingsChanges();
  Task<> LinkProviderAsync(Text providerKey);

  Ref<MapSettingsView> _view;
  // Kept beyond the setup, because LinkProviderAsync() updates its button after the wait.
  Ref<SupportSettingsTab> _supportSettingsTab;
};

}  // namespace Tessarin
