/*
 * Runs the dapp service against a test chain, with two connected sites that ask through their own
 * providers. The tests follow a request from the site through the page shown to the user and back
 * to the answer or error code. app.opened collects the pages in order, so its length shows which
 * requests reached the user, and app.user.onPage answers pages as they open. The chain is shared
 * by all tests, while each test builds its own app and sites.
 */
import { Wallet } from 'ethers'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { EPasswordMode } from '@shared/enums/password'
import { wait } from '@shared/helpers/timingHelpers'
import { RequestError } from '@platform/ports/requests'
import type { DappConnectionStorageType } from '../../dbs/simple/dappConnectionSlots'
import { createDappTestSet } from '../../testing/createDappTestSet'
import { startSendTestChain } from '../../testing/createSendTestSet'

const origin = 'https://site.example'
const neighbour = 'https://neighbour.example'
let chain: Awaited<ReturnType<typeof startSendTestChain>>

beforeAll(async () => {
  chain = await startSendTestChain()
})
afterAll(() => chain.stop())
// The chain outlives a test, so carry is put back to passing answers on. The void matters: vitest
// would take a returned function, and a mock is one, for a cleanup to call.
beforeEach(() => void chain.carry.mockReset().mockImplementation(({ answer }) => answer()))

/**
 * Both sites are connected before either opens, so a test can ask for signatures right away.
 */
const createSites = async () => {
  const app = await createDappTestSet(chain)
  await app.connect(origin)
  await app.connect(neighbour)
  return { app, site: app.openSite(origin), other: app.openSite(neighbour) }
}

const gone = Object.assign(new Error('gone'), { code: 4900 })
const payment = () => ({ to: Wallet.createRandom().address, value: '0x1' })

it.each<[how: string, code: number, end: (set: Awaited<ReturnType<typeof createSites>>) => void]>([
  ['closes the page', 4001, ({ app }) => app.close(app.opened[0])],
  ['leaves the site', 4900, ({ site }) => site.leave(gone)],
])('signs nothing when the user %s, and goes on with the next site', async (_, code, end) => {
  const set = await createSites()
  const { app, site, other } = set
  const asking = site.ask('personal_sign', ['Hello', app.address])
  const next = other.ask('personal_sign', ['Good day', app.address])
  // The first page gets up to ten seconds; later waits keep vitest's shorter default.
  await vi.waitFor(() => expect(app.opened).toHaveLength(1), 10_000)
  end(set)
  await expect(asking).rejects.toMatchObject({ code })
  // The page may still be there.
  await expect(app.approve(app.opened[0])).rejects.toThrow()

  await vi.waitFor(() => expect(app.opened).toHaveLength(2))
  expect(app.opened[1].sourceInfo).toMatchObject({ origin: neighbour, hostname: 'neighbour.example' })
  await app.approve(app.opened[1])
  // 130 hex digits are the 65 bytes of a signature: 32 for r, 32 for s and one for v.
  expect(await next).toMatch(/^0x[0-9a-f]{130}$/)
})

it('asks nothing more for a site that the user has disconnected', async () => {
  const { app, site, other } = await createSites()
  // Two requests from the same site: the first gets a page, while the second is still waiting when
  // the site is disconnected.
  const asking = [1, 2].map(() => site.ask('personal_sign', ['Hello', app.address]))
  const next = other.ask('personal_sign', ['Good day', app.address])
  await vi.waitFor(() => expect(app.opened).toHaveLength(1))
  // Set only after the first page has opened, so that one stays unanswered and just the later
  // pages are approved.
  app.user.onPage = app.approve
  await app.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  for (const asked of asking) await expect(asked).rejects.toMatchObject({ code: 4100 })
  expect(await next).toMatch(/^0x/)
  // One page for the site's first request and one for the neighbour. The site's second request
  // ended without a page.
  expect(app.opened).toHaveLength(2)
})

