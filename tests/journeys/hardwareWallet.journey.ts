/*
 * Calls the SDK from a bare page and answers in the simulated device's window, without the wallet
 * app. The same address request runs through a wrong PIN, success, rejection, a closed window and
 * success in a second window. The steps build on each other, as a PIN once entered also serves the
 * requests after it.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { HardwareErrorCode as Code } from '@shared/errors/HardwareErrorCode'
import type {} from './hardwareSdk/SdkPage'
import { enterPin } from './support/enterPin'
import { openPhone } from './support/openPhone'
import { runHardwareSdk } from './support/runHardwareSdk'

const { url } = await runHardwareSdk()

const address = '0x9858EfFD232B4033E47d90003D41EC34EcaEda94'
const success = { success: true, payload: { address } }
/**
 * Failures arrive as resolved values with a code, so they are matched like successes and not
 * caught.
 */
const failure = (code: Code) => ({ success: false, payload: { code } })

const press = async (device: Page, ...names: string[]) => {
  for (const name of names) await device.getByRole('button', { name, exact: true }).click()
}

it('works with a device in a window beside the page, also when that is closed amid a question', async () => {
  const { page, errors } = await openPhone({ url })
  const search = () => page.evaluate(() => window.hardware.search())
  const opening = page.context().waitForEvent('page')
  await page.evaluate(() => window.hardware.openDevice())
  const device = await opening
  await expect.poll(search).toMatchObject([{ name: 'Ulvo (simulated)' }])
  const [{ id } = { id: '' }] = await search()
  // Returns a promise that stays pending while the device asks. The callers hold it without
  // awaiting, press the buttons, and await it last; awaiting it first would block the test.
  const getAddress = () =>
    page.evaluate(
      (connectId) =>
        window.hardware.sdk.evmGetAddress(connectId, '', {
          path: "m/44'/60'/0'/0/0",
          showOnKelvra: true,
          useEmptyPassphrase: true,
        }),
      id,
    )

  const wrong = getAddress()
  await press(device, '9', '9', '9', '9', 'Confirm')
  expect(await wrong).toMatchObject(failure(Code.PinInvalid))

  const right = getAddress()
  await enterPin(device)
  await device.getByText(address).waitFor()
  await press(device, 'Confirm')
  expect(await right).toMatchObject(success)

  // No PIN this time: the device is still unlocked from the request before.
  const rejected = getAddress()
  await device.getByText(address).waitFor()
  await press(device, 'Reject')
  expect(await rejected).toMatchObject(failure(Code.ActionCancelled))

  const other = await page.context().newPage()
  await other.goto(`${url}/simulated-device.html`)
  await other.getByText('They are in another window').waitFor()
  const left = getAddress()
  await device.getByText(address).waitFor()
  // The pending request must end with an error when its window goes, and not hang.
  await device.close()
  expect(await left).toMatchObject(failure(Code.BleDeviceDisconnected))

  // The other window has the same device now. It was off, so it is locked.
  await expect.poll(search).toMatchObject([{ id }])
  const again = getAddress()
  await enterPin(other)
  await other.getByText(address).waitFor()
  await press(other, 'Confirm')
  expect(await again).toMatchObject(success)
  expect(errors).toEqual([])
})
