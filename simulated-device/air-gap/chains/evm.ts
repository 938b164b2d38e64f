/*
 * Reads Ethereum orders for the simulated device: transactions, typed data and personal messages.
 * The data type picks a reader, which decodes the data, describes it for the owner and returns a
 * function that signs. Decoding happens while reading, so malformed data throws before any
 * question is shown. The key is used only once that function is called.
 */
import { computeAddress, getAddress, Signature, SigningKey, Transaction } from 'ethers'
import { hashTypedData } from '@chains/base/typedData/hashTypedData'
import { readTypedData } from '@chains/base/typedData/readTypedData'
import { hashMessage } from '@chains/evm/core/hashMessage'
import { EAirGapDataTypeEvm } from '@shared/airGap/EAirGapDataTypeEvm'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { EQrWalletAccountNoteEvm } from '@shared/enums/qrWalletAccountNoteEvm'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { describeTransaction } from '../../chains/evm/describeTransaction'
import { describeTypedData } from '../../chains/evm/describeTypedData'
import type { Order, ReadOrder, SignerChain } from '../SignerChain'

const { addHexPrefix, stripHexPrefix } = hexHelpers

const toSigningKey = ({ key }: Pick<Order, 'key'>) => new SigningKey(key.privateKey)

function readTransaction({ signData, chainId, ...order }: Order): ReadOrder {
  const transaction = Transaction.from(addHexPrefix(signData))
  // An order without a chain id counts as 0 and so matches only a transaction that names no
  // network either.
  if (transaction.chainId !== BigInt(chainId ?? 0)) throw new Error('The transaction is for another network')
  return {
    question: describeTransaction(transaction),
    sign: () => {
      const { r, s, v, yParity } = toSigningKey(order).sign(transaction.unsignedHash)
      const isLegacy = transaction.type === 0
      // Legacy transactions carry the network in the last value: chain 1 turns a v of 27 into 37.
      // Typed ones hold the chain id in their signed fields and need just the parity, 0 or 1.
      const last = isLegacy ? Signature.getChainIdV(transaction.chainId, v) : BigInt(yParity)
      // Hex needs whole bytes: parity 1 becomes "01", and on chain 137 a v of 27 gives 309, or
      // "135", which becomes "0135". The last part can thus be longer than one byte.
      const digits = last.toString(16)
      return stripHexPrefix(r) + stripHexPrefix(s) + digits.padStart(digits.length + (digits.length % 2), '0')
    },
  }
}

function readMessage({ signData, ...order }: Order): ReadOrder {
  const text = bytesHelpers.bytesToText(bytesHelpers.hexToBytes(signData))
  // The digest is made from the hex as it came, not from the text decoded for display.
  const digest = hashMessage({
    messageType: EMessageTypesEth.PERSONAL_SIGN,
    message: addHexPrefix(signData),
  })
  return {
    question: { kind: 'message', title: 'Ethereum', rows: [{ label: 'Message', value: text }] },
    // Here the signature is always 65 bytes and ends in 27 or 28, without the network.
    sign: () => stripHexPrefix(toSigningKey(order).sign(digest).serialized),
  }
}

function readTyped({ signData, ...order }: Order): ReadOrder {
  const typedData = readTypedData(bytesHelpers.bytesToText(bytesHelpers.hexToBytes(signData)))
  const digest = hashTypedData({ ...typedData, version: 4 })
  return {
    question: describeTypedData('Ethereum', typedData),
    sign: () => stripHexPrefix(toSigningKey(order).sign(digest).serialized),
  }
}

export const evm: SignerChain = {
  firstKeys: [{ path: "m/44'/60'/0'", note: EQrWalletAccountNoteEvm.Standard }],
  // Lower case is the form to compare and pass on; `formatAddress` restores the mixed-case
  // checksum for people.
  getAddress: ({ key }) => computeAddress(new SigningKey(key.privateKey)).toLowerCase(),
  formatAddress: getAddress,
  read: (order) => {
    // Both transaction types share a reader, because the encoded bytes themselves tell legacy from
    // typed.
    switch (order.dataType) {
      case EAirGapDataTypeEvm.transaction:
      case EAirGapDataTypeEvm.typedTransaction:
        return readTransaction(order)
      case EAirGapDataTypeEvm.typedData:
        return readTyped(order)
      case EAirGapDataTypeEvm.personalMessage:
        return readMessage(order)
      default:
        throw new Error('This device can’t sign that')
    }
  },
}
