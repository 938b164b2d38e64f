/*
 * Turns an EVM transaction into the question that the owner sees before signing. Calls of token
 * contracts are decoded into labelled rows; for other data the rows hold the raw bytes, and a
 * warning is added. describeCall and findNetwork also serve other chains, which pass their own way
 * to show addresses or their own `impl`.
 */
import { formatUnits, getAddress, MaxUint256 } from 'ethers'
import { EVMContractDecoder } from '@chains/evm/decoder/EVMContractDecoder'
import { getPresetNetworks } from '@shared/networks/presetNetworks'
import type { Question } from '../../firmware/DeviceSide'

export const UNREADABLE_CALL = 'This device can’t read what the contract is to do.'

const labels: Partial<Record<string, string>> = {
  from: 'From',
  to: 'To',
  value: 'Units of the token',
  tokenId: 'Number of the piece',
  spender: 'Who may spend',
  operator: 'Who may spend',
  approved: 'Allowed',
  data: 'Data',
}

/**
 * Bigints compare by value, so an allowance of 2^256 - 1 is shown as a word and not as 78 digits.
 */
const showArgument = (value: unknown) => (value === MaxUint256 ? 'Unlimited' : String(value))

/** What a call of a token's contract does. Nothing for other calls: a device knows no more contracts. */
export function describeCall(
  data: string,
  showAddress: (hex: string) => string = String,
): Question['rows'] | undefined {
  const decoder = new EVMContractDecoder()
  // ERC-20 is tried first, so a call that both decoders can read is shown as one of ERC-20.
  const call = decoder.parseERC20({ data, value: 0n }) ?? decoder.parseERC721({ data, value: 0n })
  // The last step turns the decoder's null into undefined. Callers tell undefined, a call that
  // can't be read, from the empty list they use themselves when there is no data.
  return (
    (call && [
      { label: 'Call', value: call.name },
      ...call.fragment.inputs.map(({ name, type }, at) => ({
        label: labels[name] ?? name,
        value: type === 'address' ? showAddress(String(call.args[at])) : showArgument(call.args[at]),
      })),
    ]) ??
    undefined
  )
}

export function findNetwork(chainId: bigint | number, ofImpl = 'evm') {
  // The chain's id is compared as text, which lets bigint and number both match. An unknown chain
  // 99999 is named "Network 99999" and has no symbol, hence the trim where coins are shown.
  const known = getPresetNetworks().find(({ impl, chainId: id }) => impl === ofImpl && id === `${chainId}`)
  return { name: known?.name ?? `Network ${chainId}`, symbol: known?.symbol ?? '' }
}

type ReadTransaction = {
  chainId: bigint
  to: string | null
  value: bigint
  data: string
  gasLimit: bigint
  maxFeePerGas?: bigint | null
  gasPrice?: bigint | null
  /** Accounts that take code of a contract. */
  authorizationList?: readonly { address?: string }[] | null
}

export function describeTransaction({
  chainId,
  to,
  value,
  data,
  gasLimit,
  maxFeePerGas,
  gasPrice,
  authorizationList,
}: ReadTransaction): Question {
  // The fee is the upper bound, gas limit times the highest price: 21000 gas at 1 gwei is shown as
  // 0.000021. Types without maxFeePerGas fall back to gasPrice.
  const { name, symbol } = findNetwork(chainId)
  const showCoins = (amount: bigint) => `${formatUnits(amount)} ${symbol}`.trim()
  const hasData = data !== '0x'
  const call = hasData ? describeCall(data) : []
  return {
    kind: 'transaction',
    title: name,
    rows: [
      { label: hasData ? 'Contract' : 'To', value: to ? getAddress(to) : 'A new contract' },
      ...(hasData && value === 0n ? [] : [{ label: 'Amount', value: showCoins(value) }]),
      ...(call ?? [{ label: 'Data', value: data }]),
      ...(authorizationList ?? []).map(({ address = '' }) => ({
        label: 'Code for an account',
        value: address,
      })),
      { label: 'Highest fee', value: showCoins(gasLimit * (maxFeePerGas ?? gasPrice ?? 0n)) },
    ],
    warning: call ? undefined : UNREADABLE_CALL,
  }
}
