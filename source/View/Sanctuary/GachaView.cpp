/*
 * Opens the player's crates, singly or all at once, and lets listeners present the rewards. The
 * crates come as stacks, and _currentGachaAmount counts what is left of the first one. Both
 * opening routines hide the buttons, take the rewards out of _data and hand them to Present(),
 * which waits for the listeners' tasks and then refreshes the buttons.
 */
#include "View/Sanctuary/GachaView.h"

#include "engine/canvas/Button.h"
#include "framework/UI/ViewController.h"
#include "framework/Utils/Async/TaskExtensions.h"

template struct reflect::Class<Tessarin::GachaView, Tessarin::TessarinView, Tessarin::GachaViewFields>;
template struct engine::Callable<&Tessarin::GachaView::Skip>;

namespace Tessarin {

Text ReceivedRewardRarity::GetOrigin(std::string_view key) const {
  const Json& value = ReceivedReward.itemSpecificData[key];
  if (value.isNull()) return "";
  // Values that aren't text are written out, so the number 7 becomes "7".
  return value.isText() ? value.text() : Text(value.toText());
}

const Button& GachaView::ContinueButton() const { return *_continueButton; }

void GachaView::UpdateData(const Args& args) {
  TessarinView::UpdateData(args);
  _data = args.Read<Parameters>();
}

void GachaView::OnStartOpening() {
  TessarinView::OnStartOpening();
  _isOpeningCrates = false;
  _currentGachaAmount = IsRemainingGachas() ? _data.Gachas.front().amount : 0;
  RefreshDisplay(true, false);
  Listen(_openButton->onClicked, [this] { startRoutine(OpenCrate()); });
  Listen(_openAllButton->onClicked, [this] { startRoutine(OpenAllCrates()); });
  Listen(_continueButton->onClicked, [this] { OnContinue(); });
  Listen(_nextRewardsButton->onClicked, [this] { OnNextRewards(); });
  Listen(_previousRewardsButton->onClicked, [this] { OnPreviousRewards(); });
}

void GachaView::onUpdate() {
  _skipControl->setActive(_isOpeningCrates && !_continueButton->object().activeSelf());
}

void GachaView::RefreshDisplay(bool shouldDisplay, bool isSequenceEnded) {
  std::int64_t total = 0;
  // The first stack may be partly used up. With 2 crates left of its 3 and a second stack of 4,
  // the total is 6.
  for (const Reward& stack : _data.Gachas)
    total += &stack == &_data.Gachas.front() ? _currentGachaAmount : stack.amount;
  _openAllButton->object().setActive(shouldDisplay && total > 1);
  _continueButton->object().setActive(false);
  AreArrowsActive(false);
  if (total < 1) return;
  _openButton->object().setActive(shouldDisplay);
  if (!isSequenceEnded) OnRefreshGachaRequested(_data.Gachas.front());
}

void GachaView::AreArrowsActive(bool active) {
  _nextRewardsButton->object().setActive(active);
  _previousRewardsButton->object().setActive(active);
}

// ---- Opening

Steps GachaView::OpenCrate() {
  // Has to come before the crate is counted down: with no crates left, RefreshDisplay() returns
  // before it reaches the open button, which would stay visible.
  RefreshDisplay(false, false);
  ReceivedRewards rewards = TakeRewardsOfNextCrate();
  // Counted before the presentation, so the refresh at its end sees what is left.
  CountCrateDown();
  co_yield Present(&GachaView::OnOpenCrate, std::move(rewards));
}

Steps GachaView::OpenAllCrates() {
  RefreshDisplay(false, false);
  _data.Gachas.clear();
  co_yield Present(&GachaView::OnOpenAllCrates, std::exchange(_data.ReceivedRewards, {}));
}

Steps GachaView::Present(OpenEvent GachaView::* event, ReceivedRewards rewards) {
  _isOpeningCrates = true;
  const engine::OnExit done([this] { _isOpeningCrates = false; });
  const std::vector<Task<>> presentations = (this->*event).askAll(rewards, _data.GachaOrigin);
  // Without a listener nothing was presented, and one failed task is enough to make this false.
  bool isPresented = !presentations.empty();
  for (const Task<>& each : presentations) {
    while (!each.done()) co_yield frame;
    isPresented &= CompletedSuccessfully(each);
  }
  RefreshDisplay(true, true);
  // Nobody is left who would ask it to quit, and it has no button any more.
  if (!isPresented && !IsRemainingGachas()) HandleQuit();
}

// Removes the rewards of the first remaining crate from the list and returns them. Each reward names its
// crate.
GachaView::ReceivedRewards GachaView::TakeRewardsOfNextCrate() {
  Text crate;
  ReceivedRewards taken;
  // The first reward with a group decides the crate. From groups A, blank, B, A both A's are
  // taken, while the blank one and B stay.
  std::erase_if(_data.ReceivedRewards, [&](const ReceivedRewardRarity& reward) {
    const Text group = reward.GetGroupUniqueId();
    if (isBlank(group)) return false;
    if (isBlank(crate)) crate = group;
    if (group != crate) return false;
    taken.push_back(reward);
    return true;
  });
  return taken;
}

void GachaView::CountCrateDown() {
  // With stacks of 2 and 3, the first call leaves 1. The second reaches 0, removes the stack and
  // goes on with 3.
  if (--_currentGachaAmount > 0 || !IsRemainingGachas()) return;
  _data.Gachas.erase(_data.Gachas.begin());
  if (IsRemainingGachas()) _currentGachaAmount = _data.Gachas.front().amount;
}

void GachaView::HandleQuit() {
  // Emptied first, so handlers of OnQuitRequested find no crates left here.
  _data.Gachas.clear();
  OnQuitRequested();
  GetController()->Close(this);
}

}  // namespace Tessarin
