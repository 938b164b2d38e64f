import type { BiometricResult } from '@platform/ports/biometrics'
import { BIOLOGY_AUTH_CANCEL_ERROR, biologyAuthNativeError } from '@shared/constants/password'
import { BiologyAuthFailed } from '@shared/errors'

/** Throws unless the check succeeded. What the system itself says of a failure is passed on in its words. */
export function handleBiologyAuthError(result: BiometricResult): void {
  if (result.success) return
  const isCancelled = result.error === BIOLOGY_AUTH_CANCEL_ERROR
  if (!result.warning && !isCancelled) throw new BiologyAuthFailed()
  const error = new Error(isCancelled ? '' : result.warning, { cause: biologyAuthNativeError })
  throw Object.assign(error, { name: result.error, showsMessage: true })
}
