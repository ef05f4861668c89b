/*
 * Plays a long game with one simulated finger and turns warnings, false signs and blemishes into
 * test failures. The constructor hangs the checks on Finger.BetweenTurns, so they run before each
 * turn, but not until there is an InputManager. LookAtWhatIsNew goes first, because it refreshes
 * lastEntry_, which the failures quote to tell where the game stood. Launch, Relaunch and Resume
 * set up a game and seed its rules; PlayUntil and PlayCasts then drive it.
 */
#include "FingerFixture.h"

#include <algorithm>
#include <iostream>
#include <iterator>

#include "BlankPainter.h"
#include "ScreenChecks.h"
#include "cast/catch/ActivePullable.h"
#include "cast/catch/CatchController.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "engine/input/Input.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/SceneDrawer.h"
#include "foundation/Texts.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "missions/lessons/TutorialUI.h"
#include "session/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"
#include "upgrades/launcher/LauncherRules.h"

namespace omnira {
namespace {

// Without the variable the seed is 1; atoi makes 0 of a text that doesn't begin with a number.
int SeedAskedFor() {
  const char* seed = std::getenv("FINGER_SEED");
  return seed ? std::atoi(seed) : 1;
}

}  // namespace

// Seed is declared before Finger and Life, whose initialisers read it, and must stay there.
FingerFixture::FingerFixture() : Seed(SeedAskedFor()) {
  // The former sink is kept, as the new one hands each line on to it.
  fixtureSink_ = Log::SetSink([this](Log::Level level, std::string_view line) {
    // A lesson that was broken off is given again, and says so.
    if (level == Log::Level::Warning && !Contains(line, "already done tute"))
      ADD_FAILURE() << line << "\nat " << lastEntry_;
    fixtureSink_(level, line);
  });
  Finger.BetweenTurns = [this] {
    if (!InputManager::Get()) return;
    LookAtWhatIsNew();
    LookForBlemishes();
    // The set lets a lie fail the test once, however many turns it stays on the screen.
    for (const std::string& lie : signs_.FindLies(Story.Seconds()))
      if (lies_.insert(lie).second) ADD_FAILURE() << lie << "\nat " << lastEntry_;
    Story.Note();
    // Comes last, so that the checks above judge the game before this changes it.
    if (Meanwhile) Meanwhile();
  };
}

FingerFixture::~FingerFixture() {
  // The sink set by the constructor holds `this`, so it has to go before the members do.
  Log::SetSink(fixtureSink_);
  if (pictures_ && !IsSkipped()) SavePicture("end");
}

void FingerFixture::Launch() {
  // Drawn from Life, so one Seed gives one game, while a relaunch gets rules with another seed.
  Random::Rules().Seed(Life.Range(0, 1'000'000));
  Scenes::Load("PregameScene");
  Frames(1);
  Story.Watch(Loop());
}

void FingerFixture::Relaunch(double secondsLater) {
  Loop().Quit();
  // Read before StartAgain and fixed after it, so Launch finds the wall clock moved on by
  // secondsLater: 3600 means an hour away.
  const double now = WallClock::Now();
  StartAgain();
  WallClock::Fix(now + secondsLater);
  Launch();
  Player.WaitForScene("MainScene");
  Frames(1);
}

void FingerFixture::Resume(std::string_view readyState) {
  Open(readyState);
  Random::Rules().Seed(Seed);
  Story.Watch(Loop());
}

void FingerFixture::PlayUntil(const std::function<bool()>& isDone, int mostCasts) {
  // isDone may use the game's managers, since it isn't asked before there is an InputManager.
  Finger.PlayUntil([&] { return InputManager::Get() && isDone(); }, mostCasts);
}

void FingerFixture::PlayCasts(int count) {
  // With 12 casts on record and a count of 3, it plays until the record says 15 and the player is
  // home. PlayUntil's usual limit of 200 throws holds here too.
  const int last = Data().LifetimeCasts + count;
  PlayUntil([last] { return Data().LifetimeCasts >= last && FingerPlayer::IsHome(); });
}

bool FingerFixture::HasComeHome() {
  // The exchange happens at home alone, so a cast noticed on the way isn't lost. lastCast_ starts
  // at 0: a resumed game with casts on record answers true at the first call.
  return FingerPlayer::IsHome() && std::exchange(lastCast_, Data().LifetimeCasts) != Data().LifetimeCasts;
}

bool FingerFixture::IsTaught() {
  return InputManager::Get() &&
         (qzInputModule::Get()->IsLocked() || TutorialUI::IsShown() || TutorialAreaHighligher::Get()->demo);
}

// The pictures within a text are only looked up when it is laid out.
void FingerFixture::LookAtWhatIsNew() {
  const std::string entry = FingerPlayer::Describe();
  if (std::exchange(lastEntry_, entry) == entry) return;
  // Drawing without pixels still looks up what the screen needs, so a missing picture gives its
  // warning here.
  BlankPainter painter;
  SceneDrawer::Draw(painter);
  if (std::getenv("FINGER_DIARY")) WriteDiary();
  if (!pictures_ || !IsTaught()) return;
  // Gives the lesson time to come into view. It may be over by then, hence the second question.
  Seconds(0.6);
  if (IsTaught()) SavePicture(std::to_string(++lastPicture_));
}

void FingerFixture::WriteDiary() {
  std::cout << int(Story.Seconds()) << " s: " << ReplaceAll(lastEntry_, "\n", " ") << ", biome "
            << Story.Runs.back().DeepestBiome << ", gold " << Data().BankedGold << " ("
            << PassiveIncome::Get()->PetGenerationRate << " a second, "
            << ThePlayer::Get()->GetDoubleStat(Counters::GoldBankedThisPrestige) << " this run), tickets "
            << Data().BankedTickets << ", throws " << LauncherRules::Distance() << " of "
            << LauncherRules::DistanceCap() << " m, touch "
            << BattlefieldFilter::Get()->AdvancedFilterTouchPower(0) << ", maps " << Data().MapStack.size();
  for (const Ref<ActivePullable>& box : CatchController::Get()->PullablesCaught) {
    if (box && !box->IsMerchantBox())
      std::cout << ", " << box->PullableTemplate->BaseTemplate->PullableName << ' '
                << int(box->CurrentHitPoints) << '/' << box->CountUnreleased();
  }
  // Flushed line by line, so the diary is there up to the last entry if the run breaks off.
  std::cout << std::endl;
}

// Every few turns, since what is new still moves. Each is told once.
void FingerFixture::LookForBlemishes() {
  constexpr int TurnsBetweenLooks = 5;
  // The count goes on during a full block too; a look that falls into one is dropped, not made up
  // for.
  if (++turns_ % TurnsBetweenLooks != 0 || qzInputModule::Get()->FullBlock()) return;
  const SceneObject* screen = FingerPlayer::FrontScreen();
  std::vector<std::string> found = FindBlemishes(screen ? *screen : InputManager::Get()->Object());
  std::ranges::move(FindStrayFloats(), std::back_inserter(found));
  for (const std::string& blemish : found) {
    // What stands before the first quotation mark is the key, so the same blemish with other
    // quoted words counts once. Without a mark the whole text is the key.
    if (!blemishes_.insert(blemish.substr(0, blemish.find('"'))).second) continue;
    ADD_FAILURE() << "blemish: " << blemish << "\nat " << lastEntry_;
    if (pictures_) SavePicture("blemish" + std::to_string(blemishes_.size()));
  }
}

// pictures_ must be set, as a string can't be made from null; the callers ask first.
void FingerFixture::SavePicture(const std::string& name) const {
  SoftPainter painter(int(Input::WindowSize().X), int(Input::WindowSize().Y));
  SceneDrawer::Draw(painter);
  painter.SavePng(std::string(pictures_) + '/' + name + ".png");
}

}  // namespace omnira
