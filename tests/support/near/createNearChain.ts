/*
 * Plays a NEAR network by keeping the transactions it has accepted. Balances and nonces aren't
 * stored but worked out from that list whenever they are needed, so accepting a transaction is all
 * it takes to change them. The scripted chain passes signed transactions to accept and node calls
 * to the query, block and status answers. A block has to be asked for before signing, since accept
 * knows only the block hashes that were given out.
 */
import { KeyType, PublicKey } from '@near-js/crypto'
import { decodeSignedTransaction, encodeTransaction } from '@near-js/transactions'
import type { Transaction } from '@near-js/transactions'
import { sha256 } from '@noble/hashes/sha2.js'
import { base58, base64 } from '@scure/base'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from '../createScriptedChain'

const fee = 10n ** 20n
/**
 * With 24 decimals this is 100 NEAR for each address, and the fee above is 0.0001.
 */
const firstCoins = 100n * 10n ** 24n
/**
 * Counted in blocks, as it is added to a height.
 */
const lifetime = 86_400

const read = (value: unknown) => (isPlainObject(value) ? value : {})
const refuse = (words: string): never => {
  throw new Error(words)
}
/**
 * The height goes in as three bytes: 100,000 becomes 1, 134, 160. Each height below 2^24 therefore
 * has a hash of its own.
 */
const hashOf = (height: number) => base58.encode(sha256(Uint8Array.of(height >> 16, height >> 8, height)))

type Payment = { txid: string; transaction: Transaction }

/** The network's rules for transactions, as far as wallets meet them. Its own library reads what is signed. */
export function createNearChain() {
  const token = { address: 'usdc.token.near', symbol: 'USDC', decimals: 6 }
  const payments: Payment[] = []
  /** Of the token's contract. */
  const registered = new Set<string>()
  /** Accounts that have a name. */
  const names = new Set([token.address, 'friend.near'])
  // An object, so that a caller who moves the height is seen by accept and by the block answer.
  const chain = { height: 100_000 }
  const hashes = new Map<string, number>()

  const sentBy = (address: string) => payments.filter(({ transaction }) => transaction.signerId === address)
  // The last accepted transaction has the highest nonce, because accept takes only rising ones. A
  // fresh address starts at 100,000,000,000, so its first nonce must be above that.
  const usedNumber = (address: string) => Number(sentBy(address).at(-1)?.transaction.nonce ?? 100_000_000_000)
  const depositOf = ({ actions }: Transaction) =>
    actions.reduce((sum, { transfer, functionCall }) => sum + (transfer ?? functionCall)!.deposit, 0n)
  // Counts only what the address has sent: after one transfer of 1 NEAR, 98.9999 are left. Coins
  // sent to it aren't added.
  const readBalance = (address: string) =>
    sentBy(address).reduce((left, { transaction }) => left - depositOf(transaction) - fee, firstCoins)

  function accept(text: string): string {
    const { transaction, signature } = decodeSignedTransaction(base64.decode(text))
    // This hash is both what was signed and, in base58, the transaction's id.
    const hash = sha256(encodeTransaction(transaction))
    const [txid, { signerId, nonce }] = [base58.encode(hash), transaction]
    const data = Uint8Array.from(transaction.publicKey.ed25519Key?.data ?? [])
    const key = new PublicKey({ keyType: KeyType.ED25519, data })
    const bytes = Uint8Array.from(signature.ed25519Signature?.data ?? [])
    if (!key.verify(hash, bytes)) refuse('InvalidSignature')
    // An account without a name is the hex of its public key, so the key that signed must spell
    // the signer's id.
    if (Buffer.from(data).toString('hex') !== signerId) refuse('InvalidAccessKeyError')
    if (nonce <= usedNumber(signerId)) refuse('InvalidNonce')
    const signedAt = hashes.get(base58.encode(Uint8Array.from(transaction.blockHash))) ?? refuse('Expired')
    // Signed at height 100,000, a transaction is still taken at 186,400 and refused from 186,401
    // on.
    if (chain.height > signedAt + lifetime) refuse('Expired')
    if (depositOf(transaction) + fee > readBalance(signerId)) refuse('NotEnoughBalance')
    // From here on the transaction counts towards the signer's balance and nonce. Nothing was
    // changed before, so a refusal leaves no trace.
    payments.push({ txid, transaction })
    chain.height += 1
    return txid
  }

  function query({ request_type, account_id, args_base64 }: Record<string, unknown>): unknown {
    const address = String(account_id)
    if (request_type === 'view_account') {
      // An id of 64 characters counts as an account without having been used; a name must be on
      // the list.
      const isThere = address.length === 64 || names.has(address)
      return isThere ? { amount: '1' } : refuse(`account ${address} does not exist while viewing`)
    }
    if (request_type === 'view_access_key_list') {
      // The key is the address itself, read back from hex.
      const public_key = `ed25519:${base58.encode(Buffer.from(address, 'hex'))}`
      const key = { public_key, access_key: { nonce: usedNumber(address), permission: 'FullAccess' } }
      return { keys: [key], block_height: chain.height }
    }
    // The remaining case is taken as a question to the token's contract, whose arguments are JSON
    // in base64. It tells whether the holder is registered, and null means that it isn't.
    const { account_id: holder } = read(JSON.parse(Buffer.from(String(args_base64), 'base64').toString()))
    const balance = registered.has(String(holder))
      ? { total: '1250000000000000000000', available: '0' }
      : null
    // The answer is JSON text given as a list of byte values.
    return { result: [...Buffer.from(JSON.stringify(balance))] }
  }

  const scripted = createScriptedChain({
    networkId: presetNetworksMap.near.id,
    readAddress: (text) => (/^[a-z\d._-]{2,64}$/.test(text) ? text : undefined),
    tokens: [token],
    readBalance: ({ address, contract }) =>
      contract ? '100' : writeAmount({ units: readBalance(address), decimals: 24 }),
    estimateFee: () => ({ baseFee: writeAmount({ units: fee, decimals: 24 }) }),
    accept,
    callNode: ({ method, params }) => {
      if (method === 'query') return query(read(params))
      if (method === 'block') {
        const hash = hashOf(chain.height)
        // Remembered so that accept can tell how old a transaction is that names this block.
        hashes.set(hash, chain.height)
        return { header: { hash, height: chain.height } }
      }
      const { tx_hash: txid } = read(params)
      return payments.some((payment) => payment.txid === txid)
        ? { final_execution_status: 'EXECUTED' }
        : refuse(`Transaction ${String(txid)} doesn't exist`)
    },
  })
  return { ...scripted, chain, payments, registered, token, readBalance }
}
