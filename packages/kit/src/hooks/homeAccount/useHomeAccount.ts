import { useMemo } from 'react'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'

/** Whose assets the home page shows: an account on one network, or on all of them. */
export type HomeAccount = {
  accountId: string
  networkId: string
  walletId: string
  indexedAccountId?: string
  /** The network shows the accounts of all address types as one. */
  mergesDeriveTypes: boolean
}

/** The same object until another account or network is chosen; missing where there is no account. */
export function useHomeAccount(): HomeAccount | undefined {
  const { account, indexedAccount, network, wallet, vaultSettings } = useActiveAccount({
    num: 0,
  }).activeAccount
  const mergesDeriveTypes = vaultSettings?.mergeDeriveAssetsEnabled === true && indexedAccount !== undefined
  const accountId = account?.id ?? (mergesDeriveTypes ? '' : undefined)
  const networkId = network?.id
  const walletId = wallet?.id
  const indexedAccountId = indexedAccount?.id
  return useMemo(
    () =>
      accountId === undefined || !networkId || !walletId
        ? undefined
        : { accountId, networkId, walletId, indexedAccountId, mergesDeriveTypes },
    [accountId, networkId, walletId, indexedAccountId, mergesDeriveTypes],
  )
}
