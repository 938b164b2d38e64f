import type { Page } from 'playwright-core'

/** An EVM network by its node's address, from the home tab on the local test chain. Its coin is COIN. */
export const addNetwork = async (
  page: Page,
  { name, nodeUrl }: { name: string; nodeUrl: string },
): Promise<void> => {
  await page.getByRole('button', { name: 'Local test chain' }).first().click()
  await page.getByRole('button', { name: 'Add network' }).click()
  await page.getByLabel('Network name').fill(name)
  await page.getByLabel('RPC address').fill(nodeUrl)
  await page.getByLabel('Currency symbol').fill('COIN')
  await page.getByRole('button', { name: 'Save' }).click()
  // The list of networks comes back for a moment, and home is to be pressed only after it.
  await page.locator('h1', { hasText: /^Networks$/ }).waitFor({ state: 'detached' })
}
