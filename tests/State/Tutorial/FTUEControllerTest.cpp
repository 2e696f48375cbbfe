/*
 * Runs the tutorial controller with small tutorials that the tests write as JSON files, for an
 * account on the local backend. Templates are added first, and BeginSession then writes the
 * database, creates the controller, fetches the player's state and initializes it. From there
 * events start sequences, sequences complete themselves or others, and progress is uploaded. Many
 * tests end the session and begin another to see what the account really kept, while the server's
 * list of requests shows how often it was told.
 */
#include "State/Tutorial/FTUEController.h"

#include "Data/Tutorial/FTUEDatabase.h"
#include "State/Tutorial/TessarinBaseCondition.h"
#include "engine/assets/ResourceFolder.h"
#include "framework/Vantor/Login/VantorLogin.h"
#include "support/BackendTest.h"

namespace Tessarin {

// Can only be asked while the test has registered it.
struct TutorialGate : Tracked {
  bool isOpen = true;
};
// Asks the services for the gate when it is evaluated. Without a registered gate it fails instead
// of answering no, which the tests use on purpose.
struct IsGateOpenCondition final : TessarinBaseCondition {
  bool IsTrue(const Services& services) const override { return services.Get<TutorialGate>().isOpen; }
};

}  // namespace Tessarin

// Makes the condition known to the reflection, so that a template can name it. The JSON below
// writes it as IsGateOpen, without the ending.
template struct reflect::Class<Tessarin::IsGateOpenCondition, Tessarin::TessarinBaseCondition>;

namespace Tessarin {
namespace {

// A tutorial that the test writes itself, for an account on the local backend.
class FTUEControllerTest : public BackendTest {
 protected:
  FTUEControllerTest() {
    // The loop has to run before the login, because the login is waited for. The account stays
    // logged in for all sessions of the test.
    Loop::startUp();
    resultOf(login->Login("vantor"));
  }
  ~FTUEControllerTest() override { EndSession(); }

  // A template with a sequence of the same name.
  void Add(const std::string& name, const std::string& steps, const std::string& members) {
    // The steps go into a file of their own, which the template refers to with an @ and the file's
    // name.
    write(name + "Steps.json",
          R"({"type": "Sequence", "_id": ")" + name + R"(", "_steps": [)" + steps + "]}");
    write(name + ".json",
          R"({"Id": ")" + name + R"(", "Sequence": "@)" + name + R"(Steps", )" + members + "}");
    // Collects the references for the database, in the order of the calls: after Walk and Far it
    // holds "@Walk", "@Far". This order decides which template an event tries first.
    _templates += (_templates.empty() ? "\"@" : ", \"@") + name + '"';
  }
  // An event starts it. It goes on with the event "Next", and is completed then.
  void AddStep(const std::string& name, const std::string& trigger, const std::string& members = {}) {
    // The trigger is pasted in as raw JSON after the event's id, so it can bring further members
    // such as Parameters. The extra members must begin with their own comma.
    Add(name, R"({"WaitForEvent": ["Next"]}, "SetSequenceCompleted")",
        R"("type": "FTUETemplate", "Trigger": {"EventId": )" + trigger + "}" + members);
  }

  void BeginSession() {
    // The database lists the templates added up to now, so they have to be added before this call.
    // The sequence Last ends the main tutorial.
    write("resources/Tutorial.json",
          R"({"type": "FTUEDatabase", "LastMainFTUESequence": "Last", "_templates": [)" + _templates + "]}");
    session = Resolver::CreateContainer("Session");
    tutorial = FTUEController::Create(*session, core, login);
    // Saving is enabled and the player's state fetched before the database is set. Each call
    // creates a new container and a new controller, so nothing but the account carries over from
    // an earlier session.
    tutorial->SetSaveEnabled(true);
    EXPECT_TRUE(resultOf(tutorial->GetPlayerStateAsync()));
    tutorial->Initialize(ResourceFolder::load<FTUEDatabase>("Tutorial"));
  }
  void EndSession() const {
    // The destructor calls this too, also for a test that never began a session.
    if (session) session->Dispose();
  }
  void Complete(const std::string& sequenceId, bool isCompleted = true) const {
    // Waits until the change has been dealt with, including its upload if there is one. A refused
    // upload doesn't make it fail.
    resultOf(tutorial->SetSequenceCompleted(sequenceId, isCompleted, {}));
  }
  // The bodies of the uploads since the last call.
  std::vector<std::string> TakeUploads() {
    std::vector<std::string> uploads;
    for (const ServerRequest& request : server.requests())
      if (request.method == "POST" && request.path.ends_with("/playerstates"))
        uploads.push_back(request.body);
    // The list holds all uploads since the start, so those returned before are cut off. With 2
    // taken earlier and 3 in all, the first 2 are erased, 1 is returned and 3 is remembered. The
    // total is read before anything is erased.
    uploads.erase(uploads.begin(), uploads.begin() + std::exchange(_uploadsTaken, std::ssize(uploads)));
    return uploads;
  }

