/** The fields of a code that have a column. */
export enum EInviteCodeListTableColumn {
  /**
   * The values are also field names of InviteCode: the table takes them as dataIndex, and sorting
   * reads item[column] with them.
   */
  CODE = 'code',
  NOTE = 'note',
  SALES_ORDERS = 'salesOrders',
  ONCHAIN_WALLETS = 'onchainWallets',
  CUMULATIVE_REWARDS = 'cumulativeRewardsFiatValue',
  CREATED_AT = 'createdAt',
  INVITE_URL = 'inviteUrl',
}

/**
 * SortableColumn is derived from this list, so the type and the check at run time can't drift
 * apart.
 */
export const SORTABLE_COLUMNS = [
  EInviteCodeListTableColumn.SALES_ORDERS,
  EInviteCodeListTableColumn.ONCHAIN_WALLETS,
  EInviteCodeListTableColumn.CUMULATIVE_REWARDS,
  EInviteCodeListTableColumn.CREATED_AT,
] as const

export type SortableColumn = (typeof SORTABLE_COLUMNS)[number]

export const isSortableColumn = (column: string): column is SortableColumn =>
  SORTABLE_COLUMNS.some((sortable) => sortable === column)
