import type { Page } from 'playwright-core'

/**
 * Its last button lies where the question before it had one: a second click there counts only half a second after that
 * question has gone, and digits are entered faster here.
 */
export const enterPin = async (device: Page) => {
  const button = (name: string) => device.getByRole('button', { name, exact: true }).last()
  for (const digit of '1234') await button(digit).click()
  await button('Confirm').press('Enter')
}
