import { useRef } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { useTokenListActions } from '@kit/states/jotai/contexts/tokenList'
import { EModalReceiveRoutes, EModalRoutes, type ModalReceiveParamList } from '@shared/routes'
import type { UnheldToken } from '@shared/types/aggregateToken'
import { describeReceive } from '../lightning/describeReceive'

const { ReceiveToken, ReceiveSelectToken } = EModalReceiveRoutes

/** Leads to the address on the chosen network. On all networks at once, the token that is to come decides. */
export function useReceive(): () => void {
  const navigation = useAppNavigation<ModalReceiveParamList>()
  const tokenList = useTokenListActions()
  const { account, indexedAccount, network, wallet, deriveType, deriveInfo } = useActiveAccount({
    num: 0,
  }).activeAccount

  const newest = useRef<UnheldToken>(undefined)
  const receiveToken = async (token: UnheldToken): Promise<void> => {
    if (!wallet || !account) return
    newest.current = token
    const { networkId } = token
    const { serviceAccount, serviceNetwork } = backgroundApiProxy
    tokenList.current.updateCreateAccountState({ isCreating: !token.accountId, token })
    const owner = await serviceAccount
      .createAddressIfNotExists(
        { walletId: wallet.id, networkId, accountId: account.id, indexedAccountId: indexedAccount?.id },
        { allowWatchAccount: true },
      )
      .finally(() => tokenList.current.updateCreateAccountState({ isCreating: false }))
    if (!owner) return
    const ownDeriveType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
    // A new address takes its time. The page of an asset that was chosen since then must not turn into that of this one.
    if (newest.current !== token || navigation.isClosed()) return
    // The question for the network of an asset may lie over this page.
    const params = { walletId: wallet.id, networkId, account: owner, token, deriveType: ownDeriveType }
    navigation.pushModal(EModalRoutes.ReceiveModal, describeReceive(params))
  }

  return () => {
    if (!wallet || !account || !network) return
    if (!network.isAllNetworks) {
      return navigation.push(ReceiveToken, {
        walletId: wallet.id,
        networkId: network.id,
        account,
        deriveType,
        deriveInfo,
      })
    }
    navigation.push(ReceiveSelectToken, {
      networkId: network.id,
      accountId: account.id,
      isAllNetworks: true,
      closeAfterSelect: false,
      onSelect: receiveToken,
      onSelectUnheld: receiveToken,
    })
  }
}
