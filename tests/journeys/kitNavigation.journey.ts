/*
 * Walks through the pages, modals and tabs of the gallery's navigator, and through the wallet
 * after a reload, with Back, Forward, Escape and presses beside a modal. The place reached is
 * mostly told by the keyboard focus: focused gives the text of the control that has it, or the
 * heading of the page that has it. Since focus moves only once a page has come or gone, it is
 * polled before the next key is pressed. openDemo starts at the gallery's list, which gives Back
 * somewhere to lead to. The tests share one running app, but open a phone each.
 */
import type { BrowserContextOptions, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp()

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const back = (page: Page) => page.evaluate(() => history.back())
const title = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })

/** What a key press would go to: a thing to press by its text, and else the page that it stands on. */
const focused = (page: Page) =>
  page.evaluate(() => {
    const element = document.activeElement
    // An input has no text content, so a focused field gives an empty string, not its value or its
    // label.
    const isControl = element?.matches('[role=button], input')
    return isControl ? element?.textContent : element?.querySelector('h1')?.textContent
  })

/** Opened from the list, so that there is a page to go back to. */
const openDemo = async (options: BrowserContextOptions = {}) => {
  const phone = await openPhone({ url: `${app.url}/gallery`, ...options })
  await press(phone.page, 'Navigator')
  await title(phone.page, 'Home screen').waitFor()
  return phone
}

test('Back leads to the page before, and the focus to what had opened the next one', async () => {
  const { page, errors, close } = await openDemo()
  await expect.poll(() => focused(page)).toBe('Navigator')
  // The row in the list and the page it opens are both called Navigator, and focused can't tell
  // them apart. Once the row is hidden, the same word after Back can only mean that the focus has
  // returned to it.
  await page.getByRole('button', { name: 'Navigator', exact: true }).waitFor({ state: 'hidden' })
  await back(page)
  await title(page, 'Gallery').waitFor()
  await expect.poll(() => focused(page)).toBe('Navigator')
  expect(errors).toEqual([])
  await close()
})

test('the focus follows the pages of a modal, which Escape closes one by one', async () => {
  const { page, errors, close } = await openDemo()
  await press(page, 'Open a modal')
  await expect.poll(() => focused(page)).toBe('Send')
  await page.getByPlaceholder('Amount').fill('1')
  await press(page, 'Continue')
  await expect.poll(() => focused(page)).toBe('Confirm')

  await page.keyboard.press('Escape')
  // Each Escape may close one page only. Waiting for Continue to have the focus again keeps the
  // second press from coming while the first page is still leaving.
  await expect.poll(() => focused(page)).toBe('Continue')
  await page.keyboard.press('Escape')
  await expect.poll(() => focused(page)).toBe('Open a modal')
  expect(errors).toEqual([])
  await close()
})

test('in a wide window, Escape closes the modal in front, and then the dialog in the page beneath', async () => {
  const { page, errors, close } = await openDemo({ viewport: { width: 1280, height: 900 }, isMobile: false })
  const dialog = page.getByRole('dialog', { name: 'Send coins?' })
  await press(page, 'Ask in the page')
  // This button is in the dialog and opens a modal over it, so two things are now open that Escape
  // could close.
  await press(page, 'Enter an amount')
  await expect.poll(() => focused(page)).toBe('Send')
  await page.keyboard.press('Escape')
  await expect.poll(() => focused(page)).toBe('Enter an amount')
  // The first Escape must not go through to the dialog as well, which is why it is looked at
  // before the second one.
  expect(await dialog.isVisible()).toBe(true)
  await page.keyboard.press('Escape')
  await dialog.waitFor({ state: 'detached' })
  expect(errors).toEqual([])
  await close()
})

