/*
 * Makes an unsigned transaction of what a site wants to call. The payload is written first, with
 * the function's ABI fetched if the site hasn't brought it; then the account's number and the gas
 * price are read, and `composeTransaction` puts all of it together.
 */
import {
  generateTransactionPayloadWithABI,
  parseTypeTag,
  Script,
  TransactionPayloadScript,
} from '@aptos-labs/ts-sdk'
import type { InputEntryFunctionData, InputScriptData, SimpleTransaction } from '@aptos-labs/ts-sdk'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { hexHelpers } from '@shared/helpers/hexHelpers'
import type { BuilderClient } from '../client/AptosClient'
import { composeTransaction } from './composeTransaction'
import { fetchEntryFunctionAbi } from './fetchEntryFunctionAbi'
import { getExpirationTimestampSecs } from './getExpirationTimestampSecs'

const { hexToBytes } = bytesHelpers

/** From what a site wants to call: a function, or a script that it brings along. */
export async function buildSimpleTransaction({
  client,
  chainId,
  sender,
  payload,
  gasUnitPrice,
  maxGasAmount,
}: {
  client: BuilderClient
  chainId: number
  sender: string
  payload: Partial<InputEntryFunctionData> | InputScriptData
  gasUnitPrice?: string
  maxGasAmount?: string
}): Promise<SimpleTransaction> {
  // This comes before the other requests, so a call that can't be written is refused without
  // asking for the account.
  const written = await writePayload({ client, payload })
  // The estimate is asked for only when there is no price or an empty one. A price of "0" is a
  // text that isn't empty, so it counts as given.
  const [{ sequenceNumber }, price] = await Promise.all([
    client.getAccount(sender),
    gasUnitPrice ? BigInt(gasUnitPrice) : client.getGasPriceEstimation(),
  ])
  // A limit left undefined lets `composeTransaction` use its default of 200,000.
  return composeTransaction({
    sender,
    sequenceNumber,
    payload: written,
    maxGasAmount: maxGasAmount ? BigInt(maxGasAmount) : undefined,
    gasUnitPrice: price,
    expiration: getExpirationTimestampSecs(),
    chainId,
  })
}

async function writePayload({
  client,
  payload,
}: Pick<Parameters<typeof buildSimpleTransaction>[0], 'client' | 'payload'>) {
  // Only a script brings bytecode, so the presence of that key decides between the two kinds.
  if ('bytecode' in payload) {
    const { bytecode, typeArguments = [], functionArguments } = payload
    const code = typeof bytecode === 'string' ? hexToBytes(hexHelpers.stripHexPrefix(bytecode)) : bytecode
    const types = typeArguments.map((type) => (typeof type === 'string' ? parseTypeTag(type) : type))
    return new TransactionPayloadScript(new Script(code, types, functionArguments))
  }
  const { function: id, functionArguments = [] } = payload
  if (!id) throw new KelvraLocalError('Not support transaction type')
  // The ABI tells which types the arguments must be encoded as. One that the site brings saves a
  // request.
  const abi = payload.abi ?? (await fetchEntryFunctionAbi({ client, id }))
  return generateTransactionPayloadWithABI({ ...payload, function: id, functionArguments, abi })
}
