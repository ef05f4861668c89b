/*
 * Checks the life of scene objects and their components: creation, activation, steps, destruction,
 * scene loads, placement, copying and events. A Diarist writes the calls it gets into the shared
 * diary, and TakeDiary empties it, so the next look sees just what came since. LoadScene registers
 * a scene, loads it and runs one frame, so the diary then holds the building and the first frame
 * together. The fixture clears the diary first, because it outlives a test.
 */
#include <string>
#include <utility>
#include <vector>

#include "engine/EngineFixture.h"
#include "engine/scene/CopyLooks.h"
#include "engine/scene/Manager.h"
#include "engine/scene/Scenes.h"

namespace engine {

namespace {

using Lines = std::vector<std::string>;
Lines diary;

Lines TakeDiary() {
  return std::exchange(diary, {});
}

class Diarist : public Component {
 public:
  void OnCreated() override { Note("created"); }
  void OnFirstRun() override { Note("first run"); }
  void OnStep() override { Note("step"); }
  void OnLateStep() override { Note("late step"); }
  void OnActivated() override { Note("activated"); }
  void OnDeactivated() override { Note("deactivated"); }
  void OnDestroyed() override { Note("destroyed"); }

 private:
  void Note(const std::string& what) { diary.push_back(Object().Name + " " + what); }
};

// Does something in its step.
class Worker : public Component {
 public:
  std::function<void()> Work;
  int StepsTaken = 0;
  void OnStep() override {
    // Counted before Work runs, so a step that throws counts as well.
    ++StepsTaken;
    if (Work) Work();
  }
};

class Jukebox : public Manager<Jukebox> {
 public:
  int Song = 0;
  void OnCreated() override { diary.push_back("jukebox created"); }
};

class Sign : public Component {
 public:
  std::string Text;
  std::function<void()> Pressed;
  // Takes the text along and leaves Pressed empty, so a copy shows the same but has nothing to
  // call.
  std::unique_ptr<Component> CopyOfLooks() const override {
    auto copy = std::make_unique<Sign>();
    copy->Text = Text;
    return copy;
  }
};

// Half the parent's width to the right, as an anchor would do.
class HalfWay : public Component, public Placement {
 public:
  static inline float ParentWidth;
  Vec3 LocalPosition() const override { return {ParentWidth / 2 + offset_, 0}; }
  // The inverse of LocalPosition: with a width of 100, setting 60 stores an offset of 10, and
  // reading gives 50 + 10 again. Y and Z are dropped.
  void SetLocalPosition(Vec3 position) override { offset_ = position.X - ParentWidth / 2; }

 private:
  float offset_ = 0;
};

class ObjectsTest : public EngineFixture {
 protected:
  ObjectsTest() { diary.clear(); }

