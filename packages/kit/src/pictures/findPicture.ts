import { networkHelpers } from '@shared/networks/networkHelpers'
import { findKnownToken, type TokenIdentity } from '@shared/tokens/knownTokens'

// Each is a file of its own, which loads when it is first shown.
const coins = import.meta.glob<string>('./coins/*.svg', {
  eager: true,
  import: 'default',
  query: '?no-inline',
})
const networks = import.meta.glob<string>('./networks/*.svg', {
  eager: true,
  import: 'default',
  query: '?no-inline',
})
const wallets = import.meta.glob<string>('./wallets/*.svg', {
  eager: true,
  import: 'default',
  query: '?no-inline',
})

export const findWalletPicture = (name: string): string | undefined => wallets[`./wallets/${name}.svg`]

export const findCoinPicture = (symbol: string | undefined): string | undefined =>
  coins[`./coins/${symbol}.svg`]

/** The picture of a network that ships with the app. Most have that of their coin. */
export const findNetworkPicture = (networkId: string | undefined): string | undefined =>
  networks[`./networks/${networkId}.svg`] ??
  findCoinPicture(networkHelpers.getLocalNetworkInfo(networkId)?.symbol)

/** Goes by what the token is, never by what it calls itself. The coins of test networks look like their networks. */
export function findTokenPicture(token: TokenIdentity): string | undefined {
  const known = findKnownToken(token)
  const network = known?.isCoin ? networkHelpers.getLocalNetworkInfo(token.networkId) : undefined
  const picture = network?.isTestnet ? undefined : findCoinPicture(known?.symbol)
  return picture ?? (network && findNetworkPicture(network.id))
}
