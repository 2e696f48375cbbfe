#pragma once
#include "Core/Sprites/SpritesContainer.h"
#include "State/BackButtonController.h"
#include "View/Popups/PopupController.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"
#include "View/TessarinView.h"
#include "engine/assets/AssetUse.h"
#include "engine/reflection/Records.h"
#include "framework/DependencyResolution/Resolver.h"
#include "framework/Localization/ILocalizationProvider.h"
#include "framework/UI/ViewControllerBehaviour.h"
#include "player/Screen.h"
#include "support/AnalyticsRecorder.h"
#include "support/FrameworkTest.h"
#include "support/SampleSession.h"
#include "support/Touches.h"
#include "support/ViewTemplates.h"

namespace Tessarin {

// Base of tests that use the game's own screens like a player. They have the templates, English texts, the
// queue of popups and the back key, but no states. Buttons are identified by the keys of their texts.
//
// Tests for screens with content or the player's data derive from SessionScreenTest.
class ScreenTest : public FrameworkTest, public Tracked {
 protected:
  using Words = std::vector<std::string>;

  enum class With { Texts, SampleSession };
  explicit ScreenTest(With services = With::Texts)
      : _sampleSession(services == With::SampleSession ? std::make_unique<SampleSession>(texts) : nullptr) {
    speak("en-US");
    views->SetAnalyticsDispatcher(analytics);
  }

  void speak(const char* culture) const {
    const auto load =
        texts->LoadCulture(Aldoran::Localization::Culture(culture), Aldoran::Localization::TextSet::Complete);
    frames(3);
    EXPECT_TRUE(load.result());
  }

  // Returns the view from its template, closed and with all its services.
  View& load(const std::string& name) {
    View& view = *views->InstantiateView(
        *_templates.emplace_back(AssetUse::of(GetViewTemplates().at(name))).get<View>());
    Routine::start(ui->LoadViews({view.GetViewType()}));
    frames(2);
    return view;
  }
  template <class T>
  T& load() {
    return dynamic_cast<T&>(load(ViewType::Of<T>().Name));
  }

  static void finishAnimations() { frames(10); }

  static bool shows(std::string_view key) { return player::Screen::shows(player::Screen::wording(key)); }
  static bool showsText(std::string_view text) { return player::Screen::shows(text); }
  static bool canPress(std::string_view key) {
    return player::Screen::findButton(player::Screen::wording(key)).has_value();
  }

  // These wait for the previous animations and for their own.
  static void press(std::string_view key) {
    finishAnimations();
    const auto point = player::Screen::findButton(player::Screen::wording(key));
    ASSERT_TRUE(point) << "no button \"" << key << "\" can be reached";
    tapAt(*point);
    finishAnimations();
  }
  static void tapBackground() {
    finishAnimations();
    tapAt({5, 5});
  }
  void pressBack() {
    finishAnimations();
    pressBackAtOnce();
  }
  void pressBackAtOnce() {
    pressBackKey();
    _backButton.Update();
  }

  // Returns a function that adds the word to `heard`.
  auto note(std::string word) {
    return [this, word = std::move(word)] { heard.push_back(word); };
  }
  Words takeHeard() { return std::exchange(heard, {}); }

  SampleSession& GetSampleSession() const { return *_sampleSession; }

 private:
  SessionViewServices MakeServices() const {
    return _sampleSession ? _sampleSession->GetViewServices()
                          : SessionViewServices{.spritesContainer = sprites.get()};
  }
  UISubsystemDependencies MakeDependencies() const {
    auto& behaviour = SceneObject::create("UI").add<ViewControllerBehaviour>();
    reflect::fillFields(behaviour, Json::parse(R"({"_analyticsEnabled": true})"));
    return {std::make_shared<ViewController>(), texts, &behaviour};
  }

  std::vector<AssetUse> _templates;

 protected:
  Words heard;
  const std::shared_ptr<ILocalizationProvider> texts = Resolver::GetInstance<ILocalizationProvider>();

 private:
  const std::unique_ptr<SampleSession> _sampleSession;

 protected:
  const std::shared_ptr<AnalyticsRecorder> analytics = std::make_shared<AnalyticsRecorder>();
  const std::shared_ptr<SpritesContainer> sprites =
      _sampleSession ? _sampleSession->sprites : std::make_shared<SpritesContainer>();
  const std::shared_ptr<TessarinSessionUISubsystem> ui =
      std::make_shared<TessarinSessionUISubsystem>(MakeDependencies(), MakeServices());
  const std::shared_ptr<ViewController> views = ui->GetViewController();
  const std::shared_ptr<TessarinPersistentUISubsystem> emptyPersistentUI =
      std::make_shared<TessarinPersistentUISubsystem>(MakeDependencies(), nullptr);
  const std::shared_ptr<PopupController> popups = std::make_shared<PopupController>(ui, emptyPersistentUI);

 private:
  BackButtonController _backButton{emptyPersistentUI, ui, nullptr};
};

// Adds the sample content and a player's data.
class SessionScreenTest : public ScreenTest {
 protected:
  SessionScreenTest() : ScreenTest(With::SampleSession) {}

  SampleSession& session = GetSampleSession();
};

}  // namespace Tessarin
