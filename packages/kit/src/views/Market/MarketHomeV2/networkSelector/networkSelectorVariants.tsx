/*
 * Puts either a skeleton or a strip of networks on the screen, once for wide and once for narrow
 * layouts. Both forms take the same props, so the parent can swap one for the other without
 * knowing which is drawn.
 */
import { memo, type Ref } from 'react'
import { Stack, type PopoverProps, type StackProps } from '@components/index'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { MarketNetworkFilter } from './MarketNetworkFilter'
import { MarketNetworkFilterMobile, type NetworkStripHandle } from './MarketNetworkFilterMobile'
import { MarketTokenListNetworkSelectorNormalSkeleton } from './MarketTokenListNetworkSelectorNormalSkeleton'

type NetworkSelectorVariantProps = Pick<PopoverProps, 'placement'> & {
  marketNetworks: readonly ServerNetwork[]
  currentSelectNetwork?: ServerNetwork
  onSelectCurrentNetwork: (network: ServerNetwork) => unknown
  handleMoreNetworkSelect: (network: ServerNetwork) => unknown
  isLoading?: boolean
  containerStyle?: StackProps
  /**
   * Read like any other prop and handed to the strip. The skeleton doesn't take it, so the handle
   * is there only after the strip has mounted.
   */
  ref?: Ref<NetworkStripHandle>
}

/**
 * An empty list counts as waiting even when loading has ended, so neither strip is ever given zero
 * networks.
 */
const isWaiting = ({ isLoading, marketNetworks }: NetworkSelectorVariantProps) =>
  isLoading || marketNetworks.length === 0

export const MarketTokenListNetworkSelectorNormal = memo((props: NetworkSelectorVariantProps) =>
  isWaiting(props) ? (
    <MarketTokenListNetworkSelectorNormalSkeleton />
  ) : (
    <MarketNetworkFilter
      ref={props.ref}
      networks={props.marketNetworks}
      selectedNetwork={props.currentSelectNetwork}
      onSelectNetwork={props.onSelectCurrentNetwork}
      onMoreNetworkSelect={props.handleMoreNetworkSelect}
      placement={props.placement}
      containerStyle={props.containerStyle}
    />
  ),
)
// The arrow function inside `memo` has no name of its own to show in developer tools.
MarketTokenListNetworkSelectorNormal.displayName = 'MarketTokenListNetworkSelectorNormal'

/**
 * Hands on neither `placement` nor `handleMoreNetworkSelect`: here a choice comes back through
 * `onSelectCurrentNetwork` alone.
 */
export const MarketTokenListNetworkSelectorMobile = memo((props: NetworkSelectorVariantProps) =>
  isWaiting(props) ? (
    <MarketTokenListNetworkSelectorNormalSkeleton />
  ) : (
    <Stack>
      <MarketNetworkFilterMobile
        ref={props.ref}
        networks={props.marketNetworks}
        selectedNetwork={props.currentSelectNetwork}
        onSelectNetwork={props.onSelectCurrentNetwork}
        containerStyle={props.containerStyle}
      />
    </Stack>
  ),
)
MarketTokenListNetworkSelectorMobile.displayName = 'MarketTokenListNetworkSelectorMobile'
