/*
 * Picks the sale for a moment in one pass over the table, keeping the best candidate so far.
 */
#include "GameData/Sales.h"

namespace DataModels {

const Sale* ChooseSale(const Map<Sale>& sales, const CutPoint& moment,
                       const std::function<bool(const Sale&)>& mayShow) {
  const Sale* chosen = nullptr;
  for (const auto& [id, sale] : sales) {
    const bool isHere = std::ranges::any_of(sale.cutPoints, [&](auto& cutPoint) {
      return cutPoint.location == moment.location && cutPoint.enter_Exit == moment.enter_Exit;
    });
    // With priorities 2, 1 and 1 the third sale wins. mayShow is asked only about enabled sales
    // for this moment.
    if (sale.enabled && isHere && mayShow(sale) && (!chosen || sale.priority <= chosen->priority))
      chosen = &sale;
  }
  return chosen;
}

}  // namespace DataModels
