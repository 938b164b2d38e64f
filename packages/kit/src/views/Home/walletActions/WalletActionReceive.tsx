/*
 * Draws the receive button, which runs the handler of useReceiveAction and is disabled without an
 * account in slot 0.
 */
import { RawActions } from '@kit/components/RawActions/RawActions'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { useReceiveAction } from './useReceiveAction'

export function WalletActionReceive() {
  const { account } = useActiveAccount({ num: 0 }).activeAccount
  const receive = useReceiveAction()
  return <RawActions.Receive onPress={receive} disabled={!account} />
}
