import { useSettingsAtom } from '@background/states/atoms'
import { useSwapToAnotherAccountAddressAtom } from '@kit/states/jotai/contexts/swap'

/** Lets somebody else receive, on that network alone; without anybody, it is the account itself again. */
export function useChooseRecipient(): (recipient?: { networkId: string; address: string }) => void {
  const [, setRecipient] = useSwapToAnotherAccountAddressAtom()
  const [, setSettings] = useSettingsAtom()
  return (recipient) => {
    setRecipient(recipient ?? {})
    // Off, it would take away the other form's recipient, too.
    if (recipient) void setSettings((settings) => ({ ...settings, swapToAnotherAccountSwitchOn: true }))
  }
}
