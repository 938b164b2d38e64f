/*
 * Gives failures one shape, from where they arise to what a caller receives. `TypedError` turns a
 * code, a name, a text or a caught error into a `HardwareError`, and `toErrorPayload` flattens
 * that into plain fields along with the ids of the call. On the way `toldText`, if it is set,
 * takes the place of the message.
 */
import { HardwareErrorCode } from '@shared/errors/HardwareErrorCode'
import type { HardwareErrorPayload } from '@shared/errors/HardwareErrorPayload'
import { HardwareErrorCodeMessage } from './HardwareErrorCodeMessage'

/** Also a lone text, a caught error, or one of two names. */
type ErrorOrigin = HardwareErrorCode | 'Runtime' | 'Device_InitializeFailed' | (string & {}) | Error

const codesByName: Record<string, HardwareErrorCode | undefined> = {
  Runtime: HardwareErrorCode.RuntimeError,
  Device_InitializeFailed: HardwareErrorCode.DeviceInitializeFailed,
}

type HardwareErrorParams = HardwareErrorPayload['params'] & Record<string, unknown>

/** Every failure that the SDK tells. */
export class HardwareError extends Error {
  override readonly name = 'HardwareError'
  readonly errorCode: HardwareErrorCode
  readonly params: HardwareErrorParams | undefined
  /** What callers get in place of the message. */
  toldText?: string

  /**
   * The third argument is either details or a caught error. An error becomes the `cause` and
   * leaves `params` undefined.
   */
  constructor(errorCode: HardwareErrorCode, message?: string, params?: HardwareErrorParams | Error) {
    const cause = params instanceof Error ? params : undefined
    // Only a missing message is replaced by the code's own text; an empty one is kept.
    super(message ?? HardwareErrorCodeMessage[errorCode], { cause })
    this.errorCode = errorCode
    this.params = params instanceof Error ? undefined : params
  }
}

export function TypedError(
  origin: ErrorOrigin,
  message?: string,
  params?: HardwareErrorParams | Error,
): HardwareError {
  // Has to come before the next check, since a `HardwareError` is an `Error`, too, and would lose
  // its code to RuntimeError. It is returned as it is, and `message` and `params` are ignored.
  if (origin instanceof HardwareError) return origin
  if (origin instanceof Error)
    return new HardwareError(HardwareErrorCode.RuntimeError, origin.message, origin)
  if (typeof origin === 'number') return new HardwareError(origin, message, params)
  // A text that is no known name serves as the message: 'link lost' alone gives a RuntimeError
  // that says 'link lost', while 'Runtime' with 'link lost' gives the same by its name.
  const code = codesByName[origin]
  return code === undefined
    ? new HardwareError(HardwareErrorCode.RuntimeError, message ?? origin, params)
    : new HardwareError(code, message, params)
}

/** As callers get it. */
export const toErrorPayload = (
  { errorCode: code, message, toldText: error = message, params }: HardwareError,
  { connectId, deviceId }: { connectId?: string; deviceId?: string },
): HardwareErrorPayload => ({ code, error, params, connectId, deviceId })
