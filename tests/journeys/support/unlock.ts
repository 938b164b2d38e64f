import type { Page } from 'playwright-core'
import { passcode } from './passcode'

/** After a start of the app with a wallet. */
export const unlock = async (page: Page): Promise<void> => {
  await page.getByRole('heading', { name: 'Enter your passcode' }).waitFor()
  // Over a site, the field takes nothing until the site stands still.
  const field = page.getByRole('textbox', { name: 'Enter your passcode' }).and(page.locator(':read-write'))
  await field.focus()
  await page.keyboard.type(passcode)
  await page.getByRole('heading', { name: 'Enter your passcode' }).waitFor({ state: 'detached' })
}
