import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbRowsEntity } from '../SimpleDbRowsEntity'

export type AccountValue = {
  accountId: string
  value: string | undefined
  currency: string
  /** There is more, of which nobody knows the price. */
  isPart?: boolean
}

/** Values by network. */
export type AllNetworkAccountValue = {
  accountId: string
  value: Record<string, string>
  currency: string
  /** Of the values beside which there is more without a price. */
  partKeys?: string[]
}

type Single = Omit<AccountValue, 'accountId'>
type AllNetworks = Omit<AllNetworkAccountValue, 'accountId'>

type AccountValueRow = { single?: Single; allNetworks?: AllNetworks }

type Accounts = { accounts: { accountId: string }[] }

/** What accounts were worth when they were last seen; the account lists show it. */
export class SimpleDbEntityAccountValue extends SimpleDbRowsEntity<AccountValueRow> {
  readonly entityName = simpleDbEntityNames.accountValue

  protected override splitStoredValue({
    data = {},
    allNetworkData = {},
  }: {
    data?: Record<string, Single>
    allNetworkData?: Record<string, AllNetworks>
  }) {
    const rows: Record<string, AccountValueRow> = {}
    for (const [accountId, single] of Object.entries(data)) rows[accountId] = { single }
    for (const [accountId, allNetworks] of Object.entries(allNetworkData)) {
      rows[accountId] = { ...rows[accountId], allNetworks }
    }
    return rows
  }

  /** Accounts of which nothing is known are left out. */
  async getAccountsValue(accounts: Accounts): Promise<AccountValue[]> {
    return (await this.getRowsOf(accounts)).flatMap(({ accountId, single }) =>
      single ? [{ ...single, accountId }] : [],
    )
  }

  async getAllNetworkAccountsValue(accounts: Accounts): Promise<AllNetworkAccountValue[]> {
    return (await this.getRowsOf(accounts)).flatMap(({ accountId, allNetworks }) =>
      allNetworks ? [{ ...allNetworks, accountId }] : [],
    )
  }

  async updateAccountValue({ accountId, ...single }: AccountValue): Promise<void> {
    await this.changeRow(accountId, (row) => ({ ...row, single }))
  }

  /** Networks that aren't given keep their value, unless all were counted anew. */
  async updateAllNetworkAccountValue({
    accountId,
    value,
    currency,
    partKeys = [],
    updateAll,
  }: AllNetworkAccountValue & { updateAll?: boolean }): Promise<void> {
    await this.changeRow(accountId, (row) => {
      const known = row?.allNetworks
      const kept = !updateAll && known?.currency === currency ? known : undefined
      const parts = [...(kept?.partKeys?.filter((key) => !(key in value)) ?? []), ...partKeys]
      const allNetworks = { value: { ...kept?.value, ...value }, currency }
      return { ...row, allNetworks: parts.length > 0 ? { ...allNetworks, partKeys: parts } : allNetworks }
    })
  }

  private async getRowsOf({ accounts }: Accounts): Promise<(AccountValueRow & { accountId: string })[]> {
    const rows = await this.getRows(accounts.map(({ accountId }) => accountId))
    return accounts.flatMap(({ accountId }) => {
      const row = rows.get(accountId)
      return row ? [{ ...row, accountId }] : []
    })
  }
}
