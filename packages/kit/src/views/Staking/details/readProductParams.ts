/*
 * Brings two kinds of route parameters to one form: ids pass through as they are, while the words
 * of a share link are looked up one by one.
 */
import { earnHelpers } from '@shared/earn/earnHelpers'
import { KelvraLocalError } from '@shared/errors'
import type { EarnProtocolShareParams } from '@shared/routes'
import type { EarnProductQuery } from '@shared/types/earn'
import { EarnNetworkUtils } from '../../Earn/earnUtils'

/**
 * The mere presence of a network key marks a share link, so other parameters must use networkId
 * and never carry that key.
 */
const isShareLink = <Params extends object>(
  params: Params | EarnProtocolShareParams,
): params is EarnProtocolShareParams => 'network' in params

/** A shared link names a product in words. Fails with the first that means nothing. */
export function readProductParams<Params extends EarnProductQuery>(
  params: Params | EarnProtocolShareParams,
): (Params | EarnProductQuery) & { isFromShareLink: boolean } {
  if (!isShareLink(params)) return { ...params, isFromShareLink: false }
  const networkId = EarnNetworkUtils.getNetworkIdByName(params.network)
  const symbol = earnHelpers.normalizeToEarnSymbol(params.symbol)
  const provider = earnHelpers.getEarnProviderEnumKey(params.provider)
  // The checks run in a fixed order: with both network and symbol unknown, the error names the
  // network.
  if (!networkId) throw new KelvraLocalError(`Unknown network: ${params.network}`)
  if (!symbol) throw new KelvraLocalError(`Unknown symbol: ${params.symbol}`)
  if (!provider) throw new KelvraLocalError(`Unknown provider: ${params.provider}`)
  return { networkId, symbol, provider, vault: params.vault, isFromShareLink: true }
}
