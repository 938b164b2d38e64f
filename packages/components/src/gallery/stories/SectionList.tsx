/*
 * Demonstrates a section list in three ways: scrolling to a section from inside a row, sticky
 * headers with a jump button below the list, and loading more at the end. The first two drive the
 * list through a ref handle over fixed data. The third keeps its sections in state and grows them
 * as the list reports that its end is near.
 */
import { useRef, useState } from 'react'
import { wait } from '@shared/helpers/timingHelpers'
import { Button } from '../../button/Button'
import { SectionHeader } from '../../list/SectionHeader'
import { SectionList, type SectionListHandle } from '../../list/SectionList'
import { Divider } from '../../primitives/Divider'
import { SizableText } from '../../primitives/SizableText'
import { Stack, XStack, YStack } from '../../primitives/stacks'
import { Layout } from '../Layout'

const dishes = [
  { title: 'MAIN DISHES', data: ['Pizza', 'Burger', 'Risotto'] },
  { title: 'SIDES', data: ['French fries', 'Onion rings', 'Fried shrimps'] },
  { title: 'DRINKS', data: ['Water', 'Cola', 'Juice'] },
  { title: 'DESSERTS', data: ['Cheesecake', 'Ice cream'] },
]

function SectionListDemo() {
  const list = useRef<SectionListHandle>(null)
  // Indexes count from zero, so sectionIndex 1 is SIDES, the second entry of dishes. Reordering
  // dishes means changing this number too. The optional call does nothing while the ref is still
  // null.
  const scrollToSides = () =>
    list.current?.scrollToLocation({ sectionIndex: 1, itemIndex: 0, animated: true })
  return (
    <SectionList
      ref={list}
      height="$60"
      bg="$bgApp"
      sections={dishes}
      estimatedItemSize="$10"
      SectionSeparatorComponent={null}
      ListHeaderComponent={XStack}
      ListHeaderComponentStyle={{ width: '100%', bg: '#0000ff' }}
      ListFooterComponent={XStack}
      ListFooterComponentStyle={{ width: '100%', height: '$10', bg: '#ff0000' }}
      renderSectionHeader={({ section }) => <SizableText size="$headingSm">{section.title}</SizableText>}
      renderItem={({ item }) => (
        <Stack>
          <SizableText>{item}</SizableText>
          <Divider />
          <Button onPress={scrollToSides}>Scroll to `SIDES` section</Button>
        </Stack>
      )}
    />
  )
}

/**
 * Payments are numbered straight through the days: day * 8 + at + 1 gives 1 to 8 for Today and 25
 * to 32 for Sunday, where day is 3. The factor 8 has to match the length, or numbers would repeat
 * or skip.
 */
const days = ['Today', 'Yesterday', 'Monday', 'Sunday', 'Saturday'].map((title, day) => ({
  title,
  data: Array.from({ length: 8 }, (_, at) => `Payment ${day * 8 + at + 1}`),
}))

function StickySectionListDemo() {
  // This handle serves the button under the list, whose sectionIndex 3 is the zero-based place of
  // Sunday in days; the two must be changed together.
  const payments = useRef<SectionListHandle>(null)
  return (
    <YStack gap="$3">
      <SectionList
        ref={payments}
        testID="payments"
        height={360}
        borderWidth={1}
        borderColor="$border"
        borderRadius="$4"
        sections={days}
        stickySectionHeadersEnabled
        renderSectionHeader={({ section }) => <SectionHeader title={section.title} />}
        renderItem={({ item }) => (
          <SizableText px="$5" py="$3" size="$bodyLg">
            {item}
          </SizableText>
        )}
      />
      <Button onPress={() => payments.current?.scrollToLocation({ sectionIndex: 3, animated: true })}>
        Sunday
      </Button>
    </YStack>
  )
}

/**
 * Item labels restart at 1 in every section, so they are unique within a section but not across
 * the list.
 */
const createSection = (number: number) => ({
  title: `Section ${number}`,
  data: Array.from({ length: 10 }, (_, at) => `Item ${at + 1}`),
})

function OnEndReachedSectionListDemo() {
  const [sections, setSections] = useState(() => [createSection(1)])
  const [isLoading, setIsLoading] = useState(false)
  const loadMore = async () => {
    // Reaching the end can be reported again while a load is running. Calls made from a render
    // where loading is on stop here, so they add no further section.
    if (isLoading) return
    setIsLoading(true)
    await wait(1000)
    // The updater form reads the sections as they are after the wait, not as they were when the
    // load began. With one section loaded, length + 1 creates Section 2. A new array is built so
    // that React sees a change.
    setSections((loaded) => [...loaded, createSection(loaded.length + 1)])
    setIsLoading(false)
  }
  return (
    <SectionList
      height={400}
      sections={sections}
      estimatedItemSize="$10"
      onEndReachedThreshold={0.5}
      onEndReached={loadMore}
      renderSectionHeader={({ section }) => (
        <SizableText size="$headingXs" color="$textSubdued" bg="$bgSubdued" px="$5" py="$2">
          {section.title}
        </SizableText>
      )}
      renderItem={({ item }) => (
        <Stack px="$5" py="$3" borderBottomWidth={1} borderColor="$borderSubdued">
          <SizableText>{item}</SizableText>
        </Stack>
      )}
      ListFooterComponent={
        isLoading ? (
          <SizableText color="$textSubdued" textAlign="center" p="$3">
            Loading more...
          </SizableText>
        ) : null
      }
    />
  )
}

const SectionListGallery = () => (
  <Layout
    componentName="SectionList"
    getFilePath={() => 'packages/components/src/gallery/stories/SectionList.tsx'}
    elements={[
      {
        title: 'Styled and cleared the SectionSeparatorComponent SectionList',
        element: SectionListDemo,
      },
      { title: 'Sticky SectionHeader SectionList', element: StickySectionListDemo },
      { title: 'SectionList with onEndReached Example', element: OnEndReachedSectionListDemo },
    ]}
  />
)

export default SectionListGallery
