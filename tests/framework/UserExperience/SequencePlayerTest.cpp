#include "engine/reflection/Class.h"
#include "framework/UserExperience/BaseCondition.h"
#include "framework/UserExperience/BaseStatement.h"
#include "support/LoopTest.h"
#include "support/SequenceStage.h"

namespace Aldoran::UserExperience {

struct FailingStatement final : ActionStatement<FailingStatement> {
  struct StatementPlayer final : PlayerOf<FailingStatement> {
    Task<> Execute(Ref<SequencePlayer> sequencePlayer, std::stop_token) override {
      co_await sequencePlayer->NextFrame();
      throw NotFoundError("the door is gone");
    }
  };
};

// Needs a service, and so the director.
struct Door : Service {
  bool isOpen = false;
};
struct IsDoorOpenCondition final : BaseCondition {
  bool Evaluate(SequencePlayer& sequencePlayer) const override {
    return sequencePlayer.GetDependency<Door>()->isOpen;
  }
};

}  // namespace Aldoran::UserExperience

template struct reflect::Class<Aldoran::UserExperience::FailingStatement,
                               Aldoran::UserExperience::BaseActionStatement>;
template struct reflect::Class<Aldoran::UserExperience::IsDoorOpenCondition,
                               Aldoran::UserExperience::BaseCondition>;

namespace Aldoran::UserExperience {
namespace {

using State = SequencePlayer::State;

class SequencePlayerTest : public LoopTest {
 protected:
  SequencePlayerTest() {
    stage.director->RegisterDependency(door.get());
    stage.director->OnSequenceStartedPlaying.add(door.get(), [this](SequencePlayer& run) {
      story += "+" + run.GetSequenceId() + " ";
      run.OnCurrentStatementChanged.add(door.get(), [this](BaseStatement*, BaseStatement* next) {
        if (next) story += next->ToString().substr(0, next->ToString().find("Statement")) + " ";
      });
    });
    stage.director->OnSequenceStoppedPlaying.add(
        door.get(), [this](SequencePlayer& run) { story += "-" + run.GetSequenceId() + " "; });
  }

  SequenceStage stage;
  const std::shared_ptr<Door> door = std::make_shared<Door>();
  std::string story;  // The runs and their steps.
};

TEST_F(SequencePlayerTest, StepsWithoutAWaitPassInOneFrame) {
  door->isOpen = true;
  const auto run = stage.Play(R"([
    {"If": "IsDoorOpen", "then": [{"WaitForSeconds": 0}], "else": ["Failing"]},
    {"If": "IsDoorOpen", "else": ["Failing"]},
    "SetSequenceCompleted"])");
  EXPECT_EQ(run->GetCurrentState(), State::Completed);
  EXPECT_EQ(story, "+Played Conditional WaitForSeconds Conditional SetSequenceCompleted -Played ");
  EXPECT_TRUE(stage.completed.contains("Played"));
}

TEST_F(SequencePlayerTest, AFailedStepGivesTheScreenBack) {
  auto& hidden = SceneObject::create("Hidden").add<UXInterfaceElement>();
  hidden.SetId("Hidden");
  const auto run =
      stage.Play(R"([{"SetUIActivity": [["Hidden", false]]}, "Failing", "SetSequenceCompleted"])");
  EXPECT_FALSE(hidden.object().activeSelf());
  frames();
  EXPECT_TRUE(hidden.object().activeSelf());
  EXPECT_EQ(run->GetCurrentState(), State::Cancelled);
  EXPECT_TRUE(stage.director->GetRunningSequencePlayers().empty());
  EXPECT_EQ(story, "+Played SetUIActivity Failing -Played ");
  EXPECT_THROW(stage.lastRun->result(), NotFoundError);
}

TEST_F(SequencePlayerTest, OthersDecideHowAStepEnds) {
  struct {
    const char* what;
    std::function<void(SequencePlayer&)> act;
    const char* story;
    State state;
  } cases[] = {
      {"skip", [](auto& run) { run.SkipCurrentStatement(); },
       "SetSequenceCompleted ClearAllUIOverrides -Played ", State::Completed},
      {"jump", [](auto& run) { run.SkipToStatement(run.GetSequence()->GetAllStatements().back().get()); },
       "ClearAllUIOverrides -Played ", State::Completed},
      {"restart", [](auto& run) { run.Restart(); }, "StartEventListening WaitUntil ", State::Playing},
      // The next step is named, but not played.
      {"cancel", [](auto& run) { run.Cancel(); }, "SetSequenceCompleted -Played ", State::Cancelled},
  };
  for (const auto& [what, act, expected, state] : cases) {
    const auto run = stage.Play(R"([{"StartEventListening": ["Bell"]}, {"WaitUntil": "IsDoorOpen"},
                                    "SetSequenceCompleted", "ClearAllUIOverrides"])");
    frames(2);
    story.clear();
    act(*run);
    frames();
    EXPECT_EQ(story, expected) << what;
    EXPECT_EQ(run->GetCurrentState(), state) << what;
    EXPECT_EQ(stage.completed.erase("Played"), what == std::string_view("skip")) << what;
    run->Cancel();
    frames();
  }
}

