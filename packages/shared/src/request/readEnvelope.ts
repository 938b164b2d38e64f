/*
 * Reduces any reply body to an envelope whose known fields have the right type or are undefined; a
 * body that is no plain object gives no code at all.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { ServerApiEnvelope } from '@shared/types/serverApiEnvelope'

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

/** What there is of an envelope in a reply's body. */
export function readEnvelope(body: unknown): Partial<ServerApiEnvelope> {
  const fields = isPlainObject(body) ? body : {}
  // Unknown fields are kept, but the checked ones come later and win.
  return {
    ...fields,
    code: typeof fields.code === 'number' ? fields.code : undefined,
    message: textOf(fields.message),
    translatedMessage: textOf(fields.translatedMessage),
    disableAutoToast: fields.disableAutoToast === true,
  }
}
