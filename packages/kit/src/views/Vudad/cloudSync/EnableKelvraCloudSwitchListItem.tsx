/*
 * Shows the switch for cloud sync on this device, with the sync status or its error as the
 * subtitle. The switch takes its value from the persisted atom and not from the press, so a
 * turn-on that is cancelled in the auto-lock dialog leaves it off.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useVudadCloudSyncPersistAtom } from '@background/states/atoms'
import { Switch } from '@components/index'
import { ListItem } from '@kit/components/ListItem/ListItem'
import { tryWithToast } from '@kit/utils/tryWithToast'
import { ETranslations } from '@shared/locale/ETranslations'
import { turnOnCloudSync } from './turnOnCloudSync'
import { useSyncStatus } from './useSyncStatus'

const { serviceVudadCloudSync } = backgroundApiProxy

export function EnableKelvraCloudSwitchListItem() {
  const { formatMessage } = useIntl()
  const [{ isCloudSyncEnabled }] = useVudadCloudSyncPersistAtom()
  const { text, isFailure } = useSyncStatus()
  const [isChanging, setIsChanging] = useState(false)
  const title = formatMessage({ id: ETranslations.vudad_sync_this_device })
  return (
    <ListItem
      icon="PhoneOutline"
      title={title}
      subtitle={text}
      subtitleProps={{ 'aria-live': 'polite', ...(isFailure && { color: '$textCritical' }) }}
    >
      <Switch
        size="small"
        aria-label={title}
        value={isCloudSyncEnabled}
        disabled={isChanging}
        onChange={async (isOn) => {
          setIsChanging(true)
          // Turning on goes through turnOnCloudSync, which may first wait for the user to choose
          // another auto-lock time. Turning off has no such condition and goes straight to the
          // service.
          await tryWithToast(() =>
            isOn ? turnOnCloudSync() : serviceVudadCloudSync.setCloudSyncEnabled(false),
          )
          setIsChanging(false)
        }}
      />
    </ListItem>
  )
}
