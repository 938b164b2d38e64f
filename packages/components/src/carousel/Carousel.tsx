import { useImperativeHandle, type ReactNode, type Ref } from 'react'
import type { StackProps } from '../primitives/createStack'
import { YStack } from '../primitives/stacks'
import { SlideDots } from './SlideDots'
import { Slides } from './Slides'
import { useSlides } from './useSlides'

export type CarouselHandle = { scrollTo: (target: { index: number; animated?: boolean }) => void }

export type CarouselProps<Item> = {
  data: readonly Item[]
  renderItem: (info: { item: Item; index: number }) => ReactNode
  defaultIndex?: number
  onPageChanged?: (index: number) => void
  maxPageWidth?: number
  containerStyle?: StackProps
  /** For the box that the pages stand in. */
  pagerProps?: StackProps
  /** Milliseconds that each page stays. */
  autoPlayInterval?: number
  loop?: boolean
  showPagination?: boolean
  ref?: Ref<CarouselHandle>
}

/** Pages that are swiped through. */
export function Carousel<Item>(props: CarouselProps<Item>) {
  const { data, renderItem, defaultIndex, onPageChanged, maxPageWidth, containerStyle, pagerProps } = props
  const { autoPlayInterval, loop, showPagination = false, ref } = props
  const { track, currentIndex, goTo } = useSlides({
    count: data.length,
    defaultIndex,
    autoPlayMs: autoPlayInterval,
    loop,
    onIndexChange: onPageChanged,
  })
  useImperativeHandle(ref, () => ({
    scrollTo: ({ index, animated = true }) => goTo(index, animated ? undefined : 'instant'),
  }))
  return (
    <YStack width="100%" maxWidth={maxPageWidth} alignSelf="center" {...containerStyle}>
      <Slides {...pagerProps} ref={track} data={data} renderItem={renderItem} />
      {showPagination && <SlideDots count={data.length} currentIndex={currentIndex} onSelect={goTo} />}
    </YStack>
  )
}
