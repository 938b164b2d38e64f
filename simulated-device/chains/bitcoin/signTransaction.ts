/*
 * Signs a transaction that the device fetches piece by piece, by asking for one input, output or
 * previous transaction at a time. Each coin is checked against the transaction that paid it before
 * it is added. Outputs follow, since telling change from payments needs the paths of all inputs.
 * Then the owner is asked once, the inputs are signed, and the whole transaction goes back in the
 * last message.
 */
import { Script, Transaction } from '@scure/btc-signer'
import { signForkInput, signInput } from '@chains/btc/core/signInput'
import { addressToScriptPk } from '@chains/btc/sdk/addresses'
import type { AnyMessage, MessageOf } from '@hardware-sdk/protocol/messageTable'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { memoize } from '@shared/helpers/memoize'
import { DeviceFailure, type DeviceSide } from '../../firmware/DeviceSide'
import { describePayment, isChangePath } from './describePayment'
import { findCoin, getSigner } from './signers'

const { bytesToHex, hexToBytes } = bytesHelpers

type Read = (
  request_type: 'TXINPUT' | 'TXOUTPUT' | 'TXMETA',
  details: MessageOf<'TxRequestDetails'>,
) => Promise<MessageOf<'Tx'>>

const refuse = (text: string): never => {
  throw new DeviceFailure('Failure_DataError', text)
}

async function collect<Item>(count = 0, read: (index: number) => Promise<Item>): Promise<Item[]> {
  const items: Item[] = []
  // The number of items so far is also the next index, so a count of 3 reads 0, 1 and 2. Each read
  // is awaited before the next, as only one request can be open at a time. A missing count gives
  // an empty list.
  while (items.length < count) items.push(await read(items.length))
  return items
}

/**
 * Fetches a whole earlier transaction, not just the output that is spent, because its id is a hash
 * over all these fields. The tx_hash in each request tells them from requests about the new
 * transaction.
 */
async function readPreviousTx(read: Read, tx_hash: string) {
  const { version = 0, lock_time = 0, inputs_cnt, outputs_cnt } = await read('TXMETA', { tx_hash })
  const inputs = await collect(inputs_cnt, async (request_index) => {
    const [input = {}] = (await read('TXINPUT', { tx_hash, request_index })).inputs ?? []
    const { prev_hash = '', prev_index: index = 0, script_sig = '', sequence = 0 } = input
    return { txid: hexToBytes(prev_hash), index, finalScriptSig: hexToBytes(script_sig), sequence }
  })
  const outputs = await collect(outputs_cnt, async (request_index) => {
    // Outputs of earlier transactions come as raw scripts in bin_outputs, those of the new one as
    // addresses or paths in outputs.
    const [output = {}] = (await read('TXOUTPUT', { tx_hash, request_index })).bin_outputs ?? []
    return { amount: BigInt(output.amount ?? 0), script: hexToBytes(output.script_pubkey ?? '') }
  })
  // Witnesses are left out, since a transaction's id doesn't cover them.
  return { version, segwitFlag: false, inputs, outputs, witnesses: undefined, lockTime: lock_time }
}

/** Everything is read before the owner is asked: what was shown is what gets signed. */
export async function signTransaction(
  { coin_name, version = 2, lock_time: lockTime = 0, inputs_count, outputs_count }: MessageOf<'SignTx'>,
  device: DeviceSide,
): Promise<AnyMessage> {
  const { title, network } = findCoin(coin_name)
  const transaction = new Transaction({ version, lockTime, allowUnknownOutputs: true })
  const read: Read = async (request_type, details) => {
    // The device's request travels as an answer, and the other side replies to it with TxAck.
    const request = { type: 'TxRequest' as const, message: { request_type, details } }
    return (await device.ask(request, 'TxAck')).message.tx ?? {}
  }
  // Two coins from the same transaction need it fetched only once.
  const getPreviousTx = memoize((txid: string) => readPreviousTx(read, txid))

  const inputs = await collect(inputs_count, async (request_index) => {
    const [input = {}] = (await read('TXINPUT', { request_index })).inputs ?? []
    const { address_n = [], prev_hash: txid = '', prev_index: index = 0, sequence } = input
    const signer = await getSigner(input, { network, device })
    const source = await getPreviousTx(txid)
    // An index beyond the outputs has no coin behind it.
    const coin = source.outputs[index] ?? refuse('A coin was never paid')
    // The signer's key has to lead to the very script that was paid.
    if (bytesToHex(coin.script) !== bytesToHex(signer.payment.script)) refuse('A coin belongs to another key')
    // The stated amount is decimal text, so the comparison is made on text: 5000n matches '5000',
    // and a missing amount is refused. A false amount would show a false fee.
    if (String(coin.amount) !== input.amount) refuse('A coin has another value')
    // Fails where the source isn't what has this id.
    transaction.addInput({ txid, index, sequence, nonWitnessUtxo: source, witnessUtxo: coin }, true)
    return { signer, amount: coin.amount, address_n }
  })
  const spentPaths = inputs.map(({ address_n }) => address_n)

  const outputs = await collect(outputs_count, async (request_index) => {
    const [output = {}] = (await read('TXOUTPUT', { request_index })).outputs ?? []
    const { address_n = [], address = '', op_return_data, amount: units = '0' } = output
    const amount = BigInt(units)
    // Data comes first, then a written address where no path is given. With a path, the script
    // comes from the device's own key and the address sent along isn't looked at.
    const getScript = async () => {
      if (op_return_data !== undefined) return Script.encode(['RETURN', hexToBytes(op_return_data)])
      if (address_n.length === 0) return addressToScriptPk({ address, network })
      return (await getSigner({ address_n }, { network, device })).payment.script
    }
    const script = await getScript()
    transaction.addOutput({ script, amount }, true)
    // Outputs without a path have an empty one here, which never counts as change, so they are
    // shown.
    return { script, amount, isChange: isChangePath(address_n, spentPaths) }
  })

  // The inputs and outputs shown are the ones already added to the transaction, and no further
  // request follows that could change them.
  await device.confirm(describePayment({ title, network, inputs, outputs }))
  const { forkId } = network
  for (const [index, { signer }] of inputs.entries()) {
    // Networks with a fork id have their own way of signing, which takes that id in. They also
    // skip the finalize step below.
    if (forkId) signForkInput({ transaction, index, signer, forkId })
    else signInput({ transaction, index, signer })
  }
  if (!forkId) transaction.finalize()
  const serialized = { serialized_tx: transaction.hex }
  return { type: 'TxRequest', message: { request_type: 'TXFINISHED', serialized } }
}
