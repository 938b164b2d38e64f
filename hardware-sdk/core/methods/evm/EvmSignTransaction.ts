/*
 * Signs an EVM transaction on the device in one of three forms: with a gas price, with the
 * EIP-1559 fees, or with an EIP-7702 authorization list. The fields that the form needs are
 * checked first, then the request goes out with the first piece of data, further pieces follow as
 * the device asks, and the last answer is turned into hex. The checks, the request and the reading
 * of the answer share one test for the newer fees, so they must go on using the same one.
 */
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { MessageOf } from '../../../protocol/messageTable'
import { TypedError } from '../../definitions/HardwareError'
import { SignMethod } from '../frame/SignMethod'
import { validateParams, type ParamRule } from '../frame/validateParams'
import { parseChainId, stripHexStartZeroes } from '../helpers/hex'
import { sendDataInPieces, type FirstPiece } from '../helpers/sendDataInPieces'
import { getMessageSuffix } from './getMessageSuffix'

type Signature = { yParity: number; r: string; s: string }

type Authorization = Partial<Signature> & {
  addressN?: number[]
  chainId: number
  address: string
  nonce: string
}

/** Amounts and numbers are hex. */
type EvmTransaction = {
  to: string
  value: string
  gasLimit: string
  nonce: string
  chainId: number
  data?: string
  txType?: number
  gasPrice?: string
  maxFeePerGas?: string
  maxPriorityFeePerGas?: string
  accessList?: { address: string; storageKeys: string[] }[]
  authorizationList?: Authorization[]
}

type Result = { v: string; r: string; s: string; authorizationSignatures?: Signature[] }

const hexFields = (names: readonly string[]): ParamRule[] =>
  names.map((name) => ({ name, type: 'hexString', required: true }))

/**
 * An entry carries a signature if yParity, r and s are there; otherwise it goes without one, and
 * addressN names the key for the device to sign with. yParity is compared with undefined because 0
 * is a valid parity.
 */
const writeAuthorization = ({ addressN = [], chainId, address, nonce, yParity, r, s }: Authorization) => ({
  address_n: addressN,
  chain_id: chainId,
  address: hexHelpers.addHexPrefix(address),
  nonce: stripHexStartZeroes(nonce),
  signature: yParity !== undefined && r && s ? { y_parity: yParity, r, s } : undefined,
})

export class EvmSignTransaction extends SignMethod<
  { path: string | number[]; transaction: EvmTransaction },
  Result
> {
  protected override readonly rules: readonly ParamRule[] = [
    { name: 'transaction', type: 'object', required: true },
  ]

  override init(): void {
    super.init()
    // Fields set to undefined are dropped so that they count as missing: maxFeePerGas: undefined
    // fails here, before the device is asked.
    const given = Object.entries(this.payload.transaction).filter(([, value]) => value !== undefined)
    const fees = this.hasNewerFees() ? ['maxFeePerGas', 'maxPriorityFeePerGas'] : ['gasPrice']
    // A fee or a number that is missing would be signed as 0.
    validateParams(Object.fromEntries(given), [
      { name: 'to', type: 'string', required: true },
      { name: 'chainId', required: true },
      ...hexFields(['value', 'gasLimit', 'nonce', ...fees]),
      { name: 'data', type: 'hexString' },
    ])
  }

  private hasNewerFees(): boolean {
    // One of the three is enough. With just maxPriorityFeePerGas the transaction counts as newer,
    // and init then demands maxFeePerGas too.
    const { maxFeePerGas, maxPriorityFeePerGas, authorizationList } = this.payload.transaction
    return [maxFeePerGas, maxPriorityFeePerGas, authorizationList].some((value) => value !== undefined)
  }

  async run(): Promise<Result> {
    const suffix = getMessageSuffix(this.device)
    const request = await sendDataInPieces({
      data: this.payload.transaction.data ?? '',
      start: (firstPiece) => this.start(firstPiece),
      goOn: (data_chunk) =>
        this.typedCall(`EthereumTxAck${suffix}`, `EthereumTxRequest${suffix}`, { data_chunk }),
    })
    return this.readAnswer(request)
  }

  private start(firstPiece: FirstPiece) {
    const suffix = getMessageSuffix(this.device)
    const { transaction } = this.payload
    const { authorizationList, accessList = [], txType: tx_type } = transaction
    const common = {
      address_n: this.address_n,
      nonce: stripHexStartZeroes(transaction.nonce),
      gas_limit: stripHexStartZeroes(transaction.gasLimit),
      to: transaction.to,
      value: stripHexStartZeroes(transaction.value),
      chain_id: parseChainId(transaction.chainId),
    }
    // Without data, this message leaves the piece out, while the newer ones below carry it even
    // then.
    if (!this.hasNewerFees()) {
      return this.typedCall(`EthereumSignTx${suffix}`, `EthereumTxRequest${suffix}`, {
        ...common,
        gas_price: stripHexStartZeroes(transaction.gasPrice ?? ''),
        ...(firstPiece.data_length > 0 ? firstPiece : {}),
        tx_type,
      })
    }
    const newer = {
      ...common,
      ...firstPiece,
      max_gas_fee: stripHexStartZeroes(transaction.maxFeePerGas ?? ''),
      max_priority_fee: stripHexStartZeroes(transaction.maxPriorityFeePerGas ?? ''),
      access_list: accessList.map(({ address, storageKeys: storage_keys }) => ({ address, storage_keys })),
    }
    if (!authorizationList) {
      return this.typedCall(`EthereumSignTxEIP1559${suffix}`, `EthereumTxRequest${suffix}`, newer)
    }
    // An empty suffix means older firmware, for which there is no such message. Throwing before
    // the call means that nothing is sent.
    if (suffix === '') throw TypedError('Runtime', 'EIP7702 not supported by this device')
    return this.typedCall('EthereumSignTxEIP7702Kelvra', 'EthereumTxRequestKelvra', {
      ...newer,
      authorization_list: authorizationList.map(writeAuthorization),
    })
  }

  private readAnswer(answer: MessageOf<'EthereumTxRequest'>): Result {
    const { signature_v, signature_r, signature_s, authorization_signatures = [] } = answer
    // A signature_v of 0 is valid, so it is compared with undefined, while an empty r or s is
    // refused.
    if (signature_v === undefined || !signature_r || !signature_s) {
      throw TypedError('Runtime', 'processTxRequest: Unexpected request')
    }
    // By EIP-155, older transactions have the chain in `v`.
    const isBare = !this.hasNewerFees() && signature_v <= 1
    // A bare 0 or 1 gets twice the chain plus 35: on chain 56, 0 becomes 147, or 0x93. A 147 from
    // the device stays as it is, and newer transactions keep their 0 or 1. BigInt is needed
    // because doubling a large chain number can leave the range where a Number is exact.
    const offset = isBare ? BigInt(parseChainId(this.payload.transaction.chainId)) * 2n + 35n : 0n
    // The r and s of the transaction get a 0x here, while those of the authorizations are passed
    // on as the device wrote them.
    return {
      v: `0x${(BigInt(signature_v) + offset).toString(16)}`,
      r: `0x${signature_r}`,
      s: `0x${signature_s}`,
      ...(authorization_signatures.length > 0 && {
        authorizationSignatures: authorization_signatures.map(({ y_parity = 0, r = '', s = '' }) => ({
          yParity: y_parity,
          r,
          s,
        })),
      }),
    }
  }
}
