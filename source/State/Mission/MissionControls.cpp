/*
 * Connects the GameView's buttons, bars and wave display to the hero, the companions and the
 * encounters. The constructor creates two owners for the subscriptions and then binds one widget
 * after the other. Displays of changing values follow one pattern: subscribe to the change, then
 * call the same function once by hand, so that the widget doesn't stay empty until the first
 * change. Subscriptions that follow the companions hang on _companionBindings and can be dropped
 * earlier than the rest. The shoot, dash, endurance and wave widgets may be missing and are then
 * skipped.
 */
#include "State/Mission/MissionControls.h"

#include "Core/ActionModeGameConstants.h"
#include "Core/Analytics/GameEvents.h"
#include "Core/AssetLoader/DatabaseController.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Templates/Databases.h"
#include "Game/AI/Behaviours/MeleeingBehaviour.h"
#include "Game/AI/Behaviours/MovementBehaviour.h"
#include "Game/AI/Behaviours/ShootingBehaviour.h"
#include "Game/Characters/Companion.h"
#include "Game/Characters/Hero.h"
#include "Game/Missions/CharactersController.h"
#include "Game/Missions/Objectives/ObjectivesController.h"
#include "Game/Missions/Room/RoomCollections.h"
#include "Game/Presentation/VFXUtils.h"
#include "Game/Presentation/Widgets/TargetWidgets.h"
#include "State/Mission/MissionAnalytics.h"
#include "State/Mission/MissionBossFight.h"
#include "State/Mission/MissionHelper.h"
#include "Utilities/Time/Timer.h"
#include "View/Mission/DashButton.h"
#include "View/Mission/EncounterWavesWidget.h"
#include "View/Mission/EnduranceBar.h"
#include "View/Mission/GameView.h"
#include "View/Mission/ObjectiveTimerWidget.h"
#include "View/Mission/ShootButton.h"
#include "View/Mission/SummonButton.h"

