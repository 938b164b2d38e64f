/*
 * Fills a page with rows that can be swiped from both sides to reveal actions. Row data and both
 * action lists are built once at module level, so every row shares the same lists and rendering
 * creates no new ones.
 */
import { ListView } from '../../list/ListView'
import { SwipeableCell, type SwipeAction } from '../../list/SwipeableCell'
import { Page } from '../../page/Page'
import { SizableText } from '../../primitives/SizableText'
import { Stack } from '../../primitives/stacks'

/**
 * Hues step by 24 degrees: row 1 gets 24 and row 14 gets 336, so the 15 rows stay below 360 and no
 * hue repeats.
 */
const mapIndexToData = (_: unknown, index: number) => ({
  index,
  backgroundColor: `hsl(${index * 24} 45% 35%)`,
})
const rows = Array.from({ length: 15 }, mapIndexToData)

/**
 * Builds one action whose press does nothing but close the cell, through the close function it is
 * handed.
 */
const act = (title: string, width: number, backgroundColor: string): SwipeAction => ({
  title,
  width,
  backgroundColor,
  onPress: ({ close }) => close(),
})
/**
 * The widths add up to 90 + 70 + 90 = 250, and the right-hand list has the same total.
 */
const leftItemList = [
  act('MORE', 90, 'orange'),
  act('THANKS', 70, 'blue'),
  act('DELETE', 90, '$bgCriticalStrong'),
]
const rightItemList = [act('MORE', 90, 'orange'), act('THANKS', 70, 'blue'), act('DELETE', 90, 'red')]

const SwipeableCellGallery = () => (
  <Page>
    <Page.Header title="SwipeableCell" />
    <Page.Body testID="demo">
      <ListView
        flex={1}
        bg="$bgApp"
        data={rows}
        keyExtractor={({ index }) => String(index)}
        estimatedItemSize={100}
        renderItem={({ item }) => (
          <SwipeableCell leftItemList={leftItemList} rightItemList={rightItemList}>
            <Stack
              height={100}
              alignItems="center"
              justifyContent="center"
              style={{ backgroundColor: item.backgroundColor }}
            >
              <SizableText color="#ffffff" textAlign="center">
                {item.index}可左右拖动
              </SizableText>
            </Stack>
          </SwipeableCell>
        )}
      />
    </Page.Body>
  </Page>
)

export default SwipeableCellGallery
