/*
 * Keeps the player's named counters and currency balances. Whole numbers, fractions and sets of
 * texts have a map each in data, and changes to them are reported through Tell, except for those
 * made by SetSimpleStat. Gold takes the longest path: AddBankedGold raises the balance, the
 * lifetime sum and the counters, and UpdateOmniraPoints turns the lifetime sum into points.
 * Spending goes through Spend, which stops at zero without a word, so CanAfford has to be asked
 * beforehand.
 */
#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "shell/ads/AdManager.h"
#include "shell/bus/EventPublisher.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

// Named counters, what is measured with them, and currencies.
namespace omnira {

namespace {

void Tell(std::string_view counter, double value) {
  ThePlayer::Get()->CounterChanged(counter, value);
}

// Answers whether it rose. A missing counter is there from then on.
template <class Value>
bool RaiseTo(Value& counter, std::string_view name, Value newValue) {
  // Written as a negated greater-than so that NaN is refused along with equal and lower values.
  // With the counter at 7, another 7 stays silent and a 9 is stored and then told.
  if (!(newValue > counter)) return false;
  counter = newValue;
  Tell(name, newValue);
  return true;
}

// Nobody gets so rich that the number turns over.
void Receive(int& balance, int amount) {
  constexpr long long most = std::numeric_limits<int>::max();
  // 0LL makes the sum long long before anything is added, so it can't overflow on the way to the
  // cap: 2147483000 + 1000 becomes 2147483647.
  balance = int(std::min(0LL + balance + amount, most));
}

// A cost above the balance empties it: 30 less 50 leaves 0. A negative cost adds, which
// AddResearch makes use of.
template <class Value>
void Spend(Value& balance, Value cost) {
  balance = std::max(Value(0), balance - cost);
}

constexpr int CastMilestones[] = {5, 10, 20, 30, 50, 100, 200, 400, 600};
// Has to be one of CastMilestones, since TellOfMilestone returns before its tutorial check for
// other numbers.
constexpr int CastsOfTheTutorial = 20;

void TellOfMilestone(int lifetimeCasts) {
  const auto& ads = AdManager::Get();
  // Only an exact match counts: 20 sends HitLTC-20 and then the tutorial notice, 21 sends nothing.
  if (!ads || std::ranges::count(CastMilestones, lifetimeCasts) == 0) return;
  ads->SimpleComboEvent("HitLTC-" + std::to_string(lifetimeCasts));
  if (lifetimeCasts == CastsOfTheTutorial) ads->AttribNotifyTutorialComplete();
}

}  // namespace

int ThePlayer::GetSimpleStat(std::string_view name) const {
  return data.SimpleStatCounters.Get(name);
}

void ThePlayer::SetSimpleStat(std::string_view name, int value) {
  data.SimpleStatCounters.Set(name, value);
}

void ThePlayer::IncrementSimpleMaximumStat(std::string_view name) {
  int& count = data.SimpleStatCounters[name];
  // Stops at the highest int, as one more would be signed overflow, which is undefined. Tell still
  // goes out then, with the same number.
  if (count < std::numeric_limits<int>::max()) ++count;
  Tell(name, count);
}

bool ThePlayer::RegisterSimpleMaximumStat(std::string_view name, int newValue) {
  return RaiseTo(data.SimpleStatCounters[name], name, newValue);
}

double ThePlayer::GetDoubleStat(std::string_view name) const {
  return data.SimpleDoubleCounters.Get(name);
}

void ThePlayer::SetDoubleStat(std::string_view name, double value) {
  data.SimpleDoubleCounters.Set(name, value);
  Tell(name, value);
}

void ThePlayer::IncrementSimpleDoubleStat(std::string_view name, double amount) {
  Tell(name, data.SimpleDoubleCounters[name] += amount);
}

bool ThePlayer::RegisterMaximumDoubleStat(std::string_view name, double newValue) {
  return RaiseTo(data.SimpleDoubleCounters[name], name, newValue);
}

int ThePlayer::GetStringStatCount(std::string_view name) const {
  const auto* texts = data.StringStatCounters.Find(name);
  return texts ? static_cast<int>(texts->Size()) : 0;
}

int ThePlayer::RegisterStringStat(std::string_view name, std::string_view value) {
  auto& texts = data.StringStatCounters[name];
  // Has to be asked before Set, which makes the value present. Registering a, b and a again
  // returns 1, 2 and 2, and tells the first two times.
  const bool isNew = !texts.Has(value);
  texts.Set(value, true);
  const int count = static_cast<int>(texts.Size());
  if (isNew) Tell(name, count);
  return count;
}

int ThePlayer::GetOmniras() const {
  return GetSimpleStat(Counters::LifetimeOmnirasPerformed);
}

int ThePlayer::GetBestIslandLevelReached() const {
  return GetSimpleStat(Counters::LifetimeBestIslandLevelReached);
}

int ThePlayer::GetExcelPetCount() const {
  return GetSimpleStat(Counters::LifetimeExcelPetCount);
}

void ThePlayer::AddBankedGold(double amount, bool suppressEvent) {
  AddBankedGold(std::span(&amount, 1), suppressEvent);
}

void ThePlayer::AddBankedGold(std::span<const double> amounts, bool suppressEvent) {
  if (amounts.empty()) return;
  auto& counters = data.SimpleDoubleCounters;
  double& bankedThisRun = counters[Counters::GoldBankedThisPrestige];
  double& everEarned = counters[Counters::LifetimeGoldEarned];
  double& mostInBank = counters[Counters::LifetimeMostGoldInBank];
  // Gathered in a local, so that the stored mark keeps its old value until RaiseTo compares the
  // two. From a bank of 50 and a mark of 60, the amounts 20 and 5 give 70 and 75, and 75 is told
  // once.
  double most = mostInBank;
  for (const double amount : amounts) {
    // The negated test also catches NaN, and an infinite amount would spoil the sums for good. A
    // refused amount is skipped while the rest of the list still counts.
    if (!(amount >= 0) || std::isinf(amount)) {
      Log::Error("I've been asked to add a negative amount of gold so I'm ignoring it");
      continue;
    }
    data.BankedGold += amount;
    data.LifetimeGoldEarned += amount;
    bankedThisRun += amount;
    everEarned += amount;
    most = std::max(most, data.BankedGold);
    if (!suppressEvent) EventPublisher::Get()->FireGoldBanked(amount);
    UpdateOmniraPoints();
  }
  // Once for all of them: the cards that these counters unlock ask for the highest value.
  Tell(Counters::GoldBankedThisPrestige, bankedThisRun);
  Tell(Counters::LifetimeGoldEarned, everEarned);
  RaiseTo(mostInBank, Counters::LifetimeMostGoldInBank, most);
}

void ThePlayer::RemoveBankedGold(double amountToSpend, bool isProperSpend) {
  // The counters, points and event go by the amount asked for, and come before the balance falls.
  // Without isProperSpend the gold goes with no trace in the statistics.
  if (isProperSpend) {
    const BattlefieldFilter& filter = *BattlefieldFilter::Get();
    IncrementSimpleDoubleStat(Counters::GoldSpentThisPrestige, amountToSpend);
    IncrementSimpleDoubleStat(Counters::IslandPointsGainedThisPrestige, amountToSpend);
    // The reduction shrinks the gold needed for a point: 5000 gold at a reduction of 50 gives 5000
    // / 50 = 100 points before EnchantmentGain. The floor of 1 keeps the divisor above zero when
    // the reduction reaches 100.
    const double reduction = filter.SimpleFilter(FilterRequest::TechnoRateReduction, 0.0);
    const double points =
        filter.SimpleFilter(FilterRequest::EnchantmentGain, amountToSpend / std::max(1.0, 100 - reduction));
    IncrementSimpleDoubleStat("TechnologyPointsGainedThisPrestige", points);
    data.TechnologyPoints += points;
    EventPublisher::Get()->FireGoldSpent(amountToSpend);
  }
  Spend(data.BankedGold, amountToSpend);
}

// Points come in jumps: the mark moves on when the cube root of what was ever earned is a whole point ahead.
void ThePlayer::UpdateOmniraPoints() {
  const BattlefieldFilter& filter = *BattlefieldFilter::Get();
  // Earning 9 in all reaches cbrt(27) = 3, and 72 reaches cbrt(216) = 6. From a mark of 3,
  // reaching 3.8 changes nothing yet, while reaching 6 books a gain of 3.
  const double reached = std::cbrt(3 * data.LifetimeGoldEarned);
  const double gain = reached - data.LifetimeOmniraPointGainEvents;
  if (gain <= 1) return;
  // The mark takes the unrounded value, so fractions of a point are neither lost nor counted
  // twice.
  data.LifetimeOmniraPointGainEvents = reached;
  data.OmniraPointGainEventsThisPrestige += gain;
  data.ActualOmniraPointsEarnedThisPrestige += gain * filter.SimpleFilter(FilterRequest::OmniraGainBoost, 1);
  // Large gains bring extra points: for a gain of 250 and a filter answer of 4, that is 2.5 * 4 =
  // 10 more.
  if (gain > 100)
    data.ActualOmniraPointsEarnedThisPrestige +=
        gain / 100 * filter.SimpleFilter(FilterRequest::BonusOmniraPointChance, 0);
}

void ThePlayer::AddTickets(int tickets) {
  Receive(data.BankedTickets, tickets);
}

void ThePlayer::RemoveTickets(int cost) {
  Spend(data.BankedTickets, cost);
  Flush();
}

void ThePlayer::AddDust(int dust) {
  Receive(data.BankedDust, dust);
}

void ThePlayer::RemoveDust(int cost) {
  Spend(data.BankedDust, cost);
}

void ThePlayer::AddJingle(double jingle) {
  data.OwnedJingle += jingle;
}

void ThePlayer::RemoveJingle(double cost) {
  Spend(data.OwnedJingle, cost);
}

void ThePlayer::AddResearch(double amount) {
  Spend(data.BankedResearch, -amount);
  IncrementSimpleDoubleStat("LIFETIME-ResearchGainEvents", amount);
}

void ThePlayer::ConsumeResearch(double cost) {
  Spend(data.BankedResearch, cost);
  IncrementSimpleDoubleStat("LIFETIME-ResearchSpent", cost);
}

bool ThePlayer::CanAfford(double cost, CurrencyType currency) const {
  // A cost equal to the balance is affordable, and a currency without a case here never is.
  switch (currency) {
    case CurrencyType::Gold:
      return cost <= data.BankedGold;
    case CurrencyType::Ticket:
      return cost <= data.BankedTickets;
    case CurrencyType::OmniraPoints:
      return cost <= data.BankedOmniraPoints;
    case CurrencyType::TechnoPoints:
      return cost <= data.TechnologyPoints;
    case CurrencyType::Dust:
      return cost <= data.BankedDust;
    case CurrencyType::Research:
      return cost <= data.BankedResearch;
    case CurrencyType::Jingle:
      return cost <= data.OwnedJingle;
    default:
      return false;
  }
}

void ThePlayer::IncrementLifetimeCasts(int amount) {
  data.LifetimeCasts += amount;
  for (const auto* counter :
       {Counters::CastsThisOmnira, Counters::CastsAtThisIslandLevel, Counters::LifetimeLTC})
    IncrementSimpleMaximumStat(counter);
  // LifetimeCasts is a field of its own outside the counter maps, so it has to be told by hand.
  Tell(Counters::LifetimeCasts, data.LifetimeCasts);
  Flush();
  TellOfMilestone(data.LifetimeCasts);
}

void ThePlayer::AddActiveTime(float step) {
  data.TotalActiveTime += step;
  data.ActiveTimeAtCurrentAdvancementLevel += step;
}

void ThePlayer::AddIdleTime(float step) {
  data.TotalPassiveTime += step;
  data.PassiveTimeAtCurrentAdvancementLevel += step;
}

std::string ThePlayer::GenerateDebugString() const {
  std::string text = "ID," + data.id + "\n";
  const auto add = [&text](std::string_view name, auto value) {
    text.append(name).append(PlainText(value)).append("\n");
  };
  add("Lifetime Casts,", data.LifetimeCasts);
  add("Lifetime Gold,", data.LifetimeGoldEarned);
  add("Banked Gold,", data.BankedGold);
  add("Banked Omnira,", data.BankedOmniraPoints);
  add("Banked Tickets,", data.BankedTickets);
  add("CastsSinceRara,", data.CastsSinceLastRara);
  add("AdvancementLevel,", data.CurrentAdvancementLevel);
  add("OmniraThisPrestige,", data.ActualOmniraPointsEarnedThisPrestige);
  add("Acc-Touchpower", data.AccumulatorTouchPower);
  add("Rerav Cooldown,", data.ReravPrestigeCooldown);
  add("Next Forced Rerav,", data.NextForcedRerav);
  for (const auto& [name, value] : data.SimpleStatCounters) add("SimpleStat" + name + ",", value);
  for (const auto& [name, value] : data.SimpleDoubleCounters) add("DoubleStat" + name + ",", value);
  // Written without add, because the flag is to read True or False.
  for (const auto& [name, owned] : data.OmniraUpgradeStatus)
    text += "OmniraUpgrade" + name + (owned ? ",True\n" : ",False\n");
  return text;
}

}  // namespace omnira
