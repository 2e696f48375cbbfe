/*
 * Sets up the row of tabs on the first fill and updates it on later ones.
 */
#include "View/Shop/ShopTabPoolingScrollHandler.h"

template struct reflect::Class<Tessarin::ShopTabPoolingScrollHandler, Tessarin::UniformPoolingScroll>;

namespace Tessarin {

// Keeps the scroll position.
void ShopTabPoolingScrollHandler::FillScroll(int count) {
  // The exchange returns the old flag, so SetCount runs once.
  std::exchange(_isFilled, true) ? UpdateScroll(count) : SetCount(count);
}

}  // namespace Tessarin
