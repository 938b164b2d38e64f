/*
 * Checks signed Cosmos transactions and books what they take from the sender. The text given to
 * accept is decoded by readTx; the sender's address follows from the public key, and sequence,
 * signature and receiver are checked before fee and coins are taken. Balances and sequences are
 * kept per address and start from defaults, so no account has to be set up. The same state answers
 * questions about balances, nonces and fees, so a wallet sees its payment as soon as it is
 * accepted.
 */
import { createHash } from 'node:crypto'
import { makeSignDoc, rawSecp256k1PubkeyToRawAddress, serializeSignDoc } from '@cosmjs/amino'
import { Secp256k1, Secp256k1Signature, sha256 } from '@cosmjs/crypto'
import { fromBase64, fromBech32, fromHex, toBech32 } from '@cosmjs/encoding'
import {
  decodePubkey,
  decodeTxRaw,
  makeSignBytes,
  makeSignDoc as makeDirectSignDoc,
  Registry,
} from '@cosmjs/proto-signing'
import { AminoTypes, createDefaultAminoConverters, defaultRegistryTypes } from '@cosmjs/stargate'
import { SignMode } from 'cosmjs-types/cosmos/tx/signing/v1beta1/signing'
import { TxRaw } from 'cosmjs-types/cosmos/tx/v1beta1/tx'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { writeAmount } from '@shared/numbers/writeAmount'
import { createScriptedChain } from './createScriptedChain'

type Coin = { denom: string; amount: string }
type Payment = {
  from: string
  to: string
  coin: Coin
  fee: Coin
  gas: string
  memo: string
  sequence: number
}

/**
 * The registry reads a message by its type URL; the amino types turn it into the JSON form that
 * some wallets sign.
 */
const registry = new Registry(defaultRegistryTypes)
const aminoTypes = new AminoTypes(createDefaultAminoConverters())
/**
 * Shared by all accounts. It is part of what is signed, so describeAccount has to report the same
 * number that accept checks with.
 */
const accountNumber = 4711
/** Of an address's text. */
const longest = 90

/** What the bytes say, by the chain's own library. */
function readTx(bytes: Uint8Array) {
  const tx = decodeTxRaw(bytes)
  const [signer] = tx.authInfo.signerInfos
  const [message, ...others] = tx.body.messages.map((each) => ({
    typeUrl: each.typeUrl,
    value: registry.decode(each),
  }))
  const { fee } = tx.authInfo
  // Exactly one message is allowed, and both a public key and a fee must be there.
  if (!message || others.length > 0 || !signer?.publicKey || !fee) throw new Error('invalid request')
  const publicKey = fromBase64(decodePubkey(signer.publicKey).value)
  // Any mode but direct is treated as amino JSON.
  const isDirect = signer.modeInfo?.single?.mode === SignMode.SIGN_MODE_DIRECT
  return { tx, message, fee, sequence: Number(signer.sequence), publicKey, isDirect }
}

