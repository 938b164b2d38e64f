/*
 * Opens dialogs, sheets, menus, hints and toasts from their stories, and checks who gets the
 * focus, the presses and the steps of the browser's history. Each story is opened anew for its
 * test. openTitle tells which dialog is on top by leaving out what is inert, and an empty string
 * means that none is open. Fixed waits are there where something must not happen, or where a
 * movement has to end first; everything else is waited for by its result. The tests on Back add an
 * entry marked #next, so that closing a dialog can be told from leaving the page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { runStories } from './support/runStories'
import { tellStepsLate } from './support/tellStepsLate'

const openStory = await runStories()

/**
 * Dialogs on top of each other may have buttons of the same name, and the last one in the document
 * is pressed.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).last().click()
const focusedText = (page: Page) => page.evaluate(() => document.activeElement?.textContent)
const back = (page: Page) => page.evaluate(() => history.back())

/** The title of the dialog that can be reached. */
const openTitle = (page: Page) =>
  page.evaluate(() => {
    const titles = [...document.querySelectorAll('[role=dialog] h2')]
    // Were two dialogs within reach at once, both titles would come out, as in "#1,#2", and no
    // comparison would match.
    return titles
      .filter((title) => !title.closest('[inert]'))
      .map((title) => title.textContent)
      .join()
  })

test('the focus goes into a dialog, stays there and comes back', async () => {
  const { page, errors } = await openStory('Dialog')
  await press(page, 'Nested')
  const dialog = page.getByRole('dialog', { name: '#1' })
  await dialog.waitFor()
  for (let tab = 0; tab < 8; tab++) {
    const isOutside = await page.evaluate(() => {
      const focused = document.activeElement
      // The body is what activeElement gives when nothing has the focus, so it doesn't count as
      // having escaped from the dialog.
      return focused !== document.body && !focused?.closest('[role=dialog]')
    })
    expect(isOutside).toBe(false)
    await page.keyboard.press('Tab')
  }
  await dialog.getByText('Close', { exact: true }).click()
  // Read once, without polling: the focus must be back by the time the press on Close is done.
  expect(await focusedText(page)).toBe('Nested')
  expect(errors).toEqual([])
})

test('Back and Escape close the topmost dialog only', async () => {
  const { page } = await openStory('Dialog')
  // Three dialogs will be open above this entry. One Escape and two Backs close them, and the
  // address must still have #next; only the next Back may take it away. A step left over from the
  // dialog that Escape closed would show as one Back too many.
  await page.evaluate(() => history.pushState(null, '', `${location.href}#next`))
  await press(page, 'Nested')
  await press(page, 'New')
  await press(page, 'New')
  await expect.poll(() => openTitle(page)).toBe('#3')
  await page.keyboard.press('Escape')
  await expect.poll(() => openTitle(page)).toBe('#2')
  await back(page)
  await expect.poll(() => openTitle(page)).toBe('#1')
  expect(page.url()).toContain('#next')
  await back(page)
  await expect.poll(() => openTitle(page)).toBe('')
  await back(page)
  await expect.poll(() => page.url()).not.toContain('#next')
})

test('a dialog’s form is checked before it is confirmed', async () => {
  const { page } = await openStory('Dialog')
  await press(page, 'Form')
  await press(page, 'Clear')
  await press(page, 'Save')
  await page.getByText('Enter a name').waitFor()
  // Clearing and a failed check both leave the focus in the field.
  await page.keyboard.type('Savings')
  await press(page, 'Save')
  await page.getByText('Renamed to Savings').waitFor()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
})

test('a toast never takes the focus', async () => {
  const { page } = await openStory('Toasts')
  await press(page, 'Error')
  await page.getByRole('button', { name: 'Try again' }).waitFor()
  // The toast's own button is there by now, so this is the moment at which it would have taken the
  // focus.
  expect(await focusedText(page)).toBe('Error')
})

test('typing into a sheet that is still on its way doesn’t scroll the window', async () => {
  const { page } = await openStory('Dialog')
  // A handle keeps the array alive in the page, so that scrolls after this call are still added to
  // it and can be read at the end. Scroll events of inner boxes don't bubble up to the document,
  // so only those of the window count.
  const scrolls = await page.evaluateHandle(() => {
    const places: number[] = []
    document.addEventListener('scroll', () => places.push(window.scrollY))
    return places
  })
  await press(page, 'Form')
  await page.getByRole('textbox', { name: 'Name' }).fill('Savings')
  // Gives the sheet time to arrive; a scroll that comes late in its movement would be missed
  // otherwise.
  await page.waitForTimeout(600)
  expect(await scrolls.jsonValue()).toEqual([])
})

