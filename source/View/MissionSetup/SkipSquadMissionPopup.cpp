/*
 * Offers to end a running squad mission early and reports the player's choice through the events
 * of the popup data, without touching the wallet or the mission itself. UpdateData takes the
 * shared data, builds a cost poller and draws the popup; from then on onUpdate polls it, and a
 * changed price comes back through ShowCost. Closing drops the poller, which also turns onUpdate
 * off. The extended popup follows the same steps and adds an optional mission card, set up after
 * the base has its data.
 */
#include "View/MissionSetup/SkipSquadMissionPopup.h"

#include "Core/Sprites/SpritesContainer.h"
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Configurations/ScreenConfigurations.h"
#include "Data/Player/UserDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Presentation/CharacterTemplate.h"
#include "Data/Rewards/RewardController.h"
#include "Data/Rules/UserDataUtils.h"
#include "GameData/Currencies.h"
#include "Utilities/Constants/Rewards.h"
#include "Utilities/Texts/InjectCssUtils.h"
#include "Utilities/Time/VantorTimeExtensions.h"
#include "View/MissionSetup/SquadMissionWidget.h"
#include "View/Widgets/CostWidgets.h"
#include "View/Widgets/Tooltips/TooltipControllerBehaviour.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Label.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/Vantor/Wallet/VantorWallet.h"

template struct reflect::Class<Tessarin::SkipSquadMissionPopup, Tessarin::Popup,
                               Tessarin::SkipSquadMissionPopupFields>;
template struct reflect::Class<Tessarin::SkipSquadMissionExtendedPopup, Tessarin::SkipSquadMissionPopup,
                               Tessarin::SkipSquadMissionExtendedPopupFields>;

