import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'

type DerivedOn = { networkId: string; deriveType: string }

type AddressToCreate = {
  num: number
  account: DerivedOn & { walletId: string; indexedAccountId: string }
  /** In place of the account's own. */
  customNetworks?: DerivedOn[]
}

/** Gives an account its addresses on more networks. Once it is done, the slot knows them. */
export function useAccountSelectorCreateAddress() {
  const actions = useAccountSelectorActions()
  const createAddress = useCallback(
    async ({ num, account, customNetworks }: AddressToCreate): Promise<void> => {
      await backgroundApiProxy.serviceAccount.addHDOrHWAccountsFn({ ...account, customNetworks })
      await actions.current.reloadActiveAccount({ num })
    },
    [actions],
  )
  return { createAddress }
}
