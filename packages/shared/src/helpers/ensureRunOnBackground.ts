import { KelvraLocalError } from '@shared/errors'

/** The background sets the mark when it is loaded; on the phone screens share its runtime. */
export function ensureRunOnBackground(): void {
  if (!Reflect.get(globalThis, '$kelvraIsInBackground')) {
    throw new KelvraLocalError('This runs in the background only')
  }
}
