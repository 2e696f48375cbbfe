#pragma once
#include "GameData/Rewards.h"
#include "engine/assets/AssetReference.h"
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/Vantor/API/Models/Common.h"

namespace Tessarin {

class GachaSequenceManager;
class GachaView;
class TessarinStateMachine;
struct ReceivedRewardRarity;
template <class T>
class BridgedComponentCollectionController;

// Opens the crates that the player has got, each kind in a scene of its own, which the content names. Whoever hands over
// rewards calls it when he has shown them:
//
//   services.gachaManager->TryLoadScene("inbox", displayedRewards, allRewards);
//
// Meanwhile the other screens are hidden and toasts wait. At the end the rewards fly to their counters.
class GachaManager final : public Service {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;

  explicit GachaManager(TessarinStateMachine& stateMachine);
  ~GachaManager() override;

  // False when there is no crate among the displayed rewards. All rewards also hold what was in the crates. The origin is
  // for analytics.
  bool TryLoadScene(Text gachasOrigin, const List<Reward>& displayedRewards, const List<Reward>& allRewards,
                    Ref<const Transform> dooberStartTarget = nullptr);
  // For a purchase, whose answer has the contents. Without a crate among them nothing happens.
  void LoadGachaScene(Text gachasOrigin, const List<Reward>& gachas,
                      const List<ReceivedReward>& gachasRewards,
                      Ref<const Transform> dooberStartTarget = nullptr);

  // After each scene, also after one that could not be loaded.
  Event<> OnGachaSequenceEnded;
};

}  // namespace Tessarin
