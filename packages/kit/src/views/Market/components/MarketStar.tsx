/*
 * Draws a star that is filled while the token is in the followed list, and turns a press into the
 * opposite state. The star keeps no state itself, so it changes only once the list does.
 */
import { useIntl } from 'react-intl'
import { IconButton, type IconButtonProps } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { EWatchlistFrom } from '@shared/logger/scopes/dexEnums'
import { useFollowedTokens, type FollowedToken } from './useFollowedTokens'

type MarketStarProps = Partial<IconButtonProps> & {
  token: FollowedToken
  symbol: string
  /** Where it stands, for statistics. */
  from: EWatchlistFrom
}

/** Follows a token, or leaves it. Needs the store of followed tokens around it. */
export function MarketStar({ token, symbol, from, ...props }: MarketStarProps) {
  const { formatMessage } = useIntl()
  const { isReady, isFollowed, follow, unfollow } = useFollowedTokens(from)
  const isOn = isFollowed(token)
  // Until the list is ready a followed token could look unfollowed, so the button is disabled.
  // Props are spread last: a caller's onPress or disabled replaces the one here.
  return (
    <IconButton
      variant="tertiary"
      size="small"
      icon={isOn ? 'StarSolid' : 'StarOutline'}
      iconColor={isOn ? '$iconActive' : '$iconSubdued'}
      title={`${formatMessage({ id: ETranslations.global_favorites })}: ${symbol}`}
      aria-pressed={isOn}
      disabled={!isReady}
      onPress={() => (isOn ? unfollow(token) : follow([token]))}
      {...props}
    />
  )
}
