import {
  useAccountSelectorSyncLoadingAtom,
  useActiveAccount,
  useSelectedAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { useDebounce } from '@kit/hooks/useDebounce'
import { checkIsSettled } from './slotAccount'

/** The user needs a moment to see that something else stands there now. */
const seenAfterMs = 200

/** False while the slot loads and shortly after each change: who confirms then may mean another account. */
export function useIsSlotSettled({ num }: { num: number }): boolean {
  const { activeAccount } = useActiveAccount({ num })
  const { selectedAccount } = useSelectedAccount({ num })
  const [syncLoading] = useAccountSelectorSyncLoadingAtom()
  const isLoaded = syncLoading[num]?.isLoading === false && checkIsSettled({ activeAccount, selectedAccount })
  const shown = isLoaded ? [activeAccount.account?.address, activeAccount.network?.id].join() : undefined
  const seen = useDebounce(shown, seenAfterMs)
  return shown !== undefined && shown === seen
}
