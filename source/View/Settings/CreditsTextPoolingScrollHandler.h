#pragma once
#include "View/Widgets/Lists/MultiplePoolingScrollHandler.h"
#include "engine/assets/Sprite.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class SpritesContainer;

struct CreditsTextWidgetFields {
  Ref<Label> _text;  // Either may be null.
  Ref<Picture> _image;
};

// One entry of a long text: some lines, or a picture.
class CreditsTextWidget final : public Component, CreditsTextWidgetFields {
 public:
  void Setup(const std::optional<std::string>& text, const Ref<Sprite>& sprite);  // The sprite comes first.
  void SetText(const std::string& text) const;
  void SetImage(const Ref<Sprite>& sprite) const;  // The widget becomes as high as the sprite.
  void Clean();

  float GetPreferredTextHeight(const std::string& text, float width) const;  // Keeps the text.

 protected:
  void validate() override;
};

struct CreditsTextPoolingScrollHandlerFields {
  Ref<CreditsTextWidget> _creditsTextWidget;  // Used only to measure texts.
};

// The list of them. An entry "<img>KEY</img>" is the sprite with that key, or stays text when there is none.
class CreditsTextPoolingScrollHandler final : public MultiplePoolingScrollHandler,
                                              CreditsTextPoolingScrollHandlerFields {
 public:
  static constexpr const char *kText = "text", *kImage = "image";
  static constexpr std::string_view kImgTag = "<img>", kImgEndTag = "</img>";

  static const char* GetElementType(std::string_view entry);

  using MultiplePoolingScrollHandler::SetupScroll;
  void SetupScroll(std::vector<Text> elementTypes, std::vector<std::string> creditsText,
                   Ref<SpritesContainer> sessionSpritesContainer);

  Ref<Sprite> GetImage(int index) const;  // None for a text.
  float GetItemSize(int index) const override;

 protected:
  void UpdateShownItems(int numberOfHiddenItemsAbove, int numberOfShownItems) override;

 private:
  std::vector<std::string> _creditsText;
  mutable std::vector<std::optional<float>> _itemSizes;  // Caches the sizes that have been asked for.
  Ref<SpritesContainer> _sessionSpritesContainer;
};

}  // namespace Tessarin
