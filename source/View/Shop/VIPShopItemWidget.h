#pragma once
#include "GameData/Subscriptions.h"
#include "View/Shop/BaseShopItemWidget.h"

namespace Tessarin {

struct VIPBundleContentWidgetFields {
  Ref<Label> _titleText, _subtitleText;
  Ref<Picture> _sprite;
};

// A line that describes one benefit of a subscription.
class VIPBundleContentWidget final : public Component, VIPBundleContentWidgetFields {
 public:
  void Setup(Text title, Text subtitle, Text spriteKey, Ref<const SpritesContainer> spritesContainer,
             std::shared_ptr<WwwSpritesController> wwwSpritesController);
  void Teardown();

 protected:
  void onEnabled() override;

 private:
  void SetupImage();
  void ShowSprite(const Ref<Sprite>& sprite);

  Ref<const SpritesContainer> _spritesContainer;
  std::shared_ptr<WwwSpritesController> _wwwSpritesController;
  Text _spriteKey;
  WwwSpriteLoad _wwwSprite;
  bool _isPictureDue = false;
};

struct VIPShopItemWidgetFields {
  List<Ref<VIPBundleContentWidget>> bundleContentWidgets;
};

// The card of a subscription.
class VIPShopItemWidget final : public BaseShopItemWidget, VIPShopItemWidgetFields {
 public:
  void UpdateOffer() override;
  void Clear() override;

 protected:
  void UpdateDescription() override;

 private:
  const DataModels::VIP* FindVIP() const;
  void ClearBundles();
  void ShowBundles();
  // Returns the values for the placeholders of a line: the amounts of a reward, a perk or a calendar.
  std::vector<int> GetBundleAmounts(const DataModels::VIP& vip,
                                    const DataModels::VIPOfferLocalizationData& line) const;
  std::vector<int> GetCalendarAmounts(const Text& calendarId, const Text& targetId) const;
};

}  // namespace Tessarin
