import { KelvraLocalError } from '@shared/errors'
import { platformEnv } from '@shared/platformEnv/platformEnv'

export function ensureRunOnNative(): void {
  if (!platformEnv.isNative) throw new KelvraLocalError('This runs in the phone app only')
}
