#pragma once
#include "View/BaseUISubsystem.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

enum class ViewGroup : std::int32_t;

// The services that views can get; see ViewNeeds.h.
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

// Manages the views of one session, which are loaded in the groups of its AddressableViewProvider. A view
// gets its services when all views of its group are initialised.
class TessarinSessionUISubsystem final : public BaseUISubsystem {
 public:
  TessarinSessionUISubsystem(const UISubsystemDependencies& dependencies, SessionViewServices services);

  Steps LoadSessionViews();  // Only the first call has an effect.
  // Returns true as soon as loading has started.
  bool AreSessionViewsLoaded() const { return _areSessionViewsLoaded; }
  Steps LoadWorldmapViews();
  Steps LoadMissionViews();
  Steps LoadViews(std::vector<ViewType> viewTypes);
  Steps LinkLoadedWorldMapHeaderConfiguringViews();  // Loads the header if necessary.

  // These functions destroy their views without closing them. Close open ones first.
  void UnloadWorldmapViews();
  void UnloadMissionViews();
  void Unload();  // Closes and destroys all views.

  // For a sequence that takes the whole screen. Hides the open views without closing them, and also those
  // that are opened in the meantime. Pairs of calls can be nested.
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
  std::vector<Deactivation> _deactivations;  // From the outermost to the innermost call.
  bool _areSessionViewsLoaded = false;
};

}  // namespace Tessarin
