/*
 * Gathers the start-up hooks in one component that renders nothing. Container mounts it beside the
 * pages and outside the deferred attendants, so these hooks don't wait for the second render.
 */
import { useAutomaticBackups } from './bootstrap/useAutomaticBackups'
import { useCloudBackupStatus } from './bootstrap/useCloudBackupStatus'
import { useCurrencyRates } from './bootstrap/useCurrencyRates'
import { useLostWalletsOffer } from './bootstrap/useLostWalletsOffer'
import { useOpenedLinks } from './bootstrap/useOpenedLinks'
import { useServerAddresses } from './bootstrap/useServerAddresses'
import { useWaitingInvitation } from './bootstrap/useWaitingInvitation'
import { useWalletConnectSessions } from './bootstrap/useWalletConnectSessions'

/** What the app does at its start, besides showing itself. */
export function Bootstrap() {
  // React tells hooks apart by their order, so none of these may go behind a condition.
  useLostWalletsOffer()
  useCurrencyRates()
  useOpenedLinks()
  useServerAddresses()
  useCloudBackupStatus()
  useAutomaticBackups()
  useWaitingInvitation()
  useWalletConnectSessions()
  return null
}
