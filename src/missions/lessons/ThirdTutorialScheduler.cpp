/*
 * Scripts the catches of the first casts and decides when each explanation window appears and what
 * its pages set off. Callers report a moment in play; the method checks cast count, run and
 * record, then builds a lesson and passes it to TutorialUI directly, through Explain, or through
 * ExplainAfter when something on screen has to finish first. Page callbacks carry the flow onward,
 * for example by pulsing the cast button, locking input to the level button or leading to the
 * profile. Whether a lesson is still wanted is mostly left to LessonGates::IsDue, keyed by the
 * lesson's ID, so two lessons with the same ID share one showing.
 */
#include "missions/lessons/ThirdTutorialScheduler.h"

#include <algorithm>
#include <array>

#include "cast/launch/CastButton.h"
#include "foundation/DelayedCalls.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/Pointing.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/mailbox/MessageController.h"
#include "missions/records/Lessons.h"
#include "pets/care/PetTexts.h"
#include "pets/island/IslandManager.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/Generator.h"
#include "pets/records/IslandElement.h"
#include "pets/records/PetStatus.h"
#include "prestige/levels/PrestigeButton.h"
#include "session/input/InputManager.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

// One box of a scripted cast. Rows with fewer than three items leave the remaining entries null,
// and LoadSchedule skips those.
struct ScriptedBox {
  int Cast;
  const char* Kind;
  std::array<const char*, 3> Items;
};

// Rows with the same cast number add up: cast 3 gets two boxes and cast 7 gets five. Casts 4 and 6
// have no row, so GetPullablesForCast returns null for them.
constexpr ScriptedBox FirstCatches[] = {{1, "HomeBox", {"Toothbrush", "Spoon", "Stick"}},
                                        {1, "HomeBox", {"Shampoo", "Broom", "Garden Egg"}},
                                        {1, "HomeBox", {"Shampoo", "Toothbrush"}},

                                        {2, "HomeBox", {"Toothbrush", "Shampoo", "Coffee Bean"}},
                                        {2, "HomeBox", {"Coffee Bean", "Broom"}},
                                        {2, "HomeBox", {"Stick", "Comic", "Comic"}},

                                        {3, "HomeBox", {"Spoon", "Toothbrush", "Spoon"}},
                                        {3, "Gem1", {"Tigerseye", "Malachite"}},

                                        {5, "PirateBox", {"Bandana", "Rapier", "Garden Egg"}},
                                        {5, "PirateBarrel", {"Compass", "CannonBall"}},
                                        {5, "PirateBarrel", {"CannonBall", "Rapier"}},

                                        {7, "HomeBox", {"Robot", "Broom", "Coffee Bean"}},
                                        {7, "HomeBox", {"Comic", "Juggling Ball"}},
                                        {7, "HomeBox", {"Stick", "Comic", "Comic"}},
                                        {7, "HomeBox", {"Stick", "Juggling Ball"}},
                                        {7, "HomeBox", {"Spoon", "Stick"}}};

constexpr double UntilScreenIsGoneSeconds = 0.2;

// Soda is the bare name that MaybeShowSoda looks up; the word "Soda" is appended there to form the
// tip's id.
struct SodaTip {
  std::string_view Soda, Text;
};

constexpr SodaTip SodaTips[] = {
    {"Pull", "Pull Soda increases the speed at which Troves return"},
    {"Slow", "Slow Soda is bad! Pets generate reduced <style=GoldRate>Income</style>!"},
    {"Speed", "Speed Soda increases the speed with which you Touch boxes"},
    {"Power", "Power Soda makes your Touches twenty times more powerful!"},
    {"Plenty", "Boxes contain additional items while under the effects of Plenty Soda"},
    {"Golden", "Coins are added to all boxes while under the effects of Golden Soda"}};

int Casts() {
  return ThePlayer::Get()->data.LifetimeCasts;
}

bool IsFirstRun() {
  return ThePlayer::Get()->GetOmniras() == 0;
}

// An empty notice from PetTexts means that the pet's droppers aren't locked. The Generator is a
// throwaway that borrows the template and the status for this one question, so don't store it.
bool CouldHaveMoreDroppers(const std::string& petName) {
  const PetTemplate& pet = Database::Get()->GetPetByName(petName);
  const bool areLocked = !PetTexts::GeneratorNotice(pet).empty();
  return !areLocked && Generator{&pet, ThePlayer::Get()->SafeGetPetStatus(petName).get()}.CanBuild();
}

