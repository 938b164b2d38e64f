/*
 * Demonstrates `ListView` in two ways: a styled list of 100 numbers inside the gallery layout, and
 * a full page of 5000 token rows for judging scrolling. The gallery component holds one flag that
 * decides which of the two is rendered, and the button in the page header sets it. Both data
 * arrays are built once at module level, so renders reuse the same array objects.
 */
import { useRef, useState } from 'react'
import { Button } from '../../button/Button'
import { Icon } from '../../icons/Icon'
import { ListView, type ListViewHandle } from '../../list/ListView'
import { Page } from '../../page/Page'
import { Divider } from '../../primitives/Divider'
import { SizableText } from '../../primitives/SizableText'
import { Stack, XStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

/**
 * Runs from 0 to 99, so each item equals its index.
 */
const numbers = Array.from({ length: 100 }, (_, at) => at)
/**
 * Names count from 1 while amounts count from 0 in steps of an eighth: index 0 gives "Token 1"
 * with 0, and index 4999 gives "Token 5000" with 624.875.
 */
const tokens = Array.from({ length: 5000 }, (_, at) => ({ name: `Token ${at + 1}`, amount: at / 8 }))

function ListViewDemo() {
  // Null until the list has mounted, hence the optional call in the button's handler. The button
  // in any row scrolls back to index 0 through this one handle.
  const list = useRef<ListViewHandle>(null)
  return (
    <ListView
      ref={list}
      useFlashList
      height="$60"
      maxHeight="$60"
      estimatedItemSize="$10"
      contentContainerStyle={{ p: '$4', bg: '$borderLight' }}
      ListHeaderComponent={<Stack width="100%" height="$10" bg="#0000ff" />}
      ListFooterComponent={<Stack width="100%" height="$10" bg="#ff0000" />}
      data={numbers}
      renderItem={({ item }) => (
        <Stack>
          <SizableText>{item}</SizableText>
          <Divider />
          <Button onPress={() => list.current?.scrollToIndex({ index: 0, animated: true })}>
            Scroll to Top
          </Button>
        </Stack>
      )}
    />
  )
}

/**
 * Passed directly as `renderItem`, so its props must match what the list supplies, here `item`.
 * Two decimals with tabular figures keep the amounts aligned; an amount of 0.125 is shown as 0.13.
 */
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

/** A list that is long enough to show what scrolling costs. */
const ListPerformance = () => (
  <Page>
    <Page.Header title="ListView 性能测试" headerRight={undefined} />
    <Page.Body>
      <ListView flex={1} testID="tokens" data={tokens} renderItem={TokenRow} />
    </Page.Body>
  </Page>
)

/**
 * The early return comes after `useState`, so the hook runs on every render as React requires.
 * Nothing here sets the flag back to false: once chosen, the long list stays until the gallery is
 * unmounted.
 */
export default function ListViewGallery() {
  const [isPerformance, setIsPerformance] = useState(false)
  if (isPerformance) return <ListPerformance />
  return (
    <>
      <Page.Header
        headerRight={() => <Button onPress={() => setIsPerformance(true)}>ListView 性能测试</Button>}
      />
      <Layout
        componentName="ListView"
        getFilePath={() => 'packages/components/src/gallery/stories/ListView.tsx'}
        elements={[{ title: 'Styled ListView', element: ListViewDemo }]}
      />
    </>
  )
}
