/*
 * Answers TON's requests for addresses, transactions and login proofs, all for a single kind of
 * wallet. One helper refuses other wallets and derives the key and address. A transaction comes as
 * a bag of cells, is put into rows if it is a transfer of this wallet, and is signed by the hash
 * of its root cell. A proof is signed over bytes built from the domain, the text, the time and the
 * address.
 */
import { ed25519 } from '@noble/curves/ed25519.js'
import type { MessageOf } from '@hardware-sdk/protocol/messageTable'
import { genAddressFromPublicKey, WALLET_ID } from '@chains/ton/addresses/walletV4R2'
import { readBagOfCells, writeBagOfCellsText } from '@chains/ton/cells/bagOfCells'
import type { Cell } from '@chains/ton/cells/Cell'
import { buildMessageBytes } from '@chains/ton/messages/buildMessageBytes'
import { decodePayload } from '@chains/ton/messages/decodePayload'
import type { WalletMessage } from '@chains/ton/transactions/readEncodedTx'
import { readWalletTransferV4 } from '@chains/ton/transactions/walletTransfer'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { EMessageTypesTon } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure, type DeviceHandlers, type DeviceSide, type Question } from '../firmware/DeviceSide'
import { confirmAddress } from './createAddressHandler'
import { requireText } from './showMessage'
import { showCoins, showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'TON'
const coin = { symbol: 'TON', decimals: 9 }

/** The device has the kind of wallet that everybody uses. */
async function getWallet(fields: MessageOf<'TonGetAddress'>, device: DeviceSide) {
  // Fields that are left out stand for the supported wallet, so only a differing value is refused.
  // TonSignTx relies on this when it passes nothing but the path.
  const { address_n, wallet_version = 'V4R2', workchain = 'BASECHAIN', wallet_id = WALLET_ID } = fields
  if (
    wallet_version !== 'V4R2' ||
    workchain !== 'BASECHAIN' ||
    wallet_id !== WALLET_ID ||
    fields.is_testnet_only
  ) {
    throw new DeviceFailure('Failure_DataError', 'The simulated device has no such wallet')
  }
  const { privateKey, publicKey } = await device.getKey({ address_n, curve: 'ed25519' })
  const key = bytesToHex(publicKey)
  const { bounceAddress, nonBounceAddress } = genAddressFromPublicKey(key)
  // Both forms name the same account. Without is_bounceable, the non-bounceable one is given.
  return { privateKey, publicKey: key, address: fields.is_bounceable ? bounceAddress : nonBounceAddress }
}

/**
 * What one message adds to the question. The flag speaks for this message alone; the transaction
 * counts as readable only if all of them are.
 */
type Part = { rows: Question['rows']; isReadable: boolean }

function describeMessage({ address, amount, body, stateInit }: WalletMessage): Part {
  // A missing body and one without bits are treated alike.
  const { type, comment, jetton } = decodePayload(body && body.bitLength > 0 ? writeBagOfCellsText(body) : '')
  // The comment inside a token transfer goes before the one of the message around it.
  const text = jetton?.comment ?? comment
  // Tokens move by a message to a contract, while their receiver stands inside the payload, so
  // both addresses are shown. The amount is in TON in either case: for tokens, it is what is sent
  // along to the contract.
  const rows = [
    ...(jetton
      ? [
          { label: 'To', value: jetton.toAddress },
          { label: 'Units of the token', value: jetton.amount },
          { label: 'Token’s contract', value: address },
        ]
      : [{ label: 'To', value: address }]),
    { label: 'Amount', value: showCoins(amount, coin) },
    ...(text === undefined ? [] : [{ label: 'Comment', value: text }]),
  ]
  // A message with initial state can set up a contract, which the rows don't tell. It therefore
  // gets the warning even if it otherwise decodes as a transfer.
  return { rows, isReadable: type === EDecodedTxActionType.ASSET_TRANSFER && !stateInit }
}

function describeTransaction(cell: Cell): Question {
  try {
    // An error in any one message leaves the whole list to the catch below, so no half of a
    // transaction is shown.
    const parts = readWalletTransferV4(cell).messages.map(describeMessage)
    const isReadable = parts.every((part) => part.isReadable)
    return showTransaction(
      title,
      parts.flatMap(({ rows }) => rows),
      { isReadable },
    )
  } catch {
    // Other cells can still be signed, with a warning. The hash is exactly what the signature
    // covers, so the user can compare it with what the phone shows.
    const rows = [{ label: 'Hash', value: bytesToHex(cell.hash) }]
    return showTransaction(title, rows, { isReadable: false })
  }
}

export const tonHandlers: DeviceHandlers = {
  TonGetAddress: async (fields, device) => {
    const { address, publicKey } = await getWallet(fields, device)
    await confirmAddress({ title, address, show_display: fields.show_display }, device)
    return { type: 'TonAddress', message: { address, public_key: publicKey } }
  },

  TonSignTx: async ({ address_n, raw_tx = '' }, device) => {
    // Outside the catch of describeTransaction: an error in reading the bytes ends the request, as
    // there would be no hash to show or sign.
    const cell = readBagOfCells(hexToBytes(raw_tx))
    const { privateKey } = await getWallet({ address_n }, device)
    await device.confirm(describeTransaction(cell))
    return { type: 'TonSignedTx', message: { signature: bytesToHex(ed25519.sign(cell.hash, privateKey)) } }
  },

  TonSignProof: async (fields, device) => {
    const { privateKey, address } = await getWallet(fields, device)
    // Both have to be UTF-8, or the request fails before the question. A comment that is missing
    // becomes an empty text, which gets no row.
    const appDomain = requireText(fields.appdomain)
    const message = requireText(fields.comment)
    const rows = [
      { label: 'Log in to', value: appDomain },
      { label: 'With', value: address },
      ...(message ? [{ label: 'Message', value: message }] : []),
    ]
    await device.confirm({ kind: 'message', title, rows })
    const payload = { appDomain, timestamp: fields.expire_at }
    const unsignedMsg = { type: EMessageTypesTon.SIGN_PROOF, message, payload }
    const bytes = buildMessageBytes({ unsignedMsg, signerAddress: address })
    return { type: 'TonSignedProof', message: { signature: bytesToHex(ed25519.sign(bytes, privateKey)) } }
  },
}
