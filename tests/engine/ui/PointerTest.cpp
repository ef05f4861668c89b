/*
 * Checks how presses, drags and clicks find their way to widgets. Witnesses write what they hear
 * into one shared list, with their object's name, and TakeNotes hands that list over and empties
 * it, so each comparison sees just what happened since the last. Input is delivered when a frame
 * runs, which the gestures of the fixture do on their own. Further tests put a set of rules
 * between finger and widgets, and try a real button.
 */
#include "engine/input/PointerEvent.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasFixture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Mask.h"
#include "engine/ui/Pointer.h"

namespace engine {
namespace {

using Notes = std::vector<std::string>;

// Notes what it is told, with its object's name.
class Witness : public Component {
 public:
  explicit Witness(Notes& notes) : notes_(notes) {}
  void OnPointerDown(PointerEvent&) override { Note("press"); }
  void OnPointerUp(PointerEvent&) override { Note("release"); }
  void OnPointerClick(PointerEvent&) override { Note("click"); }

 protected:
  void Note(const std::string& what) { notes_.push_back(Object().Name + " " + what); }

 private:
  // Belongs to the test, which must outlive the calls to this component.
  Notes& notes_;
};

class DragWitness : public Witness {
 public:
  using Witness::Witness;
  void OnBeginDrag(PointerEvent&) override { Note("begin"); }
  void OnDrag(PointerEvent& event) override {
    // Adds up the movements, so that a test can compare the whole way with that of the finger.
    Way = Way + event.Movement;
    Note("drag");
  }
  void OnEndDrag(PointerEvent&) override { Note("end"); }
  void OnDrop(PointerEvent&) override { Note("drop"); }
  Vec2 Way;
};

class Rules : public Component, public PressRules {
 public:
  bool TakePresses() override { return !Blocked; }
  // While Only is empty, anything may be pressed.
  bool MayPress(SceneObject* hit) override { return !Only || Only == hit; }
  // A click on the one allowed object lifts the restriction; a click elsewhere leaves it.
  void AfterClick(SceneObject& hit) override { Only = &hit == Only.Get() ? nullptr : Only.Get(); }
  bool Blocked = false;
  Ref<SceneObject> Only;
};

}  // namespace

class PointerTest : public CanvasFixture {
 protected:
  template <class T>
  T& AddTaker(std::string name, Rect box, SceneObject* parent = nullptr) {
    SceneObject& object = AddWidget(std::move(name), box, parent ? parent : &Sheet);
    // Makes the picture something the pointer can hit, so that the witness beside it is told.
    object.Add<Image>().CatchesRays = true;
    return object.Add<T>(Seen);
  }
  Notes TakeNotes() { return std::exchange(Seen, {}); }

