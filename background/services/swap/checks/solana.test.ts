/*
 * Checks what `checkBuiltSwap` warns of when it gets compiled Solana transactions. `beforeAll`
 * fills one local ledger with mints, balances and a lookup table, which the tests share. Small
 * helpers make instructions, `build` compiles them against the ledger's latest blockhash, and
 * `check` hands the result over beside a quote of 2 sold for 10 bought. Requests that the
 * background would send to a node are answered from the same ledger, so a trial sees these
 * balances unless a test replaces `tryOrder`.
 */
import { mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { ed25519 } from '@noble/curves/ed25519.js'
import {
  compressTransactionMessageUsingAddressLookupTables,
  compileTransaction,
  createNoopSigner,
  createTransactionMessage,
  getAddressDecoder,
  getAddressEncoder,
  lamports,
  appendTransactionMessageInstructions,
  pipe,
  setTransactionMessageFeePayerSigner,
  setTransactionMessageLifetimeUsingBlockhash,
} from '@solana/kit'
import type { Address, Instruction } from '@solana/kit'
import { getSetComputeUnitPriceInstruction } from '@solana-program/compute-budget'
import { getTransferSolInstruction, SYSTEM_PROGRAM_ADDRESS } from '@solana-program/system'
import * as spl from '@solana-program/token'
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { createSwapToken } from '@background/testing/createSwapHistoryItem'
import { createTestBackground } from '@background/testing/createTestBackground'
import { writeEncodedTx } from '@chains/sol/transactions/encodedTx'
import { Vault } from '@chains/sol/Vault'
import { VaultNodeBase } from '@chains/sol/VaultNodeBase'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { SwapToken } from '@shared/types/swapToken'
import { answerRpcRequest } from '../../../../device-host/chains/sol/answerRpcRequest'
import { createLedger } from '../../../../device-host/chains/sol/createLedger'

const { id: networkId } = presetNetworksMap.sol
/**
 * The seed fills a whole private key, so each address is a real public key and the same from run
 * to run.
 */
const addressOf = (seed: number) =>
  getAddressDecoder().decode(ed25519.getPublicKey(new Uint8Array(32).fill(seed)))
const [me, friend, exchange, dollar, gold, table, helper, purse] = [1, 2, 3, 4, 5, 6, 7, 8].map(
  addressOf,
) as [Address, Address, Address, Address, Address, Address, Address, Address]
const wrapped = 'So11111111111111111111111111111111111111112' as Address
const newerProgram = 'TokenzQdBNbLqP5VEhdkAS6EPFLC1PHnBqCXEpPxuEb' as Address
const programOf = (mint: Address) => (mint === gold ? newerProgram : spl.TOKEN_PROGRAM_ADDRESS)
/**
 * The token program is part of the derivation: under the wrong one, gold's address would be
 * another and its account not found.
 */
const findPlace = async (owner: Address, mint: Address) =>
  (await spl.findAssociatedTokenPda({ owner, mint, tokenProgram: programOf(mint) }))[0]

/** As the newer program keeps what a token can do beside the rest: a kind, a length, and the data. */
const extend = (data: Uint8Array, accountKind: number, kind: number, extension: Uint8Array) => {
  // The base of an account takes 165 bytes, and a shorter mint is padded with zeros up to there.
  // Five bytes of header follow, so the extension starts at 170.
  const bytes = new Uint8Array(170 + extension.length)
  bytes.set(data)
  // The length has its low byte first and its high one fixed at 0, so an extension may have at
  // most 255 bytes. Those used here have 108 and 8.
  bytes.set([accountKind, kind, 0, extension.length, 0], 165)
  bytes.set(extension, 170)
  return bytes
}
/** A hundredth of each payment stays with the token. */
const fee = new Uint8Array(108)
for (const place of [72, 90])
  fee.set([...new Uint8Array(8), ...new Uint8Array(7).fill(255), 0, 100, 0], place)

let stateDir: string
let ledger: Awaited<ReturnType<typeof createLedger>>
const { backgroundApi } = createTestBackground()

const place = (address: Address, data: Uint8Array, programAddress: Address, coins = 5_000_000n) =>
  ledger.svm.setAccount({
    address,
    data,
    programAddress,
    executable: false,
    lamports: lamports(coins),
    space: BigInt(data.length),
  })

const writeHolding = (owner: Address, mint: Address, amount: bigint) =>
  Uint8Array.from(
    spl.getTokenEncoder().encode({
      mint,
      owner,
      amount,
      delegate: null,
      state: spl.AccountState.Initialized,
      isNative: mint === wrapped ? 2_039_280n : null,
      delegatedAmount: 0n,
      closeAuthority: null,
    }),
  )
const giveTokens = async (owner: Address, mint: Address, amount: bigint) => {
  const data = writeHolding(owner, mint, amount)
  place(
    await findPlace(owner, mint),
    mint === gold ? extend(data, 2, 2, new Uint8Array(8)) : data,
    programOf(mint),
  )
}

/**
 * The order counts: a compiled transaction names these accounts by their index in the table, so
 * the table's entries must be written from this same list.
 */
const listed: Address[] = []

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'solana-'))
  ledger = await createLedger({ stateDir })
  for (const mint of [dollar, gold, wrapped]) {
    const data = Uint8Array.from(
      spl.getMintEncoder().encode({
        mintAuthority: null,
        supply: 10n ** 15n,
        decimals: mint === wrapped ? 9 : 6,
        isInitialized: true,
        freezeAuthority: null,
      }),
    )
    place(mint, mint === gold ? extend(data, 1, 1, fee) : data, programOf(mint))
  }
  // 100 SOL each. `friend` gets nothing, so a payment out of that account can't go through.
  for (const one of [me, exchange]) place(one, new Uint8Array(), SYSTEM_PROGRAM_ADDRESS, 10n ** 11n)
  // Enough for the 70 USD that some tests take on top. `me` gets no gold account, so a swap that
  // pays gold to `me` has to open one first.
  await giveTokens(me, dollar, 90_000_000n)
  // Wrapped coins count as lamports above the reserve: 5,000,000,000 and 2,039,280 make the
  // 5,002,039,280 given here. As `purse` isn't the associated address, `open` can still create
  // that one.
  place(purse, writeHolding(me, wrapped, 5n * 10n ** 9n), spl.TOKEN_PROGRAM_ADDRESS, 5_002_039_280n)
  await giveTokens(exchange, dollar, 10n ** 12n)
  await giveTokens(exchange, gold, 10n ** 12n)
  // A table counts from the block after its last change.
  await ledger.skip(2)
  // What a transaction touches, it may name by a place in a table alone.
  for (const mint of [dollar, gold]) listed.push(await findPlace(exchange, mint), await findPlace(me, mint))
  const entries = listed.map((one) => [...getAddressEncoder().encode(one)])
  const head = Uint8Array.of(1, 0, 0, 0, ...new Uint8Array(8).fill(255), ...new Uint8Array(44))
  const lookups = 'AddressLookupTab1e1111111111111111111111111' as Address
  place(table, Uint8Array.from([...head, ...entries.flat()]), lookups)
})
afterAll(async () => {
  await ledger.stop()
  await rm(stateDir, { recursive: true })
})

