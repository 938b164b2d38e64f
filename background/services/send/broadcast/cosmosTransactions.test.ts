/*
 * Sends payments through the wallet to a simulated Cosmos chain and checks amounts, fees, memos
 * and sequence numbers as the chain received them. Each test builds its own chain, server and
 * signer with `start`, so nothing carries over between tests. The sequence number decides most of
 * the harder cases: the chain takes one payment per number and in order, which is how lost,
 * repeated and overtaken payments are told apart. Later tests bring an exported key back in and
 * check addresses of several networks.
 */
import { randomBytes } from 'node:crypto'
import { toBech32 } from '@cosmjs/encoding'
import { afterEach, expect, it, vi } from 'vitest'
import { encodeSensitiveTextAsync } from '@secret/index'
import { EDecodedTxStatus } from '@shared/enums/decodedTx'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createCosmosChain } from '../../../../tests/support/createCosmosChain'
import { createSignerAccount, type Signer } from '../../../testing/createSignerAccount'
import { findSame } from '../../../testing/findSame'
import { look, pay, readStates } from '../../../testing/pay'
import { preparePayment } from '../../../testing/preparePayment'
import { startScriptedTestChain } from '../../../testing/startScriptedTestChain'

const { Confirmed, Dropped, Pending } = EDecodedTxStatus
const createFriend = (prefix = 'cosmos') => toBech32(prefix, randomBytes(20), 90)

/**
 * Set by `start` and called after each test. It holds one server only, so a test should call
 * `start` once; a second call would leave the first server running.
 */
let stop: () => Promise<void>
afterEach(() => stop())

async function start(options?: Parameters<typeof createCosmosChain>[0], signer: Signer = 'a phrase') {
  const chain = createCosmosChain(options)
  const server = await startScriptedTestChain(chain)
  // Stored before the account is created, so that the server is stopped even if that step fails.
  stop = server.stop
  return { chain, server, ...(await createSignerAccount({ networkId: chain.networkId, signer })) }
}

it.each([
  ['cosmoshub', 'a phrase', 'cosmos', 'uatom', 6],
  ['cosmoshub', 'a device', 'cosmos', 'uatom', 6],
  ['osmosis', 'a phrase', 'osmo', 'uosmo', 6],
  ['osmosis', 'a device', 'osmo', 'uosmo', 6],
  ['juno', 'a phrase', 'juno', 'ujuno', 6],
  ['akash', 'a phrase', 'akash', 'uakt', 6],
  ['fetch', 'a phrase', 'fetch', 'afet', 18],
  ['secretnetwork', 'a phrase', 'secret', 'uscrt', 6],
] as const)(
  'pays coins, tokens and the whole balance on %s with %s',
  async (name, signer, prefix, denom, decimals) => {
    const options = { network: presetNetworksMap[name], prefix, denom, decimals }
    const { chain, app, address } = await start(options, signer)
    // After the prefix come the separator 1 and the first characters of the key's hash. The prefix
    // changes only the checksum at the end, so one signer has the same beginning on each of these
    // networks.
    const begin = signer === 'a device' ? '15yk64' : '19rl4c'
    expect(address.slice(prefix.length, prefix.length + 6)).toBe(begin)
    const to = createFriend(prefix)
    // Some JSON encoders escape these characters. If the signed text and the sent text differed in
    // that, the signature wouldn't fit.
    const memo = 'R&D <1>'
    const first = await pay(app, { to, amount: '1.5', memo })
    const second = await pay(app, { to, amount: '2', tokenAddress: chain.token.address })
    // With `isMaxSend` the typed 98 doesn't count. What goes out is all that is left after the
    // fee, as the amounts below show.
    const rest = await pay(app, { to, amount: '98', isMaxSend: true })

    const shown = [first, second, rest].map(({ decodedTx: { extraInfo }, sends: [sent] }) => [
      sent?.to,
      sent?.symbol,
      extraInfo,
    ])
    const { symbol } = presetNetworksMap[name]
    expect(shown).toEqual([
      [to, symbol, { memo }],
      [to, 'OSMO', null],
      [to, symbol, null],
    ])
    // BigInt is needed because 1.5 coins with 18 decimals are beyond the whole numbers that a
    // float holds exactly.
    const unit = 10n ** BigInt(decimals)
    // A part of the smallest unit is rounded up.
    const fee = { denom, amount: '2510' }
    // The account starts with 100 coins and 1.5 are gone, which leaves 98.5, or 197 halves. All
    // three fees are paid in the coin, also that of the token payment, so 3 × 2510 = 7530 units
    // come off. With 6 decimals the last amount is 98,492,470.
    expect(chain.payments).toMatchObject([
      { to, coin: { denom, amount: ((unit * 3n) / 2n).toString() }, fee, gas: '100000', memo },
      { to, coin: { denom: chain.token.address, amount: (unit * 2n).toString() }, fee },
      { to, coin: { denom, amount: ((unit * 197n) / 2n - 7530n).toString() }, fee },
    ])
    expect(chain.readBalance(address)).toBe(0n)
    await look(app)
    expect(await readStates(app)).toEqual([Confirmed, Confirmed, Confirmed])
  },
)

