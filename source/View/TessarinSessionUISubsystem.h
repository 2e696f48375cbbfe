#pragma once
#include "View/BaseUISubsystem.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

enum class ViewGroup : std::int32_t;

// What a session has for its views, see ViewNeeds.h.
struct SessionViewServices {
  Ref<UserDataController> userDataController;
  Ref<VantorGameDefinitionDataController> gameDefinitionDataController;
  Ref<SpritesContainer> spritesContainer;
  Ref<Aldoran::Vantor::Time::VantorTime> vantorTime;
  Ref<RewardController> rewardController;
  Ref<CustomerSupportController> customerSupportController;
  Ref<BlurredScreenshotter> blurredScreenshotter;
  Ref<TooltipControllerBehaviour> tooltipController;
};

// The views of one session, loaded in the groups that its AddressableViewProvider lists. A view gets its services
// after all of its group are initialised.
class TessarinSessionUISubsystem final : public BaseUISubsystem {
 public:
  TessarinSessionUISubsystem(const UISubsystemDependencies& dependencies, SessionViewServices services);

  Steps LoadSessionViews();  // Only the first call does anything.
  // True as soon as the loading has begun.
  bool AreSessionViewsLoaded() const { return _areSessionViewsLoaded; }
  Steps LoadWorldmapViews();
  Steps LoadMissionViews();
  Steps LoadViews(std::vector<ViewType> viewTypes);
  Steps LinkLoadedWorldMapHeaderConfiguringViews();  // Loads the header if it isn't there.

  // These two destroy their views without closing them, so whoever has shown one closes it first.
  void UnloadWorldmapViews();
  void UnloadMissionViews();
  void Unload();  // Closes and destroys all views.

  // For a sequence that takes the whole screen. Hides the open views, and those that are shown meanwhile, without
  // closing them. The pairs of calls may nest.
  void DeactivateCurrentlyActiveViews(std::vector<ViewType> ignoredViews = {});
  void ActivateDeactivatedViews();

  const Ref<TooltipControllerBehaviour>& GetTooltipController() const { return _services.tooltipController; }

 private:
  struct Deactivation {
    std::vector<ViewType> ignoredViews;
    std::vector<Ref<View>> hiddenViews;

    bool Ignores(const View& view) const { return std::ranges::count(ignoredViews, view.GetViewType()) > 0; }
  };

  std::vector<ViewType> TypesOf(ViewGroup group) const;
  void OnViewOpened(View& view) override;
  void GiveServices(View* view) const;
  bool IsDeactivated(View& view) const;
  void Deactivate(View& view);

  SessionViewServices _services;
  std::vector<Deactivation> _deactivations;  // The innermost one comes last.
  bool _areSessionViewsLoaded = false;
};

}  // namespace Tessarin