it('tells the user of a site that asks again and again, and asks nothing for it once it is silenced', async () => {
  const { app, site, other } = await createSites()
  const ask = () =>
    site.ask('personal_sign', ['Hello', app.address]).catch(({ code }: { code: number }) => code)
  app.user.onPage = app.close
  // The awaits inside the array run one after the other, so the second request starts when the
  // first has been refused.
  expect([await ask(), await ask()]).toEqual([4001, 4001])
  app.user.onPage = ({ sourceInfo }) => app.backgroundApi.serviceDApp.silenceSite(sourceInfo)
  expect(await ask()).toBe(4100)
  // Two closed pages in a row are enough: the third is marked as insisting.
  expect(app.opened.map(({ sourceInfo }) => sourceInfo.isInsisting)).toEqual([false, false, true])
  // Silencing covers more than signatures. A request to connect is refused as well, and without a
  // page.
  await expect(site.ask('eth_requestAccounts')).rejects.toMatchObject({ code: 4100 })
  app.user.onPage = app.approve
  expect(await other.ask('personal_sign', ['Hello', app.address])).toMatch(/^0x/)
  // Three pages of the silenced site and one of its neighbour, which is still served.
  expect(app.opened).toHaveLength(4)
})

it('asks when the user has unlocked the app', async () => {
  const { app, site } = await createSites()
  const { servicePassword } = app.backgroundApi
  app.user.onPage = app.approve
  await servicePassword.setPasswordSetStatus(true, EPasswordMode.PASSCODE)
  await servicePassword.lockApp()
  const asking = site.ask('personal_sign', ['Hello', app.address])
  // Gives a page time to open. Checked at once, the empty list would prove nothing, as the request
  // has hardly begun.
  await wait(50)
  expect(app.opened).toEqual([])
  await servicePassword.unLockApp()
  expect(await asking).toMatch(/^0x/)
  await servicePassword.setPasswordSetStatus(false)
})

it('keeps a record of what a site had signed, and reports typed data', async () => {
  const { app, site } = await createSites()
  const { serviceDiscovery, serviceSignature } = app.backgroundApi
  // The spy only watches; the real method still runs.
  const report = vi.spyOn(serviceDiscovery, 'postSignTypedDataMessage')
  app.user.onPage = app.approve
  const fields = [{ name: 'text', type: 'string' }]
  const data = { types: { Mail: fields }, primaryType: 'Mail', domain: {}, message: { text: 'Hello' } }
  await site.ask('eth_signTypedData_v4', [app.address, data])
  const [record] = await serviceSignature.getSignedMessages({})
  expect(record).toMatchObject({ title: 'site.example', contentType: 'json' })
  // Comparing with record.message ties the two together: the report must carry the very text that
  // was stored, and be sent once.
  expect(report).toHaveBeenCalledExactlyOnceWith({ ...app.account, origin, typedData: record.message })
})

it('remembers whom a signature lets take tokens, and takes no text or name for one', async () => {
  const { app, site } = await createSites()
  // Addresses that are easy to tell apart: the digit "a" gives 0x followed by forty a's.
  const [token, shop, coupon] = ['a', 'b', 'e'].map((digit) => `0x${digit.repeat(40)}`)
  app.user.onPage = app.approve
  const permit = (spender: string, verifyingContract = token) => {
    const names = ['spender', 'value']
    // Both fields are typed as strings, so a spender that is no address can still be signed.
    const types = { Permit: names.map((name) => ({ name, type: 'string' })) }
    const domain = { verifyingContract, chainId: 31_337 }
    return { types, primaryType: 'Permit', domain, message: { spender, value: '1' } }
  }
  // A permit sent as plain text: it is signed as a message and must not count as an approval.
  await site.ask('personal_sign', [JSON.stringify(permit(token)), app.address])
  // Here the spender is a name and no address, so nothing may be remembered.
  await site.ask('eth_signTypedData_v4', [app.address, permit('The shop')])
  await site.ask('eth_signTypedData_v4', [app.address, permit(shop)])
  // Signed, it is the same without its "0x".
  await site.ask('eth_signTypedData_v4', [app.address, permit(shop, coupon.slice(2))])
  // Of what tokens know nothing, a site may name thousands: the list would never be read again.
  const others = ['c', 'd'].map((digit) => ({ token: `0x${digit.repeat(40)}`, amount: '1' }))
  const fields = ['token', 'amount'].map((name) => ({ name, type: 'string' }))
  const many = {
    types: {
      Other: fields,
      Many: [
        { name: 'spender', type: 'string' },
        { name: 'details', type: 'Other[]' },
      ],
    },
    primaryType: 'Many',
    domain: { verifyingContract: token, chainId: 31_337 },
    message: { spender: shop, details: others },
  }
  // The outer message names a spender, but the tokens 0xcc… and 0xdd… stand only in its list of
  // details. Neither may show up below.
  await site.ask('eth_signTypedData_v4', [app.address, many])
  const { localHistory } = app.backgroundApi.simpleDb
  const given = await localHistory.getGivenApprovals({ ...app.account, accountAddress: app.address })
  // For arrays, toMatchObject checks the length too, so exactly these two remain. The coupon's
  // address has its "0x" again although it was signed without.
  expect(given).toMatchObject([coupon, token].map((tokenAddress) => ({ tokenAddress, spender: shop })))
})