it.each([true, false])('pays once when the answer is lost (arrived: %s)', async (isArriving) => {
  const { chain, server, app } = await start()
  const to = createFriend()
  server.loseSending({ times: 1, isArriving })
  const lost = await pay(app, { to, amount: '1' })
  // The uuid ties this try to the lost payment, so it must not take a sequence number of its own.
  await pay(app, { to, amount: '1', feeLevel: 2, uuid: lost.send.unsignedTxs[0]?.uuid })
  // The same once more, because the user wants it: refused as too early until the first is there.
  await pay(app, { to, amount: '1' })
  // If the first one arrived, the chain holds it and the later payment, and the retry added
  // nothing. If it didn't, the chain still waits for sequence 0 and has refused the later one with
  // sequence 1.
  expect(chain.payments).toHaveLength(isArriving ? 2 : 0)
  expect(await readStates(app)).toContain(Pending)
  for (const _look of [1, 2]) await look(app)
  // Looking has sent again what was missing, in order. Both runs end with exactly two payments,
  // the one retried and the one that was wanted again.
  expect(chain.payments.map(({ sequence }) => sequence)).toEqual([0, 1])
  expect(await readStates(app)).toEqual([Confirmed, Confirmed])
})

it('gives up what another device has overtaken, though not at once', async () => {
  const { chain, server, app } = await start()
  const to = createFriend()
  await pay(app, { to, amount: '1' })
  // Who knows nothing of the account's earlier payments proves nothing about a later one.
  await look(app)
  // The payment of 2 takes the next sequence number but never reaches the chain, which leaves that
  // number free for the other device.
  server.loseSending({ times: Infinity })
  const lost = await pay(app, { to, amount: '2' })
  server.loseSending({ times: 0 })
  // The same phrase in a second wallet gives the same account, but this wallet knows nothing of
  // the payment of 2 that is still waiting.
  const { app: other } = await createSignerAccount({ networkId: chain.networkId, signer: 'a phrase' })
  await pay(other, { to, amount: '3' })

  await look(app)
  // The payment of 3 now has the number that the payment of 2 was signed with. That alone isn't
  // enough to drop it yet.
  expect(await readStates(app)).toEqual([Pending, Confirmed])
  const { uuid } = lost.send.unsignedTxs[0] ?? {}
  await pay(app, { to, amount: '2', uuid })
  // The chain holds the payments of 1 and 3. Another try under the old uuid must not become a new
  // payment while the fate of the first is open.
  expect(chain.payments).toHaveLength(2)
  // Until then, the server may only not have heard of it.
  const clock = vi.spyOn(Date, 'now').mockReturnValue(Date.now() + getTimeDurationMs({ minute: 6 }))
  await look(app)
  expect(await readStates(app)).toEqual([Dropped, Confirmed])
  // The server alone says so.
  expect(await findSame(app, { to, amount: '2' })).toMatchObject({ decodedTx: { status: Dropped } })
  // The search goes by recipient and amount, so a payment of 4 that was never made finds nothing.
  expect(await findSame(app, { to, amount: '4' })).toBeUndefined()
  await pay(app, { to, amount: '2' })
  clock.mockRestore()
  expect(chain.payments.map(({ coin }) => coin.amount)).toEqual(['1000000', '3000000', '2000000'])
})

