/*
 * Runs the Nostr provider that pages get against a real background, with a scripted chain and a
 * played user. openSite builds a new app, account and site for each test, and answers the pages
 * that the wallet opens by calling the same services. The signatures and messages are checked with
 * nostr-tools and noble, not with the wallet's own code. Much rests on the length of `opened`,
 * which tells how often the user was asked, so the order of the steps within a test matters.
 */
import { schnorr } from '@noble/curves/secp256k1.js'
import { hexToBytes } from '@noble/hashes/utils.js'
import { generateSecretKey, getPublicKey, nip04, nip19, verifyEvent } from 'nostr-tools'
import type { VerifiedEvent } from 'nostr-tools'
import type { WindowNostr } from 'nostr-tools/nip07'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import type { NostrEvent } from '@bridge/nostrMessages'
import { createNostrProvider } from '../../../packages/inpage/nostr/createNostrProvider'
import { createNostrChain } from '../../../tests/support/createNostrChain'
import { wait } from '@shared/helpers/timingHelpers'
import { createSignerAccount, type Signer } from '../../testing/createSignerAccount'
import { playSites } from '../../testing/playSites'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const nostr = createNostrChain()
let chain: Awaited<ReturnType<typeof startScriptedTestChain>>
// One chain serves all the tests, while accounts and sites are made anew in each.
beforeAll(async () => {
  chain = await startScriptedTestChain(nostr)
})
afterAll(() => chain.stop())

const origin = 'https://client.example'
/**
 * The id of an event is a hash over its UTF-8 text, so the "ü" would show a wrong encoding that
 * plain ASCII hides.
 */
const note = { kind: 1, created_at: 1_700_000_000, tags: [['t', 'ü']], content: 'Good day' }

async function openSite(signer?: Signer) {
  const { app, address } = await createSignerAccount({ networkId: nostr.networkId, signer })
  const sites = await playSites(app)
  const { serviceNostr, servicePromise, servicePassword } = app.backgroundApi
  /** What the user does with an event: signs it, and whether the next ones, too. */
  const choice = { autoSign: false }
  // Plays the user who agrees. The kind of request is told by the field it carries: an event, a
  // hash, a plaintext, or else a ciphertext.
  const answer = async ({ name, params, sourceInfo }: (typeof sites.opened)[number]) => {
    if (name === 'ConnectionModal') return sites.connect(sourceInfo.origin)
    const asked = params as Parameters<typeof serviceNostr.signEvent>[0] &
      Parameters<typeof serviceNostr.signSchnorr>[0] &
      Parameters<typeof serviceNostr.encrypt>[0] &
      Parameters<typeof serviceNostr.decrypt>[0]
    // The choice is copied anew for each page, so a test can change autoSign between two calls.
    const options = { origin: sourceInfo.origin, ...choice }
    if (asked.event) return (await serviceNostr.signEvent({ ...asked, options, sourceInfo })).data
    if (asked.sigHash) return (await serviceNostr.signSchnorr(asked)).data
    return (await (asked.plaintext ? serviceNostr.encrypt(asked) : serviceNostr.decrypt(asked))).data
  }
  // The id ties the answer to the request that opened the page. Tests replace this handler to play
  // a user who refuses.
  sites.user.onPage = async (page) =>
    servicePromise.resolveCallback({ id: page.sourceInfo.id, data: await answer(page) })
  const provider = createNostrProvider(sites.openSite(origin).openScope<NostrEvent>('nostr'))
  /** As sites' libraries know it. */
  const site = provider as unknown as Required<WindowNostr>
  return { ...sites, app, address, provider, site, choice, servicePassword }
}

it('tells a site the user’s key, and signs what the user agrees to', async () => {
  const { site, provider, opened, address, user, close } = await openSite()
  await expect(site.signEvent(note)).rejects.toMatchObject({ code: 4100 })
  // Two calls at once must share one connection page, which the list of opened pages below
  // confirms.
  const keys = await Promise.all([site.getPublicKey(), site.getPublicKey()])
  expect(keys.map((key) => nip19.npubEncode(key))).toEqual([address, address])

  const signed = await site.signEvent(note)
  expect([verifyEvent(signed), signed.pubkey, signed.content]).toEqual([true, keys[0], note.content])
  // Makes 64 hex digits, the length that signSchnorr asks for.
  const hash = 'ab'.repeat(32)
  const signature = String(await provider.signSchnorr(hash))
  expect(schnorr.verify(hexToBytes(signature), hexToBytes(hash), hexToBytes(keys[0]))).toBe(true)
  // The first signEvent, sent without a connection, has left no page here: it was refused
  // outright.
  expect(opened.map(({ name }) => name)).toEqual([
    'ConnectionModal',
    'NostrSignEventModal',
    'NostrSignEventModal',
  ])

  // From here on the user closes each page instead of answering.
  user.onPage = close
  await expect(site.signEvent(note)).rejects.toMatchObject({ code: 4001 })
  await expect(provider.signEvent({ kind: 1 })).rejects.toMatchObject({ code: -32000 })
  await expect(provider.signSchnorr('ab')).rejects.toMatchObject({ code: -32000 })
  // Only the closed page has been added to the three: the two malformed requests fail before a
  // page opens.
  expect(opened).toHaveLength(4)
})

