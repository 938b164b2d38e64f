/**
 * Builds the web address of an item's page on a block explorer. The explorer's host picks a row of
 * folders, and whatever that row leaves out comes from the usual ones, so a new explorer needs an
 * entry only where it differs.
 */
export type ExplorerPage = 'address' | 'transaction' | 'token'
type Folders = Record<ExplorerPage, string | ((param: string) => string)>

/** Of most explorers, those of the user's own networks among them. */
const usual: Folders = { address: 'address', transaction: 'tx', token: 'token' }
const polkadot: Folders = { address: 'account', transaction: 'extrinsic', token: 'assets' }

/** By host. Under another path, these show an error or their front page. */
const explorers: Record<string, Partial<Folders> | undefined> = {
  'allo.info': { address: 'account', token: 'asset' },
  'assethub-kusama.subscan.io': polkadot,
  'assethub-polkadot.subscan.io': polkadot,
  'blockchair.com': { transaction: 'transaction' },
  'cardanoscan.io': { transaction: 'transaction' },
  'confluxscan.io': { transaction: 'transaction' },
  'explorer.alephium.org': { address: 'addresses', transaction: 'transactions', token: 'tokens' },
  'explorer.aptoslabs.com': {
    address: 'account',
    transaction: 'txn',
    // On Aptos, a coin is named by a type path with "::" in it, as in 0x1::aptos_coin::AptosCoin,
    // and a fungible asset by a plain address.
    token: (token) => (token.includes('::') ? 'coin' : 'fungible_asset'),
  },
  'explorer.kaspa.org': { address: 'addresses', transaction: 'txs' },
  'explorer.nervos.org': { transaction: 'transaction', token: 'sudt' },
  'filfox.info': { transaction: 'message' },
  'hydration.subscan.io': polkadot,
  'joystream.subscan.io': polkadot,
  'nearblocks.io': { transaction: 'txns' },
  'neotube.io': { transaction: 'transaction', token: 'tokens/nep17' },
  'polkadot.subscan.io': polkadot,
  'solscan.io': { address: 'account' },
  'suiscan.xyz': { address: 'account', token: 'coin' },
  'tonviewer.com': { address: '', transaction: 'transaction', token: '' },
  'tronscan.org': { address: '#/address', transaction: '#/transaction', token: '#/token20' },
  'xrpscan.com': { address: 'account' },
}

/** The address of one item's page. */
export function writeExplorerUrl({
  explorerURL,
  type,
  param,
}: {
  explorerURL: string
  type: ExplorerPage
  param: string
}): string {
  // The hostname has no port, and an address that can't be parsed matches no row, so both cases
  // can still use the usual folders.
  const host = URL.canParse(explorerURL) ? new URL(explorerURL).hostname : ''
  const found = explorers[host]?.[type] ?? usual[type]
  const folder = typeof found === 'string' ? found : found(param)
  // Trailing slashes go first, so the join doesn't double them, and an empty folder drops out. The
  // parameter is encoded, which keeps a slash in it from starting a new path segment.
  return [explorerURL.replace(/\/+$/, ''), folder, encodeURIComponent(param)].filter(Boolean).join('/')
}