test('locked pages hold against Back, Escape and a press beside them until they are unlocked', async () => {
  const { page, errors, close } = await openDemo({ viewport: { width: 1280, height: 900 }, isMobile: false })
  const closeButton = page.getByRole('button', { name: 'Close', exact: true })
  // A click goes to the middle of an element by default, where the modal covers the backdrop. The
  // corner at 10, 10 is beside it.
  const pressBeside = () => page.getByTestId('modal-backdrop').click({ position: { x: 10, y: 10 } })
  await press(page, 'Open a locked modal')
  await press(page, '开始 Demo')
  await title(page, 'Config Locked Modal').waitFor()
  // Three ways out are tried in a row, and one wait serves them all: if any of them got through,
  // the heading would be gone after it.
  await page.keyboard.press('Escape')
  await back(page)
  await pressBeside()
  // Whatever leaves has moved away by then.
  await page.waitForTimeout(500)
  expect(await title(page, 'Config Locked Modal').isVisible()).toBe(true)
  expect(await closeButton.count()).toBe(0)

  // Pages beneath stay in the document and have a button of the same name, so it is looked for
  // within the group that bears the page's own title.
  const go = (from: string) =>
    page
      .getByRole('group', { name: from, exact: true })
      .getByRole('button', { name: '下一个例子', exact: true })
      .click()
  await press(page, '取消锁定')
  await go('Config Locked Modal')
  await go('Manual Locked Modal')
  await press(page, '切换锁定')
  await go('Repeat Manual Locked Modal')
  await title(page, 'Should Pop On Click Backdrop Of Modal').waitFor()
  // At first a press on the backdrop takes away just the page in front, and the focus returns to
  // the button that had opened it.
  await pressBeside()
  await expect.poll(() => focused(page)).toBe('下一个例子')
  await go('Repeat Manual Locked Modal')
  // After this switch the same press closes the whole modal, with all the pages under this one, so
  // the focus goes back to the demo's first button.
  await press(page, '切换为点击 Modal 背景时 退出整个 Modal')
  await pressBeside()
  await expect.poll(() => focused(page)).toBe('Open a locked modal')
  expect(errors).toEqual([])
  await close()
})

test('a hidden tab stands still, and catches up when it is shown', async () => {
  const { page, close } = await openDemo()
  const count = page.getByText(/^DemoRootHome Rerender Count/)
  await count.waitFor()
  await page.getByRole('tab', { name: 'form__dev_mode' }).click()
  await page.getByText('DemoRootDeveloper isFocused: true').waitFor()
  await page.waitForTimeout(6000)
  // The hidden page is still in the document, so its text can be read. It must not have been drawn
  // again in those six seconds.
  expect(await count.textContent()).toBe('DemoRootHome Rerender Count: 0')
  await page.getByRole('tab', { name: 'Wallet' }).click()
  // Exactly 1: whatever changed in the meantime is made up for by a single drawing, not by one for
  // each change.
  await expect.poll(() => count.textContent()).toBe('DemoRootHome Rerender Count: 1')
  await close()
})

test('pages that a reload closed take no press of Back or Forward', async () => {
  const { page, errors, close } = await openPhone({ url: `${app.url}/gallery` })
  // Leaves the gallery as the entry before the wallet, for the last step back to arrive at.
  await page.goto(app.url)
  await createWallet(page, { isBackedUp: false })
  const home = page.url()
  await page.getByRole('button', { name: 'Account 1' }).first().click()
  await title(page, 'Accounts').waitFor()
  await page.reload()
  await unlock(page)

  await page.evaluate(async () => {
    const { navigation } = window
    // The key belongs to the place in the history and stays the same when the entry there is
    // replaced, which the address alone wouldn't tell.
    const place = navigation.currentEntry?.key
    let hasLeft = false
    const hasReturned = new Promise<void>((resolve) => {
      navigation.addEventListener('currententrychange', () => {
        // The app may still write to the entry where it is.
        const isHere = navigation.currentEntry?.key === place
        // Counts as returned only after it has been elsewhere. A write to the same entry finds
        // hasLeft false and does nothing; Forward sets it; the next change that brings the first
        // key back resolves.
        if (isHere && hasLeft) resolve()
        hasLeft ||= !isHere
      })
    })
    // Comes after the listener is in place, or the short trip to the closed page and back could be
    // missed.
    history.forward()
    await hasReturned
  })
  await expect.poll(() => page.url()).toBe(home)
  // A script that leaves its page may get no answer out.
  await page.goBack()
  // A single step back from the wallet's home must reach the gallery, so the closed page mustn't
  // take one for itself.
  await page.waitForURL('**/gallery')
  expect(errors).toEqual([])
  await close()
})
