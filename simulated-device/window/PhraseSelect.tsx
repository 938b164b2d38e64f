import { Select, SizableText, YStack } from '@components/index'
import { createDeviceId } from '../firmware/DeviceState'
import { phraseNames } from '../firmware/publishedPhrases'
import type { DeviceView } from './createDeviceHolder'

/** Another phrase, as if the owner had reset the device. */
export const PhraseSelect = ({ view: { device, state } }: { view: DeviceView }) => (
  <YStack gap="$1.5">
    <SizableText size="$bodyMdMedium">Recovery phrase</SizableText>
    <Select
      title="Recovery phrase"
      value={state.phrase}
      placeholder="None"
      items={phraseNames.map((name) => ({ label: name, value: name }))}
      // To the app, it is another device then.
      onChange={(phrase) => device.restart({ phrase, deviceId: createDeviceId() })}
    />
  </YStack>
)
