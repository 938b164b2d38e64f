/*
 * Drives a local Solana chain through the app's server calls and through plain node requests, and
 * checks that both tell the same story. The tests share one running chain and one state folder,
 * but each makes its own key pairs, so balances don't mix. Coins come from the chain itself: the
 * first balance request for a new address pays it 10 SOL, which is why some tests ask for a
 * balance and drop the answer. The last test stops the shared chain and puts others in its place,
 * so helpers look it up at each call.
 */
import { cp, mkdtemp, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import {
  appendTransactionMessageInstructions,
  blockhash as toBlockhash,
  createSolanaRpc,
  createTransactionMessage,
  generateKeyPairSigner,
  getBase64EncodedWireTransaction,
  getBase64Encoder,
  getTransactionDecoder,
  pipe,
  setTransactionMessageFeePayerSigner,
  setTransactionMessageLifetimeUsingBlockhash,
  signature as toSignature,
  signTransactionMessageWithSigners,
} from '@solana/kit'
import type { Instruction, KeyPairSigner } from '@solana/kit'
import {
  getSetComputeUnitLimitInstruction,
  getSetComputeUnitPriceInstruction,
} from '@solana-program/compute-budget'
import { getCreateAccountInstruction, getTransferSolInstruction } from '@solana-program/system'
import {
  findAssociatedTokenPda,
  getApproveInstruction,
  getCreateAssociatedTokenInstruction,
  getInitializeMint2Instruction,
  getMintSize,
  getMintToInstruction,
  getTransferCheckedInstruction,
  TOKEN_PROGRAM_ADDRESS,
} from '@solana-program/token'
import { serverCalls } from '@shared/endpoints/serverCalls'
import type { ServerCallName, ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { afterAll, beforeAll, expect, it } from 'vitest'
import { startSolana } from '../../../tests/support/startSolana'

let stateDir: string
let solana: Awaited<ReturnType<typeof startSolana>>

beforeAll(async () => {
  stateDir = await mkdtemp(join(tmpdir(), 'solana-'))
  solana = await startSolana({ stateDir })
})
// Stops whichever chain is current, which after the last test is another one than was started at
// first. The folder goes only once nothing runs on it.
afterAll(async () => {
  await solana.stop()
  await rm(stateDir, { recursive: true })
})

/**
 * Finds method and path by the call's name and adds the network. A reply with a code other than 0
 * becomes a thrown error with the server's message, so a test that expects success can't pass over
 * a refusal.
 */
const ask = async <Name extends ServerCallName>(
  name: Name,
  request: Omit<ServerRequest<Name>, 'networkId'>,
): Promise<ServerReply<Name>> => {
  const { method, path } = serverCalls[name]
  const body = { networkId: solana.networkId, ...request }
  const { code, message, data } = await solana.server.answerCall({ method, path, body })
  if (code !== 0) throw new Error(message)
  return data as ServerReply<Name>
}
/**
 * Makes a new client each time, because the address belongs to the chain that runs now, and the
 * last test replaces that.
 */
const askNode = () => createSolanaRpc(solana.rpcUrl)

/**
 * Asking has an effect: a new address gets its 10 SOL by it. One that holds coins already, or has
 * spent them all, gets nothing more.
 */
const fetchBalance = async ({ address: accountAddress }: KeyPairSigner) =>
  (await ask('fetchAccount', { accountAddress })).balanceParsed

/** With the newest blockhash, unless another is given. */
const sign = async ({
  payer,
  instructions,
  blockhash,
}: {
  payer: KeyPairSigner
  instructions: Instruction[]
  blockhash?: string
}) => {
  // Fetched even where a blockhash is given, since the lifetime also needs a last valid height.
  // That height is not part of what gets signed; only the blockhash is.
  const { value: newest } = await askNode().getLatestBlockhash().send()
  const message = pipe(
    createTransactionMessage({ version: 0 }),
    (empty) => setTransactionMessageFeePayerSigner(payer, empty),
    (paid) =>
      setTransactionMessageLifetimeUsingBlockhash(
        blockhash ? { ...newest, blockhash: toBlockhash(blockhash) } : newest,
        paid,
      ),
    (timed) => appendTransactionMessageInstructions(instructions, timed),
  )
  // The signers travel inside the payer and the instructions, so one call collects every
  // signature, such as that of a new mint beside its payer's.
  return getBase64EncodedWireTransaction(await signTransactionMessageWithSigners(message))
}

const pay = ({ from, to, amount }: { from: KeyPairSigner; to: KeyPairSigner; amount: bigint }) => ({
  payer: from,
  instructions: [getTransferSolInstruction({ source: from, destination: to.address, amount })],
})

it('pays a new account once, takes its payments and tells what became of them, until nothing is left', async () => {
  const [owner, friend] = await Promise.all([generateKeyPairSigner(), generateKeyPairSigner()])
  const account = { accountAddress: owner.address }
  // Asked at the same time on purpose: two requests that meet must not pay the 10 SOL twice.
  expect(await Promise.all([fetchBalance(owner), fetchBalance(owner)])).toEqual(['10', '10'])
  expect(await ask('estimateFee', account)).toMatchObject({
    baseFee: '0.000005',
    feeSol: [{ computeUnitPrice: '10000' }, {}, {}],
  })
  const badges = { fromAddress: owner.address, toAddress: friend.address }
  expect(await ask('fetchAddressBadges', badges)).toMatchObject({ interacted: '0', isContract: false })

  // 2.5 SOL and the fee of 0.000005 leave 10 - 2.500005 = 7.499995, also after the second sending,
  // which must give the same id and take nothing.
  const tx = await sign(pay({ from: owner, to: friend, amount: 2_500_000_000n }))
  const { result: txid } = await ask('sendTransaction', { ...account, tx })
  // The answer got lost and the app sends once more.
  expect(await ask('sendTransaction', { ...account, tx })).toEqual({ result: txid })
  expect(await fetchBalance(owner)).toBe('7.499995')
  expect(await ask('fetchAddressBadges', badges)).toMatchObject({ interacted: '1' })

  // Exactly what is left less the fee: 7.499995 - 0.000005 = 7.49999. The owner then stands at 0
  // and must not be taken for a new account that gets 10 SOL again.
  const rest = await sign(pay({ from: owner, to: friend, amount: 7_499_990_000n }))
  await ask('sendTransaction', { ...account, tx: rest })
  expect(await fetchBalance(owner)).toBe('0')
  expect(await fetchBalance(friend)).toBe('9.99999')

  const { data } = await ask('fetchHistory', account)
  // Newest first, with the 10 SOL from the chain as the oldest entry. The payment that was sent
  // twice appears once.
  expect(data).toMatchObject([
    { type: 'Send', value: '7.49999' },
    { tx: txid, type: 'Send', to: friend.address, value: '2.5', gasFee: '0.000005', status: '1' },
    { type: 'Receive', to: owner.address, value: '10' },
  ])
  // The detail must agree with the entry in the list, except for the confirmations, which grow
  // with each block and can't be compared.
  expect((await ask('fetchHistoryDetail', { ...account, txid })).data).toMatchObject({
    ...data[1],
    confirmations: expect.any(Number),
  })
  // An id that the chain doesn't know is answered with a status of its own, not with an error.
  const unknown = { data: { tx: 'unknown', status: '2' } }
  expect(await ask('fetchHistoryDetail', { ...account, txid: 'unknown' })).toEqual(unknown)
})

it('has tokens', async () => {
  const [owner, friend, mint] = await Promise.all(Array.from({ length: 3 }, () => generateKeyPairSigner()))
  if (!owner || !friend || !mint) throw new Error('No keys')
  await fetchBalance(owner)
  const node = askNode()
  // The address of a token account follows from owner, token program and mint, so it is known
  // before the account exists. The second part of the result, the bump, isn't needed here.
  const findPlace = async ({ address }: KeyPairSigner) =>
    (
      await findAssociatedTokenPda({
        owner: address,
        mint: mint.address,
        tokenProgram: TOKEN_PROGRAM_ADDRESS,
      })
    )[0]
  const [from, to] = await Promise.all([findPlace(owner), findPlace(friend)])
  const createPlace = (ata: typeof from, { address }: KeyPairSigner) =>
    getCreateAssociatedTokenInstruction({ payer: owner, ata, owner: address, mint: mint.address })

  const lamports = await node.getMinimumBalanceForRentExemption(BigInt(getMintSize())).send()
  // Order matters, as each step needs the one before: the mint's account must exist before it is
  // initialized, and both token accounts before tokens reach them. In one transaction, either all
  // of it happens or nothing. With 6 decimals, 5 tokens are minted and 1.5 sent on, which leaves
  // the owner 3,500,000 units.
  const instructions = [
    getCreateAccountInstruction({
      payer: owner,
      newAccount: mint,
      lamports,
      space: getMintSize(),
      programAddress: TOKEN_PROGRAM_ADDRESS,
    }),
    getInitializeMint2Instruction({ mint: mint.address, decimals: 6, mintAuthority: owner.address }),
    createPlace(from, owner),
    getMintToInstruction({ mint: mint.address, token: from, mintAuthority: owner, amount: 5_000_000n }),
    createPlace(to, friend),
    getTransferCheckedInstruction({
      source: from,
      mint: mint.address,
      destination: to,
      authority: owner,
      amount: 1_500_000n,
      decimals: 6,
    }),
  ]
  const tx = await sign({ payer: owner, instructions })
  await ask('sendTransaction', { tx })

  const { tokens } = await ask('fetchTokenList', { accountAddress: friend.address })
  expect(Object.values(tokens.map)).toMatchObject([{ balanceParsed: '0' }, { balanceParsed: '1.5' }])
  const ofToken = { accountAddress: friend.address, tokenAddress: mint.address }
  expect((await ask('fetchHistory', ofToken)).data).toMatchObject([
    { type: 'Receive', receives: [{ token: mint.address, from: owner.address, amount: '1500000' }] },
  ])
  const { value } = await node
    .getTokenAccountsByOwner(owner.address, { mint: mint.address }, { encoding: 'jsonParsed' })
    .send()
  expect(value).toMatchObject([
    {
      pubkey: from,
      account: {
        data: {
          program: 'spl-token',
          parsed: { info: { mint: mint.address, owner: owner.address, tokenAmount: { amount: '3500000' } } },
        },
      },
    },
  ])

  // Whoever may move the owner's tokens makes nobody known to them.
  const [thief, lookAlike] = await Promise.all([generateKeyPairSigner(), generateKeyPairSigner()])
  // The thief needs coins of its own, for the fee and for the token account that it opens.
  await fetchBalance(thief)
  // Lets the thief move a single unit. After that, the owner's signature is no longer needed for
  // the transfer below.
  const allowance = { source: from, delegate: thief.address, owner, amount: 1n }
  await ask('sendTransaction', {
    tx: await sign({ payer: owner, instructions: [getApproveInstruction(allowance)] }),
  })
  const place = await findPlace(lookAlike)
  const create = { payer: thief, ata: place, owner: lookAlike.address, mint: mint.address }
  const move = {
    source: from,
    mint: mint.address,
    destination: place,
    authority: thief,
    amount: 1n,
    decimals: 6,
  }
  const theft = [getCreateAssociatedTokenInstruction(create), getTransferCheckedInstruction(move)]
  await ask('sendTransaction', { tx: await sign({ payer: thief, instructions: theft }) })
  const { data } = await ask('fetchHistory', { accountAddress: owner.address, tokenAddress: mint.address })
  // Newest first: the theft is marked as unsigned by the owner, the first transfer isn't. The
  // approval moved no tokens and makes no entry.
  expect(data.map(({ sends }) => sends.some(({ isUnsigned }) => isUnsigned))).toEqual([true, false])
  const know = async ({ address: toAddress }: KeyPairSigner) =>
    (await ask('fetchAddressBadges', { fromAddress: owner.address, toAddress })).interacted
  expect([await know(lookAlike), await know(friend)]).toEqual(['0', '1'])
})

it('refuses as a node does', async () => {
  const [owner, friend] = await Promise.all([generateKeyPairSigner(), generateKeyPairSigner()])
  await fetchBalance(owner)
  const node = askNode()
  // Goes straight to the node, so that errors arrive in the form that its clients see, not as the
  // server words them.
  const send = (tx: Awaited<ReturnType<typeof sign>>) =>
    node.sendTransaction(tx, { encoding: 'base64' }).send()
  const some = pay({ from: owner, to: friend, amount: 1_000_000_000n })

  const { value: old } = await node.getLatestBlockhash().send()
  // Names the old blockhash outright, as a new block could come between the two requests and give
  // the transaction a later one.
  const late = await sign({ ...some, blockhash: old.blockhash })
  // A blockhash serves for 150 blocks. After 149 it must still be valid, and after 2 more, 151 in
  // all, it must not.
  await solana.skipBlocks(149)
  expect((await node.isBlockhashValid(old.blockhash).send()).value).toBe(true)
  await solana.skipBlocks(2)
  expect(await node.getBlockHeight().send()).toBeGreaterThan(old.lastValidBlockHeight)
  await expect(send(late)).rejects.toMatchObject({ cause: { message: 'Blockhash not found' } })

  const tx = await sign(some)
  const txid = await send(tx)
  // A node refuses the repeated transaction, whereas the server call answers it with the known id,
  // as the first test shows.
  await expect(send(tx)).rejects.toMatchObject({
    cause: { message: 'This transaction has already been processed' },
  })
  const statuses = await node.getSignatureStatuses([txid, toSignature('1'.repeat(64))]).send()
  expect(statuses.value).toMatchObject([{ err: null, confirmationStatus: 'finalized' }, null])

  // More than the 8.999995 SOL that are left after paying 1 SOL and its fee. Refused twice before
  // it enters a block, it costs nothing and can still be sent a third time.
  const tooMuch = await sign(pay({ from: owner, to: friend, amount: 10_000_000_000n }))
  await expect(send(tooMuch)).rejects.toMatchObject({
    context: { logs: expect.arrayContaining([expect.stringContaining('insufficient lamports')]) },
  })
  await expect(ask('sendTransaction', { tx: tooMuch })).rejects.toThrow('insufficient lamports')
  expect(await fetchBalance(owner)).toBe('8.999995')
  // Without the look ahead it fails in its block, and pays.
  const failed = await node.sendTransaction(tooMuch, { encoding: 'base64', skipPreflight: true }).send()
  const { data } = await ask('fetchHistoryDetail', { accountAddress: owner.address, txid: failed })
  expect(data).toMatchObject({ status: '0', type: 'Send', gasFee: '0.000005' })
  expect(await fetchBalance(owner)).toBe('8.99999')
})

it('tells the fee of a message, and what would become of a transaction, before anyone signs', async () => {
  const [owner, friend] = await Promise.all([generateKeyPairSigner(), generateKeyPairSigner()])
  await fetchBalance(owner)
  // All 10 SOL, so that the fee alone makes the transfer fail.
  const { payer, instructions } = pay({ from: owner, to: friend, amount: 10_000_000_000n })
  const limit = getSetComputeUnitLimitInstruction({ units: 450 })
  // 450 units at 50,000 millionths of a lamport make 22.5 lamports, which round up to 23. With
  // 5,000 for the signature that gives 5,023.
  const price = getSetComputeUnitPriceInstruction({ microLamports: 50_000n })
  const wire = await sign({ payer, instructions: [limit, price, ...instructions] })

  const { messageBytes } = getTransactionDecoder().decode(getBase64Encoder().encode(wire))
  const message = Buffer.from(messageBytes)
  const call = async (method: string, ...params: unknown[]) =>
    (await solana.callNode({ method, params })).result
  const tellFee = () => call('getFeeForMessage', message.toString('base64'))
  // A transaction on the wire: the number of signatures, 64 bytes for each, then the message. Here
  // the one signature is left empty, as before signing.
  const unsigned = Buffer.concat([Buffer.from([1]), Buffer.alloc(64), message]).toString('base64')
  const simulate = (options: Record<string, boolean>) =>
    call('simulateTransaction', unsigned, { encoding: 'base64', ...options })

  // The signature, and 22.5 for the compute units.
  expect(await tellFee()).toMatchObject({ value: 5023 })
  // Instructions count from 0, and limit and price come first, so 2 is the transfer.
  const isTooMuch = { value: { err: { InstructionError: [2, { Custom: 1 }] } } }
  expect(await simulate({})).toMatchObject(isTooMuch)

  await solana.skipBlocks(151)
  expect(await tellFee()).toMatchObject({ value: null })
  expect(await simulate({})).toMatchObject({ value: { err: 'BlockhashNotFound' } })
  expect(await simulate({ replaceRecentBlockhash: true })).toMatchObject(isTooMuch)
  // The empty signature matters only when verification is asked for, and then it is reported ahead
  // of the blockhash, which is too old as well.
  expect(await simulate({ sigVerify: true })).toMatchObject({ value: { err: 'SignatureFailure' } })
})

it('keeps coins, history and blockhashes over a stop and a kill', async () => {
  const [owner, friend] = await Promise.all([generateKeyPairSigner(), generateKeyPairSigner()])
  await fetchBalance(owner)
  // With the fee of 0.000005 this takes exactly 10 SOL, so a restarted chain that forgot the
  // account would show itself by paying it again.
  const request = pay({ from: owner, to: friend, amount: 9_999_995_000n })
  const tx = await sign(request)
  await ask('sendTransaction', { tx })
  // Signed before the stop and sent only after each restart, so it passes only if the old
  // blockhashes were kept. Both folders can take it, as neither knows of the other's blocks.
  const next = await sign(pay({ from: friend, to: owner, amount: 1_000_000_000n }))

  // What a kill leaves is what the folder holds at that moment.
  const killedDir = `${stateDir}-killed`
  await cp(stateDir, killedDir, { recursive: true })
  await solana.stop()
  // The state folder comes last, so its chain keeps running for the final cleanup, while the one
  // on the copy is stopped before its folder is removed.
  for (const folder of [killedDir, stateDir]) {
    solana = await startSolana({ stateDir: folder })
    expect(await fetchBalance(owner)).toBe('0')
    expect((await ask('fetchHistory', { accountAddress: owner.address })).data).toHaveLength(2)
    await expect(askNode().sendTransaction(tx, { encoding: 'base64' }).send()).rejects.toThrow()
    await ask('sendTransaction', { tx: next })
    expect(await fetchBalance(owner)).toBe('1')
    if (folder === killedDir) await solana.stop()
  }
  await rm(killedDir, { recursive: true })
})
