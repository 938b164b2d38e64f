import { parseTypeTag } from '@aptos-labs/ts-sdk'
import type { EntryFunctionABI } from '@aptos-labs/ts-sdk'
import { KelvraLocalError } from '@shared/errors'
import type { AptosClient } from '../client/AptosClient'

const checkIsSigner = (type: string): boolean => /^&?signer$/.test(type)

/** How the arguments of a function have to be written. Only the network's node knows. */
export async function fetchEntryFunctionAbi({
  client,
  id,
}: {
  client: Pick<AptosClient, 'getExposedFunctions'>
  /** Address, module and name. */
  id: string
}): Promise<EntryFunctionABI> {
  const [address = '', module = '', name] = id.split('::')
  const functions = await client.getExposedFunctions({ address, name: module })
  const found = functions.find((candidate) => candidate.name === name)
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
