import { useMemo } from 'react'
import { useSettingsAtom } from '@background/states/atoms'
import {
  useSwapAccountsAtom,
  useSwapToAnotherAccountAddressAtom,
  type SwapAddressInfo,
} from '@kit/states/jotai/contexts/swap'
import { ESwapDirectionType } from '@shared/enums/swap'

const nobody: SwapAddressInfo = {}

/** Who pays, or who receives: the account itself, or whom the user chose on the received token's network. */
export function useSwapAddressInfo(direction: ESwapDirectionType): SwapAddressInfo {
  const [accounts] = useSwapAccountsAtom()
  const [recipient] = useSwapToAnotherAccountAddressAtom()
  const [{ swapToAnotherAccountSwitchOn }] = useSettingsAtom()
  const own = accounts[direction] ?? nobody
  return useMemo(() => {
    const isChosen =
      direction === ESwapDirectionType.TO &&
      swapToAnotherAccountSwitchOn &&
      recipient.address &&
      recipient.networkId === own.networkId
    return isChosen ? { ...own, address: recipient.address } : own
  }, [direction, own, recipient, swapToAnotherAccountSwitchOn])
}