it('refuses when the page can not be opened', async () => {
  const { app, site } = await createSites()
  // With navigation doing nothing, no page ever arrives. The request has to be refused instead of
  // waiting forever.
  app.navigation.navigate = () => undefined
  await expect(site.ask('personal_sign', ['Hello', app.address])).rejects.toMatchObject({ code: 4001 })
})

it('lets no site keep the others from the wallet', async () => {
  const { app, site, other } = await createSites()
  // Errors become values here, so Promise.all below collects every refusal instead of rejecting at
  // the first.
  const ask = () => site.ask('personal_sign', ['Hello', app.address]).catch((error: unknown) => error)
  const flood = Array.from({ length: 500 }, ask)
  const next = other.ask('personal_sign', ['Good day', app.address])
  // The neighbour's request is in the race to show that the refusals don't wait for the user: if
  // it settled first, answers would not be the list.
  const answers = await Promise.race([Promise.all(flood.slice(4)), next])
  // Of 500 requests, four are kept and the other 496 are refused.
  expect(answers).toEqual(Array(496).fill(expect.objectContaining({ code: -32002 })))
  await vi.waitFor(() => expect(app.opened).toHaveLength(1))
  app.user.onPage = app.close
  // This page opened before onPage was set, so it has to be closed by hand. The handler closes
  // those that follow.
  app.close(app.opened[0])
  await expect(next).rejects.toMatchObject({ code: 4001 })
  // The flood's four kept requests and the neighbour's one make five pages.
  expect(app.opened).toHaveLength(5)
})

it('believes no site about who asks', async () => {
  const { app, site } = await createSites()
  // Forged details of the sender: the site claims to be its neighbour, from within its own
  // transaction.
  const $sourceInfo = { id: 1, origin: neighbour }
  app.user.onPage = app.close
  const asking = site.ask('eth_sendTransaction', [{ ...payment(), $sourceInfo }])
  await expect(asking).rejects.toMatchObject({ code: 4001 })
  expect(app.opened[0].sourceInfo.origin).toBe(origin)
  // The same for what a request has beside the site's own data.
  const { serviceDApp } = app.backgroundApi
  const request = { origin, scope: 'ethereum', data: { method: 'x' } }
  await expect(serviceDApp.openModal({ request, params: { $sourceInfo } })).rejects.toThrow()
  // The forged origin in params must not replace the one from the request.
  expect(app.opened[1].sourceInfo.origin).toBe(origin)
  // Every sandboxed page has this one.
  const sandboxed = app.openSite('null')
  await expect(sandboxed.ask('eth_requestAccounts')).rejects.toMatchObject({ code: 4100 })
  // Still the two pages from above: the sandboxed site was turned away before one could open.
  expect(app.opened).toHaveLength(2)
})

it.each(['the page is closed meanwhile', 'the answer gets lost'])(
  'gives a site the id of its payment, also when %s',
  async (what) => {
    const { app, site } = await createSites()
    const isClosed = what.startsWith('the page')
    chain.carry.mockImplementation(async ({ call, answer }) => {
      if (call !== 'send-transaction') return answer()
      if (isClosed) app.close(app.opened[0])
      // The node's answer is awaited in both cases, so the payment is already sent when the second
      // case throws it away.
      const reply = await answer()
      if (isClosed) return reply
      throw new RequestError({ kind: 'network', message: 'The connection broke off' })
    })
    app.user.onPage = app.approve
    const { to } = payment()
    // Resolves even though the page is closed or the reply is lost, since a site that got an error
    // might pay again.
    const txid = await site.ask('eth_sendTransaction', [{ to, value: '0x5' }])
    await chain.mine()
    // Status 1 means that the transaction was carried out, so the id belongs to a real payment.
    expect(await chain.node.getTransactionReceipt(String(txid))).toMatchObject({ status: 1 })
    expect(await chain.node.getBalance(to)).toBe(5n)
  },
)

