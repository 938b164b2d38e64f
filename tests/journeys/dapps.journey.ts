/*
 * Puts sites into frames of a page that stands in for the wallet, and lets them talk to the
 * wallet's background over functions exposed to the browser. A request arrives through
 * askBackground, goes to handleProviderMethods and is answered by its return value, while events
 * go the other way through the send of a registered site page. The tests share two local chains,
 * and each opens a wallet of its own.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { toPlainBridgeError } from '@bridge/bridgeErrors'
import type { ProviderEvent } from '@bridge/messages'
import { createDappTestSet } from '@background/testing/createDappTestSet'
import { startSendTestChain } from '@background/testing/createSendTestSet'
import { Wallet } from 'ethers'
import { afterAll, expect, test } from 'vitest'
import { startAnvil } from '../../device-host/chains/evm/anvil/startAnvil'
import type { SiteChain } from './sites/libraries/SiteLibrary'
import type { SiteAnswer } from './sites/SitesPage'
import { openPhone } from './support/openPhone'
import { openSite } from './support/openSite'
import { runSites } from './support/runSites'

const sites = await runSites()
const chain = await startSendTestChain()
/**
 * The second node keeps its state here. The folder is removed only after that node has stopped,
 * since a running one could still write to it.
 */
const folder = await mkdtemp(join(tmpdir(), 'second-chain-'))
const secondNode = await startAnvil({ stateDir: folder, chainId: 5151 })
afterAll(async () => {
  await chain.stop()
  await secondNode.stop()
  await rm(folder, { recursive: true })
})

const first: SiteChain = { id: 31_337, name: 'First', node: chain.url }
const second: SiteChain = { id: 5151, name: 'Second', node: secondNode.url }

/** The real background answers what comes out of the frames, and a user who agrees to everything. */
const openWallet = async () => {
  const app = await createDappTestSet(chain)
  // A test can put another function here to leave a request unanswered, as the one about the site
  // that moves on does.
  app.user.onPage = app.approve
  const phone = await openPhone({ url: 'about:blank' })
  const { page } = phone
  // A request and its end come from the page as two separate calls that share just the index, so
  // the controller has to be kept between them. An unknown index is passed over.
  const running = new Map<number, AbortController>()
  await page.exposeFunction(
    'askBackground',
    async (index: number, request: { origin: string; scope: string; data: unknown }): Promise<SiteAnswer> => {
      const end = new AbortController()
      running.set(index, end)
      try {
        return await app.backgroundApi.handleProviderMethods({ ...request, signal: end.signal })
      } catch (error) {
        // Returned, not thrown: an error thrown by an exposed function reaches the page without
        // fields of its own, such as a code.
        return { error: toPlainBridgeError(error) }
      }
    },
  )
  await page.exposeFunction('endRequest', (index: number, reason: string) =>
    running.get(index)?.abort(new Error(reason)),
  )
  // Chromium keeps frames of another domain from their storage, which some libraries can't do without.
  const address = new URL(sites.url)
  address.hostname = 'wallet.apps.localhost'
  await page.goto(address.href)
  const open = (origin: string) => {
    // Registered before the frame opens, so that events sent while it loads already have a way to
    // it.
    app.backgroundApi.sitePages.add({
      origin,
      send: ({ scope, data }) => {
        const event = { scope, message: data as ProviderEvent, targetOrigin: origin }
        // The page may be closed already.
        page.evaluate((told) => window.wallet.tell(told), event).catch(() => undefined)
      },
    })
    return openSite(page, `${origin}/libraries`)
  }
  return { app, open, ...phone }
}

test.each(['ethers', 'viem', 'wagmi'])('a site works with the wallet by %s', async (library) => {
  const { app, open, close } = await openWallet()
  const { frame } = await open(sites.siteOrigin(`${library}.apps`))
  await frame.evaluate((chains) => window.openLibraries(chains), [first, second] as [SiteChain, SiteChain])
  // The function runs in the browser and can't see this file's variables, so library, operation
  // and argument travel along as one serialized tuple.
  const use = <Name extends keyof (typeof window.libraries)[string]>(name: Name, argument?: unknown) =>
    frame.evaluate(
      ([by, operation, value]) => {
        const run = window.libraries[by][operation] as (given: unknown) => Promise<unknown>
        return run(value)
      },
      [library, name, argument] as const,
    )
  const readEvents = () => frame.evaluate(() => window.heardEvents)

  expect(await use('connect')).toBe(app.address)
  await expect.poll(readEvents).toContainEqual(['accountsChanged', [app.address]])
  expect(await use('signText', 'Good day')).toBe(true)
  expect(await use('signTypedData')).toBe(true)

  const to = Wallet.createRandom().address
  // The payment resolves with its hash, 0x and 64 hexadecimal digits, before the test mines. The
  // balance is asked for only after that.
  expect(await use('pay', { to, coins: '0.1' })).toMatch(/^0x[0-9a-f]{64}$/)
  await chain.mine()
  await expect.poll(() => use('readBalance', to)).toBe('0.1')

  await use('useChain', second)
  await expect.poll(() => use('readChainId')).toBe(second.id)
  // 5151 in hexadecimal: 4096 + 1024 + 16 + 15 is 0x141f.
  await expect.poll(readEvents).toContainEqual(['chainChanged', '0x141f'])
  await use('useChain', first)
  await expect.poll(() => use('readChainId')).toBe(first.id)

  const ask = (method: string, params?: unknown) =>
    frame.evaluate((args) => window.ethereum?.request(args), { method, params })
  // Loading the page anew throws away the libraries opened in it, so the account that it gets next
  // comes from the permission that the wallet has kept.
  await frame.goto(frame.url())
  expect(await ask('eth_accounts')).toEqual([app.address])
  await ask('wallet_revokePermissions', [{ eth_accounts: {} }])
  await expect.poll(readEvents).toContainEqual(['accountsChanged', []])
  expect(await ask('eth_accounts')).toEqual([])
  await close()
})

test('nothing is paid for a site that has moved on, and the next one gets its turn', async () => {
  const { app, open, close } = await openWallet()
  const origin = sites.siteOrigin('moving.apps')
  await app.connect(origin)
  // Nobody answers the payment's page, so the request is still open when the site leaves.
  app.user.onPage = () => undefined
  const { frame } = await open(origin)
  const to = Wallet.createRandom().address
  await frame.evaluate(
    (params) => {
      // The promise isn't handed back, or evaluate would wait for an answer that doesn't come.
      void window.ethereum?.request({ method: 'eth_sendTransaction', params })
    },
    [{ to, value: '0x1' }],
  )
  await expect.poll(() => app.opened.length).toBe(1)
  await frame.goto(`${sites.siteOrigin('next.apps')}/libraries`)

  app.user.onPage = app.approve
  const accounts = frame.evaluate(() => window.ethereum?.request({ method: 'eth_requestAccounts' }))
  expect(await accounts).toEqual([app.address])
  // This is the payment's page, approved too late. The block mined next would take in a payment
  // that had got through all the same, so a balance of 0 afterwards means that none did.
  await expect(app.approve(app.opened[0])).rejects.toThrow()
  await chain.mine()
  expect(await chain.node.getBalance(to)).toBe(0n)
  await close()
})
