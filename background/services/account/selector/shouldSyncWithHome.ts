import { EAccountSelectorSceneName } from '@shared/enums/accountSelectorSceneName'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import { getSwapSlotsOfHome } from './getSwapSlotsOfHome'

export type SelectorSlot = { sceneName: EAccountSelectorSceneName; sceneUrl?: string; num: number }

/** Whether what is chosen in a slot is the choice of the home page, and the other way round. */
export async function shouldSyncWithHome(slot: SelectorSlot): Promise<boolean> {
  const swapSlots = await getSwapSlotsOfHome()
  const synced: SelectorSlot[] = [
    { sceneName: EAccountSelectorSceneName.home, num: 0 },
    ...swapSlots.map((num) => ({ sceneName: EAccountSelectorSceneName.swap, num })),
  ]
  return synced.some((scene1) => accountSelectorUtils.isEqualAccountSelectorScene({ scene1, scene2: slot }))
}
