import { useNetwork } from '@kit/hooks/useNetwork'
import { isNamesake, type TokenIdentity } from '@shared/tokens/knownTokens'

/** Whether the token only goes by the name of a well-known one, or of its network's coin. */
export function useIsNamesake(token: TokenIdentity): boolean {
  const coinSymbol = useNetwork({ networkId: token.address ? token.networkId : undefined })?.symbol
  return isNamesake({ ...token, coinSymbol })
}
