/*
 * Tells the user why Bluetooth can't be used and, where something can be done about it, offers a
 * button for that. The state picks an entry from obstacles, which holds the title and the action.
 */
import { useIntl } from 'react-intl'
import { Button, Icon, SizableText, YStack } from '@components/index'
import {
  checkBLEPermissions,
  openBLEPermissionsSettings,
  openBLESettings,
} from '@kit/components/Hardware/blePermissions'
import type { BluetoothState } from '@platform/ports/bluetooth'
import { ETranslations } from '@shared/locale/ETranslations'

/**
 * Without remove there is no button, as for a device that has no Bluetooth at all.
 */
type Obstacle = { title: ETranslations; remove?: () => Promise<unknown> }

/** Phones ask once only. */
const allow = async () => (await checkBLEPermissions()) || openBLEPermissionsSettings()

/**
 * The type asks for an entry for every state but 'on', so a new state won't compile until it has
 * one. For unauthorized, the permission is requested first, and the settings open only if that
 * gives no consent.
 */
const obstacles: Record<Exclude<BluetoothState, 'on'>, Obstacle> = {
  unsupported: { title: ETranslations.onboarding_bluetooth_unsupported },
  unauthorized: { title: ETranslations.hardware_bluetooth_requires_permission_error, remove: allow },
  off: { title: ETranslations.onboarding_enable_bluetooth, remove: openBLESettings },
}

/** Why nothing can be found, and the way on. */
export function BluetoothNotice({ state }: { state: keyof typeof obstacles }) {
  const { formatMessage } = useIntl()
  const { title, remove } = obstacles[state]
  return (
    <YStack role="alert" alignItems="center" gap="$3" p="$5" borderRadius="$4" bg="$bgCaution">
      <Icon name="BluetoothOutline" size="$8" color="$iconCaution" />
      <SizableText size="$headingMd" color="$textCautionStrong" textAlign="center" textWrap="balance">
        {formatMessage({ id: title })}
      </SizableText>
      {remove && (
        <Button variant="primary" onPress={remove}>
          {formatMessage({ id: ETranslations.global_go_to_settings })}
        </Button>
      )}
    </YStack>
  )
}
