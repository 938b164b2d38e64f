import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceHistory extends ServiceBase {
  /** Nothing when none of the account's transactions waits. */
  @backgroundMethod()
  async getLocalHistoryMinPendingNonce(account: {
    networkId: string
    accountAddress: string
  }): Promise<number | undefined> {
    const nonces = await this.backgroundApi.simpleDb.localHistory.getPendingNonceList(account)
    return nonces.length > 0 ? Math.min(...nonces) : undefined
  }
}
