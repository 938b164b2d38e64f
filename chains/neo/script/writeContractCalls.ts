import { readScriptHash } from '../addresses/neoAddress'
import { pushArray } from './contractParams'
import type { ContractParam } from './contractParams'
import { ScriptWriter } from './ScriptWriter'

export type ContractCall = { scriptHash: string; operation: string; args: (ContractParam | null)[] }

/** The called contract may do all that contracts can. */
const allRights = 15n

/** One after the other. If one fails, none has happened. */
export function writeContractCalls(calls: ContractCall[]): Uint8Array {
  const writer = new ScriptWriter()
  for (const { scriptHash, operation, args } of calls) {
    pushArray({ writer, params: args })
    writer
      .pushInteger(allRights)
      .pushText(operation)
      .pushBytes(readScriptHash(scriptHash))
      .call('System.Contract.Call')
  }
  return writer.toBytes()
}