  const std::shared_ptr<Aldoran::Vantor::Login::VantorLogin> login =
      Resolver::GetInstance<Aldoran::Vantor::Login::VantorLogin>();
  std::shared_ptr<Container> session;
  std::shared_ptr<FTUEController> tutorial;

 private:
  std::string _templates;
  std::ptrdiff_t _uploadsTaken = 0;
};

TEST_F(FTUEControllerTest, ANewSessionDoesNotRepeatWhatTheAccountHasDone) {
  AddStep("Walk", R"("Entered")");
  BeginSession();
  FTUEEvents::SendEvent("Entered");
  EXPECT_TRUE(tutorial->IsSequencePlaying("Walk") && tutorial->IsAnyFTUEFlowSequencePlaying());
  FTUEEvents::SendEvent("Next");
  // The sequence doesn't end within the call that sends the event, so the loop turns until it is
  // no longer playing.
  ASSERT_TRUE(turnLoopUntil([&] { return !tutorial->IsSequencePlaying("Walk"); }));

  // The new controller can know about Walk only from the backend.
  EndSession();
  BeginSession();
  EXPECT_TRUE(tutorial->IsSequenceCompleted("Walk"));
  FTUEEvents::SendEvent("Entered");
  EXPECT_FALSE(tutorial->IsSequencePlaying("Walk"));
  // A forced start plays a sequence even if it has been completed.
  tutorial->ForceStartSequences({"Walk"});
  EXPECT_TRUE(tutorial->IsSequencePlaying("Walk"));
}

TEST_F(FTUEControllerTest, AnEventStartsTheFirstTemplateThatMayPlay) {
  // The order of these four is the order of the search. The first event asks Locked, whose
  // condition fails because no gate is registered, and then Far, which wants another place. First
  // is the first one that may play, and Second isn't reached.
  AddStep("Locked", R"("Entered")", R"(, "StartCondition": "IsGateOpen")");
  AddStep("Far", R"("Entered", "Parameters": [{"ParameterId": "Place", "Value": "Harbour"}])");
  AddStep("First", R"("Entered")", R"(, "IsInTheFTUEFlow": false)");
  AddStep("Second", R"("Entered")");
  BeginSession();
  log.expect("The tutorial \"Locked\" can't be started");
  FTUEEvents::SendEvent("Entered", {{"Place", "Marsh"}});
  EXPECT_TRUE(tutorial->IsSequencePlaying("First"));
  // First is marked as outside the tutorial flow, so it doesn't count here although it is playing.
  EXPECT_FALSE(tutorial->IsAnyFTUEFlowSequencePlaying());

  // From here on the condition of Locked can be asked, and answers no.
  TutorialGate gate;
  gate.isOpen = false;
  tutorial->RegisterDependency(&gate);
  // Locked is closed and Far gets no place, so the search comes to First. It is already playing,
  // which ends the search without starting Second.
  FTUEEvents::SendEvent("Entered");
  EXPECT_FALSE(tutorial->IsSequencePlaying("Second")) << "the one that plays ends the search";
  // Parameters that the trigger doesn't name, such as Time, don't matter. Far starts while First
  // is still playing, so several sequences can run side by side.
  FTUEEvents::SendEvent("Entered", {{"Place", "Harbour"}, {"Time", "Night"}});
  EXPECT_TRUE(tutorial->IsSequencePlaying("Far"));
  gate.isOpen = true;
  FTUEEvents::SendEvent("Entered");
  EXPECT_TRUE(tutorial->IsSequencePlaying("Locked"));
}

TEST_F(FTUEControllerTest, ASequenceCommandsOthersAndItself) {
  AddStep("Walk", R"("Entered")");
  // Completes itself in its third step, before the block at the end, so the test shows that a
  // sequence can end itself from within.
  Add("Command", R"({"ForceStartSequences": ["Walk"]}, {"WaitForEvent": ["Enough"]},
      {"ForceCompleteSequences": ["Walk", "Command"]}, "BlockSequence")",
      R"("type": "FTUETemplate", "Trigger": {"EventId": "Commanded"})");
  Add("Undo", R"({"SetSequenceNotCompleted": "Walk"}, "BlockSequence")",
      R"("type": "FTUETemplate", "Trigger": {"EventId": "Undone"})");
  BeginSession();
  // The steps that command other sequences reach the controller through its dependencies, so it is
  // registered with itself.
  tutorial->RegisterDependency(tutorial.get());
  FTUEEvents::SendEvent("Commanded");
  EXPECT_TRUE(tutorial->IsSequencePlaying("Walk"));
  FTUEEvents::SendEvent("Enough");
  frames(3);
  for (const char* id : {"Walk", "Command"})
    EXPECT_TRUE(tutorial->IsSequenceCompleted(id) && !tutorial->IsSequencePlaying(id)) << id;

