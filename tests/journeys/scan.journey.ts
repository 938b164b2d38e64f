/*
 * Shows QR codes to the wallet's camera and checks what it makes of them: a payment, a device to
 * connect, a long message in many parts, a private key, and a picture chosen from a file. `film`
 * turns texts into a video file in a shared folder, and `openPhone` takes it as what the camera
 * sees. A film must be finished before its phone opens. The folder goes when all tests are done.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createUrEncoder } from '@shared/ur/createUrEncoder'
import { writeUr } from '@shared/ur/Ur'
import { createAirGapSigner } from '../../simulated-device/air-gap/createAirGapSigner'
import { createWallet, waitForWallet } from './support/createWallet'
import { filmCodes } from './support/filmCodes'
import { friend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'

const app = await runApp({ blockTime: 1 })
const folder = await mkdtemp(join(tmpdir(), 'kelvra-films-'))
afterAll(() => rm(folder, { recursive: true }))

/**
 * The name becomes the file's name, so two films of one name would overwrite each other.
 */
const film = async (name: string, texts: string[]) => {
  const file = join(folder, `${name}.y4m`)
  await filmCodes({ file, texts })
  return file
}
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Tells whether any camera is on that the page opened from here on. */
const watchCamera = async (page: Page) => {
  // Wraps `getUserMedia` in the page and keeps the tracks of each stream it hands out. It has to
  // run before the scanner opens, and a reload would undo it.
  await page.evaluate(() => {
    const { mediaDevices } = navigator
    // Bound, because the browser refuses this method when it is called without its object.
    const open = mediaDevices.getUserMedia.bind(mediaDevices)
    const tracks: MediaStreamTrack[] = []
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted)
      tracks.push(...stream.getTracks())
      return stream
    }
    // The states are read at the time of the call, so a track that was live when it was kept shows
    // up as ended later.
    Object.assign(globalThis, { readTracks: () => tracks.map(({ readyState }) => readyState) })
  })
  // Given as a string, it runs in the page, where `readTracks` exists; the test's own scope has no
  // such function.
  return () => page.evaluate('readTracks()')
}
/**
 * The value is in wei, so 1e18 is 1 ETH and the form must show "1". 31337 is the id of the chain
 * on which it is to be paid.
 */
const payment = `ethereum:${friend}@31337?value=1e18`