TEST_F(SequencePlayerTest, ARunIsJoinedAndNeverRepeated) {
  const auto run = stage.Play(R"([{"WaitUntil": "IsDoorOpen"}])");
  const Task<> joined = run->Execute();
  door->isOpen = true;
  frames();
  EXPECT_TRUE(joined.done() && stage.lastRun->done());
  EXPECT_TRUE(run->Execute().done());
  EXPECT_EQ(story, "+Played WaitUntil -Played ");

  const auto cancelled = stage.director->GetSequencePlayer("Played");
  cancelled->Cancel();
  EXPECT_TRUE(cancelled->Execute().done());
  EXPECT_EQ(story, "+Played WaitUntil -Played ");
}

TEST_F(SequencePlayerTest, AChildEndsWithTheStepThatPlaysIt) {
  stage.Add("Child", R"([{"WaitUntil": "IsDoorOpen"}])");
  const char* const steps =
      R"([{"PlaySequence": "Child", "_sequenceIdSuffix": "_2"}, {"WaitForEvent": ["Bell"]}])";
  for (const bool cancelsChild : {false, true}) {
    const auto run = stage.Play(steps);
    frames();
    ASSERT_TRUE(run->GetChildSequencePlayer());
    cancelsChild ? run->GetChildSequencePlayer()->Cancel() : run->SkipCurrentStatement();
    frames();
    EXPECT_EQ(std::exchange(story, ""), "+Played PlaySequence +Child_2 WaitUntil -Child_2 WaitForEvent ");
    run->Cancel();
    frames();
    story.clear();
  }
}

TEST_F(SequencePlayerTest, AChildMayLeaveItsOverridesToItsParent) {
  auto& element = SceneObject::create("Button").add<UXInterfaceElement>();
  element.SetId("Button_1");
  stage.Add("Child", R"([{"SetUIActivity": [["Button_{number}", false]]}])");
  for (const bool keeps : {false, true}) {
    const auto run = stage.Play(
        R"([{"PlaySequence": "Child", "_runtimeProperties": [["number", "1"]], "_keepOverrides": )" +
        std::string(keeps ? "true" : "false") + R"(}, {"WaitUntil": "IsDoorOpen"}])");
    frames();
    EXPECT_EQ(element.object().activeSelf(), !keeps);
    run->Cancel();
    frames();
    EXPECT_TRUE(element.object().activeSelf());
  }
}

TEST_F(SequencePlayerTest, AnEventCountsFromWhenTheSequenceListensToIt) {
  const auto fire = [this](const char* event) { stage.director->GetEvent()->FireEvent(event); };
  fire("Bell");
  const auto run = stage.Play(R"([
    {"StartEventListening": ["Bell"]}, {"WaitUntil": "IsDoorOpen"},
    {"WaitForEvent": ["Bell", "Horn"], "_clearAfterExecution": false},
    {"If": {"Combined": {"IsEventReceived": ["Bell", "Horn"]}, "_logicalOperation": "AND", "_condition2": "IsDoorOpen"},
     "then": [{"WaitForEvent": ["Drum"]}]}])");
  fire("Bell");
  door->isOpen = true;
  frames(3);
  EXPECT_TRUE(story.ends_with("WaitForEvent "));
  fire("Horn");
  frames(2);
  EXPECT_TRUE(story.ends_with("Conditional WaitForEvent "));
  run->SkipCurrentStatement();
  frames();
  EXPECT_EQ(run->GetCurrentState(), State::Completed);
  EXPECT_FALSE(run->GetEventListener().HasReceivedEvent("Drum"));
}

