/*
 * Tests the Cosmos provider from the page's side, with CosmJS building and checking transactions
 * as a site would. The scripted server in front of a made-up chain is shared by all tests and can
 * lose or refuse a sending, while start() gives each test its own wallet and site. Together they
 * cover the way from signing to sending, failures on that way, signatures over documents and
 * texts, a change of account, and a user who refuses.
 */
import { makeSignDoc, serializeSignDoc, type StdSignature, type StdSignDoc } from '@cosmjs/amino'
import { Secp256k1, Secp256k1Signature, sha256 } from '@cosmjs/crypto'
import { fromBase64, toBase64, toBech32 } from '@cosmjs/encoding'
import { SigningStargateClient } from '@cosmjs/stargate'
import { TxRaw } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { RequestError } from '@platform/ports/requests'
import type { CosmosEvent } from '@bridge/cosmosMessages'
import { createCosmosProvider } from '../../../packages/inpage/cosmos/createCosmosProvider'
import { createCosmosChain } from '../../../tests/support/createCosmosChain'
import { changeSiteAccount } from '../../testing/changeSiteAccount'
import { createSignerAccount } from '../../testing/createSignerAccount'
import { playSites } from '../../testing/playSites'
import { startScriptedTestChain } from '../../testing/startScriptedTestChain'

const origin = 'https://zone.example'
const chainId = 'cosmoshub-4'
const friend = toBech32('cosmos', new Uint8Array(20).fill(7))
const chain = createCosmosChain()
/**
 * Deliberately not what the wallet charges: the tests expect 2510 uatom for this gas, which shows
 * that the user's fee replaced the site's.
 */
const fee = { amount: [{ denom: 'uatom', amount: '1' }], gas: '100000' }

let server: Awaited<ReturnType<typeof startScriptedTestChain>>
beforeAll(async () => {
  server = await startScriptedTestChain(chain)
  // The page's provider announces a changed account as an event on window, which a test outside a
  // browser has to supply.
  vi.stubGlobal('window', new EventTarget())
})
afterAll(async () => {
  vi.unstubAllGlobals()
  await server.stop()
})

async function start() {
  const { app, address } = await createSignerAccount({ networkId: chain.networkId })
  const sites = await playSites(app)
  const bridge = sites.openSite(origin).openScope<CosmosEvent>('cosmos')
  return { ...sites, app, address, bridge, provider: createCosmosProvider(bridge) }
}

/** As sites do it with the chain's own library. */
async function sign({
  signer,
  sequence,
  amount = '5',
}: {
  signer: Parameters<typeof SigningStargateClient.offline>[0]
  sequence: number
  amount?: string
}) {
  const [{ address }] = await signer.getAccounts()
  // An offline client asks no node, so the account number and sequence have to be passed in below.
  const library = await SigningStargateClient.offline(signer)
  const value = { fromAddress: address, toAddress: friend, amount: [{ denom: 'uatom', amount }] }
  const messages = [{ typeUrl: '/cosmos.bank.v1beta1.MsgSend', value }]
  const signerData = { accountNumber: 4711n, sequence, chainId }
  // The library puts the transaction together from what the signer returns. If the wallet gave
  // back the fee first asked for, the chain would get bytes that don't fit the signature. The & in
  // the memo matters for amino, whose JSON is signed with that character escaped.
  return TxRaw.encode(await library.sign(address, messages, fee, 'R&D', signerData)).finish()
}

it('signs for a site in both ways, and sends what the site has had signed', async () => {
  const { address, provider, user, approve } = await start()
  user.onPage = approve
  await provider.enable([chainId, 'osmosis-1'])
  // Only cosmoshub-4 was looked up when enabling, yet the one connection also serves the address
  // on the other chain.
  expect((await provider.getKey('osmosis-1')).bech32Address).toMatch(/^osmo1/)
  const signers = [provider.getOfflineSigner(chainId), provider.getOfflineSignerOnlyAmino(chainId)]
  // The index doubles as the account's sequence: 0 for the first signer, 1 for the amino one.
  for (const [sequence, signer] of signers.entries()) {
    const tx = await sign({ signer, sequence })
    // The site sends it itself.
    expect(chain.payments).toHaveLength(sequence)
    // The transaction reaches the chain but the answer is lost. The site must still get the id, or
    // it might have the user pay again.
    server.loseSending({ times: 1, isArriving: true })
    const id = await provider.sendTx(chainId, tx)
    expect(id).toEqual(sha256(tx))
    // Sending the same bytes again gives the same id and no further payment: four successful calls
    // leave two payments below.
    expect(await provider.sendTx(chainId, tx)).toEqual(id)
  }
  // The fee is the one that the user was shown.
  const payment = { from: address, to: friend, memo: 'R&D', fee: { amount: '2510' } }
  expect(chain.payments).toMatchObject([payment, payment])
  // Sequence 0 is already used. The other amount makes this a new transaction and not a repeat of
  // a known one, so the chain's refusal has to reach the site.
  const outdated = await sign({ signer: signers[0], sequence: 0, amount: '6' })
  await expect(provider.sendTx(chainId, outdated)).rejects.toThrow('sequence')
})

