/*
 * Draws a settings row that exports the logs when pressed, and blocks itself while that runs.
 */
import { useState } from 'react'
import { exportLogs } from '@kit/utils/logs/exportLogs'
import { errorToastHelpers } from '@shared/errors/errorToastHelpers'
import type { SettingsRowProps } from '../sections/SettingsSectionConfig'
import { TabSettingsListItem } from './TabSettingsListItem'

export function ExportLogsListItem(props: SettingsRowProps) {
  const [isBusy, setIsBusy] = useState(false)
  const hand = async () => {
    setIsBusy(true)
    // A failure ends as a toast and is not thrown on, and finally frees the row either way, so it
    // can be pressed again.
    try {
      await exportLogs()
    } catch (error) {
      errorToastHelpers.toastIfError(error)
    } finally {
      setIsBusy(false)
    }
  }
  return <TabSettingsListItem {...props} isLoading={isBusy} disabled={isBusy} onPress={hand} />
}
