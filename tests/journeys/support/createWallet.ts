import type { Page } from 'playwright-core'
import { passcode } from './passcode'
import { putWallet } from './preparedWallets'
import { unlock } from './unlock'

export { passcode }

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Sets the first passcode of the app, when it is asked for. */
export const setPasscode = async (page: Page): Promise<void> => {
  await page.getByText('New passcode').waitFor()
  await page.keyboard.type(passcode + passcode)
}

/** Until the set-up is over and the home tab is in front. Its steps may be gone before anybody sees them. */
export const waitForWallet = (page: Page): Promise<void> =>
  page.waitForURL(({ pathname }) => pathname === '/')

/** Shows the phrase and answers the questions about it. */
export const backUpPhrase = async (page: Page): Promise<string[]> => {
  await press(page, 'Back up now')
  await press(page, 'Show recovery phrase')
  const places = page.getByRole('listitem').filter({ hasText: /^\d+[a-z]+$/ })
  await places.first().waitFor()
  const words = (await places.allTextContents()).map((text) => text.replace(/\d+/, ''))

  await press(page, 'I’ve written them down')
  const questions = page.getByRole('radiogroup', { name: 'Word' })
  await questions.first().waitFor()
  for (const question of await questions.all()) {
    const place = Number((await question.getAttribute('aria-label'))?.replace(/\D/g, ''))
    await question.getByRole('radio', { name: words[place - 1], exact: true }).click()
  }
  await press(page, 'Confirm')
  return words
}

/** As `createWallet`, through the screens: where servers are out of order, or the steps back count. */
export const createWalletByHand = async (page: Page, { isBackedUp = true } = {}): Promise<string[]> => {
  // The set-up shows its steps for a shorter time.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await press(page, 'Get started')
  await page.getByRole('button', { name: 'Create a new wallet' }).click()
  const phrase = isBackedUp ? await backUpPhrase(page) : []
  if (!isBackedUp) await press(page, 'Back up later')
  await setPasscode(page)
  await waitForWallet(page)
  await page.emulateMedia({ reducedMotion: null })
  return phrase
}

/**
 * From the first screen of an empty app to a new wallet on the home tab, whose phrase it answers. Without a backup that
 * tab offers one in place of sending and receiving, and the phrase stays unknown.
 */
export const createWallet = async (page: Page, { isBackedUp = true } = {}): Promise<string[]> => {
  const phrase = await putWallet({
    page,
    isBackedUp,
    make: () => createWalletByHand(page, { isBackedUp }),
  })
  await unlock(page)
  return phrase
}
