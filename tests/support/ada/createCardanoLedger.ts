/*
 * Plays a Cardano ledger in memory: it keeps a list of outputs, checks signed transactions against
 * it and answers lookups by path. accept goes through the checks before it changes anything, so a
 * refused transaction leaves the list as it was. Balances and lookups go through the same test for
 * being in a block, which lets a test hold payments back with the scripted chain's hold switch.
 * The helpers refer to chain before it is assigned, which works because they run only after the
 * setup is complete.
 */
import { blake2b } from '@noble/hashes/blake2.js'
import { bytesToHex, hexToBytes, randomBytes } from '@noble/hashes/utils.js'
import * as Address from '@evolution-sdk/evolution/Address'
import * as KeyHash from '@evolution-sdk/evolution/KeyHash'
import * as RewardAccount from '@evolution-sdk/evolution/RewardAccount'
import * as Transaction from '@evolution-sdk/evolution/Transaction'
import * as TxOut from '@evolution-sdk/evolution/TxOut'
import * as VKey from '@evolution-sdk/evolution/VKey'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { toDecimal } from '@shared/numbers/toDecimal'
import { createScriptedChain } from '../createScriptedChain'

/**
 * Quantities in smallest units, keyed by lovelace for the coin and by policy followed by name,
 * both in hex, for tokens.
 */
type Value = Map<string, bigint>
/**
 * Spent outputs stay in the list and carry the id of their spender, so that past transactions can
 * still be looked up.
 */
type Utxo = { txid: string; vout: number; address: string; value: Value; datum?: string; spentBy?: string }

export const gold = {
  address: `${'ab'.repeat(28)}${bytesToHex(new TextEncoder().encode('GOLD'))}`,
  symbol: 'GOLD',
  decimals: 3,
}

const coin = 'lovelace'
/**
 * Grows with the size of the signed transaction: 300 bytes need 155,381 + 13,200 = 168,581
 * lovelace.
 */
const getLeastFee = (bytes: number) => 155_381n + 44n * BigInt(bytes)
const refuse = (words: string): never => {
  throw new Error(words)
}
const sum = (values: Value[]) => {
  const total: Value = new Map()
  for (const [unit, quantity] of values.flatMap((value) => [...value])) {
    total.set(unit, (total.get(unit) ?? 0n) + quantity)
  }
  return total
}
/**
 * Makes two values comparable as text. Sorting removes the influence of the order of units, and
 * quantities become strings because JSON cannot hold a bigint.
 */
const describe = (value: Value) =>
  JSON.stringify([...value].map(([unit, quantity]) => [unit, String(quantity)]).toSorted())

/**
 * Gives undefined for an address without a staking part.
 */
const readStakeAddress = (address: string) => {
  const { networkId, stakingCredential } = Address.fromBech32(address)
  return (
    stakingCredential &&
    RewardAccount.toBech32(new RewardAccount.RewardAccount({ networkId, stakeCredential: stakingCredential }))
  )
}

const readOutput = (output: TxOut.TransactionOutput) => {
  const { lovelace, multiAsset } = output.assets.toJSON()
  const value: Value = new Map([[coin, BigInt(lovelace)]])
  for (const [policy, names] of Object.entries(multiAsset?.map ?? {})) {
    for (const [name, quantity] of Object.entries(names)) value.set(policy + name, BigInt(quantity))
  }
  const size = TxOut.toCBORBytes(output).length
  if (size > 5000) refuse('OutputTooBigUTxO')
  // The larger the output, the more coins it must hold. One of 65 bytes needs 4310 × 225 = 969,750
  // lovelace, and tokens add to the size.
  const least = 4310n * BigInt(160 + size)
  if ((value.get(coin) ?? 0n) < least) refuse('ConwayUtxowFailure (UtxoFailure (BabbageOutputTooSmallUTxO))')
  return { address: Address.toBech32(output.address), value }
}

