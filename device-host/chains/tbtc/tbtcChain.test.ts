/*
 * Tests the chain through the server's calls and the indexer's URL, against a real node in a
 * temporary folder. All tests share that one chain, so they take fresh accounts from newAccount,
 * whose first request brings in one coin. Blocks come from bitcoin.mine where a test needs one at
 * a given moment. The last test replaces the shared bitcoin by restarted ones, and afterAll stops
 * the one that is left.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { HDKey } from '@scure/bip32'
import { p2wpkh, Transaction } from '@scure/btc-signer'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import type { ServerUtxo } from '@shared/types/serverAccount'
import { afterAll, beforeAll, expect, it, vi } from 'vitest'
import { startBitcoin } from '../../../tests/support/startBitcoin'
import { testNetwork } from './addresses'

/**
 * Belongs to none of the new accounts, so what it gets counts as paid to others.
 */
const friend = 'mipcBbFg9gMiCh81Kj8tqqdgoZub1ZJRfn'

let stateDir: string
let bitcoin: Awaited<ReturnType<typeof startBitcoin>>

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'bitcoin-'))
  bitcoin = await startBitcoin({ stateDir })
})
afterAll(async () => {
  // The node writes into the folder, so it ends before the folder goes.
  await bitcoin.stop()
  await rm(stateDir, { recursive: true })
})

/**
 * Adds the network to the request and turns a code other than 0 into an error, so that a test sees
 * the bare data.
 */
const ask = async <Name extends ServerCallName>(
  name: Name,
  request: Omit<ServerRequest<Name>, 'networkId'>,
): Promise<ServerReply<Name>> => {
  const { method, path } = serverCalls[name]
  const body = { networkId: bitcoin.networkId, ...request }
  const { code, message, data } = await bitcoin.server.answerCall({ method, path, body })
  if (code !== 0) throw new Error(message)
  return data as ServerReply<Name>
}
/**
 * A body makes it a POST, which is how a raw transaction is sent; all else is a GET.
 */
const askIndexer = async (path: string, body?: string) =>
  (await fetch(`${bitcoin.indexerUrl}${path}`, { method: body ? 'POST' : 'GET', body })).json()

/**
 * Fills the seed, so that each call of newAccount gets keys of its own and the chain sees an
 * unused account.
 */
let accounts = 0
/** Of the kind whose addresses begin with "tb1q". */
const newAccount = () => {
  // These go into the written xpub, and by its beginning the chain tells which kind of address to
  // derive.
  const versions = { public: 0x045f1cf6, private: 0x045f18bc }
  accounts += 1
  const node = HDKey.fromMasterSeed(new Uint8Array(32).fill(accounts), versions).derive("m/84'/1'/0'")
  const keyAt = (path: string) => node.derive(`m/${path}`)
  const addressAt = (path: string) =>
    p2wpkh(keyAt(path).publicKey ?? new Uint8Array(), testNetwork).address ?? ''
  const account = { accountAddress: addressAt('0/0'), xpub: node.publicExtendedKey }

  // Whatever the outputs leave of the coins becomes the fee; no change is added.
  const sign = (coins: ServerUtxo[], outputs: [address: string, amount: bigint][]) => {
    const tx = new Transaction()
    for (const { txid, vout: index, value, path = '' } of coins) {
      // The node stands at the account already, so the last two parts are enough: m/84'/1'/0'/1/0
      // gives 1/0.
      const key = keyAt(path.split('/').slice(-2).join('/'))
      const { script } = p2wpkh(key.publicKey ?? new Uint8Array())
      // A sequence this low lets a later transaction with a higher fee replace this one while it
      // waits.
      tx.addInput({ txid, index, sequence: 0xfffffffd, witnessUtxo: { script, amount: BigInt(value) } })
    }
    for (const [address, amount] of outputs) tx.addOutputAddress(address, amount, testNetwork)
    // A second loop, because a signature covers all inputs and outputs, which must be complete by
    // then.
    for (const { path = '' } of coins) {
      tx.sign(keyAt(path.split('/').slice(-2).join('/')).privateKey ?? new Uint8Array())
    }
    tx.finalize()
    return tx.hex
  }
  const fetchCoins = async () =>
    (await ask('fetchAccount', { ...account, withUTXOList: true })).utxoList ?? []
  const fetchBalance = async () => (await ask('fetchAccount', account)).balanceParsed
  return { account, addressAt, sign, fetchCoins, fetchBalance }
}

