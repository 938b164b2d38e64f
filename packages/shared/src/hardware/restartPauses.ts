/**
 * How long real devices need around a restart, in milliseconds. Simulated ones need nothing of it, so tests set all to
 * 0.
 */
export const restartPauses = {
  /** Between two looks for a device that restarts. */
  beforeLook: 2000,
  /** In its bootloader, a device takes files a little later than it answers. */
  inBootloader: 1500,
  inBootloaderWithTouchscreen: 3000,
  /** After a piece of a file that didn't arrive: before the device is connected anew, and after it. */
  beforeReconnect: 3000,
  beforeNextAttempt: 2000,

  /** Of the app's own steps: around an update, between its parts, and before another try. */
  beforeWorkflow: 3000,
  afterWorkflow: 2000,
  afterSession: 1500,
  nextPhase: 15_000,
  retry: 5000,
  bleDone: 15_000,
  bootDone: 20_000,
  done: 2000,
  doneOnZelk: 5000,
}

/** After that, a device doesn't come back by itself any more. */
export const restartLimits = {
  toBootloader: 30_000,
  /** It installs what it got first. */
  toFirmware: 120_000,
}
