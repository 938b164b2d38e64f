/*
 * Picks what a row's icon is told about its network. A plain token passes its own, with a badge
 * only in a list of all networks. A token of several networks first has its held members compared
 * with all the networks it can be on, and gets a badge only if one network comes out.
 */
import { memo } from 'react'
import { findTokenPicture } from '@kit/pictures/findPicture'
import { useAggregateTokensListMapAtom, useAllTokenListMapAtom } from '@kit/states/jotai/contexts/tokenList'
import { AGGREGATE_TOKEN_MOCK_NETWORK_ID } from '@shared/constants/aggregateToken'
import { checkIsOnlyOneTokenHasBalance } from '@shared/tokens/aggregateTokens'
import { Token } from '../Token/Token'
import { useTokenListViewContext } from './TokenListViewContext'

type TokenIconViewProps = {
  $key?: string
  icon?: string
  /** Names a token without a picture. */
  symbol?: string
  /** Its contract. */
  address?: string
  isNative?: boolean
  networkId?: string
  isAllNetworks?: boolean
  showNetworkIcon?: boolean
  isAggregateToken?: boolean
}

/** A token of several networks shows the one on which all of it lies, if there is one. */
function AggregateTokenIcon({ $key = '', icon, symbol }: TokenIconViewProps) {
  const [heldMap] = useAggregateTokensListMapAtom()
  const [tokenMap] = useAllTokenListMapAtom()
  const { allAggregateTokenMap } = useTokenListViewContext()
  // Either map may lack the key, and an empty list then stands in.
  const held = heldMap[$key]?.tokens ?? []
  const all = allAggregateTokenMap[$key]?.tokens ?? []
  const { tokenHasBalance } = checkIsOnlyOneTokenHasBalance({
    aggregateTokenList: held,
    allAggregateTokenList: all,
    tokenMap,
  })
  // A single held member is taken without looking at its amount, as long as no list of all is
  // known. Otherwise the helper decides; if it finds none, the network stays undefined and no
  // badge is drawn.
  const only = held.length === 1 && all.length === 0 ? held[0] : tokenHasBalance
  // Looked up here, under the id shared by tokens of several networks, because Token is given the
  // badge's network instead.
  const picture = icon || findTokenPicture({ networkId: AGGREGATE_TOKEN_MOCK_NETWORK_ID, symbol })
  return (
    <Token size="lg" tokenImageUri={picture} symbol={symbol} networkId={only?.networkId} showNetworkIcon />
  )
}

export const TokenIconView = memo((props: TokenIconViewProps) => {
  const { icon, symbol, address, isNative, networkId, isAllNetworks, showNetworkIcon } = props
  const hasBadge = isAllNetworks && showNetworkIcon
  if (hasBadge && props.isAggregateToken) return <AggregateTokenIcon {...props} />
  return (
    <Token
      size="lg"
      tokenImageUri={icon}
      symbol={symbol}
      tokenAddress={address}
      isNative={isNative}
      networkId={networkId}
      showNetworkIcon={hasBadge}
    />
  )
})
TokenIconView.displayName = 'TokenIconView'
