import type { SizableTextProps } from '@components/index'
import type { TokenIdentity } from '@shared/tokens/knownTokens'
import { Address } from '../Address/Address'
import { useIsNamesake } from './useIsNamesake'

type NamesakeContractProps = Omit<SizableTextProps, 'children'> & { token: TokenIdentity; isShort?: boolean }

/** Tells a token from the well-known one whose name it goes by. Draws nothing for any other. */
export function NamesakeContract({ token, isShort = true, ...props }: NamesakeContractProps) {
  if (!useIsNamesake(token) || !token.address) return null
  return <Address address={token.address} networkId={token.networkId} isShort={isShort} {...props} />
}