TEST_F(SequencePlayerTest, SecondsAreThoseOfTheLoop) {
  Loop::timeScale = 0;
  const auto real = stage.Play(R"([{"WaitForSeconds": 1}])");
  const auto scaled = stage.Play(R"([{"WaitForSeconds": 1, "_useScaledTime": true}])");
  frames(19);
  EXPECT_EQ(real->GetCurrentState(), State::Playing);
  frames(2);
  EXPECT_EQ(real->GetCurrentState(), State::Completed);
  EXPECT_EQ(scaled->GetCurrentState(), State::Playing);
  Loop::timeScale = 1;
  frames(21);
  EXPECT_EQ(scaled->GetCurrentState(), State::Completed);
}

TEST_F(SequencePlayerTest, NobodyAsksADisposedDirector) {
  const auto run = stage.Play(R"([{"WaitUntil": "IsDoorOpen"}])");
  frames();
  stage.director->Dispose();
  frames();
  EXPECT_TRUE(stage.lastRun->done());
  EXPECT_EQ(run->GetCurrentState(), State::Cancelled);
  EXPECT_THROW(stage.director->GetSequencePlayer("Played"), StateError);
}

TEST_F(SequencePlayerTest, ACircleWithoutAWaitEnds) {
  const auto run = stage.Play(R"(["ClearAllUIOverrides", "RestartSequence"])");
  EXPECT_EQ(run->GetCurrentState(), State::Cancelled);
  EXPECT_THROW(stage.lastRun->result(), StateError);
  stage.Play(R"([{"PlaySequence": "Played"}])");
  EXPECT_THROW(stage.lastRun->result(), StateError);
}

TEST_F(SequencePlayerTest, TextsHavePlacesForRuntimeProperties) {
  const auto run = stage.Play("[]");
  run->SetRuntimeProperty("name", "X");
  const std::pair<const char*, const char*> cases[] = {
      {"Hi {name}", "Hi X"},    {"{{name}}", "{name}"}, {"{{{name}}}", "{X}"}, {"{other}", "{other}"},
      {"{name}{name}!", "XX!"}, {"{}{name", "{}{name"}, {"{{name}", "{name}"}, {"{a{name}", "{aX"},
  };
  for (const auto& [text, value] : cases) EXPECT_EQ(run->GetRuntimeValue(text), value) << text;
}

TEST_F(SequencePlayerTest, ADependencyIsFoundByItsOwnClass) {
  struct GlassDoor : Door {};
  const auto glass = std::make_shared<GlassDoor>();
  const auto run = stage.Play(R"([{"WaitUntil": "IsDoorOpen"}])");
  run->RegisterDependency(glass.get());
  EXPECT_EQ(run->GetDependency<Door>(), door.get());
  EXPECT_EQ(run->GetDependency<GlassDoor>(), glass.get());
  EXPECT_FALSE(stage.director->GetDependency<GlassDoor>());
  stage.director->RegisterDependency("Door", door.get());
  EXPECT_THROW(run->GetDependency<GlassDoor>("Door"), ArgumentError);
}

TEST_F(SequencePlayerTest, WhatAScriptGetsWrongIsFoundWhenItIsRead) {
  const std::pair<const char*, const char*> cases[] = {
      {R"(["Dance"])", "/_steps/0: there is no statement \"Dance\""},
      {R"([{"WaitUntil": "IsSunny"}])", "there is no condition \"IsSunny\""},
      {R"([{"WaitForSeconds": "long"}])",
       "/_steps/0/WaitForSeconds/_secondsToWait: expected a number, found a text (line 1)"},
      {R"([{"WaitForSeconds": 1, "unit": "hours"}])", "there is no such member"},
      {R"(["WaitUntil"])", "a condition is missing"},
      {R"([{"If": "IsDoorOpen", "than": []}])", "\"than\" is neither"},
      {R"([{"If": "IsDoorOpen", "then": ["Dance"]}])", "/_steps/0/then/0: there is no statement"},
      {R"(["RestartSequence", "SetSequenceCompleted"])", "never reached"},
  };
  for (const auto& [steps, message] : cases) {
    try {
      stage.Add("Wrong", steps);
      ADD_FAILURE() << steps;
    } catch (const Error& error) {
      EXPECT_NE(std::string(error.what()).find(message), std::string::npos) << error.what();
    }
  }
}

}  // namespace
}  // namespace Aldoran::UserExperience
