import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { EModalReceiveRoutes, EModalRoutes, type ModalReceiveParamList } from '@shared/routes'
import type { AccountToken } from '@shared/types/serverToken'
import { describeReceive } from '../lightning/describeReceive'

const { ReceiveToken, ReceiveSelectToken } = EModalReceiveRoutes

/** Leads to the address on the chosen network. On all networks at once, the token that is to come decides. */
export function useReceive(): () => void {
  const navigation = useAppNavigation<ModalReceiveParamList>()
  const { account, indexedAccount, network, wallet, deriveType, deriveInfo } = useActiveAccount({
    num: 0,
  }).activeAccount

  const receiveToken = async (token: AccountToken): Promise<void> => {
    if (!wallet || !account) return
    const { networkId } = token
    const { serviceAccount, serviceNetwork } = backgroundApiProxy
    const owner = await serviceAccount.createAddressIfNotExists(
      { walletId: wallet.id, networkId, accountId: account.id, indexedAccountId: indexedAccount?.id },
      { allowWatchAccount: true },
    )
    if (!owner) return
    const ownDeriveType = (await serviceNetwork.getGlobalDeriveTypeOfNetwork({ networkId })) ?? 'default'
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
    })
  }
}
