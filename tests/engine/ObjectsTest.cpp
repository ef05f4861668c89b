#include <string>
#include <vector>

#include "engine/EngineFixture.h"
#include "engine/scene/Manager.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"

namespace engine {

namespace {

std::vector<std::string> diary;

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

using Lines = std::vector<std::string>;

Lines TakeDiary() {
  return std::exchange(diary, {});
}

class ObjectsTest : public EngineFixture {
 protected:
  ObjectsTest() { diary.clear(); }
};

}  // namespace

TEST_F(ObjectsTest, SceneStartsInOrder) {
  const auto build = [] {
    SceneObject::Create("A").Add<Diarist>();
    SceneObject& b = SceneObject::Create("B");
    b.Add<Diarist>();
    b.SetActive(false);
    diary.push_back("built");
  };
  Scenes::Register("Test", build, [] { diary.push_back("start-up"); });
  Scenes::Load("Test");
  Frames(1);
  EXPECT_EQ(TakeDiary(), (Lines{"built", "A created", "B created", "start-up", "A activated", "A first run",
                                "A step", "A late step"}));

  SceneObject::FindByName("B")->SetActive(true);
  Frames(1);
  EXPECT_EQ(TakeDiary(),
            (Lines{"B activated", "B first run", "A step", "B step", "A late step", "B late step"}));
}

}  // namespace engine
