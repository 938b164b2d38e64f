/*
 * Checks the dots of a metal backup plate in both directions: a pressed dot is turned into a word
 * on import, and a wallet's phrase is turned into dots on backup. The phrase must be entered and
 * then asked for before any row appears.
 */
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { expectNoTraces } from './support/expectNoTraces'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp()

test('a plate shows a phrase as dots, to those who ask, and a plate’s row can be read', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  const press = (name: string | RegExp) => page.getByRole('button', { name }).last().click()
  await press('Get started')
  await press('Add an existing wallet')
  await press(/^Import from a metal plate/)
  // Dots carry numbers that add up to a word's place in the English list, where about is fourth.
  await press(/^4$/)
  await page.getByText('4: about').waitFor()
  await page.goto(app.url)

  await createWallet(page, { isBackedUp: false })
  await press('Settings')
  await press(/^Backup/)
  await press(/^Metal plate$/)
  const start = page.getByRole('button', { name: 'Back up recovery phrase' })
  // A trial click waits until the button could be pressed without pressing it, so the page is
  // settled before it is resized.
  await start.click({ trial: true })
  // At 200% zoom it grows with its words, or they are cut.
  await page.setViewportSize({ width: 195, height: 422 })
  await expect.poll(async () => (await start.boundingBox())?.height).toBeGreaterThan(60)
  await page.setViewportSize({ width: 390, height: 844 })
  await start.click()
  await press(/^Enter recovery phrase/)
  const phrase = `${'abandon '.repeat(11)}about`
  await page.getByRole('textbox', { name: 'Word 1', exact: true }).fill(phrase)
  await press('Confirm')
  const rows = page.getByRole('listitem', { name: /^Word \d+: dots/ })
  await page.getByText('Make sure that nobody can see your screen').waitFor()
  // The warning is already on screen, so a row shown too early would be counted here.
  expect(await rows.count()).toBe(0)
  await press('Show recovery phrase')
  await rows.first().waitFor()
  const labels = await rows.evaluateAll((all) => all.map((row) => row.getAttribute('aria-label')))
  expect(labels).toEqual([
    ...Array.from({ length: 11 }, (_, at) => `Word ${at + 1}: dots under 1`),
    'Word 12: dots under 4',
  ])
  await expectNoTraces(page, [phrase])
  expect(errors).toEqual([])
  await close()
})
