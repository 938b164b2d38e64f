/*
 * Sets the network selector into the page in two forms with the same props. The wide one pads a
 * box around the selector, while the small one hands that padding to the selector as
 * containerStyle and has its popover open from the bottom left.
 */
import { YStack } from '@components/index'
import { MarketTokenListNetworkSelector } from './MarketTokenListNetworkSelector'

type MarketFilterBarProps = {
  selectedNetworkId?: string
  onNetworkIdChange?: (networkId: string) => unknown
}

export const MarketFilterBar = ({ selectedNetworkId, onNetworkIdChange }: MarketFilterBarProps) => (
  <YStack px="$5" py="$2">
    <MarketTokenListNetworkSelector
      selectedNetworkId={selectedNetworkId}
      onSelectNetworkId={onNetworkIdChange}
    />
  </YStack>
)

/** For phones, from edge to edge. */
export const MarketFilterBarSmall = ({ selectedNetworkId, onNetworkIdChange }: MarketFilterBarProps) => (
  <MarketTokenListNetworkSelector
    selectedNetworkId={selectedNetworkId}
    onSelectNetworkId={onNetworkIdChange}
    placement="bottom-start"
    containerStyle={{ px: '$5', py: '$2' }}
  />
)