test('with the keyboard open on a small phone, a form’s field and its buttons stay in sight', async () => {
  const { page } = await openStory('Dialog', { width: 320, height: 568 })
  await press(page, 'Form')
  // An empty name fails the check, so the form has to find room for its message, too.
  await page.getByRole('textbox', { name: 'Name' }).fill('')
  await press(page, 'Save')
  // A keyboard of 260 points leaves 308 of the 568. The lower edges of both buttons must be within
  // those 308.
  await page.setViewportSize({ width: 320, height: 568 - 260 })
  for (const name of ['Save', 'Cancel']) {
    const box = await page.getByRole('button', { name, exact: true }).boundingBox()
    expect(box && box.y + box.height).toBeLessThanOrEqual(308)
  }
  const seen = await page.getByRole('textbox', { name: 'Name' }).evaluate((field) => {
    const { left, top, width, height } = field.getBoundingClientRect()
    // Looks 4 points inside the upper and the lower edge. Both must hit the field itself, so one
    // that is half covered by the buttons or cut off by the window fails.
    return [top + 4, top + height - 4].every((y) => document.elementFromPoint(left + width / 2, y) === field)
  })
  expect(seen).toBe(true)
})

test('presses in a menu never reach the row that opened it', async () => {
  const { page } = await openStory('ActionList')
  // The menu is left in two ways, by choosing something and by a press outside it. Either could
  // fall through to the row beneath, and the count at the end covers both.
  for (const choose of [() => press(page, 'Rename'), () => page.mouse.click(200, 100)]) {
    await press(page, 'More')
    await page.getByRole('dialog', { name: 'Row' }).waitFor()
    await page.waitForTimeout(300)
    await choose()
    await page.getByRole('dialog', { name: 'Row' }).waitFor({ state: 'detached' })
  }
  await page.getByText('A row, pressed 0 times').waitFor()
})

test('a hint shows beside a resting mouse, and goes when it presses; a tap leaves none', async () => {
  const { page } = await openStory('Tooltip', { width: 1280, height: 900 })
  const copy = page.getByRole('button', { name: 'Copy', exact: true })
  const hint = page.getByRole('tooltip')
  await copy.tap()
  // Time for a hint to show up; counting right after the tap would prove nothing.
  await page.waitForTimeout(200)
  expect(await hint.count()).toBe(0)
  await copy.hover()
  await hint.waitFor()
  await copy.click()
  await hint.waitFor({ state: 'detached' })
})

test('a sheet is drawn away by its grip, and comes back when it is let go early', async () => {
  const { page } = await openStory('Popover')
  await press(page, 'Open')
  const sheet = page.getByRole('dialog', { name: 'Popover Demo' })
  await page.waitForTimeout(300)
  const draw = async (distance: number) => {
    // Measured anew for each pull, since the sheet may have moved since the last one.
    const grip = await sheet.getByTestId('sheet-grip').boundingBox()
    if (!grip) throw new Error('The sheet has no grip')
    await page.mouse.move(grip.x + grip.width / 2, grip.y + 8)
    await page.mouse.down()
    await page.mouse.move(grip.x + grip.width / 2, grip.y + 8 + distance, { steps: 8 })
    // The mouse rests before it lets go, so that the release itself has no speed and the distance
    // is what is left to judge by.
    await page.waitForTimeout(50)
    await page.mouse.up()
  }
  // 30 points are too few, and the sheet must still be there after it has had time to leave; 200
  // are enough.
  await draw(30)
  await page.waitForTimeout(400)
  expect(await sheet.isVisible()).toBe(true)
  await draw(200)
  await sheet.waitFor({ state: 'detached' })
})

test('where the browser tells of steps only afterwards, Back closes dialogs one by one, then the page', async () => {
  await tellStepsLate((await openStory('Dialog')).page)
  const { page, errors } = await openStory('Dialog')
  await press(page, 'Nested')
  // Reloads with a dialog open, so that its step may remain in the history without a dialog to go
  // with it. The counting below has to come out right all the same.
  await page.reload()
  await page.evaluate(() => history.pushState(null, '', `${location.href}#next`))
  await press(page, 'Nested')
  await press(page, 'New')
  await press(page, 'New')
  await expect.poll(() => openTitle(page)).toBe('#3')
  await back(page)
  await expect.poll(() => openTitle(page)).toBe('#2')
  // As fast as a thumb can.
  await back(page)
  await page.waitForTimeout(100)
  // The step before may not have been told of yet. Both have to count, one for #2 and one for #1,
  // and neither may go on to leave #next.
  await back(page)
  await expect.poll(() => openTitle(page)).toBe('')
  expect(page.url()).toContain('#next')
  await back(page)
  await expect.poll(() => page.url()).not.toContain('#next')
  // Forward must still reach the entry that was left, so closing the dialogs hasn't cut it off.
  await page.evaluate(() => history.forward())
  await expect.poll(() => page.url()).toContain('#next')
  expect(errors).toEqual([])
})
