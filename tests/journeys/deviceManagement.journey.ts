/*
 * Connects the app to a device that runs in a page of its own, then changes the device's picture,
 * name and passphrase setting. These changes are asked for in the app and answered on the device,
 * and pictures are judged by the pixels that the device's page really shows. The chain starts
 * before the app, which needs its address, and also carries the NFT that the first test mints.
 */
import erc721 from '@openzeppelin/contracts/build/contracts/ERC721PresetMinterPauserAutoId.json'
import { ContractFactory } from 'ethers'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { connectDevice } from './support/connectDevice'
import { openNode } from './support/openNode'
import { runApp } from './support/runApp'
import { runChain } from './support/runChain'

const chain = await runChain()
const app = await runApp({ nodeUrl: chain.url })

const address = '0x9858EfFD232B4033E47d90003D41EC34EcaEda94'

const press = async (page: Page, ...names: (string | RegExp)[]) => {
  // Pressed in the order given, each after the last. "exact" counts only for strings, so rows
  // whose names go on after the title are given as patterns, such as /^Security/.
  for (const name of names) await page.getByRole('button', { name, exact: true }).last().click()
}

const openDevicePage = async (page: Page, model: string) => {
  await press(page, 'Settings', /^Security/, /^Device management/, new RegExp(model))
}

/** Red above, white below. */
const takePhoto = async (page: Page) => {
  const scene = await page.context().newPage()
  // Both colours stop at 50%, so they meet in a sharp edge and don't blend. Each half is thus one
  // plain colour, and its average can be compared with a fixed value.
  await scene.setContent('<body style="background:linear-gradient(red 50%, white 50%) fixed">')
  const buffer = await scene.screenshot({ type: 'jpeg' })
  await scene.close()
  return { name: 'photo.jpg', mimeType: 'image/jpeg', buffer }
}

const showPhoto = async (page: Page, device: Page) => {
  const photo = await takePhoto(page)
  // The wait starts before the press, since a file chooser that opened earlier would be missed.
  const choosing = page.waitForEvent('filechooser')
  await press(page, 'Add a picture')
  await (await choosing).setFiles(photo)
  await press(page, 'Confirm', 'Show on the device')
  await press(device, 'Confirm')
  await page.getByText('Your device shows the new picture').waitFor()
}

/** How red, green and blue the device's picture is in its upper and its lower half, from 0 to 1. */
const readPicture = (device: Page) =>
  device
    .locator('img')
    .first()
    .evaluate(async (image: HTMLImageElement) => {
      // Until the image is decoded its natural size may be 0, and there would be nothing to draw.
      await image.decode()
      const { naturalWidth: width, naturalHeight: height } = image
      const context = new OffscreenCanvas(width, height).getContext('2d')
      context?.drawImage(image, 0, 0)
      // The two numbers are the upper edges of the halves. A picture 240 high is read from 0 and
      // from 120, 120 rows each time.
      return [0, height / 2].map((top) => {
        const { data = [] } = context?.getImageData(0, top, width, height / 2) ?? {}
        return [0, 1, 2].map((colour) => {
          // The bytes come in fours: red, green, blue and opacity. The remainder picks one colour,
          // and opacity, remainder 3, is never asked for.
          const values = [...data].filter((_, at) => at % 4 === colour)
          // An average byte of 76 gives 76 / 255 = 0.298, rounded to 0.3. Tenths are coarse enough
          // to swallow the small losses of JPEG.
          return Math.round((values.reduce((sum, value) => sum + value, 0) / values.length / 255) * 10) / 10
        })
      })
    })

