/*
 * Reads Aptos transactions and messages, shows them and signs them with the ed25519 key of the
 * given path. A transaction is first taken apart into the plain transaction, its other signers and
 * its fee payer. Its call is then described as a transfer or, failing that, as a bare list of
 * values. The signature covers the bytes as they came in, so reading has to account for each of
 * them. Both kinds of message share one signing function and differ in how their text is made.
 */
import {
  Deserializer,
  FeePayerRawTransaction,
  generateSigningMessage,
  MultiAgentRawTransaction,
  RAW_TRANSACTION_SALT,
  RAW_TRANSACTION_WITH_DATA_SALT,
  RawTransaction,
  RawTransactionWithData,
  SimpleTransaction,
} from '@aptos-labs/ts-sdk'
import { ed25519 } from '@noble/curves/ed25519.js'
import type { AnyMessage } from '@hardware-sdk/protocol/messageTable'
import { writeAptosAddress } from '@chains/aptos/addresses/aptosAddress'
import { buildMessageToSign } from '@chains/aptos/messages/buildMessageToSign'
import { readCall } from '@chains/aptos/transactions/readCall'
import { readTransfer } from '@chains/aptos/transactions/readTransfer'
import { getTransactionTypeByPayload } from '@chains/aptos/actions/getTransactionType'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { EMessageTypesAptos } from '@shared/enums/messageTypes'
import { formatFullMessage } from '@shared/helpers/aptosMessage'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure, type DeviceHandlers, type DeviceSide, type Question } from '../firmware/DeviceSide'
import { createAddressHandler } from './createAddressHandler'
import { findNetwork } from './evm/describeTransaction'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'Aptos'
const curve = 'ed25519'
const coin = { symbol: 'APT', decimals: 8 }

/** With whoever else signs it, or pays its fee. */
function readTransaction(raw_tx: string, hasOthers: boolean) {
  const deserializer = new Deserializer(hexToBytes(raw_tx))
  // With others involved, the bytes begin with a number that tells which of the two shared forms
  // follows, and the SDK picks the class by it.
  const read = hasOthers ? RawTransactionWithData.deserialize(deserializer) : undefined
  const isShared = read instanceof FeePayerRawTransaction || read instanceof MultiAgentRawTransaction
  // Without others nothing has been read yet, so the plain transaction is taken from the first
  // byte on.
  const transaction = isShared ? read.raw_txn : RawTransaction.deserialize(deserializer)
  // The signature covers all of raw_tx. Bytes left over here would be signed without having been
  // shown.
  if (deserializer.remaining() > 0) throw new DeviceFailure('Failure_DataError', 'Not a whole transaction')
  return {
    transaction,
    signers: isShared ? read.secondary_signer_addresses : [],
    payer: read instanceof FeePayerRawTransaction ? read.fee_payer_address : undefined,
  }
}

/** What other calls do, only their module knows. */
function describeCall(transaction: RawTransaction): { rows: Question['rows']; isReadable: boolean } {
  // readCall expects the form of a transaction with a single signer, so the plain part is wrapped
  // in one. This wrapper serves reading only and is never signed.
  const call = readCall({ bcsTxn: new SimpleTransaction(transaction).bcsToHex().toString() })
  // This is false for calls of another type, and those go on to the plain list below, as does a
  // transfer that readTransfer returns nothing for.
  const transfer =
    getTransactionTypeByPayload(call) === EDecodedTxActionType.ASSET_TRANSFER && readTransfer(call)
  if (transfer) {
    const { to, units, tokenAddress, isNative } = transfer
    // Only the native coin is known to have 8 decimals here. Other tokens are shown in bare units
    // next to their address.
    const amount = isNative
      ? [{ label: 'Amount', value: showCoins(units, coin) }]
      : [
          { label: 'Units of the token', value: units },
          { label: 'Token', value: tokenAddress },
        ]
    return { rows: [{ label: 'To', value: to }, ...amount], isReadable: true }
  }
  // Type arguments come first, then arguments, each as a row of its own. One type and two
  // arguments give three rows labelled With.
  const values = [...call.type_arguments, ...call.arguments].map(String)
  const rows = [
    { label: 'Call', value: call.function || 'Unknown' },
    ...values.map((value) => ({ label: 'With', value })),
  ]
  return { rows, isReadable: false }
}

