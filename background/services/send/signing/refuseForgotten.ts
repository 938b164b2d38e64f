import type { BackgroundApi } from '@background/api/BackgroundApi'
import { swapOfferLifetime } from '@shared/constants/swap'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { passwordPromptTTL } from '../../password/createPasswordPrompt'

/**
 * Who unlocks the phone hours later has forgotten the payment, or has made it in another way. Who confirms a swap so late
 * gets a price of long ago, or pays for an order that has run out.
 */
export function refuseForgotten({
  backgroundApi: { servicePassword },
  begunAt,
  builtAt = begunAt,
}: {
  backgroundApi: BackgroundApi
  /** When the user confirmed it. */
  begunAt: number
  /** When the provider made the swap that it is for. */
  builtAt?: number
}): void {
  const hasLocked = servicePassword.lockedAt > begunAt
  const isOfferOver = Math.abs(begunAt - builtAt) > swapOfferLifetime
  if (isOfferOver || (hasLocked && Date.now() - begunAt > passwordPromptTTL)) {
    throw new KelvraError({ key: ETranslations.swap_review_changed })
  }
}
