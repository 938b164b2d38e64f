/*
 * Renders one device as a list item with a logout button. What the button does is up to the
 * caller, and isOwn changes only the subtitle and its colour.
 */
import { useIntl } from 'react-intl'
import { Button } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import type { VudadDevice } from '@shared/types/member'
import { getAppDeviceIcon } from './getAppDeviceIcon'

type DeviceRowProps = { device: VudadDevice; isOwn: boolean; onLogOut: () => unknown }

export function DeviceRow({ device, isOwn, onLogOut }: DeviceRowProps) {
  const { formatMessage } = useIntl()
  // Used only for other devices: the own row says that it is this device instead of giving a login
  // time. An empty device name falls back to the platform name in the title.
  const time = formatDate(device.lastLoginTime, { hideSeconds: true })
  return (
    <ListItem
      icon={getAppDeviceIcon(device)}
      title={device.deviceName || device.platformName}
      subtitle={
        isOwn
          ? formatMessage({ id: ETranslations.vudad_this_device })
          : formatMessage({ id: ETranslations.vudad_last_login }, { time })
      }
      subtitleProps={isOwn ? { color: '$textSuccess' } : undefined}
    >
      <Button size="small" onPress={onLogOut}>
        {formatMessage({ id: ETranslations.vudad_log_out })}
      </Button>
    </ListItem>
  )
}
