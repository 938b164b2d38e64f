import { memo } from 'react'
import { Button } from '@components/index'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'

/** Shows that a page's own changes draw no part again that doesn't need them. */
export const TestRefreshCmp = memo(function TestRefreshCmp() {
  const { accountName } = useActiveAccount({ num: 0 }).activeAccount
  return <Button>TestRefresh: {accountName}</Button>
})