/** Takes payments as the chain's nodes do, each into a block of its own. */
export function createCosmosChain({
  network: { id: networkId, chainId } = presetNetworksMap.cosmoshub,
  prefix = 'cosmos',
  denom = 'uatom',
  decimals = 6,
  token = { address: 'ibc/14F9BC3E44B8A9C1BE1FB08980FAB87034C9905EF17CF2F5008FC085218811CC', symbol: 'OSMO' },
}: {
  network?: { id: string; chainId: string }
  prefix?: string
  denom?: string
  decimals?: number
  token?: { address: string; symbol: string }
} = {}) {
  const payments: Payment[] = []
  const sequences = new Map<string, number>()
  // Has an entry only once something was taken; until then, readBalance assumes 100 whole coins of
  // any kind, which is 100,000,000 units at 6 decimals.
  const balances = new Map<string, bigint>()
  const keyOf = (address: string, coin: string) => `${address} ${coin}`
  const readBalance = (address: string, coin = denom) =>
    balances.get(keyOf(address, coin)) ?? 100n * 10n ** BigInt(decimals)

  // Throws before it writes, so a balance can't fall below 0.
  const take = (address: string, { denom: coin, amount }: Coin) => {
    const left = readBalance(address, coin) - BigInt(amount)
    if (left < 0n) throw new Error(`spendable balance is smaller than ${amount}${coin}: insufficient funds`)
    balances.set(keyOf(address, coin), left)
  }

  const accept = async (text: string) => {
    const bytes = fromBase64(text)
    // Covers the whole transaction with its signature, in capitals as Cosmos chains write it.
    const txid = createHash('sha256').update(bytes).digest('hex').toUpperCase()
    const { tx, message, fee, sequence, publicKey, isDirect } = readTx(bytes)
    const from = toBech32(prefix, rawSecp256k1PubkeyToRawAddress(publicKey), longest)
    const expected = sequences.get(from) ?? 0
    // Comes before the sequence check: a payment sent twice has an old sequence as well, and would
    // get the wrong message.
    if (scripted.sent.has(txid)) throw new Error('tx already exists in cache')
    if (sequence !== expected) {
      throw new Error(`account sequence mismatch, expected ${expected}, got ${sequence}: incorrect sequence`)
    }
    const { amount, gasLimit } = fee
    const gas = gasLimit.toString()
    // Nothing of the JSON form travels with the transaction, so it is built again from the decoded
    // message, with the chain's id and the account number.
    const writeAmino = () => {
      const msgs = [aminoTypes.toAmino(message)]
      return serializeSignDoc(
        makeSignDoc(msgs, { amount, gas }, chainId, tx.body.memo, accountNumber, sequence),
      )
    }
    // Takes body and auth info as the bytes that came, since encoding them anew might not give the
    // same bytes that were signed.
    const writeDirect = () => {
      const { bodyBytes, authInfoBytes } = TxRaw.decode(bytes)
      return makeSignBytes(makeDirectSignDoc(bodyBytes, authInfoBytes, chainId, accountNumber))
    }
    const isValid = await Secp256k1.verifySignature(
      Secp256k1Signature.fromFixedLength(tx.signatures[0] ?? new Uint8Array()),
      sha256(isDirect ? writeDirect() : writeAmino()),
      publicKey,
    )
    const { fromAddress, toAddress: to, amount: coins } = message.value
    // The signature proves only who signed, so the sender named in the message has to be that same
    // address.
    if (!isValid || fromAddress !== from) throw new Error('signature verification failed: unauthorized')
    // An address of another chain can be well formed, and only its prefix gives it away.
    if (fromBech32(to, longest).prefix !== prefix) throw new Error('invalid address')
    take(from, amount[0] ?? { denom, amount: '0' })
    take(from, coins[0])
    // Moves on only after fee and coins were taken, so a payment refused for lack of funds can be
    // replaced under the same sequence.
    sequences.set(from, sequence + 1)
    payments.push({ from, to, coin: coins[0], fee: amount[0] ?? coins[0], gas, memo: tx.body.memo, sequence })
    return txid
  }

  const scripted = createScriptedChain({
    networkId,
    coinAddress: denom,
    tokens: [{ ...token, decimals }],
    readAddress: (text) => {
      try {
        return fromBech32(text, longest).prefix === prefix ? text : undefined
      } catch {
        return undefined
      }
    },
    readBalance: ({ address, contract }) => writeAmount({ units: readBalance(address, contract), decimals }),
    // The nonce is the sequence that accept expects next.
    describeAccount: (address) => ({ nonce: sequences.get(address) ?? 0, accountNumber }),
    estimateFee: (encodedTx) => {
      // Only a transaction given as hex is checked against the balance; without one, the prices
      // alone are returned.
      if (typeof encodedTx === 'string') {
        const { message, fee } = readTx(fromHex(encodedTx))
        const { fromAddress, amount } = message.value
        const [coin] = amount
        // The fee counts only if it is paid in the coin that is sent. Sending all 100,000,000
        // units with a fee of 5,000 needs 100,005,000 and is refused.
        const needed = BigInt(coin.amount) + BigInt(coin.denom === denom ? (fee.amount[0]?.amount ?? 0) : 0)
        if (needed > readBalance(fromAddress, coin.denom)) throw new Error('insufficient funds')
      }
      // With 6 decimals, this is 0.0000000251 per unit of gas, or 0.00251 for the limit of
      // 100,000. The last level's price comes to 0.005.
      const gasPrice = writeAmount({ units: 251n, decimals: decimals + 4 })
      const level = { gasPrice, gasLimit: '100000', gasLimitForDisplay: '80000' }
      return {
        gas: [level, level, { ...level, gasPrice: writeAmount({ units: 5n, decimals: decimals + 2 }) }],
      }
    },
    accept,
  })
  return { ...scripted, denom, token, payments, sequences, readBalance }
}
