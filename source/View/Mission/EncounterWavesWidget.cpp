/*
 * Shows how far an encounter has got through its waves, with a text, a two-part bar and a panel
 * that grows with the number of waves. Initialize() has to come first, since updates without a
 * localization provider are ignored. An accepted update sets the sizes, the text and the bar, and
 * may then start a routine that shows a banner for a while. The data announced last is kept, so
 * that a repeated report doesn't start the banner again.
 */
#include "View/Mission/EncounterWavesWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Widgets/ShowOrHide.h"
#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/canvas/Rectangle.h"
#include "engine/scene/SceneObject.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EncounterWavesWidget, engine::Component,
                               Tessarin::EncounterWavesWidgetFields>;

namespace Tessarin {
namespace {

void SetWidth(const Ref<Rectangle>& rectangle, float width) {
  if (rectangle) rectangle->setSize({width, rectangle->size().y});
}

}  // namespace

void EncounterWavesWidget::onEnabled() {
  if (_wavesPanel) _wavesPanel->setActive(false);
  if (_eventDisplay) ShowBanner(false);
  if (_wavesProgressBarWidget) _wavesProgressBarWidget->Setup(/*smoothingTime=*/0, /*isLooping=*/true);
}

void EncounterWavesWidget::Initialize(Ref<const SpritesContainer> spritesContainer,
                                      Ref<const ILocalizationProvider> localizationProvider) {
  _spritesContainer = std::move(spritesContainer);
  _localizationProvider = std::move(localizationProvider);
}

void EncounterWavesWidget::SetFactionSprite(FactionTag factionTag) {
  // A call before Initialize() has no effect and isn't made up for later.
  if (!_factionImage || !_spritesContainer) return;
  const Ref<Sprite> sprite = _spritesContainer->GetSprite(format("{0}{1}", _factionSpritePrefix, factionTag));
  ShowOrHide(*_factionImage, sprite);
}

// A fight that the hero hasn't met yet must not hide the waves of the one under way.
void EncounterWavesWidget::UpdateWidget(const MultiWavesEncounterData& data, bool shouldShowIfCompleted) {
  if (!_localizationProvider || data.Status == EncounterStatus::Initialized) return;
  FitTo(data.TotalWaves);
  if (_wavesPanel) _wavesPanel->setActive(data.Status == EncounterStatus::Started || shouldShowIfCompleted);
  if (_wavesDisplayText)
    _wavesDisplayText->setText(
        _localizationProvider->GetText(_wavesDisplayLocalizedKey, {data.CurrentWave, data.TotalWaves}));
  ShowProgress(data);
  if (!shouldShowIfCompleted) Announce(data);
}

// Announces a wave at its first fight, and the end of the last wave. The encounters of a room report in any order.
void EncounterWavesWidget::Announce(const MultiWavesEncounterData& data) {
  const auto& last = _oldMultiWavesEncounter;
  const bool isOver = data.Status == EncounterStatus::Completed;
  // Only the status and the wave number are compared, so a change in the total alone isn't
  // announced.
  const bool isKnown = last && last->Status == data.Status && last->CurrentWave == data.CurrentWave;
  if (isKnown) return;
  _oldMultiWavesEncounter = data;
  if (!_eventDisplay || !_eventDisplayText) return;
  // The routine of an earlier banner may still be waiting, and its end would hide the new banner
  // too soon.
  stopRoutine(_eventDisplayRoutine);
  _eventDisplayRoutine = startRoutine(
      ShowEvent(isOver ? _localizationProvider->GetText(_encounterCompletedLocalizedKey)
                       : _localizationProvider->GetText(_newWaveDisplayLocalizedKey, {data.CurrentWave})));
}

// With the default widths, 5 waves add 130, so the panel is 330 wide and the bar 130. One wave
// would give a panel of 226, which is raised to 252. From 30 waves on, the panel stays at 980 and
// the bar at 780. The minimum must not exceed the maximum, as std::clamp requires.
void EncounterWavesWidget::FitTo(int totalWaves) const {
  const float addedWidth = _addedWidthPerWave * static_cast<float>(totalWaves);
  if (_wavesProgressBarMask) _wavesProgressBarMask->setTiles(totalWaves);
  SetWidth(_wavesPanelRectangle,
           std::clamp(_baseWidgetWidth + addedWidth, _minimumWidgetWidth, _maximumWidgetWidth));
  SetWidth(_wavesProgressBarRectangle, std::min(addedWidth, _maximumWidgetWidth - _baseWidgetWidth));
}

// The solid bar shows the completed waves, the other one also the current wave.
void EncounterWavesWidget::ShowProgress(const MultiWavesEncounterData& data) const {
  if (!_wavesProgressBarWidget) return;
  const auto current = static_cast<float>(data.CurrentWave), total = static_cast<float>(data.TotalWaves);
  const bool isCompleted = data.Status == EncounterStatus::Completed;
  // In wave 5 of 5, the solid bar stands at 4 and the other at 5. When the status changes to
  // completed, both stand at 5.
  _wavesProgressBarWidget->UpdateProgressBarFill(isCompleted ? current : current - 1, total, 0);
  _wavesProgressBarWidget->UpdateSmoothedProgressBarFill(current, total);
}

// Takes the text by value, since the routine goes on after the call that starts it has returned.
Steps EncounterWavesWidget::ShowEvent(std::string text) {
  ShowBanner(true);
  _eventDisplayText->setText(text);
  co_yield seconds(_eventDisplayDuration);
  ShowBanner(false);
}

// The caller must have checked that _eventDisplay isn't null.
void EncounterWavesWidget::ShowBanner(bool isShown) const {
  _eventDisplay->setActive(isShown);
  if (_hiddenByEvent) _hiddenByEvent->alpha = isShown ? 0.f : 1.f;
}

}  // namespace Tessarin
