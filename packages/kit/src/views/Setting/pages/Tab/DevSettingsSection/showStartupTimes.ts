/*
 * Gathers the figures of startupTimes, one more computed from globals, and the platform flags, and
 * shows them all in a debug dialog.
 */
import { Dialog } from '@components/index'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import {
  getBundleStartTime,
  getJSReadyTime,
  getJSReadyTimeAt,
  getJsReadyFromPerformanceNow,
  getStartupTimeAt,
  getUIVisibleFromPerformanceNow,
  getUIVisibleTime,
  getUIVisibleTimeAt,
} from './startupTimes'

/** Some script runtimes tell when they began. */
const runtimeStart = typeof __BUNDLE_START_TIME__ === 'undefined' ? 0 : __BUNDLE_START_TIME__

export async function showStartupTimes(): Promise<void> {
  // The figures are awaited one after another. A mount time of 850 and a `runtimeStart` of 200
  // give 650 for `appWillMountFromPerformanceNow`. The flags are spread last, so one with the same
  // name would replace a figure.
  const debugMessage = {
    startupTimeAt: await getStartupTimeAt(),
    jsReadyTimeAt: await getJSReadyTimeAt(),
    uiVisibleTimeAt: await getUIVisibleTimeAt(),
    jsReadyTime: await getJSReadyTime(),
    uiVisibleTime: await getUIVisibleTime(),
    bundleStartTime: await getBundleStartTime(),
    jsReadyFromPerformanceNow: await getJsReadyFromPerformanceNow(),
    appWillMountFromPerformanceNow: (globalThis.$$kelvraAppWillMountFromPerformanceNow ?? 0) - runtimeStart,
    uiVisibleFromPerformanceNow: await getUIVisibleFromPerformanceNow(),
    ...platformEnv,
  }
  Dialog.debugMessage({ debugMessage })
}
