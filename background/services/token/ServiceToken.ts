import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { TokenDetail } from '@shared/types/serverToken'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import type { DelegatedArgs } from '../account/DelegatedArgs'
import { fetchTokenInfoFromNode, fetchTokenInfoFromServer } from './fetchTokenInfo'
import type { TokenQuery } from './fetchTokenInfo'
import { fetchTokensDetails } from './fetchTokensDetails'
import { getToken } from './getToken'

@backgroundClass()
export class ServiceToken extends ServiceBase {
  private readonly fetchKnownTokenInfo = memoize(
    (query: TokenQuery) => fetchTokenInfoFromServer({ ...query, backgroundApi: this.backgroundApi }),
    { max: 10, maxAge: getTimeDurationMs({ minute: 3 }) },
  )

  @backgroundMethod()
  getToken(args: DelegatedArgs<typeof getToken>) {
    return getToken({ ...args, backgroundApi: this.backgroundApi })
  }

  @backgroundMethod()
  fetchTokensDetails(args: DelegatedArgs<typeof fetchTokensDetails>) {
    return fetchTokensDetails({ ...args, backgroundApi: this.backgroundApi })
  }

  /** Without balances. */
  @backgroundMethod()
  async fetchTokenInfoOnly(query: TokenQuery): Promise<TokenDetail | undefined> {
    const { serviceNetwork } = this.backgroundApi
    return (await serviceNetwork.isCustomNetwork(query))
      ? fetchTokenInfoFromNode(query)
      : this.fetchKnownTokenInfo(query)
  }
}
