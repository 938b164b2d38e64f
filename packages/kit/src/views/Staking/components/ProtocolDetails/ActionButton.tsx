import type { ReactNode } from 'react'
import { Button } from '@components/index'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import type { EarnActionRecord } from '@shared/types/earnText'
import type { EarnProtocolInfo } from './earnActionContext'
import { readActionLabel } from './readActionLabel'

type TriggerState = { onPress: () => unknown; loading: boolean; disabled: boolean }

/** Draws a button in place of the usual one. */
export type ActionTrigger = (state: TriggerState) => ReactNode

type ActionButtonProps = Omit<TriggerState, 'disabled'> & {
  actionIcon: EarnActionRecord
  protocolInfo: EarnProtocolInfo | undefined
  trigger: ActionTrigger | undefined
}

/** Does something about a row, once at a time. */
export function ActionButton({ actionIcon, protocolInfo, onPress, loading, trigger }: ActionButtonProps) {
  const accountId = protocolInfo?.earnAccount?.accountId ?? ''
  // Nothing can be signed for an address that is only watched.
  const disabled = actionIcon.disabled || accountHelpers.isWatchingAccount({ accountId })
  if (trigger) return trigger({ onPress, loading, disabled })
  return (
    <Button variant="primary" size="small" loading={loading} disabled={disabled} onPress={onPress}>
      {readActionLabel(actionIcon)}
    </Button>
  )
}
