import type { ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { ScrollView, SizableText, XStack, YStack } from '@components/index'
import { useIsLate } from '@kit/hooks/useIsLate'
import { ANSWER_PATIENCE_MS } from '@shared/constants/polling'
import { ETranslations } from '@shared/locale/ETranslations'
import { useEarnOwner } from '../home/useEarnOwner'
import { useRecommendedTokens } from '../home/useRecommendedTokens'
import { RecommendedItem, RecommendedSkeletonItem } from './RecommendedItem'

const placeholders = ['first', 'second', 'third', 'fourth']

function RecommendedContainer({ children }: { children: ReactNode }) {
  const { formatMessage } = useIntl()
  return (
    <YStack gap="$3">
      <SizableText role="heading" aria-level={2} size="$headingLg" px="$5">
        {formatMessage({ id: ETranslations.market_trending })}
      </SizableText>
      {/* Room for cards that grow under the mouse. */}
      <ScrollView horizontal showsHorizontalScrollIndicator={false} my="$-2">
        <XStack gap="$3" px="$5" py="$2">
          {children}
        </XStack>
      </ScrollView>
    </YStack>
  )
}

/** Tokens to begin with. Without an answer the page does without them: the list below says that there is none. */
export function Recommended() {
  const tokens = useRecommendedTokens()
  const isLate = useIsLate(!tokens, ANSWER_PATIENCE_MS)
  const { accountId, indexedAccountId } = useEarnOwner()
  const noWalletConnected = !accountId && !indexedAccountId
  if (isLate || tokens?.length === 0) return null
  return (
    <RecommendedContainer>
      {tokens
        ? tokens.map((token) => (
            <RecommendedItem key={token.symbol} token={token} noWalletConnected={noWalletConnected} />
          ))
        : placeholders.map((key) => <RecommendedSkeletonItem key={key} />)}
    </RecommendedContainer>
  )
}
