/*
 * Renders the invite codes in one of four states: failed load with a retry, spinner, empty text or
 * table. The rows pass through useSortableData, whose change handler goes to useTableColumns and
 * from there to the headers. The same refetch serves the retry and the note cells.
 */
import { useIntl } from 'react-intl'
import { ScrollView, SizableText, Spinner, Stack, Table } from '@components/index'
import { EmptyLoadFailure } from '@kit/components/Empty'
import { ETranslations } from '@shared/locale/ETranslations'
import type { useInviteCodeList } from '../../../hooks/useInviteCodeList'
import { useSortableData } from './useSortableData'
import { useTableColumns } from './useTableColumns'

/** The member's codes and what each has brought. */
export function InviteCodeListTable({
  codeListData,
  isLoading,
  refetch,
}: ReturnType<typeof useInviteCodeList>) {
  const { formatMessage } = useIntl()
  // Both hooks stand before the early returns, since React needs them in the same order on every
  // render.
  const { sortedData, handleSortChange } = useSortableData(codeListData?.items)
  const { columns, handleHeaderRow } = useTableColumns(handleSortChange, refetch)

  // A load counts as failed only at an explicit false; with undefined or true the spinner below
  // shows. Codes that are already there stay in view even if a later load fails.
  if (!codeListData && isLoading === false) return <EmptyLoadFailure onRetry={refetch} />
  if (!codeListData || sortedData.length === 0) {
    return (
      <Stack alignItems="center" justifyContent="center" minHeight="$32">
        {codeListData ? (
          <SizableText size="$bodyMd" color="$textSubdued">
            {formatMessage({ id: ETranslations.global_no_data })}
          </SizableText>
        ) : (
          <Spinner size="large" />
        )}
      </Stack>
    )
  }
  return (
    <ScrollView horizontal bounces={false} contentContainerStyle={{ minWidth: '100%' }}>
      <Stack flexGrow={1}>
        <Table
          dataSource={sortedData}
          columns={columns}
          onHeaderRow={handleHeaderRow}
          keyExtractor={({ code }) => code}
          estimatedItemSize={50}
          rowProps={{ minHeight: '$10' }}
          scrollEnabled={false}
        />
      </Stack>
    </ScrollView>
  )
}
