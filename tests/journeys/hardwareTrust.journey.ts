/*
 * Drives the wallet and a simulated device in two browser windows, to check which wallets a device
 * yields and when it is turned down. openDevice brings each test to the same point and returns
 * both pages. From there control goes back and forth: a press in the wallet raises a question, and
 * the device's window answers it. The app is started once for all tests.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { waitForWallet } from './support/createWallet'
import { enterPin } from './support/enterPin'
import { fillInSend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp()

/**
 * Presses the buttons one after another, each click waiting for its button to appear, so one call
 * can walk through several screens. A string must be the whole name, whereas a pattern such as
 * /^Ulvo/ also finds names that go on after it.
 */
const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click()
}
const turn = (device: Page, name: string) => device.getByRole('switch', { name, exact: true }).click()
const enterPassphrase = async (page: Page, passphrase: string) => {
  const field = page.getByRole('textbox', { name: 'Enter passphrase' })
  await field.fill(passphrase)
  const repeated = page.getByRole('textbox', { name: 'Enter it again' })
  // isVisible answers at once without waiting, so the second field is filled only when the form
  // shows it beside the first.
  if (await repeated.isVisible()) await repeated.fill(passphrase)
  await press(page, 'Confirm')
}

/** As far as the device, whose window stands beside the wallet. */
async function openDevice() {
  const { page, errors } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  await press(page, 'Get started', /^Add an existing wallet/, /^Hardware wallet/, 'Kelvra Ulvo')
  // Waiting starts before the press, because a window that opened earlier than the listener would
  // be missed.
  const opening = page.context().waitForEvent('page')
  await press(page, 'Open the simulated device')
  return { page, errors, device: await opening }
}

it('makes no wallet of a counterfeit that reports all that is published', async () => {
  const { page, device } = await openDevice()
  await turn(device, 'Counterfeit')
  await press(page, /^Ulvo/)
  await press(device, 'Confirm')
  await page.getByText(/isn’t a genuine device/).waitFor()
  // Loading the app afresh shows what was kept: with a stored wallet it would not begin at "Get
  // started".
  await page.goto(app.url)
  await page.getByRole('button', { name: 'Get started' }).waitFor()
})

it('checks a device again by itself that was in its bootloader, once it has its update', async () => {
  const { page, device, errors } = await openDevice()
  await press(device, /^Firmware, /)
  await device.getByText('The one before').click()
  await turn(device, 'Bootloader')
  await press(page, /^Ulvo/, 'Update now')
  await page.getByRole('checkbox', { name: /recovery phrase/ }).click()
  await press(page, 'Update now')
  // The update gets a minute of its own.
  await page.getByText('All updates complete').waitFor({ timeout: 60_000 })
  await press(page, 'Got it')
  // The device isn't picked a second time: its question must follow from closing the update.
  await device.getByText('Prove that this device is genuine').waitFor()
  expect(errors).toEqual([])
})

it('makes the standard wallet of a device with passphrases for who has none', async () => {
  const { page, device, errors } = await openDevice()
  await turn(device, 'Passphrases')
  await press(page, /^Ulvo/)
  await press(device, 'Confirm')
  await enterPin(device)
  await page.getByRole('textbox', { name: 'Enter passphrase' }).waitFor()
  await press(page, 'Close', 'Add the standard wallet')
  await waitForWallet(page)
  // The address of the empty passphrase, cut to its first six and last four characters:
  // 0x9858EfFD…EcaEda94 becomes 0x9858…da94.
  await page.getByText('0x9858…da94').waitFor()
  expect(errors).toEqual([])
})

it('opens a hidden wallet with its passphrase only, and takes the wallets of a device away again', async () => {
  const { page, device, errors } = await openDevice()
  await turn(device, 'Passphrases')
  await press(page, /^Ulvo/)
  await press(device, 'Confirm')
  await enterPin(device)
  await enterPassphrase(page, 'hidden')
  await waitForWallet(page)
  await page.getByText('0x74aF…7A72').waitFor()

  await page.reload()
  await fillInSend(page, { amount: '1' })
  await press(page, 'Next', 'Confirm')
  await enterPassphrase(page, 'another')
  await page.getByText('This passphrase belongs to another hidden wallet').waitFor()
  // The refused passphrase must leave no question open on the device, or the next try would meet
  // it.
  await device.getByText('Ready for the app').waitFor()
  await press(page, 'Confirm')
  await enterPassphrase(page, 'hidden')
  await press(device, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  await press(page, 'Close')

  // The switch was turned on at the start, so this second click turns passphrases off, and the
  // wallet has to offer "Turn on" before it can sign.
  await turn(device, 'Passphrases')
  await fillInSend(page, { amount: '2' })
  await press(page, 'Next', 'Confirm', 'Turn on')
  await press(device, 'Confirm')
  // count doesn't wait: the notice must be gone at this very moment.
  expect(await page.getByText('Passphrase is turned off on your device').count()).toBe(0)
  await press(page, 'Confirm')
  await enterPassphrase(page, 'hidden')
  await press(device, 'Confirm')
  await page.getByText('Success', { exact: true }).waitFor()
  await press(page, 'Close')

  await page.reload()
  await press(page, /^Account 1/)
  await press(page, 'Add account')
  await enterPassphrase(page, 'another')
  await page.getByText('This passphrase belongs to another hidden wallet').waitFor()
  await press(page, 'Add account')
  await enterPassphrase(page, 'hidden')
  // Nothing is left of the first try.
  await page.getByRole('button', { name: /^Account 2.*0x/ }).waitFor()

  await press(page, 'Add hidden wallet', 'Continue')
  // The passphrase refused twice for the first hidden wallet is welcome here, since it now makes a
  // wallet of its own.
  await enterPassphrase(page, 'another')
  await page.getByRole('button', { name: 'Options for Hidden 2' }).waitFor()
  await page.getByRole('button', { name: /^Ulvo/ }).click()
  await press(page, 'Add the standard wallet')
  await page.getByText('0x9858…da94').last().waitFor()
  // The name stands twice because a second button of the same name follows the first.
  await press(page, /^Options for Ulvo/, 'Remove standard wallet', 'Remove standard wallet')
  // Removing the standard wallet spares the hidden ones; removing the device further down takes
  // them all.
  await page.getByRole('button', { name: /^Options for Hidden/ }).waitFor()
  await page.getByRole('button', { name: /^Ulvo/ }).click()
  await page.getByText('The standard wallet of this device isn’t in the app').waitFor()
  await press(page, /^Options for Ulvo/, 'Remove device', 'Remove device')
  await page.getByTestId('Wallet-No-Wallet-Empty').last().waitFor()
  expect(errors).toEqual([])
})
