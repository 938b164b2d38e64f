import { useEffect } from 'react'
import { backgroundApiProxy } from '@background/api/backgroundApiProxy'

/** Without it, cloud backup isn't offered. */
export function useCloudBackupStatus(): void {
  useEffect(() => {
    backgroundApiProxy.serviceCloudBackupV2.initCloudBackupStatusAtom().catch(() => undefined)
  }, [])
}
