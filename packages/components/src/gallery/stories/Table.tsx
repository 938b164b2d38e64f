/*
 * Walks the table through plain columns, custom cells, header sorting, row dragging and a loading
 * state. The data sets are module constants that are never changed in place. The sorting and
 * dragging demos keep the array on display in state and replace it when the table reports a new
 * sort order or a finished drag. Column definitions for the coin data are shared by the custom,
 * draggable and loading demos.
 */
import { useState } from 'react'
import { ScrollView } from '../../list/ScrollView'
import { SizableText } from '../../primitives/SizableText'
import { Skeleton } from '../../primitives/Skeleton'
import { Stack, YStack } from '../../primitives/stacks'
import { ETableSortType } from '../../table/ETableSortType'
import { Table } from '../../table/Table'
import type { TableColumn } from '../../table/TableColumn'
import { Toast } from '../../toast/Toast'
import { Layout } from '../Layout'

const userData = [
  { id: '1', name: 'Ada Example', email: 'ada@example.com', age: 28, status: 'active' },
  { id: '2', name: 'Ben Example', email: 'ben@example.com', age: 34, status: 'inactive' },
  { id: '3', name: 'Cleo Example', email: 'cleo@example.com', age: 22, status: 'active' },
]

const cryptoData = [
  { id: '1', symbol: 'BTC', name: 'Bitcoin', price: 45_000, change24h: 2.5 },
  { id: '2', symbol: 'ETH', name: 'Ethereum', price: 3200, change24h: -1.8 },
  { id: '3', symbol: 'SOL', name: 'Solana', price: 95, change24h: -2.1 },
]

/**
 * Ids are made from the position, so Custom Rendering is 1 and Sticky Header is 5, and sorting by
 * id ascending gives back this order.
 */
const featureData = ['Custom Rendering', 'Sorting', 'Dragging', 'Skeleton Loading', 'Sticky Header'].map(
  (feature, at) => ({ id: String(at + 1), feature, supported: 'Yes' }),
)

/**
 * Typed by the id field alone, so the three data sets can share it. Keys must stay with their
 * record when rows are sorted or dragged, which a row index would not do.
 */
const keyExtractor = ({ id }: { id: string }) => id

/** Wider than a phone, so that it scrolls sideways there. */
const BasicTableDemo = () => (
  <ScrollView horizontal>
    <Stack minWidth={440}>
      <Table
        scrollEnabled={false}
        dataSource={userData}
        keyExtractor={keyExtractor}
        estimatedItemSize={50}
        columns={[
          { title: 'Name', dataIndex: 'name', columnWidth: 120 },
          { title: 'Email', dataIndex: 'email', columnWidth: 180 },
          { title: 'Age', dataIndex: 'age', columnWidth: 60, align: 'center' },
          { title: 'Status', dataIndex: 'status', columnWidth: 80, align: 'center' },
        ]}
      />
    </Stack>
  </ScrollView>
)

/**
 * Three demos use these columns, so a change here shows in all of them. The renderers take the
 * whole record as second argument and ignore the cell value.
 */
const cryptoColumns: TableColumn<(typeof cryptoData)[number]>[] = [
  {
    title: 'Token',
    dataIndex: 'symbol',
    columnWidth: 100,
    render: (_, { symbol, name }) => (
      <YStack>
        <SizableText size="$bodyMdMedium">{symbol}</SizableText>
        <SizableText size="$bodySm" color="$textSubdued">
          {name}
        </SizableText>
      </YStack>
    ),
    // Stands in for the cell while the table shows skeletons, so it needs no record.
    renderSkeleton: () => <Skeleton width={72} height="$4" />,
  },
  {
    title: 'Price',
    dataIndex: 'price',
    columnWidth: 100,
    align: 'right',
    // The first dollar sign is literal text and the braces hold the expression. Digit grouping
    // follows the user's locale: 45000 reads $45,000 in US English.
    render: (_, { price }) => <SizableText size="$bodyMd">${price.toLocaleString()}</SizableText>,
    renderSkeleton: () => <Skeleton width={48} height="$4" />,
  },
  {
    title: '24h Change',
    dataIndex: 'change24h',
    columnWidth: 100,
    align: 'right',
    // Zero counts as a gain. 2.5 becomes +2.50% and 0 would become +0.00%, while -1.8 becomes
    // -1.80% with the minus from the number itself. For a loss the && yields false, which React
    // does not render.
    render: (_, { change24h }) => (
      <SizableText size="$bodyMd" color={change24h >= 0 ? '$textSuccess' : '$textCritical'}>
        {change24h >= 0 && '+'}
        {change24h.toFixed(2)}%
      </SizableText>
    ),
  },
]

const CustomRenderingDemo = () => (
  <Table
    scrollEnabled={false}
    dataSource={cryptoData}
    keyExtractor={keyExtractor}
    estimatedItemSize={60}
    columns={cryptoColumns}
    rowProps={{ borderBottomWidth: 1, borderColor: '$borderSubdued', p: '$3' }}
    headerRowProps={{ bg: '$bgSubdued', p: '$3' }}
  />
)

/**
 * Returns the given array itself when there is no order, which brings back the original sequence.
 * Otherwise toSorted makes a sorted copy, so the module constants passed in stay as they are.
 */
