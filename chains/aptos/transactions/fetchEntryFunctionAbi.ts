import { parseTypeTag } from '@aptos-labs/ts-sdk'
import type { EntryFunctionABI } from '@aptos-labs/ts-sdk'
import { KelvraLocalError } from '@shared/errors'
import type { AptosClient } from '../client/AptosClient'
import {
  APTOS_NATIVE_TRANSFER_FUNC,
  APTOS_NATIVE_TRANSFER_FUNC_LEGACY,
  APTOS_TRANSFER_FUNC,
  FUNGIBLE_TRANSFER_FUNC,
} from './functions'

const checkIsSigner = (type: string): boolean => /^&?signer$/.test(type)

const transfer = { isEntry: true, params: ['&signer', 'address', 'u64'], typeCount: 1 }
/** A node that lies about these could have the recipient's address written back to front, where nobody gets the money. */
const transfers = new Map([
  [APTOS_TRANSFER_FUNC, transfer],
  [APTOS_NATIVE_TRANSFER_FUNC, { ...transfer, typeCount: 0 }],
  [APTOS_NATIVE_TRANSFER_FUNC_LEGACY, transfer],
  [FUNGIBLE_TRANSFER_FUNC, { ...transfer, params: ['&signer', '0x1::object::Object<T0>', 'address', 'u64'] }],
])

/** How the arguments of a function have to be written. Of others than transfers, only the network's node knows. */
export async function fetchEntryFunctionAbi({
  client,
  id,
}: {
  client: Pick<AptosClient, 'getExposedFunctions'>
  /** Address, module and name. */
  id: string
}): Promise<EntryFunctionABI> {
  const [address = '', module = '', name] = id.split('::')
  const found =
    transfers.get(id) ??
    (await client.getExposedFunctions({ address, name: module })).find((candidate) => candidate.name === name)
  if (!found) throw new KelvraLocalError(`Could not find entry function ABI for '${id}'`)
  if (!found.isEntry) throw new KelvraLocalError(`'${id}' is not an entry function`)
  const first = found.params.findIndex((type) => !checkIsSigner(type))
  const signers = first === -1 ? found.params.length : first
  return {
    signers,
    parameters: found.params.slice(signers).map((type) => parseTypeTag(type, { allowGenerics: true })),
    // Their number counts; the network itself sees to their abilities.
    typeParameters: Array.from({ length: found.typeCount }, () => ({ constraints: [] })),
  }
}
