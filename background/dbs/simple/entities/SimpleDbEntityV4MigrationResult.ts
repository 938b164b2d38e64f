import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbRowsEntity } from '../SimpleDbRowsEntity'

type Pair = { v4id: string; v5id: string }

const walletKey = (v4id: string) => `wallet:${v4id}`
const accountKey = (v4id: string) => `account:${v4id}`

/** What became of the previous version's wallets and accounts, so that a run that was cut off goes on where it ended. */
export class SimpleDbEntityV4MigrationResult extends SimpleDbRowsEntity<{ v5id: string }> {
  readonly entityName = simpleDbEntityNames.v4MigrationResult

  protected override splitStoredValue() {
    return {}
  }

  async getV5WalletIdByV4WalletId({ v4walletId }: { v4walletId: string }): Promise<string | undefined> {
    return (await this.getRow(walletKey(v4walletId)))?.v5id
  }

  async getV5AccountIdByV4AccountId({ v4accountId }: { v4accountId: string }): Promise<string | undefined> {
    return (await this.getRow(accountKey(v4accountId)))?.v5id
  }

  /** To be called before a wallet is made. True if an earlier run was cut off there: then one that exists is its own. */
  async beginWallet({ v4id }: { v4id: string }): Promise<boolean> {
    const wasBegun = (await this.getRow(walletKey(v4id)))?.v5id === ''
    await this.saveWallet({ v4id, v5id: '' })
    return wasBegun
  }

  async saveWallet({ v4id, v5id }: Pair): Promise<void> {
    await this.changeRow(walletKey(v4id), () => ({ v5id }))
  }

  async saveAccounts(pairs: Pair[]): Promise<void> {
    const ids = new Map(pairs.map(({ v4id, v5id }) => [accountKey(v4id), v5id]))
    await this.changeRows([...ids.keys()], (_row, key) => ({ v5id: ids.get(key) ?? '' }))
  }
}
