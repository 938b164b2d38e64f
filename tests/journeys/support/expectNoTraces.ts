import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { passcode } from './createWallet'
import { readTraces } from './readTraces'

/** Neither the passcode nor other secrets may stay on the device in clear. */
export const expectNoTraces = async (page: Page, secrets: readonly string[] = []): Promise<void> => {
  const traces = await readTraces(page)
  for (const secret of [`"${passcode}"`, ...secrets]) expect(traces).not.toContain(secret)
}
