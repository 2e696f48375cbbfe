#pragma once
#include "support/GameTest.h"

namespace Tessarin {

// Base of playthroughs in which the game is played only by touches, as a person would. Each touch happens as
// soon as it is possible.
//
//   ASSERT_TRUE(touch("ShopButton"));    // The element's name for the tutorial.
//   ASSERT_TRUE(press("btn_Claim"));     // The key of the button's label.
//   ASSERT_TRUE(returnToTheMap());
class PersonAtPlay : public GameTest {
 protected:
  explicit PersonAtPlay(backend::BackendSettings settings = {});
  ~PersonAtPlay() override;
  using Finder = std::function<const SceneObject*()>;  // Returns null while the object doesn't exist.

  // The same seed gives the same luck and the same frames, which come as unevenly as on a busy phone. Whoever measures how
  // hard fights are seeds only the luck: a late frame would count as a late warning.
  static void setSeed(int seed);

  // As in other tests. But whatever he waits for, watchFrame() is called in each frame, and may end it by an exception.
  [[nodiscard]] Result waitUntil(const Condition& condition, double seconds = 120);
  [[nodiscard]] Result playUntil(const Condition& condition, double seconds = 120);
  void wait(double seconds);
  virtual void watchFrame() {}

  void touchAt(Vec2 point);
  // The finger rests before it is lifted, so that the list doesn't scroll on.
  void swipe(Vec2 from, Vec2 to);
  [[nodiscard]] Result touch(const Finder& find, double seconds = 10);
  [[nodiscard]] Result touch(std::string_view element, double seconds = 10);
  [[nodiscard]] Result touchIcon(std::string_view icon, double seconds = 10);  // For example "arrow-left".
  // The same for objects on the map or in a list: swipes until the object is visible.
  [[nodiscard]] Result seekAndTouch(const Finder& find);

  // Returns the element with that name for the tutorial if it could be touched now.
  static const SceneObject* findElement(std::string_view element);

  // Returns whether the map is ready for the player's choice, with nothing open above it.
  static bool isAtTheMap();
  // Answers questions, follows the tutorial, and closes all menus.
  [[nodiscard]] Result returnToTheMap(double seconds = 300);
  // Returns whether a lesson had begun by itself. He has followed it to its end then.
  bool followALesson();
  // Closes the game at the map, and launches it again hours later.
  [[nodiscard]] Result comeBackLater(double hours);

  // From now on he presses "Try again" whenever the game asks for it.
  static void keepTrying();

  // Returns what the player can spend.
  static std::int32_t balance(std::string_view currency);

  // Prints a line with the minutes played so far, so that a failure can be understood from the test's output.
  void tell(const std::string& what) const;

 private:
  double secondsBefore_ = 0;  // Before this launch.

  static bool isBeingTaught();
};

}  // namespace Tessarin
