/*
 * Adds a hardware wallet by way of a simulated device and breaks off the confirmation of one
 * payment in several ways: in the app, on the device, by key, by leaving the page, at the PIN and
 * by closing the device's window. After each of them the same payment has to be confirmable again,
 * until it goes through at the end. App and device are two pages of one browser context.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { waitForWallet } from './support/createWallet'
import { fillInSend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { seeAbove } from './support/seeAbove'

const { url } = await runApp()

const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click()
}

/** By the digits that the device shows. */
async function typePin({ page, device }: { page: Page; device: Page }) {
  const keypad = device.getByRole('region')
  await keypad.getByText('Enter the PIN').waitFor()
  // Each digit stands on a line of its own, so the multiline pattern finds them in reading order,
  // row by row, and skips the other text.
  const digits: string[] = (await keypad.innerText()).match(/^\d$/gm) ?? []
  for (const digit of '1234') {
    // The app's keys are named by place, not by digit. If the device shows a digit sixth, its
    // place is 5, which is row 2 and column 3.
    const place = digits.indexOf(digit)
    await press(page, `Row ${Math.floor(place / 3) + 1}, column ${(place % 3) + 1}`)
  }
  await press(page, 'Confirm')
}

test('whatever ends a device’s question ends its call, and the next one works', async () => {
  const { page, errors } = await openPhone({ url, reducedMotion: 'reduce' })
  const openDevice = async () => {
    // Listened for before the press, as the window could otherwise open unnoticed.
    const opening = page.context().waitForEvent('page')
    await press(page, 'Open the simulated device')
    const device = await opening
    await device.getByRole('region').waitFor()
    return device
  }
  await press(page, 'Get started', /^Add an existing wallet/, /^Hardware wallet/, 'Kelvra Tarnel')
  let device = await openDevice()
  await device.getByRole('radio', { name: 'Tarnel' }).click()
  await press(page, /^Tarnel/)
  await device.getByText('Prove that this device is genuine').waitFor()
  await press(device, 'Confirm')
  await typePin({ page, device })
  await waitForWallet(page)

  const question = page.getByText('Confirm on your device')
  const pinDialog = page.getByRole('dialog', { name: 'Enter your device’s PIN' })
  await fillInSend(page, { amount: '1' })
  await press(page, 'Next')
  // Each round starts with "Confirm", so it also proves that the call of the round before has
  // ended. A call left hanging would keep the question from coming up anew.
  for (const end of [
    () => press(page, 'Cancel'),
    () => press(device, 'Reject'),
    () => page.keyboard.press('Escape'),
  ]) {
    await press(page, 'Confirm')
    await question.waitFor()
    await end()
    await question.waitFor({ state: 'detached' })
  }

  // Leaving the page takes the question back, and nothing is on its way.
  await press(page, 'Confirm')
  await question.waitFor()
  await press(page, 'Back')
  await question.waitFor({ state: 'detached' })
  // Absence can't be waited for, so the notice gets two seconds to appear, and the timeout is the
  // success.
  await expect(page.getByText('This is still being sent').waitFor({ timeout: 2000 })).rejects.toThrow()
  await press(page, 'Next')

  await press(device, 'Lock')
  await press(page, 'Confirm')
  await pinDialog.waitFor()
  await press(page, 'Close')
  await pinDialog.waitFor({ state: 'hidden' })
  // A dialog that opens again takes the focus also while it moves: else nobody hears that it is there.
  await page.emulateMedia({ reducedMotion: null })
  await press(page, 'Confirm')
  await pinDialog.waitFor()
  // A node contains itself, so the focus may be on the dialog or on anything within it.
  expect(await pinDialog.evaluate((dialog) => dialog.contains(document.activeElement))).toBe(true)
  await page.emulateMedia({ reducedMotion: 'reduce' })
  // The window closes while the PIN is still being asked for. Its page object is of no use
  // afterwards, so the variable takes the new window before the PIN is typed again.
  await device.close()
  await page.getByRole('dialog', { name: 'Device not found' }).waitFor()
  device = await openDevice()
  await press(page, 'Got it')

  await page.setViewportSize({ width: 320, height: 568 })
  await press(page, 'Confirm')
  await typePin({ page, device })
  await question.waitFor()
  // All that the device shows can be compared, also in a small window.
  await page.mouse.move(160, 150)
  // The wheel scrolls what lies beneath the pointer, which is why it was first moved to the middle
  // of the 320 pixels.
  await page.mouse.wheel(0, 1000)
  await seeAbove({ text: page.getByText('Total', { exact: true }), button: question })
  await press(device, 'Confirm')
  await page.getByText('-1 ETH').waitFor()
  expect(errors).toEqual([])
})
