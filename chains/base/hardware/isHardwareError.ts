/*
 * Recognises hardware errors by their fields instead of instanceof, which fails once an error has
 * been turned into plain data.
 */
import { EKelvraErrorClassNames } from '@shared/errors'
import { readErrorFields } from '@shared/errors/readErrorFields'

/** Also of errors that arrived as plain data. */
export function isHardwareError({ error }: { error: unknown }): boolean {
  // One mark is enough, be it the flag or a class name.
  const { className, $isHardwareError } = readErrorFields(error)
  return (
    $isHardwareError === true ||
    className === EKelvraErrorClassNames.KelvraHardwareError ||
    className === EKelvraErrorClassNames.UnknownHardwareError
  )
}
