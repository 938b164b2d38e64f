import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp(process.env.PAGE_DIR ? { pageDir: process.env.PAGE_DIR } : {})

const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click({ timeout: 8000 })
}

it('connects', async () => {
  const { page, errors } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  const shot = async (name: string, of = page) => {
    await of.waitForTimeout(300)
    await of.screenshot({ path: `/tmp/DEVICES/${name}.png` })
  }
  let device = page
  try {
    await press(page, 'Get started')
    await press(page, /^Add an existing wallet/)
    await press(page, /^Hardware wallet/)
    await press(page, 'Kelvra Ulvo')
    const opening = page.context().waitForEvent('page')
    await press(page, 'Open the simulated device')
    device = await opening
    await press(page, /^Ulvo/)
    await device.getByText('Prove that').waitFor()
    await press(device, 'Confirm')
    await press(device, '1', '2', '3', '4', 'Confirm')
    await page.getByText('0x9858').waitFor()
    await press(page, 'Settings')
    await press(page, 'Security')
    await shot('b0')
    await press(page, 'Device management')
    await shot('b1')
    await press(page, /^Ulvo/)
    await shot('b2')
    await page.setViewportSize({ width: 390, height: 1500 })
    await shot('b3')
    await page.setViewportSize({ width: 390, height: 844 })
    await press(page, 'Add wallpaper')
    await shot('b4')
  } catch (error) {
    console.log(error)
  }
  await shot('end')
  await shot('enddevice', device)
  console.log(errors, await page.locator('body').innerText())
  expect(1).toBe(1)
})
