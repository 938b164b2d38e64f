/*
 * Asks the device for Conflux addresses and for signatures of messages, of pairs of hashes and of
 * transactions. Each class checks its parameters by its rules, turns them into the device's field
 * names and makes a typed call. Addresses and the two message kinds need a single call, while a
 * transaction's data may take several, with the other fields going along in the first. Signatures
 * are checked for presence before they are returned.
 */
import type { MessageOf } from '../../../protocol/messageTable'
import type { VersionRanges } from '../../facts/capabilityRules'
import { AddressMethod } from '../frame/AddressMethod'
import type { Asked, PathItem } from '../frame/BundleMethod'
import { SignMethod } from '../frame/SignMethod'
import type { ParamRule } from '../frame/validateParams'
import { validateResult } from '../frame/validateResult'
import { parseChainId, stripHexStartZeroes } from '../helpers/hex'
import { sendDataInPieces } from '../helpers/sendDataInPieces'

const ranges: VersionRanges = { model_zelk: { min: '2.4.0' } }
const MAIN_NETWORK = 1029

type Path = { path: string | number[] }
type Item = PathItem & { chainId?: number | null }

export class ConfluxGetAddress extends AddressMethod<Item, MessageOf<'ConfluxAddress'>> {
  protected override readonly itemRules: readonly ParamRule[] = [{ name: 'chainId', type: 'number' }]
  override getVersionRange = () => ranges

  protected async ask({ address_n, show_display, chainId }: Asked<Item>) {
    // Null and undefined both fall back to 1029, but a chainId of 0 is sent as 0, because ??
    // replaces nothing else.
    const { message } = await this.typedCall('ConfluxGetAddress', 'ConfluxAddress', {
      address_n,
      chain_id: chainId ?? MAIN_NETWORK,
      show_display,
    })
    return message
  }
}

export class ConfluxSignMessage extends SignMethod<Path & { messageHex: string }, { signature: string }> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'messageHex', type: 'hexString', required: true },
  ]
  override getVersionRange = () => ranges

  async run() {
    const { message } = await this.typedCall('ConfluxSignMessage', 'ConfluxMessageSignature', {
      address_n: this.address_n,
      message: this.payload.messageHex,
    })
    validateResult(message, ['signature'])
    return message
  }
}

export class ConfluxSignMessageCIP23 extends SignMethod<
  Path & { domainHash: string; messageHash: string },
  { signature: string }
> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'domainHash', type: 'hexString', required: true },
    { name: 'messageHash', type: 'hexString', required: true },
  ]
  override getVersionRange = () => ranges

  async run() {
    // Both values go on just as the caller gave them; no hashing is done here, so the caller has
    // to do it beforehand.
    const { message } = await this.typedCall('ConfluxSignMessageCIP23', 'ConfluxMessageSignature', {
      address_n: this.address_n,
      domain_hash: this.payload.domainHash,
      message_hash: this.payload.messageHash,
    })
    validateResult(message, ['signature'])
    return message
  }
}

/** Amounts and numbers are hex, and so is the recipient; it is empty where a contract is made. */
export type ConfluxTransaction = {
  to: string
  value: string
  data: string
  nonce: string
  gas?: string
  gasLimit?: string
  gasPrice: string
  storageLimit: string
  epochHeight: string
  chainId: number
}

export class ConfluxSignTransaction extends SignMethod<
  Path & { transaction: ConfluxTransaction },
  { r: string; s: string; v: number }
> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'transaction', type: 'object', required: true },
  ]
  override getVersionRange = () => ranges

  async run() {
    // gas and gasLimit are two names for one amount, and gasLimit wins if both are there. With gas
    // '0x5208' alone, gasLimit becomes '0x5208' too. gas must be unpacked first, since the default
    // of gasLimit reads it. The remaining fields stay together in transaction.
    const { data, to, chainId, gas = '', gasLimit = gas, ...transaction } = this.payload.transaction
    const answer = await sendDataInPieces({
      data,
      // Amounts, nonce and heights lose their leading zeroes on the way, but the recipient is
      // passed on untouched, as zeroes at its start are part of the address.
      start: (firstPiece) =>
        this.typedCall('ConfluxSignTx', 'ConfluxTxRequest', {
          address_n: this.address_n,
          nonce: stripHexStartZeroes(transaction.nonce),
          gas_price: stripHexStartZeroes(transaction.gasPrice),
          gas_limit: stripHexStartZeroes(gasLimit),
          to,
          value: stripHexStartZeroes(transaction.value),
          epoch_height: stripHexStartZeroes(transaction.epochHeight),
          storage_limit: stripHexStartZeroes(transaction.storageLimit),
          chain_id: parseChainId(chainId),
          ...firstPiece,
        }),
      goOn: (data_chunk) => this.typedCall('ConfluxTxAck', 'ConfluxTxRequest', { data_chunk }),
    })
    // ConfluxTxRequest is both the wish for another piece and the final answer, so its type alone
    // doesn't prove that there is a signature. The three parts are checked before they are put
    // into strings, where a missing one would turn into '0xundefined'.
    validateResult(answer, ['signature_v', 'signature_r', 'signature_s'])
    return { r: `0x${answer.signature_r}`, s: `0x${answer.signature_s}`, v: answer.signature_v }
  }
}
