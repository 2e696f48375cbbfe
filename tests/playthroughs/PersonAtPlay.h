#pragma once
#include "support/GameTest.h"

namespace Tessarin {

// Base of playthroughs in which somebody plays as people do: by touches alone, each as soon as it is possible.
//
//   ASSERT_TRUE(touch("ShopButton"));    by the name that it has for the tutorial
//   ASSERT_TRUE(press("btn_Claim"));     by the key of its label
//   ASSERT_TRUE(returnToTheMap());
class PersonAtPlay : public GameTest {
 protected:
  explicit PersonAtPlay(backend::BackendSettings settings = {});
  ~PersonAtPlay() override;
  using Finder = std::function<const SceneObject*()>;  // null while it isn't there

  void touchAt(Vec2 point);
  void swipe(Vec2 from, Vec2 to);  // The finger rests before it lifts, so nothing glides on.
  [[nodiscard]] Result touch(const Finder& find, double seconds = 10);
  [[nodiscard]] Result touch(std::string_view element, double seconds = 10);
  [[nodiscard]] Result touchIcon(std::string_view icon, double seconds = 10);  // "arrow-left"
  // The same for what he may have to look for on the map or in a list: he swipes until he sees it.
  [[nodiscard]] Result seekAndTouch(const Finder& find);

  // What he could touch now, by the name that it has for the tutorial.
  static const SceneObject* findElement(std::string_view element);

  // The map waits for his choice, and nothing else does.
  static bool isAtTheMap();
  // He answers what asks him something, does what a lesson wants, and leaves every menu.
  [[nodiscard]] Result returnToTheMap(double seconds = 300);
  // He puts the phone away on the map, and launches the game again hours later.
  [[nodiscard]] Result comeBackLater(double hours);

  // What he may spend.
  static std::int32_t balance(std::string_view currency);

  // A line in the test's output, so that a failure can be understood from it. It begins with the minutes he has played.
  void tell(const std::string& what) const;

 private:
  double secondsBefore_ = 0;  // This launch.

  static bool isBeingTaught();
};

}  // namespace Tessarin
