import { EWatchlistFrom } from '@shared/logger/scopes/dexEnums'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { MarketStar } from '../../components/MarketStar'
import type { MarketListToken } from './MarketListToken'
import { WatchedTokenMenu } from './WatchedTokenMenu'

/** What can be done with the rows of a list: follow them, arrange them, or only take them out. */
export type RowActionKind = 'follow' | 'arrange' | 'unfollow'

type RowActionProps = { kind?: RowActionKind; token: MarketListToken }

export function RowAction({ kind = 'follow', token }: RowActionProps) {
  if (kind !== 'follow') return <WatchedTokenMenu token={token} canMove={kind === 'arrange'} />
  const { networkId: chainId, address: contractAddress, isNative, symbol } = token
  return (
    <MarketStar
      token={{ chainId, contractAddress, isNative }}
      symbol={cleanTokenSymbol(symbol)}
      from={EWatchlistFrom.Homepage}
    />
  )
}
