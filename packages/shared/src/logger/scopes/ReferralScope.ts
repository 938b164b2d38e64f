/*
 * Records in the local log how users meet the referral page: copying a code, sharing a link, or
 * being offered a binding.
 */
import { BaseScene, BaseScope, EScopeName, LogToLocal } from '../base'

class PageScene extends BaseScene {
  @LogToLocal() copyReferralCode() {}

  @LogToLocal() shareReferralLink(way: 'copy' | 'share') {
    return way
  }

  /**
   * The entry tells from which of two places the offer was made, so both can share one method.
   */
  @LogToLocal() offerBinding(entry: 'modal' | 'tab') {
    return entry
  }
}

export class ReferralScope extends BaseScope {
  readonly scopeName = EScopeName.referral
  readonly page = this.createScene('page', PageScene)
}
