/*
 * Records a request for the fiat token list in the local log, as its parameters and the size of
 * the answer.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal } from '../base'

class RequestScene extends BaseScene {
  @LogToLocal() getTokensList({ params, result }: { params: unknown; result: readonly unknown[] }) {
    // The count stands in for the list to keep the record short: three tokens give [params, 3],
    // and an empty answer gives [params, 0].
    return [params, result.length]
  }
}

export class FiatCryptoScope extends BaseScope {
  readonly scopeName = EScopeName.fiatCrypto
  readonly request = this.createScene('request', RequestScene)
}
