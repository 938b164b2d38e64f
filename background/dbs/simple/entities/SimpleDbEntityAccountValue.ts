import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

export type AccountValue = { accountId: string; value: string | undefined; currency: string }

/** Values by network. */
export type AllNetworkAccountValue = { accountId: string; value: Record<string, string>; currency: string }

/** By account id. */
type AccountValues = {
  data?: Record<string, Omit<AccountValue, 'accountId'>>
  allNetworkData?: Record<string, Omit<AllNetworkAccountValue, 'accountId'>>
}

type Accounts = { accounts: { accountId: string }[] }

const pick = <Value extends object>(
  values: Record<string, Value> | undefined,
  { accounts }: Accounts,
): (Value & { accountId: string })[] =>
  accounts.flatMap(({ accountId }) => {
    const value = values?.[accountId]
    return value ? [{ ...value, accountId }] : []
  })

/** What accounts were worth when they were last seen; the account lists show it. */
export class SimpleDbEntityAccountValue extends SimpleDbEntityBase<AccountValues> {
  readonly entityName = simpleDbEntityNames.accountValue

  /** Accounts of which nothing is known are left out. */
  async getAccountsValue(accounts: Accounts): Promise<AccountValue[]> {
    return pick((await this.getRawData())?.data, accounts)
  }

  async getAllNetworkAccountsValue(accounts: Accounts): Promise<AllNetworkAccountValue[]> {
    return pick((await this.getRawData())?.allNetworkData, accounts)
  }

  async updateAccountValue({ accountId, value, currency }: AccountValue): Promise<void> {
    await this.setRawData((current) => ({
      ...current,
      data: { ...current?.data, [accountId]: { value, currency } },
    }))
  }

  /** Networks that aren't given keep their value, unless all were counted anew. */
  async updateAllNetworkAccountValue({
    accountId,
    value,
    currency,
    updateAll,
  }: AllNetworkAccountValue & { updateAll?: boolean }): Promise<void> {
    await this.setRawData((current) => {
      const known = current?.allNetworkData?.[accountId]
      const kept = !updateAll && known?.currency === currency ? known.value : undefined
      const record = { value: { ...kept, ...value }, currency }
      return { ...current, allNetworkData: { ...current?.allNetworkData, [accountId]: record } }
    })
  }
}
