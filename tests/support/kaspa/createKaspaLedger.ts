/*
 * Keeps a Kaspa ledger of coins in memory for tests. Coins come from fund or from the outputs of
 * accepted payments, and a spent coin stays in the list with the id of its spender, so that
 * balances, unspent coins and past transactions can all be read from that one list. A signed
 * transaction passes through accept, which changes the coins only after its checks. While
 * control.hold is on, new payments wait, and the readers show the ledger as it was before them.
 */
import { schnorr } from '@noble/curves/secp256k1.js'
import { blake2b } from '@noble/hashes/blake2.js'
import { bytesToHex, hexToBytes, randomBytes } from '@noble/hashes/utils.js'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { toDecimal } from '@shared/numbers/toDecimal'
import { createScriptedChain } from '../createScriptedChain'
import { getScript, readPeerTx } from './kaspaPeer'
import type { KaspaCoin } from './kaspaPeer'

type Utxo = KaspaCoin & { spentBy?: string }
type NodeTx = {
  inputs: {
    previousOutpoint: { transactionId: string; index: number }
    signatureScript: string
    sequence: number
    sigOpCount: number
  }[]
  outputs: { amount: string; scriptPublicKey: { scriptPublicKey: string; version: number } }[]
}
type TokenTransfer = { tick: string; amt: string; to: string }

export const nacho = { address: 'NACHO', symbol: 'NACHO', decimals: 8 }
/**
 * Serves as the current score and, less 10, as the confirmations of each coin.
 */
const score = 100_000_000

const refuse = (words: string): never => {
  throw new Error(`Rejected transaction: ${words}`)
}

/** Newer than the library: what nodes ask for the room that outputs take. */
function getStorageMass(inputs: Utxo[], outputs: { amount: bigint }[]): bigint {
  // Small coins weigh more: 100,000,000 units weigh 10,000, but 20,000,000 weigh 50,000. An amount
  // of zero would throw, as BigInt can't divide by it.
  const weigh = (coins: { amount: bigint }[]) =>
    coins.reduce((sum, { amount }) => sum + 1_000_000_000_000n / amount, 0n)
  const count = BigInt(inputs.length)
  const total = inputs.reduce((sum, { amount }) => sum + amount, 0n)
  // With one input, one output or two of each, every input is taken off by its own weight.
  // Otherwise the inputs count as equal coins of their mean amount, which takes off no more than
  // that and so tends to give a larger mass.
  const isSmall = inputs.length === 1 || outputs.length === 1 || inputs.length + outputs.length === 4
  return weigh(outputs) - (isSmall ? weigh(inputs) : count * (1_000_000_000_000n / (total / count)))
}

/** The signature, and the script that locked coins are shown with. */
function readSignatureScript(hex: string) {
  const bytes = hexToBytes(hex)
  // Byte 0 pushes the signature, bytes 1 to 64 are it and byte 65 is its type. The shown script
  // follows its length in byte 66, or in byte 67 if 0x4c announces it. A plain payment ends after
  // byte 65, which leaves the shown script empty.
  const at = bytes[66] === 0x4c ? 68 : 67
  return { signature: bytes.slice(1, 65), type: bytes[65], shown: bytes.slice(at) }
}

