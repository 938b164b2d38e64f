/*
 * Asks for the next account when a resolved slot turns out to have none, when a wallet changes
 * while the slot is empty, and after an account is removed. The choosing itself is left to the
 * autoSelectNextAccount action.
 */
import { useEffect } from 'react'
import { useAppEvent } from '@kit/hooks/useAppEvent'
import { EAccountSelectorAutoSelectTriggerBy } from '@shared/enums/accountSelectorAutoSelectTriggerBy'
import { EAppEventBusNames } from '@shared/eventBus/EAppEventBusNames'
import { wait } from '@shared/helpers/timingHelpers'
import { useAccountSelectorActions } from '../actions'
import { useAccountSelectorSceneInfo, useAccountSelectorStorageReadyAtom, useActiveAccount } from '../atoms'

/** Whoever made the new wallet selects it by then. */
const NEW_WALLET_DELAY_MS = 600

/** Never leaves the slot without an account while there is one. */
export function useAutoSelectAccount({ num }: { num: number }): void {
  const actions = useAccountSelectorActions()
  const { sceneName, sceneUrl } = useAccountSelectorSceneInfo()
  const [isStorageReady] = useAccountSelectorStorageReadyAtom()
  const { activeAccount } = useActiveAccount({ num })
  // A wallet alone isn't enough: it needs an indexed account or, failing that, a stored one.
  const hasAccount = Boolean(
    activeAccount.wallet && (activeAccount.indexedAccount ?? activeAccount.dbAccount),
  )
  // Until both hold, a missing account may only mean that the choice isn't loaded or resolved yet,
  // and selecting then could replace a good choice.
  const isReady = isStorageReady && activeAccount.ready

  useEffect(() => {
    if (isReady && !hasAccount) void actions.current.autoSelectNextAccount({ num, sceneName, sceneUrl })
  }, [actions, isReady, hasAccount, num, sceneName, sceneUrl])

  useAppEvent(EAppEventBusNames.WalletUpdate, async () => {
    if (hasAccount) return
    await wait(NEW_WALLET_DELAY_MS)
    await actions.current.autoSelectNextAccount({ num, sceneName, sceneUrl })
  })
  // Runs even while hasAccount is true, since the active account may still be the one just
  // removed. The trigger tells the action why it was called.
  useAppEvent(EAppEventBusNames.AccountRemove, () =>
    actions.current.autoSelectNextAccount({
      num,
      sceneName,
      sceneUrl,
      triggerBy: EAccountSelectorAutoSelectTriggerBy.removeAccount,
    }),
  )
}