test('a payment code fills in who gets how much, and is paid', async () => {
  const { page, errors, close } = await openPhone({ url: app.url, film: await film('payment', [payment]) })
  await createWallet(page)
  await page.getByText('100', { exact: true }).waitFor()
  await press(page, 'Send')
  const readTracks = await watchCamera(page)
  await press(page, 'Scan')
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  await expect.poll(() => recipient.inputValue()).toBe(friend)
  await expect.poll(() => page.getByRole('textbox', { name: 'Amount' }).inputValue()).toBe('1')
  await page.getByRole('heading', { name: 'Scan QR code' }).waitFor({ state: 'detached' })
  // One track, and ended: the camera was opened once and is off when the scanner has gone.
  expect(await readTracks()).toEqual(['ended'])
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByText('-1 ETH').waitFor()

  // A moment later, a shop asks for other coins for the same bill.
  await press(page, 'Close')
  await press(page, 'Send')
  await recipient.fill(friend)
  // 1.004 differs from the 1 just paid by 0.4%. That is near enough for the wallet to ask whether
  // the same bill is being paid twice.
  await page.getByRole('textbox', { name: 'Amount' }).fill('1.004')
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByRole('dialog', { name: 'Send this once more?' }).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('the code by which an air-gapped device is connected connects it', async () => {
  const device = { deviceId: 'scanned', name: 'Scanned wallet', deviceType: 'ulvo', isHiddenWallet: false }
  // A fixed seed gives the same keys in each run, which is why the shortened address further down
  // can be written out.
  const ur = createAirGapSigner({ ...device, seed: new Uint8Array(64).fill(7) }).showFirstKeys()
  const encoder = createUrEncoder({ ur, maxFragmentLength: 200, firstSeqNum: 0 })
  // The encoder moves on with each call, so these are 40 parts in a row, filmed one after another.
  const parts = Array.from({ length: 40 }, () => encoder.nextPart())
  const { page, errors, close } = await openPhone({
    url: app.url,
    film: await film('device', parts),
    reducedMotion: 'reduce',
  })
  await createWallet(page)
  await press(page, 'Scan QR code')
  await page.getByText('Connect this hardware wallet?').waitFor({ timeout: 60_000 })
  await press(page, 'Continue')
  await waitForWallet(page)
  await page.getByText('0x0391…Bc80').waitFor()
  expect(errors).toEqual([])
  await close()
})

test('a long message arrives although every third of its codes is missed', async () => {
  // A pattern that is the same in each run but not constant: 15 gives 225, and 16 gives 256 % 251
  // = 5.
  const ur = { type: 'bytes', cbor: Uint8Array.from({ length: 2048 }, (_, at) => (at * at) % 251) }
  const encoder = createUrEncoder({ ur, maxFragmentLength: 30, firstSeqNum: 0 })
  // Of 135 codes, those at 2, 5, 8 and so on are dropped, which leaves 90. At 30 bytes a piece,
  // 2048 bytes need 69 pieces, as 68 hold 2040. What a dropped code held has to be won back from
  // later ones, which may mix several pieces.
  const parts = Array.from({ length: 135 }, () => encoder.nextPart()).filter((_, at) => at % 3 !== 2)
  const { page, errors, close } = await openPhone({ url: app.url, film: await film('message', parts) })
  await createWallet(page)
  await press(page, 'Scan QR code')
  // Progress has to be seen on the way, before the whole message is there.
  await page.getByText(/^\d+% read/).waitFor()
  await page.getByText('Message from a hardware wallet').waitFor({ timeout: 60_000 })
  await page.getByText(writeUr(ur)).waitFor()
  expect(errors).toEqual([])
  await close()
})

test('without a camera, a picture of the code will do', async () => {
  const { page, errors, close } = await openPhone({
    url: app.url,
    film: await film('unseen', [payment]),
    permissions: [],
  })
  await createWallet(page)
  await press(page, 'Receive')
  await page.getByRole('button', { name: 'Receive from another wallet' }).click()
  const address = (await page.getByTestId('receive-address').textContent()) ?? ''
  // The image's parent is what gets photographed, and the mark is found as an element that follows
  // the parent of that one.
  const code = page.getByRole('img', { name: 'QR code' }).locator('..')
  const mark = code.locator('xpath=../following-sibling::*')
  await mark.waitFor()
  // At 200% zoom it has to fit, too. The network's mark, which hides too much of a small code, goes a moment later.
  await page.setViewportSize({ width: 195, height: 422 })
  await mark.waitFor({ state: 'hidden' })
  // Taken while the code is small and the mark is gone. Only then does the window grow back to its
  // usual size.
  const picture = await code.screenshot()
  await page.setViewportSize({ width: 390, height: 844 })
  await press(page, 'Back')
  await press(page, 'Close')

  await press(page, 'Scan QR code')
  await page.getByText('The camera isn’t allowed').waitFor()
  // Waiting for the chooser has to start together with the press, or the event could pass before
  // anyone listens.
  const [chooser] = await Promise.all([page.waitForEvent('filechooser'), press(page, 'Choose a picture')])
  await chooser.setFiles({ name: 'code.png', mimeType: 'image/png', buffer: picture })
  await page.getByRole('heading', { name: 'Address' }).waitFor()
  await page.getByText(address).waitFor()
  await page.getByRole('dialog').getByRole('button', { name: 'Send' }).click()
  const recipient = page.getByRole('textbox', { name: 'Recipient' })
  // The scanned address is the wallet's own from the Receive page, so the picture was read without
  // a wrong character.
  await expect.poll(() => recipient.inputValue()).toBe(address)
  expect(errors).toEqual([])
  await close()
})

test('a key is scanned into its field, also before there is a wallet', async () => {
  const key = '4c0883a69102937d6231471b5dbb6204fe5129617082792ae468d01a3f362318'
  const { page, errors, close } = await openPhone({ url: app.url, film: await film('key', [key]) })
  await press(page, 'Get started')
  await page.getByRole('button', { name: /^Add an existing wallet/ }).click()
  await page.getByRole('button', { name: /^Private key/ }).click()
  await press(page, 'Scan')
  const field = page.getByRole('textbox').last()
  // The key goes into the field as it was filmed, with no wallet in place yet.
  await expect.poll(() => field.inputValue()).toBe(key)
  expect(errors).toEqual([])
  await close()
})
