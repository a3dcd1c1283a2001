#pragma once

namespace CrashReport {

/// From now on a crash leaves the file `crash.txt` in the data folder: what is known of the run, and the last lines logged.
void Install();

}  // namespace CrashReport
