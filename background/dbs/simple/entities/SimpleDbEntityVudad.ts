import { backgroundMethod } from '../../../api/backgroundMethod'
import { simpleDbEntityNames } from '../entityNames'
import { entityStores } from '../entityStores'
import { SimpleDbEntityBase } from '../SimpleDbEntityBase'

/** The membership login. Whoever has its token is logged in, so the value is kept sealed. */
export class SimpleDbEntityVudad extends SimpleDbEntityBase<{ authToken?: string }> {
  readonly entityName = simpleDbEntityNames.vudad
  override readonly enableCache = true

  constructor(stores = entityStores) {
    super({ ...stores, appStorage: stores.secureStorage })
  }

  /** Empty while logged out. */
  @backgroundMethod()
  async getAuthToken(): Promise<string> {
    return (await this.getRawData())?.authToken ?? ''
  }

  @backgroundMethod()
  async saveAuthToken(authToken: string): Promise<void> {
    await this.setRawData((current) => ({ ...current, authToken }))
  }
}
