/*
 * Draws the kind of the next letter by the player's stored weights, checks it against what the
 * mailbox and the player allow, and has the matching writer from a table compose it.
 * GenerateMessage only returns its letter, so its caller must post it, while the letters for
 * completed quests and operator grants are added to the mailbox here. The checks read shared
 * player data, such as the active messages, the active quest and the cooldowns, and change none of
 * it.
 */
#include "missions/mailbox/MissionGenerator.h"

#include <algorithm>

#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Log.h"
#include "engine/store/KeyText.h"
#include "foundation/Decoration.h"
#include "foundation/Rolls.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/MessageController.h"
#include "missions/mailbox/ReravLetters.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "missions/records/MotdGrant.h"
#include "missions/records/PerformanceGoal.h"
#include "pets/island/IslandManager.h"
#include "shell/ads/AdManager.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

using enum MessageIdentity;

struct Writer {
  MessageIdentity Kind;
  MissionGenerator::Letter (*Write)();
};

// GenerateMessage looks up the drawn kind here, so each kind that MessageBLPS can name needs a
// row.
constexpr Writer GenerationDispatch[] = {
    {PetMission, TaskLetters::GeneratePetMission},
    {VevuriConstruction, TaskLetters::GenerateVevuri},
    {ZivodezAd, GiftLetters::GenerateZivodezAd},
    {ReravPrestige, ReravLetters::GenerateReravPrestige},
    {ZuridarPerformanceGoal, TaskLetters::GenerateZuridar},
    {ZazudevodUnconditionalGift, GiftLetters::GenerateZazudevodUnconditionalGift},
    {ZazezuPerformanceGoal, TaskLetters::GenerateZazezu},
    {VarazerodDeliverXInstantReward, TaskLetters::GenerateVarazerod}};

bool HasQuestUnderWay(const PlayerData& data) {
  // A completed quest whose reward letter still lies in the mailbox counts too, so no new goal
  // comes before it is collected.
  const auto isAboutQuest = [](const auto& letter) { return letter->IsQuest || letter->IsQuestCompletion; };
  return data.ActiveQuest || std::ranges::any_of(data.ActiveMessages, isAboutQuest);
}

bool HasRoomForTask(const PlayerData& data) {
  constexpr int ChanceOfSecondTask = 70;
  const auto isTask = [](const auto& letter) {
    return MissionGenerator::IsPersistentMission(letter->identity);
  };
  // Without a task in the mailbox there is room at once and nothing is rolled. The chance only
  // decides whether a second task may join the first.
  return std::ranges::none_of(data.ActiveMessages, isTask) || Helpers::Happens(ChanceOfSecondTask);
}

bool IsPotionAdReady() {
  if (AdManager::Get()->IsRewardedAdReady(AdPlacements::ZivodezPotion)) return true;
  Log::Info("no ad ready not genning zivodez");
  return false;
}

}  // namespace

MissionGenerator::Letter MissionGenerator::GenerateMessage() {
  // The weights are reset before they are read into the chart below.
  ThePlayer::Get()->ResetBLPValues();
  Helpers::WeightedValues<MessageIdentity> chart;
  for (const auto& [kind, weight] : ThePlayer::Get()->data.MessageBLPS)
    chart.emplace_back(weight, KeyFromText<MessageIdentity>(kind).value());

  // A refused kind stays in the chart and may be drawn again, and a task may then win the roll it
  // lost before. The cap ends the search when nothing fits: with two letters open all ten draws
  // are refused and the result is null, which the caller must expect.
  constexpr int MostDraws = 10;
  for (int draw = 0; draw < MostDraws; ++draw) {
    const MessageIdentity kind = Helpers::QuickRatioChart(chart);
    if (IsItOKToGenerateThisMessage(kind))
      return std::ranges::find(GenerationDispatch, kind, &Writer::Kind)->Write();
  }
  return nullptr;
}

