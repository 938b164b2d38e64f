/*
 * Writes Nexa addresses and signs the inputs of a transaction in a dialogue with the app. The
 * first input comes with the signing request itself, and each later one is asked for in turn,
 * after the signature before it is ready.
 */
import { sha256 } from '@noble/hashes/sha2.js'
import { writeKeyAddress } from '@chains/nexa/addresses/nexaAddress'
import { sign } from '@chains/nexa/core/schnorr'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { AnyMessage, MessageOf } from '@hardware-sdk/protocol/messageTable'
import type { DeviceHandlers, DeviceSide } from '../firmware/DeviceSide'
import { confirmAddress } from './createAddressHandler'
import { showTransaction } from './showTransaction'

const { bytesToHex, hexToBytes } = bytesHelpers
const title = 'Nexa'
const curve = 'secp256k1'

/** One signature after the other. The app sends hashes of what is paid, so that nothing of it can be shown. */
async function signInputs(fields: MessageOf<'NexaSignTx'>, device: DeviceSide): Promise<AnyMessage> {
  const { input_count = 1 } = fields
  // Inputs with the same data are confirmed once, while other data leads to a new question. The
  // key is still fetched for each input, as their paths may differ.
  const confirmed = new Set<string>()
  const signInput = async ({ address_n, raw_message = '' }: MessageOf<'NexaTxInputAck'>) => {
    const { privateKey: key } = await device.getKey({ address_n, curve })
    if (!confirmed.has(raw_message)) {
      const rows = [{ label: 'Data', value: raw_message }]
      await device.confirm(showTransaction(title, rows, { isReadable: false }))
      confirmed.add(raw_message)
    }
    return bytesToHex(sign({ digest: sha256(sha256(hexToBytes(raw_message))), key }))
  }
  let signature = await signInput(fields)
  // Each request carries the signature of the input before it. With three inputs, the requests for
  // 1 and 2 bring the signatures of 0 and 1, and the final message brings that of 2. The loop
  // can't run in parallel for this reason.
  for (let request_index = 1; request_index < input_count; request_index += 1) {
    const request = { type: 'NexaTxInputRequest' as const, message: { request_index, signature } }
    signature = await signInput((await device.ask(request, 'NexaTxInputAck')).message)
  }
  return { type: 'NexaSignedTx', message: { signature } }
}

export const nexaHandlers: DeviceHandlers = {
  NexaGetAddress: async ({ address_n, show_display }, device) => {
    const { publicKey } = await device.getKey({ address_n, curve })
    const public_key = bytesToHex(publicKey)
    const address = writeKeyAddress(public_key)
    await confirmAddress({ title, address, show_display }, device)
    return { type: 'NexaAddress', message: { address, public_key } }
  },
  NexaSignTx: signInputs,
}
