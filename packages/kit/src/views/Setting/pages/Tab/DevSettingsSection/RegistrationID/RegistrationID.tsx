/*
 * Shows the push token as a row's title. A press copies the title and starts nothing else, unlike
 * DeviceToken.
 */
import { SectionPressItem } from '../SectionPressItem'
import { notSupported, usePushToken } from '../usePushToken'

export function RegistrationID() {
  const { token, isSupported } = usePushToken()
  return (
    <SectionPressItem
      icon="CodeOutline"
      copyable
      title={token || 'RegistrationID is empty'}
      subtitle={`RegistrationID${isSupported ? '' : notSupported}`}
    />
  )
}
