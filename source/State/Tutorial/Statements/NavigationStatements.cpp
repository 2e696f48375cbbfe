// Steps that lead the player to another screen, or open one over the present one.
#include "Core/Analytics/GameEvents.h"
#include "GameData/Common.h"
#include "State/Login/VantorLoginHelper.h"
#include "State/Navigation/GoToController.h"
#include "State/Notice.h"
#include "State/Session/PlayerProfileController.h"
#include "State/Session/VantorFeaturesStatusMonitor.h"
#include "State/TessarinStateMachine.h"
#include "State/Tutorial/Statements/BaseStatementPlayer.h"
#include "Utilities/Constants/StoredValues.h"
#include "Utilities/Device/KeyValueStoreUtils.h"
#include "View/Popups/InformationPopup.h"
#include "View/Popups/PopupController.h"
#include "View/Rewards/DoobersView.h"
#include "View/Settings/LoginPopup.h"
#include "View/StartUp/AgeSelectionView.h"
#include "framework/Analytics/AnalyticsDispatcher.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/UI/ViewController.h"

namespace Tessarin {

using Aldoran::UI::ViewController;

namespace {

// Returns a reference into the state machine, so it must not be kept longer than that object
// lives.
const SessionServices& ServicesOf(const SequencePlayer& sequencePlayer) {
  return sequencePlayer.GetDependency<TessarinStateMachine>()->GetServices();
}

}  // namespace

// ---- Places

// The game goes there at the end of the frame. Nothing happens for a place that the tutorial has locked.
struct GoToFields {
  ContextType _location = ContextType::Load;
  Text _focus = "";
};
struct GoToStatement final : ActionStatement<GoToStatement>, GoToFields {
  struct StatementPlayer final : GameStatementPlayer<GoToStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // The place is passed by the name of its enumerator, for example "Load" for
      // ContextType::Load. The step ends in the same call, so the next step can begin before the
      // new place is there. A step that needs the new screen has to wait for it.
      sequencePlayer->GetDependency<GoToController>()->GoToLocation(
          {.location = reflect::nameOf(Statement->_location), .focus = Statement->_focus});
      co_return;
    }
  };
};

struct OpenWelcomeBackPopupStatement final : ActionStatement<OpenWelcomeBackPopupStatement> {
  struct StatementPlayer final : GameStatementPlayer<OpenWelcomeBackPopupStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Sets the target on the state machine itself, without the GoToController, and doesn't wait
      // until the popup is there.
      sequencePlayer->GetDependency<TessarinStateMachine>()->SetTargetContext(ContextType::WelcomeBack);
      co_return;
    }
  };
};

// ---- The player's age

// Asks for the player's age until he is old enough. Does nothing when he has passed before.
struct OpenAgeGateStatement final : ActionStatement<OpenAgeGateStatement> {
  struct StatementPlayer final : GameStatementPlayer<OpenAgeGateStatement> {
    static constexpr int kMinimumAge = 13;

    // Opens the view once and keeps it open over any number of refused answers. HandleContinue
    // judges each answer and reports back through _isAccepted, which the loop reads once a frame.
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // Kept in a member because HandleContinue is called by the view and gets nothing but the
      // age.
      _tessarinStateMachine = sequencePlayer->GetDependency<TessarinStateMachine>();
      if (!_tessarinStateMachine->GetServices().vantorFeaturesStatusMonitor->IsVantorFeatureEnabled(
              "ageGate"))
        co_return;
      // A missing entry reads as 0 and so leads to the question. Only accepted ages are ever
      // stored here: after an answer of 12 the entry is unchanged and the next run asks again,
      // while a stored 13 ends the step at this line.
      if (KeyValueStoreUtils::GetInt(Constants::PlayerPrefStrings::kPlayerAge, 0) >= kMinimumAge) co_return;

      const Ref<ViewController> views = sequencePlayer->GetDependency<ViewController>();
      const Ref<AgeSelectionView> view = views->Open<AgeSelectionView>();
      // Runs however the coroutine is left. The handler is removed before the view closes, so that
      // the view can't call a player that has finished. The view may be gone by then, hence the
      // test.
      const OnExit close([&] {
        if (!view) return;
        view->OnContinue.remove(this);
        view->Close();
      });
      // Cleared before the handler is added. A true left over from an earlier run of this player
      // would end the loop at once.
      _isAccepted = false;
      view->OnContinue.add(this, &StatementPlayer::HandleContinue);
      while (!_isAccepted) co_await sequencePlayer->NextFrame();
    }

    // Every answer is logged, refused ones too. With 12, _isAccepted stays false, the notice
    // appears and the view remains for another try. With 13, the age is stored and the loop ends
    // at its next check.
    void HandleContinue(std::int32_t age) {
      const SessionServices& services = _tessarinStateMachine->GetServices();
      services.analyticsDispatcher->LogEvent(AgeGateResponseEvent(age));
      _isAccepted = age >= kMinimumAge;
      // The return also keeps an accepted answer from reaching the refusal below.
      if (_isAccepted) return KeyValueStoreUtils::SetInt(Constants::PlayerPrefStrings::kPlayerAge, age);
      const auto refusal =
          MakeNotice("ageGate_invalidAge_popup_title", "ageGate_invalidAge_popup_description");
      // The minimum age is put into the description as an argument, so a change of kMinimumAge
      // also changes the message.
      refusal->DescriptionLocalizationArguments = {services.localizationProvider->GetInt(kMinimumAge)};
      services.popupController->ShowPopup<InformationPopup>(refusal);
    }

