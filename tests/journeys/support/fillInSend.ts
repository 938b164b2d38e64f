import type { Page } from 'playwright-core'

/** Somebody else, on the test chain. */
export const friend = '0x70997970C51812dc3A010C7d01b50e0d17dc79C8'

/** From the home tab to a send form with its fields filled in. */
export const fillInSend = async (
  page: Page,
  { to = friend, amount }: { to?: string; amount: string },
): Promise<void> => {
  // All test coins, or what an earlier payment has left of them.
  await page
    .getByText(/^(100|9\d\.\d+)$/)
    .first()
    .waitFor()
  await page.getByRole('button', { name: 'Send', exact: true }).click()
  await page.getByRole('textbox', { name: 'Recipient' }).fill(to)
  await page.getByRole('textbox', { name: 'Amount' }).fill(amount)
}
