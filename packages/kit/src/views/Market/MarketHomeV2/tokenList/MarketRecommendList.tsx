/*
 * Offers recommended tokens as cards that can be switched on and off, and follows the chosen ones
 * together with one button. The choice is worked out anew on each render from the tokens and a
 * list of keys that were switched off. Without recommendations only an empty state is shown.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Button, Empty, SizableText, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import { EWatchlistFrom } from '@shared/logger/scopes/dexEnums'
import { getWatchListKey } from '@shared/tokens/getWatchListKey'
import type { MarketRecommendedToken } from '@shared/types/marketToken'
import { useFollowedTokens } from '../../components/useFollowedTokens'
import { RecommendItem } from './RecommendItem'

/** Tokens to begin a watch list with. All are chosen at first. */
export function MarketRecommendList({
  recommendedTokens,
}: {
  recommendedTokens: readonly MarketRecommendedToken[]
}) {
  const { formatMessage } = useIntl()
  const { follow } = useFollowedTokens(EWatchlistFrom.Recommend)
  // Keeps what was switched off and not what is chosen, so a token that arrives later is chosen
  // without further work. Of A, B and C, a press on B stores B's key and leaves A and C in
  // `chosen`.
  const [leftOut, setLeftOut] = useState<readonly string[]>([])
  const chosen = recommendedTokens.filter((token) => !leftOut.includes(getWatchListKey(token)))
  const title = formatMessage({ id: ETranslations.market_follow_title })
  const description = formatMessage({ id: ETranslations.market_follow_desc })
  // Has to come after the hooks, which must run in the same order on every render.
  if (recommendedTokens.length === 0) {
    return <Empty icon="StarOutline" title={title} description={description} />
  }
  return (
    <YStack width="100%" maxWidth={640} alignSelf="center" px="$5" py="$8" gap="$6">
      <YStack alignItems="center" gap="$2">
        <SizableText role="heading" aria-level={2} size="$headingXl" textAlign="center">
          {title}
        </SizableText>
        <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" textWrap="balance">
          {description}
        </SizableText>
      </YStack>
      <XStack flexWrap="wrap" gap="$3">
        {recommendedTokens.map((token) => {
          // Must be built the same way as in the filter for `chosen`, or a card and the button's
          // count would disagree.
          const key = getWatchListKey(token)
          const isChosen = !leftOut.includes(key)
          return (
            <RecommendItem
              key={key}
              token={token}
              isChosen={isChosen}
              onPress={() =>
                setLeftOut(isChosen ? [...leftOut, key] : leftOut.filter((other) => other !== key))
              }
            />
          )
        })}
      </XStack>
      <Button variant="primary" size="large" disabled={chosen.length === 0} onPress={() => follow(chosen)}>
        {formatMessage({ id: ETranslations.market_follow_chosen }, { count: chosen.length })}
      </Button>
    </YStack>
  )
}
