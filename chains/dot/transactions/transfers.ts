import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { InvalidTokenAddress, KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { Runtime } from '../runtime/readRuntime'

export type Transfer = {
  /** Missing for the coin. */
  assetId?: string
  to: string
  /** Missing: all that the account has. */
  units?: bigint
  /** The network then refuses to take the sender below what an account must have. */
  keepAlive?: boolean
}

/** Assets go by number. */
export const checkIsAssetId = (text: string): boolean => /^\d{1,10}$/.test(text) && Number(text) < 2 ** 32

/** Networks differ in the calls that they have; the first one counts. */
const calls = [
  { pallet: 'Balances', name: 'transfer_allow_death', to: 'dest', units: 'value' },
  { pallet: 'Balances', name: 'transfer', to: 'dest', units: 'value' },
  { pallet: 'Balances', name: 'transfer_keep_alive', to: 'dest', units: 'value', keepAlive: true },
  { pallet: 'Balances', name: 'transfer_all', to: 'dest' },
  { pallet: 'Assets', name: 'transfer', to: 'target', units: 'amount' },
  { pallet: 'Assets', name: 'transfer_keep_alive', to: 'target', units: 'amount', keepAlive: true },
]

export function encodeTransfer({
  runtime,
  transfer: { assetId, to, units, keepAlive = false },
}: {
  runtime: Runtime
  transfer: Transfer & { units: bigint }
}): string {
  const wanted = assetId === undefined ? 'Balances' : 'Assets'
  const call = calls.find(
    ({ pallet, name, ...row }) =>
      pallet === wanted &&
      row.units &&
      Boolean(row.keepAlive) === keepAlive &&
      runtime.getArguments(`${pallet}.${name}`),
  )
  if (!call?.units) throw new KelvraLocalError('This network has no tokens that this wallet can send')
  // Any other text would be written as the number of some other asset.
  if (assetId !== undefined && !checkIsAssetId(assetId)) throw new InvalidTokenAddress()
  const value = {
    ...(assetId !== undefined && { id: Number(assetId) }),
    [call.to]: runtime.address.isTagged ? { type: 'Id', value: to } : to,
    [call.units]: units,
  }
  return hexHelpers.hexlify(runtime.call.enc({ type: call.pallet, value: { type: call.name, value } }))
}

/** Nothing for a call that does something else. */
export function readTransfer({
  runtime,
  method,
}: {
  runtime: Runtime
  method: string
}): Transfer | undefined {
  const { type: pallet, value } = readFields(runtime.call.dec(bytesHelpers.hexToBytes(method)))
  const { type: name, value: given } = readFields(value)
  const call = calls.find((candidate) => candidate.pallet === pallet && candidate.name === name)
  if (!call) return undefined
  const args = readFields(given)
  const target = args[call.to]
  const to = isPlainObject(target) && target.type === 'Id' ? target.value : target
  const units = call.units && args[call.units]
  // Old kinds of addresses name no account by themselves.
  if (typeof to !== 'string' || (call.units && typeof units !== 'bigint')) return undefined
  return {
    to,
    ...(typeof units === 'bigint' && { units }),
    ...(pallet === 'Assets' && { assetId: String(args.id) }),
    ...(call.keepAlive && { keepAlive: true }),
  }
}
