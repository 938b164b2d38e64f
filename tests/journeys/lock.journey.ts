/*
 * Sets a passcode through the app's own pages and then checks when the lock comes, what it hides
 * and how it ends. Each test calls openApp, which opens a phone on the gallery, switches on
 * developer mode, sets 123456 and hands back the phone; the tests share only the running app. From
 * there they lock by a stay away or by "Lock now", and then unlock, reset or use up the tries. The
 * question for the passcode counts as gone only once its heading has left the page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { leaveFor } from './support/leaveFor'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { turnOnDeveloperMode } from './support/turnOnDeveloperMode'

const app = await runApp()

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const question = (page: Page) => page.getByRole('heading', { name: 'Enter your passcode' })
const secret = 'zoo zoo zoo wrong'

/** What a screen reader finds on the page. */
const readAloud = async (page: Page): Promise<string> => {
  // The accessibility tree comes over Chromium's DevTools protocol. Ignored nodes count as empty,
  // so text that stands in the page but is kept from screen readers isn't found.
  const devtools = await page.context().newCDPSession(page)
  const { nodes } = await devtools.send('Accessibility.getFullAXTree')
  return nodes.map(({ ignored, name }) => (ignored ? '' : name?.value)).join('\n')
}

/** With the passcode 123456. */
const openApp = async ({ isErasedByTries = false } = {}) => {
  const phone = await openPhone({ url: `${app.url}/gallery` })
  const { page } = phone
  await page.getByRole('button', { name: 'Button', exact: true }).waitFor()
  await turnOnDeveloperMode(page)
  await page.reload()
  await press(page, 'Lock')
  await press(page, 'Ask for the password')
  if (isErasedByTries) await page.getByRole('switch', { name: 'Erase after 10 wrong tries' }).click()
  await page.getByLabel('New passcode').fill('123456')
  await page.getByLabel('Repeat the passcode').fill('123456')
  // No button is pressed after the second entry: the dialog has to close by itself.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  return phone
}

test('left alone with a secret open, the app locks it away until the passcode is entered', async () => {
  const { page, errors, close } = await openApp()
  await press(page, 'Show a secret')
  // The shorter stay away must leave the secret readable, the longer one must bring the question.
  await leaveFor(page, 4)
  expect(await readAloud(page)).toContain(secret)
  await leaveFor(page, 5)
  await question(page).waitFor()

  expect(await readAloud(page)).not.toContain(secret)
  // The secret stays in the page behind the lock, so it must also be covered. Whatever is drawn
  // two pixels inside its corner mustn't belong to it.
  const topmost = await page.getByText(secret).evaluate((text) => {
    const { left, top } = text.getBoundingClientRect()
    return text.contains(document.elementFromPoint(left + 2, top + 2))
  })
  expect(topmost).toBe(false)
  // Six steps by Tab must not lead into the inert part behind the question.
  for (let tab = 0; tab < 6; tab++) {
    await page.keyboard.press('Tab')
    expect(await page.evaluate(() => document.activeElement?.closest('[inert]') ?? null)).toBeNull()
  }
  // Neither Escape nor the way back may take the question away; the next lines still need its
  // field.
  await page.keyboard.press('Escape')
  await page.evaluate(() => history.back())
  await page.getByRole('textbox').focus()
  await page.keyboard.type('654321')
  // Out of habit; the last digit was enough.
  await page.keyboard.press('Enter')
  await page.getByText('Incorrect. Try again.').waitFor()

  // Nothing is focused or cleared here, so the field must have been emptied after the wrong try
  // and have kept the keyboard.
  await page.keyboard.type('123456')
  await question(page).waitFor({ state: 'detached' })
  expect(await readAloud(page)).toContain(secret)
  await press(page, 'Confirm')
  await page.getByRole('heading', { name: 'Lock', exact: true }).waitFor()

  await page.reload()
  await question(page).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('on a small phone with its keyboard open, the field and what is wrong with it stay in sight', async () => {
  const { page, close } = await openApp()
  await press(page, 'Lock now')
  await page.setViewportSize({ width: 320, height: 568 - 260 })
  await page.getByRole('textbox').focus()
  await page.keyboard.type('654321')
  for (const part of [page.getByRole('textbox'), page.getByText('Incorrect. Try again.')]) {
    const box = await part.boundingBox()
    // Of 568 pixels the keyboard takes 260, which leaves 308. A part that isn't visible has no
    // box, and null fails the comparison, too.
    expect(box && box.y >= 0 && box.y + box.height <= 308).toBe(true)
  }
  await close()
})

test('who has forgotten the passcode can begin anew', async () => {
  const { page, close } = await openApp()
  await press(page, 'Lock now')
  await press(page, 'Forgot it?')
  await page.getByRole('checkbox').click()
  await press(page, 'Reset')
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  await question(page).waitFor({ state: 'detached' })
  await close()
})

test('the tenth wrong passcode erases the app', async () => {
  const { page, close } = await openApp({ isErasedByTries: true })
  await press(page, 'Lock now')
  for (let attempt = 0; attempt < 10; attempt++) {
    await page.getByRole('textbox').focus()
    await page.keyboard.type(`00000${attempt}`)
    // The first four tries are only told to try again. From the fifth, the tries left are counted:
    // attempt 4 waits for "5 attempt", attempt 8 for "1 attempt". The tenth gets no message, as
    // the app is erased.
    if (attempt < 9) await page.getByText(attempt < 4 ? 'Try again.' : `${9 - attempt} attempt`).waitFor()
    // Each wrong try may impose a pause. The page's clock jumps 181 minutes ahead of its own last
    // time, and the next passcode is typed only when the pause is no longer shown.
    await page.clock.setFixedTime((await page.evaluate(() => Date.now())) + 181 * 60_000)
    await page.getByText('Try again in').waitFor({ state: 'detached' })
  }
  // As on a new phone, where nothing is locked.
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  await question(page).waitFor({ state: 'detached' })
  await close()
})
