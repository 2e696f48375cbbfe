/*
 * Fills a banner with a mission's title, pictures and main objective, and marks its kind.
 * Initialize stores the mission first, because ShowKind reads the type from it, and hands the
 * title and the images to the loadable banner last. The objective can also be replaced later on
 * its own through SetObjectiveText.
 */
#include "View/Mission/MissionObjectiveBannerWidget.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Data/Tags/ObjectiveTemplate.h"
#include "GameData/Chapters.h"
#include "View/Mission/ObjectiveDisplayWidget.h"
#include "View/WorldMap/LoadableBannerWidget.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::MissionObjectiveBannerWidget, engine::Component,
                               Tessarin::MissionObjectiveBannerWidgetFields>;

namespace Tessarin {

void MissionObjectiveBannerWidget::Initialize(const Setup& setup) {
  _mission = setup.Mission;
  ShowKind(setup);
  const ILocalizationProvider& texts = *setup.LocalizationProvider;
  SetObjectiveText(setup.MainObjectiveTemplate, setup.MainObjectiveDetailString, texts);
  // The title's key is built from the identifier: a mission "m1" uses "m1_title". Both counts go
  // along as arguments for that text.
  _loadableBannerWidget->Initialize(
      texts.GetText(format("{0}_title", _mission->identifier),
                    {setup.MissionCountNumerator, setup.MissionCountDenominator}),
      _mission->backgroundImage, _mission->foregroundImage, _mission->emphasizeImage,
      setup.MissionBannerSpriteController);
}

void MissionObjectiveBannerWidget::ShowKind(const Setup& setup) {
  // The event flag wins over the type: an event mission of type "Daily" is shown as an event only.
  // Exactly one of the three kinds is therefore active.
  const bool isEvent = setup.IsEventMission, isDaily = !isEvent && _mission->type == "Daily";
  _dailyTitleBackgroundImage->object().setActive(isDaily);
  _dailyIconImage->object().setActive(isDaily);
  _eventTitleBackgroundImage->object().setActive(isEvent);
  _eventIconImage->object().setActive(isEvent);
  const bool isStandard = !isDaily && !isEvent;
  _difficultyIconImage->object().setActive(isStandard);
  // The sprite's name contains the difficulty, so "Hard" gives "UI_Icon_Hard". Event and daily
  // missions skip the lookup and need neither a difficulty nor the sprites container.
  if (isStandard)
    _difficultyIconImage->setSprite(
        setup.SessionSpritesContainer->GetSprite(format("UI_Icon_{0}", setup.Difficulty)));
}

void MissionObjectiveBannerWidget::SetObjectiveText(const ObjectiveTemplate* objectiveTemplate,
                                                    const std::string& detail,
                                                    const ILocalizationProvider& localizationProvider) {
  // Without a template the label is hidden and keeps its old text. A later call with a template
  // shows it again.
  _objectiveTitleText->object().setActive(objectiveTemplate != nullptr);
  if (objectiveTemplate)
    _objectiveTitleText->setText(
        GetObjectiveText(objectiveTemplate->UILocalizationKey, detail, localizationProvider));
}

}  // namespace Tessarin
