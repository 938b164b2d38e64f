/*
 * Walks a phone page and a second page, the simulated device, through adding a hardware wallet and
 * sending an amount, and leaves screenshots and printed page texts instead of assertions. The
 * variable device stands first for the phone page itself, then for the window that the app opens,
 * and finally for one opened by hand after that window was closed. An error on the way is printed,
 * so that the last screenshots and the collected errors still come out.
 */
import type { Page } from 'playwright-core'
import { it } from 'vitest'
import { fillInSend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ pageDir: '/tmp/SERVICE/page' })
/**
 * Where several buttons match, the last in the document is clicked. Playwright ignores exact for
 * patterns, so it narrows the string names alone.
 */
const press = async (page: Page, ...names: (string | RegExp)[]) => {
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click({ timeout: 8000 })
}
it('x', async () => {
  const { page, errors } = await openPhone({ url: app.url, reducedMotion: 'reduce' })
  const shot = (name: string, of = page) => of.screenshot({ path: `/tmp/SERVICE/shots/${name}.png` })
  let device = page
  try {
    await press(page, 'Get started', /^Add an existing wallet/, /^Hardware wallet/, 'Kelvra Ulvo')
    // The wait has to begin before the click, or the new window could open unnoticed. It is
    // awaited after the click, because nothing opens until then.
    const opening = page.context().waitForEvent('page')
    await press(page, 'Open the simulated device')
    device = await opening
    await press(page, /^Ulvo/)
    await device.waitForTimeout(2000)
    await shot('a1'); await shot('d1', device)
    await press(device, 'Confirm')
    await device.waitForTimeout(3000)
    await shot('a2'); await shot('d2', device)
    await device.waitForTimeout(500)
    await press(device, '1', '2', '3', '4', 'Confirm')
    await page.getByText('Receive').first().waitFor({ timeout: 20000 })
    const say = async (name: string) => {
      await shot(name); await shot(name + 'd', device)
      console.log(name, (await device.locator('body').innerText()).slice(100, 420).replaceAll('\n', '|'), '###', (await page.locator('body').innerText()).slice(0, 700).replaceAll('\n', '|'))
    }
    await page.waitForTimeout(3000)
    await fillInSend(page, { to: '0x70997970C51812dc3A010C7d01b50e0d17dc79C8', amount: '1' })
    await press(page, 'Next')
    await page.waitForTimeout(1500)
    await say('confirmPage')
    const started = Date.now()
    await page.getByRole('button', { name: 'Confirm', exact: true }).last().click()
    await device.getByText(/0x70997970/i).first().waitFor({ timeout: 10000 })
    console.log('asked after', Date.now() - started)
    await say('asked')
    await press(device, 'Reject')
    await page.waitForTimeout(1500)
    await say('rejected')
    await page.getByRole('button', { name: 'Confirm', exact: true }).last().click()
    await device.getByText(/0x70997970/i).first().waitFor({ timeout: 10000 })
    await device.close()
    await page.waitForTimeout(2500)
    await shot('closed')
    console.log('closed', (await page.locator('body').innerText()).slice(0, 700).replaceAll('\n', '|'))
    // The new page belongs to the same browser context as the closed one, so both share storage
    // for the app's origin.
    device = await page.context().newPage()
    await device.goto(app.url + '/simulated-device.html')
    await page.bringToFront()
    await page.getByRole('button', { name: 'Confirm', exact: true }).last().click()
    // The reopened device takes the four digits again before the second Confirm answers the
    // request.
    await press(device, '1', '2', '3', '4', 'Confirm')
    await press(device, 'Confirm')
    await page.waitForTimeout(1500)
    await say('paid')
  } catch (error) { console.log(String(error)) }
  await shot('end'); await shot('dend', device)
  console.log(errors, (await page.locator('body').innerText()).slice(0, 600))
})
