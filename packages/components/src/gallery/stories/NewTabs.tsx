/*
 * Shows the `Tabs` components in six gallery demos, from two plain tabs to a custom bar, a shared
 * header, a preset tab, index reporting and a list that grows. Each demo is its own component, so
 * the state it needs stays local and one demo cannot affect another. They share two small helpers,
 * a frame of fixed height and a bordered text row. The gallery component at the end only lists the
 * demos and the advice shown with them.
 */
import { useState, type ReactNode } from 'react'
import { platformEnv } from '@shared/platformEnv/platformEnv'
import { Icon } from '../../icons/Icon'
import { ListView } from '../../list/ListView'
import { SectionHeader } from '../../list/SectionHeader'
import { SizableText } from '../../primitives/SizableText'
import { Stack, YStack } from '../../primitives/stacks'
import { Empty } from '../../status/Empty'
import { Tabs } from '../../tabs/Tabs'
import { Layout } from '../Layout'
import { useDemoRefresh } from '../useDemoRefresh'

/**
 * The fixed height gives the tabs a bounded area, so long lists scroll inside the frame instead of
 * stretching the page.
 */
const Box = ({ children }: { children: ReactNode }) => (
  <Stack height={400} borderWidth={1} borderColor="$border" borderRadius="$4" overflow="hidden">
    {children}
  </Stack>
)

/**
 * Takes any node as children, because callers mix text with numbers, as in `Token {item}`.
 */
const Row = ({ children }: { children: ReactNode }) => (
  <Stack px="$5" py="$4" borderBottomWidth={1} borderColor="$borderSubdued">
    <SizableText size="$bodyLg">{children}</SizableText>
  </Stack>
)

const BasicTabsDemo = () => (
  <Box>
    <Tabs.Container>
      <Tabs.Tab name="Tab 1">
        <Row>Content of tab 1</Row>
      </Tabs.Tab>
      <Tabs.Tab name="Tab 2">
        <Row>Content of tab 2</Row>
      </Tabs.Tab>
    </Tabs.Container>
  </Box>
)

/**
 * Ids start at 0 and titles at 1, so id 0 is "Data 1" and id 29 is "Data 30".
 */
const createData = () => Array.from({ length: 30 }, (_, id) => ({ id, title: `Data ${id + 1}` }))

function TabsWithCustomTabBarDemo() {
  // The function itself is handed to `useState`, which calls it on the first render only; later
  // renders get the same 30 records.
  const [data] = useState(createData)
  // Spread into the lists of both tabs so that they scroll alike: their own scrolling is enabled
  // only where the platform flag reports a touchable web environment. The second tab shows just
  // the first 12 of the records.
  const list = { scrollEnabled: platformEnv.isWebTouchable, disableScrollViewPanResponder: true }
  return (
    <Box>
      <Tabs.Container
        renderTabBar={(bar) => (
          <Tabs.TabBar
            {...bar}
            renderToolbar={() => <Icon name="Filter1Outline" size="$5" color="$iconSubdued" mx="$5" />}
          />
        )}
      >
        <Tabs.Tab name="Assets">
          <ListView {...list} data={data} renderItem={({ item }) => <Row>Asset: {item.title}</Row>} />
        </Tabs.Tab>
        <Tabs.Tab name="DeFi">
          <ListView
            {...list}
            data={data.slice(0, 12)}
            renderItem={({ item }) => <Row>DeFi Protocol: {item.title}</Row>}
          />
        </Tabs.Tab>
      </Tabs.Container>
    </Box>
  )
}

/**
 * Runs from 1 to 300, unlike an index.
 */
const numbers = Array.from({ length: 300 }, (_, at) => at + 1)
/**
 * Each day takes the same first ten numbers, so "Payment 1" to "Payment 10" appear under all three
 * headings. An item therefore identifies a payment only together with its section.
 */
const days = ['Today', 'Yesterday', 'Monday'].map((title) => ({ title, data: numbers.slice(0, 10) }))

/**
 * Three kinds of content sit under one header: a refreshable list, an empty state and a section
 * list. The header is passed once to the container, not repeated in each tab. `renderTabBar` must
 * spread the props it receives, since they connect the bar to the container; `scrollable` is
 * merely added to them. In the amount, `$` is plain JSX text and starts no interpolation.
 */
