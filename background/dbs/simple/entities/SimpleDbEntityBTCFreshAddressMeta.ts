/*
 * Notes for each Bitcoin account the names and the id that last used its addresses. The key
 * builder is the shared one for fresh addresses, and getKey opens it to callers so that they can
 * match records themselves.
 */
import { getBTCFreshAddressKey } from '@shared/accounts/accountKeys'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

type Key = Parameters<typeof getBTCFreshAddressKey>[0]

/** Who last used an account's addresses. */
type BTCFreshAddressMeta = {
  lastUsedAccountName?: string
  lastUsedAccountId?: string
  lastUsedWalletName?: string
}

export class SimpleDbEntityBTCFreshAddressMeta extends SimpleDbEntityBase<{
  data?: Record<string, BTCFreshAddressMeta>
}> {
  readonly entityName = simpleDbEntityNames.btcFreshAddressMeta

  getKey(key: Key): string {
    return getBTCFreshAddressKey(key)
  }

  async getRecord(key: Key): Promise<BTCFreshAddressMeta | undefined> {
    return (await this.getRawData())?.data?.[this.getKey(key)]
  }

  async updateRecord({ patch, ...account }: Key & { patch: BTCFreshAddressMeta }): Promise<void> {
    const key = this.getKey(account)
    // Fields that the patch lacks keep their old values, so a patch with just lastUsedWalletName
    // leaves the account's name and id. A field that is present but undefined overwrites.
    await this.setRawData((current) => ({
      data: { ...current?.data, [key]: { ...current?.data?.[key], ...patch } },
    }))
  }

  async removeAccounts(accounts: Key[]): Promise<void> {
    await this.setRawData((current) => {
      const data = { ...current?.data }
      for (const account of accounts) delete data[this.getKey(account)]
      return current && { data }
    })
  }
}
