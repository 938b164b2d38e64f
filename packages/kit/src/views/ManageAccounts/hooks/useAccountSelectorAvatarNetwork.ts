/*
 * Works out which network's logo goes with an account row, or undefined for no logo. A single
 * account is asked for a network it is compatible with, while an indexed one gets a logo only in a
 * list for one network.
 */
import { useMemo } from 'react'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import type { SelectedAccount } from '@shared/types/selectedAccount'

type AccountOfRow = {
  /** The list is for one network. */
  linkNetwork?: boolean
  linkedNetworkId?: string
  selectedAccount: SelectedAccount
  /** The account stands by itself. */
  isOthersUniversal: boolean
  account?: DBAccount
  indexedAccount?: DBIndexedAccount
}

/** The network whose logo an account's row shows. */
export function useAccountSelectorAvatarNetwork({
  linkNetwork = false,
  linkedNetworkId,
  selectedAccount: { networkId: selectedNetworkId },
  isOthersUniversal,
  account,
  indexedAccount,
}: AccountOfRow): { avatarNetworkId?: string } {
  // Only its presence matters, so a new object for the same indexed account doesn't run the memo
  // again.
  const hasIndexedAccount = indexedAccount !== undefined
  return useMemo(() => {
    // The linked network goes before the selected one: with 'a' linked and 'b' selected, base is
    // 'a'.
    const base = linkedNetworkId ?? selectedNetworkId
    const own =
      isOthersUniversal && account
        ? accountHelpers.getAccountCompatibleNetwork({
            account,
            networkId: linkNetwork ? base : account.createAtNetwork,
          })
        : undefined
    // An indexed account with linkNetwork set shows base. Without linkNetwork it gets undefined.
    return { avatarNetworkId: own ?? (hasIndexedAccount && linkNetwork ? base : undefined) }
  }, [linkNetwork, linkedNetworkId, selectedNetworkId, isOthersUniversal, account, hasIndexedAccount])
}
