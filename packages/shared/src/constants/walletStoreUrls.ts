/** The makers' own download pages, which lead to their extensions: a store's ids are easily mistaken for a fake's. */
export const WALLET_STORE_URLS = {
  okx: 'https://www.okx.com/download',
  coinbase: 'https://www.coinbase.com/wallet/downloads',
  phantom: 'https://phantom.com/download',
}