it('pays a new account once, takes its payment and tells what became of it', async () => {
  const { account, addressAt, sign, fetchCoins, fetchBalance } = newAccount()
  // Three first requests at once must still bring a single gift.
  await Promise.all([ask('fetchAccount', account), ask('fetchTokenList', account), fetchBalance()])
  const coins = await fetchCoins()
  expect(coins).toMatchObject([
    { value: '100000000', address: addressAt('0/0'), path: "m/84'/1'/0'/0/0", confirmations: 1 },
  ])

  const fee = await ask('estimateFee', account)
  // Three times, twice and once the least rate, which is 1 here.
  expect(fee).toMatchObject({
    isEIP1559: false,
    feeUTXO: [{ feeRate: '3' }, { feeRate: '2' }, { feeRate: '1' }],
  })
  const badges = { fromAddress: addressAt('0/0'), toAddress: friend }
  expect(await ask('fetchAddressBadges', badges)).toMatchObject({ interacted: '0' })

  // 100,000,000 - 30,000,000 - 69,999,800 leaves a fee of 200, shown below as 0.000002.
  const outputs = [
    [friend, 30_000_000n],
    [addressAt('1/0'), 69_999_800n],
  ] as [string, bigint][]
  const tx = sign(coins, outputs)
  const { result: txid } = await ask('sendTransaction', { ...account, tx })
  // Who paid takes off what waits.
  expect(await fetchBalance()).toBe('1')
  // Unlike the balance, the coins follow the payment at once: the spent one is gone and the change
  // is there.
  expect(await fetchCoins()).toMatchObject([{ txid, path: "m/84'/1'/0'/1/0", confirmations: 0 }])
  expect(await ask('fetchHistoryDetail', { ...account, txid })).toEqual({ data: { tx: txid, status: '2' } })

  await bitcoin.mine()
  expect(await fetchBalance()).toBe('0.699998')
  // The answer got lost and the app sends once more.
  expect(await ask('sendTransaction', { ...account, tx })).toEqual({ result: txid })
  const { data } = await ask('fetchHistory', account)
  // Newest first: the payment, then the gift. The value leaves out the change.
  expect(data).toMatchObject([
    {
      tx: txid,
      type: 'Send',
      from: addressAt('0/0'),
      to: friend,
      value: '0.3',
      gasFee: '0.000002',
      sends: [{ amount: '100000000', isOwn: true }],
      receives: [
        { to: friend, isOwn: false },
        { to: addressAt('1/0'), isOwn: true },
      ],
    },
    { type: 'Receive', to: addressAt('0/0'), value: '1' },
  ])
  expect((await ask('fetchHistoryDetail', { ...account, txid })).data).toEqual({
    ...data[0],
    confirmations: 1,
  })
  // Without an xpub the address alone makes up the account, and the same payment is seen from the
  // other side.
  expect((await ask('fetchHistory', { accountAddress: friend })).data[0]).toMatchObject({
    type: 'Receive',
    value: '0.3',
  })
  expect(await ask('fetchAddressBadges', badges)).toMatchObject({ interacted: '1' })
  // The unknown id is missing in the answer and doesn't make the call fail.
  expect((await ask('fetchRawTransactions', { hashList: [txid, 'ff'] })).transactionMap).toEqual({
    [txid]: tx,
  })
})

// In each row: the version of the key, a descriptor to wrap it in, how its addresses begin, and
// the purpose in their paths.
it.each([
  ['044a5262', '', '2N', 49],
  ['043587cf', '', '[mn]', 44],
  ['043587cf', "tr([73c5da0a/86'/1'/0']KEY/<0;1>/*)", 'tb1p', 86],
])('knows the addresses of keys that begin with %s%s', async (version, descriptor, start, purpose) => {
  const versions = { public: Number(`0x${version}`), private: 0 }
  // A byte holds 200 + purpose modulo 256, so the rows get 249, 244 and 30, apart from the low
  // numbers of newAccount. The key is derived under 44' in all rows; the purpose in the answer has
  // to come from the kind of key.
  const node = HDKey.fromMasterSeed(new Uint8Array(32).fill(200 + purpose), versions).derive("m/44'/1'/3'")
  const xpub = descriptor ? descriptor.replace('KEY', node.publicExtendedKey) : node.publicExtendedKey
  // The address isn't one of the key's, so the coin found must come from the xpub, whose first
  // address got the gift.
  const { utxoList } = await ask('fetchAccount', { accountAddress: friend, xpub, withUTXOList: true })
  const path = `m/${purpose}'/1'/3'/0/0`
  expect(utxoList).toMatchObject([{ address: expect.stringMatching(`^${start}`), path }])
})

