/*
 * Puts the list components on one page: a long token list with pull to refresh, a sectioned
 * payment list, and a single swipeable cell. The token row is shared by the long list and the
 * cell. The button at the end drives the section list through a ref, while the refresh state
 * belongs to the token list alone. All data is generated at module level and is never changed.
 */
import { useRef, useState } from 'react'
import { Button } from '../../button/Button'
import { ListView } from '../../list/ListView'
import { SectionHeader } from '../../list/SectionHeader'
import { SectionList, type SectionListHandle } from '../../list/SectionList'
import { SwipeableCell } from '../../list/SwipeableCell'
import { RefreshControl } from '../../page/RefreshControl'
import { Icon } from '../../icons/Icon'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'

/**
 * An amount is the index divided by 8, so "Token 1" has 0 and "Token 9" has 1.
 */
const tokens = Array.from({ length: 5000 }, (_, index) => ({ name: `Token ${index + 1}`, amount: index / 8 }))

/**
 * Numbering runs on across the sections, eight payments to a day: Today holds 1 to 8, and Sunday,
 * at index 3, holds 3 * 8 + 1 = 25 to 32. The order matters, since the button at the bottom
 * addresses Sunday by its index.
 */
const days = ['Today', 'Yesterday', 'Monday', 'Sunday', 'Saturday'].map((title, day) => ({
  title,
  data: Array.from({ length: 8 }, (_, index) => `Payment ${day * 8 + index + 1}`),
}))

/**
 * Gives both lists a fixed height, so that they scroll inside their own frame within the page. `as
 * const` keeps the token strings as literal types instead of widening them to `string`.
 */
const frame = { height: 360, borderWidth: 1, borderColor: '$border', borderRadius: '$4' } as const

const TokenRow = ({ item }: { item: (typeof tokens)[number] }) => (
  <XStack px="$4" py="$2.5" gap="$3" alignItems="center">
    <Icon name="CoinOutline" size="$8" color="$iconSubdued" />
    <SizableText flex={1} size="$bodyLgMedium">
      {item.name}
    </SizableText>
    <SizableText size="$bodyLg" fontVariant="tabular-nums">
      {item.amount.toFixed(2)}
    </SizableText>
  </XStack>
)

/**
 * The ref is null until the section list mounts, so the Sunday button calls it optionally. Its
 * `sectionIndex: 3` has to be kept in step with the order of `days`.
 */
export default function ListsStory() {
  const [isRefreshing, setIsRefreshing] = useState(false)
  const payments = useRef<SectionListHandle>(null)
  // Simulates a reload: the indicator is switched on at once and off after 1.2 seconds, and the
  // token data stays as it was.
  const refresh = () => {
    setIsRefreshing(true)
    setTimeout(() => setIsRefreshing(false), 1200)
  }
  return (
    <YStack gap="$5">
      <ListView
        {...frame}
        testID="tokens"
        data={tokens}
        renderItem={TokenRow}
        refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
      />
      <SectionList
        {...frame}
        ref={payments}
        testID="payments"
        sections={days}
        stickySectionHeadersEnabled
        renderSectionHeader={({ section }) => <SectionHeader title={section.title} />}
        renderItem={({ item }) => (
          <SizableText px="$5" py="$3" size="$bodyLg">
            {item}
          </SizableText>
        )}
      />
      <SwipeableCell
        leftItemList={[
          { title: 'Pin', width: 80, backgroundColor: '$bgPrimary', onPress: ({ close }) => close() },
        ]}
        rightItemList={[
          {
            title: 'Delete',
            width: 90,
            backgroundColor: '$bgCriticalStrong',
            // Like the Pin action, this only closes the cell again; the token inside is not
            // removed.
            onPress: ({ close }) => close(),
          },
        ]}
      >
        <TokenRow item={tokens[0]} />
      </SwipeableCell>
      <Button onPress={() => payments.current?.scrollToLocation({ sectionIndex: 3, animated: true })}>
        Sunday
      </Button>
    </YStack>
  )
}
