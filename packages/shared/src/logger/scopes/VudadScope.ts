/*
 * Declares two groups of events with different targets: the subscription scene writes to the local
 * log only, the usage scene reports to the server only. Subscription events return their whole
 * argument. Usage events name the fields they report, or return {} where the event itself says
 * everything.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal, LogToServer, pickFields } from '../base'

class VudadSubscriptionScene extends BaseScene {
  @LogToLocal() kelvraIdLogout(event: { reason: string }) {
    return event
  }

  @LogToLocal() kelvraIdAtomNotLoggedIn(event: { reason: string }) {
    return event
  }

  @LogToLocal() kelvraIdInvalidToken(event: {
    url: string
    errorCode: number | string
    errorMessage: string
  }) {
    return event
  }
}

class VudadUsageScene extends BaseScene {
  @LogToServer() kelvraCloudToggle(event: { status: unknown }) {
    return pickFields(event, 'status')
  }

  @LogToServer() bulkCopyAddressSuccess() {
    return {}
  }

  @LogToServer() bulkRevokeSuccess(event: { revokeCount: number }) {
    return pickFields(event, 'revokeCount')
  }
}

export class VudadScope extends BaseScope {
  readonly scopeName = EScopeName.vudad
  readonly subscription = this.createScene('subscription', VudadSubscriptionScene)
  readonly usage = this.createScene('usage', VudadUsageScene)
}
