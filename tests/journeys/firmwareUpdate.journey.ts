/*
 * Leads the app and a simulated device, each in its own window of one browser context, through a
 * firmware update during set-up. The update is held up in turn by a lost network, a low battery
 * and a device that goes away while it is being sent, and each time "Try again" has to lead on.
 * After that the set-up is finished, and a device in bootloader mode has to be noticed from within
 * the wallet.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { waitForWallet } from './support/createWallet'
import { enterPin } from './support/enterPin'
import { openPhone } from './support/openPhone'
import { openWindow } from './support/openWindow'
import { runApp } from './support/runApp'

const app = await runApp()

/**
 * Presses the buttons one after the other. Each has to be visible and enabled first, so the next
 * name may belong to a page that the press before opens.
 */
const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) {
    const buttons = page.getByRole('button', { name, exact: true, disabled: false })
    await buttons.filter({ visible: true }).last().click()
  }
}

test('a device is updated before its first use, with all that can come between', async () => {
  const { page, errors } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  const context = page.context()
  await press(page, 'Get started', /^Add an existing wallet/, /^Hardware wallet/, 'Kelvra Ulvo')
  // Listening starts before the press, or the new window could open unnoticed.
  const opening = context.waitForEvent('page')
  await press(page, 'Open the simulated device')
  const device = await opening
  const batterySwitch = device.getByRole('switch', { name: 'Low battery' })
  // The old firmware and the low battery are set before the app picks the device, so its first
  // look finds them.
  await press(device, /^Firmware, /)
  await device.getByText('The one before').click()
  await batterySwitch.click()
  await press(page, /^Ulvo/)
  await press(device, 'Confirm')

  await page.getByText('An update is available').waitFor()
  await press(page, 'Update now')
  await page.getByText('Update available').waitFor()
  await page.goBack()
  await page.getByText('An update is available').waitFor()
  await context.setOffline(true)
  await press(page, 'Update now')
  await page.getByText('No connection').waitFor()
  await context.setOffline(false)
  await press(page, 'Try again')
  await page.getByText('Update available').waitFor()
  await press(page, 'Update now')
  await page.getByRole('checkbox', { name: /recovery phrase/ }).click()
  await press(page, 'Update now')
  await page.getByText('The battery is too low').waitFor()
  // The same switch once more: the battery is full enough again.
  await batterySwitch.click()
  await press(page, 'Try again')
  await press(device, 'Confirm')
  await page.getByText('Sending the update').waitFor()
  // Only after sending has begun, so that the update is cut off midway and not before its start.
  await device.close()
  await page.getByText('Your device was disconnected').waitFor({ timeout: 60_000 })

  const again = await openWindow(page)
  await again.goto(`${app.url}/simulated-device.html`)
  // The new window still waits for the update, so the device's state outlasts the window that was
  // closed.
  await again.getByText('Waits for an update', { exact: true }).waitFor()
  await press(page, 'Try again')
  await page.goBack()
  await page.getByText('Leave the update?').waitFor()
  await press(page, 'Cancel')
  await page.getByText('All updates complete').waitFor({ timeout: 60_000 })
  await page.getByText('4.20.0').waitFor()
  await press(page, 'Got it')
  // Its firmware is checked again, and the set-up goes on.
  await enterPin(again)
  await waitForWallet(page)
  // The way forward leads to the pages of before, but makes no wallet again.
  for (let step = 0; step < 7; step++) await page.goForward()
  await page.getByText('Send', { exact: true }).waitFor()
  await again.getByText('Ready for the app').waitFor()
  // A page that was passed may still ask the device: in its bootloader, it would lead to its update at once.
  await page.waitForTimeout(1500)

  await press(page, 'Settings')
  await again.getByRole('switch', { name: 'Bootloader' }).click()
  // The page's clock jumps two minutes ahead and stands still there, while its timers go on.
  await page.clock.setFixedTime(Date.now() + 120_000)
  await page.goBack()
  await page.getByText('Your device is in bootloader mode').waitFor()
  await page.goBack()
  await page.getByText('Local test chain').first().waitFor()
  // The test itself cut the network, so those errors are expected.
  expect(errors.filter((error) => !error.includes('ERR_INTERNET_DISCONNECTED'))).toEqual([])
})
