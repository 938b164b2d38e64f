/*
 * Two error-level local events for token requests that have neither an account address nor an
 * xpub. The methods don't check this themselves, so the caller decides when it applies. Both
 * values are still returned, each in its fixed place after params.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal } from '../base'

type RequestWithoutAccount = { params: unknown; accountAddress?: string; xpub?: string }

class RequestScene extends BaseScene {
  @LogToLocal({ level: 'error' }) fetchAccountTokenAccountAddressAndXpubBothEmpty({
    params,
    accountAddress,
    xpub,
  }: RequestWithoutAccount) {
    return [params, accountAddress, xpub]
  }

  @LogToLocal({ level: 'error' }) fetchTokensDetailsAccountAddressAndXpubBothEmpty({
    params,
    accountAddress,
    xpub,
  }: RequestWithoutAccount) {
    return [params, accountAddress, xpub]
  }
}

export class TokenScope extends BaseScope {
  readonly scopeName = EScopeName.token
  readonly request = this.createScene('request', RequestScene)
}
