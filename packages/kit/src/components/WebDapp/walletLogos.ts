import { findWalletPicture } from '@kit/pictures/findPicture'

/** Wallets that the app names by itself. */
export const walletLogos = {
  walletconnect: { name: 'WalletConnect', logo: findWalletPicture('walletconnect') },
  phantom: { name: 'Phantom', logo: findWalletPicture('phantom') },
  coinbase: { name: 'Coinbase Wallet', logo: findWalletPicture('coinbase') },
  okx: { name: 'OKX Wallet', logo: findWalletPicture('okx') },
}
