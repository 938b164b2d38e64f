/*
 * Turns the app's transactions and messages into JSON-RPC requests for another wallet, and reads
 * what it answers. The two parse functions choose the method and put the params in the order which
 * that method expects; they throw on input that has no such form. The checks of answers look at
 * the shape only: a well-formed txid or signature isn't compared with the request.
 */
import type { SignMessageParams, SignTransactionParams } from '@chains/base/types'
import { EMessageTypesEth } from '@shared/enums/messageTypes'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { isPlainObject } from '@shared/helpers/isPlainObject'

type PeerRequest = { method: string; params: unknown[] }

const messageMethods: Record<string, string> = {
  [EMessageTypesEth.PERSONAL_SIGN]: 'personal_sign',
  [EMessageTypesEth.ETH_SIGN]: 'eth_sign',
  [EMessageTypesEth.TYPED_DATA_V1]: 'eth_signTypedData',
  [EMessageTypesEth.TYPED_DATA_V3]: 'eth_signTypedData_v3',
  [EMessageTypesEth.TYPED_DATA_V4]: 'eth_signTypedData_v4',
}

/** Nothing for what names no transaction, whatever else it says. */
export const readTxid = (answer: unknown): string | undefined =>
  typeof answer === 'string' && /^0x[\da-f]{64}$/i.test(answer) ? answer.toLowerCase() : undefined

/** A contract that has signed on its chain answers "0x". */
export const isSignature = (answer: unknown): answer is string =>
  typeof answer === 'string' && /^0x([\da-f]{2})*$/i.test(answer)

export const peerMethods = ['eth_sendTransaction', ...Object.values(messageMethods)]

/** Other wallets read numbers as hex only. */
const toQuantity = (value: unknown) =>
  typeof value === 'number' || (typeof value === 'string' && value)
    ? `0x${BigInt(value).toString(16)}`
    : undefined

export function parseSendTransactionParams({
  unsignedTx: { encodedTx },
  signOnly,
}: Pick<SignTransactionParams, 'unsignedTx' | 'signOnly'>): PeerRequest & { from: unknown } {
  if (signOnly) {
    throw new KelvraLocalError(
      'KeyringExternal signTransaction ERROR: signOnly not supported for WalletConnect.',
    )
  }
  if (!isPlainObject(encodedTx)) throw new KelvraLocalError('The transaction can’t be read')
  const { nonce, chainId, ...fields } = encodedTx
  // For example, nonce 0 becomes 0x0 and chain 137 becomes 0x89, while a missing or empty value
  // becomes undefined, which JSON leaves out. keepLateAnswer builds these params again from a kept
  // payment and compares them as JSON, so the order of the fields counts.
  const tx = { ...fields, nonce: toQuantity(nonce), chainId: toQuantity(chainId) }
  return { method: 'eth_sendTransaction', params: [tx], from: fields.from }
}

/** Of several messages, only the first is signed: the one that the user has seen. */
export function parseSignMessageParams({
  messages: [unsignedMessage],
  address,
}: Pick<SignMessageParams, 'messages'> & { address: string }): PeerRequest {
  const { type = '', message = '' } = unsignedMessage ?? {}
  const method = messageMethods[type]
  if (!method) {
    throw new KelvraLocalError(`KeyringExternal signMessage ERROR: method not support, ${type}`)
  }
  if (type === EMessageTypesEth.PERSONAL_SIGN) {
    // Whole bytes in hex go out as they are. Anything else is text: hello becomes 0x68656c6c6f,
    // and 0x123, with its odd number of digits, is encoded as text too.
    const isBytes = /^0x([\da-f]{2})*$/i.test(message)
    return { method, params: [isBytes ? message : `0x${bytesHelpers.textToHex(message, 'utf8')}`, address] }
  }
  // The oldest form has the address last.
  if (type === EMessageTypesEth.TYPED_DATA_V1) return { method, params: [JSON.parse(message), address] }
  return { method, params: [address, message] }
}
