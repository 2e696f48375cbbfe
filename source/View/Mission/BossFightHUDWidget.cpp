/*
 * Shows which boss is fought and how far the player has come through its loops. Events move one
 * index along the marks: LoopStarted activates the current mark, LoopCompleted completes it and
 * steps to the next. FightReady makes the whole widget visible.
 */
#include "View/Mission/BossFightHUDWidget.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Data/Tags/MobTemplate.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::BossFightLoopIndicatorWidget, engine::Component,
                               Tessarin::BossFightLoopIndicatorWidgetFields>;
template struct reflect::Class<Tessarin::BossFightHUDWidget, engine::Component,
                               Tessarin::BossFightHUDWidgetFields>;

namespace Tessarin {

void BossFightLoopIndicatorWidget::SetState(LoopIndicatorState state) {
  using enum LoopIndicatorState;
  _state = state;
  _activeAnimation->object().setActive(state == Active);
  // On becoming active, the completed image keeps the state it had.
  if (state != Active) _completedImage->object().setActive(state == Completed);
}

void BossFightHUDWidget::Initialize(Ref<const ILocalizationProvider> localizationProvider,
                                    Ref<const SpritesContainer> spritesContainer,
                                    const MobTemplate& bossTemplate) {
  // The keys are built from the template: an Id "ogre" gives the text key "ogre_name".
  if (localizationProvider)
    _bossName->setText(localizationProvider->GetText(format("{0}_name", bossTemplate.Id)));
  if (spritesContainer)
    _bossIcon->setSprite(spritesContainer->GetSprite(format("UI_Icon_{0}", bossTemplate.IconSpriteName)));
}

// With five marks, 3 loops show the first three; 0 or less hides them all.
void BossFightHUDWidget::SetLoopCount(std::int32_t loops) {
  for (std::size_t i = 0; i < _indicators.size(); ++i)
    _indicators[i]->object().setActive(std::cmp_less(i, loops));
}

void BossFightHUDWidget::AddBossFightEvent(const BossFightEvent& bossFightEvent) {
  using enum BossFightEvent::Type;
  // This stands before the check of the index, so it works even when no mark is left.
  if (bossFightEvent.EventType == FightReady) object().setActive(true);
  // The content may ask for more loops than there are marks.
  if (_activeIndicatorIndex >= _indicators.size()) return;
  if (bossFightEvent.EventType == LoopStarted) _indicators[_activeIndicatorIndex]->Activate();
  // After the last mark the index equals the size of the list, and later loop events end at the
  // check above.
  if (bossFightEvent.EventType == LoopCompleted) _indicators[_activeIndicatorIndex++]->Complete();
}

}  // namespace Tessarin
