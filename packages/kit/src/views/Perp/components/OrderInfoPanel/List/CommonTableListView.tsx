/*
 * Draws a list one page at a time, as a table with a header on wide windows and as bare rows on
 * mobile. It first settles whether the data is there and whether it is empty, then cuts out the
 * rows of the current page and hands them to `renderRow`. The page number lives here, and the
 * footer only reports which page is wanted. Header cells take their style from `getColumnStyle`,
 * so a row lines up with them only if it styles its cells from the same columns.
 */
import { Fragment, useState, type ReactNode } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, XStack, YStack } from '@components/index'
import type { ETranslations } from '@shared/locale/ETranslations'
import { calcCellAlign, getColumnStyle, type ColumnConfig } from './columnLayout'
import { PaginationFooter } from './PaginationFooter'
import { ListWaiting } from './ListWaiting'

/**
 * Without a `titleId` the header cell stays blank but keeps its room.
 */
export type TableColumn = ColumnConfig & { titleId?: ETranslations }

type CommonTableListViewProps<Item> = {
  data: readonly Item[]
  keyOf: (item: Item) => string
  /** Draws its cells under the columns' titles, or a card on phones. */
  renderRow: (item: Item) => ReactNode
  /** By name, from left to right. */
  columns: Readonly<Record<string, TableColumn>>
  isMobile: boolean
  /**
   * Looked at before the length, so that a list still on its way isn't announced as empty.
   */
  isLoaded: boolean
  /** Says what will stand there. */
  empty: ReactNode
  pageSize?: number
  /**
   * When given, the footer shows even if there is just one page.
   */
  onViewAll?: () => void
}

/** An account's list, page by page. It is as high as its rows: what it stands in scrolls. */
export function CommonTableListView<Item>(props: CommonTableListViewProps<Item>) {
  const { data, keyOf, renderRow, columns, isMobile, isLoaded, empty, pageSize = 20, onViewAll } = props
  const { formatMessage } = useIntl()
  // The page last asked for. It may lie past the end once the list has shrunk, so read
  // `currentPage` instead.
  const [page, setPage] = useState(1)
  if (!isLoaded) return <ListWaiting />
  // Past this point there is at least one row, which keeps `totalPages` and `currentPage` from
  // becoming 0.
  if (data.length === 0) return empty

  const headerBgColor = isMobile ? '$transparent' : '$bgSubdued'
  const headerTextColor = '$textSubdued'
  const totalPages = Math.ceil(data.length / pageSize)
  // Lists get shorter while they are looked at.
  const currentPage = Math.min(page, totalPages)
  // `slice` takes a short last page as it is: 9 rows at 2 a page make 5 pages, page 3 is slice(4,
  // 6), and page 5 is slice(8, 10) with a single row.
  const rows = data.slice((currentPage - 1) * pageSize, currentPage * pageSize)
  return (
    <YStack overflow={isMobile ? undefined : 'auto'}>
      {!isMobile && (
        <XStack px="$5" py="$2" gap="$2" minWidth="fit-content" bg={headerBgColor}>
          {Object.entries(columns).map(([id, { titleId, ...column }]) => (
            <XStack key={id} justifyContent={calcCellAlign(column.align)} {...getColumnStyle(column)}>
              <SizableText size="$bodySm" color={headerTextColor} numberOfLines={1}>
                {titleId && formatMessage({ id: titleId })}
              </SizableText>
            </XStack>
          ))}
        </XStack>
      )}
      {rows.map((item) => (
        <Fragment key={keyOf(item)}>{renderRow(item)}</Fragment>
      ))}
      {(totalPages > 1 || onViewAll) && (
        <PaginationFooter
          currentPage={currentPage}
          totalPages={totalPages}
          onPreviousPage={() => setPage(currentPage - 1)}
          onNextPage={() => setPage(currentPage + 1)}
          onPageChange={setPage}
          isMobile={isMobile}
          headerBgColor={headerBgColor}
          headerTextColor={headerTextColor}
          onViewAll={onViewAll}
        />
      )}
    </YStack>
  )
}
