/*
 * Stores the accounts of a connected wallet in the wallet for external accounts. The confirmation
 * is awaited before anything is built or written, so if it fails, nothing has changed. Networks
 * that aren't supported don't stop the import; they are only named in a message once the rest is
 * stored.
 */
import type { BackgroundApi } from '@background/api/BackgroundApi'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { WALLET_TYPE_EXTERNAL } from '@shared/constants/walletTypes'
import { appEventBus } from '@shared/eventBus/appEventBus'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import type { DBAccount } from '@shared/types/dbAccount'
import { buildExternalAccounts } from './buildExternalAccounts'
import type { ExternalConnectResult } from './buildExternalAccounts'

/**
 * The wallet type serves as the id, so external accounts share one wallet.
 */
const walletId = WALLET_TYPE_EXTERNAL

/** Of another wallet that the app was connected to. */
export async function addExternalAccount({
  backgroundApi: { localDb, serviceApp, servicePassword },
  connectResult,
}: {
  backgroundApi: BackgroundApi
  connectResult: ExternalConnectResult
}): Promise<{ walletId: string; accounts: DBAccount[] }> {
  await servicePassword.confirmWalletChange()
  const { accountInfo, notSupportedNetworkIds = [] } = connectResult
  const accounts = buildExternalAccounts(connectResult)
  await localDb.addAccountsToWallet({
    walletId,
    accounts,
    // The built accounts have an empty name, so one is made here from the other wallet's name and
    // the next account id.
    accountNameBuilder: ({ nextAccountId }) =>
      accountHelpers.buildBaseAccountName({ mainName: accountInfo.name, nextAccountId }),
  })
  // Sent after the write, so that listeners who read the accounts again find the new ones.
  appEventBus.emit(EAppEventBusNames.AccountUpdate)
  if (notSupportedNetworkIds.length > 0) {
    const title = `Not supported network: ${notSupportedNetworkIds.join(', ')}`
    serviceApp.showToast({ method: 'error', title })
  }
  return { walletId, accounts }
}
