#pragma once
#include "Data/Store/StoreOffer.h"
#include "support/ScreenSamples.h"

namespace Tessarin {

class GameDefinitions;

// The offers of the sample content, as a player has them who has just begun. Products of the phone's store cost $4.99.
std::vector<std::shared_ptr<IStoreOffer>> MakeSampleOffers(const GameDefinitions& definitions);

// Those of the shop and of its popups.
std::vector<ScreenSample> GetShopSamples();

}  // namespace Tessarin
