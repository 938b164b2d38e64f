/*
 * Shows payouts in steps of ten, with a skeleton while they load and a notice when there is
 * nothing to show. The number of visible rows is the list's only state; the payouts and their
 * token come from the parent, which passes isLoading alone while it waits.
 */
import { useState } from 'react'
import { useIntl } from 'react-intl'
import { Icon, listItemPressStyle, SizableText, Skeleton, XStack, YStack } from '@components/index'
import { ETranslations } from '@shared/locale/ETranslations'
import type { ReferralPayout } from '@shared/types/referral'
import type { TokenRecord } from '@shared/types/serverToken'
import { RewardItem } from './RewardItem'

const pageSize = 10

const Waiting = () => (
  <YStack px="$5" py="$2" gap="$3">
    <Skeleton width={80} height={14} />
    <XStack gap="$3" alignItems="center">
      <Skeleton width={40} height={40} borderRadius="$full" />
      <YStack gap="$2" flex={1}>
        <Skeleton width={60} height={16} />
        <Skeleton width={100} height={14} />
      </YStack>
      <Skeleton width={80} height={16} />
    </XStack>
  </YStack>
)

type RewardHistoryListProps = { isLoading?: boolean; history?: ReferralPayout[]; token?: TokenRecord }

export function RewardHistoryList({ isLoading = false, history = [], token }: RewardHistoryListProps) {
  const { formatMessage } = useIntl()
  // Kept above the early returns, as hooks must run in the same order at each render. The count
  // outlasts a reload of the history: after one press 20 rows stay visible.
  const [shownCount, setShownCount] = useState(pageSize)
  if (isLoading) return <Waiting />
  // Without a token the amounts would have no unit, so even a filled history counts as no data.
  if (history.length === 0 || !token) {
    return (
      <SizableText size="$bodyLg" color="$textSubdued" textAlign="center" px="$5" py="$8">
        {formatMessage({ id: ETranslations.global_no_data })}
      </SizableText>
    )
  }
  // The slice may ask for more than there is: with 25 payouts the third step asks for 30, shows 25
  // and drops the button.
  return (
    <YStack>
      {history.slice(0, shownCount).map((item) => (
        <RewardItem key={item.tx} item={item} token={token} />
      ))}
      {shownCount < history.length && (
        <XStack
          role="button"
          alignItems="center"
          justifyContent="center"
          gap="$1"
          minHeight={44}
          mx="$2"
          borderRadius="$3"
          {...listItemPressStyle}
          onPress={() => setShownCount(shownCount + pageSize)}
        >
          <SizableText size="$bodyMdMedium" color="$textSubdued" userSelect="none">
            {formatMessage({ id: ETranslations.global_show_more })}
          </SizableText>
          <Icon name="ChevronDownSmallOutline" size="$4" color="$iconSubdued" />
        </XStack>
      )}
    </YStack>
  )
}
