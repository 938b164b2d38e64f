import { useCallback } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { createSharedLookup } from '@kit/hooks/sharedLookup/createSharedLookup'
import { useSharedLookup } from '@kit/hooks/sharedLookup/useSharedLookup'
import { useAppNavigation } from '@kit/hooks/useAppNavigation'
import { useHasExplorer } from '@kit/hooks/useHasExplorer'
import { openExplorerAddressUrl } from '@kit/utils/openExplorer'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EWalletAddressActionType } from '@shared/enums/addressActions'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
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

/** Whether any of the networks that the wallet offers has one. */
const anyExplorer = createSharedLookup({
  keyOf: (name: string) => name,
  find: async () => {
    const { networks } = await backgroundApiProxy.serviceNetwork.getAllNetworks()
    return networks.some(({ explorerURL }) => explorerURL)
  },
  changes: [EAppEventBusNames.AddedCustomNetwork],
})

/** Opens an address in its network's explorer. For an account on all networks the user picks the network first. */
export function useBlockExplorerNavigation(network?: Pick<ServerNetwork, 'id'>, walletId = '') {
  const { formatMessage } = useIntl()
  const navigation = useAppNavigation()
  const requiresNetworkSelection =
    networkHelpers.isAllNetwork({ networkId: network?.id }) && !accountHelpers.isOthersWallet({ walletId })
  const hasAnyExplorer = useSharedLookup(anyExplorer, requiresNetworkSelection ? 'any' : undefined)
  const hasOwnExplorer = useHasExplorer({ networkId: network?.id })
  const hasExplorer = requiresNetworkSelection ? hasAnyExplorer !== false : hasOwnExplorer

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
