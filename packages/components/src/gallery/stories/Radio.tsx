/*
 * Shows radio groups that are controlled by a small stateful wrapper. Example keeps the chosen
 * value and passes it back down, while the three demos supply just options and layout props.
 */
import { useState } from 'react'
import { Radio, type RadioProps } from '../../form/Radio'
import { Layout } from '../Layout'

/**
 * The spread comes before value and onChange, so the wrapper's own state wins over anything a
 * caller passes under those names.
 */
function Example({ initial, ...props }: RadioProps<string> & { initial?: string }) {
  // The prop seeds the state once; later changes to it are ignored. When it is left out, value
  // starts as undefined.
  const [value, setValue] = useState(initial)
  return <Radio {...props} value={value} onChange={setValue} />
}

const RadioExample = () => (
  <Example
    options={[
      { label: 'Option 1', value: '1' },
      { label: 'Option 2', value: '2' },
      { label: 'Option 3', value: '3' },
    ]}
  />
)

const HorizontalRadioExample = () => (
  <Example
    initial="medium"
    orientation="horizontal"
    columnGap="$6"
    options={[
      { label: 'Small', value: 'small' },
      { label: 'Medium', value: 'medium' },
      { label: 'Large', value: 'large' },
      { label: 'Extra Large', value: 'xl' },
    ]}
  />
)

const RadioItemDisabledExample = () => (
  <Example
    options={[
      { label: 'Option 4', value: '4' },
      { label: 'Option 5', value: '5' },
      { label: 'Option 6', value: '6', disabled: true },
    ]}
  />
)

export default function RadioGallery() {
  return (
    <Layout
      componentName="Radio"
      getFilePath={() => 'packages/components/src/gallery/stories/Radio.tsx'}
      elements={[
        { title: 'Default', element: RadioExample },
        { title: 'Horizontal Layout', element: HorizontalRadioExample },
        { title: 'Radio Item Disabled', element: RadioItemDisabledExample },
      ]}
    />
  )
}