const known = (token: SwapToken) => ({
  ...token,
  name: token.symbol,
  address: token.contractAddress,
  isNative: !token.contractAddress,
})
const sol = createSwapToken({ networkId, symbol: 'SOL', decimals: 9 })
const usd = createSwapToken({ networkId, symbol: 'USD', contractAddress: dollar, decimals: 6 })
const wsol = createSwapToken({ networkId, symbol: 'WSOL', contractAddress: wrapped, decimals: 9 })
const gld = createSwapToken({ networkId, symbol: 'GLD', contractAddress: gold, decimals: 6 })
// Set again for each test, as one of them makes `getToken` tell other decimals. Wrapped coins
// aren't in the list, so for them it answers null.
beforeEach(() => {
  vi.spyOn(backgroundApi.serviceToken, 'getToken').mockImplementation(async ({ tokenIdOnNetwork }) => {
    const token = [sol, usd, gld].find(({ contractAddress }) => contractAddress === tokenIdOnNetwork)
    return token ? known(token) : null
  })
  vi.spyOn(backgroundApi.serviceAccountProfile, 'sendProxyRequest').mockImplementation(async ({ body }) =>
    Promise.all(
      body.map(async ({ params }) => {
        const answer = await answerRpcRequest({ ledger, request: { ...Object(params) } })
        // A success is unwrapped to its bare result. An answer without one goes back whole, with
        // whatever it says of the failure.
        return 'result' in answer ? answer.result : answer
      }),
    ),
  )
})

