import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { useAccountSelectorActions } from '../actions'

/** The address type that the user prefers on a network holds in all scenes that follow it. */
export function useAutoSelectDeriveType({ num }: { num: number }): void {
  const actions = useAccountSelectorActions()
  useAppEvent(EAppEventBusNames.NetworkDeriveTypeChanged, () =>
    actions.current.followPreferredDeriveType({ num }),
  )
}
