import { HomeAccountSelectorProviderMirror } from '@kit/states/jotai/contexts/accountSelector'
import { WalletAddress } from '../walletAddress/WalletAddress'

/** The addresses of one account on all networks. */
export default function WalletAddressPage() {
  return (
    <HomeAccountSelectorProviderMirror>
      <WalletAddress />
    </HomeAccountSelectorProviderMirror>
  )
}