  Notes Seen;
};

TEST_F(PointerTest, ClicksWhatItPressedAndStillIsOn) {
  AddTaker<Witness>("Back", {{-100, -100}, {100, 100}});
  AddTaker<Witness>("Front", {{0, -100}, {100, 100}});
  TapAt({50, 0});
  EXPECT_EQ(TakeNotes(), (Notes{"Front press", "Front release", "Front click"}));
  // The release goes to the widget that was pressed, even though the finger now rests on another.
  // Neither of them gets a click.
  PressAt({-50, 0});
  MoveTo({50, 0});
  Lift();
  EXPECT_EQ(TakeNotes(), (Notes{"Back press", "Back release"}));
  TapAt({150, 0});
  EXPECT_EQ(TakeNotes(), Notes());
}

TEST_F(PointerTest, AListDraggedByOneOfItsButtonsBuysNothing) {
  auto& list = AddTaker<DragWitness>("List", {{-300, -300}, {300, 300}});
  AddTaker<Witness>("Buy", {{-100, -100}, {100, 100}}, &list.Object());
  PressAt({0, 0});
  // Ten units are still a tap, and the eleventh makes a drag. The button then gets its release
  // without a click, and the list above it takes over.
  MoveTo({0, 10});
  EXPECT_EQ(TakeNotes(), Notes{"Buy press"});
  MoveTo({0, 11});
  EXPECT_EQ(TakeNotes(), (Notes{"Buy release", "List begin", "List drag"}));
  MoveTo({5, 30});
  Lift();
  EXPECT_EQ(TakeNotes(), (Notes{"List drag", "List drop", "List end"}));
  // The way includes the units before the drag began; without those ten it would end at (5, 20).
  EXPECT_EQ(list.Way, (Vec2{5, 30}));
}

TEST_F(PointerTest, DropsWhatItDraggedOnAnother) {
  auto& item = AddTaker<DragWitness>("Item", {{-300, -50}, {-200, 50}});
  AddTaker<DragWitness>("Slot", {{200, -50}, {300, 50}});
  Input::ResizeWindow(CanvasSize * 2);
  // In a window of twice the size a unit is two pixels, so -500 pixels from the middle are -250
  // units, the middle of "Item". The 1000 pixels of the drag count as 500 units.
  Input::MovePointer(CanvasSize + Vec2{-500, 0});
  Input::PressPointer();
  Frames(1);
  // Movement and release fall into the same frame, and still the whole sequence from begin to end
  // has to come, in this order.
  Input::MovePointer(CanvasSize + Vec2{500, 0});
  Input::ReleasePointer();
  Frames(1);
  EXPECT_EQ(TakeNotes(),
            (Notes{"Item press", "Item begin", "Item drag", "Item release", "Slot drop", "Item end"}));
  EXPECT_EQ(item.Way, (Vec2{500, 0}));
}

TEST_F(PointerTest, GoesThroughWhatDisappears) {
  auto& below = AddTaker<Witness>("Below", {{-100, -100}, {100, 100}});
  auto& screen = AddTaker<Witness>("Screen", {{-100, -100}, {100, 100}});
  auto& group = screen.Object().Add<CanvasGroup>();
  PressAt({0, 0});
  // The pressed widget hears of its release although the pointer now goes through it, but that is
  // no click any more.
  group.CatchesRays = false;
  Lift();
  EXPECT_EQ(TakeNotes(), (Notes{"Screen press", "Screen release"}));
  TapAt({0, 0});
  EXPECT_EQ(TakeNotes(), (Notes{"Below press", "Below release", "Below click"}));
  group.CatchesRays = true;
  screen.Object().SetLocalScale(0);
  TapAt({0, 0});
  EXPECT_EQ(TakeNotes().size(), 3) << "nobody can press what just begins to grow";
  below.Object().SetActive(false);
  Frames(1);
  EXPECT_EQ(Pointer::Over(), nullptr);
}

TEST_F(PointerTest, FeelsNothingOutsideAMask) {
  SceneObject& window = AddWidget("Window", {{-100, -100}, {100, 100}});
  window.Add<Mask>();
  AddTaker<Witness>("Wide", {{-300, -50}, {300, 50}}, &window);
  // The picture is 600 wide, but the mask ends at -100: one unit inside it is felt, one unit
  // outside is not.
  TapAt({-99, 0});
  EXPECT_EQ(TakeNotes().size(), 3);
  TapAt({-101, 0});
  EXPECT_EQ(TakeNotes(), Notes());
}

TEST_F(PointerTest, AsksTheGameFirst) {
  auto& first = AddTaker<Witness>("First", {{-100, -100}, {0, 100}});
  AddTaker<Witness>("Second", {{0, -100}, {100, 100}});
  auto& rules = SceneObject::Create("Rules").Add<Rules>();
  Pointer::Obey(&rules);
  rules.Only = &first.Object();
  TapAt({50, 0});
  EXPECT_EQ(TakeNotes(), Notes());
  // The click on "First" lifts the restriction, so the second tap is heard as well: two taps with
  // three notes each.
  TapAt({-50, 0});
  TapAt({50, 0});
  EXPECT_EQ(TakeNotes().size(), 6);

  rules.Blocked = true;
  TapAt({50, 0});
  EXPECT_EQ(TakeNotes(), Notes());
  rules.Blocked = false;
  PressAt({50, 0});
  // Blocking in the middle of a press holds the release back. It comes with the first frame after
  // the block, without a click.
  rules.Blocked = true;
  Lift();
  EXPECT_EQ(TakeNotes(), Notes{"Second press"});
  rules.Blocked = false;
  Frames(1);
  EXPECT_EQ(TakeNotes(), Notes{"Second release"}) << "nothing stays pressed for ever";
  PressAt({50, 0});
  rules.Blocked = true;
  Lift();
  rules.Blocked = false;
  // Here no frame runs between the end of the block and the new tap. The overdue release must come
  // before the new press, or the two would be mixed up.
  TapAt({50, 0});
  EXPECT_EQ(TakeNotes(),
            (Notes{"Second press", "Second release", "Second press", "Second release", "Second click"}));

  rules.Only = &first.Object();
  // With the rules gone, their restriction to "First" must go too, so "Second" can be clicked.
  rules.Object().Destroy();
  Frames(1);
  TapAt({50, 0});
  EXPECT_EQ(TakeNotes().size(), 3);
}

TEST_F(PointerTest, AButtonSinksAndCountsClicks) {
  SceneObject& object = AddWidget("Buy", {{-100, -100}, {100, 100}});
  object.Add<Image>();
  auto& button = object.Add<Button>();
  auto& group = Sheet.Add<CanvasGroup>();
  int clicks = 0, releases = 0;
  button.Clicked.Add({&button, [&] { ++clicks; }});
  button.Released.Add({&button, [&] { ++releases; }});
  // Close to the corner on purpose of the check below: once the button has sunk for 0.2 seconds,
  // its edge may no longer reach the finger.
  PressAt({99, 99});
  Seconds(0.2);
  Lift();
  EXPECT_EQ(clicks, 1) << "a sunk button takes the finger where it rests";
  group.Interactable = false;
  TapAt({0, 0});
  EXPECT_EQ(clicks, 1);
  group.Interactable = true;
  PressAt({0, 0});
  object.SetActive(false);
  // One release came from the first click, the other from switching the object off, with no frame
  // in between. The tap on the disabled button added none.
  EXPECT_EQ(releases, 2) << "whoever repeats while it is held has to end";
}

TEST_F(PointerTest, ADragThatIsCutShortDropsNothing) {
  AddTaker<DragWitness>("Item", {{-100, -100}, {100, 100}});
  PressAt({0, 0});
  MoveTo({50, 0});
  // Ends the press without a drop, although the finger is over a widget that would take one. The
  // drag still gets its end, so nothing stays half dragged.
  Input::ReleaseAll();
  Frames(2);
  EXPECT_EQ(TakeNotes(), (Notes{"Item press", "Item begin", "Item drag", "Item release", "Item end"}));
}

}  // namespace engine