bool MissionGenerator::IsItOKToGenerateThisMessage(MessageIdentity kind) const {
  const PlayerData& data = ThePlayer::Get()->data;
  const bool knowsOmnira = ThePlayer::Get()->GetOmniras() != 0;
  // Two letters fill the mailbox, whatever their kind.
  if (data.ActiveMessages.size() >= 2) return false;
  if (IsPersistentMission(kind) && !HasRoomForTask(data)) return false;

  // Nearly all kinds below allow one letter of their own at a time.
  const bool isNew = !MessageController::HasLetterOf(kind);
  switch (kind) {
    case PetMission:
      return isNew && !IslandManager::Get()->LiveActors.Empty();
    case VevuriConstruction:
      return isNew && knowsOmnira;
    case ZivodezAd:
      // The ad is asked about first, so its log line appears even when another condition would
      // have refused the letter.
      return IsPotionAdReady() && isNew && data.LifetimeCasts >= 20 && data.AdOfferCooldown <= 0;
    case ReravPrestige:
      // By chance this letter comes only after the first Omnira. Before that,
      // ReravLetters::IsPesterDue covers the player.
      return isNew && knowsOmnira && data.ReravPrestigeCooldown <= 0;
    case ZuridarPerformanceGoal:
    case ZazezuPerformanceGoal:
      // Both kinds share the one quest slot, so an active quest of either blocks the other.
      return isNew && knowsOmnira && !HasQuestUnderWay(data);
    case ZazudevodUnconditionalGift:
      return isNew && data.UnconditionalGiftCooldown <= 0;
    case VarazerodDeliverXInstantReward:
      return isNew;
    default:
      return true;
  }
}

bool MissionGenerator::IsPersistentMission(MessageIdentity kind) {
  // The reward letters for the two performance goals keep the identity of their quest, so they
  // count as tasks until they leave the mailbox.
  return kind == PetMission || kind == VevuriConstruction || kind == ZuridarPerformanceGoal ||
         kind == ZazezuPerformanceGoal || kind == VarazerodDeliverXInstantReward;
}

std::vector<MissionGenerator::Letter> MissionGenerator::GenerateFirstTutorialMessages() {
  return {MilestoneMissionGenerator::GetMilestone(0)};
}

void MissionGenerator::GenerateRewardMessageForCompletedQuest(const MessageBase& quest) {
  // The quest must have at least one definer, as its completion text is made from the first.
  const MessageDefiner& line = quest.definers.front();
  const std::string done = PerformanceGoal::Of(line.ObservationCategory)
                               .GetFormattedPerformanceTextForDefiner(line, false, true, false);
  // The amount is repeated in the definer for display, while the reward itself is carried over
  // whole. Without a reward definition the definer shows 0.
  const double amount = quest.RewardDefinion ? quest.RewardDefinion->MessageRewardDoubleHint : 0;
  MessageBase letter{.identity = quest.identity,
                     .MainMessageHeader = "Quest Complete!",
                     .ActionButtonText = "Collect",
                     .IsQuestCompletion = true,
                     .RewardDefinion = quest.RewardDefinion,
                     .definers = {{.DefinerType = DefinerType::CurrencyRewardOnly,
                                   .MessageRewardDoubleHint = amount,
                                   .SpriteNameHint = "QuestIcon"}}};
  if (quest.identity == ZuridarPerformanceGoal) {
    letter.AuthorHint = "Portrait_Zuridar";
    letter.UpperText = done + "\nThanks for your help!";
  } else if (quest.identity == ZazezuPerformanceGoal) {
    letter.AuthorHint = "Portrait_Zazezu";
    letter.UpperText = done + "\nThat was really useful, Thanks!";
  } else {
    // Any other quest, such as a milestone, is answered as a tip from Zazudevod. It leaves out the
    // text of what was done but keeps the TutorialHelperID.
    letter.identity = ZazudevodProtip;
    letter.AuthorHint = "Portrait_Zazudevod";
    letter.TutorialHelperID = quest.TutorialHelperID;
    letter.UpperText = "Great Job!";
  }
  MessageController::Get()->AddMessage(std::make_shared<MessageBase>(std::move(letter)));
}

void MissionGenerator::GenerateMotd(const MotdGrant& motd) {
  // A grant without a positive GV, or one that fails the operator check for this player's id, is
  // dropped without a letter.
  if (motd.GV <= 0 || !motd.IsFromOperator(ThePlayer::Get()->data.id)) return;
  MessageController::Get()->AddMessage(std::make_shared<MessageBase>(SaveGameManager::MotdReacharound(motd)));
}

std::string MissionGenerator::CreateNiceFormatForBlurbAndDirective(std::string_view blurb,
                                                                   std::string directive) {
  // The blurb is followed by a narrow gap and then the directive, larger and coloured. The size
  // and colour tags opened here are closed after the decorated directive, so text appended later
  // keeps its own style.
  return std::string(blurb) + "<size=30%>\n\n</size><size=110%><color=#743F20>" +
         Helpers::DecorateBiome(std::move(directive)) + "</size></color>";
}

}  // namespace omnira
