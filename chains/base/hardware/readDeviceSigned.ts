import { SignedOtherwiseError } from '@shared/errors'
import { toPlainErrorObject } from '@shared/errors/toPlainErrorObject'

/** A device can answer anything. What can't even be read is refused like any other wrong signature. */
export function readDeviceSigned<Signed>(read: () => Signed): Signed {
  try {
    return read()
  } catch (error) {
    if (error instanceof SignedOtherwiseError) throw error
    throw new SignedOtherwiseError(toPlainErrorObject(error).message)
  }
}
