import { newWalletConnection } from './newWalletConnection'
import { WalletItem } from './WalletItem'
import { walletLogos } from './walletLogos'

/** Any wallet, on this or another device. */
export const WalletConnectItem = ({ impl }: { impl?: string }) => (
  <WalletItem {...walletLogos.walletconnect} connectionInfo={newWalletConnection(impl)} />
)
