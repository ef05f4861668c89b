#include "shell/GenericCentralNotification.h"

#include <utility>

#include "engine/ui/Layouts.h"
#include "shell/Bossman.h"
#include "shell/Jukebox.h"
#include "shell/Notices.h"

namespace omnira {

GenericCentralNotification& GenericCentralNotification::SelfInstantiateAndGoWithText(
    std::string txt, float timeMod, float bonusDisplayTimeMod) {
  auto& notice = Layouts::Make<GenericCentralNotification>(Bossman::Get()->FlasherCanvas.Get());
  notice.TheText->SetText(std::move(txt));
  constexpr float FadeSeconds = 0.2f;
  Notices::ShowBriefly(notice, timeMod * 0.8f + (bonusDisplayTimeMod - 1) * FadeSeconds,
                       bonusDisplayTimeMod * FadeSeconds);
  Jukebox::Get()->PlayCentralNotificationAscendant();
  return notice;
}

}  // namespace omnira
