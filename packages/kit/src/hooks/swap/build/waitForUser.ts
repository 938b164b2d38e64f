import { whenAppUnlocked } from '@kit/provider/lock/whenAppUnlocked'
import { KelvraError } from '@shared/errors'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'

const patienceMs = getTimeDurationMs({ minute: 5 })

/**
 * Before a signature that asks nobody: who unlocks the phone hours later has forgotten the order, and the price is another
 * one.
 */
export async function waitForUser({ begunAt }: { begunAt: number }): Promise<void> {
  await whenAppUnlocked()
  if (Date.now() - begunAt > patienceMs) throw new KelvraError({ key: ETranslations.swap_review_changed })
}
