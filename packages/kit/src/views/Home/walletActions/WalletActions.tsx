/*
 * Lays out the actions for the active account, each of which reads slot 0 for itself. The setting
 * disabledSendAction takes away both send and swap.
 */
import { RawActions } from '@kit/components/RawActions/RawActions'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { MissingAddress } from './MissingAddress'
import { WalletActionMore } from './WalletActionMore'
import { WalletActionReceive } from './WalletActionReceive'
import { WalletActionSend } from './WalletActionSend'
import { WalletActionSwap } from './WalletActionSwap'
import { WalletActionStaking } from './WalletActionStaking'

export function WalletActions() {
  const { account, indexedAccount, vaultSettings } = useActiveAccount({ num: 0 }).activeAccount
  // With neither of the two, the row is still drawn, and send, receive and swap are disabled where
  // they appear.
  if (!account && indexedAccount) return <MissingAddress />
  return (
    <RawActions>
      {!vaultSettings?.disabledSendAction && <WalletActionSend />}
      <WalletActionReceive />
      {!vaultSettings?.disabledSendAction && <WalletActionSwap />}
      <WalletActionStaking />
      <WalletActionMore />
    </RawActions>
  )
}