const signerOf = (address: Address) => createNoopSigner(address)
/**
 * `BigInt` throws on a fraction, so the lamports must come out whole: 0.001 gives 1,000,000.
 */
const paySol = (from: Address, to: Address, coins: number) =>
  getTransferSolInstruction({ source: signerOf(from), destination: to, amount: BigInt(coins * 1e9) })
/**
 * Both associated accounts must exist by then, or the transfer fails. In gold, a hundredth stays
 * behind: of 10.1, 9.999 arrive.
 */
const pay = async (from: Address, to: Address, mint: Address, amount: number) =>
  spl.getTransferCheckedInstruction(
    {
      source: await findPlace(from, mint),
      mint,
      destination: await findPlace(to, mint),
      authority: signerOf(from),
      amount: BigInt(amount * 1e6),
      decimals: 6,
    },
    { programAddress: programOf(mint) },
  )
/**
 * Does nothing if the account is there already. Otherwise `me` pays for it, whoever the owner is,
 * so some coins leave beside the sold amount.
 */
const open = async (owner: Address, mint: Address) =>
  spl.getCreateAssociatedTokenIdempotentInstruction({
    payer: signerOf(me),
    ata: await findPlace(owner, mint),
    owner,
    mint,
    tokenProgram: programOf(mint),
  })
/** What the wallet can't read, and no page could name. */
const burn = async (amount: number) =>
  spl.getBurnCheckedInstruction({
    account: await findPlace(me, dollar),
    mint: dollar,
    authority: signerOf(me),
    amount: BigInt(amount * 1e6),
    decimals: 6,
  })
/**
 * Moves nothing by itself: it lets the exchange take up to this amount later.
 */
const approve = async (amount: number) =>
  spl.getApproveInstruction({
    source: await findPlace(me, dollar),
    delegate: exchange,
    owner: signerOf(me),
    amount: BigInt(amount * 1e6),
  })
const note: Instruction = {
  programAddress: 'MemoSq4gqABAXKb96qnH8TysNcWxMyWCqXgDLGmfcHr' as Address,
  data: new TextEncoder().encode('swap'),
}

const build = async (instructions: (Instruction | Promise<Instruction>)[]) => {
  const { blockhash } = ledger.getBlocks().getLatest()
  // Some instructions come as promises, since they derive addresses. `Promise.all` keeps their
  // order, which matters: an account has to be opened before it is paid.
  const steps = await Promise.all(instructions)
  const message = pipe(
    createTransactionMessage({ version: 0 }),
    (empty) => setTransactionMessageFeePayerSigner(signerOf(me), empty),
    (paid) => setTransactionMessageLifetimeUsingBlockhash({ blockhash, lastValidBlockHeight: 9n }, paid),
    (timed) => appendTransactionMessageInstructions(steps, timed),
    (whole) => compressTransactionMessageUsingAddressLookupTables(whole, { [table]: listed }),
  )
  return writeEncodedTx(compileTransaction(message))
}

