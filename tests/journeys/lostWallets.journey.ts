/*
 * Damages or searches the browser's own files on disk, to check that wallets survive a broken
 * database and that a reset leaves no secret behind. The tests build on each other and must run in
 * order: the first creates the wallet in a shared profile folder, the second breaks a copy of that
 * folder, and the third resets the original. A phone is closed before its files are changed or
 * counted for the last time. Both folders are removed at the end.
 */
import { cp, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, afterEach, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { fillInSend } from './support/fillInSend'
import { closePhones, openPhone } from './support/openPhone'
import { readTraces } from './support/readTraces'
import { runApp } from './support/runApp'
import { createFirstAddress } from './support/startApp'
import { unlock } from './support/unlock'

const app = await runApp({ blockTime: 1 })
const profile = await mkdtemp(join(tmpdir(), 'kelvra-profile-'))
const brokenProfile = `${profile}-broken`
// A second try opens the same files.
afterEach(closePhones)
afterAll(async () => {
  // The copy doesn't exist if the second test never ran, which force tolerates. The retries help
  // where a closing browser still holds a file.
  for (const folder of [profile, brokenProfile])
    await rm(folder, { recursive: true, force: true, maxRetries: 5 })
})

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

const listFiles = async (folder: string) => {
  // A recursive listing also names the folders, which can't be read or overwritten like files.
  const entries = await readdir(folder, { recursive: true, withFileTypes: true })
  return entries.filter((entry) => entry.isFile()).map(({ parentPath, name }) => join(parentPath, name))
}

/** Fills the files of all databases without a bucket with nonsense. */
const spoilDatabases = async () => {
  const files = await listFiles(join(profile, 'Default', 'IndexedDB'))
  // Without a file to spoil, the test would go on with an intact database and prove nothing.
  expect(files).not.toEqual([])
  await Promise.all(files.map((file) => writeFile(file, 'spoilt'.repeat(100))))
}

test('wallets whose files were spoilt come back from the daily copy, and pay', async () => {
  const first = await openPhone({ url: app.url, profile })
  // The page's clock must be in place before the app sets its timers, so that five seconds can be
  // skipped below.
  await first.page.clock.install()
  await createWallet(first.page)
  const address = (await first.page.getByText(/^0x\w{4}/).textContent()) ?? ''
  await first.page.clock.fastForward(5000)
  // On a busy machine, the home page may only now begin to wait.
  await first.page.waitForFunction(() => 'kelvra:wallets_copied_at' in localStorage)
  // A running browser could still write to the files that are about to be spoilt.
  await first.close()
  await spoilDatabases()

  const { page, errors, close } = await openPhone({ url: app.url, profile })
  await page.getByText('Your wallets are missing').waitFor()
  await press(page, 'Restore wallets')
  await unlock(page)
  await page.getByText(address).waitFor()
  // The address alone could come from a list. A payment shows that the key has come back as well.
  await fillInSend(page, { amount: '1' })
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByRole('status').getByText('Success').waitFor()
  expect(errors).toEqual([])
  await close()
  // Each phone with files of its own starts a browser.
}, 240_000)

test('files that the browser can neither read nor delete are left behind', async () => {
  // Only the copy is broken, as the next test needs the original with its wallet.
  await cp(profile, brokenProfile, { recursive: true })
  const files = await listFiles(join(brokenProfile, 'Default', 'IndexedDB'))
  // LevelDB, in which Chromium keeps IndexedDB, can't open a database whose MANIFEST is missing.
  // The other files stay where they are.
  await Promise.all(files.filter((file) => file.includes('MANIFEST')).map((file) => rm(file)))

  const { page, close } = await openPhone({ url: app.url, profile: brokenProfile })
  await press(page, 'Try again')
  await press(page, 'Restore wallets')
  await page.getByText('Open the printed address').waitFor()
  await page.goto(createFirstAddress(app.url))
  await unlock(page)
  // What was restored must have been stored, so the passcode is asked for again after a reload.
  await page.reload()
  await unlock(page)
  await close()
})

test('after a reset, no file of the browser holds a secret', async () => {
  const { page, close } = await openPhone({ url: app.url, profile })
  await page.getByRole('heading', { name: 'Enter your passcode' }).waitFor()
  // It is encrypted, but six digits are soon tried out.
  const [, secret = ''] = /"credential":"([^"]{60,})"/.exec(await readTraces(page)) ?? []
  // Where its files are compressed, one piece may be cut in two.
  const pieces = [60, 40, 20].map((end) => secret.slice(-end).slice(0, 20))
  // Counts the files that hold at least one of the three pieces. They are 20 characters each and
  // together make up the last 60 of the secret, so a single cut leaves at least two of them whole.
  const findSecret = async () => {
    // While the browser runs, some come and go.
    const read = (file: string) => readFile(file, 'latin1').catch(() => '')
    const texts = await Promise.all((await listFiles(profile)).map(read))
    return texts.filter((text) => pieces.some((piece) => text.includes(piece))).length
  }
  // The search must find the secret first, or finding none after the reset would mean nothing.
  await expect.poll(findSecret).toBeGreaterThan(0)

  await press(page, 'Forgot it?')
  await page.getByRole('checkbox').click()
  await press(page, 'Reset')
  await page.getByRole('button', { name: 'Get started' }).waitFor()
  // Counted only once the browser has ended, when it no longer writes or tidies its files.
  await close()
  expect(await findSecret()).toBe(0)
})
