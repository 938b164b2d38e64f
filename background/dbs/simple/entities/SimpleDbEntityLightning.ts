/*
 * Maps addresses to credentials, each write building a new map from the current one, so that the
 * other addresses keep theirs.
 */
import { simpleDbEntityNames } from '../entityNames'
import { entityStores } from '../entityStores'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** Login tokens of Lightning accounts, by address. With one an account's coins can be spent: kept sealed. */
export class SimpleDbEntityLightning extends SimpleDbEntityBase<{ tokens?: Record<string, string> }> {
  readonly entityName = simpleDbEntityNames.lightning

  constructor(stores = entityStores) {
    // The base class gets the secure storage in the place of the ordinary one, so its reads and
    // writes need no change here.
    super({ ...stores, appStorage: stores.secureStorage })
  }

  async updateCredential({ address, credential }: { address: string; credential: string }): Promise<void> {
    await this.setRawData((current) => ({ tokens: { ...current?.tokens, [address]: credential } }))
  }

  async getCredential({ address }: { address: string }): Promise<string | undefined> {
    return (await this.getRawData())?.tokens?.[address]
  }

  async removeCredentials({ addresses }: { addresses: string[] }): Promise<void> {
    await this.setRawData((current) => {
      const tokens = { ...current?.tokens }
      for (const address of addresses) delete tokens[address]
      // With nothing stored, no empty map is made up; addresses without a credential are simply
      // passed over.
      return current && { tokens }
    })
  }
}
