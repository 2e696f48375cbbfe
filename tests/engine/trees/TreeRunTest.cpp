/*
 * Runs trees tick by tick and checks which tasks start and end, and in which order. The helpers
 * build the JSON of a tree as text; run() sets it going, and tick() returns what the tasks wrote
 * meanwhile, with "a(" for a start and "a)" for an end. Variables set between ticks provoke
 * aborts, and onEntry, which is called with entries of the diary, lets a test step in while a task
 * is starting or ending.
 */
#include "engine/trees/TreeTest.h"

namespace engine {
namespace {

std::string doing(const std::string& name, int ticks = 1, bool fails = false) {
  return R"({"Do": {"name": ")" + name + R"(", "ticks": )" + std::to_string(ticks) +
         (fails ? R"(, "fails": true}})" : "}}");
}
std::string failing(const std::string& name, int ticks = 1) { return doing(name, ticks, true); }
// With 0 ticks a task runs until something else ends it.
std::string endless(const std::string& name) { return doing(name, 0); }
// The flag serves as the name in the diary and as the variable that is read.
std::string asking(const std::string& flag) {
  return R"({"Is": {"name": ")" + flag + R"(", "holds": "=)" + flag + R"("}})";
}

// The fields stand beside the list of children, not inside it, as in {"Repeater": [...], "times":
// 3}.
std::string parent(const std::string& type, const std::vector<std::string>& children,
                   const std::string& fields = "") {
  std::string list;
  for (const std::string& child : children) list += (list.empty() ? "" : ", ") + child;
  return "{\"" + type + "\": [" + list + "]" + (fields.empty() ? "" : ", " + fields) + "}";
}
std::string aborting(const std::string& abort, const std::vector<std::string>& children) {
  return parent("Sequence", children, R"("abort": ")" + abort + '"');
}

TEST_F(TreeTest, StockTasksRunTheirChildrenAndAnswer) {
  // The diary of each tick ends with "|"; "ok" runs only after a success.
  const std::pair<std::string, std::string> cases[] = {
      {parent("Sequence", {doing("a"), doing("b", 2)}), "a(a)b(|b)ok(ok)|"},
      {parent("Sequence", {failing("a"), doing("b")}), "a(a)|"},
      {parent("Sequence", {}), "|"},
      {parent("Selector", {failing("a", 2), doing("b"), doing("c")}), "a(|a)b(b)ok(ok)|"},
      {parent("Selector", {failing("a")}), "a(a)|"},
      {parent("Parallel", {doing("a"), doing("b", 2)}), "a(a)b(|b)ok(ok)|"},
      {parent("Parallel", {endless("a"), failing("b", 2)}), "a(b(|b)a)|"},
      {parent("Race", {endless("a"), doing("b", 2)}), "a(b(|b)a)ok(ok)|"},
      {parent("Repeater", {doing("a")}, R"("times": 3)"), "a(a)|a(a)|a(a)ok(ok)|"},
      {parent("Repeater", {failing("a")}, R"("untilFailure": true)"), "a(a)|"},
      {parent("Inverter", {failing("a", 2)}), "a(|a)ok(ok)|"},
      {parent("Inverter", {doing("a")}), "a(a)|"},
      {parent("Succeeder", {failing("a")}), "a(a)ok(ok)|"},
      {R"({"Wait": {"seconds": 0.15}})", "|||ok(ok)|"}};
  for (const auto& [task, expected] : cases) {
    files.clear();
    run(parent("Sequence", {task, doing("ok")}));
    std::string ticks;
    // The limit of nine ticks ends the test even if a tree never does. In the Parallel with the
    // endless a, the failure of b in the second tick ends a and fails the whole, so ok stays out.
    for (int i = 0; i < 9 && runner->hasActiveTasks(); ++i) ticks += tick() + '|';
    EXPECT_EQ(ticks, expected) << task;
  }
}

TEST_F(TreeTest, AChildThatIsOfferedAgainRunsOnceInATick) {
  run(parent("Insist", {doing("a")}));
  EXPECT_EQ(tick(), "a(a)");
  // A second run in the same tick could repeat without end, so it waits for the next.
  EXPECT_EQ(tick(), "a(a)");
}

TEST_F(TreeTest, AFinishedTreeStopsUnlessItRepeats) {
  notesWholeTree = true;
  run(doing("a"));
  runner->repeats = true;
  EXPECT_EQ(tick(), "a:awake a(a)");
  runner->repeats = false;
  // Awake was written once, before the first run, and complete comes after the last, not after
  // each repeat.
  EXPECT_EQ(tick(), "a(a)a:complete ");
  EXPECT_FALSE(runner->hasActiveTasks());
  EXPECT_EQ(tick(), "");
}

TEST_F(TreeTest, APauseKeepsTheTasksAndAStopEndsThemAndWakesThemAgain) {
  notesWholeTree = true;
  run(doing("a", 2));
  EXPECT_EQ(tick(), "a:awake a(");

  runner->pausesWhenDisabled = true;
  runner->setEnabled(false);
  // Starting has no effect while the runner is disabled; the next tick tells just of the pause.
  runner->start();
  EXPECT_EQ(tick(), "a:paused ");
  EXPECT_TRUE(runner->hasActiveTasks());
  runner->setEnabled(true);
  EXPECT_EQ(heard(), "a:resumed ");

  runner->pausesWhenDisabled = false;
  runner->object().setActive(false);
  // Without pausesWhenDisabled, switching off ends the task, and switching on begins from the
  // start.
  EXPECT_EQ(tick(), "a)a:complete ");
  runner->object().setActive(true);
  EXPECT_EQ(tick(), "a:awake a(");

  runner->pause();
  runner->object().destroy();
  EXPECT_EQ(tick(), "a:paused a)a:complete ");
}

TEST_F(TreeTest, NothingTicksWhileTheGameIsPaused) {
  run(doing("a"));
  Loop::timeScale = 0;
  EXPECT_EQ(tick(), "");
}

TEST_F(TreeTest, ASelfAbortEndsTheLaterChildWhenTheAnswerChanges) {
  run(parent("Selector", {aborting("Self", {asking("A"), endless("work")}), endless("rest")}));
  set("A", true);
  EXPECT_EQ(tick(), "A(A)work(");
  EXPECT_EQ(tick(), "");
  set("A", false);
  // A is asked again and fails the sequence, and the selector goes on to rest within the same
  // tick.
  EXPECT_EQ(tick(), "work)A(A)rest(");
  set("A", true);
  EXPECT_EQ(tick(), "") << "it doesn't abort lower priorities";
}

TEST_F(TreeTest, ALowerPriorityAbortEndsTheLaterBranch) {
  run(parent("Selector",
             {aborting("LowerPriority", {asking("A"), endless("flee")}),
              aborting("Both", {parent("Inverter", {asking("B")}), endless("fight")}), endless("rest")}));
  EXPECT_EQ(tick(), "A(A)B(B)fight(");
  set("B", true);
  EXPECT_EQ(tick(), "fight)B(B)rest(");
  set("B", false);
  EXPECT_EQ(tick(), "rest)B(B)fight(");
  set("A", true);
  set("B", true);
  // Both flags changed, and the earlier branch wins: B isn't even asked.
  EXPECT_EQ(tick(), "fight)A(A)flee(");
  set("A", false);
  set("B", false);
  EXPECT_EQ(tick(), "") << "neither its own branch nor a lower one aborts it";
}

TEST_F(TreeTest, AnAbortReachesAsFarUpAsCompositesPassItOn) {
  const std::string guarded = aborting("LowerPriority", {asking("A"), endless("flee")});
  // With None the inner selector keeps the abort to itself, so rest goes on.
  for (const std::string abort : {"LowerPriority", "None"}) {
    files.clear();
    run(parent("Selector", {parent("Selector", {guarded}, R"("abort": ")" + abort + '"'), endless("rest")}));
    tick();
    set("A", true);
    EXPECT_EQ(tick(), abort == "None" ? "" : "rest)A(A)flee(");
    runner->stop();
  }
}

TEST_F(TreeTest, TheFreshConditionalTakesUpTheRequestThatTheAbortRaised) {
  const std::string noRequest =
      parent("Inverter", {R"({"Is": {"name": "A", "holds": "=A", "clears": true}})"});
  run(parent("Repeater", {aborting("Self", {noRequest, endless("attack")})}));
  onEntry = [&](const std::string& entry) {
    // The task raises the request again while it is being ended. The conditional asked afterwards
    // must take up that one, so the next tick is free to attack.
    if (entry == "attack)") set("A", true);
  };
  tick();
  set("A", true);
  EXPECT_EQ(tick(), "attack)A(A)");
  EXPECT_EQ(tick(), "A(A)attack(");
  EXPECT_EQ(tick(), "");
}

TEST_F(TreeTest, ATaskMayStopItsOwnTree) {
  run(parent("Parallel", {endless("a"), doing("despawn"), doing("never")}));
  onEntry = [&](const std::string& entry) {
    if (entry == "despawn(") runner->setInstance(nullptr);
  };
  // The end of a comes while despawn is still starting; despawn's own end follows once that call
  // returns, and the third child isn't started.
  EXPECT_EQ(tick(), "a(despawn(a)despawn)");
  EXPECT_EQ(tick(), "");
}

TEST_F(TreeTest, ATaskMayPauseItsOwnTree) {
  run(parent("Sequence", {doing("a"), doing("b")}));
  onEntry = [&](const std::string& entry) {
    if (entry == "a)") runner->pause();
  };
  EXPECT_EQ(tick(), "a(a)");
  runner->start();
  EXPECT_EQ(tick(), "b(b)");
}

TEST_F(TreeTest, AnErrorFailsOnlyItsTask) {
  run(parent("Selector", {endless("a"), doing("b")}));
  onEntry = [](const std::string& entry) {
    // Thrown from the start of a, which then counts as failed although it would never end by
    // itself.
    if (entry == "a(") throw Error("out of order");
  };
  log.expect("Do::onStart of \"fighter\" failed");
  EXPECT_EQ(tick(), "a(a)b(b)");
}

}  // namespace
}  // namespace engine
