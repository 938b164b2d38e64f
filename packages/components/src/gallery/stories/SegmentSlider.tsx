/*
 * Shows the segment slider as a controlled input, with and without a bubble, and in a disabled
 * state. Both interactive demos hold the number in local state and feed it back through value.
 */
import { useState } from 'react'
import { SegmentSlider } from '../../controls/SegmentSlider'
import { SizableText } from '../../primitives/SizableText'
import { YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

function SegmentSliderDemo() {
  const [value, setValue] = useState(0)
  return <SegmentSlider aria-label="Default" segments={4} value={value} onChange={setValue} />
}

function WithBubble() {
  // The text and the slider read this one state, so a change reported by the slider updates both
  // in the same render.
  const [share, setShare] = useState(50)
  return (
    <YStack>
      <SizableText fontVariant="tabular-nums">{share} %</SizableText>
      <SegmentSlider aria-label="Share" value={share} onChange={setShare} segments={4} showBubble />
    </YStack>
  )
}

export default function SegmentSliderGallery() {
  return (
    <Layout
      componentName="SegmentSlider"
      getFilePath={() => 'packages/components/src/gallery/stories/SegmentSlider.tsx'}
      elements={[
        { title: 'Default SegmentSlider', element: SegmentSliderDemo },
        { title: 'Bubble', element: WithBubble },
        { title: 'Disabled', element: <SegmentSlider aria-label="Disabled" value={30} disabled /> },
      ]}
    />
  )
}
