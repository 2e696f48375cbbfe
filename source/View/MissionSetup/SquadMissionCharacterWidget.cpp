/*
 * Shows one creature that a squad mission requires and explains why the player's own one can or
 * can't go. Initialize copies the requirement, the creature's state and the services, draws the
 * fixed parts, and then lets UpdateState choose the overlays, which can be called again alone when
 * the mission starts or ends. A tap builds its tooltip from the same copies, so nothing here
 * follows later changes in the player's data until Initialize runs again. After Clear the
 * requirement is empty, and UpdateState, GetObstacle and ShowTooltip do nothing.
 */
#include "View/MissionSetup/SquadMissionCharacterWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "GameData/GameContent.h"
#include "GameData/GameDefinitions.h"
#include "Utilities/Looks/RarityMaterials.h"
#include "Utilities/Time/UITimer.h"
#include "View/Widgets/IntValueWidget.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Picture.h"
#include "engine/text/Parse.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::SquadMissionCharacterWidget, engine::Component,
                               Tessarin::SquadMissionCharacterWidgetFields>;

namespace Tessarin {

// Compared with Requirement::type. These two have a number on the card; a requirement of another
// type shows up only in the texts about a failed one.
static constexpr std::string_view kLevelRequirement = "DinoMinLevel", kRankRequirement = "DinoMinRank";

void SquadMissionCharacterWidget::onCreated() {
  _backgroundButton->onClicked.add(this, &SquadMissionCharacterWidget::ShowTooltip);
}

void SquadMissionCharacterWidget::Initialize(const DinoRequirement& requirement,
                                             const SquadCharacterState& state, bool isInProgress,
                                             const SquadMissionServices& services) {
  // The copies come first, because the drawing methods below read the members and not the
  // arguments.
  _requirement = requirement;
  _dinoState = state;
  _services = services;
  ShowLook(services.GameDefinitions->GetGameContent().Characters.at(requirement.characterId));
  ShowRequiredNumber(_levelWidget, kLevelRequirement);
  ShowRequiredNumber(_rankWidget, kRankRequirement);
  // Removes the highlight of the creature shown before, so Highlight has to be called after
  // Initialize.
  _highlightContainer->setActive(false);
  UpdateState(isInProgress);
}

void SquadMissionCharacterWidget::ShowLook(const DataModels::Character& definition) const {
  const CharacterTemplate* look = _services.Characters->GetTemplateById(definition.id);
  // A creature without a template clears the picture, so the previous creature's icon doesn't
  // remain.
  _characterImage->setSprite(look ? _services.Sprites->GetSprite(look->IconSpriteName) : nullptr);
  _rarityBackgroundImage->setSprite(
      _services.Sprites->GetSprite(format("UI_CharacterSelection_RarityFrame_{0}", definition.rarity)));
  const Ref<Material>* material = _rarityMaterials->TryGetMaterial(definition.rarity);
  // A rarity without a material hides the effect instead of leaving the last material visible.
  _rarityVfxImage->object().setActive(material != nullptr);
  if (material) _rarityVfxImage->setMaterial(*material);
}

const Requirement* SquadMissionCharacterWidget::FindRequirement(std::string_view type) const {
  const auto found = std::ranges::find_if(_requirement->requirements,
                                          [type](const Requirement& each) { return each.type == type; });
  // A requirement without values counts as absent, so callers may read values[0] of any result
  // that isn't null. The pointer leads into _requirement and ends with it.
  return found == _requirement->requirements.end() || found->values.empty() ? nullptr : &*found;
}

void SquadMissionCharacterWidget::ShowRequiredNumber(const Ref<IntValueWidget>& widget,
                                                     std::string_view requirementType) const {
  widget->Initialize(_services.Localization);
  // Without such a requirement the number is left as it was, since UpdateState hides the widget. A
  // value of "2" shows 2, and one that can't be parsed shows 0.
  if (const Requirement* requirement = FindRequirement(requirementType))
    widget->SetValue(parseInt(requirement->values[0]).value_or(0));
}

void SquadMissionCharacterWidget::UpdateState(bool isMissionInProgress) {
  if (!_requirement) return;
  _isMissionInProgress = isMissionInProgress;
  // Hides these parts whenever the mission runs, whatever their own condition says. A playable
  // creature on a running mission thus shows the progress overlay and neither of the other two.
  const auto showAtRest = [isMissionInProgress](SceneObject& object, bool isShown) {
    object.setActive(isShown && !isMissionInProgress);
  };
  _inProgressOverlay->setActive(isMissionInProgress);
  showAtRest(*_playableOverlay, _dinoState.IsPlayable);
  showAtRest(*_unplayableOverlay, !_dinoState.IsPlayable);
  showAtRest(_levelWidget->object(), FindRequirement(kLevelRequirement) != nullptr);
  showAtRest(_rankWidget->object(), FindRequirement(kRankRequirement) != nullptr);
  showAtRest(*_characterLockedLabel, !_dinoState.UnlockedCharacterState);
  // Cleared first in every case, because the branch below starts the timer only for a creature
  // that is busy while this mission isn't running. Otherwise an old countdown would go on.
  _characterBusyTimer->ClearTimer();
  if (!isMissionInProgress && _dinoState.ActionAssignedToCharacter)
    _characterBusyTimer->Initialize(
        static_cast<std::int64_t>(_dinoState.ActionAssignedToCharacter->computedEndDate),
        _services.Localization, _services.Time, {}, LocalizationUtils::kTwoUnits);
}

// ---- Why a creature can't go

const Requirement* SquadMissionCharacterWidget::FindFailedRequirement() const {
  const List<bool>& evaluations = _dinoState.RequirementEvaluations;
  const auto failed = std::ranges::find(evaluations, false);
  // The position of the first false is used as an index into the requirements, so both lists must
  // have the same order. Evaluations of {true, false} give requirements[1].
  return failed == evaluations.end() ? nullptr : &_requirement->requirements[failed - evaluations.begin()];
}

std::string SquadMissionCharacterWidget::GetObstacle() const {
  if (!_requirement || _dinoState.IsPlayable) return "";
  const ILocalizationProvider& texts = *_services.Localization;
  const std::string name = texts.GetText(format("{0}_name", _requirement->characterId));
  // The order sets which reason is named when several apply: a locked creature comes before one
  // that is away, and both come before a failed requirement.
  if (!_dinoState.UnlockedCharacterState) return texts.GetText("squadMission_locked", {name});
  if (_dinoState.ActionAssignedToCharacter) return texts.GetText("squadMission_away", {name});
  const Requirement* failed = FindFailedRequirement();
  if (!failed || failed->values.empty()) return "";
  // The requirement's type is part of the text key. A failed DinoMinLevel with the value "2" uses
  // "squadMission_needs_DinoMinLevel" and passes the creature's name and "2".
  return texts.GetText(format("squadMission_needs_{0}", failed->type), {name, failed->values[0]});
}

SquadMissionCharacterWidget::Explanation SquadMissionCharacterWidget::Explain() const {
  const ILocalizationProvider& texts = *_services.Localization;
  // Tested before IsPlayable, so a running mission gets its own text whatever the stored state
  // says.
  if (_isMissionInProgress) return {texts.GetText("squad_dino_inProgress_desc")};
  if (_dinoState.IsPlayable) return {texts.GetText("squad_dino_ready_desc")};
  if (!_dinoState.UnlockedCharacterState)
    return {texts.GetText("squad_dino_locked_desc"), /*LeadsToRoster=*/true};
  if (_dinoState.ActionAssignedToCharacter) return {texts.GetText("squad_dino_busy_desc")};

  const Requirement* failed = FindFailedRequirement();
  // With no failed evaluation to name, the description stays empty but the button to the roster is
  // still offered.
  if (!failed) return {"", /*LeadsToRoster=*/true};
  const std::string name = texts.GetText(format("requirement_{0}_desc", failed->type));
  const Text value = failed->values.empty() ? Text("") : failed->values[0];
  return {texts.GetText("squad_dino_failedReq_desc", {name, value}), /*LeadsToRoster=*/true};
}

void SquadMissionCharacterWidget::ShowTooltip() {
  if (!_requirement) return;
  // Copied, because the button's action keeps the id: it still passes the creature the tooltip was
  // opened for if the widget shows another one by then.
  const Text id = _requirement->characterId;
  const auto& definition = _services.GameDefinitions->GetGameContent().Characters.at(id);
  const auto& [text, leadsToRoster] = Explain();
  _services.Tooltips->ShowTooltip(
      &transform(), {.Description = text,
                     .Title = _services.Localization->GetText(format("{0}_name", id)),
                     .IconSprite = _services.Sprites->GetSprite(format("UI_Icon_{0}", definition.master)),
                     .ButtonIconSprite = _tooltipButtonSprite,
                     .UseButton = leadsToRoster,
                     .ButtonAction = [self = Ref(this), id] {
                       // The tooltip can still be open when the widget is gone, so the reference
                       // is tested before use.
                       if (self) self->OnDinoRosterRequested(id);
                     }});
}

}  // namespace Tessarin