void GiveIslandPointsForDroppers() {
  ThePlayer::Get()->IncrementSimpleDoubleStat(Counters::IslandPointsGainedThisPrestige, 700);
  // The points are added behind the button's back, so its progress has to be worked out again
  // before the lesson's last page sends the player there.
  PrestigeButton::Get()->RecalculateProgress();
}

void LeadToFirstFight() {
  PrestigeButton::Get()->LockInputToLevelUp();
  // Brings Egghog's next income down to half a second away, just as input is locked to levelling
  // up.
  ThePlayer::Get()->SafeGetPetStatus("Egghog")->TimeUntilNextCurrencyGenerationEvent = 0.5f;
}

}  // namespace

// Null means that nothing is scripted, either because the cast has no rows or because the lessons
// are over. Otherwise the pointer leads into CastLookup, which keeps ownership.
const TutorialNode* ThirdTutorialScheduler::GetPullablesForCast(int cast) const {
  const auto node = CastLookup.find(cast);
  return node == CastLookup.end() || LessonGates::KillTutorials() ? nullptr : &node->second;
}

// Must run before GetPullablesForCast can find anything, and needs the Database filled because
// each kind is looked up by name. It doesn't empty CastLookup first, so a second call would add
// the same boxes again.
void ThirdTutorialScheduler::LoadSchedule() {
  for (const ScriptedBox& scripted : FirstCatches) {
    HintedPullable& box = CastLookup[scripted.Cast].AddPullable(GetPT(scripted.Kind));
    for (const char* item : scripted.Items)
      if (item) box.AddLootItem(item);
  }
}

const AugmentedPullableTemplate& ThirdTutorialScheduler::GetPT(std::string_view pullableName) {
  return Database::Get()->GetPullableByName(pullableName);
}

// True means that a window was opened by this call. Callers pass that on, so false covers both a
// lesson already seen and lessons that are over.
bool ThirdTutorialScheduler::Explain(const TutorialBase& lesson) {
  if (!LessonGates::IsDue(lesson.ID)) return false;
  TutorialUI::Get()->ShowFreshMessage(lesson, true);
  return true;
}

// Due is checked before the wait and not again after it. Presses are blocked for the whole delay,
// so keep it short.
void ThirdTutorialScheduler::ExplainAfter(double seconds, const TutorialBase& lesson) {
  if (LessonGates::IsDue(lesson.ID)) Start(ShowAfter(seconds, lesson));
}

// Nothing can be begun meanwhile that the window would break into.
Routine ThirdTutorialScheduler::ShowAfter(double seconds, TutorialBase lesson) {
  // The block lives in the routine's frame and is released when the routine ends, after the
  // message has been handed over. The lesson is taken by value for the same reason: callers pass
  // locals and temporaries that are gone once the routine is suspended.
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  co_await Seconds{seconds};
  TutorialUI::Get()->ShowFreshMessage(lesson, true);
}

void ThirdTutorialScheduler::MaybeShowDontMiss() {
  const TutorialBase lesson{
      Lessons::DontMiss,
      {{"Just a little too late!"},
       {.MessageText = "Try to release when the arrows line up", .HelperSpriteName = "FailHint"}}};
  // At cast 2 the hint comes on every call, seen or not, as long as the lessons run. From cast 3
  // on it goes through Explain and appears only if it is still due; at casts 0 and 1 nothing is
  // shown.
  if (Casts() == 2 && !LessonGates::KillTutorials()) TutorialUI::Get()->ShowFreshMessage(lesson, true);
  if (Casts() > 2) Explain(lesson);
}

void ThirdTutorialScheduler::MaybePraiseFirstShot() {
  if (Casts() != 2 || ThePlayer::Get()->HasViewedTutorial(Lessons::LTTwo) || qzCanvasManager::Get()->IsLive())
    return;
  const TutorialBase praise{
      Lessons::LTTwo,
      {{"Great shot!"},
       {.MessageText = "Try a launch by yourself", .OnDisappearAction = {this, Pointing::PulseCastButton}}}};
  constexpr double UntilGainsHaveArrivedSeconds = 1.5;
  // Calls ShowAfter directly because the seen check has already been made above.
  Start(ShowAfter(UntilGainsHaveArrivedSeconds, praise));
}

