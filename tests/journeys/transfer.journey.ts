/*
 * Moves a wallet from one phone to another: the old phone shows a pairing code, the new one scans
 * it from a film, and a code shown by the new phone is typed into the old one before anything is
 * sent. The new phone then asks for the old passcode, sets its own and must show the same address.
 * On the way, the old phone is shrunk and tapped hastily, to prove that what leaves can't be
 * skipped unread.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { wait } from '@shared/helpers/timingHelpers'
import { createWallet, passcode, setPasscode } from './support/createWallet'
import { filmCodes } from './support/filmCodes'
import { openPhone } from './support/openPhone'
import { runApp } from './support/runApp'
import { seeAbove } from './support/seeAbove'

const app = await runApp()
const folder = await mkdtemp(join(tmpdir(), 'kelvra-transfer-'))
afterAll(() => rm(folder, { recursive: true }))

/**
 * A string matches any part of a name here, in either case, and the first match wins.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).first().click()

/**
 * Starts on the home page and returns to it, so it can be called before and after the transfer.
 */
const readAddress = async (page: Page) => {
  await press(page, 'Receive')
  await press(page, 'Receive from another wallet')
  const address = await page.getByTestId('receive-address').textContent()
  await press(page, 'Back')
  await press(page, 'Close')
  return address
}

test('a new phone scans the old one’s code, and has its wallet', async () => {
  const old = await openPhone({ url: app.url })
  await createWallet(old.page)
  const address = await readAddress(old.page)
  await press(old.page, /^Settings/)
  await press(old.page, /^Backup/)
  await press(old.page, /^Move wallets/)
  const ownCode = old.page.getByTestId('pairing-code')
  // Polled, as the code may come after its frame.
  await expect.poll(() => ownCode.textContent()).toHaveLength(59)

  const film = join(folder, 'code.y4m')
  const link = `kelvra-wallet://cross_device_transfer/?code=${await ownCode.textContent()}`
  // The film has to be complete before the new phone opens, as it is handed over at that moment.
  await filmCodes({ file: film, texts: [link] })
  const fresh = await openPhone({ url: app.url, film })
  await press(fresh.page, 'Get started')
  await press(fresh.page, /existing wallet/)
  await press(fresh.page, /^Another device/)
  await fresh.page.getByRole('radio', { name: 'Enter code' }).click()
  await press(fresh.page, 'Scan')
  // Which device sends can be read at twice the zoom, too.
  await old.page.setViewportSize({ width: 195, height: 422 })
  const sender = old.page.getByText(/^Kelvra Android/).first()
  expect((await sender.boundingBox())?.width).toBeGreaterThan(60)
  // Who taps on still reads what leaves.
  const start = await old.page.getByRole('button', { name: 'Start transfer' }).boundingBox()
  // The place is measured once, so later taps hit whatever has come to lie there. After eight
  // taps, 150 ms apart, the page that tells what leaves must still be open.
  for (let taps = 0; start && taps < 8; taps++) {
    await old.page.touchscreen.tap(start.x + start.width / 2, start.y + start.height / 2)
    await wait(150)
  }

  await old.page.getByRole('heading', { name: /^What goes to/ }).waitFor()
  const [readOn, goOn] = ['Read on', 'Continue'].map((name) => old.page.getByRole('button', { name }))
  // Each round reads on by one step if it can and reports whether Continue may be pressed. A
  // button that isn't there yet counts as no, so that polling goes on.
  const tryToGoOn = async () => {
    if (await readOn.isVisible()) await readOn.click()
    return goOn.isEnabled({ timeout: 100 }).catch(() => false)
  }
  await expect.poll(tryToGoOn, { interval: 1000 }).toBe(true)
  await seeAbove({ text: old.page.getByText(/^Whoever has that device/), button: goOn })
  await old.page.setViewportSize({ width: 390, height: 844 })
  await old.page.getByText('Wallet 1').waitFor()
  await press(old.page, 'Continue')
  const code = (await fresh.page.getByTestId('verification-code').textContent()) ?? ''
  await old.page.getByRole('textbox', { name: 'Verification code' }).fill(code)
  await old.page.getByText('Enter your passcode').waitFor()
  await old.page.keyboard.type(passcode)
  await old.page.getByText('Sent', { exact: true }).waitFor()

  // The old passcode is needed to open what arrived; the one set afterwards belongs to the new
  // phone.
  await press(fresh.page, 'Import')
  await fresh.page.getByRole('heading', { name: 'Passcode of your other device' }).waitFor()
  await fresh.page.keyboard.type(passcode)
  await press(fresh.page, 'Continue')
  await setPasscode(fresh.page)
  await press(fresh.page, 'Done')
  expect(await readAddress(fresh.page)).toBe(address)
  expect([...old.errors, ...fresh.errors]).toEqual([])
})