function describeTransaction({ transaction, signers, payer }: ReturnType<typeof readTransaction>): Question {
  const { sender, chain_id, max_gas_amount, gas_unit_price } = transaction
  const { rows: call, isReadable } = describeCall(transaction)
  // The sender is named only where somebody else signs or pays too. The fee is an upper limit: at
  // most 2000 units of gas at a price of 100 make 200000, which is 0.002 APT.
  const rows = [
    ...(signers.length > 0 || payer ? [{ label: 'From', value: sender.toStringLong() }] : []),
    ...call,
    ...signers.map((address) => ({ label: 'Also signed by', value: address.toStringLong() })),
    ...(payer ? [{ label: 'Fee paid by', value: payer.toStringLong() }] : []),
    { label: 'Highest fee', value: showCoins(max_gas_amount * gas_unit_price, coin) },
  ]
  return showTransaction(findNetwork(chain_id.chainId, 'aptos').name, rows, { isReadable })
}

async function signMessage(
  address_n: number[] | undefined,
  device: DeviceSide,
  { type, message }: { type: EMessageTypesAptos; message: string },
): Promise<AnyMessage> {
  const { privateKey, publicKey } = await device.getKey({ address_n, curve })
  // The text shown and the text handed to buildMessageToSign are the same string. The type only
  // changes what is built around it.
  await device.confirm({ kind: 'message', title, rows: [{ label: 'Message', value: message }] })
  return {
    type: 'AptosMessageSignature',
    message: {
      address: writeAptosAddress(bytesToHex(publicKey)),
      signature: bytesToHex(ed25519.sign(buildMessageToSign({ type, message }), privateKey)),
    },
  }
}

export const aptosHandlers: DeviceHandlers = {
  AptosGetAddress: createAddressHandler({
    type: 'AptosAddress',
    title,
    curve,
    writeAddress: (publicKey) => writeAptosAddress(bytesToHex(publicKey)),
  }),

  AptosSignTx: async ({ address_n, raw_tx = '', tx_type }, device) => {
    // The caller has to say which form the bytes have, as they carry no mark that tells a plain
    // transaction from a shared one. The same flag picks the salt below.
    const hasOthers = tx_type === 1
    const transaction = readTransaction(raw_tx, hasOthers)
    const { privateKey, publicKey } = await device.getKey({ address_n, curve })
    await device.confirm(describeTransaction(transaction))
    // Aptos puts a hash of the salt before the bytes it verifies. The wrong salt would give a
    // signature that the network refuses.
    const salt = hasOthers ? RAW_TRANSACTION_WITH_DATA_SALT : RAW_TRANSACTION_SALT
    const signature = ed25519.sign(generateSigningMessage(hexToBytes(raw_tx), salt), privateKey)
    return {
      type: 'AptosSignedTx',
      message: { signature: bytesToHex(signature), public_key: bytesToHex(publicKey) },
    }
  },

  // The owner sees the full text with nonce and whichever other parts were asked for, and not just
  // the message inside it. The remaining fields of the payload pass through under their own names,
  // and only chain_id is renamed.
  AptosSignMessage: ({ address_n, payload: { message = '', nonce = '', chain_id, ...parts } = {} }, device) =>
    signMessage(address_n, device, {
      type: EMessageTypesAptos.SIGN_MESSAGE,
      message: formatFullMessage({ ...parts, chainId: chain_id, message, nonce }),
    }),

  // The sign-in text arrives complete, so it is shown and signed without being formatted.
  AptosSignSIWAMessage: ({ address_n, siwa_payload: message = '' }, device) =>
    signMessage(address_n, device, { type: EMessageTypesAptos.SIGN_IN, message }),
}