/** The ledger's rules for payments, as far as wallets meet them. Its own library reads what is signed. */
export function createKaspaLedger({
  firstCoins,
}: { /** Of every account; none when missing. */ firstCoins?: string } = {}) {
  const utxos: Utxo[] = []
  const payments: { txid: string; outputs: { script: string; amount: bigint }[]; fee: bigint }[] = []
  const tokenTransfers: TokenTransfer[] = []
  /** What came while blocks were held back. */
  const waiting = new Set<string>()

  const fund = (address: string, coins: string) => {
    const amount = BigInt(toDecimal(coins).shiftedBy(8).toFixed())
    // A random id keeps two fundings of one address apart, as coins are told apart by txid and
    // vout.
    const utxo: Utxo = { txid: bytesToHex(randomBytes(32)), vout: 0, script: getScript(address), amount }
    utxos.push(utxo)
    return utxo
  }
  // Only payments that came during a hold are in waiting, so funded coins always count as being in
  // a block. Turning hold off confirms everything at once.
  const isInBlock = (txid: string) => !chain.control.hold || !waiting.has(txid)
  const listUnspent = (address: string) => {
    const script = getScript(address)
    // During a hold, a coin spent by a waiting payment is still listed and that payment's outputs
    // are not, so the sender's balance doesn't move yet.
    return utxos.filter(
      ({ txid, spentBy, ...utxo }) =>
        utxo.script === script && isInBlock(txid) && !(spentBy && isInBlock(spentBy)),
    )
  }

  function accept(text: string): string {
    const { transaction }: { transaction: NodeTx } = JSON.parse(text)
    const inputs = transaction.inputs.map(({ previousOutpoint: { transactionId, index }, ...input }) => {
      // Spent coins are found too; they are refused further down, after the check for a repeated
      // payment. A transaction sent twice is thus told that it is already there, not that it is an
      // orphan.
      const coin = utxos.find(({ txid, vout }) => txid === transactionId && vout === index)
      return { ...(coin ?? refuse('transaction is an orphan where orphan is disallowed')), ...input }
    })
    const outputs = transaction.outputs.map(({ amount, scriptPublicKey: { scriptPublicKey } }) => ({
      script: scriptPublicKey,
      amount: BigInt(amount),
    }))
    const { txid, digests, ...peer } = readPeerTx({ inputs, outputs })
    if (payments.some((payment) => payment.txid === txid)) refuse(`${txid} is already in the mempool`)
    if (inputs.some(({ spentBy }) => spentBy)) refuse('transaction is an orphan where orphan is disallowed')
    const sum = (coins: { amount: bigint }[]) => coins.reduce((total, { amount }) => total + amount, 0n)
    const fee = sum(inputs) - sum(outputs)
    // The larger of the two masses counts, both for the limit and for the fee. The storage mass
    // can be negative, and then the peer's decides.
    const mass = Math.max(peer.mass, Number(getStorageMass(inputs, outputs)))
    if (mass > 100_000) refuse(`transaction is not standard: transaction mass of ${mass} is too large`)
    // Asks for one unit per unit of mass: a mass of 2036 needs a fee of at least 2036.
    if (fee < BigInt(mass)) refuse(`it has ${fee} fees which is under the required amount of ${mass}`)

    for (const [at, { signatureScript, script: lock }] of inputs.entries()) {
      const { signature, type, shown } = readSignatureScript(signatureScript)
      // A coin locked to a script's hash has the form aa20, hash, 87. It is spent by showing a
      // script with that hash, and the key is then read from the script's start, after the byte
      // that pushes it. Any other lock holds the key itself between its first and last byte.
      const isShown = lock === `aa20${bytesToHex(blake2b(shown, { dkLen: 32 }))}87`
      const key = isShown ? shown.slice(1, 33) : hexToBytes(lock.slice(2, -2))
      if (type !== 1 || !schnorr.verify(signature, hexToBytes(digests[at] ?? ''), key))
        refuse('bad signature')
      // A token transfer is written as JSON inside the shown script, so it becomes readable only
      // when the coin is spent. If none is found, parsing the empty text throws and the payment is
      // refused.
      if (isShown) tokenTransfers.push(JSON.parse(/{"p".*}/.exec(new TextDecoder().decode(shown))?.[0] ?? ''))
    }
    // Inputs are copies, so the ledger's own coins are looked up again to be marked. Doing it
    // after the loop leaves them unspent if a signature is bad.
    for (const utxo of utxos)
      if (inputs.some(({ txid: id, vout }) => id === utxo.txid && vout === utxo.vout)) utxo.spentBy = txid
    utxos.push(...outputs.map((output, vout) => ({ ...output, txid, vout })))
    if (chain.control.hold) waiting.add(txid)
    payments.push({ txid, outputs, fee })
    return txid
  }

  const describeTx = (txid: string) => ({
    transaction_id: txid,
    is_accepted: isInBlock(txid),
    inputs: utxos
      .filter(({ spentBy }) => spentBy === txid)
      .map((utxo) => ({ previous_outpoint_hash: utxo.txid, previous_outpoint_index: String(utxo.vout) })),
    outputs: utxos
      .filter((utxo) => utxo.txid === txid)
      .map(({ script, amount }) => ({ script_public_key: script, amount: Number(amount) })),
  })

  function answer(url: string): unknown {
    // The path has to start with a slash, as the text before it is dropped: "/transactions/ab?x=1"
    // gives the kind "transactions" and the id "ab".
    const [, kind, id = ''] = url.split(/[/?]/)
    if (kind === 'info') return { networkName: 'kaspa-mainnet', virtualDaaScore: String(score) }
    if (kind === 'transactions') {
      return payments.some(({ txid }) => txid === id) ? describeTx(id) : refuse('Transaction not found')
    }
    const script = getScript(id)
    const txids = utxos.flatMap((utxo) => (utxo.script === script ? [utxo.txid, utxo.spentBy ?? ''] : []))
    // The set is needed because a payment with change touches its sender twice, by the coin it
    // spends and by the one it gives back. Unspent coins add an empty id, which is dropped here.
    return [...new Set(txids)].filter((txid) => txid && isInBlock(txid)).map(describeTx)
  }

  const readBalance = (address: string) => {
    const script = getScript(address)
    // Gives the first coins when a balance is first asked for. Spent coins still count as known,
    // so an emptied account isn't filled again. The scripted chain's readAccount reads the balance
    // before describeAccount, so the new coin is already in utxoList.
    if (firstCoins && !utxos.some((utxo) => utxo.script === script)) fund(address, firstCoins)
    const total = listUnspent(address).reduce((sum, { amount }) => sum + amount, 0n)
    return toDecimal(String(total)).shiftedBy(-8).toFixed()
  }
  const chain = createScriptedChain({
    networkId: presetNetworksMap.kaspa.id,
    readAddress: (text) => (text.startsWith('kaspa:') ? text : undefined),
    tokens: [nacho],
    readBalance: ({ address, contract }) => (contract === nacho.address ? '100' : readBalance(address)),
    describeAccount: (address) => ({
      utxoList: listUnspent(address).map(({ txid, vout, amount }) => ({
        txid,
        vout,
        address,
        value: String(amount),
        confirmations: score - 10,
      })),
    }),
    // The lowest price is one unit of the eight-decimal coin: times 2036 it gives a fee of 2036
    // units, just enough for a mass of 2036.
    estimateFee: () => ({
      gas: ['0.00000001', '0.0000000125', '0.00001', '0.0002'].map((gasPrice) => ({
        gasPrice,
        gasLimit: '2036',
      })),
    }),
    accept,
    callNode: ({ url }) => answer(url),
  })
  // The spread copies references, so sent and control remain those that the ledger itself reads.
  return { ...chain, fund, payments, tokenTransfers, readBalance, utxos }
}
