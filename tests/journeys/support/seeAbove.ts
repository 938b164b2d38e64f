import type { Locator } from 'playwright-core'
import { expect } from 'vitest'

/** Until the whole text stands above the button. */
export async function seeAbove({ text, button }: { text: Locator; button: Locator }): Promise<void> {
  await text.waitFor()
  const top = (await button.boundingBox())?.y ?? 0
  const findEnd = async () => {
    const { y = Infinity, height = 0 } = (await text.boundingBox()) ?? {}
    return y + height
  }
  await expect.poll(findEnd).toBeLessThan(top)
}
