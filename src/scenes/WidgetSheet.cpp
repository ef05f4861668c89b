/*
 * Lays out a sheet of shared widgets and sets them to values that show them at work. The classes
 * are made known first, then the layout is made, and only then do the four helpers look up their
 * widgets by object name and fill them with words, bar levels, pips and numbers. The names in the
 * helpers must therefore match those in the "WidgetSheet" layout.
 */
#include "scenes/WidgetSheet.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/dialogs/SingleOptionBox.h"
#include "shell/dialogs/SmallTopNotification.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/widgets/FancyCounter.h"
#include "shell/widgets/MultilevelProgressBar.h"
#include "shell/widgets/NeoRanktrack.h"
#include "shell/widgets/RankTrack.h"
#include "shell/widgets/SingleLevelProgressBar.h"
#include "shell/widgets/StarTrack.h"
#include "shell/widgets/TextPanel.h"
#include "shell/widgets/TextSizer.h"
#include "shell/widgets/TieredRankTrack.h"

namespace omnira {
namespace {

template <class... Pieces>
void KnowAll() {
  (LayoutClass::Know<Pieces>(), ...);
}

// The object must exist and carry a T, as neither lookup is checked. The name tells apart widgets
// of one class, such as "YesNoBox" and "BigQuestion".
template <class T>
T& Find(std::string_view name) {
  return *SceneObject::FindByName(name)->Find<T>();
}

void SayWords() {
  Find<MessageBox>("MessageBox")
      .WithMessage("Your island was saved to the cloud. It will wait for you there, pets and all.");
  Find<YesNoBox>("YesNoBox").WithMessage("Send Egghog to fetch a <style=Epic>Bent Wand</style>?");
  Find<YesNoBox>("BigQuestion")
      .WithBigSize(true)
      .WithYesReccomendation(true)
      .WithMessage(
          "<size=110%>Return to the start?</size>\n\nYou keep all your <color=orange>Pets</color>, and "
          "the next launcher flies farther.");
  Find<SingleOptionBox>("SingleOptionBox")
      .WithHeader("Golden Map")
      .WithMessage("A golden map has washed ashore. It leads to <style=Gold>250k</style>.")
      .WithOptionText("Follow it");
  Find<GenericCentralNotification>("GenericCentralNotification").TheText->SetText("Great Success!");
}

void FillBars() {
  auto& building = Find<SingleLevelProgressBar>("Building");
  // The starting level is set before the boost, so that the animation has a level to leave from.
  building.Init(20, 100);
  building.SparkParticles->SetActive(true);
  building.BoostAnimation(60);

  auto& experience = Find<MultilevelProgressBar>("Experience");
  experience.RequiresActiveLevelup = false;
  // The start at 120 lies between the breakpoints 100 and 250, and the boost of 300 takes it past
  // 250, so the bar is seen crossing a level.
  experience.InitWithBreakpoints({100, 250, 450}, 120);
  experience.BoostAnimation(300);
  Find<MultilevelProgressBar>("Love").InitWithBreakpoints({100, 250, 450}, 130, 0);
}

void LightPips() {
  Find<NeoRanktrack>("Charges").SetColors({0.17f, 1, 0.27f});
  Find<NeoRanktrack>("Charges").SetAmount(3, 5);
  Find<NeoRanktrack>("MapCharges").SetColors(Color::Hex(0xFFA340));
  Find<NeoRanktrack>("MapCharges").SetAmount(2, 3);
  Find<TieredRankTrack>("Cheevos").SetAmount(5);
  Find<TieredRankTrack>("MoreCheevos").SetAmount(12);
  Find<StarTrack>("StarTrack").SetStars(3);
  // The first number is above the second here, while the charges stay below theirs with 3 and 5,
  // and 2 and 3.
  Find<RankTrack>("RankTrack").SetAmount(8, 5);
}

void Count() {
  Find<FancyCounter>("Integer").BoostTo(48);
  // The kind of display is chosen before the value is set, so the number is not first written as
  // another kind.
  Find<FancyCounter>("Distance").displayType = CounterDisplayType::Distance;
  Find<FancyCounter>("Distance").SetTo(1250);
  Find<FancyCounter>("Percent").displayType = CounterDisplayType::Percent;
  Find<FancyCounter>("Percent").SetTo(40);
}

}  // namespace

void BuildWidgetSheet() {
  KnowAll<FancyCounter, GenericCentralNotification, MessageBox, MultilevelProgressBar, NeoRanktrack,
          RankTrack, SingleLevelProgressBar, SingleOptionBox, SmallTopNotification, StarTrack, TextPanel,
          TextSizer, TieredRankTrack, YesNoBox>();
  Layouts::Make("WidgetSheet", &Canvas::Create("Sheet", {1800, 2500}).Object());
  SayWords();
  FillBars();
  LightPips();
  Count();
}

}  // namespace omnira