function TabsWithHeaderDemo() {
  const refreshControl = useDemoRefresh()
  return (
    <Box>
      <Tabs.Container
        renderHeader={() => (
          <YStack p="$5" gap="$1">
            <SizableText color="$textSubdued">Total value</SizableText>
            <SizableText size="$heading4xl" fontVariant="tabular-nums">
              $12,480.52
            </SizableText>
          </YStack>
        )}
        renderTabBar={(bar) => <Tabs.TabBar {...bar} scrollable />}
      >
        <Tabs.Tab name="Tokens">
          <ListView
            data={numbers}
            renderItem={({ item }) => <Row>Token {item}</Row>}
            refreshControl={refreshControl}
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
            renderItem={({ item }) => <Row>Payment {item}</Row>}
          />
        </Tabs.Tab>
      </Tabs.Container>
    </Box>
  )
}

/**
 * `initialTabName` is matched by name, so it has to equal the `name` of one of the tabs; renaming
 * "Second" means changing both places.
 */
const TabsWithInitialTabDemo = () => (
  <Box>
    <Tabs.Container initialTabName="Second">
      <Tabs.Tab name="First">
        <Row>Not shown at first</Row>
      </Tabs.Tab>
      <Tabs.Tab name="Second">
        <Row>Shown at first</Row>
      </Tabs.Tab>
    </Tabs.Container>
  </Box>
)

/**
 * The state setter is passed straight in as the callback, so the line above the tabs repeats
 * whatever index the container reports. The state starts at 0, in line with "Zero" being the first
 * tab, and it only mirrors the container without steering it.
 */
function TabsWithOnIndexChangeDemo() {
  const [index, setIndex] = useState(0)
  return (
    <Box>
      <SizableText p="$5">Index: {index}</SizableText>
      <Tabs.Container onIndexChange={setIndex}>
        <Tabs.Tab name="Zero">
          <Row>0</Row>
        </Tabs.Tab>
        <Tabs.Tab name="One">
          <Row>1</Row>
        </Tabs.Tab>
        <Tabs.Tab name="Two">
          <Row>2</Row>
        </Tabs.Tab>
      </Tabs.Container>
    </Box>
  )
}

/**
 * Reaching the end raises the count by 20, and the data is rebuilt from the new count: 20 rows,
 * then 40, then 60, with no upper limit. The handler adds to the count of the render it was
 * created in, so two calls before the next render both set 40 and load one batch, not two. The
 * short tab beside it gives a contrast in length.
 */
function TabsWithInfiniteScrollDemo() {
  const [count, setCount] = useState(20)
  return (
    <Box>
      <Tabs.Container>
        <Tabs.Tab name="Endless">
          <ListView
            data={Array.from({ length: count }, (_, at) => at + 1)}
            renderItem={({ item }) => <Row>Row {item}</Row>}
            onEndReached={() => setCount(count + 20)}
          />
        </Tabs.Tab>
        <Tabs.Tab name="Short">
          <Row>The only row</Row>
        </Tabs.Tab>
      </Tabs.Container>
    </Box>
  )
}

/**
 * The demos are passed as components rather than elements, which lets those that use hooks keep
 * their own state.
 */
const NewTabsGallery = () => (
  <Layout
    componentName="NewTabs"
    getFilePath={() => 'packages/components/src/gallery/stories/NewTabs.tsx'}
    suggestions={[
      '使用 Tabs.Container 作为容器组件',
      'Tabs.Tab 定义每个标签页的内容',
      'renderTabBar 可以自定义标签栏样式和工具栏',
      'renderHeader 可以添加粘性头部内容',
      'initialTabName 设置默认显示的标签页',
      'ref 可以用来程序化控制标签切换',
      '适用于需要分类展示大量数据的场景',
    ]}
    elements={[
      { title: 'Basic Tabs Usage', element: BasicTabsDemo },
      { title: 'Tabs with Custom TabBar & Toolbar', element: TabsWithCustomTabBarDemo },
      { title: 'Tabs with Sticky Header', element: TabsWithHeaderDemo },
      { title: 'Tabs with Initial Tab Name', element: TabsWithInitialTabDemo },
      { title: 'Tabs with OnIndexChange', element: TabsWithOnIndexChangeDemo },
      { title: 'Tabs with Infinite Scroll', element: TabsWithInfiniteScrollDemo },
    ]}
  />
)

export default NewTabsGallery
