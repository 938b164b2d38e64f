import { memo } from 'react'
import { useIntl } from 'react-intl'
import { useWindowDimensions } from 'react-native'
import { XStack } from '@components/index'
import { NetworksFilterItem } from '@kit/components/NetworksFilterItem/NetworksFilterItem'
import { findNetworkPicture } from '@kit/pictures/findPicture'
import { ETranslations } from '@shared/locale/ETranslations'
import type { SwapNetwork } from '@shared/types/swapNetwork'

type SwapNetworkToggleGroupProps = {
  networks: SwapNetwork[]
  selectedNetwork?: SwapNetwork
  onSelectNetwork: (network: SwapNetwork) => unknown
  disableMoreNetworks?: boolean
  /** Their ids. */
  disableNetworks?: string[]
  /** How many others there are. */
  moreNetworksCount?: number
  onMoreNetwork: () => unknown
  onDisableNetworksClick?: (network: SwapNetwork) => unknown
}

/** Wider windows have room for every chip, others for the first few. */
const narrowWidth = 380
const narrowCount = 4

/** How many of so many chips the window shows. */
export function useShownChips(count: number): number {
  return useWindowDimensions().width > narrowWidth ? count : Math.min(count, narrowCount)
}

/** Narrows a list of tokens down to one network. */
export const SwapNetworkToggleGroup = memo((props: SwapNetworkToggleGroupProps) => {
  const { networks, selectedNetwork, onSelectNetwork, onMoreNetwork, ...others } = props
  const { disableMoreNetworks = false, disableNetworks = [], moreNetworksCount = 0 } = others
  const { formatMessage } = useIntl()
  const shown = networks.slice(0, useShownChips(networks.length))
  return (
    <XStack alignItems="center" gap="$2" px="$5" pb="$3">
      {shown.map((network) => {
        const { networkId, name, logoURI, isAllNetworks = false } = network
        const isDisabled = disableNetworks.includes(networkId)
        const picture = logoURI || findNetworkPicture(networkId)
        return (
          <NetworksFilterItem
            key={networkId}
            isAllNetworks={isAllNetworks}
            networkImageUri={picture}
            networkName={picture || isAllNetworks ? undefined : name}
            tooltipContent={isAllNetworks ? formatMessage({ id: ETranslations.global_all_networks }) : name}
            isSelected={networkId === selectedNetwork?.networkId}
            disabled={isDisabled}
            onPress={() => (isDisabled ? others.onDisableNetworksClick?.(network) : onSelectNetwork(network))}
          />
        )
      })}
      {moreNetworksCount > 0 && (
        <NetworksFilterItem
          networkName={`${moreNetworksCount}+`}
          aria-label={formatMessage({ id: ETranslations.global_select_network })}
          flex={1}
          disabled={disableMoreNetworks}
          onPress={disableMoreNetworks ? undefined : onMoreNetwork}
        />
      )}
    </XStack>
  )
})
SwapNetworkToggleGroup.displayName = 'SwapNetworkToggleGroup'
