/*
 * Builds the column definitions of the invite code table and the handler that makes some of its
 * headers sortable. A column's dataIndex names the field of InviteCode that it stands for, and the
 * same name decides in handleHeaderRow whether the column can be sorted. Directions go from the
 * header to handleSortChange, while refetch goes down to the note cells. Both results are memoized
 * and change only with the functions they are built from.
 */
import { useCallback, useMemo } from 'react'
import { useIntl } from 'react-intl'
import { SizableText, type TableColumn } from '@components/index'
import { Currency } from '@kit/components/Currency/Currency'
import { formatDate } from '@shared/helpers/formatDate'
import { ETranslations } from '@shared/locale/ETranslations'
import type { InviteCode } from '@shared/types/referral'
import { formatInviteUrlForDisplay } from '../../ReferralCodeCard/inviteUrls'
import { CodeCell, CopyCell } from './CodeCell'
import { EInviteCodeListTableColumn, isSortableColumn } from './EInviteCodeListTableColumn'
import { NoteCell } from './NoteCell'
import type { useSortableData } from './useSortableData'

type Column = TableColumn<InviteCode>

/** In wide windows the columns share what is left over. */
const wide = { flexGrow: 1 }

/**
 * An unreadable date parses to NaN and becomes a dash. Sorting counts such a date as 0, so in
 * ascending order it stands ahead of dates after 1970.
 */
const readDate = (date: string) => (Date.parse(date) ? formatDate(date, { hideTimeForever: true }) : '-')

/**
 * The order of the array is the order on screen. The column widths add up to 974 (104 + 150 + 96 +
 * 136 + 104 + 144 + 240); in a narrower window the table scrolls sideways, in a wider one the
 * columns with flexGrow take the rest. A refetch with a new identity on each render would rebuild
 * all the columns each time.
 */
export function useTableColumns(
  handleSortChange: ReturnType<typeof useSortableData>['handleSortChange'],
  refetch: () => unknown,
) {
  const { formatMessage } = useIntl()
  const columns = useMemo<Column[]>(
    () => [
      {
        title: formatMessage({ id: ETranslations.referral_invite_code }),
        dataIndex: EInviteCodeListTableColumn.CODE,
        columnWidth: 104,
        // Stays in sight when the others are scrolled: it says whose figures they are.
        columnProps: { position: 'sticky', left: 0, zIndex: 1, bg: '$bgApp', alignSelf: 'stretch' },
        render: (_, { code }) => <CodeCell code={code} />,
      },
      {
        title: formatMessage({ id: ETranslations.referral_note }),
        dataIndex: EInviteCodeListTableColumn.NOTE,
        // With the code and the wallets it is as wide as a phone, which cuts no title.
        columnWidth: 150,
        columnProps: { flexGrow: 1, pl: '$3' },
        // A saved note loads the whole list again, as the rows are drawn from that list alone.
        render: (_, { code, note }) => <NoteCell code={code} note={note} onNoteUpdated={refetch} />,
      },
      {
        title: formatMessage({ id: ETranslations.referral_your_referred_wallets_details }),
        dataIndex: EInviteCodeListTableColumn.ONCHAIN_WALLETS,
        columnWidth: 96,
        align: 'right',
        columnProps: wide,
      },
      {
        title: formatMessage({ id: ETranslations.earn_rewards }),
        dataIndex: EInviteCodeListTableColumn.CUMULATIVE_REWARDS,
        columnWidth: 136,
        align: 'right',
        columnProps: wide,
        render: (_, { cumulativeRewardsFiatValue }) => (
          <Currency size="$bodyMdMedium">{cumulativeRewardsFiatValue}</Currency>
        ),
      },
      {
        title: formatMessage({ id: ETranslations.referral_order_info }),
        dataIndex: EInviteCodeListTableColumn.SALES_ORDERS,
        columnWidth: 104,
        align: 'right',
        columnProps: wide,
      },
      {
        title: formatMessage({ id: ETranslations.referral_created }),
        dataIndex: EInviteCodeListTableColumn.CREATED_AT,
        columnWidth: 144,
        align: 'right',
        columnProps: wide,
        render: (_, { createdAt }) => (
          <SizableText size="$bodyMd" color="$textSubdued">
            {readDate(createdAt)}
          </SizableText>
        ),
      },
      {
        title: formatMessage({ id: ETranslations.referral_referral_link }),
        dataIndex: EInviteCodeListTableColumn.INVITE_URL,
        columnWidth: 240,
        columnProps: { pl: '$6', flexGrow: 1 },
        // The link is shown in its display form, but the address as it came with the code is what
        // gets copied.
        render: (_, { inviteUrl }) => (
          <CopyCell text={formatInviteUrlForDisplay(inviteUrl)} copied={inviteUrl} />
        ),
      },
    ],
    [formatMessage, refetch],
  )
  // A change on the orders header to 'asc' calls handleSortChange('salesOrders', 'asc'). An
  // undefined direction clears the choice, which brings back the order in which the list was
  // loaded. Code, note and link get undefined here and so no sort handler.
  const handleHeaderRow = useCallback(
    ({ dataIndex }: Column) =>
      isSortableColumn(dataIndex)
        ? {
            onSortTypeChange: (direction?: 'asc' | 'desc') => handleSortChange(dataIndex, direction),
          }
        : undefined,
    [handleSortChange],
  )
  return { columns, handleHeaderRow }
}
