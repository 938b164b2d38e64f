/*
 * Finds the Tron account that can receive energy for the current choice. Accounts that stand by
 * themselves are settled first, then a choice already on Tron is taken as it is, and only the rest
 * needs a lookup in the background. A target without an account means that no Tron address was
 * found.
 */
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { NetworkAccount } from '@shared/types/networkAccount'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type ClaimTarget = {
  isClaimResourceAvailable: boolean
  /** It stands by itself, so it has no Tron address but its own. */
  isOthersAccount: boolean
  account?: NetworkAccount
  network?: ServerNetwork
}

type Chosen = Pick<ActiveAccountInfo, 'account' | 'indexedAccount' | 'network' | 'wallet'>

/** The Tron account behind what is chosen, whichever network it is on. */
export async function findClaimTarget({
  account,
  indexedAccount,
  network,
  wallet,
}: Chosen): Promise<ClaimTarget> {
  const { serviceAccount, serviceNetwork } = backgroundApiProxy
  const isOnTron = networkHelpers.isTronNetworkByNetworkId(network?.id)
  const accountId = account?.id
  // QR accounts are treated like the standalone ones: no Tron address is looked up for them.
  const isOthersAccount =
    accountHelpers.isOthersAccount({ accountId }) || accountHelpers.isQrAccount({ accountId })
  if (isOthersAccount) {
    // An imported account on Ethereum ends here, with false and no account.
    if (!isOnTron) return { isClaimResourceAvailable: false, isOthersAccount }
    // A watched account on Tron is still returned, so that its address can be shown, but not as
    // available.
    const isClaimResourceAvailable = !accountHelpers.isWatchingAccount({ accountId })
    return { isClaimResourceAvailable, isOthersAccount, account, network }
  }
  const target = { isClaimResourceAvailable: true, isOthersAccount }
  // The account is passed on even when undefined; the page then shows its empty state.
  if (isOnTron) return { ...target, account, network }

  const networkId = getNetworkIdsMap().trx
  // The wallet's first account, index 0, stands in when no indexed account is chosen.
  const firstId = accountHelpers.buildIndexedAccountId({ walletId: wallet?.id ?? '', index: 0 })
  try {
    // The lookup is for one derive type, so this has to be known before it.
    const deriveType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
    const indexedAccountIds = [indexedAccount?.id ?? firstId]
    const { accounts } = await serviceAccount.getAccountsByIndexedAccounts({
      indexedAccountIds,
      networkId,
      deriveType,
    })
    if (accounts.length === 0) return target
    // The chosen network isn't Tron here, so Tron's own has to be read to go with the account.
    return { ...target, account: accounts[0], network: await serviceNetwork.getNetwork({ networkId }) }
  } catch {
    // It has no Tron address yet.
    return target
  }
}
