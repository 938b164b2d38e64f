/*
 * Keeps Algorand accounts in a map and applies signed payments to them. What a wallet sends goes
 * through accept, which checks signature, repetition and round, and then through move, which works
 * on copies and stores them only if both accounts keep their minimum balance. Only after that are
 * the id and the payment recorded, so a refused one can be sent again. Wallets read the same
 * accounts through callNode and readBalance.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import { sha512_256 } from '@noble/hashes/sha2.js'
import { base32nopad, base64 } from '@scure/base'
import { isValidAddress, msgpackRawDecode } from 'algosdk'
import { writeAmount } from '@shared/numbers/writeAmount'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { createScriptedChain } from './createScriptedChain'

/** An asset that nobody has agreed to hold yet. */
export const usdc = { address: '31566704', symbol: 'USDC', decimals: 6 }

/** As signed bytes have them: the network's own short names, and nothing that is 0. */
type SignedFields = { sig: Uint8Array; txn: Record<string, unknown> }
/**
 * Coins are in millionths. An asset's entry means that the account has agreed to hold it, even at
 * 0.
 */
type Account = { coins: bigint; assets: Map<string, bigint> }

/**
 * An account must keep 0.1 coins, and 0.1 more for each asset: with one asset, 200,000 units.
 */
const reserveOf = ({ assets }: Account): bigint => 100_000n * BigInt(1 + assets.size)
/**
 * Signed bytes leave out fields that are 0, so a missing one counts as 0.
 */
const readNumber = (value: unknown): bigint => BigInt(Number(value ?? 0))
const writeAddress = (key: unknown): string => {
  const bytes = key instanceof Uint8Array ? key : new Uint8Array(32)
  // The last 4 bytes of the key's hash are the checksum. Together, 36 bytes give the 58 letters of
  // an address.
  return base32nopad.encode(Uint8Array.from([...bytes, ...sha512_256(bytes).slice(-4)]))
}

/** A node's rules for payments. Accounts that the wallet server is asked about have 10 coins at first. */
export function createAlgorandChain() {
  /** `otherFees` stand beside the chain's own, and `suggestedFee` is what the node has transactions built with. */
  const control = { round: 50_000_000, fee: '0.001', otherFees: {}, suggestedFee: 0 }
  const accounts = new Map<string, Account>()
  const txids = new Set<string>()
  /** What payments say, in the order in which they came. */
  const payments: Record<string, unknown>[] = []

  // The coins given count only when the address is new. An account first met as a receiver starts
  // at 0 and doesn't get the 10 coins later.
  const find = (address: string, coins = 0n): Account => {
    const account = accounts.get(address) ?? { coins, assets: new Map() }
    accounts.set(address, account)
    return account
  }

  const accept = (text: string): string => {
    const bytes = base64.decode(text)
    const { sig, txn } = msgpackRawDecode(bytes) as SignedFields
    // It comes last, after its name.
    const signed = bytes.slice(Buffer.from(bytes).indexOf('\xa3txn', 0, 'latin1') + 4)
    // The signed part is cut from the bytes as they came and not encoded anew, so the signature is
    // checked over exactly what was sent. The 4 bytes skipped are the marker for a text of three
    // letters and the name itself.
    const message = Uint8Array.from([...Buffer.from('TX'), ...signed])
    if (!(txn.snd instanceof Uint8Array) || !ed25519.verify(sig, message, txn.snd)) {
      throw new Error('At least one signature didn’t pass verification')
    }
    // Hashed without the signature, so the same payment has the same id however it was signed.
    const txid = base32nopad.encode(sha512_256(message))
    if (txids.has(txid)) throw new Error(`TransactionPool.Remember: transaction already in ledger: ${txid}`)
    const [first, last] = [Number(txn.fv), Number(txn.lv)]
    // Both ends of the range are still valid.
    if (control.round < first || control.round > last) {
      throw new Error(`txn dead: round ${control.round} outside of ${first}--${last}`)
    }
    move(txn)
    txids.add(txid)
    payments.push(txn)
    return txid
  }

  /** All or nothing. */
  const move = (txn: Record<string, unknown>): void => {
    // Payments of coins name their receiver in rcv, asset transfers in arcv.
    const [from, to] = [writeAddress(txn.snd), writeAddress(txn.rcv ?? txn.arcv)]
    const sender = structuredClone(find(from))
    // For a payment to oneself, both sides must be one object, or the second copy stored would
    // undo the first.
    const receiver = from === to ? sender : structuredClone(find(to))
    const [coins, units, id] = [readNumber(txn.amt), readNumber(txn.aamt), String(txn.xaid)]
    if (txn.type === 'axfer') {
      // Sending 0 of an asset to oneself is how an account agrees to hold it.
      if (sender === receiver && units === 0n) sender.assets.set(id, sender.assets.get(id) ?? 0n)
      if (!receiver.assets.has(id)) {
        throw new Error(`receiver error: must optin, asset ${id} missing from ${to}`)
      }
      sender.assets.set(id, (sender.assets.get(id) ?? 0n) - units)
      receiver.assets.set(id, (receiver.assets.get(id) ?? 0n) + units)
    }
    sender.coins -= coins + readNumber(txn.fee)
    receiver.coins += coins
    // When both addresses are equal, the map has a single entry.
    const changed = new Map([
      [from, sender],
      [to, receiver],
    ])
    for (const [address, account] of changed) {
      // Computed after the change, so agreeing to an asset raises it: an account with 150,000
      // units can't take its first one. A new account can't start with less than 100,000 either.
      const least = reserveOf(account)
      if (account.coins >= least) continue
      throw new Error(
        `account ${address} balance ${account.coins} below min ${least} (${account.assets.size} assets)`,
      )
    }
    for (const [address, account] of changed) accounts.set(address, account)
  }

  const callNode = ({ method, params }: { method: string; params: unknown }): unknown => {
    if (method === 'getTransactionParams') {
      return {
        fee: control.suggestedFee,
        flatFee: control.suggestedFee > 0,
        firstRound: control.round,
        lastRound: control.round + 1000,
        genesisID: 'mainnet-v1.0',
        genesisHash: 'wGHE2Pwdvd7S12BL5FaOP20EGYesN73ktiC1qzkkit8=',
      }
    }
    // Any other method is taken as a question about an account. An unknown address gets an empty
    // answer and isn't added to the map.
    const account = accounts.get(String(params).trim()) ?? { coins: 0n, assets: new Map<string, bigint>() }
    return {
      amount: Number(account.coins),
      'min-balance': Number(reserveOf(account)),
      assets: [...account.assets].map(([id, units]) => ({ 'asset-id': Number(id), amount: Number(units) })),
    }
  }

  const chain = createScriptedChain({
    networkId: presetNetworksMap.algo.id,
    readAddress: (text) => (isValidAddress(text) ? text : undefined),
    tokens: [usdc],
    readBalance: ({ address, contract }) => {
      // A new account shows 9.9 coins: 10,000,000 units less the 100,000 that have to stay.
      const account = find(address, 10_000_000n)
      // What has to stay in the account counts as frozen.
      const units = contract ? (account.assets.get(contract) ?? 0n) : account.coins - reserveOf(account)
      // Fits both cases, as the coin and the asset have 6 decimals each.
      return writeAmount({ units, decimals: 6 })
    },
    estimateFee: () => ({
      ...control.otherFees,
      baseFee: control.fee,
      feeAlgo: [{ baseFee: control.fee }, { baseFee: '0.002' }],
    }),
    callNode,
    accept,
  })
  return { ...chain, algorand: control, find, payments }
}
