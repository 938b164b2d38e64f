import { Interface } from 'ethers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import { parseCall } from '../../base/contracts/parseCall'
import { toBase58Address, toHexAddress } from '../addresses/tronAddress'
import { buildContract } from '../core/rawData'
import type { TronContract } from '../core/rawData'

/** What the wallet itself has transactions do. Addresses are those that people see. */
export type TronStep =
  | { kind: 'pay'; to: string; units: bigint }
  | { kind: 'transfer' | 'approve'; token: string; to: string; units: bigint }

const tokenFunctions = new Interface([
  'function transfer(address to, uint256 units)',
  'function approve(address to, uint256 units)',
  // Tokens have either name for it: what somebody may take grows by so much.
  'function increaseApproval(address to, uint256 units)',
  'function increaseAllowance(address to, uint256 units)',
])

export const signatureOf = (kind: 'transfer' | 'approve'): string => `${kind}(address,uint256)`

export function writeStep({ from, step }: { from: string; step: TronStep }): TronContract {
  const owner_address = toHexAddress(from)
  const to_address = toHexAddress(step.to)
  if (step.kind === 'pay') {
    return buildContract('TransferContract', { owner_address, to_address, amount: Number(step.units) })
  }
  // Contracts know accounts without the version byte.
  const args = [`0x${to_address.slice(2)}`, step.units]
  const data = hexHelpers.stripHexPrefix(tokenFunctions.encodeFunctionData(step.kind, args))
  return buildContract('TriggerSmartContract', {
    owner_address,
    contract_address: toHexAddress(step.token),
    data,
  })
}

/** Nothing for what the wallet can't tell. */
export function readStep(contract: TronContract | undefined): TronStep | undefined {
  if (contract?.type === 'TransferContract') {
    const { to_address = '', amount = 0 } = contract.parameter.value
    return { kind: 'pay', to: toBase58Address(to_address), units: BigInt(amount) }
  }
  if (contract?.type !== 'TriggerSmartContract') return undefined
  const { contract_address = '', data = '', call_token_value } = contract.parameter.value
  const call = readCall(data)
  // Tokens of the older kind that go along would stay unseen.
  if (!call || call_token_value) return undefined
  return { ...call, token: toBase58Address(contract_address) }
}

function readCall(data: string): { kind: 'transfer' | 'approve'; to: string; units: bigint } | undefined {
  try {
    const call = parseCall(tokenFunctions, { data: `0x${data}` })
    if (!call) return undefined
    const [to, units] = [toBase58Address(`41${String(call.args[0]).slice(2)}`), BigInt(call.args[1])]
    if (call.name === 'transfer') return { kind: 'transfer', to, units }
    // Growing by nothing, an approval isn't taken back.
    return call.name === 'approve' || units > 0n ? { kind: 'approve', to, units } : undefined
  } catch {
    return undefined
  }
}
