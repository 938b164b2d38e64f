import { KelvraLocalError } from '@shared/errors'

/** The state store marks a promise that it holds by these fields. */
export function ensureNotPromise(value: unknown): void {
  if (typeof value !== 'object' || value === null) return
  if ('orig' in value && value.orig && 'value' in value && value.value && 'status' in value && value.status) {
    throw new KelvraLocalError('jotai value should not be a promise')
  }
}
