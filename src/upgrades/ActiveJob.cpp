/*
 * Looks the job's template up by name on each call.
 */
#include "upgrades/ActiveJob.h"

#include "foundation/Database.h"

namespace omnira {

const JobTemplate& ActiveJob::GetTemplate() const {
  return Database::Get()->GetJobByName(JobName);
}

}  // namespace omnira
