#pragma once
#include "GameData/Rewards.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class CollectionDooberWidget;
class RebootController;
struct DooberDatabase;

// The counters that rewards fly to. The header of the world map has them.
class ICurrencyCounters {
 public:
  virtual ~ICurrencyCounters() = default;
  // The counter of the currency, or else of its group; there may be a place for all others.
  virtual Ref<const Transform> GetCurrencyWidgetTransform(const Text& currencyId,
                                                          const Text& currencyGroup) const = 0;
};

struct DoobersViewFields {
  Ref<CollectionDooberWidget> _dooberWidgetTemplate;
  Ref<SceneObject> _dooberWidgetContainer;
};

// The layer above all screens on which rewards fly to their counters, as small icons called doobers. It is opened once
// in a session.
//
//   doobers->OnDooberFinished.add(this, &MainMenuState::UpdateCounter);
//   if (!doobers->ShowDoobers(rewards)) UpdateAllCounters();
class DoobersView final : public TessarinView,
                          public IGameContentView,
                          public ISessionSpriteView,
                          DoobersViewFields {
 public:
  struct Parameters {
    Ref<const Tessarin::DooberDatabase> DooberDatabase;
    Ref<Tessarin::RebootController> RebootController;
  };

  // An icon has landed, or was stopped: the counter of this currency or group may show its new amount.
  Event<const Text&> OnDooberFinished;

  // Each of these first stops all icons that still fly, and returns whether any has started. One icon flies for each
  // configuration; a reward without one gets none. Only the first makes a sound.
  bool ShowDoobers(const List<Reward>& rewards, const Ref<const Transform>& startTarget = nullptr);
  bool ShowDoobers(const List<Text>& currencyIds);
  bool ShowDoobers(const Text& configId, const Ref<const Transform>& startTarget,
                   const Ref<const Transform>& endTarget);
  void KillDoobers();

  void SetWorldMapHeaderView(Ref<const ICurrencyCounters> counters) { _counters = std::move(counters); }

 protected:
  void PrepareOpening(const Args& args) override;
  void OnEndClosing() override;

 private:
  CollectionDooberWidget* FindDoober(const Text& id) const;
  Ref<const Transform> FindCounter(const Text& currencyId, const Text& currencyGroup) const;
  void RemoveDoobers();

  Ref<const ICurrencyCounters> _counters;
  Ref<RebootController> _rebootController;
  Map<Ref<CollectionDooberWidget>> _dooberWidgets;  // Keyed by the ids of their configurations.
};

}  // namespace Tessarin
