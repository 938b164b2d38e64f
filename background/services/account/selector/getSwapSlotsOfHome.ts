import { settingsAtom } from '@background/states/atoms'

/** The swap page's slots that have the account of the home page. Slot 1 receives. */
export async function getSwapSlotsOfHome(): Promise<number[]> {
  const { swapToAnotherAccountSwitchOn } = await settingsAtom.get()
  return swapToAnotherAccountSwitchOn ? [0] : [0, 1]
}
