import { useState } from 'react'
import { RefreshControl } from '../page/RefreshControl'

/** For a list to be pulled down: seems to load for two seconds. */
export function useDemoRefresh() {
  const [isRefreshing, setIsRefreshing] = useState(false)
  const refresh = () => {
    setIsRefreshing(true)
    setTimeout(() => setIsRefreshing(false), 2000)
  }
  return <RefreshControl refreshing={isRefreshing} onRefresh={refresh} />
}
