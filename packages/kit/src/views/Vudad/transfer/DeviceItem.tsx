/*
 * Draws a device as a row with its icon, platform, name, version and the start of its id. The
 * transfer atom supplies this device’s own user id, and the row that matches it gets the badge for
 * the current device.
 */
import { useIntl } from 'react-intl'
import { useVudadTransferAtom } from '@background/states/atoms'
import { Badge, Icon, SizableText, Stack, XStack, YStack } from '@components/index'
import type { TransferRoomUser } from '@shared/endpoints/transferRooms'
import { ETranslations } from '@shared/locale/ETranslations'
import { getAppDeviceIcon } from '../account/getAppDeviceIcon'

/** One of the two devices, by what the user tells them apart. */
export function DeviceItem({ userInfo }: { userInfo?: TransferRoomUser }) {
  const { formatMessage } = useIntl()
  const [{ myUserId }] = useVudadTransferAtom()
  // Without userInfo the fields fall back to undefined and the id to a string, so that slice below
  // can’t fail. Just the first six characters of an id are shown: ab12cd--345678 appears as
  // (ab12cd).
  const { id = '', appPlatform, appPlatformName, appDeviceName, appVersion } = userInfo ?? {}
  return (
    <XStack
      alignItems="center"
      gap="$3"
      p="$3.5"
      borderRadius="$3"
      bg="$bgSubdued"
      $xs={{ flexWrap: 'wrap', justifyContent: 'flex-end' }}
    >
      {appPlatform && (
        <Stack p="$2.5" borderRadius="$2" bg="$bgStrong">
          <Icon name={getAppDeviceIcon({ platform: appPlatform })} />
        </Stack>
      )}
      <YStack flex={1} $xs={{ flexBasis: 'calc(100% - 56px)' }}>
        <SizableText size="$bodyLgMedium" overflowWrap="anywhere">
          {appPlatformName}
        </SizableText>
        <SizableText size="$bodyMd" color="$textSubdued" overflowWrap="anywhere">
          {`${appDeviceName ?? ''} ${appVersion ?? ''} (${id.slice(0, 6)})`}
        </SizableText>
      </YStack>
      {id !== '' && id === myUserId && (
        <Badge badgeSize="lg">{formatMessage({ id: ETranslations.global_current })}</Badge>
      )}
    </XStack>
  )
}
