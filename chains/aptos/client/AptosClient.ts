import { InvalidAccount, UnreadableAnswerError } from '@shared/errors'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import { readFields } from '@shared/helpers/readFields'
import { getFromNode } from '../../base/nodes/getFromNode'
import type { VaultBackground } from '../../base/types'
import { ClientCustomRpcAptos, readLedgerInfo } from './ClientCustomRpcAptos'
import type { LedgerInfo } from './ClientCustomRpcAptos'
import { checkIsMissing } from './checkIsMissing'

type ExposedFunction = {
  name: string
  isEntry: boolean
  params: string[]
  /** How many types it has to be given. */
  typeCount: number
}

const readList = (value: unknown): unknown[] => (Array.isArray(value) ? value : [])
const refuse = (path: string): never => {
  throw new UnreadableAnswerError(`The node gave no readable answer to ${path}`)
}

/** What has to be known to put a transaction together. */
export type BuilderClient = Pick<AptosClient, 'getAccount' | 'getExposedFunctions' | 'getGasPriceEstimation'>

/** What the wallet asks of the network's node. */
export class AptosClient {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /** The first number that no block has used, and the hash that the account's key has to have. */
  async getAccount(address: string): Promise<{ sequenceNumber: bigint; authenticationKey: string }> {
    const path = `/accounts/${address}`
    const answer = await this.get(path).catch((error: unknown) => {
      throw checkIsMissing(error) ? new InvalidAccount() : error
    })
    const { sequence_number: number, authentication_key: key } = readFields(answer)
    if (!/^\d{1,20}$/.test(String(number)) || typeof key !== 'string') return refuse(path)
    return { sequenceNumber: BigInt(String(number)), authenticationKey: key }
  }

  async getExposedFunctions({
    address,
    name,
  }: {
    address: string
    name: string
  }): Promise<ExposedFunction[]> {
    const module = readFields(await this.get(`/accounts/${address}/module/${name}`))
    return readList(readFields(module.abi).exposed_functions).map((item) => {
      const { name: functionName, is_entry, params, generic_type_params } = readFields(item)
      return {
        name: String(functionName),
        isEntry: is_entry === true,
        params: readList(params).map(String),
        typeCount: readList(generic_type_params).length,
      }
    })
  }

  /** Of a token, as the chain keeps them: with the type of a coin, or at the address of a newer token. */
  async getDecimals(token: string): Promise<number> {
    const [issuer = ''] = token.split('::')
    const kept = token === issuer ? '0x1::fungible_asset::Metadata' : `0x1::coin::CoinInfo<${token}>`
    const path = `/accounts/${issuer}/resource/${encodeURIComponent(kept)}`
    const { decimals } = readFields(readFields(await this.get(path)).data)
    return typeof decimals === 'number' ? decimals : refuse(path)
  }

  async checkIsObject(address: string): Promise<boolean> {
    const path = `/accounts/${address}/resource/${encodeURIComponent('0x1::object::ObjectCore')}`
    try {
      return readFields(await this.get(path)).data !== undefined
    } catch (error) {
      if (checkIsMissing(error)) return false
      throw error
    }
  }

  /** For one unit of gas, in the smallest unit. */
  async getGasPriceEstimation(): Promise<bigint> {
    const path = '/estimate_gas_price'
    const { gas_estimate: estimate } = readFields(await this.get(path))
    return Number.isSafeInteger(estimate) ? BigInt(Number(estimate)) : refuse(path)
  }

  async getLedgerInfo(): Promise<LedgerInfo> {
    return readLedgerInfo(await this.get('/'))
  }

  /** Nothing while the node doesn't have it, in a block or waiting for one. */
  async getTransactionByHash(txid: string): Promise<Record<string, unknown> | undefined> {
    const path = `/transactions/by_hash/${txid}`
    try {
      const answer = await this.get(path)
      return isPlainObject(answer) && answer.hash !== undefined ? answer : refuse(path)
    } catch (error) {
      if (checkIsMissing(error)) return undefined
      throw error
    }
  }

  private async get(path: string): Promise<unknown> {
    const [answer] = await getFromNode({
      ...this.node,
      paths: [path],
      getFromOwn: ({ rpc }) => new ClientCustomRpcAptos(rpc).get(path),
    })
    return answer
  }
}