void ThirdTutorialScheduler::MaybePointAtEgghog() {
  if (LessonGates::IsFirstTutorialInspection() &&
      ThePlayer::Get()->SafeGetPetStatus("Egghog")->PrimaryGeneratorCount == 0)
    Pointing::AtPet("Egghog");
}

bool ThirdTutorialScheduler::MaybeAdaptiveTutorialCattenball() {
  if (!LessonGates::PeekMaybeAdaptiveCattenball()) return false;
  // Marked as seen before the pointing is tried, so this is attempted once, even if Cattenball
  // turns out not to be on the island.
  ThePlayer::Get()->SetTutorialViewed(Lessons::CattenballAgain);
  if (!Pointing::AtPet("Cattenball")) return false;
  // Hidden only after the pointing has worked; otherwise the player would have neither a cast
  // button nor a pet to tap.
  CastButton::Get()->HideCast();
  return true;
}

void ThirdTutorialScheduler::ShowDropperTute() {
  // The page order matters: the first page gives the island points when it appears, and closing
  // the last one locks input to the level button. By then the points are already counted.
  const TutorialBase lesson{
      Lessons::DropperExplain,
      {{.MessageText = "You built some <i>Droppers</i> for Egghog",
        .OnAppearAction = {this, GiveIslandPointsForDroppers}},
       {"<i>Droppers</i> give you <style=GoldRate>Income</style> and are very powerful"},
       {.MessageText = "Let's try to level up", .OnDisappearAction = {this, LeadToFirstFight}}}};
  ExplainAfter(UntilScreenIsGoneSeconds, lesson);
}

void ThirdTutorialScheduler::ShowLetsTryAgain() {
  // The fight is called for while the page is up, and input is locked to it only when the page
  // closes.
  const Callback<> callForFight{this, [] { PrestigeButton::Get()->CheckShowtime(true); }};
  const Callback<> leadToFight{this, &ThirdTutorialScheduler::TonightWeDineInHell};
  ExplainAfter(UntilScreenIsGoneSeconds, {Lessons::LetsTryAgain,
                                          {{.MessageText = "Let's try to level up again!",
                                            .OnAppearAction = callForFight,
                                            .OnDisappearAction = leadToFight}}});
}

void ThirdTutorialScheduler::TonightWeDineInHell() {
  PrestigeButton::Get()->LockInputToLevelUp();
}

void ThirdTutorialScheduler::MaybeShowLimitBreakExplanation() {
  // A running wait counts as shown, so repeated calls during that second don't queue a second
  // window.
  if (!LessonGates::IsDue(Lessons::LimitBreakExplain) || limitBreakWait_.Running() || TutorialUI::IsShown())
    return;
  limitBreakWait_ = Start(DelayedShowLimitBreak());
}

Routine ThirdTutorialScheduler::DelayedShowLimitBreak() {
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  co_await Seconds{1};
  // Another window may have opened during the wait. Giving up here shows nothing, so a later call
  // can start the wait again.
  if (TutorialUI::IsShown()) co_return;
  Explain({Lessons::LimitBreakExplain,
           {{"When you've built enough droppers you can <i>Limit Break</i>"},
            {"<i>Limit Breaking</i> will consume all your droppers"},
            {"But they will become much more valuable!"}}});
}

void ThirdTutorialScheduler::MaybeShowExcelTutorial() {
  Explain({"ExcelExplain",
           {{"This pet has been upgraded to the <i>Excel</i> version"},
            {"<i>Excel</i> pets have a second Dropper and passive effect"},
            {"You can get more <i>Excel</i> pets from Radozi"}}});
}

void ThirdTutorialScheduler::ShowFavouritePetSelectionInfo() {
  const TutorialBase lesson{Lessons::FavouritePetSelectExplain,
                            {{"Nice choice."},
                             {"<i>Favorite Pets</i> will always stay on your island"},
                             {"And they don't count towards island capacity"}}};
  // The lambda copies the lesson because the local is gone when it runs 0.3 seconds later. Explain
  // then checks again whether the lesson is due. Unlike ExplainAfter, this route doesn't block
  // presses meanwhile.
  if (LessonGates::IsDue(lesson.ID))
    Start(Helpers::CallThisMethodInSeconds([lesson] { Explain(lesson); }, 0.3));
}