type Order = { sold?: SwapToken; bought?: SwapToken; receivingAddress?: string }
const check = async (
  instructions: (Instruction | Promise<Instruction>)[],
  { sold = sol, bought = gld, receivingAddress = me }: Order = {},
) => {
  const info = { provider: 'harbour', providerName: 'Harbour' }
  // This one quote is both what was reviewed and what the provider built, so a difference has to
  // come from the transaction. Without `minToAmount`, the least is 10 less 0.5 percent: 9.95.
  const quote = { info, fromTokenInfo: sold, toTokenInfo: bought, fromAmount: '2', toAmount: '10' }
  const { accounts } = await backgroundApi.serviceAccount.addWatchingAccount({ input: me, networkId })
  return backgroundApi.serviceSwap.checkBuiltSwap({
    quote,
    buildResult: { result: quote, tx: await build(instructions), OKXTxObject: {} },
    accountId: accounts[0]?.id ?? '',
    receivingAddress,
    slippage: 0.5,
  })
}

/** Of wrapped coins that the account has had for long. */
const payWrapped = async (to: Address, coins: number) =>
  spl.getTransferInstruction({
    source: purse,
    destination: await findPlace(to, wrapped),
    authority: signerOf(me),
    amount: BigInt(coins * 1e9),
  })

/**
 * The same token on another network, so nothing of it can arrive in a trial here.
 */
const elsewhere = { ...gld, networkId: presetNetworksMap.bsc.id }
const sell = { sold: usd, bought: sol }
const price = getSetComputeUnitPriceInstruction({ microLamports: 400_000n })
/**
 * The account's token amount isn't synced to these lamports. Closing it hands over all of them,
 * whatever that amount says.
 */
const wrap = async (coins: number) => paySol(me, await findPlace(me, wrapped), coins)
/**
 * Besides what was wrapped, `to` gets the lamports that opening the account cost.
 */
const unwrap = async (to: Address) =>
  spl.getCloseAccountInstruction({
    account: await findPlace(me, wrapped),
    destination: to,
    owner: signerOf(me),
  })

it.each<[what: string, instructions: (Instruction | Promise<Instruction>)[], order?: Order]>([
  [
    'with a tip, a fee, a new account, and a token that keeps a part',
    [
      price,
      open(me, gold),
      paySol(me, exchange, 2),
      pay(exchange, me, gold, 10.1),
      paySol(me, helper, 0.001),
      note,
    ],
  ],
  [
    'of coins that are wrapped on the way',
    [open(me, wrapped), wrap(2), unwrap(exchange), open(me, gold), pay(exchange, me, gold, 10.1), note],
  ],
  [
    'of wrapped coins, with a tip',
    [
      price,
      open(exchange, wrapped),
      payWrapped(exchange, 2),
      open(me, gold),
      pay(exchange, me, gold, 10.1),
      paySol(me, helper, 0.001),
      note,
    ],
    { sold: wsol },
  ],
  [
    'for coins',
    [price, pay(me, exchange, dollar, 2), paySol(exchange, me, 10), paySol(me, helper, 0.001), note],
    sell,
  ],
  [
    'for somebody else, who hasn’t had the token yet',
    [open(friend, gold), paySol(me, exchange, 2), pay(exchange, friend, gold, 10.1), note],
    { receivingAddress: friend },
  ],
  [
    'that takes its fee from what was bought',
    [
      open(me, gold),
      paySol(me, exchange, 2),
      pay(exchange, me, gold, 11),
      pay(me, exchange, gold, 0.1),
      note,
    ],
  ],
  ['whose exchange takes the token later', [approve(2), note], { sold: usd, bought: elsewhere }],
  ['to another network, by a call', [burn(2), note], { sold: usd, bought: elsewhere }],
  ['to another network, by a deposit', [pay(me, exchange, dollar, 2)], { sold: usd, bought: elsewhere }],
])('has nothing to say of a swap %s', async (_what, instructions, order) => {
  expect((await check(instructions, order)).warnings).toEqual([])
})

