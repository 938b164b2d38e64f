/*
 * Presents text areas in two groups: fixed samples of the states a field can be in, and one field
 * that can be typed into. The samples keep no state, while the second group holds its text itself.
 */
import { useState } from 'react'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { TextArea } from '../../input/TextArea'
import { TextAreaInput } from '../../input/TextAreaInput'
import { YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * The filled samples have a constant `value` and no change handler, which suits them because each
 * is read-only or disabled. The tall one gets a minimum height on iOS alone; elsewhere `undefined`
 * leaves the prop unset.
 */
const States = () => (
  <YStack gap="$3">
    <TextArea placeholder="Placeholder" />
    <TextArea value="Read Only" editable={false} />
    <TextArea value="Disabled" disabled />
    <TextArea
      multiline
      value="text"
      numberOfLines={14}
      editable={false}
      disabled
      minHeight={platformEnv.isNativeIOS ? '$20' : undefined}
    />
    <TextArea error />
    <TextAreaInput
      addOns={[
        {
          iconName: 'EyeOutline',
          'aria-label': 'Show',
          testID: 'account-key-show-btn',
          // An alert is enough to show that the press reached this add-on and not its neighbour.
          onPress: () => window.alert('eyes'),
        },
        {
          iconName: 'Copy3Outline',
          'aria-label': 'Copy',
          testID: 'account-key-copy-btn',
          onPress: () => window.alert('copy'),
        },
      ]}
    />
  </YStack>
)

/**
 * The field is controlled: each change goes into `phrase` and comes back as `value`. The text
 * lives in this component's state alone and is gone once it unmounts.
 */
function Secret() {
  const [phrase, setPhrase] = useState('')
  return (
    <TextAreaInput
      placeholder="Recovery phrase"
      value={phrase}
      onChangeText={setPhrase}
      allowPaste
      clearClipboardOnPaste
      allowSecureTextEye
    />
  )
}

export default function TextAreaGallery() {
  return (
    <Layout
      componentName="TextArea"
      getFilePath={() => 'packages/components/src/gallery/stories/TextArea.tsx'}
      elements={[
        { title: 'States', element: States },
        { title: 'Secret', element: Secret },
      ]}
    />
  )
}
