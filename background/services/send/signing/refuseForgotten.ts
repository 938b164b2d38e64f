import type { BackgroundApi } from '@background/api/BackgroundApi'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import { passwordPromptTTL } from '../../password/createPasswordPrompt'

/** Who unlocks the phone hours later has forgotten the payment, or has made it in another way. */
export function refuseForgotten({
  backgroundApi: { servicePassword },
  begunAt,
}: {
  backgroundApi: BackgroundApi
  /** When the user confirmed it. */
  begunAt: number
}): void {
  const hasLocked = servicePassword.lockedAt > begunAt
  if (hasLocked && Date.now() - begunAt > passwordPromptTTL) {
    throw new KelvraError({ key: ETranslations.swap_review_changed })
  }
}
