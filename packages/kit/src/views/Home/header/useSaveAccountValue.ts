/*
 * Hands the worth of the active account to background services whenever that worth or the chosen
 * account, network or wallet changes. The hook gathers the state, and saveAccountValue checks that
 * it belongs together before it stores anything. What is stored is filed under an owner: the
 * account itself if it is of the others kind, else its indexed account.
 */
import { useEffect, useEffectEvent } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useSettingsPersistAtom } from '@background/states/atoms'
import { useAccountWorthAtom, type AccountWorth } from '@kit/states/jotai/contexts/accountOverview'
import { useActiveAccount, type ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { SHOW_WALLET_FUNCTION_BLOCK_VALUE_THRESHOLD_USD } from '@shared/constants/assetLists'
import { sumWorth } from './sumWorth'

const { serviceAccountProfile, serviceWalletStatus } = backgroundApiProxy

type Saving = Pick<ActiveAccountInfo, 'account' | 'network' | 'wallet'> & {
  accountWorth: AccountWorth
  currency: string
}

/** Keeps what the account is worth for the lists of accounts, and remembers wallets that hold something. */
async function saveAccountValue({ accountWorth, currency, account, network, wallet }: Saving): Promise<void> {
  const { worth, partKeys = [], initialized, updateAll, accountId } = accountWorth
  if (!account || !network || !initialized) return
  // Worth and active account come from separate atoms, so the worth may still be that of another
  // account. It can carry either of the two ids.
  if (accountId !== account.id && accountId !== account.indexedAccountId) return

  // The worth has to be above the threshold, not equal to it. This update is awaited, and the
  // saves below start after it.
  if (sumWorth(worth).gt(SHOW_WALLET_FUNCTION_BLOCK_VALUE_THRESHOLD_USD)) {
    const walletXfp = wallet?.xfp ?? ''
    await serviceWalletStatus.updateWalletStatus({ walletXfp, status: { hasValue: true } })
  }

  // The value is undefined where the worth has no entry for the network.
  const valueOn = (networkId: string) => {
    const key = accountHelpers.buildAccountValueKey({ accountId: account.id, networkId })
    return { value: worth[key], isPart: partKeys.includes(key) }
  }
  const isOthersAccount = accountHelpers.isOthersAccount({ accountId: account.id })
  const ownerId = isOthersAccount ? account.id : account.indexedAccountId
  if (!ownerId) return
  const { createAtNetwork = '' } = account
  const ownValue = valueOn(createAtNetwork)
  // Such an account is saved with its worth on the network it was created on. Without an entry
  // there this save is left out.
  if (isOthersAccount && ownValue.value !== undefined) {
    void serviceAccountProfile.updateAccountValue({ accountId: ownerId, ...ownValue, currency })
  }
  // With all networks chosen there is no single one to file under, and the call below is enough.
  if (!isOthersAccount && !network.isAllNetworks) {
    void serviceAccountProfile.updateAccountValueForSingleNetwork({
      accountId: ownerId,
      ...valueOn(network.id),
      currency,
    })
  }
  void serviceAccountProfile.updateAllNetworkAccountValue({
    accountId: ownerId,
    value: worth,
    partKeys,
    currency,
    updateAll,
  })
}

export function useSaveAccountValue(): void {
  const [accountWorth] = useAccountWorthAtom()
  const { account, network, wallet } = useActiveAccount({ num: 0 }).activeAccount
  const [{ currencyInfo }] = useSettingsPersistAtom()
  const currency = currencyInfo.id
  // Not when the currency changes: the worth is still in the one before.
  const save = useEffectEvent(
    () => void saveAccountValue({ accountWorth, currency, account, network, wallet }),
  )
  // The effect event sees the currency of the latest render although it is not listed here, so the
  // next worth is saved under the new one.
  useEffect(() => save(), [accountWorth, account, network, wallet])
}