namespace Tessarin {

// Needs a GameView that is already shown and a hero that already exists. Both are taken once here
// and used without a check afterwards.
MissionControls::MissionControls(MissionHelper& mission)
    : _mission(mission),
      _view(*Ref(mission.GetServices().sessionUI->FindView<GameView>())),
      _hero(mission.GetCharactersController()->GetHero()) {
  // Both owners must exist before BindUIEvents, which dereferences them for the subscriptions.
  _bindings.emplace();
  _companionBindings.emplace();
  BindUIEvents();
}

void MissionControls::BindUIEvents() {
  BindShootButton();
  BindDashButton();
  BindEnduranceBar();
  BindWavesWidget();
  BindSummonButtons();
  BindAbilityPoints();
  if (const Ref<BossFightController>& bossFight = _mission.GetBossFight().GetController())
    bossFight->SetSummonsEnabled(false);
  if (ObjectiveTimerWidget* timer = _view.GetObjectiveTimerWidget().get())
    _mission.GetObjectivesController().OnMainObjectiveTimerStarted.add(
        &*_bindings, [timer = Ref(timer)](Timer& started) { timer->SetTimer(&started); });
}

// Destroying the owners ends their subscriptions, the clicks of the summon buttons included. The
// Bind methods can't be used after this, because the optionals they dereference are empty.
void MissionControls::UnbindUIEvents(bool clearSummonButtons) {
  _bindings.reset();
  _companionBindings.reset();
  // Callers that want to keep the look of the buttons pass false and merely cut the connection.
  if (!clearSummonButtons) return;
  for (const Ref<SummonButton>& button : _view.GetSummonButtons()) button->Clear();
}

// Ability points and despawns no longer reach the summon buttons after this. Their clicks still
// do, because OnClick hangs on _bindings.
void MissionControls::StopFollowingCompanions() { _companionBindings.reset(); }

// ---- The hero

void MissionControls::BindShootButton() {
  const Ref<ShootButton>& button = _view.GetShootButton();
  if (!button) return;
  // Shooting and meleeing are checked separately: a hero with both reacts with both to the same
  // press, and a hero with neither leaves the button without effect. The lambdas hold their own
  // reference to the behaviour.
  if (const Ref<ShootingBehaviour>& shooting = _hero->GetShootingBehaviour()) {
    button->OnPressed.add(&*_bindings, [shooting] { shooting->PressShooting(); });
    button->OnCancelled.add(&*_bindings, [shooting] { shooting->CancelShooting(); });
    button->OnReleased.add(&*_bindings, [shooting] { shooting->ReleaseShooting(); });
  }
  if (const Ref<MeleeingBehaviour>& meleeing = _hero->GetMeleeingBehaviour()) {
    button->OnPressed.add(&*_bindings, [meleeing] { meleeing->EnableMeleeing(); });
    // Meleeing knows no difference between cancelling and releasing, while shooting treats them as
    // two separate calls.
    button->OnCancelled.add(&*_bindings, [meleeing] { meleeing->DisableMeleeing(); });
    button->OnReleased.add(&*_bindings, [meleeing] { meleeing->DisableMeleeing(); });
  }
}

void MissionControls::BindDashButton() {
  const Ref<DashButton>& button = _view.GetDashButton();
  if (!button) return;
  const Ref<MovementBehaviour>& movement = _hero->GetMovementBehaviour();
  // The button decides whether a touch is a dash or a sprint. Here its events are just passed on
  // to the movement.
  button->OnDashButtonEventSent.add(&*_bindings, [movement](DashButton::DashButtonEvent event) {
    switch (event) {
      case DashButton::DashButtonEvent::StartDash: return movement->StartDash();
      case DashButton::DashButtonEvent::StartSprint: return movement->StartSprinting();
      case DashButton::DashButtonEvent::StopSprint: return movement->StopSprinting();
    }
  });
  const auto show = [button](const MovementStateData& state) { button->UpdateMovementStateData(state); };
  movement->GetStateData().OnChanged.add(&*_bindings, show);
  show(movement->GetStateData());
}

// The bar is at the hero's feet.
void MissionControls::BindEnduranceBar() {
  const Ref<EnduranceBar>& bar = _view.GetEnduranceBar();
  if (!bar) return;
  ActionModeCharacterData& data = *_hero->GetCharacterData();
  MovementStateData& movement = _hero->GetMovementBehaviour()->GetStateData();
  // The two arguments of the event are ignored and the values are read from the data. That is why
  // the first call below can pass zeros. The data is captured by reference, so it has to live as
  // long as the binding.
  const auto showEndurance = [bar, &data](float, float) {
    bar->UpdateEndurance(data.GetEndurance(), data.GetMaxEndurance());
  };
  const auto showState = [bar](const MovementStateData& state) {
    bar->UpdateEnduranceState(state.GetEnduranceState());
  };
  data.OnEnduranceChanged.add(&*_bindings, showEndurance);
  movement.OnChanged.add(&*_bindings, showState);
  showEndurance(0, 0);
  showState(movement);

  if (const Ref<UnderfootWidget>& ring = _hero->GetTargetWidgets().OwnUnderfootWidget) {
    // Keep::Local takes the bar's local offset from its old parent along, so the transform is
    // reset afterwards to put it at the origin of the ring. Without a ring the bar stays where the
    // view has it.
    bar->object().setParent(&ring->object(), Keep::Local);
    VFXUtils::ResetTransform(bar->transform());
  }
}

void MissionControls::BindAbilityPoints() {
  const int maximum = ActionModeGameConstants::GetMaxAbilityPoints();
  // The bar is optional, but the amount below is shown in either case. Its range runs from 0 to
  // the maximum number of ability points.
  if (const Ref<ProgressBarWidget>& bar = _view.GetApProgressBar()) {
    bar->Setup(_view.GetApBarUpdateTime(), /*isLooping=*/false);
    bar->Initialize(0, static_cast<float>(maximum));
  }
  const auto show = [this, maximum](float points) { _view.SetAmount(points, maximum); };
  ActionModeCharacterData& data = *_hero->GetCharacterData();
  data.OnAPChanged.add(&*_bindings, show);
  show(data.GetCurrentAbilityPoints());
}

// ---- The enemies

void MissionControls::BindWavesWidget() {
  const Ref<EncounterWavesWidget>& widget = _view.GetEncounterWavesWidget();
  if (!widget) return;
  widget->SetFactionSprite(_mission.GetMissionController().GetMissionFaction());
  const EncounterMonitor* monitor = _mission.GetRoom().EncounterMonitors.GetEncounterMonitor();
  // Without a monitor there are no encounters to follow. The faction sprite has been set by then.
  if (!monitor) return;
  for (const Ref<Encounter>& encounter : monitor->GetEncounters()) {
    // The results count waves only where holding out is the objective. Elsewhere a defeat would look like a success.
    const bool isObjective = std::ranges::any_of(
        _mission.GetObjectivesController().GetCurrentObjectives(),
        [&](const auto& objective) { return objective->GetEncounter() == encounter.get(); });
    // Whether the encounter is an objective is decided once, at binding, so the objectives must be
    // known before this object is created. The data remembered here goes into the results view
    // and, as reachedWave, into the report.
    encounter->OnMultiWavesEncounterUpdated.add(
        &*_bindings, [this, widget, isObjective](const MultiWavesEncounterData& waves) {
          widget->UpdateWidget(waves);
          if (isObjective) _mission.LastMultiWavesEncounterData = waves;
        });
  }
}

// ---- The companions

void MissionControls::BindSummonButtons() {
  const std::vector<Ref<Companion>>& companions =
      _mission.GetCharactersController()->GetCompanionsController().GetCompanions();
  const List<Ref<SummonButton>>& buttons = _view.GetSummonButtons();
  // Buttons and companions are paired by position. With three buttons and two companions the third
  // button is hidden; a companion beyond the last button would get none.
  for (std::size_t i = 0; i < buttons.size(); ++i) {
    const bool isUsed = i < companions.size();
    buttons[i]->object().setActive(isUsed);
    if (isUsed) BindSummonButton(*buttons[i], *companions[i]);
  }
}

void MissionControls::BindSummonButton(SummonButton& button, Companion& companion) {
  const CharacterDatabase& database =
      *_mission.GetServices().databaseController->GetDatabases()->CharacterDatabase;
  // The cast gives null for an unknown id and for a template that isn't a companion's. Cost and
  // look are then not set, but the button is still bound below.
  if (const auto* look = dynamic_cast<const CompanionTemplate*>(
          database.GetTemplateById(companion.GetCharacterData()->CharacterId)))
    button.SetCompanion(companion.GetCompanionData().Cost, *look);

  ActionModeCharacterData& heroData = *_hero->GetCharacterData();
  const auto showPoints = [button = Ref(&button)](float points) { button->HandleAPChanged(points); };
  // Belongs to the companion bindings, so StopFollowingCompanions freezes the state that the
  // button shows.
  heroData.OnAPChanged.add(&*_companionBindings, showPoints);
  showPoints(heroData.GetCurrentAbilityPoints());

  // The index is captured instead of the companion. SpawnCompanionAtIndex uses it to look into the
  // list of companions, so it has to match the position there.
  const int index = companion.GetSummonIndex();
  button.OnClick.add(&*_bindings, [this, index] { SpawnCompanionAtIndex(index); });
  companion.OnDespawned.add(&*_companionBindings,
                            [this, index](AICharacter&) { _view.SetCompanionState(index, false); });
}

void MissionControls::SpawnCompanionAtIndex(int index) {
  CompanionsController& companions = _mission.GetCharactersController()->GetCompanionsController();
  // A refused spawn ends here, so neither the button, the statistics nor the analytics record a
  // summon that didn't happen.
  if (!companions.Spawn(index)) return;
  const Text& id = companions.GetCompanions()[index]->GetCharacterData()->CharacterId;
  _view.SetCompanionState(index, true);
  _mission.GetMissionStatsController().AddCompanionSummoned(id);
  _mission.GetAnalytics().SendHeroAction(GameplayActionEvent::GameplayActions::AbilityUsed, id);
}

}  // namespace Tessarin
