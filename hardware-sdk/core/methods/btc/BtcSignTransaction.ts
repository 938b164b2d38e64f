/*
 * Signs a transaction in a dialogue that the device leads. `init` checks the input and settles the
 * coin's name. `run` opens with the counts, then answers one `TxRequest` after the other until
 * `TXFINISHED`, collecting the pieces of the signed transaction on the way. A request with a
 * `tx_hash` is about an earlier transaction from `refTxs`, one without it about the transaction
 * being signed. Whatever can't be answered ends the call with an error.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import { UI_REQUEST } from '../../definitions/events'
import { TypedError } from '../../definitions/HardwareError'
import { BaseMethod } from '../frame/BaseMethod'
import { validateParams } from '../frame/validateParams'
import { getCoinInfo } from '../helpers/coins'

type Request = MessageOf<'TxRequest'>

/** An earlier transaction. By it, the device checks what a coin is worth. */
type PreviousTx = {
  hash: string
  version: number
  lock_time: number
  inputs: MessageOf<'TxInput'>[]
  bin_outputs: MessageOf<'TxOutputBin'>[]
  extra_data?: string
  timestamp?: number
  version_group_id?: number
  expiry?: number
  branch_id?: number
}

export type BtcTransaction = {
  coin: string
  inputs: MessageOf<'TxInput'>[]
  outputs: MessageOf<'TxOutput'>[]
  refTxs: PreviousTx[]
}

/**
 * Returns `never`, so it can stand after `??` and leave the type of the value before it intact.
 */
const fail = (text: string): never => {
  throw TypedError('Runtime', text)
}

/**
 * A request without an index means the first entry. An index past the end fails here instead of
 * sending `undefined` to the device.
 */
const pick = <Item>(list: readonly Item[], { details }: Request): Item =>
  list[details?.request_index ?? 0] ?? fail('The device asks for more than there is')

/** Answers the device's questions about the transaction, one after the other, until it has signed. */
export class BtcSignTransaction extends BaseMethod<
  BtcTransaction,
  { serializedTx: string; signatures: string[] }
> {
  private coinName = ''

  init(): void {
    this.checkDeviceId = true
    this.allowDeviceMode = [...this.allowDeviceMode, UI_REQUEST.NOT_INITIALIZE]
    validateParams(this.payload, [
      { name: 'coin', type: 'string', required: true },
      { name: 'inputs', type: 'array', required: true },
      { name: 'outputs', type: 'array', required: true },
      { name: 'refTxs', type: 'array', allowEmpty: true },
    ])
    this.coinName = getCoinInfo(undefined, this.payload.coin).name
  }

  async run() {
    const { inputs, outputs } = this.payload
    const signatures: string[] = []
    let serializedTx = ''
    let { message: request } = await this.typedCall('SignTx', 'TxRequest', {
      coin_name: this.coinName,
      inputs_count: inputs.length,
      outputs_count: outputs.length,
      version: 2,
      lock_time: 0,
    })
    for (;;) {
      const { signature_index, signature, serialized_tx = '' } = request.serialized ?? {}
      // A piece can come with any request, the last one too, so it is taken before the check for
      // the end. The order of arrival is the order in the transaction: "ab", then "cd", gives
      // "abcd".
      serializedTx += serialized_tx
      // Compares with `undefined` because 0 is the index of the first input. The signature goes to
      // its input's place, whatever the order in which signatures arrive.
      if (signature_index !== undefined) {
        signatures[signature_index] =
          signature ?? fail('saveTxSignatures: Unexpected null in kelvra:TxRequestSerialized signature.')
      }
      if (request.request_type === 'TXFINISHED') return { serializedTx, signatures }
      const tx = request.details?.tx_hash ? this.describePreviousTx(request) : this.describeTx(request)
      ;({ message: request } = await this.typedCall('TxAck', 'TxRequest', { tx }))
    }
  }

  private describePreviousTx(request: Request): MessageOf<'Tx'> {
    const { request_type, details: { tx_hash = '', extra_data_len, extra_data_offset } = {} } = request
    // Hex digits may differ in case between the app and the device, so both sides are lowered
    // first.
    const previous =
      this.payload.refTxs.find(({ hash }) => hash.toLowerCase() === tx_hash.toLowerCase()) ??
      fail(`requestPrevTxInfo: Requested unknown tx: ${tx_hash}`)
    // `details` keeps what remains, such as `version`, `lock_time` and `expiry`, for the TXMETA
    // answer.
    const { hash, inputs, bin_outputs, extra_data = '', ...details } = previous
    if (!bin_outputs) return fail(`requestPrevTxInfo: bin_outputs not set tx: ${tx_hash}`)
    switch (request_type) {
      case 'TXINPUT':
        return { inputs: [pick(inputs, request)] }
      case 'TXOUTPUT':
        return { bin_outputs: [pick(bin_outputs, request)] }
      case 'TXEXTRADATA': {
        if (extra_data_len === undefined) return fail('requestPrevTxInfo: Missing extra_data_len')
        if (extra_data_offset === undefined) return fail('requestPrevTxInfo: Missing extra_data_offset')
        if (!extra_data) return fail(`requestPrevTxInfo: No extra data for transaction ${hash}`)
        // Offset and length count bytes, and each byte is two hex digits. Offset 2 and length 3
        // take digits 4 to 9, so "000102030405060708" gives "020304".
        const end = extra_data_offset + extra_data_len
        return { extra_data: extra_data.slice(2 * extra_data_offset, 2 * end) }
      }
      case 'TXMETA':
        // The lists are sent as counts, and their entries are asked for one by one. The 18 digits
        // of the example above count as 9 bytes of extra data; without any, the length is left
        // `undefined`.
        return {
          ...details,
          inputs_cnt: inputs.length,
          outputs_cnt: bin_outputs.length,
          extra_data_len: extra_data ? extra_data.length / 2 : undefined,
        }
      default:
        return fail(`requestPrevTxInfo: Unknown request type: ${request_type}`)
    }
  }

  /** Of the transaction that gets signed. */
  private describeTx(request: Request): MessageOf<'Tx'> {
    const { request_type } = request
    switch (request_type) {
      case 'TXINPUT':
        return { inputs: [pick(this.payload.inputs, request)] }
      case 'TXOUTPUT':
        return { outputs: [pick(this.payload.outputs, request)] }
      case 'TXMETA':
      case 'TXEXTRADATA':
        // The counts, version and lock time of this transaction went out with `SignTx`, so the
        // device has no reason to ask for them again.
        return fail(`requestSignedTxInfo: Cannot read ${request_type} from signed transaction`)
      default:
        return fail(`requestSignedTxInfo: Unknown request type: ${request_type}`)
    }
  }
}
