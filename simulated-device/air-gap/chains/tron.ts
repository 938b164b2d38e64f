import { sha256 } from '@noble/hashes/sha2.js'
import { computeAddress, SigningKey } from 'ethers'
import { toBase58Address } from '@chains/tron/addresses/tronAddress'
import { hashMessage } from '@chains/tron/core/hashMessage'
import { rawData, type TronContract } from '@chains/tron/core/rawData'
import { EVMContractDecoder } from '@chains/evm/decoder/EVMContractDecoder'
import { EAirGapDataTypeTron } from '@shared/airGap/EAirGapDataTypeTron'
import { EMessageTypesTron } from '@shared/enums/messageTypes'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { Question } from '../../firmware/DeviceSide'
import type { Order, ReadOrder, SignerChain } from '../SignerChain'

const title = 'Tron'
const { addHexPrefix, stripHexPrefix } = hexHelpers

const showCoins = (units = 0) => `${writeAmount({ units: BigInt(units), decimals: 6 })} TRX`

/** Values are shown as the contract has them: what this device doesn't put into words is still there to be compared. */
function describe(contract: TronContract): Question['rows'] {
  if (contract.type === 'TransferContract') {
    const { to_address: to = '', amount } = contract.parameter.value
    return [
      { label: 'To', value: toBase58Address(to) },
      { label: 'Amount', value: showCoins(amount) },
    ]
  }
  if (contract.type !== 'TriggerSmartContract') {
    return [{ label: contract.type, value: JSON.stringify(contract.parameter.value, null, 1) }]
  }
  const { contract_address: address = '', call_value: value, data = '' } = contract.parameter.value
  const call = new EVMContractDecoder().parseERC20({ data: addHexPrefix(data), value: 0n })
  const callRows = call
    ? call.fragment.inputs.map(({ name, type }, at) => {
        const argument = String(call.args[at])
        const isAddress = type === 'address'
        return {
          label: name,
          value: isAddress ? toBase58Address(`41${stripHexPrefix(argument)}`) : argument,
        }
      })
    : [{ label: 'Data', value: data }]
  return [
    { label: 'Contract', value: toBase58Address(address) },
    { label: 'Amount', value: showCoins(value) },
    { label: 'Call', value: call?.name ?? 'Unknown' },
    ...callRows,
  ]
}

const signHash = (digest: Uint8Array | string, { key }: Pick<Order, 'key'>) =>
  stripHexPrefix(new SigningKey(key.privateKey).sign(digest).serialized)

function readTransaction({ signData, ...order }: Order): ReadOrder {
  const bytes = bytesHelpers.hexToBytes(signData)
  const { contract = [], fee_limit: feeLimit } = rawData.decode(bytes)
  return {
    question: {
      kind: 'transaction',
      title,
      rows: [...contract.flatMap(describe), { label: 'Highest fee', value: showCoins(feeLimit) }],
    },
    sign: () => signHash(sha256(bytes), order),
  }
}

function readMessage({ signData, dataType, ...order }: Order): ReadOrder {
  const isText = dataType === EAirGapDataTypeTron.MessageV2
  const message = isText ? bytesHelpers.bytesToText(bytesHelpers.hexToBytes(signData)) : signData
  const type = isText ? EMessageTypesTron.SIGN_MESSAGE_V2 : EMessageTypesTron.SIGN_MESSAGE
  return {
    question: { kind: 'message', title, rows: [{ label: 'Message', value: message }] },
    sign: () => signHash(hashMessage({ type, message }), order),
  }
}

export const tron: SignerChain = {
  firstKeys: [{ path: "m/44'/195'/0'" }],
  getAddress: ({ key }) => {
    const address = computeAddress(new SigningKey(key.privateKey))
    return toBase58Address(`41${stripHexPrefix(address)}`)
  },
  read: (order) =>
    order.dataType === EAirGapDataTypeTron.Transaction ? readTransaction(order) : readMessage(order),
}