// With both codes no connection came about, so the transaction can't have arrived and an id would
// be untrue. This is the opposite of the lost answer above.
it.each(['ECONNREFUSED', 'ENOTFOUND'])(
  'doesn’t tell a site that it sent what never left: %s',
  async (code) => {
    const { provider, user, approve } = await start()
    user.onPage = approve
    await provider.enable(chainId)
    const tx = await sign({ signer: provider.getOfflineSigner(chainId), sequence: 0 })
    server.carry.mockImplementation(async ({ call, answer }) => {
      // Calls other than the sending are still answered, so only the broadcast can cause the
      // error.
      if (call !== 'send-transaction') return answer()
      throw new RequestError({ kind: 'network', message: 'No connection', code })
    })
    await expect(provider.sendTx(chainId, tx)).rejects.toThrow()
    // The server is shared with the other tests, so the normal answers have to come back. The same
    // bytes then go through, as nothing used up their sequence.
    server.carry.mockImplementation(({ answer }) => answer())
    expect(await provider.sendTx(chainId, tx)).toEqual(sha256(tx))
  },
)

it('signs texts and all of an older document, and tells of another account', async () => {
  const { address, app, provider, user, approve, connection, opened } = await start()
  user.onPage = approve
  const { pubKey } = await provider.getKey(chainId)
  // Checks with CosmJS alone: the SHA-256 of the document's sorted JSON, against the key that
  // getKey gave the site.
  const verify = ({ signDoc, signature }: { signDoc: StdSignDoc; signature: StdSignature }) => {
    const bytes = Secp256k1Signature.fromFixedLength(fromBase64(signature.signature))
    return Secp256k1.verifySignature(bytes, sha256(serializeSignDoc(signDoc)), pubKey)
  }
  const transfer = { from_address: address, to_address: friend, amount: fee.amount }
  // Only the site knows what the second one costs.
  const msgs = [
    { type: 'cosmos-sdk/MsgSend', value: transfer },
    { type: 'site/Unknown', value: { a: 1 } },
  ]
  const asked = makeSignDoc(
    msgs,
    { ...fee, gas: '250000', granter: friend, payer: address },
    chainId,
    '',
    4711,
    0,
    99n,
  )
  const { signed, signature: ofDocument } = await provider.signAmino(chainId, address, asked)
  // The fee grows with the gas: 2510 uatom for 100000 makes 6275 for 250000. Payer, granter,
  // timeout height and the unknown message must come back unchanged, since the signature covers
  // them too.
  expect(signed).toEqual({ ...asked, fee: { ...asked.fee, amount: [{ denom: 'uatom', amount: '6275' }] } })
  expect(await verify({ signDoc: signed, signature: ofDocument })).toBe(true)

  const text = 'Log in <1>\nwith é'
  // Signed as bytes here and verified as a string below; both have to lead to the same signature.
  const signature = await provider.signArbitrary(chainId, address, new TextEncoder().encode(text))
  const data = toBase64(new TextEncoder().encode(text))
  const value = [{ type: 'sign/MsgSignData', value: { signer: address, data } }]
  // Built by hand and not taken from the wallet, so the check shows what was really signed: one
  // message with the signer and the text in base64, without a fee, for no particular chain.
  const signDoc = makeSignDoc(value, { amount: [], gas: '0' }, '', '', 0, 0)
  expect(await verify({ signDoc, signature })).toBe(true)
  expect(await provider.verifyArbitrary(chainId, address, text, signature)).toBe(true)
  // The signature itself is right, so only the comparison of public keys can make this false.
  const ofOther = { ...signature, pub_key: { ...signature.pub_key, value: 'AAAA' } }
  expect(await provider.verifyArbitrary(chainId, address, text, ofOther)).toBe(false)

  const heard = vi.fn()
  window.addEventListener('kelvra_keystorechange', heard)
  const other = await changeSiteAccount({ app, origin, connection })
  await vi.waitFor(() => expect(heard).toHaveBeenCalled())
  expect((await provider.getKey(chainId)).bech32Address).toBe(other)
  const pages = opened.length
  // The address is the one from before the change. The request must fail before a page opens,
  // which the unchanged count confirms.
  await expect(provider.signArbitrary(chainId, address, text)).rejects.toMatchObject({ code: 4100 })
  expect(opened).toHaveLength(pages)
})

it('asks a user who refuses once, however many chains a site wants', async () => {
  const { provider, user, close, opened } = await start()
  // No page is answered yet, so this has to fail on the chain alone.
  await expect(provider.enable('unknown-1')).rejects.toThrow('Kelvra does not support unknown-1.')
  user.onPage = close
  // Both are started before either is awaited, as on a site that enables several chains at once.
  const enabling = [chainId, 'osmosis-1'].map((id) => provider.enable(id))
  for (const each of enabling) await expect(each).rejects.toMatchObject({ code: 4001 })
  // Depends on running within five seconds of the refusal: the wallet doesn't ask again, and the
  // site has no connected account.
  await expect(provider.getKey(chainId)).rejects.toMatchObject({ code: 4100 })
  expect(opened).toHaveLength(1)
})
