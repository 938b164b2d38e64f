import { useEffect } from 'react'
import { rootNavigationRef } from '@components/index'
import { openWaitingInvitation } from '@kit/utils/openInvitation'

/** Follows an invitation that was opened before there was a wallet, once one has been added. */
export function useWaitingInvitation(): void {
  useEffect(() => {
    // The next page that opens has it tried again.
    const open = () => void openWaitingInvitation().catch(() => undefined)
    open()
    return rootNavigationRef.addListener('state', open)
  }, [])
}
