/*
 * Plays a Nexa network as a list of coins, each with an owner, an amount and the transaction that
 * spent it. A test funds an address, the wallet reads its coins through the scripted chain, and a
 * signed transaction goes to accept, which checks it, marks the coins as spent and adds its
 * outputs as new ones. While blocks are held back, whatever was accepted meanwhile is left out of
 * coins and balances.
 */
import { bytesToHex, randomBytes } from '@noble/hashes/utils.js'
import {
  Address,
  PrivateKey,
  PublicKey,
  Schnorr,
  Script,
  ScriptFactory,
  SighashType,
  Signature,
  Transaction,
  TxSigner,
} from 'libnexa-ts'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { toDecimal } from '@shared/numbers/toDecimal'
import { createScriptedChain } from '../createScriptedChain'

/**
 * The amount is in the smallest unit, a hundredth of a coin. A spent coin stays on the list with
 * the id of its spender.
 */
type Utxo = { txid: string; vout: number; address: string; amount: bigint; spentBy?: string }

/** Outputs below it aren't taken. */
const DUST = 546n

const refuse = (words: string): never => {
  throw new Error(words)
}
const createId = () => bytesToHex(randomBytes(32))

export const createFriend = (): string => Address.fromPublicKey(new PrivateKey().publicKey).toString()

/** The key that a coin was paid to, and the signature: each is pushed by the script. */
function readSatisfier(script: Script) {
  // The first chunk holds the key behind one leading byte, which is cut off below. Missing chunks
  // become empty arrays, which leaves the judgement to the library's parsers.
  const [key, signature] = Array.from(script.chunks, ({ buf }) => buf ?? new Uint8Array())
  return {
    publicKey: PublicKey.fromBuffer((key ?? new Uint8Array()).slice(1)),
    signature: Signature.fromBuffer(signature ?? new Uint8Array()),
  }
}

/** The network's rules for payments, as far as wallets meet them. Its own library reads what is signed. */
export function createNexaLedger() {
  const utxos: Utxo[] = []
  const payments: { txid: string; outputs: { address?: string; amount: bigint }[]; fee: bigint }[] = []
  /** What came while blocks were held back. */
  const waiting = new Set<string>()

  const fund = (address: string, coins: string) => {
    // Two decimals: "1.5" becomes 150n.
    const amount = BigInt(toDecimal(coins).shiftedBy(2).toFixed())
    const utxo: Utxo = { txid: createId(), vout: 0, address, amount }
    utxos.push(utxo)
    return utxo
  }
  // The set is looked at only while blocks are held, so ending the hold is enough to make
  // everything in it count.
  const isInBlock = (txid: string) => !chain.control.hold || !waiting.has(txid)
  // A coin whose spender still waits is listed as unspent, and the outputs of that spender aren't
  // listed yet. The balance therefore stays the same until the hold ends.
  const listUnspent = (owner: string) =>
    utxos.filter(
      ({ txid, address, spentBy }) =>
        address === owner && isInBlock(txid) && !(spentBy && isInBlock(spentBy)),
    )

  function accept(hex: string): string {
    const tx = new Transaction(hex)
    if (payments.some(({ txid }) => txid === tx.id)) refuse('txn-already-in-mempool')
    if (tx.inputs.length > 256) refuse('bad-txns-too-many-vin')
    const spent = tx.inputs.map(({ outpoint, amount }) => {
      // A coin is spent for this check as soon as a transaction has taken it, even if listUnspent
      // still shows it.
      const utxo = utxos.find(({ txid, spentBy }) => txid === bytesToHex(outpoint) && !spentBy)
      // The amount named by the input has to match the coin too, not just the id.
      return utxo?.amount === amount ? utxo : refuse('Missing inputs')
    })
    const subscript = new Script(Uint8Array.of(0x6c, 0xad))
    // Worked out once, for the first input, and used for every signature below.
    const digest = TxSigner.buildSighash(tx, 0, SighashType.ALL, subscript)
    // They sign the same, so wallets may use one signature for all.
    const scripts = new Map(tx.inputs.map(({ scriptSig }) => [scriptSig.toHex(), scriptSig]))
    const signers = new Set<string>()
    // Equal scripts have fallen together in the map, so 200 inputs that share one signature need a
    // single check.
    for (const { publicKey, signature } of Array.from(scripts.values(), readSatisfier)) {
      if (!Schnorr.verify(digest, signature, publicKey, 'little'))
        refuse('mandatory-script-verify-flag-failed')
      signers.add(Address.fromPublicKey(publicKey).toString())
    }
    // All coins must belong to the one address that signed. A transaction without inputs has no
    // signer and is refused here as well.
    if (signers.size !== 1 || !spent.every(({ address }) => signers.has(address))) {
      refuse('mandatory-script-verify-flag-failed')
    }
    const sum = (coins: { amount: bigint }[]) => coins.reduce((total, { amount }) => total + amount, 0n)
    const outputs = tx.outputs.map(({ address, value: amount, type, scriptPubKey }) => {
      if (amount < DUST) refuse('dust')
      const isTemplate = scriptPubKey.isPublicKeyTemplateOut() || scriptPubKey.isScriptTemplateOut()
      // The output's type has to be 1 for the two template scripts and 0 for other ones.
      if (type !== Number(isTemplate)) refuse('bad-txns-vout-type')
      return { address, amount }
    })
    const fee = sum(spent) - sum(outputs)
    // Two hex digits are a byte, and each byte costs at least one unit: 438 digits need a fee of
    // 219. Outputs above the inputs make the fee negative and fail here too.
    if (fee < BigInt(hex.length / 2)) refuse('min relay fee not met')

    // The ledger is changed only from here on, after the last check, so a refused transaction
    // leaves it as it was.
    for (const utxo of spent) utxo.spentBy = tx.id
    // Coins go by ids of their own.
    for (const [vout, { address = '', amount }] of outputs.entries()) {
      const txid = createId()
      utxos.push({ txid, vout, address, amount })
      if (chain.control.hold) waiting.add(txid)
    }
    // The transaction's own id waits along with its outputs, because the coins it spent are looked
    // up by that id.
    if (chain.control.hold) waiting.add(tx.id)
    payments.push({ txid: tx.id, outputs, fee })
    return tx.id
  }

  const readBalance = (address: string) => {
    // Adds up in the smallest unit and moves the point only at the end: 150 is given as "1.5".
    const total = listUnspent(address).reduce((sum, { amount }) => sum + amount, 0n)
    return toDecimal(String(total)).shiftedBy(-2).toFixed()
  }
  // The helpers above refer to this constant before it is set, which works because they run only
  // once it exists.
  const chain = createScriptedChain({
    networkId: presetNetworksMap.nexa.id,
    readAddress: (text) => {
      try {
        // Building an output script throws for text that isn't an address, and that is the whole
        // test.
        return ScriptFactory.buildOutFromAddress(text) && text
      } catch {
        return undefined
      }
    },
    readBalance: ({ address }) => readBalance(address),
    // Values are in the smallest unit here, unlike the balance, which is in coins.
    describeAccount: (address) => ({
      utxoList: listUnspent(address).map(({ txid, vout, amount }) => ({
        txid,
        vout,
        address,
        value: String(amount),
        confirmations: 3,
      })),
    }),
    estimateFee: () => ({ feeUTXO: ['0.06', '0.03', '0.02'].map((feeRate) => ({ feeRate })) }),
    accept,
  })
  return { ...chain, fund, payments, readBalance, utxos }
}
