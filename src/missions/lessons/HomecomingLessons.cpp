/*
 * Decides what a newcomer is told on coming home. A check first settles combos that were held
 * back, then tries the lessons in a fixed order until one answers true, so that no two of them
 * compete for the player. Most lessons hand pages to the tutorial window, and the callbacks on
 * those pages lead on to a routine, the profile or the mailbox. Cast count, Omniras and viewed
 * lessons in the save decide what is due. The question about golden maps keeps its own number
 * there.
 */
#include "missions/lessons/HomecomingLessons.h"

#include <algorithm>
#include <utility>

#include "columns/combos/CombinedLootDisplay.h"
#include "engine/device/Device.h"
#include "engine/tween/Tween.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/LessonGates.h"
#include "missions/lessons/Pointing.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "missions/lessons/TutorialUI.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/MessageController.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/Lessons.h"
#include "missions/records/MessageBase.h"
#include "pets/records/IslandElement.h"
#include "prestige/levels/PrestigeButton.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/qzCanvasManager.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

// What the save holds once the player has said whether to be told of the golden map.
constexpr int WantsNotification = -1, RefusedNotification = -2;

PlayerData& Data() {
  return ThePlayer::Get()->data;
}

int Casts() {
  return Data().LifetimeCasts;
}

bool WaitsInMailbox(std::string_view helperID) {
  return std::ranges::any_of(MessageController::ActiveMessages(),
                             [helperID](const auto& letter) { return letter->TutorialHelperID == helperID; });
}

// A milestone whose letter went missing must not bar the way to the first Omnira reset. The second is passed
// over; for the last one Rerav waits. Who leaves theirs in the mailbox is called back to it.
void MendMilestones() {
  using Milestones = MilestoneMissionGenerator;
  // A running quest shows that the chain is moving, and a first Omnira that it has done its work;
  // neither needs mending.
  if (Data().ActiveQuest || ThePlayer::Get()->GetOmniras() > 0) return;
  MessageController& mailbox = *MessageController::Get();
  const auto isMilestone = [](const auto& letter) { return letter->IsMilestone(); };
  // Calling does not end the method: the checks below still run, and their search by helper ID
  // prevents a second copy of a waiting letter.
  if (std::ranges::any_of(MessageController::ActiveMessages(), isMilestone)) mailbox.CallForReader();
  const int index = Data().CurrentMilestoneQuestIndex;
  // Index 0 means that the first milestone is still to come, which is due from advancement level
  // 2. Later ones are mended from the thirteenth cast on: before the last index the chain moves a
  // step, and from there on the last letter is added directly.
  if (index == 0) {
    if (Data().CurrentAdvancementLevel >= 2 && !WaitsInMailbox(Milestones::FirstID))
      mailbox.DoInitialMessageBehaviour();
  } else if (Casts() > 12) {
    if (index < Milestones::LastIndex && !WaitsInMailbox(Milestones::SecondID))
      mailbox.GoNextMilestone();
    else if (index >= Milestones::LastIndex && !WaitsInMailbox(Milestones::LastID))
      mailbox.AddMessage(Milestones::GetMilestone(Milestones::LastIndex));
  }
}

bool IsWaitingForReader(std::string_view card) {
  // A letter may carry no reward, so that is tested before its card is read.
  return std::ranges::any_of(MessageController::ActiveMessages(), [card](const auto& letter) {
    return letter->RewardDefinion && letter->RewardDefinion->MessageRewardStringHint == card;
  });
}

// It writes until its card is claimed.
void MaybeSendTouristBoard() {
  const ThePlayer& player = *ThePlayer::Get();
  if (Casts() < 12 || player.HasFullyClaimedUpgrade("Cartography") ||
      player.GetSimpleStat(Counters::IcePulls) == 0)
    return;
  // A new letter is written when none with this card waits, but the player is led to the mailbox
  // either way.
  if (!IsWaitingForReader("Cartography")) GiftLetters::GenerateTouristBoardMessages(1);
  MessageController::Get()->LeadToMailbox();
}

bool IsLevelUpCalling() {
  // The button has no flag for this; a running tween on its object is taken as the sign that it
  // calls.
  return tween::Running(&PrestigeButton::Get()->BigIslandLevelupButton->Object());
}

// The first row holds the single items.
bool ShowsCombos() {
  return CombinedLootDisplay::Get()->LiveCGDs.size() > 1;
}

// They are held back for their lesson.
void PayCombos() {
  // Does nothing outside a batch, so both the homecoming check and the end of the lesson may call
  // it.
  if (CombinedLootDisplay::Get()->InBatch) CombinedLootDisplay::Get()->DoBatchFinish(true);
}

