/*
 * Keeps a row of NFTs for each account, under the key that buildAccountLocalAssetsKey makes. Reads
 * and removals build that key from an account, while the bulk write gets a cache that has to be
 * keyed the same way already. Removals and bulk writes share removedKeys, and a key found there is
 * left out of the write.
 */
import { buildAccountLocalAssetsKey } from '@shared/accounts/accountKeys'
import type { ServerNft } from '@shared/types/nftDetails'
import { createRemovedKeys } from '../createRemovedKeys'
import { simpleDbEntityNames } from '../entityNames'
import { SimpleDbRowsEntity } from '../SimpleDbRowsEntity'

type Account = Parameters<typeof buildAccountLocalAssetsKey>[0]

/** The NFTs that the home screen showed last, by account key. */
export class SimpleDbEntityLocalNFTs extends SimpleDbRowsEntity<{ nfts: ServerNft[] }> {
  readonly entityName = simpleDbEntityNames.localNFTs
  private readonly removedKeys = createRemovedKeys()

  /** No earlier version kept any. */
  protected override splitStoredValue() {
    return {}
  }

  async getAccountNFTs(account: Account): Promise<ServerNft[]> {
    return (await this.getRow(buildAccountLocalAssetsKey(account)))?.nfts ?? []
  }

  /** One write for all accounts. */
  async updateAccountNFTsByCache(cache: Record<string, ServerNft[]>): Promise<void> {
    const keys = Object.keys(cache).filter((key) => !this.removedKeys.has(key))
    await this.changeRows(keys, (_, key) => ({ nfts: cache[key] ?? [] }))
  }

  async removeAccounts(accounts: Account[]): Promise<void> {
    const keys = accounts.map(buildAccountLocalAssetsKey)
    // Noted before the rows go, so that a bulk write starting during the removal doesn't put them
    // back.
    this.removedKeys.add(keys)
    await this.removeRows(keys)
  }
}
