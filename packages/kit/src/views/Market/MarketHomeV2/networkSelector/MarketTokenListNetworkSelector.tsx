/*
 * Loads the market's networks and shows them in a strip to choose from, in a narrow or a wide form
 * depending on the screen. The chosen network comes in as an id and a new choice goes out as an
 * id, so the caller owns the selection. Both forms share one ref, through which the chosen network
 * is scrolled into sight.
 */
import { useEffect, useRef } from 'react'
import { useMedia, type PopoverProps, type StackProps } from '@components/index'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { useMarketNetworks } from '../hooks/useMarketNetworks'
import type { NetworkStripHandle } from './MarketNetworkFilterMobile'
import {
  MarketTokenListNetworkSelectorMobile,
  MarketTokenListNetworkSelectorNormal,
} from './networkSelectorVariants'

type MarketTokenListNetworkSelectorProps = Pick<PopoverProps, 'placement'> & {
  selectedNetworkId?: string
  onSelectNetworkId?: (networkId: string) => unknown
  containerStyle?: StackProps
}

export function MarketTokenListNetworkSelector(props: MarketTokenListNetworkSelectorProps) {
  const { selectedNetworkId, onSelectNetworkId, placement, containerStyle } = props
  const { md } = useMedia()
  const { marketNetworks, isLoading } = useMarketNetworks()
  const strip = useRef<NetworkStripHandle>(null)
  const isReady = !isLoading
  useEffect(() => {
    // While the skeleton is drawn the ref is null and this call does nothing, so the end of
    // loading has to start the effect again.
    if (isReady && selectedNetworkId) strip.current?.scrollToNetwork(selectedNetworkId)
  }, [isReady, selectedNetworkId])
  const select = ({ id }: ServerNetwork) => onSelectNetworkId?.(id)
  const Variant = md ? MarketTokenListNetworkSelectorMobile : MarketTokenListNetworkSelectorNormal
  return (
    <Variant
      ref={strip}
      marketNetworks={marketNetworks}
      currentSelectNetwork={marketNetworks.find(({ id }) => id === selectedNetworkId)}
      onSelectCurrentNetwork={select}
      handleMoreNetworkSelect={select}
      isLoading={isLoading}
      placement={placement}
      containerStyle={containerStyle}
    />
  )
}
