import type { ReactNode } from 'react'
import { Button } from '@components/index'
import type { EarnActionRecord } from '@shared/types/earnText'
import { readActionLabel } from './readActionLabel'

type TriggerState = { onPress: () => unknown; loading: boolean; disabled: boolean }

/** Draws a button in place of the usual one. */
export type ActionTrigger = (state: TriggerState) => ReactNode

type ActionButtonProps = Omit<TriggerState, 'disabled'> & {
  actionIcon: EarnActionRecord
  trigger: ActionTrigger | undefined
}

/** Does something about a row, once at a time. */
export function ActionButton({ actionIcon, onPress, loading, trigger }: ActionButtonProps) {
  const disabled = actionIcon.disabled ?? false
  if (trigger) return trigger({ onPress, loading, disabled })
  return (
    <Button variant="primary" size="small" loading={loading} disabled={disabled} onPress={onPress}>
      {readActionLabel(actionIcon)}
    </Button>
  )
}
