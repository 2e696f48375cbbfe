#pragma once
#include "Utilities/Widgets/UXIdSubstringProvider.h"

namespace Tessarin {

// Lets guided sequences find a part of an offer's card by the offer's id.
class ShopItemWidgetButton final : public UXIdSubstringProvider {
 public:
  void Setup(Text shopOfferId);
  void Clear();
  std::optional<Text> TryGetUXIdSubstring() const override;

 private:
  Text _shopOfferId;
};

}  // namespace Tessarin
