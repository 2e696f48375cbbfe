/*
 * Turns the store definitions of the sample content into offers and returns functions that open
 * the shop and its popups with them. GetShopSamples only pairs names with these functions. When
 * one that shows an offer of the content runs, it takes the definitions from the view itself,
 * makes the offers anew and passes them to Open. Products and pictures are shared through
 * GetSampleShop, whereas the stamina refills are put together by hand.
 */
#include "Core/VantorGameDefinitionDataController.h"
#include "Data/Popups/ShopPopupData.h"
#include "Data/Store/StoreOffer.h"
#include "GameData/GameContent.h"
#include "View/Shop/ShopRewardDetailPopup.h"
#include "View/Shop/ShopView.h"
#include "engine/services/PurchaseStore.h"
#include "framework/UI/View.h"
#include "support/FakeOffer.h"
#include "support/SampleSession.h"
#include "support/ScreenSamples.h"

namespace Tessarin {

using Aldoran::UI::View;
using Texts = Aldoran::Localization::ILocalizationProvider;

namespace {

// Answers every id with the same product, so a price never depends on which offer asks. The
// pointer leads into this object and is valid only as long as it lives.
struct SampleProducts final : Service, IPremiumProducts {
  StoreProduct product{.localizedPriceText = "$4.99", .localizedPrice = 4.99, .availableToPurchase = true};
  const StoreProduct* GetProduct(std::string_view) const override { return &product; }
};

struct SampleShop {
  std::shared_ptr<SampleProducts> products = std::make_shared<SampleProducts>();
  std::shared_ptr<WwwSpritesController> pictures = std::make_shared<WwwSpritesController>();
};

// One shop serves all samples. The offers are created with a plain pointer to its products, so
// these must not belong to a single call.
SampleShop& GetSampleShop() {
  static Static<SampleShop> shop;
  return *shop;
}

// The offers of the sample content for a new player. Products of the phone's store cost $4.99.
std::vector<std::shared_ptr<IStoreOffer>> MakeSampleOffers(const GameDefinitions& definitions) {
  std::vector<std::shared_ptr<IStoreOffer>> offers;
  for (const auto& [id, definition] : definitions.GetStoreOffers()) {
    const auto offer = StoreOffer::CreateFrom(definition, GetSampleShop().products.get());
    StoreOfferStateData state{.id = id};
    // Each tier needs a state of its own. Its start lies 3'600 before the session's present time,
    // so the tier has already begun.
    for (std::size_t i = 0; i < definition.tiers.size(); ++i)
      state.tiers.push_back({.startTimestamp = static_cast<std::int64_t>(SampleSession::kNow) - 3'600});
    offer->UpdateState(state);
    offers.push_back(offer);
  }
  // Linking takes a second pass, because an offer may override one that comes later in the
  // definitions and has not been made in the first.
  for (const auto& offer : offers) {
    const auto& definition = definitions.GetStoreOffers().at(offer->GetId());
    // Only the first tier's override counts, so each definition must have at least one tier. An id
    // that matches no offer leaves the offer unlinked.
    const auto overridden =
        std::ranges::find(offers, Text(definition.tiers.front().gameSpecificData.overrides),
                          [](const auto& each) { return each->GetId(); });
    // The cast in here relies on each entry of the list coming from StoreOffer::CreateFrom above.
    if (overridden != offers.end())
      std::static_pointer_cast<StoreOffer>(offer)->SetOverridenOffer(*overridden);
  }
  return offers;
}

std::shared_ptr<IStoreOffer> FindSampleOffer(const View& view, std::string_view id) {
  // Throws std::bad_cast if the view is no IGameContentView.
  const auto& definitions = dynamic_cast<const IGameContentView&>(view).GetGameDefinitionDataController();
  for (const auto& offer : MakeSampleOffers(*definitions))
    if (offer->GetId() == id) return offer;
  // A misspelt id ends the sample here instead of opening a popup without an offer.
  throw NotFoundError("no offer " + std::string(id));
}

// The function that is returned keeps the bare pointer, so the focus has to be a string literal or
// live as long. The same holds for the ids in the functions below.
auto OpenShop(const char* focus) {
  return [=](View& view, const Texts&) {
    auto& shop = dynamic_cast<ShopView&>(view);
    // The shop gets its pictures before Open hands it the offers.
    shop.Initialize(GetSampleShop().pictures, {true, true, true});
    shop.Open(Args(ShopView::Parameters{MakeSampleOffers(*shop.GetGameDefinitionDataController()), focus}));
  };
}

void OpenPurchase(View& view, const Texts&) {
  const auto data = std::make_shared<ShopPurchasePopupData>();
  data->WwwSpritesController = GetSampleShop().pictures;
  data->StoreOffer = FindSampleOffer(view, "Offer_Coins");
  view.Open(Args(data));
}

auto OpenDetails(const char* offerId) {
  return [=](View& view, const Texts&) {
    dynamic_cast<ShopRewardDetailPopup&>(view).Initialize(GetSampleShop().pictures);
    const auto data = std::make_shared<ShopRewardDetailPopupData>();
    data->StoreOffer = FindSampleOffer(view, offerId);
    view.Open(Args(data));
  };
}

auto OpenSale(const char* saleId, bool isDirectPurchase = true) {
  // The popup's data holds only a plain pointer to the sale, so the function owns it and must
  // outlive the open popup. Copies of the function share one sale, which each opening overwrites.
  // As it is a copy of the definition, changing isDirectPurchase leaves the content untouched.
  return [=, shown = std::make_shared<DataModels::Sale>()](View& view, const Texts&) {
    const auto& definitions = dynamic_cast<IGameContentView&>(view).GetGameDefinitionDataController();
    const auto data = std::make_shared<SalesPopupData>();
    *shown = definitions->GetGameContent().Sales.at(saleId);
    shown->isDirectPurchase = isDirectPurchase;
    data->Sale = shown.get();
    data->StoreOffer = FindSampleOffer(view, data->Sale->shopOfferId);
    data->WwwSpritesController = GetSampleShop().pictures;
    view.Open(Args(data));
  };
}

void OpenConfirmPayment(View& view, const Texts&) {
  const auto data = std::make_shared<ConfirmPaymentPopupData>();
  data->TitleLocalizationKey = "shop_confirm_title";
  data->DescriptionLocalizationKey = "Offer_Coins_desc";
  data->CostData = Cost{"SC", 250, "currency"};
  view.Open(Args(data));
}

auto OpenNotEnough(const char* currencyId, bool canPurchase) {
  return [=](View& view, const Texts&) {
    const auto data = std::make_shared<NotEnoughCurrencyPopupData>();
    data->CurrencyId = currencyId;
    data->Price = 1'250;
    data->CanPurchaseCurrency = canPurchase;
    view.Open(Args(data));
  };
}

// Makes an offer with one cost and one reward, without any definition from the content. For
// example, "Amber" with 30 and a cost of 10 HC gives 30 Stamina for 10 HC.
std::shared_ptr<FakeOffer> MakeRefill(const char* id, int amount, Cost cost) {
  const auto offer = std::make_shared<FakeOffer>(id);
  offer->tier.costs = {std::move(cost)};
  offer->tier.rewards = {{{"Stamina", amount, "currency"}}};
  return offer;
}

// Without a required amount, the popup gets the texts of a plain refill. With one, such as 40, it
// gets those for missing stamina and the amount itself.
auto OpenStamina(std::optional<int> required) {
  return [=](View& view, const Texts&) {
    const auto data = std::make_shared<StaminaRefillPopupData>();
    data->StaminaId = "Stamina";
    data->TitleKey = required ? "missing_stamina_title" : "stamina_refill_title";
    data->DescriptionKey = required ? "missing_stamina_desc" : "stamina_refill_desc";
    data->RequiredStamina = required;
    data->AreAdsEnabled = true;
    data->StoreOffer1 = MakeRefill("Amber", 30, {"HC", 10, "currency"});
    const auto advert = MakeRefill("Advert", 30, {"Ad_Stamina", 1, "ad"});
    // Only the advert is limited, to one purchase; the refill for HC keeps the default.
    advert->definition.purchaseLimit = {.enabled = true, .amount = 1};
    data->StoreOffer2 = advert;
    view.Open(Args(data));
  };
}

}  // namespace

// The calls in this list only store their arguments, so no offers are made until a sample is
// opened.
std::vector<ScreenSample> GetShopSamples() {
  return {{"ShopView", OpenShop("")},
          {"ShopView-crates", OpenShop("Crate")},
          {"ShopView-amber", OpenShop("HC")},
          {"ShopView-club", OpenShop("VIP")},
          {"ShopPurchasePopup", &OpenPurchase},
          {"ShopRewardDetailPopup", OpenDetails("Offer_Crate_Harbour")},
          {"SalesPopup", OpenSale("Sale_Amber")},
          {"SalesPopup-shop", OpenSale("Sale_Starter", /*isDirectPurchase=*/false)},
          {"ConfirmPaymentPopup", &OpenConfirmPayment},
          {"NotEnoughCurrencyPopup", OpenNotEnough("HC", true)},
          {"NotEnoughCurrencyPopup-stay", OpenNotEnough("DinoXP", false)},
          {"StaminaRefillPopup", OpenStamina({})},
          {"StaminaRefillPopup-mission", OpenStamina(40)}};
}

}  // namespace Tessarin