it('answers as an indexer', async () => {
  const { account, addressAt, sign, fetchCoins } = newAccount()
  const height = await bitcoin.call('getblockcount')
  expect(await askIndexer('/api/v2')).toMatchObject({ blockbook: { coin: 'Testnet', bestHeight: height } })
  const [coin] = await fetchCoins()
  if (!coin) throw new Error('No coin')
  // The least such an output may hold is 294: 31 bytes of its own and 67 to spend it, times 3. One
  // less is refused.
  const dust = sign([coin], [[addressAt('0/1'), 293n]])
  expect(await askIndexer('/api/v2/sendtx/', dust)).toEqual({ error: '-26: dust' })
  // 100,000,000 - 294 - 99,999,000 leaves the fee of 706 that is expected below.
  const tx = sign(
    [coin],
    [
      [addressAt('0/1'), 294n],
      [addressAt('0/1'), 99_999_000n],
    ],
  )
  const { result: txid } = await askIndexer(`/api/v2/sendtx/${tx}`)

  // Output 0 is the gift, 1 the giver's change. The gift counts as spent though its spender still
  // waits.
  expect(await askIndexer(`/api/v2/tx/${coin.txid}`)).toMatchObject({
    confirmations: 1,
    vout: [{ n: 0, value: coin.value, spent: true, spentTxId: txid }, { n: 1 }],
  })
  expect(await askIndexer(`/api/v2/tx/${txid}`)).toMatchObject({ confirmations: 0, fees: '706', hex: tx })
  expect(await askIndexer('/api/v2/tx/ff')).toEqual({ error: "Transaction 'ff' not found" })

  const key = encodeURIComponent(account.xpub)
  const { tokens, usedTokens } = await askIndexer(`/api/v2/xpub/${key}?details=tokens&tokens=derived`)
  // Twenty unused ones follow the last that was used.
  expect([usedTokens, tokens.length]).toEqual([2, 42])
  // Both outputs went to this address in one transaction, which counts as one transfer.
  expect(tokens[1]).toMatchObject({ name: addressAt('0/1'), path: "m/84'/1'/0'/0/1", transfers: 1 })
})

it('follows the node when a payment is replaced, and when a block is overtaken', async () => {
  const { account, addressAt, sign, fetchCoins, fetchBalance } = newAccount()
  const coins = await fetchCoins()
  // Both spend the same coin; the second leaves 200,000 instead of 100,000 as its fee, and the
  // node wants more for a replacement.
  const [first, second] = [99_900_000n, 99_800_000n].map((amount) =>
    sign(coins, [[addressAt('0/1'), amount]]),
  )
  await ask('sendTransaction', { ...account, tx: first ?? '' })
  expect(await fetchCoins()).toMatchObject([{ value: '99900000' }])
  await ask('sendTransaction', { ...account, tx: second ?? '' })
  expect(await fetchCoins()).toMatchObject([{ value: '99800000' }])

  await bitcoin.mine()
  expect(await fetchBalance()).toBe('0.998')
  expect((await ask('fetchHistory', account)).data).toHaveLength(2)
  // Takes back the newest block. Its payment waits again, so the history keeps the gift alone, and
  // the new coin falls back to 0 confirmations.
  await bitcoin.call('invalidateblock', await bitcoin.call('getbestblockhash'))
  expect((await ask('fetchHistory', account)).data).toHaveLength(1)
  expect(await fetchCoins()).toMatchObject([{ value: '99800000', confirmations: 0 }])
})

it('keeps coins and history over a stop and a kill, and mines what waits', async () => {
  const { account, sign, fetchCoins, fetchBalance } = newAccount()
  const coins = await fetchCoins()
  const [pid] = (await readFile(join(stateDir, 'tbtc.pid'), 'utf8')).split(' ')
  // A kill leaves the node no time to write, so what is found later was on the disk before.
  process.kill(Number(pid), 'SIGKILL')
  // The first round starts after the kill, the second after an orderly stop.
  for (const _way of ['kill', 'stop']) {
    await bitcoin.stop()
    // Looks for waiting payments each 100 ms, so the payment below gets its block without a call
    // of mine.
    bitcoin = await startBitcoin({ stateDir, blockTime: 0.1 })
    expect(await fetchBalance()).toBe('1')
    expect((await ask('fetchHistory', account)).data).toHaveLength(1)
  }
  await ask('sendTransaction', { ...account, tx: sign(coins, [[friend, 99_999_000n]]) })
  await vi.waitFor(async () => expect((await ask('fetchHistory', account)).data).toHaveLength(2), 5000)
})
