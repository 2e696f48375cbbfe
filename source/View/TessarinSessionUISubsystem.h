#pragma once
#include "View/BaseUISubsystem.h"
#include "View/ViewNeeds.h"

namespace Tessarin {

// What a session has for its views, see ViewNeeds.h.
struct SessionViewServices {
  Ref<UserDataController> userDataController;
  Ref<GameDefinitionDataController> gameDefinitionDataController;
  Ref<SpritesContainer> spritesContainer;
  Ref<Aldoran::Vantor::Time::VantorTime> vantorTime;
  Ref<RewardController> rewardController;
  Ref<ICustomerSupportController> customerSupportController;
  Ref<IBlurredScreenshotter> blurredScreenshotter;
};

// The views of one session, loaded in groups.
class TessarinSessionUISubsystem final : public BaseUISubsystem {
 public:
  TessarinSessionUISubsystem(const UISubsystemDependencies& dependencies, SessionViewServices services);
  Steps LoadViews(std::vector<ViewType> viewTypes);
  void Unload();
};

}  // namespace Tessarin
