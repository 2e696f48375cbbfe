#pragma once
#include "View/FTUEView.h"
#include "View/Popups/Popup.h"
#include "View/TessarinPersistentUISubsystem.h"
#include "View/TessarinSessionUISubsystem.h"
#include "engine/assets/AssetUse.h"
#include "framework/AddressableAssets/LoadingTest.h"

namespace Tessarin {

using Aldoran::UI::ViewContext;
using Aldoran::UI::ViewState;

// A view of the framework that records its steps. A "+" after a step means that its object was active.
struct DiaryView : View {
  std::string Story() { return std::exchange(story, {}); }
  bool refuses = false;
  std::function<void()> atEndOfOpening;
  std::string story;

  Steps Initialize() override;
  bool ShouldOpen(const Args&) override { return !refuses; }
  void PrepareOpening(const Args&) override { Note("prepare"); }
  void UpdateData(const Args&) override { Note("update"); }
  void OnStartOpening() override { Note("startOpening"); }
  void OnEndOpening() override {
    Note("endOpening");
    if (atEndOfOpening) atEndOfOpening();
  }
  void OnStartClosing() override { Note("startClosing"); }
  void OnEndClosing() override { Note("endClosing"); }
  void Note(const std::string& step) { story += step + (object().active() ? "+ " : " "); }
};

struct FirstScreen : TessarinView, ILocalizedView, IBlurredView {};
struct SecondScreen : FTUEView {};
struct FirstPopup : Popup {
  std::function<void(const Args&)> atOpening;
  void PrepareOpening(const Args& args) override {
    if (atOpening) atOpening(args);
  }
};
struct SecondPopup : Popup {};

// Base of tests for views without the rest of the game. There are both UI subsystems, each with the layers 10
// and 20.
//
// Templates have a canvas, a group, the child canvas "Extra", a "Button", and an animator. Its states "Open",
// "Close" and "Tab" take half a second; "Glow", on a second layer, takes one second; "Stuck" can't be
// reached.
class UITest : public Aldoran::AddressableAssets::LoadingTest {
 protected:
  static constexpr const char* kAnimated =
      R"("_isOpeningAnimationEnabled": true, "_isClosingAnimationEnabled": true)";

  UITest();

  // Writes the template "views/<type>" with these fields.
  const View& Author(const std::string& type, const std::string& fields = {});
  // Creates a behaviour with its layers, and the given components on the same object.
  UISubsystemDependencies MakeRoot(const std::string& components = {});

  template <class T>
  T& Add(const BaseUISubsystem& ui, const std::string& fields = {}) {
    return dynamic_cast<T&>(*ui.GetViewController()->InstantiateView(Author(ViewType::Of<T>().Name, fields)));
  }
  template <class T>
  T& Add(const std::string& fields = {}) {
    return Add<T>(*sessionUI, fields);
  }

  static void Finish(Steps steps);
  static void Hear(std::shared_ptr<IAldoranLogger>& channel);

  std::shared_ptr<TessarinPersistentUISubsystem> persistentUI;
  std::shared_ptr<TessarinSessionUISubsystem> sessionUI;
  std::vector<AssetUse> files;  // All files that were written.

 private:
  SceneObject& Read(const std::string& file, const std::string& content);
};

}  // namespace Tessarin
