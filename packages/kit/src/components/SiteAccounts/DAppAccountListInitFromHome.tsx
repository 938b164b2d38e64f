import { useEffect, useEffectEvent } from 'react'
import {
  useAccountSelectorActions,
  useAccountSelectorAvailableNetworks,
  useAccountSelectorSyncLoadingAtom,
  type SelectedAccount,
} from '@kit/states/jotai/contexts/accountSelector'
import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { wait } from '@shared/helpers/timingHelpers'

/** Until the scene has read what was chosen before. */
const startDelayMs = 800
/** Until the account of the new choice is known. */
const settleDelayMs = 300

/** Renders nothing. Marks the slot as loading until it shows what it starts with. */
export function DAppAccountListInitFromHome({
  num,
  shouldSyncFromHome,
  startWith,
}: {
  num: number
  shouldSyncFromHome: boolean
  startWith?: SelectedAccount
}) {
  const actions = useAccountSelectorActions()
  const availableNetworks = useAccountSelectorAvailableNetworks({ num })
  const [, setSyncLoading] = useAccountSelectorSyncLoadingAtom()
  const fillSlot = useEffectEvent(async () => {
    if (startWith) {
      const { walletId, indexedAccountId, othersWalletAccountId, networkId, deriveType } = startWith
      const choice = {
        walletId,
        indexedAccountId: indexedAccountId || undefined,
        othersWalletAccountId: othersWalletAccountId || undefined,
        networkId,
        deriveType,
      }
      await actions.current.updateSelectedAccount({ num, builder: () => choice })
    } else if (shouldSyncFromHome) {
      const from = { sceneName: EAccountSelectorSceneName.home, sceneNum: 0 }
      await actions.current.syncFromScene({ from, num, withNetworkSync: true, availableNetworks })
    } else return
    await wait(settleDelayMs)
  })
  useEffect(() => {
    let isOver = false
    const setLoading = (isLoading: boolean) => setSyncLoading((slots) => ({ ...slots, [num]: { isLoading } }))
    const start = async () => {
      await wait(startDelayMs)
      if (!isOver) await fillSlot()
    }
    const end = () => {
      if (!isOver) setLoading(false)
      isOver = true
    }
    setLoading(true)
    // After a failure the slot keeps the account that it had.
    start().then(end, end)
    return end
  }, [num, shouldSyncFromHome, setSyncLoading])
  return null
}
