/*
 * Shows the push token as a row's title. A press copies that title and then, where push is
 * supported, registers with the platform again.
 */
import { platform } from '@platform/index'
import { SectionPressItem } from '../SectionPressItem'
import { notSupported, usePushToken } from '../usePushToken'

export function DeviceToken() {
  const { token, isSupported } = usePushToken()
  return (
    <SectionPressItem
      icon="CodeOutline"
      copyable
      title={token || 'DeviceToken is empty'}
      subtitle={`iOS DeviceToken${isSupported ? '' : notSupported}`}
      onPress={isSupported ? () => platform.push.register() : undefined}
    />
  )
}