// By the combo's type.
constexpr const char* ComboGains[] = {
    "This Combo is giving you extra Gold!", "This Combo is giving a boost to <i>All Income!</i>",
    "This Combo boosts your Touch Power!", "This Combo lets you build faster!"};

// With what the row behind it says.
TutorialMessage ComboPage(const ComboGroupDisplay& row) {
  // The row must have a combo, which CombosToExplain sees to. ComboGains is indexed by the type's
  // number, so its lines must keep the order of the enum, with one for each type that can occur
  // here.
  const ComboTemplate& combo = *row.ComboIdentity;
  return {"<size=75%>\n<smallcaps><font=TitilliumWeb-Regular SDF>" + combo.ComboName +
          "</font></smallcaps>     <font=qzBorder>" + combo.GetEffectText(row.Value) + "</style></font>\n\n" +
          ComboGains[int(combo.ComboType)] + "</size>"};
}

// From top to bottom. The first row holds the single items.
std::vector<Ref<ComboGroupDisplay>> CombosToExplain() {
  constexpr std::size_t MostExplained = 3;
  std::vector<Ref<ComboGroupDisplay>> rows = CombinedLootDisplay::Get()->LiveCGDs;
  // Must come before the sort, which reads the position through each reference. It also removes
  // the row of single items, as that has no combo.
  std::erase_if(rows, [](const auto& row) { return !row || !row->ComboIdentity; });
  std::ranges::stable_sort(rows, std::greater(), [](const auto& row) { return row->Object().Position().Y; });
  // The smaller of the two counts is taken because resize would otherwise fill up with empty
  // references: two rows stay two, five become three.
  rows.resize(std::min(rows.size(), MostExplained));
  return rows;
}

TutorialBase ComboLesson(Referable* owner) {
  const auto scaleHelper = [](float scale) { TutorialUI::Get()->HelperImage->Object().SetLocalScale(scale); };
  // Copies the other lambda instead of referring to it, since both outlive this function inside
  // the lesson's callbacks.
  const auto payCombos = [scaleHelper] {
    PayCombos();
    scaleHelper(1);
  };
  TutorialBase lesson{Lessons::ComboExplain2, {}};
  for (const Ref<ComboGroupDisplay>& row : CombosToExplain())
    lesson.TutorialStrings.push_back(ComboPage(*row));
  // This page stands last even if no row is left to explain, so closing it is what pays the held
  // combos and returns the helper image to its normal size.
  lesson.TutorialStrings.push_back({.MessageText = "\n<size=95%>These combos will build up while you play",
                                    .OnAppearAction = {owner, [scaleHelper] { scaleHelper(1.5f); }},
                                    .OnDisappearAction = {owner, payCombos},
                                    .HelperSpriteName = "BuildupHelper"});
  return lesson;
}

}  // namespace

void HomecomingLessons::CheckReturnHomers() {
  const bool isBehindScreen = qzCanvasManager::Get()->IsLive();
  // Combos wait for their lesson. If a screen is in the way, or there are no combo rows to
  // explain, the lesson cannot come now, and the batch is paid at once.
  if (LessonGates::ShouldWaitOnTutorialBatchFinish() && (isBehindScreen || !ShowsCombos())) PayCombos();
  if (isBehindScreen) return;
  PrestigeButton::Get()->MaybeCallAgain();
  if (!LessonGates::KillTutorials()) {
    MendMilestones();
    // Order is priority: the first check that answers true stops the rest and the tourist board
    // too. A check that answers true must therefore have shown or started something.
    if (EgghogAgain() || CheckComboExplain() || CheckUnheardExplanations() || CheckDropperReminder() ||
        CheckEnchantmentExplain() || CheckCheevExplain() || CheckLightweightCheevRemind() ||
        CheckNotificationPrompt())
      return;
  }
  MaybeSendTouristBoard();
}

void HomecomingLessons::PointAgain() {
  constexpr int LastCastThatPoints = 5;
  if (LessonGates::KillTutorials() || Casts() > LastCastThatPoints || !PlayerActivity::IsAtHome()) return;
  // One target is chosen, the first that fits, so the pets come before the level button and that
  // before the mailbox.
  if (LessonGates::IsFirstTutorialInspection() || LessonGates::IsFirstGoalerClaimTutorialInspection())
    Pointing::AtPet("Egghog");
  else if (LessonGates::IsCattenballInspection())
    Pointing::AtPet("Cattenball");
  else if (Data().CurrentAdvancementLevel == 1 && LessonGates::ShouldCallForFights())
    PrestigeButton::Get()->LockInputToLevelUp();
  else if (MessageController::ComesBeforeCast())
    MessageController::Get()->CallForReader();
}

