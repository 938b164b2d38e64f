/*
 * Defines the form's values and turns the route's params into the first ones.
 */
import type { AddCustomNetworkParams } from '@shared/routes'

/** As the form holds them. */
export type CustomNetworkValues = Record<
  'networkName' | 'rpcUrl' | 'chainId' | 'symbol' | 'blockExplorerUrl',
  string
>

export const getFirstValues = (params: AddCustomNetworkParams): CustomNetworkValues => {
  const blank = { networkName: '', rpcUrl: '', chainId: '', symbol: '', blockExplorerUrl: '' }
  if (params.state === 'add') return blank
  // The explorer's address may be left out of the params, but the form holds strings only, so it
  // becomes an empty one.
  const { networkName, rpcUrl, chainId, symbol, blockExplorerUrl = '' } = params
  return { networkName, rpcUrl, chainId, symbol, blockExplorerUrl }
}
