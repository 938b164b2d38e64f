/*
 * Answers requests for addresses and signatures on Sui and on chains with the same transactions.
 * The exported factories take a chain, whose name begins the types of its messages, and return
 * handlers for it. A transaction is gathered, checked for its intent, shown and then signed; a
 * message is shown as it came and gets its intent just before it is signed. Both signatures go
 * through the same hashing.
 */
import { bcs } from '@mysten/sui/bcs'
import { messageWithIntent } from '@mysten/sui/cryptography'
import { Transaction } from '@mysten/sui/transactions'
import { ed25519 } from '@noble/curves/ed25519.js'
import type { AnyMessage, MessageOf } from '@hardware-sdk/protocol/messageTable'
import { hashForSuiKey } from '@chains/sui/core/writeSignature'
import { writeAddress } from '@chains/sui/core/writeAddress'
import { suiDialect, type SuiDialect } from '@chains/sui/SuiDialect'
import { readTransfers, type SuiTransfer } from '@chains/sui/transactions/readTransfers'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { DeviceFailure, type DeviceHandlers, type DeviceSide, type Question } from '../firmware/DeviceSide'
import { collectData } from './collectData'
import { createAddressHandler } from './createAddressHandler'
import { showMessage } from './showMessage'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const curve = 'ed25519'

/** One of the chains that have Sui's transactions, by the name that its messages begin with. */
type SuiChain = { name: 'Sui' | 'Benfen'; symbol: string; dialect: SuiDialect }
const sui: SuiChain = { name: 'Sui', symbol: 'SUI', dialect: suiDialect }

/**
 * The key signs a hash of the message, not the message itself. Callers pass it with the intent
 * already in front, as nothing is added here.
 */
const sign = (message: Uint8Array, privateKey: Uint8Array): string =>
  bytesToHex(ed25519.sign(hashForSuiKey(message), privateKey))

/** What stands before the bytes of a transaction, so that no message can pass for one. */
const intent = messageWithIntent('TransactionData', new Uint8Array())

/** Long ones come in pieces. */
async function readBytes(
  { raw_tx, ...pieces }: MessageOf<'SuiSignTx'>,
  device: DeviceSide,
  { name }: SuiChain,
): Promise<Uint8Array> {
  // Sends the phone a request for a piece of the given length and waits for the matching
  // acknowledgement, which carries the piece as hex.
  const askForPiece = async (data_length: number) => {
    const request = { type: `${name}TxRequest` as const, message: { data_length } }
    return (await device.ask(request, `${name}TxAck`)).message.data_chunk
  }
  // A raw_tx that isn't empty is taken whole and nothing is asked for. Otherwise the pieces are
  // collected, which can take several exchanges with the phone.
  const data = raw_tx || hexHelpers.stripHexPrefix(await collectData({ ...pieces, askForPiece }))
  // The intent stays in the returned bytes because the signature covers it. It is cut off only for
  // reading.
  if (data.startsWith(bytesToHex(intent))) return hexToBytes(data)
  throw new DeviceFailure('Failure_DataError', 'Not a transaction')
}

function describeTransaction(bytes: Uint8Array, { name: title, symbol, dialect }: SuiChain): Question {
  // The length of the intent is counted in bytes, as is the slice. Transaction.from takes the
  // transaction without the intent and would misread it otherwise.
  const data = Transaction.from(bytes.slice(intent.length)).getData()
  const transfers = readTransfers(data)
  const coin = { symbol, decimals: 9 }
  /** Only the coin that pays the fee is known by itself. */
  const describe = ({ to, units, coinId, coinType = 'Unknown' }: SuiTransfer): Question['rows'] => [
    { label: 'To', value: dialect.writeAddress(to) },
    ...(coinId === undefined
      ? [{ label: 'Amount', value: showCoins(units, coin) }]
      : [
          { label: 'Units of the token', value: String(units) },
          { label: 'Token', value: coinType },
        ]),
  ]
  // If the transfers can't be read, the fee is the only row, and the warning comes with it. A
  // budget that the transaction doesn't name is shown as 0.
  const rows = [
    ...(transfers ?? []).flatMap(describe),
    { label: 'Highest fee', value: showCoins(String(data.gasData.budget ?? 0), coin) },
  ]
  return showTransaction(title, rows, { isReadable: transfers !== undefined })
}

export const getAddress = ({ name, dialect }: SuiChain) =>
  createAddressHandler({
    type: `${name}Address`,
    title: name,
    curve,
    writeAddress: (publicKey) => writeAddress(bytesToHex(publicKey), dialect),
  })

/**
 * Takes the chain first, so that what it returns has the shape of a handler. Data without the
 * intent or that doesn't parse ends the request before any question, and the bytes that are
 * described are the same ones that are signed.
 */
export const signTransaction =
  (chain: SuiChain) =>
  async (fields: MessageOf<'SuiSignTx'>, device: DeviceSide): Promise<AnyMessage> => {
    const bytes = await readBytes(fields, device, chain)
    const { privateKey, publicKey } = await device.getKey({ address_n: fields.address_n, curve })
    await device.confirm(describeTransaction(bytes, chain))
    return {
      type: `${chain.name}SignedTx`,
      message: { signature: sign(bytes, privateKey), public_key: bytesToHex(publicKey) },
    }
  }

export const signMessage =
  ({ name, dialect }: SuiChain) =>
  async (
    { address_n, message = '' }: MessageOf<'SuiSignMessage'>,
    device: DeviceSide,
  ): Promise<AnyMessage> => {
    const { privateKey, publicKey } = await device.getKey({ address_n, curve })
    await device.confirm(showMessage(name, message))
    // A personal message is signed as a BCS vector, with its length in front: 5 bytes become 6, of
    // which the first is 5. Without it, verifiers would compute another hash. The user sees the
    // message without this length.
    const bytes = bcs.byteVector().serialize(hexToBytes(message)).toBytes()
    return {
      type: `${name}MessageSignature`,
      message: {
        signature: sign(messageWithIntent('PersonalMessage', bytes), privateKey),
        address: writeAddress(bytesToHex(publicKey), dialect),
      },
    }
  }

export const suiHandlers: DeviceHandlers = {
  SuiGetAddress: getAddress(sui),
  SuiSignTx: signTransaction(sui),
  SuiSignMessage: signMessage(sui),
}
