/*
 * Writes to the database what changes for an account of another wallet, and tells the app or the
 * user. updateAccount takes over a new list of addresses, moveAccount a choice of address or
 * network; both emit AccountUpdate only after the write has finished, so that whoever reads on
 * this event finds the new state. tellDisconnected writes nothing and only shows a toast.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ExternalWalletConnectionInfo } from '@shared/types/externalWalletConnectionInfo'
import { keepChosenAddress } from './keepChosenAddress'
import { PeerDisconnected } from './peerErrors'

/** The other wallet shares these addresses now. */
export async function updateAccount({
  backgroundApi: { localDb, serviceApp },
  account,
  addresses,
  createAtNetwork,
}: {
  backgroundApi: BackgroundApi
  account: DBAccount
  /** By network id or implementation, joined by commas. */
  addresses: Record<string, string>
  createAtNetwork?: string
}): Promise<void> {
  const { isGone, ...maps } = keepChosenAddress({ account, addresses })
  await localDb.updateExternalAccount({ accountId: account.id, ...maps, createAtNetwork })
  appEventBus.emit(EAppEventBusNames.AccountUpdate)
  // By now keepChosenAddress has appended the missing address to the list that was saved, so the
  // toast returns with each update that still lacks it.
  if (!isGone) return
  const title = appLocale.intl.formatMessage({ id: ETranslations.feedback_address_not_matched })
  serviceApp.showToast({ method: 'error', title })
}

/** The account itself stays, with its history. */
export function tellDisconnected({
  backgroundApi: { serviceApp },
  connectionInfo,
}: {
  backgroundApi: BackgroundApi
  connectionInfo: ExternalWalletConnectionInfo
}): void {
  const { message: title } = new PeerDisconnected({ connectionInfo })
  serviceApp.showToast({ method: 'error', title })
}

/** To another of its addresses, or to a network that this app knows. */
export async function moveAccount({
  backgroundApi: { localDb, serviceNetwork },
  createAtNetwork: networkId,
  ...change
}: {
  backgroundApi: BackgroundApi
  accountId: string
  selectedMap?: Record<string, number>
  createAtNetwork?: string
}): Promise<void> {
  const isUnknown = networkId && !(await serviceNetwork.getNetworkSafe({ networkId }))
  // An unknown network drops the whole change, selectedMap included. Without a network id there is
  // nothing to look up, and the change goes through.
  if (isUnknown) return
  await localDb.updateExternalAccount({ ...change, createAtNetwork: networkId })
  appEventBus.emit(EAppEventBusNames.AccountUpdate)
}
