import { mkdtemp, readdir, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { createWallet } from './support/createWallet'
import { fillInSend } from './support/fillInSend'
import { openPhone } from './support/openPhone'
import { readTraces } from './support/readTraces'
import { runApp } from './support/runApp'
import { unlock } from './support/unlock'

const app = await runApp({ blockTime: 1 })
const profile = await mkdtemp(join(tmpdir(), 'kelvra-profile-'))
afterAll(() => rm(profile, { recursive: true, force: true, maxRetries: 5 }))

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Fills the files of all databases without a bucket with nonsense. */
const spoilDatabases = async () => {
  const folder = join(profile, 'Default', 'IndexedDB')
  const files = await readdir(folder, { recursive: true, withFileTypes: true })
  const spoilt = files.filter((file) => file.isFile())
  expect(spoilt).not.toEqual([])
  await Promise.all(spoilt.map((file) => writeFile(join(file.parentPath, file.name), 'spoilt'.repeat(100))))
}

test('wallets whose files were spoilt come back from the daily copy, and pay', async () => {
  const first = await openPhone({ url: app.url, profile })
  await first.page.clock.install()
  await createWallet(first.page)
  const address = (await first.page.getByText(/^0x\w{4}/).textContent()) ?? ''
  await first.page.clock.fastForward(5000)
  await expect.poll(() => readTraces(first.page)).toContain('lastDBBackupTime')
  await first.close()
  await spoilDatabases()

  const { page, errors, close } = await openPhone({ url: app.url, profile })
  await page.getByText('Your wallets are missing').waitFor()
  await press(page, 'Restore wallets')
  await unlock(page)
  await page.getByText(address).waitFor()
  await fillInSend(page, { amount: '1' })
  await press(page, 'Next')
  await press(page, 'Confirm')
  await page.getByRole('status').getByText('Success').waitFor()
  expect(errors).toEqual([])
  await close()
})
