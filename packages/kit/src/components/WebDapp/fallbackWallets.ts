import { WALLET_STORE_URLS } from '@shared/constants/walletStoreUrls'
import { walletLogos } from './walletLogos'

/** Well-known wallets, offered for installation where they are missing. */
export const fallbackWallets = (['phantom', 'coinbase', 'okx'] as const).map((key) => ({
  key,
  /** In the names under which it announces itself, in lower case. */
  detectKeywords: [key],
  storeUrl: WALLET_STORE_URLS[key],
  networkType: 'EVM',
  ...walletLogos[key],
}))
