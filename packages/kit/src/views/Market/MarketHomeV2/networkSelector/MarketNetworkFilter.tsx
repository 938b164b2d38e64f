import { XStack, type PopoverProps } from '@components/index'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { MarketNetworkFilterMobile, type MarketNetworkFilterMobileProps } from './MarketNetworkFilterMobile'
import { MoreButton } from './MoreButton'

type MarketNetworkFilterProps = MarketNetworkFilterMobileProps &
  Pick<PopoverProps, 'placement'> & { onMoreNetworkSelect: (network: ServerNetwork) => unknown }

/** So many are found at a glance. */
const glanceCount = 6

/** The strip for wide windows, where a list to search in stands beside many networks. */
export function MarketNetworkFilter({ onMoreNetworkSelect, placement, ...strip }: MarketNetworkFilterProps) {
  const { networks, selectedNetwork } = strip
  return (
    <XStack alignItems="center" gap="$2" minWidth={0}>
      <MarketNetworkFilterMobile {...strip} />
      {networks.length > glanceCount && (
        <MoreButton
          networks={networks}
          selectedNetworkId={selectedNetwork?.id}
          onNetworkSelect={onMoreNetworkSelect}
          placement={placement}
        />
      )}
    </XStack>
  )
}
