import { KelvraLocalError } from '@shared/errors'
import { parseAddress, seeIfBounceable, writeAddressForms } from '../addresses/tonAddress'
import { createStateInit, WALLET_ID } from '../addresses/walletV4R2'
import type { Cell } from '../cells/Cell'
import { CellBuilder } from '../cells/CellBuilder'
import { CellReader } from '../cells/CellReader'
import type { WalletMessage, WalletTransfer } from './readEncodedTx'

// Messages by TON's schema `block.tlb`. What is signed has the form that the wallet's contract reads, version 4.

const maxMessages = 4
const endless = 0xffffffff

// The fee comes on top of the amount, and one message that can't be sent doesn't hold up the others. Sites have no say
// in it: another mode sends the whole balance, whatever amount is shown.
const sendMode = 1 + 2

/** What the wallet's owner signs: the hash of this cell. */
export function createWalletTransferV4({
  sequenceNo,
  validUntil = Math.floor(Date.now() / 1000) + 60,
  messages,
}: Omit<WalletTransfer, 'from'>): Cell {
  if (messages.length > maxMessages) {
    throw new KelvraLocalError(`Maximum number of messages in a single transfer is ${maxMessages}`)
  }
  const builder = new CellBuilder()
    .storeUint(WALLET_ID, 32)
    .storeUint(sequenceNo === 0 ? endless : validUntil, 32)
    .storeUint(sequenceNo, 32)
    .storeUint(0, 8)
  for (const message of messages) builder.storeUint(sendMode, 8).storeRef(buildInternalMessage(message))
  return builder.build()
}

/** What its owner is to sign, if it is nothing but messages that the wallet sends in its own way. */
export function readWalletTransferV4(signingMessage: Cell): Omit<WalletTransfer, 'from'> {
  const reader = new CellReader(signingMessage)
  const [walletId, validUntil, sequenceNo] = [32, 32, 32].map((width) => Number(reader.readUint(width)))
  const messages: WalletMessage[] = []
  const operation = reader.readUint(8)
  while (reader.bitsLeft > 0) {
    if (reader.readUint(8) !== BigInt(sendMode)) throw new KelvraLocalError('Not a payment of the wallet')
    messages.push(readInternalMessage(reader.readRef()))
  }
  if (walletId === WALLET_ID && operation === 0n && reader.refsLeft === 0) {
    return { validUntil, sequenceNo, messages }
  }
  throw new KelvraLocalError('Not a payment of the wallet')
}

/** What goes to the network. The first one brings the wallet's contract along. */
export function createSignedExternalMessage({
  publicKey,
  sequenceNo,
  signingMessage,
  signature,
}: {
  publicKey: string
  sequenceNo: number
  signingMessage: Cell
  signature: Uint8Array
}): Cell {
  const { stateInit } = createStateInit(publicKey)
  const isFirst = sequenceNo === 0
  const builder = new CellBuilder()
    // From outside, by nobody.
    .storeUint(0b1000, 4)
    .storeAddress({ workchain: 0, hash: stateInit.hash })
    .storeCoins(0n)
    .storeBit(isFirst)
  if (isFirst) builder.storeHereOrAsRef(stateInit)
  const body = new CellBuilder().storeBytes(signature).storeContent(signingMessage).build()
  return builder.storeHereOrAsRef(body).build()
}

function buildInternalMessage({ address, amount, body, stateInit }: WalletMessage): Cell {
  const builder = new CellBuilder()
    .storeUint(0b01, 2)
    .storeBit(seeIfBounceable(address))
    // Not one that came back; the network writes the sender.
    .storeUint(0, 3)
    .storeAddress(parseAddress(address))
    .storeCoins(amount)
    // No other currencies; fees, time and date are the network's to write.
    .storeUint(0, 1 + 4 + 4 + 64 + 32)
    .storeBit(Boolean(stateInit))
  // Never in this cell: what a site adds to it would be read as the body.
  if (stateInit) builder.storeBit(true).storeRef(stateInit)
  return builder.storeHereOrAsRef(body ?? new CellBuilder().build()).build()
}

function readInternalMessage(message: Cell): WalletMessage {
  const reader = new CellReader(message)
  reader.readUint(2)
  const isBounceable = reader.readBit()
  reader.readUint(3)
  const recipient = reader.readAddress()
  if (!recipient) throw new KelvraLocalError('The message has no recipient')
  const { bounceAddress, nonBounceAddress } = writeAddressForms(recipient)
  const amount = reader.readCoins()
  reader.readUint(1 + 4 + 4 + 64 + 32)
  const hasStateInit = reader.readBit()
  if (hasStateInit && !reader.readBit()) throw new KelvraLocalError('Not a payment of the wallet')
  const stateInit = hasStateInit ? reader.readRef() : undefined
  const isBodyRef = reader.readBit()
  const body = isBodyRef ? reader.readRef() : reader.readRest()
  return { address: isBounceable ? bounceAddress : nonBounceAddress, amount, body, stateInit }
}
