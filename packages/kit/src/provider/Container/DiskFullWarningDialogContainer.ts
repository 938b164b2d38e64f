/*
 * Turns a burst of disk-full events into a single dialog. Two refs carry what has to last from one
 * event to the next: the time of the latest event and the dialog shown last, which is closed
 * before another takes its place.
 */
import { useRef } from 'react'
import { Dialog, type DialogInstance } from '@components/index'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'

/** Everything that stores something fails at once then. */
const QUIET_MS = 1000

function showWarning(): DialogInstance {
  const { intl } = appLocale
  return Dialog.confirm({
    icon: 'Disk2Outline',
    tone: 'destructive',
    title: intl.formatMessage({ id: ETranslations.extension_disk_full }),
    description: intl.formatMessage({ id: ETranslations.extension_disk_full_desc }),
    onConfirmText: intl.formatMessage({ id: ETranslations.global_got_it }),
    confirmButtonProps: { variant: 'secondary' },
    dismissOnOverlayPress: false,
    disableDrag: true,
  })
}

/** Tells the user that there is no space left on the device. */
export function DiskFullWarningDialogContainer() {
  // Lets the first event through however early it comes: now minus -Infinity is Infinity, which is
  // not below 1000.
  const lastEventAt = useRef(-Infinity)
  const shown = useRef<DialogInstance>(undefined)
  useAppEvent(EAppEventBusNames.ShowSystemDiskFullWarning, async () => {
    const now = performance.now()
    const isRepeated = now - lastEventAt.current < QUIET_MS
    // Set for repeated events too, so each one starts the quiet time anew. Events at 5000, 5900
    // and 6800 ms give one warning, as the gaps are 900; one at 7800 warns again, as 1000 is not
    // below 1000.
    lastEventAt.current = now
    if (isRepeated) return
    if (shown.current?.isExist()) await shown.current.close()
    shown.current = showWarning()
  })
  return null
}
