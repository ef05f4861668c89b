#pragma once

#include <deque>
#include <functional>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "FingerPlayerEyes.h"
#include "cast/Caster.h"
#include "engine/scene/Random.h"
#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"

namespace omnira {

class ActivePullable;
class ColumnOccupantVisualisation;

// Plays the game with a finger alone, one small thing at a time: follows what lessons point at, casts, opens
// boxes, answers letters, looks after pets, buys what it can pay for, works the forge, fights for the next
// level and begins anew when none comes. It goes by what its `Eyes` see and by what it remembers of that,
// never by the record, so a sign that lies or is missing holds it up. It changes nothing but by pressing. The
// game may be left or restarted between any two turns.
//
//   FingerPlayer player(Loop());
//   player.PlayUntil([] { return ThePlayer::Get()->GetOmniras() == 1; });
//
// To teach it another screen, add a line to its habits, or to its skills where the screen asks for judgement;
// another errand at home is a line in `PlanErrands`.
class FingerPlayer {
 public:
  explicit FingerPlayer(FrameLoop& loop, std::uint64_t seed = 1) : loop_(loop), whims_(seed) {}

  // The chance that a turn goes wrong: a tap on anything, the back key, a bad throw, an errand forgotten.
  double Carelessness = 0;
  // What it takes to look around after each cast; the gains come home meanwhile.
  double SecondsOfRest = 2;
  // It lets go of the cast button up to so long after the mark.
  double SecondsOfReaction = 0;
  // It begins a new run once it has played so long without a new level.
  double SecondsOfPatience = 0;
  // Called before each turn.
  std::function<void()> BetweenTurns;

  // Throws where it stands if it can't get to another cast for a long time, or runs out of casts.
  void PlayUntil(const std::function<bool()>& isDone, int mostCasts = 200);
  void Turn();

  // Between two casts.
  static bool IsHome();
  // What the device shows, the top of the stack, or a screen that does without the stack.
  static SceneObject* FrontScreen();
  // Where the game stands, in a line for whoever reads a failure.
  static std::string Describe();

 private:
  // What it has in mind for one run.
  struct RunMemory {
    int HubVisits = 0;
    std::set<std::string> Done;  // what it does once a run
  };
  // What the forge tells about a focus while it is held.
  struct FocusReport {
    std::pair<int, int> Worth;  // modifiers, stars
    Ref<SceneObject> Socket;    // that takes it now
  };

  bool Slips() { return whims_.Chance(Carelessness); }
  bool WantsNewRun() const { return secondsAtLevel_ >= SecondsOfPatience; }
  bool IsOnItsOwn() const;
  void Idle(double seconds);
  void Blunder();
  void NoteLevel(double secondsPassed);
  bool IsNewThisRun(const std::string& deed) { return run_.Done.insert(deed).second; }
  void Arrive();
  bool FollowLesson();
  bool GreetHiddenGuest();

  // The finger. What answers false couldn't be pressed, or was pressed so often in this visit.
  bool Tap(Button& button);
  bool TapButton(SceneObject& below, std::string_view name, int turn = 0);
  bool TapAtMost(int mostPresses, SceneObject& below, std::string_view name, const std::string& about = {});
  void TapInWorld(const SceneObject& object);
  void MoveTo(Vec2 pixel);
  void MoveTo(const SceneObject& widget);
  // In parts of the window.
  void Swipe(Vec2 from, Vec2 to);
  // Whether the list has moved.
  bool Scroll(SceneObject& screen, float windows);

  // Screens. A skill does one thing, and answers false when nothing is left.
  void Use(SceneObject& screen);
  bool UseSkill(SceneObject& screen);
  bool FollowHabit(SceneObject& screen);
  bool ReadLetter(SceneObject& screen);
  bool TourHub(SceneObject& screen);
  bool LookAroundHub(SceneObject& screen);
  bool GoDownList(SceneObject& screen);
  bool SpendOmniraPoints(SceneObject& screen);
  bool PackHeirlooms(SceneObject& screen);
  bool ReadSeasonQuests(SceneObject& screen);

  bool Shop(SceneObject& screen);
  bool Haggle(SceneObject& screen);
  bool BrowseCards(SceneObject& screen);
  bool JudgeMap(SceneObject& screen);

  bool CareForPet(SceneObject& screen);
  bool PickTreat(SceneObject& screen);
  bool TryOnOutfits(SceneObject& screen);
  bool TapFavouriteSlot(SceneObject& hub);
  bool PickFavourite(SceneObject& screen);
  bool Furnish(SceneObject& screen);

  bool Forge(SceneObject& screen);
  bool Hold(SceneObject& slot);
  FocusReport Study(SceneObject& screen, SceneObject& slot);
  bool DropIntoWell(SceneObject& screen, SceneObject& slot, const std::vector<std::string_view>& works);
  bool DropOntoSocket(SceneObject& screen, SceneObject& slot);

  // Away from the screens.
  void PlayCast();
  bool IsWorthAPress();
  void OpenCatch();
  bool SweepUp(const ActivePullable& box);
  void TurnPage(Vec2 from, Vec2 to);
  void RunErrand();
  void PlanErrands();
  void Climb();
  void VisitHub();
  void VisitPets();
  void GatherDrops();
  void PlanVisitToIdol();
  void SeekBlessing();
  void Throw();

  FrameLoop& loop_;
  StandIn finger_{loop_};
  Caster caster_{loop_};
  Random whims_;
  // How often each thing was done since no screen was open.
  std::map<std::string, int> presses_;
  // What is left to do at home before the next throw.
  std::deque<std::function<void()>> errands_;
  bool hasPlanned_ = false;
  bool hasTouredHub_ = false;
  bool letsHookPass_ = false;
  int throws_ = 0;
  int level_ = 0;
  double secondsAtLevel_ = 0;
  RunMemory run_;
  double tickets_ = 0;  // as it last saw them
  bool keptLastMap_ = true;
  bool seeksHiddenGuest_ = false;
  // The blocks that it saw jump onto the meter.
  std::vector<Ref<ColumnOccupantVisualisation>> guests_;
  std::string pet_;                  // whose screen it saw last
  std::set<std::string> wardrobes_;  // that it has looked into, by the pet and what it wore
  // How well a pet was said to like a treat, by name and picture.
  std::map<std::string, int> likings_;
};

}  // namespace omnira
