/*
 * Compares what the Nostr service answers with nostr-tools and the noble libraries, so that keys,
 * signatures and messages are checked by code other than its own. One scripted chain serves the
 * whole file. Each test creates its own account, but from the same phrase, which is why the
 * expected keys can be derived once at the top.
 */
import { getPublicKey, nip04, nip19, verifyEvent } from 'nostr-tools'
import type { VerifiedEvent } from 'nostr-tools'
import { privateKeyFromSeedWords } from 'nostr-tools/nip06'
import { schnorr } from '@noble/curves/secp256k1.js'
import { hexToBytes } from '@noble/hashes/utils.js'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createNostrChain } from '../../../tests/support/createNostrChain'
import { createWalletTestSet, wellKnownPhrase } from '../../testing/createWalletTestSet'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const { id: networkId } = presetNetworksMap.nostr
const ownKey = privateKeyFromSeedWords(wellKnownPhrase)
const pubkey = getPublicKey(ownKey)
/**
 * Account index 1 of the same phrase gives a second key pair, the other side of the conversation
 * below.
 */
const friendKey = privateKeyFromSeedWords(wellKnownPhrase, undefined, 1)

const nostr = createNostrChain()

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(nostr)
})
afterAll(() => server.stop())

async function createAccount() {
  const { addAccount } = await createWalletTestSet({ networkId, phrase: wellKnownPhrase })
  const { backgroundApi, account } = await addAccount()
  const { serviceAccount, serviceNostr, servicePassword } = backgroundApi
  return {
    serviceNostr,
    servicePassword,
    info: await serviceAccount.getAccount(account),
    ids: { ...account, walletId: 'hd-1' },
  }
}

it('has the key that other Nostr clients find under the same phrase', async () => {
  const { info } = await createAccount()
  expect(info).toMatchObject({ address: nip19.npubEncode(pubkey), pub: pubkey })
})

it('signs events, and remembers until the lock which site needn’t ask for them', async () => {
  const { serviceNostr, servicePassword, ids } = await createAccount()
  // An event's id is a hash of its serialized text, so quotes, a line break, U+2028 and a letter
  // beyond ASCII show whether both sides write it alike. The pubkey is a dummy that signing has to
  // replace.
  const event = {
    kind: 1,
    created_at: 1_700_000_000,
    tags: [['e', 'ü']],
    content: '"Hi"\n\u2028',
    pubkey: 'x',
  }
  const origin = 'https://client.example'
  const { data } = await serviceNostr.signEvent({ ...ids, event, options: { origin, autoSign: false } })
  expect(verifyEvent(data as VerifiedEvent)).toBe(true)
  // The later pubkey overrides the 'x' of the event, while the other fields must come back
  // unchanged.
  expect(data).toMatchObject({ ...event, pubkey })
  expect(await serviceNostr.getAutoSignStatus(ids.accountId, origin)).toBe(false)

  await serviceNostr.signEvent({ ...ids, event, options: { origin, autoSign: true } })
  expect(await serviceNostr.getAutoSignStatus(ids.accountId, origin)).toBe(true)
  expect(await serviceNostr.getAutoSignStatus(ids.accountId, 'https://other.example')).toBe(false)
  const broken = { ...event, tags: [['e', null]] }
  await expect(serviceNostr.signEvent({ ...ids, event: broken })).rejects.toThrow('missing properties')

  const site = { accountId: ids.accountId, origin }
  serviceNostr.letRead(site)
  // Locking must take back both permissions, the one to sign unasked and the one to read.
  await servicePassword.lockApp()
  expect(await serviceNostr.getAutoSignStatus(ids.accountId, origin)).toBe(false)
  expect(serviceNostr.checkMayRead(site)).toBe(false)
})

it('exchanges private messages with other clients, and signs hashes', async () => {
  const { serviceNostr, ids } = await createAccount()
  const friend = getPublicKey(friendKey)
  const plaintext = 'Grüße 👋'
  const { data: sent } = await serviceNostr.encrypt({ ...ids, pubkey: friend, plaintext })
  // NIP-04 derives the same secret from either private key with the other's public key, so the
  // friend can read it.
  expect(nip04.decrypt(friendKey, pubkey, sent)).toBe(plaintext)
  const ciphertext = nip04.encrypt(friendKey, pubkey, plaintext)
  expect(await serviceNostr.decrypt({ ...ids, pubkey: friend, ciphertext })).toEqual({ data: plaintext })

  // Two hex digits repeated 32 times make 64 digits, the 32 bytes of a hash; a lone 'ab' is
  // refused below.
  const sigHash = 'ab'.repeat(32)
  const { data } = await serviceNostr.signSchnorr({ ...ids, sigHash })
  expect(schnorr.verify(hexToBytes(data), hexToBytes(sigHash), hexToBytes(pubkey))).toBe(true)
  await expect(serviceNostr.signSchnorr({ ...ids, sigHash: 'ab' })).rejects.toThrow('64 hex digits')
})
