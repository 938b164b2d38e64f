/*
 * Provides the action that fetches the migration logs from the background and copies them, with
 * failures shown as a toast.
 */
import { useMemo } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { useClipboard } from '@components/index'
import { tryWithToast } from '@kit/utils/tryWithToast'

export function useV4MigrationActions() {
  const { copyText } = useClipboard()
  // The object stays the same until `copyText` changes.
  return useMemo(
    () => ({
      copyV4MigrationLogs: () =>
        tryWithToast(async () => copyText(await backgroundApiProxy.serviceV4Migration.getMigrationLogs())),
    }),
    [copyText],
  )
}
