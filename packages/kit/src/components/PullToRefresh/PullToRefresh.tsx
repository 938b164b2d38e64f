import { memo, useState } from 'react'
import { RefreshControl, type RefreshControlProps } from '@components/index'
import { wait } from '@shared/helpers/timingHelpers'

const shownMs = 1200

/** Says that it was heard, and leaves the rest to the lists. */
export const PullToRefresh = memo(function PullToRefresh({
  onRefresh,
  ...props
}: Omit<RefreshControlProps, 'refreshing'>) {
  const [refreshing, setRefreshing] = useState(false)
  return (
    <RefreshControl
      {...props}
      refreshing={refreshing}
      onRefresh={async () => {
        onRefresh?.()
        setRefreshing(true)
        await wait(shownMs)
        setRefreshing(false)
      }}
    />
  )
})
