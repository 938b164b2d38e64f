import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'

const quietMs = 1000

/** Has the user told why a site is refused: once for many requests in a row. */
export function createRefusalNotice(): () => void {
  let quiet: ReturnType<typeof setTimeout> | undefined
  return () => {
    if (!quiet) appEventBus.emit(EAppEventBusNames.BtcFreshAddressConnectDappRejected)
    clearTimeout(quiet)
    quiet = setTimeout(() => {
      quiet = undefined
    }, quietMs)
  }
}
