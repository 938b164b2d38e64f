/*
 * Shows the segment control and the checkbox in the gallery. The segment controls work, as a
 * component of their own holds their state, while the checkboxes have fixed values and come as a
 * ready element.
 */
import { useState } from 'react'
import { Checkbox } from '../../form/Checkbox'
import { SegmentControl } from '../../form/SegmentControl'
import { XStack, YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

const speeds = [
  { label: 'Slow', value: 'slow' },
  { label: 'Normal', value: 'normal' },
  { label: 'Fast', value: 'fast' },
] as const

/**
 * Both controls read and write the same speed, so a choice in the full-width one moves the narrow
 * one too.
 */
function SegmentControls() {
  // The start value has to be one of the values in speeds, or no segment would match it.
  const [speed, setSpeed] = useState<string>('normal')
  return (
    <YStack gap="$5">
      <SegmentControl fullWidth value={speed} onChange={setSpeed} options={speeds} />
      <SegmentControl value={speed} onChange={setSpeed} options={speeds} />
    </YStack>
  )
}

export default function ChoicesStory() {
  return (
    <Layout
      componentName="Choices"
      getFilePath={() => 'packages/components/src/gallery/stories/Choices.tsx'}
      elements={[
        { title: 'SegmentControl', element: SegmentControls },
        {
          title: 'Checkbox',
          element: (
            <XStack gap="$5">
              <Checkbox value="indeterminate" label="Some" />
              <Checkbox value label="On" disabled />
            </XStack>
          ),
        },
      ]}
    />
  )
}
