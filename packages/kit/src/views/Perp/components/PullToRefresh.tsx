import { memo, useState } from 'react'
import { RefreshControl, type RefreshControlProps } from '@components/index'
import { wait } from '@shared/helpers/timingHelpers'

const shownMs = 1200

/** Shows that it works until everything is there, and long enough to be seen. */
export const PullToRefresh = memo(function PullToRefresh({
  onRefresh,
  ...props
}: Omit<RefreshControlProps, 'refreshing' | 'onRefresh'> & { onRefresh?: () => unknown }) {
  const [refreshing, setRefreshing] = useState(false)
  const refresh = async () => {
    setRefreshing(true)
    try {
      await Promise.all([onRefresh?.(), wait(shownMs)])
    } finally {
      setRefreshing(false)
    }
  }
  return <RefreshControl {...props} refreshing={refreshing} onRefresh={refresh} />
})