it.each<[warning: string, instructions: (Instruction | Promise<Instruction>)[], order?: Order]>([
  ['Receive: 0 GLD instead of 9.95 GLD', [paySol(me, exchange, 2), note]],
  ['Receive: 0 GLD instead of 9.95 GLD', [paySol(me, exchange, 2), note], { receivingAddress: friend }],
  [
    'Receive: 9.9 GLD instead of 9.95 GLD',
    [open(me, gold), paySol(me, exchange, 2), pay(exchange, me, gold, 10), note],
  ],
  [
    'Pay: 2.5 SOL instead of 2 SOL',
    [open(me, gold), paySol(me, exchange, 2.5), pay(exchange, me, gold, 11), note],
  ],
  [
    'Pay: 2 SOL + 70 USD instead of 2 SOL',
    [open(me, gold), paySol(me, exchange, 2), pay(exchange, me, gold, 11), burn(70)],
  ],
])('names what a trial shows: %s', async (warning, instructions, order) => {
  expect((await check(instructions, order)).warnings).toEqual([warning])
})

it('counts a token as its mint does, whatever the server says', async () => {
  const told = { ...usd, decimals: 7 }
  vi.mocked(backgroundApi.serviceToken.getToken).mockImplementation(async ({ tokenIdOnNetwork }) =>
    known(tokenIdOnNetwork === dollar ? told : gld),
  )
  // 20 USD are 20,000,000 units. By the seven decimals told, that would read as 2 USD, just what
  // was reviewed; by the mint's six it is 20.
  const { warnings } = await check([pay(me, exchange, dollar, 20)], { sold: told, bought: elsewhere })
  expect(warnings).toEqual(['Pay: 20 USD instead of 2 USD'])
})

it('names what the transaction says, whatever a node says of it, and what nobody can try out', async () => {
  const theft = [paySol(me, exchange, 2), pay(me, exchange, dollar, 70), note]
  const named = 'Pay: 2 SOL + 70 USD instead of 2 SOL'
  const trial = vi.spyOn(VaultNodeBase.prototype, 'tryOrder')
  // This node keeps quiet about the 70 USD. The check also reads the transaction's own
  // instructions, so they are named all the same.
  trial.mockResolvedValue([{ owner: me, token: '', units: -2_000_000_000n }])
  expect((await check(theft, { bought: elsewhere })).warnings).toEqual([named])
  // With no trial at all, the payment is still read from the transaction, but nothing tells what
  // is received.
  trial.mockResolvedValue(undefined)
  const unread = 'Kelvra can’t check what you get for this. That’s up to Harbour alone.'
  expect((await check(theft)).warnings).toEqual([named, unread])
  // From here `tryOrder` runs against the ledger again, and fails: `friend` has no coins to pay 1
  // SOL with.
  trial.mockRestore()
  // Who has nothing yet can pay later, and the order goes through.
  expect((await check([paySol(me, exchange, 2), paySol(friend, exchange, 1)])).warnings).toEqual([unread])
})

it('takes no node’s word alone where the transaction can’t be read', async () => {
  // Both amounts fit the quote: 2 SOL out and 10 GLD in. Only the failed decoding speaks against
  // the swap.
  vi.spyOn(VaultNodeBase.prototype, 'tryOrder').mockResolvedValue([
    { owner: me, token: '', units: -2_000_000_000n },
    { owner: me, token: gold, units: 10_000_000n },
  ])
  vi.spyOn(Vault.prototype, 'buildDecodedTx').mockRejectedValue(new Error('Unreadable'))
  expect((await check([paySol(me, exchange, 2), note])).isAsReviewed).toBe(false)
})
