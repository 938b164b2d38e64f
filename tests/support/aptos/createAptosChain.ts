/*
 * Plays an Aptos network in memory: it reads signed transactions with the chain's own library,
 * applies rules on signature, order, expiry and balance, and answers lookups by path. A
 * transaction first goes into a waiting map and moves to the payments when its sequence number is
 * next for its sender. Next numbers and balances are derived from the payments, so there is no
 * second count to keep in step. The clock is handed out so that a test can move time.
 */
import {
  AccountAuthenticatorEd25519,
  AuthenticationKey,
  Deserializer,
  generateSigningMessageForTransaction,
  generateUserTransactionHash,
  SignedTransaction,
  SimpleTransaction,
  TransactionAuthenticatorEd25519,
  TransactionPayloadEntryFunction,
} from '@aptos-labs/ts-sdk'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from '../createScriptedChain'

type AptosPayment = {
  txid: string
  sender: string
  number: number
  function: string
  types: string[]
  /** The last two arguments of each transfer. */
  to: string
  units: bigint
  /** The highest one. */
  fee: bigint
}

/**
 * What each address starts with, used or not: 100 coins of 8 decimals, which is 10,000,000,000
 * units.
 */
const firstCoins = 100n * 10n ** 8n
const coin = '0x1::aptos_coin::AptosCoin'
const gold = { address: `0x${'9'.repeat(64)}::gold::Gold`, symbol: 'GOLD', decimals: 6 }
/**
 * Named by an address alone, while gold is named by a full type; the two kinds of token are sent
 * by different functions.
 */
const silver = { address: `0x${'8'.repeat(64)}`, symbol: 'SILV', decimals: 4 }

/**
 * The signer comes first among the parameters, ahead of those a caller passes.
 */
const describeFunction = (name: string, params: string[]) => ({
  name,
  is_entry: true,
  params: ['&signer', ...params],
  generic_type_params: [{ constraints: [] }],
})
/**
 * Keyed by what follows /accounts/ in a path, so that answer can look a module up directly.
 */
const modules: Record<string, ReturnType<typeof describeFunction>[]> = {
  '0x1/module/aptos_account': [describeFunction('transfer_coins', ['address', 'u64'])],
  '0x1/module/primary_fungible_store': [
    describeFunction('transfer', ['0x1::object::Object<T0>', 'address', 'u64']),
  ],
}

const refuse = (words: string): never => {
  throw new Error(words)
}
const refuseByCode = (code: string) => refuse(`Invalid transaction: Type: Validation Code: ${code}`)

