import { RawActions } from '@kit/components/RawActions/RawActions'
import { useActiveAccount } from '@kit/states/jotai/contexts/accountSelector'
import { WalletActionMore } from './WalletActionMore'
import { WalletActionReceive } from './WalletActionReceive'
import { WalletActionSend } from './WalletActionSend'

export function WalletActions() {
  const { vaultSettings } = useActiveAccount({ num: 0 }).activeAccount
  return (
    <RawActions>
      {!vaultSettings?.disabledSendAction && <WalletActionSend />}
      <WalletActionReceive />
      <WalletActionMore />
    </RawActions>
  )
}
