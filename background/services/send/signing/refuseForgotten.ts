import type { BackgroundApi } from '@background/api/BackgroundApi'
import { swapOfferLifetime } from '@shared/constants/swap'
import { KelvraAppError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'

/** Who confirms a swap long after it was made gets a price of long ago, or pays for an order that has run out. */
export async function refuseForgotten({
  backgroundApi: { servicePassword },
  begunAt,
  builtAt = begunAt,
}: {
  backgroundApi: BackgroundApi
  /** When the user confirmed it. */
  begunAt: number
  /** When the provider made the swap that it is for. */
  builtAt?: number
}): Promise<void> {
  const isOfferOver = Math.abs(begunAt - builtAt) > swapOfferLifetime
  if (isOfferOver || (await servicePassword.checkIsForgotten({ begunAt }))) {
    throw new KelvraAppError({ key: ETranslations.swap_review_changed })
  }
}
