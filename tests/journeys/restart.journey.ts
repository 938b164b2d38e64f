/*
 * Restarts the wallet's host under a page that stays open, and checks that the page notices a
 * chain and a build it didn't start with. `restart` swaps the shared `host` for a new one on the
 * same port, so the page's address stays valid and its socket can come back. The test first makes
 * sure that the page is connected, and then changes one thing at a time.
 */
import { mkdir, mkdtemp, readFile, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, expect, test } from 'vitest'
import { evmChain } from '../../device-host/chains/evm/evmChain'
import { solChain } from '../../device-host/chains/sol/solChain'
import { startDeviceHost } from '../../device-host/startDeviceHost'
import { createWallet } from './support/createWallet'
import { closePhones, openPhone } from './support/openPhone'
import { runChain } from './support/runChain'

const chain = await runChain()
const evm = evmChain({ nodeUrl: chain.url })
const stateDir = await mkdtemp(join(tmpdir(), 'kelvra-restart-'))
const usual = { stateDir, pageDir: 'dist/page', chains: [evm] }
let host = await startDeviceHost({ ...usual, port: 0 })
/**
 * The changes hold for one start: each begins from `usual` again, so the restart with the next
 * build is back to the one EVM chain.
 */
const restart = async (changes: Partial<typeof usual>) => {
  await host.stop()
  host = await startDeviceHost({ ...usual, port: host.port, ...changes })
}
afterAll(async () => {
  // Pages go first and the folder last, after the host that keeps its state there has stopped.
  await closePhones()
  await host.stop()
  await rm(stateDir, { recursive: true, force: true })
})

/** Nothing of the former one is there any more. */
const writeNextBuild = async () => {
  const pageDir = join(stateDir, 'page')
  await mkdir(pageDir, { recursive: true })
  const page = await readFile('dist/page/index.html', 'utf8')
  // The new names are what makes it another build: /assets/a.js becomes /assets/next-a.js. No such
  // files are written, so the old names and the new ones both lead nowhere.
  await writeFile(join(pageDir, 'index.html'), page.replaceAll('/assets/', '/assets/next-'))
  return pageDir
}

test('an open page learns what the wallet was started again with: another network, and another build', async () => {
  // A try that failed leaves another network and another build behind.
  await restart({})
  const { page } = await openPhone({ url: host.createAddress() })
  let hasSocket = false
  // A new document starts without a connection, whatever the one before it had.
  page.on('domcontentloaded', () => {
    hasSocket = false
  })
  page.on('websocket', (socket) =>
    socket.on('framereceived', ({ payload }) => {
      // Socket.IO's way to say that the page was let in.
      hasSocket ||= String(payload).startsWith('40')
    }),
  )
  await createWallet(page)
  // By it, the page learns of the restart.
  await expect.poll(() => hasSocket).toBe(true)
  // `isVisible` answers at once, so the list must be drawn first, which "Add network" tells.
  // Closing it again lets the poll below open it afresh on each try.
  const lists = async (network: string) => {
    await page.getByTestId('account-network-trigger-button').click()
    await page.getByText('Add network').waitFor()
    const isListed = await page.getByText(network).isVisible()
    await page.getByRole('button', { name: 'Close' }).click()
    return isListed
  }
  expect(await lists('Local test Solana')).toBe(false)
  await restart({ chains: [evm, solChain()] })
  await expect.poll(() => lists('Local test Solana'), { timeout: 30_000 }).toBe(true)

  await restart({ pageDir: await writeNextBuild() })
  await page.getByRole('button', { name: 'Settings' }).click()
  await page.getByText('The app was updated').waitFor()
  await page.getByRole('button', { name: 'Reload' }).waitFor()
})
