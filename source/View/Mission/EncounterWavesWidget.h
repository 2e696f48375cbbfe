#pragma once
#include "Data/Missions/MultiWavesEncounterData.h"
#include "GameData/FactionTag.h"
#include "framework/Names.h"

namespace engine {
class CanvasGroup;
class Label;
class Picture;
class Rectangle;
}  // namespace engine

namespace Tessarin {

class ProgressBarWidget;
class SpritesContainer;

// Any member may be null. Widths are in units of the canvas.
struct EncounterWavesWidgetFields {
  Ref<SceneObject> _wavesPanel;
  Ref<Label> _wavesDisplayText;
  Text _wavesDisplayLocalizedKey = "waves_display";
  Ref<ProgressBarWidget> _wavesProgressBarWidget;
  Ref<Picture> _wavesProgressBarMask;  // Its image is repeated for each wave.
  Ref<Rectangle> _wavesPanelRectangle, _wavesProgressBarRectangle;
  float _minimumWidgetWidth = 252;
  float _maximumWidgetWidth = 980;
  float _baseWidgetWidth = 200;
  float _addedWidthPerWave = 26;
  Ref<Picture> _factionImage;
  Text _factionSpritePrefix = "UI_Waves_Faction_";
  Ref<SceneObject> _eventDisplay;   // A banner that announces a wave.
  Ref<CanvasGroup> _hiddenByEvent;  // What lies under the banner.
  Ref<Label> _eventDisplayText;
  Text _newWaveDisplayLocalizedKey = "new_wave";
  Text _encounterCompletedLocalizedKey = "encounter_completed";
  float _eventDisplayDuration = 4;  // Seconds of game time.
};

// Shows the number of the current wave, and how many waves the encounter has.
class EncounterWavesWidget final : public Component, EncounterWavesWidgetFields {
 public:
  void Initialize(Ref<const SpritesContainer> spritesContainer,
                  Ref<const ILocalizationProvider> localizationProvider);
  void SetFactionSprite(FactionTag factionTag);
  void UpdateWidget(const MultiWavesEncounterData& data) { UpdateWidget(data, false); }
  void UpdateWidget(const MultiWavesEncounterData& data, bool shouldShowIfCompleted);

 protected:
  void onEnabled() override;

 private:
  void FitTo(int totalWaves) const;
  void ShowProgress(const MultiWavesEncounterData& data) const;
  void Announce(const MultiWavesEncounterData& data);
  Steps ShowEvent(std::string text);
  void ShowBanner(bool isShown) const;

  Ref<const SpritesContainer> _spritesContainer;
  Ref<const ILocalizationProvider> _localizationProvider;
  std::optional<MultiWavesEncounterData> _oldMultiWavesEncounter;  // The data that was announced last.
  std::shared_ptr<Routine> _eventDisplayRoutine;
};

}  // namespace Tessarin
