import { mnemonicToSeedSync } from '@scure/bip39'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { generateMnemonic } from '@secret/index'
import { createAirGapSigner } from '../../simulated-device/air-gap/createAirGapSigner'
import { airGapWindowTitle, openAirGapWindow } from './support/AirGapWindow'
import { waitForWallet } from './support/createWallet'
import { fillInSend, friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ blockTime: 1 })
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()
const scanAnswer = async (page: Page) => {
  await press(page, 'Scan the answer')
  await press(page, 'Use another window as the camera')
}

test('a device is connected, and signs a payment, by codes only', async () => {
  const signer = createAirGapSigner({
    seed: mnemonicToSeedSync(generateMnemonic()),
    isHiddenWallet: false,
    deviceId: 'device',
    name: 'My signer',
    deviceType: 'ulvo',
  })
  const { page, errors, close } = await openPhone({ url: app.url, pageTitle: airGapWindowTitle })
  const device = await openAirGapWindow(page)
  // The set-up shows its steps for a shorter time.
  await page.emulateMedia({ reducedMotion: 'reduce' })

  await press(page, 'Get started')
  await page.getByRole('button', { name: 'Add an existing wallet' }).click()
  await page.getByRole('button', { name: 'Connect with QR codes' }).click()
  await device.show(signer.showFirstKeys())
  await press(page, 'Scan QR code')
  await press(page, 'Use another window as the camera')
  await waitForWallet(page)

  await fillInSend(page, { amount: '1' })
  await press(page, 'Next')
  await press(page, 'Confirm')
  // The device still shows its keys, which is no answer.
  await scanAnswer(page)
  await page.getByText('Invalid QR code').waitFor()
  await press(page, 'Confirm')
  const request = signer.read(await device.look())
  expect(request.question.rows).toContainEqual({ label: 'To', value: friend })
  await device.show(request.answer())
  await scanAnswer(page)
  await page.getByText('-1 ETH').waitFor()
  expect(errors).toEqual([])
  await close()
})