it('signs by itself only where the user has allowed it, until another account or a new connection', async () => {
  const { app, site, provider, opened, choice, connection, servicePassword } = await openSite()
  await site.getPublicKey()
  // The next page is answered with automatic signing on. The choice is then taken back, so that
  // later pages don't renew it.
  choice.autoSign = true
  await site.signEvent(note)
  choice.autoSign = false
  expect(verifyEvent(await site.signEvent(note))).toBe(true)
  const signIn = (...urls: string[]) =>
    site.signEvent({ ...note, kind: 27_235, tags: urls.map((url) => ['u', url]) })
  // A sign-in at api.client.example counts as the site's own, so the count stays at two: the
  // connection and the first signature.
  await signIn(`${origin.replace('//', '//api.')}/login`)
  expect(opened).toHaveLength(2)
  // One foreign address among the tags is enough to ask. The splice drops that page again, so
  // counting goes on from two.
  await signIn(`${origin}/api`, 'https://bank.example/api')
  expect(opened.splice(2)).toHaveLength(1)

  // Without a cached password the wallet counts as locked, and the permission to sign doesn't
  // help: a third page opens.
  const cached = vi.spyOn(servicePassword, 'getCachedPassword').mockReturnValue(undefined)
  await site.signEvent(note)
  cached.mockRestore()
  expect(opened).toHaveLength(3)

  // Connecting again clears the permission, so two pages follow, one to connect and one to sign:
  // five in all.
  await app.backgroundApi.serviceDApp.disconnectWebsite({ origin, storageType: 'injectedProvider' })
  await site.getPublicKey()
  await site.signEvent(note)
  expect(opened).toHaveLength(5)

  // The account hasn't changed, so the page must hear nothing, however often the wallet repeats
  // its notice.
  const heard = vi.fn<() => void>()
  provider.on('accountChanged', heard)
  const { serviceAccount, serviceDApp } = app.backgroundApi
  // As with each page of the site that opens.
  for (const _ of [1, 2]) serviceDApp.notifyDAppAccountsChanged(origin)
  await wait(100)
  expect(heard).not.toHaveBeenCalled()
  const { walletId } = connection
  // The second account of the same wallet, as indexes count from 0. It has a key of its own, so
  // the change is a real one for the site.
  const indexedAccountId = `${walletId}--1`
  await serviceAccount.addIndexedAccount({ walletId, indexes: [1] })
  const { accounts } = await serviceAccount.addHDOrHWAccountsFn({
    walletId,
    indexedAccountId,
    networkId: nostr.networkId,
    deriveType: 'default',
  })
  const [{ id: accountId, address }] = accounts
  await serviceDApp.changeConnectedAccount({
    origin,
    accountSelectorNum: 0,
    updatedAccountInfo: { ...connection, accountId, address, indexedAccountId },
    storageType: 'injectedProvider',
  })
  // The notice carries no key, so the site asks for it again below.
  await vi.waitFor(() => expect(heard).toHaveBeenCalled())
  expect(nip19.npubEncode(await site.getPublicKey())).toBe(address)
})

it.each(['a phrase', 'a device'] as const)(
  'exchanges private messages with a friend, with %s',
  async (signer) => {
    const { site, opened, servicePassword } = await openSite(signer)
    const ownKey = await site.getPublicKey()
    const friendKey = generateSecretKey()
    const friend = getPublicKey(friendKey)
    // One round is an encryption and two decryptions sent together. The friend's side is done by
    // nostr-tools, so both directions must fit the standard.
    const exchange = async () => {
      const sent = await site.nip04.encrypt(friend, 'Grüße')
      expect(nip04.decrypt(friendKey, ownKey, sent)).toBe('Grüße')
      const texts = ['One', 'Two']
      const read = texts.map((text) => site.nip04.decrypt(friend, nip04.encrypt(friendKey, ownKey, text)))
      expect(await Promise.all(read)).toEqual(texts)
    }
    await exchange()
    // The site is let read once, for all messages.
    expect(opened).toHaveLength(signer === 'a device' ? 1 : 2)
    // A phrase wallet has opened two pages so far, to connect and to read. This second round must
    // add none.
    await exchange()
    expect(opened).toHaveLength(signer === 'a device' ? 1 : 2)
    // Now locked: a phrase wallet asks for the encryption and for each of the two messages, which
    // makes 2 + 3 = 5.
    vi.spyOn(servicePassword, 'getCachedPassword').mockReturnValue(undefined)
    await exchange()
    // A device asks by itself.
    expect(opened).toHaveLength(signer === 'a device' ? 1 : 5)
    // Still locked, the device signs the event too. The played user answers a page if one opens,
    // so this checks the signature and not the count.
    if (signer === 'a device') expect(verifyEvent((await site.signEvent(note)) as VerifiedEvent)).toBe(true)
  },
)
