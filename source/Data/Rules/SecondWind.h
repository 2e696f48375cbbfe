#pragma once
#include <string_view>

// The offers by which a hero who has fallen gets up again. Who has paid amber without getting up, or
// whose mission breaks off after that, gets it back.
namespace Tessarin::SecondWind {

constexpr std::string_view kOfferForAmber = "Offer_Second_Wind", kOfferForAdvert = "Offer_Second_Wind_Ads";

}  // namespace Tessarin::SecondWind
