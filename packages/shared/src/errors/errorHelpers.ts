import type { EKelvraErrorClassNames } from './EKelvraErrorClassNames'
import { readErrorFields } from './readErrorFields'
import { toPlainErrorObject } from './toPlainErrorObject'

export { normalizeErrorProps } from './normalizeErrorProps'
export { toPlainErrorObject }

const handledErrors = new WeakSet<object>()

export const errorHelpers = {
  toPlainErrorObject,

  /** Of live errors and of plain copies. */
  isErrorByClassName({
    error,
    className,
  }: {
    error: unknown
    className: EKelvraErrorClassNames | readonly EKelvraErrorClassNames[]
  }): boolean {
    const own = readErrorFields(error).className
    return own !== undefined && [className].flat().includes(own)
  },

  /** For a failure that is expected and handled: what reports errors by itself passes over it. */
  autoPrintErrorIgnore(error: unknown): void {
    if (typeof error === 'object' && error !== null) handledErrors.add(error)
  },

  isAutoPrintIgnored: (error: unknown): boolean =>
    typeof error === 'object' && error !== null && handledErrors.has(error),
}
