/*
 * Binds a scrolling list of achievements to its rows and passes their requests on to the owner.
 * Setup connects the list and the button for claiming all; UpdateAchievements then arranges the
 * entries and fills the list, which calls back for each row it shows. The rows read _achievements
 * by index, so that vector and the scroll have to change together. Whether something can be
 * claimed is remembered, so that the button can be restored after a block.
 */
#include "View/Events/EventAchievementsTab.h"

#include "GameData/Achievements.h"
#include "GameData/Events.h"
#include "View/Widgets/ButtonWithNotifier.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "engine/scene/Callable.h"

template struct reflect::Class<Tessarin::EventAchievementsTab, engine::Component,
                               Tessarin::EventAchievementsTabFields>;
template struct engine::Callable<&Tessarin::EventAchievementsTab::HandleAchivementButtonClicked>;

namespace Tessarin {

void EventAchievementsTab::Setup(const RewardWidgetServices& services,
                                 Ref<Aldoran::Vantor::Wallet::VantorWallet> wallet) {
  _services = services;
  _wallet = std::move(wallet);
  StopListening();  // Of the last opening.
  ChallengePoolingScrollHandler& list = *_achievementPoolingScrollHandler;
  Listen(list.OnShowChallengeWidget, &EventAchievementsTab::HandleShowAchievement);
  Listen(list.OnHideChallengeWidget, [this](AchievementWidget& row, int) { HandleHideAchievement(row); });
  Listen(_claimAllButton->onClicked, [this] {
    // There is no event to name until UpdateAchievements has passed one, and a click before that
    // does nothing. The event is held by a plain pointer and must outlive its use here.
    if (_currentEvent) OnClaimAllAchievementsRequested(_currentEvent->id);
  });
}

void EventAchievementsTab::UpdateAchievements(
    const AchievementDataController& achievementDataController,
    const std::vector<const AchievementDefinition*>& filteredAchievements,
    const TessarinEvent* currentEvent) {
  // The list is emptied before _achievements is replaced and filled after it, so that no row is
  // bound with an index into the wrong vector.
  _achievementPoolingScrollHandler->EmptyScroll();
  _currentEvent = currentEvent;
  _achievements = ArrangeAchievements(filteredAchievements, achievementDataController);
  _achievementPoolingScrollHandler->FillScroll(static_cast<int>(_achievements.size()));

  _claimAllButtonEnabled = std::ranges::any_of(_achievements, &AchievementEntry::IsClaimable);
  _claimAllButton->setInteractable(_claimAllButtonEnabled);
  _achievementButton->SetNotifier(_claimAllButtonEnabled);
  // Shown only if there were achievements and none is left to list: 5 passed in and 0 arranged
  // show it, while 0 passed in do not.
  _noMoreAchivementLeft->object().setActive(!filteredAchievements.empty() && _achievements.empty());
}

void EventAchievementsTab::HandleShowAchievement(AchievementWidget& row, int index) {
  const AchievementEntry& entry = _achievements[static_cast<std::size_t>(index)];
  HandleHideAchievement(row);  // A row may be bound again.
  row.Setup(*entry.Definition, entry.Progress, _services, _wallet);
  // IsOver is read only when a row is bound, so it must be set before UpdateAchievements; rows
  // already on show don't follow a later change.
  if (IsOver) row.HideGoToButton();
  row.OnClaimRequested.add(this, [this](const std::shared_ptr<AchievementProgress>& progress) {
    OnClaimAchievementRequested(progress);
  });
  row.OnGoToRequest.add(this, [this](const GoToData& goTo) { OnGoToRequested(goTo); });
}

void EventAchievementsTab::HandleHideAchievement(AchievementWidget& row) {
  row.OnClaimRequested.remove(this);
  row.OnGoToRequest.remove(this);
  row.Teardown();
}

void EventAchievementsTab::BlockAllClaimInput(bool shouldBlock) {
  // Lifting the block doesn't enable the button by itself: it stays off if the last update found
  // nothing to claim.
  _claimAllButton->setInteractable(!shouldBlock && _claimAllButtonEnabled);
  _achievementPoolingScrollHandler->SetInteractive(!shouldBlock);
  _loadingSpinner->setActive(shouldBlock);
}

void EventAchievementsTab::HandleAchivementButtonClicked() {
  _achievementSection->setActive(!_achievementSection->active());
}

}  // namespace Tessarin