bool HomecomingLessons::EgghogAgain() {
  if (Casts() != 3 || !LessonGates::IsDue(Lessons::EgghogAgain)) return false;
  // Marked before pointing, so this comes once even if the pet cannot be pointed at; the result
  // then lets the other lessons have their turn.
  ThePlayer::Get()->SetTutorialViewed(Lessons::EgghogAgain);
  return Pointing::AtPet("Egghog");
}

bool HomecomingLessons::CheckComboExplain() {
  // The batch stays held through all that follows: closing this page starts the workflow, which
  // opens the combo pages, and closing the last of those pays out.
  return LessonGates::ShouldWaitOnTutorialBatchFinish() && ShowsCombos() &&
         ThirdTutorialScheduler::Explain(
             {Lessons::ComboExplain,
              {{.MessageText = "You got some <i>Combos</i>",
                .OnDisappearAction = {this, &HomecomingLessons::ComboWorkflow}}}});
}

void HomecomingLessons::ComboWorkflow() {
  Start(ActualComboWorkflow());
}

Routine HomecomingLessons::ActualComboWorkflow() {
  // Kept as a local of the routine, so the block lasts through its waits until the explaining
  // window has been opened.
  const PressBlock block = qzInputModule::Get()->BlockPresses();
  co_await Seconds{0.5};
  const std::vector<Ref<ComboGroupDisplay>> rows = CombosToExplain();
  for (const Ref<ComboGroupDisplay>& row : rows) {
    // A lone row is not punched, as there is nothing to tell it apart from. A row may also vanish
    // during the waits, so its reference is tested again on each turn.
    if (rows.size() < 2 || !row) continue;
    tween::PunchScale(&row->Object(), {0.4f, 0.4f}, 0.7f);
    co_await Seconds{1};
  }
  // The rows are picked afresh here, so the pages match what is still on display after the waits.
  TutorialUI::Get()->ShowFreshMessage(ComboLesson(this), true);
}

// Who left the game before they were read hears them at the next occasion.
bool HomecomingLessons::CheckUnheardExplanations() {
  if (qzInputModule::Get()->FullBlock()) return false;  // one of them is about to be read
  const ThePlayer& player = *ThePlayer::Get();
  // The pet goes first; if both are due, the treehouse is left for a later return.
  if (LessonGates::IsDue(Lessons::FavouritePetExplain) && player.HasFullyClaimedUpgrade("Buddy")) {
    ThirdTutorialScheduler::Get()->MaybeShowFavouritePetExplain(Database::Get()->GetUpgradeByName("Buddy"));
    return true;
  }
  if (!LessonGates::IsDue(Lessons::TreehouseExplain) ||
      !player.GetIslandElementAvailable(int(IslandElement::Treehouse)))
    return false;
  ThirdTutorialScheduler::Get()->MaybeShowTreehouseExplain();
  return true;
}

// Who has lost a fight, and waits for the level button to call again, may not know what it waits for.
bool HomecomingLessons::CheckDropperReminder() {
  constexpr int CastsBetween = 10;
  const ThePlayer& player = *ThePlayer::Get();
  const bool waits = player.GetSimpleStat(Counters::FightAttemptsThisLevel) > 0 && !IsLevelUpCalling();
  // The cast count is part of the lesson's name, so reminders at casts 20 and 30 count as
  // different lessons, and having seen one does not silence the next.
  return waits && player.GetOmniras() == 0 && Casts() % CastsBetween == 0 &&
         ThirdTutorialScheduler::RemindOfDroppers("MoreDroppers-Cast-" + std::to_string(Casts()));
}

bool HomecomingLessons::CheckEnchantmentExplain() {
  // The profile is unlocked when the page appears, because closing the page sends the player
  // there.
  return Casts() >= 10 &&
         ThirdTutorialScheduler::Explain(
             {Lessons::EnchantmentsFYI,
              {{.MessageText = "<size=80%>Spending <style=Gold>Gold</style> also generates "
                               "<style=Enchantment>Enchantment Points</style></size>",
                .OnAppearAction = {this, Pointing::UnlockProfile},
                .OnDisappearAction = Pointing::ProfileWorkflow(this, Markers::EnchantmentWorkflow)}}});
}