it('pays once what a site asks once', async () => {
  const { app, site } = await createSites()
  const confirmAgain = () => expect(app.approve(app.opened[0])).rejects.toThrow('already confirmed')
  chain.carry.mockImplementation(async ({ call, answer }) => {
    // The first repeated approval comes when the node has the payment but the wallet doesn't have
    // the reply yet.
    const reply = await answer()
    // The browser's way forward brings a closed page back.
    if (call === 'send-transaction') await confirmAgain()
    return reply
  })
  app.user.onPage = app.approve
  const { to } = payment()
  await site.ask('eth_sendTransaction', [{ to, value: '0x5' }])
  // The second repeated approval comes after the site has its answer.
  await confirmAgain()
  await chain.mine()
  // Three approvals, one payment: a second one would make the balance 10n.
  expect(await chain.node.getBalance(to)).toBe(5n)
})

it('takes an account that is removed from open sites, and the next one in its place', async () => {
  const { app, site } = await createSites()
  const accountsChanged = vi.fn()
  site.provider.on('accountsChanged', accountsChanged)
  const { serviceAccount, serviceDApp, simpleDb } = app.backgroundApi
  // What was so when the page opened is no change.
  expect(await site.ask('eth_accounts')).toHaveLength(1)
  expect(accountsChanged).not.toHaveBeenCalled()
  const account = await serviceAccount.getAccount(app.account)
  await serviceAccount.removeAccount({ account })
  await vi.waitFor(() => expect(accountsChanged).toHaveBeenLastCalledWith([]))
  // The list is empty for the neighbour as well, which was connected to the removed account too.
  expect(await serviceDApp.getAllConnectedList()).toEqual([])

  // One that was lost in another way stays in nobody's way.
  await app.connect(origin)
  // The connection is made again with the removed account, but the site gets no address from it.
  expect(await site.ask('eth_accounts')).toEqual([])
  const connection = { ...app.connection, address: 'new' }
  await serviceDApp.saveConnectionSession({
    origin,
    accountsInfo: [connection],
    storageType: 'injectedProvider',
  })
  const stored = await simpleDb.dappConnection.findInjectedAccountsInfoByOrigin(origin)
  // The new account takes slot 0, where the lost one stood, instead of being added in slot 1.
  expect(stored).toMatchObject([{ num: 0, address: 'new' }])
})

it('has one kind of connection for each site', async () => {
  const { app } = await createSites()
  const { serviceDApp, serviceWalletConnect, simpleDb } = app.backgroundApi
  // A site out of reach keeps nobody waiting.
  vi.spyOn(serviceWalletConnect, 'walletConnectDisconnect').mockReturnValue(new Promise(() => {}))
  // Without the annotation, the session object would widen this to string and no longer fit the
  // parameter.
  const storageType: DappConnectionStorageType = 'walletConnect'
  const session = { origin, accountsInfo: [app.connection], storageType }
  await expect(serviceDApp.saveConnectionSession(session)).rejects.toThrow('walletConnectTopic is required')
  await serviceDApp.saveConnectionSession({ ...session, walletConnectTopic: 'topic' })
  const read = async () => {
    const { injectedProvider = {}, walletConnect = {} } =
      (await simpleDb.dappConnection.getRawData())?.data ?? {}
    return [Object.keys(injectedProvider), Object.keys(walletConnect)]
  }
  // The new session has replaced the site's injected connection; the neighbour's is untouched.
  expect(await read()).toEqual([[neighbour], [origin]])
  // Its session has ended meanwhile.
  expect(await serviceDApp.getAllConnectedList()).toMatchObject([{ origin: neighbour }])
  // Asking for the list also removed the ended session from the store, not just from the answer.
  expect(await read()).toEqual([[neighbour], []])
  await serviceDApp.disconnectAllWebsites()
  expect(await read()).toEqual([[], []])
})
