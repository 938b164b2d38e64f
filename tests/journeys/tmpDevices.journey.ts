/*
 * Leads the wallpaper settings of a connected device through an upload, a refusal on the device, a
 * cancel on the page, an acceptance, a locked device and a device window closed while its question
 * is open. Each stage is kept as a picture. Once connected, a step that fails is logged and
 * pictured too, instead of failing the test.
 */
import type { Page } from 'playwright-core'
import { it } from 'vitest'
import { connectDevice } from './support/connectDevice'
import { runApp } from './support/runApp'

const app = await runApp({ pageDir: process.env.PAGE_DIR })
const press = async (page: Page, ...names: (string | RegExp)[]) => {
  // The limit of nine seconds turns a missing button into an error that the catch below can
  // picture.
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click({ timeout: 9000 })
}
it('looks', async () => {
  const { page, device, errors } = await connectDevice({ url: app.url })
  // Pictures show the page unless the device is given; the short wait lets movement settle.
  const shot = async (name: string, of = page) => {
    await of.waitForTimeout(300)
    await of.screenshot({ path: `/tmp/DEVICES/look/${name}.png` })
  }
  try {
    await press(page, /Account 1/)
    await shot('o1')
    await press(page, /^Options for Ulvo/)
    await shot('o2')
    await press(page, /^Device management/)
    await shot('o3')
    await press(page, /^Add wallpaper/)
    const upload = async (file: { name: string; mimeType: string; buffer: Buffer }) => {
      // The chooser is awaited from before the click, so that it can't open unnoticed.
      const choosing = page.waitForEvent('filechooser')
      await press(page, 'Add a picture')
      await (await choosing).setFiles(file)
    }
    // Thirteen bytes are no whole picture, whatever the name says: o4 records how the page takes
    // such a file.
    await upload({ name: 'a.heic', mimeType: 'image/heic', buffer: Buffer.from('00000018667479706865696300', 'hex') })
    await shot('o4')
    await page.getByRole('radio', { name: 'Picture 3' }).click()
    await press(page, 'Show on the device')
    await device.getByText('Change the settings').waitFor()
    await press(device, 'Reject')
    await shot('o5')
    await press(page, 'Show on the device')
    await device.getByText('Change the settings').waitFor()
    await press(page, 'Cancel')
    await shot('o6')
    await shot('o7', device)
    await press(page, 'Show on the device')
    await device.getByText('Change the settings').waitFor()
    await press(device, 'Confirm')
    await page.getByText('Your device shows').waitFor()
    await shot('o8', device)
    await press(page, /^Lock device/)
    await device.getByText('Locked').first().waitFor()
    await press(page, /^Add wallpaper/)
    await page.getByRole('radio', { name: 'Picture 5' }).click()
    await press(page, 'Show on the device')
    await shot('o9')
    // The request was made while the device was locked, so its question comes only after the
    // digits are entered.
    await press(device, '1', '2', '3', '4', 'Confirm')
    await device.getByText('Change the settings').waitFor()
    await device.close()
    await shot('oa')
    // The device is gone with its question unanswered. The long waits give the page time to show
    // what it makes of that, now and when asked once more.
    await page.waitForTimeout(4000)
    await shot('ob')
    await press(page, 'Show on the device')
    await page.waitForTimeout(9000)
    await shot('oc')
  } catch (error) {
    console.log(error)
    await shot('oerror')
  }
  console.log(errors)
})
