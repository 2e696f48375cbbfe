#pragma once
#include "GameData/Rewards.h"
#include "View/TessarinView.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

class CollectionDooberWidget;
class RebootController;
struct DooberDatabase;

// The counters to which the icons of rewards fly. The header of the world map implements it.
class ICurrencyCounters {
 public:
  virtual ~ICurrencyCounters() = default;
  // Returns the counter of the currency, or that of its group, or the one for all other currencies if there
  // is one.
  virtual Ref<const Transform> GetCurrencyWidgetTransform(const Text& currencyId,
                                                          const Text& currencyGroup) const = 0;
};

struct DoobersViewFields {
  Ref<CollectionDooberWidget> _dooberWidgetTemplate;
  Ref<SceneObject> _dooberWidgetContainer;
};

// The layer above all screens in which the icons of rewards fly to their counters. The code calls these icons
// "doobers". The view is opened once in each session.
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

  // Raised when an icon has arrived or was stopped: the counter of this currency or group may now show its
  // new amount.
  Event<const Text&> OnDooberFinished;

  // These functions first stop all flying icons, and return whether a new one has started. One icon flies for
  // each configuration, and none for a reward without configuration. Only the first icon plays a sound.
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
  Map<Ref<CollectionDooberWidget>> _dooberWidgets;  // By the ids of their configurations.
};

}  // namespace Tessarin
