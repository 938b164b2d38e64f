/*
 * Draws the networks as a row of chips that scrolls sideways, with a fading mask at each end. The
 * scroll and layout events go to useNetworkFilterScroll, which gives back whether each mask shows
 * and the function that scrolls to a network.
 */
import { useImperativeHandle, type Ref } from 'react'
import { GradientMask, ScrollView, Stack, type StackProps } from '@components/index'
import { findNetworkPicture } from '@kit/pictures/findPicture'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { NetworksFilterItem } from './NetworksFilterItem'
import { useNetworkFilterScroll } from './useNetworkFilterScroll'

/**
 * What a parent gets through ref: the one function, not the scroll view.
 */
export type NetworkStripHandle = { scrollToNetwork: (networkId: string) => void }

export type MarketNetworkFilterMobileProps = {
  /**
   * Their ids must be unique, as they serve as keys and name the chips whose layout is reported.
   */
  networks: readonly ServerNetwork[]
  /**
   * Compared by id, so an object from another list marks its chip too. Undefined marks none.
   */
  selectedNetwork?: ServerNetwork
  onSelectNetwork: (network: ServerNetwork) => unknown
  /** Of the box that the chips stand in. */
  containerStyle?: StackProps
  ref?: Ref<NetworkStripHandle>
}

/** Networks side by side, which fade out where there are more of them. */
export function MarketNetworkFilterMobile(props: MarketNetworkFilterMobileProps) {
  const { networks, selectedNetwork, onSelectNetwork, containerStyle, ref } = props
  const strip = useNetworkFilterScroll()
  const { scrollToNetwork } = strip
  // Without a dependency list the handle is renewed on each render, and so holds the current
  // function.
  useImperativeHandle(ref, () => ({ scrollToNetwork }))
  return (
    <Stack flexShrink={1} minWidth={0}>
      <ScrollView
        ref={strip.scrollViewRef}
        horizontal
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={strip.handleScroll}
        onLayout={strip.handleLayout}
        onContentSizeChange={strip.handleContentSizeChange}
        contentContainerStyle={{ gap: '$1', py: '$1', ...containerStyle }}
      >
        {networks.map((network) => (
          <NetworksFilterItem
            key={network.id}
            networkName={network.name}
            networkImageUri={network.logoURI || findNetworkPicture(network.id)}
            isSelected={network.id === selectedNetwork?.id}
            onPress={() => onSelectNetwork(network)}
            onLayout={(event) => strip.handleItemLayout(network.id, event)}
          />
        ))}
      </ScrollView>
      <GradientMask position="left" opacity={strip.shouldShowLeftGradient ? 1 : 0} />
      <GradientMask position="right" opacity={strip.shouldShowRightGradient ? 1 : 0} />
    </Stack>
  )
}
