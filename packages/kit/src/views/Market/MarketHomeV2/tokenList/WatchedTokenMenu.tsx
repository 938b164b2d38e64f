/*
 * Gives a followed token a menu with three moves and an entry to unfollow it. Each move is
 * expressed as a pair of positions in the stored watch list and handed to `useMoveWatched`, the
 * same hook that serves dragging in the table. Unfollowing needs only the network and address, so
 * it is offered even when moving isn't.
 */
import { useIntl } from 'react-intl'
import { ActionList, IconButton } from '@components/index'
import { useMarketWatchListV2Atom } from '@kit/states/jotai/contexts/marketV2'
import { ETranslations } from '@shared/locale/ETranslations'
import { EWatchlistFrom } from '@shared/logger/scopes/dexEnums'
import { cleanTokenSymbol } from '@shared/tokens/cleanTokenText'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import { useFollowedTokens } from '../../components/useFollowedTokens'
import type { MarketListToken } from './MarketListToken'
import { useMoveWatched } from './useMoveWatched'

type WatchedTokenMenuProps = {
  token: MarketListToken
  /** Not while the list is sorted by its figures. */
  canMove: boolean
}

/** Moves a followed token, also without a finger to drag it, or takes it out. */
export function WatchedTokenMenu({ token, canMove }: WatchedTokenMenuProps) {
  const { formatMessage } = useIntl()
  const [{ data }] = useMarketWatchListV2Atom()
  const { unfollow } = useFollowedTokens(EWatchlistFrom.Homepage)
  const move = useMoveWatched()
  // Built from `networkId`, since a row's `chainId` belongs to the list it stands in and may
  // differ.
  const place = { chainId: token.networkId, contractAddress: token.address }
  const key = getWatchListKey(place)
  // Searched for in the stored list, because the row doesn't carry its position there. It is -1
  // for a token that the list doesn't hold.
  const from = data.findIndex((item) => getWatchListKey(item) === key)
  const symbol = cleanTokenSymbol(token.symbol)
  // Covers -1 as well, so a token that isn't found can't be moved up.
  const isFirst = from <= 0
  const isLast = from === data.length - 1
  return (
    <ActionList
      title={symbol}
      renderTrigger={
        <IconButton
          icon="DotVerSolid"
          variant="tertiary"
          size="small"
          iconColor="$iconSubdued"
          title={`${formatMessage({ id: ETranslations.global_more })}: ${symbol}`}
        />
      }
      items={[
        ...(canMove
          ? [
              {
                icon: 'AlignTopOutline' as const,
                label: formatMessage({ id: ETranslations.market_move_to_top }),
                disabled: isFirst,
                onPress: () => move(data, { from, to: 0 }),
              },
              {
                icon: 'ChevronTopOutline' as const,
                label: formatMessage({ id: ETranslations.market_move_up }),
                disabled: isFirst,
                // Can't fall below 0, because the entry is disabled for the first token. From 2 it
                // asks for 1.
                onPress: () => move(data, { from, to: from - 1 }),
              },
              {
                icon: 'ChevronBottomOutline' as const,
                label: formatMessage({ id: ETranslations.market_move_down }),
                disabled: isLast,
                // Of 3 tokens the one at 1 goes to 2, and the one at 2 has this entry disabled.
                onPress: () => move(data, { from, to: from + 1 }),
              },
            ]
          : []),
        {
          icon: 'StarOutline',
          label: formatMessage({ id: ETranslations.market_unfollow }),
          onPress: () => unfollow(place),
        },
      ]}
    />
  )
}
