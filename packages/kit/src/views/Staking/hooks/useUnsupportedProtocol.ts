import { useEffect } from 'react'
import type { AppNavigation } from '@kit/hooks/useAppNavigation'
import type { ProtocolDetailsV2Data } from '@shared/types/earnDetails'
import { showUnsupportedDialog } from '../components/ProtocolDetails/showUnsupportedDialog'

/** Leaves the page of a product that can't be used with this app, and says why. */
export function useUnsupportedProtocol({
  detailInfo,
  appNavigation,
  setKeepSkeletonVisible,
}: {
  detailInfo: Pick<ProtocolDetailsV2Data, 'statement'> | undefined
  appNavigation: Pick<AppNavigation, 'pop'>
  /** The page goes on looking as if it was loading. */
  setKeepSkeletonVisible: (isVisible: boolean) => void
}): void {
  useEffect(() => {
    const statement = detailInfo?.statement
    if (!statement) return undefined
    setKeepSkeletonVisible(true)
    const timer = setTimeout(() => {
      setKeepSkeletonVisible(false)
      appNavigation.pop()
      showUnsupportedDialog(statement)
    }, 500)
    return () => {
      clearTimeout(timer)
      setKeepSkeletonVisible(false)
    }
  }, [detailInfo, appNavigation, setKeepSkeletonVisible])
}
