/*
 * Shows a header picture, a description and a footer picture once the pictures have been fetched,
 * with a loading widget until then. Setup starts a coroutine that loads them one after the other
 * and may outlast the content it was started for. The counter _load tells such a load that it is
 * outdated: Clear raises it, and the coroutine compares it with its own number after each wait.
 */
#include "View/Events/EventInfoWindow.h"

#include "Core/Sprites/MultiSourceSpriteController.h"
#include "Core/Sprites/SpritesContainer.h"
#include "engine/canvas/Label.h"
#include "engine/canvas/Picture.h"
#include "engine/core/OnExit.h"
#include "engine/text/Unicode.h"
#include "framework/Localization/ILocalizationProvider.h"

template struct reflect::Class<Tessarin::EventInfoWindow, engine::Component, Tessarin::EventInfoWindowFields>;

namespace Tessarin {
namespace {

// A blank uri gives no picture, a key that isn't a web one is looked up among the session's
// sprites at once, and only a web key waits for a download. The parameters are taken by value
// because the coroutine keeps them while suspended.
Task<Ref<Sprite>> GetEventPictureAsync(Text uri, Ref<MultiSourceSpriteController> web,
                                       Ref<const SpritesContainer> sessionSprites) {
  if (isBlank(uri)) co_return nullptr;
  if (!WwwSpritesController::IsStringValidWwwSpriteKey(uri)) co_return sessionSprites->GetSprite(uri);
  co_return co_await web->GetSpriteAsync(std::string(uri.view()));
}

}  // namespace

void EventInfoWindow::Setup(Content content, Ref<MultiSourceSpriteController> spritesController,
                            Ref<const SpritesContainer> sessionSprites, const ILocalizationProvider& texts) {
  // Raises _load before it is passed on below, which makes any earlier load outdated. It also
  // empties the description, so a blank key leaves no old text.
  Clear();
  if (!isBlank(content.DescriptionKey)) _description->setText(texts.GetText(content.DescriptionKey));
  // Comes before the load, as the end of the load shows the parts; in the other order a quick load
  // could be hidden again.
  ShowParts(/*areLoaded=*/false);
  forget(GetHeaderAndFooterAsync(this, _load, std::move(content), std::move(spritesController),
                                 std::move(sessionSprites)));
}

Task<> EventInfoWindow::GetHeaderAndFooterAsync(Ref<EventInfoWindow> window, int load, Content content,
                                                Ref<MultiSourceSpriteController> spritesController,
                                                Ref<const SpritesContainer> sessionSprites) {
  // If this load holds 4 and Clear has moved _load to 5, or if the window is gone, the result is
  // dropped.
  const auto isWanted = [window, load] { return window && window->_load == load; };
  // Runs however the coroutine ends, so a failed picture doesn't leave the loading widget on. An
  // outdated load changes nothing, since the newer one shows its own parts.
  const engine::OnExit show([&] {
    if (isWanted()) window->ShowParts(/*areLoaded=*/true);
  });
  const Ref<Sprite> header =
      co_await GetEventPictureAsync(content.HeaderUri, spritesController, sessionSprites);
  if (!isWanted()) co_return;
  window->_headerImage->setSprite(header);
  const Ref<Sprite> footer =
      co_await GetEventPictureAsync(content.FooterUri, spritesController, sessionSprites);
  if (isWanted()) window->_footerImage->setSprite(footer);
}

void EventInfoWindow::ShowParts(bool areLoaded) {
  // A picture that wasn't found stays hidden even after loading, so the sprites have to be set
  // before this call.
  _headerImage->object().setActive(areLoaded && _headerImage->sprite());
  _description->object().setActive(areLoaded);
  _footerImage->object().setActive(areLoaded && _footerImage->sprite());
  _loadingWidget->setActive(!areLoaded);
}

void EventInfoWindow::Clear() {
  ++_load;
  _headerImage->setSprite(nullptr);
  _footerImage->setSprite(nullptr);
  _description->setText("");
}

}  // namespace Tessarin
