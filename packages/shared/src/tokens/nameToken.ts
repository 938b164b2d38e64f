import { accountHelpers } from '@shared/accounts/accountHelpers'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { writeEvmAddress } from '@shared/networks/writeEvmAddress'
import { cleanTokenSymbol } from './cleanTokenText'
import { isNamesake, type TokenIdentity } from './knownTokens'

/** For texts where no more than a name has room: one that only goes by a well-known name has its contract with it. */
export function nameToken(token: TokenIdentity & { coinSymbol?: string }): string {
  const symbol = cleanTokenSymbol(token.symbol ?? '')
  if (!token.address || !isNamesake(token)) return symbol
  const isEvm = networkHelpers.isEvmNetwork({ networkId: token.networkId })
  const address = isEvm ? writeEvmAddress(token.address) : token.address
  return `${symbol} (${accountHelpers.shortenAddress({ address })})`
}