/** The ledger's rules for payments, as far as wallets meet them. Its own library reads what is signed. */
export function createCardanoLedger({
  firstCoins,
}: { /** Of every account; none when missing. */ firstCoins?: string } = {}) {
  const utxos: Utxo[] = []
  const payments: { txid: string; outputs: { address: string; value: Value }[]; fee: bigint }[] = []
  /** What came while blocks were held back. */
  const waiting = new Set<string>()

  // Puts an output on the ledger as if a transaction of its own had brought it, hence the random
  // id. Coins are given in whole units, so "3" becomes 3,000,000 lovelace, while tokens are given
  // in their smallest units.
  const fund = (address: string, coins: string, tokens: Record<string, bigint> = {}, datum?: string) => {
    const value = new Map([
      [coin, BigInt(toDecimal(coins).shiftedBy(6).toFixed())],
      ...Object.entries(tokens),
    ])
    const utxo: Utxo = { txid: bytesToHex(randomBytes(32)), vout: 0, address, value, datum }
    utxos.push(utxo)
    return utxo
  }
  // Ids are not taken out of the waiting set; clearing hold is what lets them all into blocks.
  const isInBlock = (txid: string) => !chain.control.hold || !waiting.has(txid)
  // While a payment is held back, the outputs it spends still count and the ones it makes do not,
  // so the balance stays what it was before.
  const listUnspent = (address: string) =>
    utxos.filter(
      ({ txid, spentBy, ...utxo }) =>
        utxo.address === address && isInBlock(txid) && !(spentBy && isInBlock(spentBy)),
    )

  function accept(hex: string): string {
    // The id is the hash of the body bytes exactly as they were signed. Encoding the parsed body
    // again could give other bytes and therefore another id.
    const txid = bytesToHex(blake2b(Transaction.extractBodyBytes(hexToBytes(hex)), { dkLen: 32 }))
    const tx = Transaction.fromCBORHex(hex)
    const spent = tx.body.inputs.map(({ transactionId, index }) => {
      const source = bytesToHex(transactionId.hash)
      // An unknown output and one already spent end in the same refusal, which also stops a second
      // sending of the same transaction.
      const utxo = utxos.find(
        ({ txid: id, vout, spentBy }) => id === source && vout === Number(index) && spentBy === undefined,
      )
      return utxo ?? refuse('ConwayMempoolFailure "All inputs are spent."')
    })
    const outputs = tx.body.outputs.map(readOutput)
    // The fee counts as paid, so for each unit the inputs must equal the outputs plus the fee:
    // 5,000,000 in may be 2,000,000 to a friend, 2,830,000 in change and 170,000 as fee.
    const paid = sum([...outputs.map(({ value }) => value), new Map([[coin, tx.body.fee]])])
    if (describe(sum(spent.map(({ value }) => value))) !== describe(paid)) refuse('ValueNotConservedUTxO')
    if (tx.body.fee < getLeastFee(hex.length / 2)) refuse('FeeTooSmallUTxO')
    if (hex.length / 2 > 16_384) refuse('MaxTxSizeUTxO')
    // Each signature must cover the transaction id. The keys are then reduced to hashes, because
    // that is what addresses contain.
    const signers = (tx.witnessSet.vkeyWitnesses ?? []).map(({ vkey, signature }) => {
      if (!VKey.verify(vkey, hexToBytes(txid), signature.bytes)) refuse('InvalidWitnessesUTXOW')
      return KeyHash.toHex(KeyHash.fromVKey(vkey))
    })
    // One signature is enough for several inputs of the same key, but no input may lack its own.
    for (const { address } of spent) {
      const { hash } = Address.fromBech32(address).paymentCredential
      if (!signers.includes(bytesToHex(hash))) refuse('MissingVKeyWitnessesUTXOW')
    }
    // The first change of state; everything that can refuse has to stay above. New outputs are
    // numbered by their place in the transaction, which is how later inputs name them.
    for (const utxo of spent) utxo.spentBy = txid
    utxos.push(...outputs.map((output, vout) => ({ ...output, txid, vout })))
    if (chain.control.hold) waiting.add(txid)
    payments.push({ txid, outputs, fee: tx.body.fee })
    return txid
  }

  const toJson = ({ txid, vout, address, value, datum, spentBy }: Utxo) => ({
    address,
    tx_hash: txid,
    output_index: vout,
    amount: Array.from(value, ([unit, quantity]) => ({ unit, quantity: String(quantity) })),
    data_hash: datum ?? null,
    consumed_by_tx: spentBy && isInBlock(spentBy) ? spentBy : null,
  })

  function answer(url: string): unknown {
    // Splits at slashes and the question mark: /addresses/X/utxos?page=1 gives addresses, X and
    // utxos, and the query is ignored.
    const [, kind, id = '', what = ''] = url.split(/[/?]/)
    const seen = [...new Set(utxos.map(({ address }) => address))]
    if (kind === 'accounts') {
      const earning = seen.filter((address) => readStakeAddress(address) === id)
      if (earning.length > 0) return earning.map((address) => ({ address }))
    }
    // A known address with nothing left gets an empty list, while an unknown one falls through to
    // the refusal at the end.
    if (kind === 'addresses' && seen.includes(id)) {
      return what === 'utxos'
        ? listUnspent(id).map(toJson)
        : { address: id, stake_address: readStakeAddress(id) ?? null }
    }
    // A transaction is found by the outputs it made, spent or not, and only once it is in a block.
    const outputs = kind === 'txs' && isInBlock(id) ? utxos.filter(({ txid }) => txid === id) : []
    return outputs.length > 0
      ? { hash: id, outputs: outputs.map(toJson) }
      : refuse('The requested component has not been found.')
  }

  const readBalance = ({ address, contract = '' }: { address: string; contract?: string }) => {
    // The first reading fills an address that has no outputs yet, with the given coins and, in a
    // second output, 3 coins and 9000 units of gold, written as 9. An address that was paid before
    // gets nothing.
    if (firstCoins && !utxos.some((utxo) => utxo.address === address)) {
      fund(address, firstCoins)
      fund(address, '3', { [gold.address]: 9000n })
    }
    const total = sum(listUnspent(address).map(({ value }) => value)).get(contract || coin) ?? 0n
    return toDecimal(String(total))
      .shiftedBy(contract ? -gold.decimals : -6)
      .toFixed()
  }
  const chain = createScriptedChain({
    networkId: presetNetworksMap.ada.id,
    // Only addresses of network 1 are taken; those of another network give undefined.
    readAddress: (text) => (Address.getNetworkId(Address.fromBech32(text)) === 1 ? text : undefined),
    tokens: [gold],
    readBalance,
    estimateFee: () => ({ feeUTXO: [{ feeRate: '9' }] }),
    accept,
    callNode: ({ url }) => answer(url),
  })
  return { ...chain, fund, payments, readBalance, utxos }
}
