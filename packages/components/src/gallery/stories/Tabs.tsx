/*
 * Shows a bordered box in which three tabs share one header and one scrollable tab bar: a long
 * list that can be pulled to refresh, an empty state, and a list in sections with sticky titles.
 * Both lists draw their rows through the same small component and take their data from constants
 * built once at load, so the arrays stay the same from render to render. The refreshing flag is
 * the only state, and only the first tab uses it.
 */
import { useState } from 'react'
import { Icon } from '../../icons/Icon'
import { ListView } from '../../list/ListView'
import { SectionHeader } from '../../list/SectionHeader'
import { RefreshControl } from '../../page/RefreshControl'
import { SizableText } from '../../primitives/SizableText'
import { XStack, YStack } from '../../primitives/stacks'
import { Empty } from '../../status/Empty'
import { Tabs } from '../../tabs/Tabs'

/**
 * The index starts at 0, so adding 1 gives the numbers 1 to 300.
 */
const numbers = Array.from({ length: 300 }, (_, index) => index + 1)
/**
 * Each section gets its own copy of the numbers 1 to 10. The same items thus recur under all three
 * titles, and a number identifies a row only together with its section.
 */
const days = ['Today', 'Yesterday', 'Monday'].map((title) => ({ title, data: numbers.slice(0, 10) }))

/**
 * The amount is made up from the item: 3 gives 3 * 1.25, shown as 3.75, and 4 gives 5.00. Digits
 * of equal width keep the amounts aligned from row to row.
 */
const Row = ({ label, item }: { label: string; item: number }) => (
  <XStack px="$5" minHeight={56} alignItems="center" justifyContent="space-between">
    <SizableText size="$bodyLgMedium">
      {label} {item}
    </SizableText>
    <SizableText size="$bodyMd" color="$textSubdued" fontVariant="tabular-nums">
      {(item * 1.25).toFixed(2)}
    </SizableText>
  </XStack>
)

export default function TabsStory() {
  const [isRefreshing, setIsRefreshing] = useState(false)
  // Nothing is fetched. The flag goes up at once, which the control gets as `refreshing`, and a
  // timer lowers it 1.2 seconds later.
  const refresh = () => {
    setIsRefreshing(true)
    setTimeout(() => setIsRefreshing(false), 1200)
  }
  return (
    <YStack height={560} borderWidth={1} borderColor="$border" borderRadius="$4" overflow="hidden">
      <Tabs.Container
        renderHeader={() => (
          <YStack p="$5" gap="$1">
            <SizableText color="$textSubdued">Total value</SizableText>
            <SizableText size="$heading4xl" fontVariant="tabular-nums">
              $12,480.52
            </SizableText>
          </YStack>
        )}
        renderTabBar={(bar) => (
          <Tabs.TabBar
            {...bar}
            scrollable
            renderToolbar={() => <Icon name="Filter1Outline" size="$5" color="$iconSubdued" mx="$5" />}
          />
        )}
      >
        <Tabs.Tab name="Tokens">
          <ListView
            data={numbers}
            renderItem={({ item }) => <Row label="Token" item={item} />}
            refreshControl={<RefreshControl refreshing={isRefreshing} onRefresh={refresh} />}
          />
        </Tabs.Tab>
        <Tabs.Tab name="Collectibles">
          <Empty icon="ImageMountainsOutline" title="No collectibles" description="They will show up here" />
        </Tabs.Tab>
        <Tabs.Tab name="History">
          <Tabs.SectionList
            sections={days}
            stickySectionHeadersEnabled
            renderSectionHeader={({ section }) => <SectionHeader title={section.title} />}
            renderItem={({ item }) => <Row label="Payment" item={item} />}
          />
        </Tabs.Tab>
      </Tabs.Container>
    </YStack>
  )
}