  void LoadScene(const std::string& name, std::function<void()> build, std::function<void()> startUp = {}) {
    Scenes::Register(name, std::move(build), std::move(startUp));
    Scenes::Load(name);
    Frames(1);
  }
};

}  // namespace

// Within a load, OnCreated waits until the whole scene is built, and the start-up comes between
// creation and activation. B is created with the rest although it is inactive; its activation and
// first run follow once it is made active.
TEST_F(ObjectsTest, ASceneStartsInOrder) {
  const auto build = [] {
    SceneObject::Create("A").Add<Diarist>();
    SceneObject& b = SceneObject::Create("B");
    b.Add<Diarist>();
    b.SetActive(false);
    diary.push_back("built");
  };
  LoadScene("Test", build, [] { diary.push_back("start-up"); });
  EXPECT_EQ(TakeDiary(), (Lines{"built", "A created", "B created", "start-up", "A activated", "A first run",
                                "A step", "A late step"}));

  SceneObject::FindByName("B")->SetActive(true);
  Frames(1);
  EXPECT_EQ(TakeDiary(),
            (Lines{"B activated", "B first run", "A step", "B step", "A late step", "B late step"}));
}

// Outside a load, creation and activation happen within Add, but the first run waits until the
// adder's step is over. The newcomer has no step in that frame and joins in at the late step.
TEST_F(ObjectsTest, AComponentAddedDuringAFrameRunsFirstAfterItsAdderIsDone) {
  SceneObject& object = SceneObject::Create("Adder");
  Worker& adder = object.Add<Worker>();
  adder.Work = [&] {
    object.Add<Diarist>();
    diary.push_back("adder is done");
    adder.Work = {};
  };
  Frames(1);
  EXPECT_EQ(TakeDiary(), (Lines{"Adder created", "Adder activated", "adder is done", "Adder first run",
                                "Adder late step"}));
}

// Destroy works in two stages. At once the references read none and the diarist is deactivated;
// the objects themselves stay until the frame is over, so the plain pointers may still be compared
// before that.
TEST_F(ObjectsTest, ADestroyedObjectReadsNoneAtOnceAndIsGoneAfterTheFrame) {
  SceneObject& parent = SceneObject::Create("Box");
  SceneObject& child = SceneObject::Create("Lid", &parent);
  const Ref<SceneObject> lid = &child;
  const Ref<Diarist> diarist = &child.Add<Diarist>();
  int calls = 0;
  const Callback<> callback{diarist.Get(), [&] { ++calls; }};
  Frames(1);
  TakeDiary();

  parent.Destroy();
  EXPECT_FALSE(lid || diarist || callback);
  EXPECT_THROW(diarist->OnStep(), DeadReference);
  // A callback whose owner is destroyed is passed over without an error, while going through a
  // dead reference throws.
  callback();
  EXPECT_EQ(calls, 0);
  EXPECT_EQ(TakeDiary(), Lines{"Lid deactivated"});
  EXPECT_EQ(SceneObject::FindByName("Lid"), &child) << "until the frame is over";
  SceneObject& younger = SceneObject::Create("Lid");
  EXPECT_EQ(SceneObject::FindByName("Lid"), &younger) << "live ones come first";
  younger.Destroy();

  Frames(1);
  EXPECT_EQ(TakeDiary(), Lines{"Lid destroyed"});
  EXPECT_EQ(SceneObject::FindByName("Lid"), nullptr);
}

TEST_F(ObjectsTest, TheTreeMayChangeWhileAFrameSteps) {
  std::vector<Ref<Worker>> workers;
  for (int i = 0; i < 6; ++i) workers.push_back(&SceneObject::Create("Worker").Add<Worker>());
  workers[0]->Work = [&] {
    workers[0]->Work = {};
    for (int i = 0; i < 100; ++i) SceneObject::Create("New").Add<Worker>();
    // Worker 2 comes below worker 1 before that one is deactivated, so it loses its step together
    // with its new parent.
    workers[2]->Object().SetParent(&workers[1]->Object());
    workers[1]->Object().SetActive(false);
    workers[3]->Object().Destroy();
    // Both still have their step of this frame before them; the move must neither skip one nor
    // give it a second.
    workers[5]->Object().SetParent(&workers[4]->Object());
    workers[0]->Object().Destroy();
  };
  Frames(2);
  EXPECT_EQ(workers[1]->StepsTaken, 0);
  EXPECT_EQ(workers[2]->StepsTaken, 0) << "its new parent is inactive";
  EXPECT_FALSE(workers[0] || workers[3]);
  EXPECT_EQ(workers[4]->StepsTaken, 2);
  EXPECT_EQ(workers[5]->StepsTaken, 2);
  // 6 + 100 made, less the 2 destroyed, is 104; the inactive workers 1 and 2 are counted too.
  EXPECT_EQ(Scenes::AllComponents<Worker>().size(), 104u);
}

TEST_F(ObjectsTest, AThrowingStepRunsAgainAndIsLoggedOnce) {
  Worker& broken = SceneObject::Create("Broken").Add<Worker>();
  Worker& sound = SceneObject::Create("Sound").Add<Worker>();
  broken.Work = [] { throw std::runtime_error("no wind"); };
  // The same error comes in three frames running but is expected once.
  ExpectError("no wind");
  Frames(3);
  EXPECT_EQ(broken.StepsTaken, 3);
  EXPECT_EQ(sound.StepsTaken, 3);
}

TEST_F(ObjectsTest, AKeptManagerStaysWhenTheNextSceneBringsAnother) {
  const auto build = [] {
    SceneObject& object = SceneObject::Create("Jukebox");
    object.KeepAcrossLoads();
    object.Add<Jukebox>();
    SceneObject::Create("Scenery").Add<Diarist>();
  };
  EXPECT_FALSE(Jukebox::Get());
  LoadScene("First", build);
  Jukebox::Get()->Song = 7;
  TakeDiary();

  // Building again makes a second jukebox, which goes without its OnCreated, as its line is absent
  // from the diary. The old scenery is destroyed before the new one is created.
  LoadScene("Second", build);
  EXPECT_EQ(TakeDiary(),
            (Lines{"Scenery deactivated", "Scenery destroyed", "Scenery created", "Scenery activated",
                   "Scenery first run", "Scenery step", "Scenery late step"}));
  EXPECT_EQ(Jukebox::Get()->Song, 7);
  EXPECT_EQ(Scenes::AllComponents<Jukebox>().size(), 1u);
  EXPECT_EQ(Scenes::CurrentName(), "Second");
}

TEST_F(ObjectsTest, AnErrorInAStartUpEndsTheProgram) {
  ExpectError("no island");
  LoadScene(
      "Broken", [] { SceneObject::Create("A").Add<Diarist>(); },
      [] { throw std::runtime_error("no island"); });
  EXPECT_EQ(Loop().ExitCode(), 1);
  TakeDiary();
  Frames(2);
  EXPECT_EQ(TakeDiary(), Lines{});
}

TEST_F(ObjectsTest, PlacesFollowTheirParents) {
  SceneObject& parent = SceneObject::Create("Parent");
  SceneObject& child = SceneObject::Create("Child", &parent);
  child.SetLocalPosition({2, 0, 1});
  EXPECT_EQ(child.Position(), Vec3(2, 0, 1));

  parent.SetLocalPosition({10, 0, 5});
  parent.SetLocalRotation(90);
  parent.SetLocalScale(3);
  // The child's 2 is scaled to 6, turned by 90 degrees from X to Y and added to the parent's 10,
  // which gives (10, 6). Z is just added, 5 + 1 = 6, whatever the scale and rotation.
  EXPECT_NEAR(child.Position().X, 10, 1e-5);
  EXPECT_NEAR(child.Position().Y, 6, 1e-5);
  EXPECT_EQ(child.Position().Z, 6);

  child.SetLocalScale({-1, 2, 1});
  const Affine seen = child.ToWorld();
  child.SetParentKeepingPlace(nullptr);
  const Affine& now = child.ToWorld();
  // Where an affine map takes these three points settles it entirely, so equal images mean an
  // equal map, mirroring included.
  for (const Vec2 point : {Vec2{0, 0}, Vec2{1, 0}, Vec2{0, 1}})
    EXPECT_NEAR((seen.Apply(point) - now.Apply(point)).Length(), 0, 1e-5);
  EXPECT_LT(child.LocalScale().X, 0);
  EXPECT_EQ(child.Position().Z, 6);

  child.SetParentKeepingPlace(&parent);
  EXPECT_NEAR(child.LocalPosition().X, 2, 1e-5);
  // The child is below the parent again, so this would close a ring.
  EXPECT_THROW(parent.SetParent(&child), std::logic_error);
}

TEST_F(ObjectsTest, APlacementMovesItsObjectAndWhatIsBelow) {
  HalfWay::ParentWidth = 100;
  SceneObject& panel = SceneObject::Create("Panel");
  SceneObject& label = SceneObject::Create("Label", &panel);
  panel.Add<HalfWay>();
  EXPECT_EQ(label.Position().X, 50);
  panel.SetLocalPosition({60, 0});
  // Writing this static tells no object about it, so PlaceChanged has to. The offset is still 60 -
  // 50 = 10, which makes the new place 100 + 10.
  HalfWay::ParentWidth = 200;
  panel.PlaceChanged();
  EXPECT_EQ(label.Position().X, 110);
}

TEST_F(ObjectsTest, ChildrenAreFoundAndOrdered) {
  SceneObject& screen = SceneObject::Create("Screen");
  SceneObject& panel = SceneObject::Create("Panel", &screen);
  SceneObject& close = SceneObject::Create("Close", &panel);
  for (const char* name : {"A", "B", "C"}) SceneObject::Create(name, &screen);
  EXPECT_EQ(screen.Child("Panel/Close"), &close);
  EXPECT_EQ(screen.Child("Close"), nullptr);
  EXPECT_TRUE(close.IsBelow(screen));

  // Panel, A, B, C becomes Panel, C, A, B; the 99 then lies past the end and puts Panel last.
  screen.Child("C")->SetSiblingIndex(1);
  screen.Child("Panel")->SetSiblingIndex(99);
  std::string order;
  for (const auto& child : screen.Children()) order += child->Name;
  EXPECT_EQ(order, "CABPanel");

  Sign& sign = close.Add<Sign>();
  close.SetActive(false);
  EXPECT_EQ(screen.FindBelow<Sign>(), nullptr);
  EXPECT_EQ(screen.FindBelow<Sign>(true), &sign);
  EXPECT_EQ(Scenes::FindComponent<Sign>(), &sign);
}

TEST_F(ObjectsTest, ACopyOfLooksHasNoBehaviour) {
  SceneObject& card = SceneObject::Create("Card");
  card.Add<Diarist>();
  SceneObject& title = SceneObject::Create("Title", &card);
  title.SetLocalPosition({3, 4});
  Sign& sign = title.Add<Sign>();
  sign.Text = "Rope";
  sign.Pressed = [] {};
  // Destroyed but not yet cleared away, so the copy has to pass over it.
  SceneObject::Create("Old", &card).Destroy();

  SceneObject& copy = CopyLooks(card, nullptr);
  EXPECT_EQ(copy.Find<Diarist>(), nullptr);
  ASSERT_EQ(copy.Children().size(), 1u);
  const Sign* copied = copy.Child("Title")->Find<Sign>();
  EXPECT_EQ(copied->Text, "Rope");
  EXPECT_FALSE(copied->Pressed);
  EXPECT_EQ(copied->Object().Position(), title.Position());
}

// A call reaches the listeners that were there when it began, less those removed meanwhile. On
// event(1) the first removes the second, adds another and throws, so just "a1" is heard. On
// event(2) the one added before is heard despite the throw, while the one added during that call
// is not.
TEST_F(ObjectsTest, AnEventMayChangeWhileItRuns) {
  Worker& first = SceneObject::Create("First").Add<Worker>();
  Worker& second = SceneObject::Create("Second").Add<Worker>();
  Event<int> event;
  std::string heard;
  event.Add({&first, [&](int i) {
               heard += "a" + std::to_string(i);
               event.Remove(&second);
               event.Add({&first, [&](int) { heard += 'c'; }});
               throw std::runtime_error("deaf");
             }});
  event.Add({&second, [&](int) { heard += 'b'; }});
  ExpectError("deaf");
  event(1);
  EXPECT_EQ(heard, "a1");
  ExpectError("deaf");
  event(2);
  EXPECT_EQ(heard, "a1a2c");
  first.Object().Destroy();
  EXPECT_TRUE(event.Empty());
}

TEST_F(ObjectsTest, AListenerMayLeaveWhileItRuns) {
  Worker& owner = SceneObject::Create("Owner").Add<Worker>();
  Event<> event;
  std::string heard;
  event.Add({&owner, [&, farewell = std::string("so long, and thanks for all the boxes")] {
               event.Remove(&owner);
               // Read after the listener was removed, so the event must keep the function and the
               // string it captured alive until it returns.
               heard += farewell;
             }});
  event();
  event();
  EXPECT_EQ(heard, "so long, and thanks for all the boxes");
}

}  // namespace engine
