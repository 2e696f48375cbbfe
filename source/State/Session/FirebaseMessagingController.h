#pragma once
#include <set>

#include "Data/Backend/TessarinWebRequestOperation.h"
#include "GameData/Rewards.h"
#include "framework/IDisposable.h"
#include "framework/Vantor/API/Models/Common.h"

namespace Tessarin {

class GenericRewardsView;
class TessarinStateMachine;
struct SessionServices;

// Leads the player to the target of a link or a push message, and redeems promo codes in them. All of them
// have the same form:
//
//   https://tessarin.example/open?action=goto&location=Shop&focus=Offer_Crate
//   https://tessarin.example/open?action=promocode&code=LANDFALL
//
// Links come from outside, so anything unknown in them is ignored. When one arrives before the game is
// loaded, it waits. A code is stored for the player until the backend has redeemed or refused it.
class FirebaseMessagingController final : public Service, public IDisposable {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;
  using ParameterValues = std::map<std::string, std::string, std::less<>>;
  using Operation = std::shared_ptr<TessarinWebRequestOperation>;

  explicit FirebaseMessagingController(TessarinStateMachine& stateMachine);
  void Dispose() override;  // Ends all its subscriptions.

  void InitializeFirebaseMessaging();   // Called after the login, when the player's store is open.
  void CheckForDeltaDNANotification();  // Called when the game is loaded, and for each push message.
  // Redeems the stored codes. Called when the player can choose a mission.
  Task<> VerifyIfAnyClaimablePromoCodes();

  void HandleDeepLinks(const std::string& deepLink);
  void ProcessParameterValues(const ParameterValues& parameterValues);
  void HandleGotoAction(const std::string& location, const std::string& focus);
  void HandleReceivedPromoCode(const std::string& promoCode);
  Task<> RedeemCodeAsync(std::string promoCode);
  void HandleUnfreezeRewards(const List<Reward>& displayedRewards, const List<Reward>& allRewards);
  Task<bool> RedeemPromoCodeRetryHandler(bool timedOut, int currentTryIndex, int maxRetries,
                                         Operation operation);

  const std::string& GetFirebaseToken() const { return _firebaseToken; }  // Empty before the login.

 private:
  const SessionServices& GetServices() const;  // Ends the calling task when the session is over.
  bool IsGameLoaded() const;
  void SaveCodes() const;
  void ForgetCode(const std::string& promoCode);
  bool ShowRefusal(const TessarinWebRequestOperation& operation) const;
  Task<> ShowRewardsAsync(List<ReceivedReward> receivedRewards);

  Ref<TessarinStateMachine> _stateMachine;
  std::vector<ParameterValues> _earlyLinks;
  bool _isLoggedIn = false;
  std::set<std::string> _claimablePromoCodes;
  std::set<std::string> _codesUnderWay;
  std::set<std::string> _codesForNextLaunch;  // Codes that the backend could neither accept nor refuse.
  std::string _firebaseToken;
  Ref<GenericRewardsView> _genericRewardsView;  // The view that was shown last.
};

}  // namespace Tessarin
