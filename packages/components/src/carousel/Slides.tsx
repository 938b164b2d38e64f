import type { ReactNode, Ref } from 'react'
import type { View } from 'react-native'
import { createStack, type StackProps } from '../primitives/createStack'

const Track = createStack({
  name: 'Slides',
  base: [
    'flex-direction:row;overflow-x:auto;overflow-y:hidden;scrollbar-width:none;',
    'scroll-snap-type:x mandatory;overscroll-behavior-x:contain;',
  ].join(''),
})
const Slide = createStack({
  name: 'Slide',
  base: 'width:100%;flex-shrink:0;scroll-snap-align:start;scroll-snap-stop:always;',
})

type SlidesViewProps<Item> = StackProps & {
  ref: Ref<View>
  data: readonly Item[]
  renderItem: (info: { item: Item; index: number }) => ReactNode
}

/** Slides side by side, each as wide as their box. */
export const Slides = <Item,>({ data, renderItem, ...props }: SlidesViewProps<Item>) => (
  <Track {...props}>
    {data.map((item, index) => (
      <Slide key={index}>{renderItem({ item, index })}</Slide>
    ))}
  </Track>
)
