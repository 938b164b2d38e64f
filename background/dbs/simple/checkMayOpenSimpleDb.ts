import { KelvraLocalError } from '@shared/errors'
import { ensureRunOnBackground } from '@shared/helpers/ensureRunOnBackground'
import { platformEnv } from '@shared/platformEnv/platformEnv'

/** A process that has screens but no background must go through the background's proxy. */
export function checkMayOpenSimpleDb({
  isExtensionUi,
}: Pick<typeof platformEnv, 'isExtensionUi'> = platformEnv): void {
  if (isExtensionUi) throw new KelvraLocalError('[simpleDb] is NOT allowed in UI process currently.')
  ensureRunOnBackground()
}
