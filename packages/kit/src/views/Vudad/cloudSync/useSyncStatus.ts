/*
 * Boils the persisted sync settings and the live status down to one text with flags. The cases are
 * tried in order: a running sync hides an earlier error, and an error hides the time of the last
 * sync.
 */
import { useIntl } from 'react-intl'
import { useVudadCloudSyncPersistAtom, useVudadCloudSyncStatusAtom } from '@background/states/atoms'
import { useIsLate } from '@kit/hooks/useIsLate'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'

/** Each small change syncs for a moment, which nobody needs to see. */
const unseenMs = 400

/** When this device last synced, or why it can't. */
export function useSyncStatus(): { text: string; isSyncing: boolean; isFailure?: boolean } {
  const { formatMessage } = useIntl()
  const [{ isCloudSyncEnabled, lastSyncTime }] = useVudadCloudSyncPersistAtom()
  const [{ isSyncing: isBusy, error }] = useVudadCloudSyncStatusAtom()
  const isSyncing = useIsLate(isBusy, unseenMs)
  if (isSyncing) return { text: formatMessage({ id: ETranslations.vudad_syncing }), isSyncing }
  if (isCloudSyncEnabled && error) return { text: error, isSyncing, isFailure: true }
  // Falsy when sync is off or has no time yet, and the text is then empty.
  const time = isCloudSyncEnabled && lastSyncTime && formatDate(lastSyncTime, { hideSeconds: true })
  return {
    text: time ? formatMessage({ id: ETranslations.vudad_last_synced }, { time }) : '',
    isSyncing,
  }
}