void ThirdTutorialScheduler::MaybeExplainGraduationFail() {
  // Goes with LessonGates::ShouldCallForFights, which lets a fight that can't be won yet be called
  // at cast 1 for the sake of this lesson. Change the number in both places; the same holds for
  // cast 3 in MaybeShowSecondGraduationFail.
  if (Casts() != 1) return;
  Explain({Lessons::GraduationFail,
           {{"Hmm. Not quite!"},
            {.MessageText = "Let's increase your <style=GoldRate>Income</style> before trying again",
             .OnDisappearAction = {this, Pointing::PulseCastButton}}}});
}

void ThirdTutorialScheduler::MaybeShowSecondGraduationFail() {
  if (Casts() != 3) return;
  Explain({Lessons::SecondGraduationFail,
           {{.MessageText = "Just a little more!", .OnDisappearAction = {this, Pointing::PulseCastButton}}}});
}

// Speaks up only while the counter of runs at level five is exactly 1 and no Omnira has been
// earned. Both variants use the same ID, so a player who was advised to build a Treehouse won't
// get the Catalog advice as well once that lesson counts as seen.
bool ThirdTutorialScheduler::MaybePreventALFiveBalk() {
  const ThePlayer& player = *ThePlayer::Get();
  if (player.GetSimpleStat(Counters::RunsAtAL5) != 1 || !IsFirstRun()) return false;
  const TutorialMessage promise{"The upgrades will really boost your income!"};
  if (!player.GetIslandElementAvailable(int(IslandElement::Treehouse)))
    return Explain({Lessons::DontBalk, {{"Maybe building a Treehouse will help"}, promise}});
  // Who has it by now may still lose at a later level.
  return LessonGates::ShouldForceCatalog() &&
         Explain({Lessons::DontBalk,
                  {{"That <i>Catalog</i> should be due soon"}, promise, {"Let's see if we can find it"}}});
}

// The first lessons build those of two pets. Who never opens another one can't win any more.
bool ThirdTutorialScheduler::MaybeShowDropperReminder() {
  // The last part of the id numbers blocks of ten fights, starting at the third: 3 to 12 give 0,
  // 13 to 22 give 1. With no Omniras at level 6, the fifth fight gives "MoreDroppers-0-6-0". Fewer
  // than three fights return early, so the division doesn't see a negative number.
  constexpr int FirstCast = 9, FightsUntilThen = 3, FightsUntilNextTime = 10;
  const ThePlayer& player = *ThePlayer::Get();
  const int lostFights = player.GetSimpleStat(Counters::FightAttemptsThisLevel);
  if (Casts() < FirstCast || lostFights < FightsUntilThen) return false;
  // Once a level in each run, and again for who still loses: a single pet may not have been enough.
  const std::string id = "MoreDroppers-" + std::to_string(player.GetOmniras()) + '-' +
                         std::to_string(player.data.CurrentAdvancementLevel) + '-' +
                         std::to_string((lostFights - FightsUntilThen) / FightsUntilNextTime);
  return RemindOfDroppers(id);
}

bool ThirdTutorialScheduler::RemindOfDroppers(const std::string& id) {
  // Pets are checked first, so the id isn't used up while no visitor can build anything. An empty
  // island also gives false.
  return std::ranges::any_of(IslandManager::Get()->VisitorNames(), CouldHaveMoreDroppers) &&
         Explain({id, {{"Your Pets could do with more <i>Droppers</i>"}, {"Tap a Pet to build some"}}});
}

bool ThirdTutorialScheduler::MaybeShowEnchantmentReminder() {
  // Needs at least 151 points and cast 15 in the first run. The closing callback unlocks the
  // profile itself, so this doesn't depend on an earlier visit there.
  if (ThePlayer::Get()->data.TechnologyPoints <= 150 || !IsFirstRun() || Casts() <= 14) return false;
  return Explain(
      {Lessons::EnchantReminder,
       {{.MessageText =
             "<size=80%>Don't forget to spend your <style=Enchantment>Enchantment Points</style></size>",
         .OnDisappearAction = Pointing::UnlockingProfileWorkflow(this, Markers::EnchantmentWorkflow)}}});
}

