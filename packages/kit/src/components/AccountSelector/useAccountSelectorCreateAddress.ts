import { useCallback } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { listShownTypes, type DerivedOn } from '@kit/utils/listShownTypes'
import { tellFailedAccounts } from '@kit/utils/tellFailedAccounts'

type AddressToCreate = {
  num: number
  account: DerivedOn & { walletId: string; indexedAccountId: string }
  /** In place of the account's own. One that fails is named, and the others get their addresses. */
  customNetworks?: DerivedOn[]
}

/** Gives an account its addresses on more networks. Once it is done, the slot knows them. */
export function useAccountSelectorCreateAddress() {
  const actions = useAccountSelectorActions()
  const createAddress = useCallback(
    async ({ num, account, customNetworks }: AddressToCreate): Promise<void> => {
      const added = await backgroundApiProxy.serviceAccount.addHDOrHWAccountsFn({
        ...account,
        customNetworks: customNetworks ?? (await listShownTypes(account)),
        autoHandleExitError: Boolean(customNetworks),
      })
      await actions.current.reloadActiveAccount({ num })
      if (customNetworks) void tellFailedAccounts(added)
    },
    [actions],
  )
  return { createAddress }
}
