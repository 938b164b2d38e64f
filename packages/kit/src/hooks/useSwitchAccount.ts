import { useAccountSelectorActions } from '@kit/states/jotai/contexts/accountSelector'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETabRoutes } from '@shared/routes'
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBIndexedAccount } from '@shared/types/dbIndexedAccount'
import { useAppNavigation } from './useAppNavigation'

type OtherAccount = { account?: DBAccount; indexedAccount?: DBIndexedAccount; networkId?: string }

/** Goes to the home page, which then shows the other account. */
export function useSwitchAccount() {
  const navigation = useAppNavigation()
  const actions = useAccountSelectorActions()
  return ({ account, indexedAccount, networkId }: OtherAccount): Promise<boolean> => {
    navigation.switchTab(ETabRoutes.Home)
    return tryWithToast(() =>
      actions.current.confirmAccountSelect({
        num: 0,
        ...(indexedAccount ? { indexedAccount } : { othersWalletAccount: account }),
        forceSelectToNetworkId: networkId,
      }),
    )
  }
}