    Ref<TessarinStateMachine> _tessarinStateMachine;
    bool _isAccepted = false;
  };
};

// ---- The player's account

// Offers a guest to sign in, until he has done it or decides to stay a guest.
struct OpenLoginPopupStatement final : ActionStatement<OpenLoginPopupStatement> {
  struct StatementPlayer final : GameStatementPlayer<OpenLoginPopupStatement> {
    // The two handlers only record what was pressed. This loop acts on it, which keeps the long
    // wait for LinkProvider out of the popup's events.
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const auto login = ServicesOf(*sequencePlayer).vantorLoginHelper;
      // Any provider that is already logged in means that the player is no guest, and no popup
      // opens.
      if (!login->GetLoggedInProviderKeys().empty()) co_return;

      const Ref<ViewController> views = sequencePlayer->GetDependency<ViewController>();
      const Ref<LoginPopup> popup = views->Open<LoginPopup>();
      // As with the age view, the handlers go first and the popup is closed last, on every way
      // out: a successful link, the choice to stay a guest or an exception.
      const OnExit close([&] {
        if (!popup) return;
        popup->OnContinueButtonClicked.remove(this);
        popup->OnLoginButtonClicked.remove(this);
        popup->Close();
      });
      popup->InitializeView(VantorLoginHelper::kGuestProviderKey, "apple", "googlesignin", "facebook");
      popup->OnContinueButtonClicked.add(this, &StatementPlayer::HandleContinue);
      popup->OnLoginButtonClicked.add(this, &StatementPlayer::HandleLogin);

      // Any value but Success would do here. It lets the loop run at least once.
      auto result = VantorLoginHelper::LinkResultState::Cancelled;
      // Each pass takes one decision. Continue sets an absent text, and the step ends without a
      // link. A provider's key starts an attempt. If its result is Success, the loop ends; after
      // any other result the popup stays and the player may choose again.
      while (result != VantorLoginHelper::LinkResultState::Success) {
        _choice.reset();  // Whatever was pressed while an attempt was under way.
        while (!_choice) co_await sequencePlayer->NextFrame();
        if (!*_choice) co_return;
        result = co_await login->LinkProvider(*_choice, /*isLoggingInFromSettings=*/true);
      }
    }

    // Must store an absent text and not reset the optional, since an empty optional means that
    // nothing has been pressed yet. If both buttons fire before the next check, the later one
    // counts.
    void HandleContinue() { _choice = Text(); }
    void HandleLogin(const Text& providerKey) { _choice = providerKey; }

    std::optional<Text> _choice;  // A guest's is an absent text.
  };
};

// Doesn't wait for the player's answer.
struct OpenEditPlayerNamePopupStatement final : ActionStatement<OpenEditPlayerNamePopupStatement> {
  struct StatementPlayer final : GameStatementPlayer<OpenEditPlayerNamePopupStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      const SessionServices& services = ServicesOf(*sequencePlayer);
      // With the feature switched off the request is never made, and the sequence goes on without
      // the extra frame.
      if (!services.vantorFeaturesStatusMonitor->IsVantorFeatureEnabled("editPlayerName")) co_return;
      services.playerProfileController->OpenEditNameRequested(/*isFTUE=*/true);
      co_await sequencePlayer->NextFrame();
    }
  };
};

// ---- Rewards

// An icon flies to its counter for each currency. Does nothing without a DoobersView.
struct ShowDoobersFields {
  List<Text> _currencyIds;
};
struct ShowDoobersStatement final : ActionStatement<ShowDoobersStatement>, ShowDoobersFields {
  struct StatementPlayer final : GameStatementPlayer<ShowDoobersStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer) override {
      // The plain pointer is used at once, with no wait in between during which the view could go
      // away.
      if (auto* doobers = sequencePlayer->GetDependency<ViewController>()->FindView<DoobersView>())
        doobers->ShowDoobers(Statement->_currencyIds);
      co_return;
    }
  };
};

}  // namespace Tessarin

// Each instantiation lists the statement, its base and, if it has one, the struct that holds its
// fields. Steps without fields, such as the welcome popup, name only the base.
template struct reflect::Class<Tessarin::GoToStatement, Aldoran::UserExperience::BaseActionStatement,
                               Tessarin::GoToFields>;
template struct reflect::Class<Tessarin::OpenWelcomeBackPopupStatement,
                               Aldoran::UserExperience::BaseActionStatement>;
template struct reflect::Class<Tessarin::OpenAgeGateStatement, Aldoran::UserExperience::BaseActionStatement>;
template struct reflect::Class<Tessarin::OpenLoginPopupStatement,
                               Aldoran::UserExperience::BaseActionStatement>;
template struct reflect::Class<Tessarin::OpenEditPlayerNamePopupStatement,
                               Aldoran::UserExperience::BaseActionStatement>;
template struct reflect::Class<Tessarin::ShowDoobersStatement, Aldoran::UserExperience::BaseActionStatement,
                               Tessarin::ShowDoobersFields>;
