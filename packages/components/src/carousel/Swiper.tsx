import type { ReactNode } from 'react'
import type { StackProps } from '../primitives/createStack'
import { Stack } from '../primitives/stacks'
import { SlideDots } from './SlideDots'
import { Slides } from './Slides'
import { useSlides } from './useSlides'

export type SwiperProps<Item> = Omit<StackProps, 'children'> & {
  data: readonly Item[]
  renderItem: (info: { item: Item; index: number }) => ReactNode
  autoplay?: boolean
  autoplayDelayMs?: number
  autoplayLoop?: boolean
  /** In place of the dots beneath the slides. */
  renderPagination?: (info: { currentIndex: number; goToIndex: (index: number) => void }) => ReactNode
}

/** Slides of one height that may move on by themselves. */
export function Swiper<Item>(props: SwiperProps<Item>) {
  const {
    data,
    renderItem,
    autoplay = false,
    autoplayDelayMs = 3000,
    autoplayLoop,
    renderPagination,
    ...settings
  } = props
  const { track, currentIndex, goTo } = useSlides({
    count: data.length,
    autoPlayMs: autoplay ? autoplayDelayMs : undefined,
    loop: autoplayLoop,
  })
  return (
    <Stack {...settings}>
      <Slides ref={track} flex={1} data={data} renderItem={renderItem} />
      {renderPagination?.({ currentIndex, goToIndex: goTo }) ?? (
        <SlideDots count={data.length} currentIndex={currentIndex} onSelect={goTo} />
      )}
    </Stack>
  )
}
