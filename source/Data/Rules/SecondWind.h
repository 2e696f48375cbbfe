#pragma once
#include <string_view>

// The offers by which a hero who has fallen gets up again. Whose mission breaks off after that gets his amber back.
namespace Tessarin::SecondWind {

constexpr std::string_view kOfferForAmber = "Offer_Second_Wind", kOfferForAdvert = "Offer_Second_Wind_Ads";

}  // namespace Tessarin::SecondWind