  // Taking the completion back doesn't start Walk again. The sequence Undo stays in its block and
  // has to be stopped from outside.
  FTUEEvents::SendEvent("Undone");
  frames(3);
  EXPECT_FALSE(tutorial->IsSequenceCompleted("Walk"));
  EXPECT_TRUE(tutorial->IsSequencePlaying("Undo")) << "it is blocked until somebody stops it";
  tutorial->ForceStopAllSequences();
  frames(2);
  EXPECT_FALSE(tutorial->IsSequencePlaying("Undo"));
}

TEST_F(FTUEControllerTest, WhatChangesDuringAnUploadGoesOutInOneMore) {
  BeginSession();
  // The upload of 1 is under way when the other changes are made. They are gathered and go out
  // together, so four calls lead to two uploads: one with 1, and one more with 2 and 3.
  const auto first = tutorial->SetSequenceCompleted("1", true, {});
  for (const char* id : {"2", "3", "3"}) forget(tutorial->SetSequenceCompleted(id, true, {}));
  resultOf(first);
  EXPECT_EQ(TakeUploads().size(), 2);
  // 3 is already completed and 4 never was, so neither call changes the state and nothing is sent.
  Complete("3");
  Complete("4", false);
  EXPECT_EQ(TakeUploads().size(), 0) << "nothing has changed";

  EndSession();
  BeginSession();
  for (const char* id : {"1", "2", "3"}) EXPECT_TRUE(tutorial->IsSequenceCompleted(id)) << id;
}

TEST_F(FTUEControllerTest, ARefusedUploadDoesNotEndSaving) {
  BeginSession();
  // Every upload is refused with status 500 until the answers are reset below.
  answerInstead({{"/playerstates", responseOf("{}", 500)}});
  Complete("1");
  answerInstead({});
  // The next upload also brings what the refused one could not, so the new session knows both.
  Complete("2");
  EndSession();
  BeginSession();
  EXPECT_TRUE(tutorial->IsSequenceCompleted("1") && tutorial->IsSequenceCompleted("2"));
}

TEST_F(FTUEControllerTest, ProgressOutlivesAnotherDeviceAndALostAnswer) {
  BeginSession();
  Complete("Before");
  // The second device begins here, and saves last.
  const auto second = FTUEController::Create(*Resolver::CreateContainer("Second"), core, login);
  second->SetSaveEnabled(true);
  // The second device takes its copy of the state while Before is completed and Here isn't yet
  // known.
  ASSERT_TRUE(resultOf(second->GetPlayerStateAsync()));
  Complete("Here");
  Complete("Before", false);
  // The copy of this device is out of date by now. Saving There must neither remove Here nor bring
  // back Before, which the first device has undone in the meantime.
  resultOf(second->SetSequenceCompleted("There", true, {}));

  // The backend really stores each upload, but the controller gets status 502 and must take it for
  // failed. Other requests pass unchanged.
  intercept([this](const ServerRequest& request) -> std::optional<ServerAnswer> {
    if (request.method != "POST") return std::nullopt;
    (void)backend.answer(request);
    return ServerAnswer{.status = 502};
  });
  Complete("Unheard");
  intercept({});
  // This upload meets a state on the backend that already contains the unheard change, and has to
  // succeed all the same.
  Complete("Last");

  EndSession();
  BeginSession();
  for (const char* id : {"Here", "There", "Unheard", "Last"})
    EXPECT_TRUE(tutorial->IsSequenceCompleted(id)) << id;
  EXPECT_FALSE(tutorial->IsSequenceCompleted("Before"));
}

TEST_F(FTUEControllerTest, WithoutAnAccountNothingIsSent) {
  BeginSession();
  // With saving off, the offline state is loaded so that completions can still be kept in memory.
  // They are known to this controller, but no upload is made.
  tutorial->SetSaveEnabled(false);
  tutorial->LoadOfflinePlayerState();
  Complete("1");
  EXPECT_TRUE(tutorial->IsSequenceCompleted("1"));
  EXPECT_EQ(TakeUploads().size(), 0);
}

TEST_F(FTUEControllerTest, WithoutItsStateItAnswersNoAndStartsNothing) {
  AddStep("Walk", R"("Entered")");
  BeginSession();
  // A second controller shares the database but has no player state yet. The first one also hears
  // the events, so only the fresh one is asked below.
  const auto fresh = FTUEController::Create(*Resolver::CreateContainer("Other"), core, login);
  fresh->Initialize(tutorial->GetFTUEDatabase());
  // The request for the state fails, which is reported as false. Without a state the controller
  // can't tell what has been completed, so it starts nothing.
  answerInstead({{"/FTUE", responseOf("{}", 500)}});
  EXPECT_FALSE(resultOf(fresh->GetPlayerStateAsync()));
  FTUEEvents::SendEvent("Entered");
  EXPECT_FALSE(fresh->IsSequencePlaying("Walk") || fresh->IsLastMainFTUESequenceCompleted());
  answerInstead({});
  // A failed attempt can be repeated, and the same event starts the sequence once the state is
  // there.
  EXPECT_TRUE(resultOf(fresh->GetPlayerStateAsync()));
  FTUEEvents::SendEvent("Entered");
  EXPECT_TRUE(fresh->IsSequencePlaying("Walk"));
}

TEST_F(FTUEControllerTest, HintsWaitForTheEndOfTheMainTutorialAndComeByPriority) {
  // Hints have no trigger of their own. They are queued by one event and started by another.
  const auto addHint = [this](const std::string& name, const std::string& members) {
    Add(name, R"({"WaitForEvent": ["Next"]})", R"("type": "ContextualFTUETemplate", )" + members);
  };
  addHint("Minor", R"("Priority": 1)");
  // Has the highest priority, but its condition holds because the gate is open. It is marked as
  // completed without being played, so it doesn't take the place of Major.
  addHint("Needless", R"("Priority": 9, "SetToCompletedCondition": "IsGateOpen")");
  addHint("Major", R"("Priority": 5)");
  BeginSession();
  TutorialGate gate;
  tutorial->RegisterDependency(&gate);
  // The sequence Last isn't completed yet, so queueing has no effect.
  FTUEEvents::SendContextualEvent("queue-contextual");
  EXPECT_FALSE(tutorial->IsAnyContextualSequenceReadyToPlay());

  Complete("Last");
  FTUEEvents::SendContextualEvent("queue-contextual");
  EXPECT_TRUE(tutorial->IsAnyContextualSequenceReadyToPlay());
  // Of the remaining hints Major with priority 5 goes before Minor with 1. Only one is started,
  // and afterwards nothing is ready until the hints are queued again.
  FTUEEvents::SendContextualEvent("start-contextual");
  EXPECT_FALSE(tutorial->IsAnyContextualSequenceReadyToPlay());
  EXPECT_TRUE(tutorial->IsSequencePlaying("Major") && !tutorial->IsSequencePlaying("Minor"));
  EXPECT_TRUE(tutorial->IsSequenceCompleted("Needless") && !tutorial->IsSequencePlaying("Needless"));
  EXPECT_TRUE(tutorial->IsAnyFTUEFlowSequencePlaying());
}

TEST_F(FTUEControllerTest, AStoppedOrFailedSequenceMayStartAgain) {
  AddStep("Walk", R"("Entered")");
  Add("Fail", R"({"GoTo": "Shop"})", R"("type": "FTUETemplate", "Trigger": {"EventId": "Failed"})");
  BeginSession();
  FTUEEvents::SendEvent("Entered");
  // Stops the first run and starts a second one at once. The frames that follow let the end of the
  // first run arrive, which must not clear the entry of the second.
  tutorial->ForceStopAllSequences();
  FTUEEvents::SendEvent("Entered");
  frames(3);
  EXPECT_TRUE(tutorial->IsSequencePlaying("Walk")) << "the end of the first run leaves the second one alone";

  // Fail has a GoTo step, but no GoToController is registered here, so the step fails when it
  // looks for one. Both parts of the message have to be announced before the event.
  log.expect("Fail fails at GoToStatement");
  log.expect("GoToController");
  FTUEEvents::SendEvent("Failed");
  frames(3);
  // A failed sequence must not stay listed as playing, because a playing one ends the search for a
  // template.
  EXPECT_FALSE(tutorial->IsSequencePlaying("Fail"));
}

}  // namespace
}  // namespace Tessarin
