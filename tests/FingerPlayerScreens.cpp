#include <algorithm>
#include <utility>

#include "FingerPlayer.h"
#include "ScreenChecks.h"
#include "foundation/Texts.h"

// What the player does on each screen.
namespace omnira {
namespace {

// On this screen, that button is pressed whenever it can be, so often at most; the first that fits wins. When
// none is left, the screen's skill has its turn, and then the screen is left.
struct Habit {
  std::string_view Screen, Button;
  int MostPresses;
};

constexpr Habit Habits[] = {
    {"TutorialUI", "ContinueButton", 99},
    {"YesNoBox", "AffirmButton", 9},
    {"AdCard", "Collect", 9},
    {"AwayGui", "AdClaimButton", 1},
    {"EggHatchAnimator", "PlaceButton", 99},
    {"EggHatchAnimator", "EggButton", 999},
    {"RealtimePrestigeUpAnimator", "TapButton", 9999},
    {"RealtimePrestigeUpAnimator", "CollectRewardButton", 9},
    {"RealtimePrestigeUpAnimator", "ActualCollectRewardButton", 9},
    {"FurnitureGui", "BIPClaim", 19},
    {"FurnitureGui", "BuildButton", 19},
    {"TechnologyGui", "BuyButton", 199},
    {"CheevoGui", "ClaimButton", 29},
    {"PetTeamGui", "ClaimButton", 19},
    {"GetTicketsGui", "UpgradeButton", 1},
    {"QuizUI", "AnswerButton", 1},
    {"QuizUI", "ExitButton", 9},
    {"Perkflow", "SelectButton", 9},
    {"EventBattlepassGui", "CollectButton", 19},
    {"EventShopGui", "GiftButton", 1},
    {"EventShopGui", "PurchaseButton", 30},
    {"IdolBlessingGui", "CloseOrProgressButton", 99},
};

// Screens on which the wrong button is worse than none: who has done all there is to do waits.
constexpr std::string_view ScreensThatEndByThemselves[] = {"RealtimePrestigeUpAnimator", "AdCard", "QuizUI"};

// Whatever else the hub leads to.
constexpr std::string_view QuietCorners[] = {"CheevoButton", "PetButton",      "CardButton",
                                             "TicketButton", "SettingsButton", "ActualStatButton"};

}  // namespace

void FingerPlayer::Use(SceneObject& screen) {
  const Ref<SceneObject> shown = &screen;
  const std::string name = screen.Name;
  if (presses_[name]++ == 0) return Idle(0.8);  // it takes a look first
  if (FollowHabit(screen) || !shown || UseSkill(screen)) return;
  if (shown && std::ranges::count(ScreensThatEndByThemselves, name) == 0)
    TryWayOut(finger_, *shown, presses_[name + "/tries to leave"]++);
  Idle(0.3);
}

bool FingerPlayer::FollowHabit(SceneObject& screen) {
  const Ref<SceneObject> shown = &screen;
  const std::string name = screen.Name;
  return std::ranges::any_of(Habits, [&](const Habit& habit) {
    return habit.Screen == name && shown && TapAtMost(habit.MostPresses, *shown, habit.Button);
  });
}

bool FingerPlayer::UseSkill(SceneObject& screen) {
  using Skill = bool (FingerPlayer::*)(SceneObject&);
  static constexpr std::pair<std::string_view, Skill> Skills[] = {
      {"SimpleShop", &FingerPlayer::Shop},
      {"MessageTickerMessage", &FingerPlayer::ReadLetter},
      {"PetInspectionGui", &FingerPlayer::CareForPet},
      {"PetInteractableSelectionGui", &FingerPlayer::PickTreat},
      {"FurnitureGui", &FingerPlayer::Furnish},
      {"ProfileViewGui", &FingerPlayer::TourHub},
      {"TechnologyGui", &FingerPlayer::GoDownList},
      {"CheevoGui", &FingerPlayer::GoDownList},
      {"PetTeamGui", &FingerPlayer::GoDownList},
      {"RaraGui", &FingerPlayer::Haggle},
      {"OmniraGui", &FingerPlayer::SpendOmniraPoints},
      {"CardCollectionGui", &FingerPlayer::BrowseCards},
      {"SingularMapSelector", &FingerPlayer::JudgeMap},
      {"OutfitterUI", &FingerPlayer::TryOnOutfits},
      {"FavouritePetSelectionGui", &FingerPlayer::PickFavourite},
      {"AscensionGui", &FingerPlayer::PackHeirlooms},
      {"EventBattlepassGui", &FingerPlayer::ReadSeasonQuests},
      {"FocusForgeGui", &FingerPlayer::Forge},
  };
  for (const auto& [name, skill] : Skills)
    if (name == screen.Name) return (this->*skill)(screen);
  return false;
}

bool FingerPlayer::ReadLetter(SceneObject& screen) {
  const bool letsItLie = Eyes::WordsOn(screen, "MessageActionButton") == "Omnira?" && !WantsNewRun();
  if (!letsItLie) {
    if (TapAtMost(19, screen, "MessageActionButton") || TapAtMost(9, screen, "AffirmButton")) return true;
    if (TapAtMost(9, screen, "NegatoryButton")) return true;
  }
  return TapAtMost(5, screen, "RightButton");
}

bool FingerPlayer::TourHub(SceneObject& screen) {
  constexpr int VisitsBetweenTeams = 4;  // their tile has no badge
  constexpr double TicketsForCards = 1000;
  if (presses_["hub visit"]++ == 0) ++run_.HubVisits;
  tickets_ = Eyes::AmountOn(screen, "TicketButton");
  if (Eyes::Find(screen, "CheevNotificationDot") && TapAtMost(1, screen, "CheevoButton")) return true;
  if (run_.HubVisits % VisitsBetweenTeams == 0 && TapAtMost(1, screen, "PetButton")) return true;
  if (Eyes::Find(screen, "TicketDot") && TapAtMost(1, screen, "TicketButton")) return true;
  if (tickets_ >= TicketsForCards && !run_.Done.contains("cards") && TapAtMost(1, screen, "CardButton"))
    return true;
  if (TapFavouriteSlot(screen) || LookAroundHub(screen) || TapAtMost(1, screen, "QuizButton")) return true;
  hasTouredHub_ = true;
  if (WantsNewRun() && (TapAtMost(1, screen, "AscensionButton") || TapAtMost(1, screen, "OmniraNowButton")))
    return true;
  return TapAtMost(1, screen, "StatButton");
}

// Once a run, and whenever somebody hides.
bool FingerPlayer::LookAroundHub(SceneObject& screen) {
  constexpr int VisitOfCuriosity = 3;
  if (!seeksHiddenGuest_ && run_.HubVisits != VisitOfCuriosity) return false;
  return std::ranges::any_of(QuietCorners, [&](std::string_view tile) { return TapAtMost(1, screen, tile); });
}

// Its habit presses what comes into sight.
bool FingerPlayer::GoDownList(SceneObject& screen) {
  int& isAtEnd = presses_[screen.Name + "/end"];
  if (isAtEnd) return false;
  const bool seesLastPart =
      screen.Name == "CheevoGui" && Contains(Eyes::Words(screen), "Claimed Achievements");
  isAtEnd = !Scroll(screen, 0.55f) || seesLastPart;
  return true;
}

// The cheapest card lies first. They take their time to turn over.
bool FingerPlayer::SpendOmniraPoints(SceneObject& screen) {
  if (!Eyes::Find(screen, "BackImage") && !TapButton(screen, "PurchaseButton"))
    TapButton(screen, "FinishButton");
  Idle(0.3);
  return true;
}

// It takes the first cards, for as long as the button asks for more.
bool FingerPlayer::PackHeirlooms(SceneObject& screen) {
  if (Contains(Eyes::WordsOn(screen, "ForwardButton"), "more card")) {
    for (const Ref<SceneObject>& card : Eyes::FindAll(screen, "HitArea")) {
      if (!card || Eyes::Find(*card->Parent(), "GlowImage") || !Tap(*card->Find<Button>())) continue;
      Idle(0.3);
      return true;
    }
  }
  TapButton(screen, "ForwardButton");
  Idle(0.6);
  return true;
}

// New quests take a moment to be dealt.
bool FingerPlayer::ReadSeasonQuests(SceneObject& screen) {
  const int collected = presses_[screen.Name + "/CollectButton/"];
  if (std::exchange(presses_["quests replaced"], collected) != collected) {
    wardrobes_.clear();  // outfits are among the prizes
    Idle(1.5);
    return true;
  }
  seeksHiddenGuest_ = Contains(Eyes::Words(screen), "Find Tobble");
  return false;
}

}  // namespace omnira
