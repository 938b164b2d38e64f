/*
 * Makes the token records of a network's earning side: its coin first, then the tokens of the
 * exchange, then one receipt for each reserve.
 */
import type { TokenRecord } from '@shared/types/serverToken'
import { coinPictures } from '../../../pictures'
import { nativeTokenOf } from '../../nativeTokenOf'
import type { EvmNetwork } from '../createEvmNetwork'
import { exchangeTokens, findTokenPicture } from '../exchange/tokens'
import { reserves } from './reserves'

/** What one deposits, is given as a receipt or earns. */
export const listEarnTokens = (network: EvmNetwork): TokenRecord[] => {
  // Serves tokens with a contract only; the coin is spread from nativeTokenOf instead.
  const describe = (token: Pick<TokenRecord, 'address' | 'name' | 'symbol' | 'decimals' | 'logoURI'>) => ({
    ...token,
    networkId: network.id,
    isNative: false,
    riskLevel: 0,
    type: 'ERC20',
  })
  // A receipt takes decimals and picture from the token that was lent, not from its own address.
  return [
    { ...nativeTokenOf(network), logoURI: coinPictures[network.symbol] ?? '' },
    ...exchangeTokens.map(describe),
    ...reserves.map(({ receipt, token, name, symbol, decimals }) =>
      describe({
        address: receipt,
        name: `Lent ${name}`,
        symbol: `l${symbol}`,
        decimals,
        logoURI: findTokenPicture(token),
      }),
    ),
  ]
}