it('takes the key that it exports back, with the address of the network', async () => {
  const { chain, app, address } = await start()
  const { serviceAccount } = app.backgroundApi
  const keyType = ECoreApiExportedSecretKeyType.privateKey
  const key = await serviceAccount.exportAccountSecretKey({ ...app.account, keyType })
  // The import takes its input only in encoded form, as the wallet doesn't pass keys around as
  // plain text.
  const input = await encodeSensitiveTextAsync({ text: key })
  const { networkId } = chain
  const onOsmosis = { networkId: presetNetworksMap.osmosis.id }
  const { address: elsewhere } = await serviceAccount.getAccount({ ...app.account, ...onOsmosis })
  // Returns the account together with its network, in the form that `getAccount` and `pay` take as
  // an account.
  const add = async (network: { networkId: string }) => {
    const { accounts } = await serviceAccount.addImportedAccount({ input, ...network })
    return { accountId: accounts[0]?.id ?? '', ...network }
  }
  // One key is imported for two networks, one after the other. Each import must give the address
  // that the phrase account has on that network.
  const [imported, other] = [await add({ networkId }), await add(onOsmosis)]
  expect((await serviceAccount.getAccount(imported)).address).toBe(address)
  expect(elsewhere).toMatch(/^osmo19rl4c/)
  expect((await serviceAccount.getAccount(other)).address).toBe(elsewhere)
  // An imported account belongs to the network it was added for. Asked for with another one, it
  // must be refused and not be given a converted address.
  await expect(serviceAccount.getAccount({ ...imported, ...onOsmosis })).rejects.toThrow('not matched')
  // Shows that the imported key also signs, and that the chain sees the same sender as before.
  await pay({ ...app, account: imported }, { to: createFriend(), amount: '1' })
  expect(chain.payments).toMatchObject([{ from: address }])

  const watched = await serviceAccount.addWatchingAccount({ input: address, networkId })
  expect(watched.accounts).toMatchObject([{ address, networks: [networkId] }])
})

it('tells addresses of other networks from bad ones', async () => {
  const { chain, app, address } = await start()
  const { networkId } = chain
  const check = async (text: string) => {
    const query = { networkId, address: text }
    const { validStatus, problem } = await app.backgroundApi.serviceAccountProfile.queryAddress(query)
    // The problem text comes first, since it says more than the bare status.
    return problem ?? validStatus
  }
  expect(await check(address)).toBe('valid')
  expect(await check(`${address.slice(0, -1)}q`)).toBe('invalid')
  // This is well-formed bech32 with a correct checksum, but the prefix is that of a validator and
  // not of an account on another network, so the answer is plainly 'invalid'.
  expect(await check(createFriend('cosmosvaloper'))).toBe('invalid')
  expect(await check(createFriend('osmo'))).toBe('This address belongs to another network')
  const { serviceValidator } = app.backgroundApi
  const checkToken = (text: string) => serviceValidator.checkIsTokenAddress({ networkId, address: text })
  expect([await checkToken(chain.token.address), await checkToken('no token')]).toEqual([true, false])
  // The check at the address field isn't the only barrier: preparing a payment to a foreign
  // address fails as well.
  await expect(preparePayment({ ...app, to: createFriend('osmo'), amount: '1' })).rejects.toThrow()
})
