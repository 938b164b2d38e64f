import { EVMContractDecoder } from '@chains/evm/decoder/EVMContractDecoder'
import { toBase58Address } from '@chains/tron/addresses/tronAddress'
import { rawData, type TronContract } from '@chains/tron/core/rawData'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { Question } from '../../firmware/DeviceSide'
import { showMessage } from '../showMessage'
import { showCoins, showTransaction } from '../showTransaction'

const { addHexPrefix, stripHexPrefix } = hexHelpers

const showTrx = (units = 0) => showCoins(BigInt(units), { symbol: 'TRX', decimals: 6 })

/** Values are shown as the contract has them: what this device doesn't put into words is still there to be compared. */
function describe(contract: TronContract): Question['rows'] {
  if (contract.type === 'TransferContract') {
    const { to_address: to = '', amount } = contract.parameter.value
    return [
      { label: 'To', value: toBase58Address(to) },
      { label: 'Amount', value: showTrx(amount) },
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
    { label: 'Amount', value: showTrx(value) },
    { label: 'Call', value: call?.name ?? 'Unknown' },
    ...callRows,
  ]
}

export function describeTransaction(bytes: Uint8Array): Question {
  const { contract = [], data: memo, fee_limit: feeLimit } = rawData.decode(bytes)
  return showTransaction('Tron', [
    ...contract.flatMap(describe),
    ...(memo ? showMessage('Tron', memo).rows : []),
    { label: 'Highest fee', value: showTrx(feeLimit) },
  ])
}