bool HomecomingLessons::CheckCheevExplain() {
  if (Casts() < 20 || !LessonGates::IsDue(Lessons::CheevsFYI) || IsLevelUpCalling()) return false;
  // Who has claimed one already knows how, so the lesson is marked as viewed without being shown,
  // and the return goes on to the next check.
  if (ThePlayer::Get()->GetTotalCheevsClaimed() > 0) {
    ThePlayer::Get()->SetTutorialViewed(Lessons::CheevsFYI);
    return false;
  }
  return ThirdTutorialScheduler::Explain(
      {Lessons::CheevsFYI,
       {{.MessageText = "You've got some Achievements to claim!",
         .OnDisappearAction = Pointing::UnlockingProfileWorkflow(this, Markers::CheevWorkflow)}}});
}

bool HomecomingLessons::CheckLightweightCheevRemind() {
  ThePlayer& player = *ThePlayer::Get();
  // Meant for one to six Omniras. Nothing is recorded as viewed, so it can come again on later
  // returns while the conditions hold.
  if (player.GetOmniras() < 1 || player.GetOmniras() > 6) return false;
  if (player.GetSimpleStat(Counters::CastsThisOmnira) <= 5 || player.SyncCheevStatus() <= 4) return false;
  Pointing::AtProfile(Markers::CheevWorkflow);
  return true;
}

bool HomecomingLessons::CheckCheevReminder() {
  constexpr char Reminder[] = "CheevReminder";
  ThePlayer& player = *ThePlayer::Get();
  const auto& quest = Data().ActiveQuest;
  if (!LessonGates::IsDue(Reminder) || player.GetOmniras() != 0) return false;
  if (!quest || quest->TutorialHelperID != MilestoneMissionGenerator::SecondID) return false;
  const int claimed = player.GetTotalCheevsClaimed();
  // Claimed achievements and those that the sync reports count together: 3 claimed and 2 reported
  // make 5, which is enough, while 4 in all is not.
  if (player.SyncCheevStatus() + claimed <= 4) return false;
  // The first time the conditions are met is merely noted in a stat; the reminder itself is left
  // for a later call.
  if (player.GetSimpleStat(Reminder) <= 0) {
    player.IncrementSimpleMaximumStat(Reminder);
    return false;
  }

  const Callback<> leadToMailbox{this, [] { MessageController::Get()->LeadToMailbox(); }};
  const TutorialBase mail{"CheevReminderMail",
                          {{"It looks like you claimed enough Achievements for your quest!"},
                           {.MessageText = "Check your mail!", .OnDisappearAction = leadToMailbox}}};
  const TutorialBase collect{
      "CheevReminderCollect",
      {{.MessageText = "It looks like you got some more Achievements!",
        .OnDisappearAction = Pointing::ProfileWorkflow(this, Markers::CheevWorkflow)}}};
  TutorialUI::Get()->ShowFreshMessage(claimed > 5 ? mail : collect, true);
  return true;
}

bool HomecomingLessons::CheckNotificationPrompt() {
  // Reading the flag clears it, so one raising of it leads to one pass through here, whatever the
  // outcome.
  if (!std::exchange(GoldenReminderFlag, false)) return false;
  int& returns = Data().TimeSinceLastGoldenReminderRequest;
  // Who agreed before is not asked again but gets a notification for the next map.
  if (returns == WantsNotification) Start(HopefullyGenerateNotification());
  // Negative values are answers and must not be counted up, or -1 would turn into 0 and the choice
  // would be lost. Otherwise the question comes when the count goes from 0 to 1; at 2 and above it
  // stays away.
  if (returns < 0 || ++returns != 1) return false;

  const auto yes = [this] {
    Data().TimeSinceLastGoldenReminderRequest = WantsNotification;
    Start(HopefullyGenerateNotification());
  };
  // Both answers store a negative number, which keeps later passes from asking again. Agreeing
  // also schedules at once, since the pass that asked has already gone by the test for it.
  YesNoBox::Ask("Would you like to know when your next Golden Map is ready?", {this, yes},
                {this, [] { Data().TimeSinceLastGoldenReminderRequest = RefusedNotification; }});
  return true;
}

Routine HomecomingLessons::HopefullyGenerateNotification() {
  if (!Device::Notifications().Initialised()) Device::Notifications().Initialise();
  co_await Seconds{1};
  // The time is read after the wait, so it is the save's value at the moment of scheduling.
  Device::Notifications().Schedule({.Time = Data().NextGoldenHookTime.Instant(),
                                    .Title = "Golden Map Ready",
                                    .Subtitle = "Time to launch!",
                                    .Body = "Your Golden Map is ready. Launch to see what's inside!"});
}

void HomecomingLessons::JustGeneratedGoldenHook() {
  // A golden map that is already there needs no notice. Testing first avoids starting up
  // notifications for a player who has not agreed to them, merely to cancel.
  if (Device::Notifications().Initialised()) Device::Notifications().CancelPending();
}

}  // namespace omnira
