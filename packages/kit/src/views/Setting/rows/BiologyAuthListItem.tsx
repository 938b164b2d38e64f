import { UniversalContainerWithSuspense } from '@kit/components/Password/UniversalContainerWithSuspense'
import { useBiometricAuthInfo } from '@kit/components/Password/useBiometricAuthInfo'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

/** Named as the phone names its own way to know its user. */
export const BiologyAuthListItem = (props: SettingsRowProps) => (
  <TabSettingsListItem {...props} {...useBiometricAuthInfo()}>
    <UniversalContainerWithSuspense />
  </TabSettingsListItem>
)
