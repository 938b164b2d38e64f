/*
 * Walks a wallet page and a simulated signing device, each in its own window, through pairing by
 * QR code, a payment, a second account behind a passphrase and a switch to Bluetooth and back. The
 * whole walk runs once in light and once in dark, each at its own screen size, and leaves
 * screenshots of its stages. The two windows take turns: a code has to stand in one window before
 * the other is told to look at it. Besides the waits, what is checked is that the page gathered no
 * errors.
 */
import { expect, test } from 'vitest'
import { waitForWallet } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { askToSign } from './support/askToSign'
import { runApp } from './support/runApp'

const app = await runApp({ blockTime: 1, pageDir: '/tmp/airwindow/page' })
const lines = Array.from({ length: 60 }, (_, at) => `Line ${at} of a long order`)
const typed = JSON.stringify({ types: { EIP712Domain: [{ name: 'name', type: 'string' }], Order: [{ name: 'lines', type: 'string[]' }] }, primaryType: 'Order', domain: { name: 'Shop' }, message: { lines } })

test.each([['light', 390, 844], ['dark', 320, 568]] as const)('looks %s', async (colorScheme, width, height) => {
  const { page, errors, close } = await openPhone({ url: app.url, pageTitle: 'Kelvra', reducedMotion: 'reduce', colorScheme, viewport: { width, height } })
  // Clicks the names strictly in order. The last match is taken, as a page beneath may hold a
  // button of the same name; `exact` counts for strings and is ignored for patterns.
  const press = async (on: typeof page, ...names: (string | RegExp)[]) => {
    for (const name of names) await on.getByRole('button', { name, exact: true }).last().click()
  }
  // The colour scheme in the path keeps the second run from overwriting the pictures of the first.
  const shot = (on: typeof page, name: string) => on.screenshot({ path: `/tmp/airwindow/shots/${colorScheme}-${name}.png`, scale: 'css' })
  await press(page, 'Get started', /^Add an existing wallet/, /^Connect with QR codes/)
  // Listening starts before the click: a window that opened in between would be missed.
  const opening = page.context().waitForEvent('page')
  await press(page, 'Open the simulated device')
  const device = await opening
  await device.setViewportSize({ width, height })
  await press(device, 'Show its keys')
  await device.getByRole('img', { name: 'QR code' }).waitFor()
  await shot(device, 'keys')
  await press(page, 'Scan QR code', 'Use another window as the camera')
  await waitForWallet(page)
  await press(device, 'Confirm')
  await fillInSend(page, { amount: '1' })
  await press(page, 'Next', 'Confirm')
  await press(device, 'Look at another window')
  // A fixed time, not a text, decides when this picture is taken. The friend's address, awaited
  // after it, marks that the device has read the request.
  await device.waitForTimeout(900)
  await shot(device, 'reading')
  await device.getByText(friend).waitFor()
  await shot(device, 'question')
  await shot(page, 'request')
  await press(device, 'Confirm')
  await device.getByRole('img', { name: 'QR code' }).waitFor()
  await shot(device, 'answer')
  await press(device, 'Confirm')
  await press(page, 'Cancel')
  await page.reload()
  await page.getByText('0x9858…da94').waitFor()
  await page.waitForTimeout(2000)
  // Hidden one
  await device.getByRole('textbox', { name: 'Passphrase' }).fill('hidden')
  await press(device, 'Show its keys')
  await page.getByRole('button', { name: 'Account 1' }).first().click()
  await page.waitForTimeout(1500)
  await shot(page, 'accounts')
  console.log(await page.locator('body').innerText())
  await press(page, 'Add a wallet')
  // Whether this button shows again is left open: a failed click is swallowed, and the next step
  // goes on either way.
  await press(page, 'Get started').catch(() => undefined)
  await press(page, /^Add an existing wallet/, /^Connect with QR codes/)
  await press(page, 'Scan QR code', 'Use another window as the camera')
  // The passphrase leads to other keys: this address stands where 0x9858…da94 came without one.
  await page.getByText(/0x74aF…7A72/i).first().waitFor()
  await shot(page, 'hidden')
  await press(device, 'Confirm')
  await device.getByRole('radio', { name: 'Bluetooth' }).click()
  await device.getByText('Tarnel').first().click()
  await device.getByRole('radio', { name: 'Air gap' }).click()
  await shot(device, 'tarnel')
  void [askToSign, typed]
  expect(errors).toEqual([])
  await close()
})
