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

// Brings the player to where a link or a push message leads, and redeems the promo codes that come with them. All of
// them say it in the same words:
//
//   https://tessarin.example/open?action=goto&location=Shop&focus=Offer_Crate
//   https://tessarin.example/open?action=promocode&code=LANDFALL
//
// They come from outside: whatever the game doesn't know changes nothing. What comes before the game is loaded waits
// for that. A code is stored for the player until the backend has redeemed or refused it.
class FirebaseMessagingController final : public Service, public IDisposable {
 public:
  using ReceivedReward = Aldoran::Vantor::API::Models::ReceivedReward;
  using ParameterValues = std::map<std::string, std::string, std::less<>>;
  using Operation = std::shared_ptr<TessarinWebRequestOperation>;

  explicit FirebaseMessagingController(TessarinStateMachine& stateMachine);
  void Dispose() override;  // Ends all its subscriptions.

  void InitializeFirebaseMessaging();   // Called after the login, when the player's store is open.
  void CheckForDeltaDNANotification();  // Called once the game is loaded, and for each push message.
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
  const SessionServices& GetServices() const;  // Ends the task that asks after the session.
  bool IsGameLoaded() const;
  void SaveCodes() const;
  void ForgetCode(const std::string& promoCode);
  bool ShowRefusal(std::string_view errorBody, int status) const;
  Task<> ShowRewardsAsync(List<ReceivedReward> receivedRewards);

  Ref<TessarinStateMachine> _stateMachine;
  std::vector<ParameterValues> _earlyLinks;
  bool _isLoggedIn = false;
  std::set<std::string> _claimablePromoCodes;
  std::set<std::string> _codesUnderWay;
  std::set<std::string> _codesForNextLaunch;  // The backend could not say yes or no to them.
  std::string _firebaseToken;
  Ref<GenericRewardsView> _genericRewardsView;  // The last one that was shown.
};

}  // namespace Tessarin