function sortBy<Item>(data: readonly Item[], field: keyof Item, order: `${ETableSortType}` | undefined) {
  if (!order) return data
  // The sign turns the comparison round: for ages 28 and 34 the result is -1 ascending and 1
  // descending. Equal fields give 0, and as the sort is stable they keep their source order.
  // Strings compare character by character, so an id of 10 would come before 2.
  const way = order === ETableSortType.ASC ? 1 : -1
  return data.toSorted((a, b) => (a[field] === b[field] ? 0 : a[field] < b[field] ? -way : way))
}

function InteractiveTableDemo() {
  // The explicit readonly type is needed because sortBy returns a readonly array, which a state
  // inferred from featureData would not accept.
  const [shown, setShown] = useState<readonly (typeof featureData)[number][]>(featureData)
  return (
    <Table
      scrollEnabled={false}
      dataSource={shown}
      keyExtractor={keyExtractor}
      estimatedItemSize={50}
      columns={[
        {
          title: 'Feature',
          dataIndex: 'feature',
          columnWidth: 130,
          render: (feature) => <SizableText>{feature}</SizableText>,
        },
        {
          title: 'Supported',
          dataIndex: 'supported',
          columnWidth: 130,
          align: 'center',
          render: (supported) => <SizableText>{supported}</SizableText>,
        },
        {
          title: 'ID',
          dataIndex: 'id',
          columnWidth: 100,
          align: 'center',
          render: (id) => <SizableText color="$textSubdued">#{id}</SizableText>,
        },
      ]}
      onHeaderRow={({ dataIndex }) => ({
        // Sorting starts from featureData, not from the rows on display, so orders do not build on
        // one another and clearing the sort restores the start. The supported column holds Yes
        // throughout, so sorting by it leaves the order unchanged.
        onSortTypeChange: (order) => setShown(sortBy(featureData, dataIndex, order)),
      })}
    />
  )
}

/**
 * Varies sorting per column: name allows both directions, age and id each disable one through
 * disabledSorts, and status gets no header handler at all because onHeaderRow returns undefined
 * for it.
 */
function SortModesDemo() {
  const [shown, setShown] = useState<readonly (typeof userData)[number][]>(userData)
  return (
    <Table
      scrollEnabled={false}
      dataSource={shown}
      keyExtractor={keyExtractor}
      columns={[
        { title: '正常排序', dataIndex: 'name', columnWidth: 90 },
        { title: '只能升序', dataIndex: 'age', columnWidth: 80, disabledSorts: ['desc'] },
        { title: '只能降序', dataIndex: 'id', columnWidth: 80, disabledSorts: ['asc'] },
        { title: '完全无排序', dataIndex: 'status', columnWidth: 90 },
      ]}
      onRow={({ name }) => ({
        // Press and long press show different titles, Pressed and Held, so it is visible which of
        // the two handlers ran.
        onPress: () => Toast.message({ title: `Pressed ${name}` }),
        onLongPress: () => Toast.message({ title: `Held ${name}` }),
      })}
      onHeaderRow={({ dataIndex }) =>
        dataIndex === 'status'
          ? undefined
          : { onSortTypeChange: (order) => setShown(sortBy(userData, dataIndex, order)) }
      }
    />
  )
}

function DraggableTableDemo() {
  // The drag result has to be stored here, since the table is given its rows from this state;
  // without onDragEnd the dataSource would keep the old order.
  const [shown, setShown] = useState(cryptoData)
  return (
    <Table
      scrollEnabled={false}
      draggable
      dataSource={shown}
      keyExtractor={keyExtractor}
      columns={cryptoColumns}
      rowProps={{ px: '$2' }}
      onRow={() => ({ onPress: () => undefined })}
      onDragEnd={({ data }) => setShown(data)}
    />
  )
}

/**
 * The data is empty, so what appears comes from showSkeleton and the columns. The first two
 * columns bring their own renderSkeleton; the 24h Change column defines none.
 */
const LoadingTable = () => (
  <Table scrollEnabled={false} showSkeleton dataSource={[]} columns={cryptoColumns} rowProps={{ px: '$2' }} />
)

/**
 * Elements may be components or ready-made JSX. The interaction entry uses JSX so that two tables,
 * each with separate state, appear under one heading.
 */
export default function TableGallery() {
  return (
    <Layout
      componentName="Table"
      getFilePath={() => 'packages/components/src/gallery/stories/Table.tsx'}
      description="表格组件用于展示结构化数据，支持自定义渲染、排序、拖拽等功能"
      suggestions={[
        '使用 columns 属性定义表格列结构',
        '通过 render 函数自定义单元格内容',
        '使用 onRow 和 onHeaderRow 处理交互事件',
        '启用 stickyHeader 保持表头可见',
        '使用 showSkeleton 显示加载状态',
      ]}
      boundaryConditions={[
        '确保 keyExtractor 返回唯一值',
        '自定义渲染函数需要处理空值情况',
        '大数据量时建议使用 estimatedItemSize 优化性能',
        '拖拽功能在移动端需要长按触发',
      ]}
      elements={[
        { title: '基础表格', description: '展示基本的表格结构和数据', element: BasicTableDemo },
        {
          title: '自定义渲染',
          description: '使用 render 函数自定义单元格内容和样式',
          element: CustomRenderingDemo,
        },
        {
          title: '交互功能',
          description:
            '支持行点击、长按和表头排序。演示四种排序模式：正常排序、只能升序、只能降序、完全无排序',
          element: (
            <YStack gap="$5">
              <InteractiveTableDemo />
              <SortModesDemo />
            </YStack>
          ),
        },
        { title: '拖拽', element: DraggableTableDemo },
        { title: '加载状态', element: LoadingTable },
      ]}
    />
  )
}
