import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { whenAppUnlocked } from '@kit/provider/lock/whenAppUnlocked'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'

/** Before a signature that asks nobody. */
export async function waitForUser({ begunAt }: { begunAt: number }): Promise<void> {
  await whenAppUnlocked()
  if (await backgroundApiProxy.servicePassword.checkIsForgotten({ begunAt })) {
    throw new KelvraError({ key: ETranslations.swap_review_changed })
  }
}
