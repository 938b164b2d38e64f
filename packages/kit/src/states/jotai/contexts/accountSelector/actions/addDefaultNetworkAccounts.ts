/*
 * Has the background service create a wallet's default accounts, adding the network and address
 * type chosen in slot 0 to what it is asked for. A caller that wants the accounts on a new
 * wallet's network must therefore select that wallet first. Failures are shown to the user here,
 * yet also returned, so callers can still act on them.
 */
import type { Getter, Setter } from 'jotai'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { listShownTypes } from '@kit/utils/listShownTypes'
import { tellFailedAccounts } from '@kit/utils/tellFailedAccounts'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import { defaultLogger } from '@shared/logger/defaultLogger'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { DBWallet } from '@shared/types/dbWallet'
import { readSelectedAccount } from './readSlots'

type AddedAccounts = Awaited<
  ReturnType<typeof backgroundApiProxy.serviceBatchCreateAccount.addDefaultNetworkAccounts>
>

/** Makes the accounts that an indexed account has from the start, and one where the user is. */
export async function addDefaultNetworkAccounts(
  get: Getter,
  _set: Setter,
  {
    wallet,
    indexedAccount,
    autoHandleExitError = true,
    ...options
  }: {
    wallet: DBWallet
    indexedAccount?: DBIndexedAccount
    skipDeviceCancel?: boolean
    hideCheckingDeviceLoading?: boolean
    autoHandleExitError?: boolean
  },
): Promise<AddedAccounts> {
  defaultLogger.account.batchCreatePerf.addDefaultNetworkAccounts({ wallet, indexedAccount })
  // A mocked wallet gets no accounts. Empty lists let callers treat it like one where nothing was
  // added.
  if (wallet.isMocked) return { addedAccounts: [], failedAccounts: [] }
  // Without both a network and an address type, customNetworks stays undefined.
  const { networkId, deriveType } = readSelectedAccount(get, { num: 0 })
  const result = await backgroundApiProxy.serviceBatchCreateAccount.addDefaultNetworkAccounts({
    ...options,
    walletId: wallet.id,
    indexedAccountId: indexedAccount?.id,
    customNetworks: networkId && deriveType ? await listShownTypes({ networkId, deriveType }) : undefined,
    autoHandleExitError,
  })
  if (autoHandleExitError && !accountHelpers.isQrWallet({ walletId: wallet.id })) {
    // If slot 0 is on an EVM network, a firmware failure on a Bitcoin network is left out of the
    // message, while a failure with another code is told whatever its network.
    const chosenImpl = networkId && networkHelpers.getNetworkImpl({ networkId })
    // Nobody asked for the others: that the device is too old for them is told once somebody does.
    const failedAccounts = result.failedAccounts.filter(
      ({ networkId: failedId, error }) =>
        error.code !== HardwareErrorCode.CallMethodNeedUpgradeFirmware ||
        networkHelpers.getNetworkImpl({ networkId: failedId }) === chosenImpl,
    )
    void tellFailedAccounts({ failedAccounts })
  }
  return result
}