/** The network's rules for payments, as far as wallets meet them. Its own library reads what is signed. */
export function createAptosChain() {
  /** Those in blocks. What came before its turn waits. */
  const payments: AptosPayment[] = []
  const waiting = new Map<string, AptosPayment>()
  const clock = { secs: Math.floor(Date.now() / 1000) }
  // Payments enter blocks in order, so the number of those sent is also the sender's next sequence
  // number.
  const sentBy = (address: string) => payments.filter(({ sender }) => sender === address)
  // Tokens do not touch the coin balance, the fee does. Sending 5 units of gold with a fee of
  // 100,000 costs 100,000; sending 5 units of the coin costs 100,005.
  const costOf = ({ types, units, fee }: AptosPayment) => (types[0] === coin ? units : 0n) + fee
  // Only what was sent is counted; coins received from others are not added.
  const readBalance = (address: string) =>
    sentBy(address).reduce((left, payment) => left - costOf(payment), firstCoins)

  function readPayment(hex: string): AptosPayment & { expiration: bigint } {
    const { raw_txn: raw, authenticator } = SignedTransaction.deserialize(
      new Deserializer(bytesHelpers.hexToBytes(hex)),
    )
    if (!(authenticator instanceof TransactionAuthenticatorEd25519)) return refuse('invalid_input')
    const { public_key: publicKey, signature } = authenticator
    const transaction = new SimpleTransaction(raw)
    const message = generateSigningMessageForTransaction(transaction)
    if (!publicKey.verifySignature({ message, signature })) refuseByCode('INVALID_SIGNATURE')
    // The sender is derived from the key that signed and then compared with the one named in the
    // transaction, so nobody can send for another account.
    const sender = AuthenticationKey.fromPublicKey({ publicKey }).derivedAddress()
    if (!sender.equals(raw.sender)) refuseByCode('INVALID_AUTH_KEY')
    if (raw.chain_id.chainId !== 1) refuseByCode('BAD_CHAIN_ID')
    if (!(raw.payload instanceof TransactionPayloadEntryFunction)) return refuse('invalid_input')
    const { module_name: module, function_name: name, type_args, args } = raw.payload.entryFunction
    // The recipient and the amount come last in both kinds of transfer, so a token object in front
    // of them is skipped. Each is turned back into bytes to be read by its type.
    const [to, units] = args.slice(-2).map((argument) => new Deserializer(argument.bcsToBytes()))
    return {
      txid: generateUserTransactionHash({
        transaction,
        senderAuthenticator: new AccountAuthenticatorEd25519(publicKey, signature),
      }),
      sender: sender.toStringLong(),
      number: Number(raw.sequence_number),
      function: `${module.address.toString()}::${module.name.identifier}::${name.identifier}`,
      types: type_args.map(String),
      to: bytesHelpers.bytesToHex(to?.deserializeFixedBytes(32) ?? new Uint8Array()),
      units: units?.deserializeU64() ?? 0n,
      fee: raw.max_gas_amount * raw.gas_unit_price,
      expiration: raw.expiration_timestamp_secs,
    }
  }

  function accept(hex: string): string {
    const { expiration, ...payment } = readPayment(hex)
    const { txid, sender, number } = payment
    // Sending again what still waits gives the same id. Once it is in a block, its number is below
    // the next one and it is refused as too old.
    if (waiting.has(txid)) return txid
    if (number < sentBy(sender).length) refuseByCode('SEQUENCE_NUMBER_TOO_OLD')
    // Checked on arrival only; what waits for its turn is not checked again.
    if (expiration <= clock.secs) refuseByCode('TRANSACTION_EXPIRED')
    if (costOf(payment) > readBalance(sender)) refuseByCode('INSUFFICIENT_BALANCE_FOR_TRANSACTION_FEE')
    waiting.set(txid, payment)
    const findNext = () =>
      [...waiting.values()].find((item) => item.sender === sender && item.number === sentBy(sender).length)
    // One arrival can release several. If number 1 came first, it waits; when number 0 comes, it
    // goes in, the next number becomes 1, and the waiting one follows.
    for (let next = findNext(); next; next = findNext()) {
      waiting.delete(next.txid)
      payments.push(next)
    }
    return txid
  }

  function answer(url: string): unknown {
    if (url === '/') {
      // The time is told in microseconds.
      return { chain_id: 1, block_height: '7', ledger_timestamp: String(clock.secs * 1_000_000) }
    }
    if (url === '/estimate_gas_price') return { gas_estimate: 100 }
    const [, txid = ''] = url.split('/transactions/by_hash/')
    if (txid) {
      // A waiting transaction is known but pending and carries no success field; it gets one on
      // entering a block.
      const isIn = payments.some((payment) => payment.txid === txid)
      return isIn || waiting.has(txid)
        ? {
            hash: txid,
            type: isIn ? 'user_transaction' : 'pending_transaction',
            ...(isIn && { success: true }),
          }
        : refuse(`Transaction not found by Transaction hash(${txid})`)
    }
    const [, path = ''] = url.split('/accounts/')
    const functions = modules[path]
    if (functions) return { abi: { exposed_functions: functions } }
    if (path === `${silver.address}/resource/0x1%3A%3Aobject%3A%3AObjectCore`)
      return { data: { owner: '0x1' } }
    // An address that has sent nothing is reported as not found, even though readBalance gives it
    // its first coins.
    const count = sentBy(path).length
    return count > 0
      ? { sequence_number: String(count), authentication_key: path }
      : refuse(`Account not found by Address(${path}) and Ledger version(5)`)
  }

  const chain = createScriptedChain({
    networkId: presetNetworksMap.apt.id,
    // Only the full form in small letters is taken; shortened addresses and capitals give
    // undefined.
    readAddress: (text) => (/^0x[\da-f]{64}$/.test(text) ? text : undefined),
    coinAddress: coin,
    tokens: [gold, silver],
    // Any other contract has a fixed balance of 100, which transfers do not change.
    readBalance: ({ address, contract }) =>
      contract === coin ? writeAmount({ units: readBalance(address), decimals: 8 }) : '100',
    describeAccount: (address) => ({ nonce: sentBy(address).length }),
    estimateFee: (encodedTx) => {
      const { rawSignTx, function: id, bcsTxn } = isPlainObject(encodedTx) ? encodedTx : {}
      // It is tried out, so it has to be whole.
      const { raw_txn: raw } = SignedTransaction.deserialize(
        new Deserializer(bytesHelpers.hexToBytes(String(rawSignTx))),
      )
      // A trial must carry a gas price of zero and say what it calls, through either field.
      if (raw.gas_unit_price !== 0n || !(id ?? bcsTxn)) refuse('Nothing to try out')
      // With 8 decimals the lower price is 100 units, the same as the gas estimate given to
      // callNode.
      return { gas: ['0.000001', '0.0000015'].map((gasPrice) => ({ gasPrice, gasLimit: '1000' })) }
    },
    accept,
    callNode: ({ url }) => answer(url),
  })
  return { ...chain, payments, readBalance, clock, gold, silver }
}
