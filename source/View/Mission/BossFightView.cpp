/*
 * Joins the boss fight's widgets into one view and hands them its services. The parts start hidden
 * in onCreated and get their services in onStart; after that, events go to the HUD and the points,
 * while hazards and the way text have methods of their own. The timer is only set up here.
 */
#include "View/Mission/BossFightView.h"

#include "Core/Sprites/SpritesContainer.h"
#include "View/Mission/BossFightHUDWidget.h"
#include "View/Mission/BossFightHazardWidget.h"
#include "View/Mission/BossFightPointsWidget.h"
#include "View/Mission/BossFightTimerWidget.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Label.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::BossFightView, Tessarin::TessarinView,
                               Tessarin::BossFightViewFields>;

namespace Tessarin {

void BossFightView::onCreated() {
  TessarinView::onCreated();
  // The HUD appears again with the FightReady event, and the hazard through SetHazardActivation.
  _bossFightHUDWidget->object().setActive(false);
  _bossFightTimer->object().setActive(false);
  _bossFightHazardWidget->object().setActive(false);
}

void BossFightView::onStart() {
  TessarinView::onStart();
  _bossFightTimer->Initialize(GetLocalizationProvider(), GetVantorTime());
  _bossFightHazardWidget->Initialize(GetLocalizationProvider());
  _bossFightPointsWidget->Initialize(GetLocalizationProvider());
}

void BossFightView::Prepare(Ref<const SpritesContainer> spritesContainer, const MobTemplate* bossTemplate) {
  // Without a template there is no name or icon to look up, so the HUD keeps what it has.
  if (bossTemplate)
    _bossFightHUDWidget->Initialize(GetLocalizationProvider(), std::move(spritesContainer), *bossTemplate);
}

void BossFightView::AddBossFightEvent(const BossFightEvent& bossFightEvent) {
  _bossFightHUDWidget->AddBossFightEvent(bossFightEvent);
  _bossFightPointsWidget->AddBossFightEvent(bossFightEvent);
  if (bossFightEvent.EventType == BossFightEvent::Type::LoopCompleted && _tallyUpAnimation)
    _tallyUpAnimation->play();
}

void BossFightView::ShowWay(std::string_view localizationKey) {
  // An empty key hides the way and leaves its old text in place.
  _way->setActive(!localizationKey.empty());
  if (!localizationKey.empty()) _wayText->setText(GetLocalizationProvider()->GetText(localizationKey));
}

void BossFightView::SetHazardActivation(bool isActive, const BossFightHazardEventArgs& args) {
  // A hazard without a sprite key isn't shown, even if it is active.
  const bool isShown = isActive && !isBlank(args.SpriteKey);
  // The widget is filled before it is shown, so the last warning doesn't appear first. This needs
  // onStart to have run, which gives the widget its provider.
  if (isShown)
    _bossFightHazardWidget->Prepare(GetSessionSpritesContainer()->GetSprite(args.SpriteKey),
                                    args.WarningLocKey);
  _bossFightHazardWidget->object().setActive(isShown);
}

}  // namespace Tessarin
