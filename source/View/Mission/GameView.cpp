/*
 * Passes what the mission reports on to the widgets of the fight display. PrepareOpening() hands
 * the sprites and the localization to the widgets that need them, so it has to run before they are
 * updated. Objective lines are copied from one of two templates when the mission asks for them,
 * and the caller gets the new line back to work with it.
 */
#include "View/Mission/GameView.h"

#include "Utilities/Widgets/ProgressBarWidget.h"
#include "View/Mission/DashButton.h"
#include "View/Mission/EncounterWavesWidget.h"
#include "View/Mission/EnduranceBar.h"
#include "View/Mission/ObjectiveDisplayWidget.h"
#include "View/Mission/ObjectiveTimerWidget.h"
#include "View/Mission/ShootButton.h"
#include "View/Mission/SummonButton.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::GameView, Tessarin::TessarinView, Tessarin::GameViewFields>;

namespace Tessarin {

void GameView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  if (_encounterWavesWidget)
    _encounterWavesWidget->Initialize(GetSessionSpritesContainer(), GetLocalizationProvider());
  if (_objectiveTimerWidget) _objectiveTimerWidget->Initialize(GetLocalizationProvider());
  // Unlike the widgets above, the buttons aren't checked for null, so each entry of the list must
  // be set.
  for (const Ref<SummonButton>& button : _summonButtons)
    button->Initialize(GetSessionSpritesContainer(), GetLocalizationProvider());
}

ObjectiveLine& GameView::CreatePrimaryObjective(std::shared_ptr<ObjectiveProgress> progress,
                                                const Text& objectiveKey, const Text& countKey,
                                                const Text& secondaryKey) {
  // The template is the only difference between primary and secondary objectives, and it must be
  // set, because it is dereferenced here.
  return CreateObjective(*_primaryObjectiveTemplate, std::move(progress), objectiveKey, countKey,
                         secondaryKey);
}

ObjectiveLine& GameView::CreateSecondaryObjective(std::shared_ptr<ObjectiveProgress> progress,
                                                  const Text& objectiveKey, const Text& countKey,
                                                  const Text& secondaryKey) {
  return CreateObjective(*_secondaryObjectiveTemplate, std::move(progress), objectiveKey, countKey,
                         secondaryKey);
}

ObjectiveLine& GameView::CreateObjective(const ObjectiveDynamicDisplayWidget& lineTemplate,
                                         std::shared_ptr<ObjectiveProgress> progress,
                                         const Text& objectiveKey, const Text& countKey,
                                         const Text& secondaryKey) {
  // The copy becomes a child of _objectivesParent and is initialized before the caller sees it.
  // The view keeps no reference to it, so later changes go through the returned line.
  ObjectiveDynamicDisplayWidget& line = instantiate(lineTemplate, _objectivesParent.get());
  line.Initialize(std::move(progress), objectiveKey, countKey, secondaryKey, GetLocalizationProvider());
  return line;
}

// The text goes to the label without a lookup, so the caller has to pass it already localized.
void GameView::SetMissionProgressionText(const Text& text) { _missionProgressionText->setText(text); }

void GameView::SetCompanionState(int companionIndex, bool isActive) {
  // The index counts from 0 in the order of _summonButtons. The caller must keep it within the
  // list; a negative one would turn into a huge number in the cast.
  _summonButtons[static_cast<std::size_t>(companionIndex)]->SetCompanionActive(isActive);
}

void GameView::SetAmount(float newValue, int maxAbilityPoints) {
  if (_apProgressBar)
    _apProgressBar->UpdateProgressBarFill(newValue, static_cast<float>(maxAbilityPoints), 0);
  // Rounds down, so that a point is counted only when it is complete: at 2.9 of 5 the label shows
  // 2, while the bar is given 2.9.
  if (_apAmount) _apAmount->setText(GetLocalizationProvider()->GetInt(toInt(std::floor(newValue))));
}

}  // namespace Tessarin
