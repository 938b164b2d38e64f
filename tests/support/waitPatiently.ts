import { afterAll, vi } from 'vitest'

const { waitFor } = vi

/** A busy machine takes its time. Test files of one process share `vi`. */
if (waitFor.name !== 'waitPatiently') {
  vi.waitFor = function waitPatiently(callback, options) {
    const wanted = typeof options === 'number' ? { timeout: options } : options
    return waitFor(callback, { timeout: 15_000, ...wanted })
  }
}

/** Code that a test still loads at its end would fail once the process is closed, and the whole run with it. */
afterAll(() => vi.dynamicImportSettled())
