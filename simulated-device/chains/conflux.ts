/*
 * Answers the app's Conflux messages: addresses, transactions, plain messages and typed data that
 * comes as hashes. Both kinds of message differ only in digest and question, and share
 * signMessage. A transaction first has its missing data collected, is then described to the owner,
 * and is signed last. In the paths that sign, the signature is made only once device.confirm has
 * resolved.
 */
import { concat, formatUnits, SigningKey, toBeHex } from 'ethers'
import type { AnyMessage, MessageOf } from '@hardware-sdk/protocol/messageTable'
import { writeCfxAddress, writeKeyAddress } from '@chains/cfx/addresses/cfxAddress'
import { writeTx } from '@chains/cfx/core/writeTx'
import { hashReadMessage } from '@chains/cfx/messages/readMessage'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { DeviceHandlers, DeviceSide, Question } from '../firmware/DeviceSide'
import { collectData } from './collectData'
import { describeCall, findNetwork, UNREADABLE_CALL } from './evm/describeTransaction'
import { describeHashes } from './evm/describeTypedData'
import { showMessage } from './showMessage'

const { addHexPrefix } = hexHelpers
const title = 'Conflux'

/**
 * The key is fetched anew for each request and kept nowhere in this module.
 */
async function getSigningKey(address_n: number[] | undefined, device: DeviceSide): Promise<SigningKey> {
  const { privateKey } = await device.getKey({ address_n, curve: 'secp256k1' })
  return new SigningKey(privateKey)
}

/** Its signatures end with 0 or 1. */
async function signMessage(
  address_n: number[] | undefined,
  device: DeviceSide,
  { digest, question }: { digest: string; question: Question },
): Promise<AnyMessage> {
  // The address in the answer is written for chain 1029, Conflux's main network, as neither
  // message handler passes a chain on.
  const key = await getSigningKey(address_n, device)
  await device.confirm(question)
  const { r, s, yParity } = key.sign(digest)
  const address = writeKeyAddress({ publicKey: key.publicKey, chainId: '1029' })
  return {
    type: 'ConfluxMessageSignature',
    message: { address, signature: concat([r, s, toBeHex(yParity, 1)]) },
  }
}

async function signTransaction(fields: MessageOf<'ConfluxSignTx'>, device: DeviceSide): Promise<AnyMessage> {
  const data = await collectData({
    ...fields,
    // A piece that is missing from the app's answer isn't caught here: collectData compares the
    // length of what it gets with what it asked for, and fails.
    askForPiece: async (data_length) => {
      const request = { type: 'ConfluxTxRequest' as const, message: { data_length } }
      return (await device.ask(request, 'ConfluxTxAck')).message.data_chunk
    },
  })
  const { chain_id = 0 } = fields
  const chainId = String(chain_id)
  const showAddress = (hex: string) => writeCfxAddress({ hex, chainId })
  // Amounts come as hex without "0x". An absent or empty one counts as zero: "0a" gives 10n, and
  // "" gives 0n by way of "0x0".
  const number = (hex = '') => BigInt(`0x${hex || 0}`)
  const [value, gasLimit, gasPrice] = [fields.value, fields.gas_limit, fields.gas_price].map(number)
  // Both the question and the digest are made from these values, so what the owner sees is what
  // gets signed. An empty `to` stays empty and is shown as a new contract.
  const transaction = {
    chainId: chain_id,
    to: fields.to && showAddress(fields.to),
    data,
    nonce: Number(number(fields.nonce)),
    value: String(value),
    gas: String(gasLimit),
    gasPrice: String(gasPrice),
    storageLimit: String(number(fields.storage_limit)),
    epochHeight: String(number(fields.epoch_height)),
  }

  const { name, symbol } = findNetwork(chain_id, 'cfx')
  const showCoins = (amount: bigint) => `${formatUnits(amount)} ${symbol}`.trim()
  const hasData = data !== '0x'
  // Three results matter below. Without data the list is empty, which adds no rows and no warning;
  // a call that can be read gives its rows; undefined leads to the raw data and the warning. An
  // empty list is truthy, so the check for the warning tells it from undefined.
  const call = hasData ? describeCall(data, showAddress) : []
  const key = await getSigningKey(fields.address_n, device)
  await device.confirm({
    kind: 'transaction',
    title: name,
    rows: [
      { label: hasData ? 'Contract' : 'To', value: transaction.to || 'A new contract' },
      ...(hasData && value === 0n ? [] : [{ label: 'Amount', value: showCoins(value) }]),
      ...(call ?? [{ label: 'Data', value: data }]),
      { label: 'Highest fee', value: showCoins(gasLimit * gasPrice) },
      { label: 'Most bytes to store', value: transaction.storageLimit },
    ],
    warning: call ? undefined : UNREADABLE_CALL,
  })
  // The digest is signed as it is, and yParity, 0 or 1, goes out as signature_v. The answer has
  // the same message type as the requests for more data, but carries a signature and no
  // data_length.
  const { r, s, yParity } = key.sign(writeTx({ encodedTx: transaction, chainId }).digest)
  return {
    type: 'ConfluxTxRequest',
    message: { signature_v: yParity, signature_r: r, signature_s: s },
  }
}

export const confluxHandlers: DeviceHandlers = {
  ConfluxGetAddress: async ({ address_n, show_display, chain_id = 1029 }, device) => {
    const { publicKey } = await getSigningKey(address_n, device)
    const address = writeKeyAddress({ publicKey, chainId: String(chain_id) })
    if (show_display) {
      await device.confirm({ kind: 'address', title, rows: [{ label: 'Address', value: address }] })
    }
    return { type: 'ConfluxAddress', message: { address } }
  },
  ConfluxSignTx: signTransaction,
  ConfluxSignMessage: ({ address_n, message = '' }, device) =>
    signMessage(address_n, device, {
      digest: hashReadMessage({ text: addHexPrefix(message) }),
      question: showMessage(title, message),
    }),
  ConfluxSignMessageCIP23: ({ address_n, domain_hash = '', message_hash = '' }, device) => {
    // Nothing but the two hashes is known here, so the question can only show them, along with a
    // warning.
    const [domainHash, messageHash] = [domain_hash, message_hash].map(addHexPrefix)
    return signMessage(address_n, device, {
      digest: hashReadMessage({ domainHash, messageHash }),
      question: describeHashes(title, domainHash, messageHash),
    })
  },
}
