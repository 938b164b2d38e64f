/*
 * Pairs a fresh app with a simulated hardware device and gives back the phone together with the
 * device's window. The two pages take turns, so each step has to wait for what the other side has
 * asked.
 */
import type { Page } from 'playwright-core'
import { enterPin } from './enterPin'
import { openPhone } from './openPhone'

const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click()
}

/** A new phone whose only wallet is on a simulated device, which is in a window of its own. */
export const connectDevice = async ({ url, model = 'Ulvo' }: { url: string; model?: 'Ulvo' | 'Tarnel' }) => {
  const phone = await openPhone({ url, reducedMotion: 'reduce' })
  const { page } = phone
  // Listening starts before the click that opens the window, or its event could be missed.
  // Awaiting it here would wait forever.
  const opening = page.context().waitForEvent('page')
  await press(page, 'Get started', /^Add an existing wallet/, /^Hardware wallet/, `Kelvra ${model}`)
  await press(page, 'Open the simulated device')
  const device = await opening
  await device.getByRole('radio', { name: model, exact: true }).click()
  await press(page, new RegExp(`^${model}`))
  await device.getByText('Prove that this device is genuine').waitFor()
  await press(device, 'Confirm')
  if (model === 'Tarnel') await press(page, 'Enter on device')
  await enterPin(device)
  // Either model is expected to give the same account, so one address ends the wait.
  await page.getByText('0x9858…').waitFor()
  return { ...phone, device }
}