test('an Ulvo shows a photo, then an NFT that it holds', async () => {
  const { page, device, errors } = await connectDevice({ url: app.url })
  // Only the device can prove where bought coins go.
  await press(page, 'More')
  await page.getByText('Buy', { exact: true }).click()
  await page.getByText('Not verified', { exact: true }).waitFor()
  await press(page, 'Close')
  await openDevicePage(page, 'Ulvo')
  await press(page, /^Change to Bitcoin-only firmware/, 'Update now')
  // The change of firmware goes only as far as its warning. It is cancelled there, as the rest of
  // the test needs the device as it is.
  const warning = page.getByRole('dialog').getByText('Changing the firmware type erases everything')
  await warning.waitFor()
  await press(page, 'Cancel')
  await warning.waitFor({ state: 'detached' })
  await press(page, 'Close', /^Add wallpaper/)
  await showPhoto(page, device)
  const [red, white] = [
    [1, 0, 0],
    [1, 1, 1],
  ]
  expect(await readPicture(device)).toEqual([red, white])

  const node = openNode(chain.url)
  const picture =
    '<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 9 9"><path fill="blue" d="M0 0h9v9H0z"/></svg>'
  // Picture and description are both data addresses, so nothing has to be hosted. They are encoded
  // because a raw "#" or quote would cut them short or break them.
  const about = { name: 'Sea', image: `data:image/svg+xml,${encodeURIComponent(picture)}` }
  const issuer = await node.getSigner(0)
  // The contract appends the token's number to this base address. Behind the closing "#" it is a
  // mere fragment, so "#0" leaves the JSON as it is. Whoever deploys the contract may also mint,
  // hence the same signer for both.
  const seas = await new ContractFactory(erc721.abi, erc721.bytecode, issuer).deploy(
    'Seas',
    'SEA',
    `data:application/json,${encodeURIComponent(JSON.stringify(about))}#`,
  )
  await seas.getFunction('mint')(address)
  node.destroy()

  await press(page, 'Back', 'Close', 'Back', 'Close')
  await page.getByRole('tab', { name: 'NFTs' }).click()
  await press(page, /Sea/, 'Show on your device')
  await press(device, 'Confirm')
  await page.getByText('Your device shows the new picture').waitFor()
  const blue = [0, 0, 1]
  expect(await readPicture(device)).toEqual([blue, blue])
  expect(errors).toEqual([])
})

test('a Tarnel shows a photo in black and white, and keeps what is changed', async () => {
  const { page, device, errors } = await connectDevice({ url: app.url, model: 'Tarnel' })
  await openDevicePage(page, 'Tarnel')
  await press(page, /^Wallpaper/)
  await showPhoto(page, device)
  const [red, white] = await readPicture(device)
  // A set with one member means that red, green and blue are equal, which is grey. Pure red turns
  // into about 0.3 of full brightness, while white stays at 1.
  expect(new Set(red)).toEqual(new Set([0.3]))
  expect(white).toEqual([1, 1, 1])

  await press(page, 'Rename device')
  await page.getByRole('textbox').fill('Pocket')
  await press(page, 'Confirm')
  await press(device, 'Confirm')
  await device.getByText('Pocket').first().waitFor()
  await page.getByRole('heading', { name: 'Pocket' }).waitFor()

  const passphrases = page.getByRole('switch', { name: 'Passphrases' })
  await passphrases.click()
  await press(device, 'Reject')
  // Being enabled again shows that the refusal has reached the app. Only then does an unchecked
  // switch prove that nothing was changed.
  await expect.poll(() => passphrases.isEnabled()).toBe(true)
  expect(await passphrases.isChecked()).toBe(false)
  await passphrases.click()
  await press(device, 'Confirm')
  await expect.poll(() => passphrases.isChecked()).toBe(true)

  await press(page, /^Lock device/)
  await device.getByText('Locked').first().waitFor()
  // The wallet had its name from the device.
  await press(page, 'Back', 'Close', 'Back', 'Close', /^Account 1/)
  const addHiddenWallet = page.getByRole('button', { name: 'Add hidden wallet' })
  await addHiddenWallet.waitFor()
  // Its owner switches them off there. The list stays open meanwhile.
  await device.getByRole('switch', { name: 'Passphrases' }).click()
  await press(page, 'Options for Pocket')
  await page.getByText('Device management', { exact: true }).last().click()
  // The change was made on the device, so the app's switch has to follow it. The list, open all
  // the while, then loses the button that depends on passphrases.
  await expect.poll(() => passphrases.isChecked()).toBe(false)
  await press(page, 'Close')
  await addHiddenWallet.waitFor({ state: 'detached' })
  expect(errors).toEqual([])
})
