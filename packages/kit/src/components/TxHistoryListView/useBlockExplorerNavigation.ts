import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useHasExplorer } from '@kit/hooks/useHasExplorer'
import { openExplorerAddressUrl } from '@kit/utils/openExplorer'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EWalletAddressActionType } from '@shared/enums/addressActions'
import { ETranslations } from '@shared/locale/ETranslations'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { EModalRoutes, EModalWalletAddressRoutes } from '@shared/routes'
import type { ServerNetwork } from '@shared/types/serverNetwork'

export type ExplorerAddress = {
  accountId?: string
  indexedAccountId?: string
  networkId: string
  address: string
}

/** Opens an address in its network's explorer. For an account on all networks the user picks the network first. */
export function useBlockExplorerNavigation(network?: Pick<ServerNetwork, 'id'>, walletId = '') {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const requiresNetworkSelection =
    networkHelpers.isAllNetwork({ networkId: network?.id }) && !accountHelpers.isOthersWallet({ walletId })
  const hasExplorer = useHasExplorer({ networkId: network?.id }) || requiresNetworkSelection

  const openExplorer = useCallback(
    async ({ accountId, indexedAccountId = '', networkId, address }: ExplorerAddress) => {
      if (!requiresNetworkSelection) return openExplorerAddressUrl({ networkId, address })
      return navigation.pushModal(EModalRoutes.WalletAddress, {
        screen: EModalWalletAddressRoutes.WalletAddress,
        params: {
          title: formatMessage({ id: ETranslations.global_select_network }),
          accountId,
          walletId,
          indexedAccountId,
          actionType: EWalletAddressActionType.ViewInExplorer,
        },
      })
    },
    [requiresNetworkSelection, navigation, formatMessage, walletId],
  )
  return { hasExplorer, openExplorer }
}
