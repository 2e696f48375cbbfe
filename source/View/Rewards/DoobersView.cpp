/*
 * Keeps one widget for each usable configuration and decides which of them fly. PrepareOpening
 * creates the widgets and stores them by configuration id. The ShowDoobers overloads stop the
 * current flights, look up widgets by id and give them a target and a sprite. The end of a flight
 * travels from the widget's event to the view's own. RemoveDoobers undoes the setup, and
 * KillDoobers also runs before a reboot.
 */
#include "View/Rewards/DoobersView.h"

#include "Core/RebootController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Configurations/TweenerConfigurations.h"
#include "GameData/Currencies.h"
#include "Utilities/Logging/Loggers.h"
#include "View/Rewards/CollectionDooberWidget.h"
#include "engine/scene/Instantiate.h"

template struct reflect::Class<Tessarin::DoobersView, Tessarin::TessarinView, Tessarin::DoobersViewFields>;

namespace Tessarin {

void DoobersView::PrepareOpening(const Args& args) {
  TessarinView::PrepareOpening(args);
  RemoveDoobers();  // A closing that was interrupted has left them.
  const Parameters& parameters = args.Read<Parameters>();
  _rebootController = parameters.RebootController;
  _rebootController->OnBeforeReboot.add(this, &DoobersView::KillDoobers);

  // Without a database the view opens with no widgets, and ShowDoobers returns false.
  if (!parameters.DooberDatabase) return;
  for (const Ref<PositionTweenerConfiguration>& config : parameters.DooberDatabase->GetAllTemplates()) {
    // The first usable configuration with an id wins. One without a material is not stored, so a
    // later one with the same id can still take its place.
    if (!config || _dooberWidgets.contains(config->Id)) continue;
    if (!config->ParticleSystemMaterial) {
      Loggers::UIViewController->LogWarning(
          "DoobersView",
          format("The config {0} doesn't have a material, so it is not activated.", config->name()));
      continue;
    }
    CollectionDooberWidget& doober = instantiate(*_dooberWidgetTemplate, _dooberWidgetContainer.get());
    doober.object().setActive(true);
    doober.Init(config);
    doober.OnDooberFinished.add(this, [this](const Text& id) { OnDooberFinished(id); });
    _dooberWidgets[config->Id] = &doober;
  }
}

void DoobersView::OnEndClosing() {
  RemoveDoobers();
  TessarinView::OnEndClosing();
}

void DoobersView::RemoveDoobers() {
  if (_rebootController) _rebootController->OnBeforeReboot.remove(this);
  // Comes before the listeners are removed, so that a flight still in its delay can report its end
  // through this view.
  KillDoobers();
  // The map is emptied before its widgets are destroyed, so a repeated call finds nothing to
  // destroy.
  for (const auto& [id, doober] : std::exchange(_dooberWidgets, {})) {
    doober->OnDooberFinished.remove(this);
    doober->Teardown();
    doober->object().destroy();
  }
}

void DoobersView::KillDoobers() {
  for (const auto& [id, doober] : _dooberWidgets) doober->KillDoober();
}

bool DoobersView::ShowDoobers(const List<Reward>& rewards, const Ref<const Transform>& startTarget) {
  if (rewards.empty()) return false;
  KillDoobers();
  bool hasStarted = false;
  const List<Currency>& currencies = GetGameDefinitionDataController()->GetCurrencies();
  for (const Reward& reward : rewards) {
    const Currency* currency = std::ranges::find(currencies, reward.id, &Currency::id);
    if (currency == currencies.end()) continue;
    CollectionDooberWidget* doober = FindDoober(currency->id);
    // The currency's own configuration goes before that of its group. If two rewards share the
    // group's widget, the second is refused while the first waits, so one icon flies for both.
    if (!doober) doober = FindDoober(currency->currencyGroup);
    // The operator |= still calls ShowDoober after hasStarted has become true, so later rewards
    // get their flights too. The sound is requested until one flight has started: if the first is
    // refused, the second may play it.
    if (doober && doober->CanShowDoober(reward.amount))
      hasStarted |=
          doober->ShowDoober(!hasStarted, startTarget, FindCounter(currency->id, currency->currencyGroup),
                             GetSessionSpritesContainer()->GetCurrencySprite(currency->id));
  }
  return hasStarted;
}

bool DoobersView::ShowDoobers(const List<Text>& currencyIds) {
  if (currencyIds.empty()) return false;
  KillDoobers();
  bool hasStarted = false;
  // Only a configuration with the currency's own id is used here; there is no second search by
  // group.
  for (const Text& id : currencyIds)
    if (CollectionDooberWidget* doober = FindDoober(id))
      hasStarted |= doober->ShowDoober(!hasStarted, nullptr, FindCounter(id, ""),
                                       GetSessionSpritesContainer()->GetCurrencySprite(id));
  return hasStarted;
}

// The configuration's id also selects the currency sprite, and the caller gives the target. The
// current flights are stopped even if the id is unknown.
bool DoobersView::ShowDoobers(const Text& configId, const Ref<const Transform>& startTarget,
                              const Ref<const Transform>& endTarget) {
  KillDoobers();
  CollectionDooberWidget* doober = FindDoober(configId);
  return doober && doober->ShowDoober(true, startTarget, endTarget,
                                      GetSessionSpritesContainer()->GetCurrencySprite(configId));
}

CollectionDooberWidget* DoobersView::FindDoober(const Text& id) const {
  const Ref<CollectionDooberWidget>* doober = _dooberWidgets.find(id);
  return doober ? doober->get() : nullptr;
}

Ref<const Transform> DoobersView::FindCounter(const Text& currencyId, const Text& currencyGroup) const {
  return _counters ? _counters->GetCurrencyWidgetTransform(currencyId, currencyGroup) : nullptr;
}

}  // namespace Tessarin
