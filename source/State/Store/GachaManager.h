#pragma once
#include "GameData/Rewards.h"
#include "framework/AddressableAssets/ILoadingContext.h"
#include "framework/Vantor/API/Models/Common.h"

namespace engine {
class Material;
}

namespace Tessarin {

class GachaSequenceManager;
class TessarinStateMachine;
struct ReceivedRewardRarity;
struct SessionServices;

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
  // For a purchase, whose answer has the contents. Without a crate nothing happens.
  void LoadGachaScene(Text gachasOrigin, const List<Reward>& gachas,
                      const List<ReceivedReward>& gachasRewards,
                      Ref<const Transform> dooberStartTarget = nullptr);
  bool IsOpeningCrates() const { return _isOpeningCrates; }

  // After each scene, also after one that could not be shown. Then the player is back at his screen, unless
  // IsOpeningCrates() says that the next scene follows.
  Event<> OnGachaSequenceEnded;

 private:
  using ReceivedRewards = std::vector<ReceivedRewardRarity>;
  using MaterialLoad = std::shared_ptr<Aldoran::AddressableAssets::IAddressableOperation<Ref<Material>>>;

  void FillGachasDictionary(const List<Reward>& rewards);
  void AddContents(const ReceivedReward& reward);
  void Begin(Text gachasOrigin, Ref<const Transform> dooberStartTarget);

  Task<> OpenCratesAsync();
  Task<> OpenSceneAsync(Text sceneName, List<Reward> gachas);
  Task<> ShowGachaViewAsync(std::vector<Ref<GachaSequenceManager>> sequences, Text sceneName,
                            List<Reward> gachas);
  ReceivedRewards TakeRewardsOf(const Text& sceneName);
  void CloseGachaSequence();

  Task<> AssignMaterialsToCrateAsync(Ref<GachaSequenceManager> sequence, Text gachaId);

  bool IsSessionAlive() const;                 // Its end releases all scenes and assets.
  const SessionServices& GetServices() const;  // Ends a task quietly once the session is over.

  Ref<TessarinStateMachine> _tessarinStateMachine;
  // The crates that are still to be opened by their scenes, in the order in which the player got them.
  Map<List<Reward>> _gachasToOpen;
  ReceivedRewards _gachasRewards;  // The crates' contents that have not been presented yet.
  Text _gachasOrigin;
  List<Reward> _allRewards = noItems;
  Ref<const Transform> _dooberStartTarget;
  bool _isOpeningCrates = false;

  std::shared_ptr<ILoadingContext> _materialsContext;
  Map<MaterialLoad> _loadedMaterialAssets;  // Keyed by their keys.
  Text _currentCrateType = "";              // The crate type whose materials are shown or still load.
};

}  // namespace Tessarin
