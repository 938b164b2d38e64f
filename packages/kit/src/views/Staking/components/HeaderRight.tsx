import { useEffect } from 'react'
import { Button, IconButton, useMedia } from '@components/index'
import type { EarnActionRecord } from '@shared/types/earnText'
import { PendingIndicator } from './PendingIndicator'
import { readActionLabel } from './ProtocolDetails/readActionLabel'
import { useStakingPendingTxs } from '../hooks/useStakingPendingTxs'

type HeaderRightProps = {
  accountId: string
  networkId: string
  stakeTag: string
  historyAction: EarnActionRecord | undefined
  onHistory: () => void
  /** The last pending payment has ended. */
  onRefresh?: () => unknown
  /** Gets what looks for pending payments anew, for when the page has sent one. */
  onRefreshPending?: (refreshPending: () => Promise<void>) => void
}

/** What is on its way for a product, or else what was. */
export function HeaderRight(props: HeaderRightProps) {
  const { accountId, networkId, stakeTag, historyAction, onHistory, onRefresh, onRefreshPending } = props
  const pending = useStakingPendingTxs({ accountId, networkId, stakeTag, onRefresh })
  const { pendingCount, refreshPending } = pending
  const { xs } = useMedia()
  useEffect(() => onRefreshPending?.(refreshPending), [onRefreshPending, refreshPending])

  if (pendingCount > 0) return <PendingIndicator num={pendingCount} onPress={onHistory} />
  if (!historyAction || historyAction.disabled) return null
  const label = readActionLabel(historyAction)
  const look = { variant: 'tertiary', size: 'small', icon: 'ClockTimeHistoryOutline' } as const
  // The page's title needs the room.
  if (xs) return <IconButton {...look} title={label} onPress={onHistory} />
  return (
    <Button {...look} onPress={onHistory}>
      {label}
    </Button>
  )
}