namespace Tessarin {

void SkipSquadMissionPopup::FillData(SkipSquadMissionPopupData& data, const ActionInstance& action,
                                     const GameDefinitions& gameDefinitions) {
  data.TitleLocalizationKey = "squadMission_Skip_Mission_title";
  data.DescriptionLocalizationKey = "squadMission_Skip_Mission_desc";
  data.ActionInstance = action;
  // Stores the address of what the utility returns, not a copy, so that object has to outlive the
  // popup data. CostId is read through this pointer and therefore has to be set after it.
  data.ActionParameters = &SquadMissionUtils::GetMissionActionParameters(gameDefinitions);
  data.CostId = data.ActionParameters->currencyId;
  data.ItemId = "";
}

void SkipSquadMissionPopup::UpdateData(const Args& args) {
  Popup::UpdateData(args);
  _data = args.Read<Parameters>();
  const ILocalizationProvider& texts = *GetLocalizationProvider();
  _titleText->setText(texts.GetText(_data->TitleLocalizationKey));
  _descriptionText->setText(
      texts.GetText(_data->DescriptionLocalizationKey, ToFormat(_data->DescriptionLocalizationArguments)));
  _purchaseSkipButton->Init(GetSessionSpritesContainer());
  _adSkipButton->Init(GetSessionSpritesContainer());

  // Replaces any poller left from earlier data, so only the price of the current mission can reach
  // ShowCost.
  _skipCostPoller.emplace(_data->ActionInstance, *_data->ActionParameters,
                          GetUserDataController()->GetTime());
  _skipCostPoller->OnCostChanged.add(this, &SkipSquadMissionPopup::ShowCost);
  // Draws the first price directly instead of waiting for a change to be reported.
  ShowCost(_skipCostPoller->GetCurrentCost());
  _adSkipButton->UpdateButton(*_freePurchaseButtonData, texts.GetText("btn_Watch"), /*costId=*/{});
  // Some squad missions have no advert that could end them.
  _advert->setActive(!_data->ActionInstance.customData.adSkipCosts.empty());
  ShowAdvertSkips();
}

void SkipSquadMissionPopup::OnStartOpening() {
  Popup::OnStartOpening();
  // Clears the choice made in an earlier opening. SquadMissionActionWidget reads it when the popup
  // closes, to decide whether its buttons become usable again.
  _isSkipRequested = false;
  Listen(_cancelButton->onClicked, &SkipSquadMissionPopup::RequestClose);
  Listen(_purchaseSkipButton->GetButton().onClicked, [this] { RequestSkip(_data->OnPurchaseClicked); });
  Listen(_adSkipButton->GetButton().onClicked, [this] { RequestSkip(_data->OnAdSkipClicked); });
  Listen(GetUserDataController()->GetWallet().OnAvailableCurrenciesChanged,
         &SkipSquadMissionPopup::ShowAdvertSkips);
}

void SkipSquadMissionPopup::OnStartClosing() {
  Popup::OnStartClosing();
  // Without a poller onUpdate returns at once, so a closing popup no longer polls or asks to be
  // closed.
  _skipCostPoller.reset();
}

void SkipSquadMissionPopup::onUpdate() {
  if (!_skipCostPoller) return;
  _skipCostPoller->Poll();
  // Nobody pays for a squad that is back.
  if (VantorTimeExtensions::SecondsUntil(GetUserDataController()->GetTime(),
                                         _data->ActionInstance.computedEndDate) <= 0)
    RequestClose();
}

void SkipSquadMissionPopup::ShowCost(float cost) {
  // Drops the fraction once, so that the number shown and the number compared with the balance
  // agree: a cost of 12.9 appears as 12, and a balance of 12 is enough.
  const int price = static_cast<int>(cost);
  const bool canPay =
      UserDataUtils::GetForeseenBalance(GetUserDataController()->GetWallet(), _data->CostId) >= price;
  const std::string amount = GetLocalizationProvider()->GetInt(price);
  const std::string text = canPay ? amount : InjectCssUtils::InjectCssColor(amount, _notEnoughCurrencyColor);
  _purchaseSkipButton->UpdateButton(*_regularPurchaseButtonData, text, _data->CostId);
  _purchaseSkipButton->SetInteractable(canPay);
}

void SkipSquadMissionPopup::ShowAdvertSkips() {
  const Text id = Constants::Currencies::kSquadFreeSkip;
  const int left = UserDataUtils::GetForeseenBalance(GetUserDataController()->GetWallet(), id);
  const List<Currency>& currencies = GetGameDefinitionDataController()->GetCurrencies();
  // A currency that the definitions don't list gives a limit of 0, which affects the counter text
  // only. Whether the button works depends on the balance alone.
  const auto currency = std::ranges::find(currencies, id, &Currency::id);
  const int most = currency == currencies.end() ? 0 : currency->maxLimit;
  _adSkipsLeftText->setText(GetLocalizationProvider()->GetText("shop_Counter_Left", {left, most}));
  _adSkipButton->SetInteractable(left > 0);
}

void SkipSquadMissionPopup::RequestSkip(const Event<SkipSquadMissionPopupData&>& event) {
  // Set before the event runs, so that whatever its listeners trigger already sees the choice.
  _isSkipRequested = true;
  // The popup may show another one afterwards.
  const std::shared_ptr<SkipSquadMissionPopupData> data = _data;
  // The local pointer keeps the data alive during the call, and with it the event, which is a
  // member of that data. If a listener reopens this popup with other data, _data no longer matches
  // and the new offer stays open.
  event(*data);
  if (data == _data) RequestClose();
}

bool SkipSquadMissionPopup::BackRequested(bool isFTUECurrentlyPlaying) {
  // An open tooltip uses up the back request; the popup handles it only when there was no tooltip
  // to hide.
  return GetTooltipController()->TryHideTooltip() || Popup::BackRequested(isFTUECurrentlyPlaying);
}

// ---- The popup with the mission's card

void SkipSquadMissionExtendedPopup::UpdateData(const Args& args) {
  SkipSquadMissionPopup::UpdateData(args);
  if (!_squadMissionWidget) return;
  const Parameters data = args.Read<Parameters>();
  // Popups is left out and stays null, and SquadMissionActionWidget ignores clicks on its skip
  // button in that case.
  _squadMissionWidget->Setup(data->ActiveSquadMission,
                             {.Localization = GetLocalizationProvider(),
                              .Sprites = GetSessionSpritesContainer(),
                              .Characters = data->CharacterDatabase,
                              .UserData = GetUserDataController(),
                              .GameDefinitions = GetGameDefinitionDataController(),
                              .Time = GetVantorTime(),
                              .Rewards = GetRewardController(),
                              .Tooltips = GetTooltipController()},
                             /*isHighlighted=*/false);
  // Comes after Setup, because SquadMissionCharacterWidget::Initialize switches the highlight off.
  _squadMissionWidget->HighlightCharacter(data->CharacterId);
}

void SkipSquadMissionExtendedPopup::OnStartClosing() {
  SkipSquadMissionPopup::OnStartClosing();
  if (_squadMissionWidget) _squadMissionWidget->Teardown();
}

}  // namespace Tessarin