void ThirdTutorialScheduler::MaybeShowFavouritePetExplain(const UpgradeTemplate& card) {
  // Other cards pass through without effect. The profile is unlocked when the page appears, so the
  // plain ProfileWorkflow is enough when it closes.
  if (card.UpgradeName != "Buddy") return;
  constexpr double UntilLevelUpIsOverSeconds = 0.5;
  ExplainAfter(UntilLevelUpIsOverSeconds,
               {Lessons::FavouritePetExplain,
                {{.MessageText = "You got a <i>Favorite Pet slot<i>",
                  .OnAppearAction = {this, Pointing::UnlockProfile},
                  .OnDisappearAction = Pointing::ProfileWorkflow(this, Markers::FavouritePetWorkflow)}}});
}

void ThirdTutorialScheduler::MaybeShowTreehouseExplain() {
  // The cast number is read when the last page closes, not when the callback is built. It is
  // stored under CatalogForce, the same name whose seen mark LessonGates::ShouldForceCatalog
  // checks.
  const Callback<> noteCast{this, [] { ThePlayer::Get()->SetSimpleStat(Counters::CatalogForce, Casts()); }};
  ExplainAfter(1,
               {Lessons::TreehouseExplain,
                {{"Cool Treehouse!"},
                 {"But it looks a bit... Empty."},
                 {.MessageText = "See if you can find a <i>Catalog</i>?", .OnDisappearAction = noteCast}}});
}

void ThirdTutorialScheduler::MaybeShowCatalogExplanation() {
  // The gold is tied to the first page appearing, so when Explain opens no window none is given.
  const Callback<> giveGold{this, [] { ThePlayer::Get()->AddBankedGold(1000, false); }};
  Explain({Lessons::CatalogExplain,
           {{.MessageText = "You've found a <i>Catalog</i>", .OnAppearAction = giveGold},
            {"You can use it to build items for your treehouse"},
            {"Take a look!"}}});
}

void ThirdTutorialScheduler::ShowSecondFurnitureTute() {
  Explain({Lessons::WaitForBuild,
           {{"You don't have to wait for an item to build"},
            {"You can close the Catalog"},
            {"and find another Catalog later to collect"}}});
}

void ThirdTutorialScheduler::MaybeShowTotemCongratulate() {
  const BuildingTemplate* totem = Database::Get()->GetBuildingByName("Home Totem");
  // A missing building leads to a null status and ends quietly below. Only a totem in the Active
  // state counts, so one in another state brings no congratulation.
  const auto status = totem ? ThePlayer::Get()->GetFurnitureStatus(totem->FurnitureGroupID) : nullptr;
  if (!status || status->MyState != FurnitureState::Active || !IsFirstRun()) return;
  Explain({Lessons::TotemGet,
           {{"Now your <style=Home>Home</style> Pets will generate <b>much</b> more income"},
            {"Leveling up should be easier now!"}}});
}

void ThirdTutorialScheduler::MaybeShowSoda(std::string_view sodaName) {
  // Names without a row are ignored. "Pull" finds the first row and sends its text under the id
  // "PullSoda"; changing a name therefore changes the id by which the tip is sent once.
  const SodaTip* tip = std::ranges::find(SodaTips, sodaName, &SodaTip::Soda);
  if (tip != std::end(SodaTips))
    MessageController::Get()->SendTipOnce(std::string(sodaName) + "Soda", tip->Text);
}

// Shows the lesson without asking whether it is due, so the caller decides.
// LessonGates::ShouldDoBlockingTutorialCapacity answers that for this same lesson and also
// requires ticket machine level 1.
void ThirdTutorialScheduler::ShowTicketMachineTutorial() {
  const TutorialBase lesson{
      Lessons::HowToOpenTicketMachine,
      {{"Woah."},
       {"You filled your ticket machine!"},
       {.MessageText = "If you want, you can crack it open on the menu",
        .OnDisappearAction = Pointing::ProfileWorkflow(this, Markers::TicketMachineWorkflow)}}};
  TutorialUI::Get()->ShowFreshMessage(lesson, true);
}

}  // namespace omnira
