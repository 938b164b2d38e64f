import type { SuggestedParams } from 'algosdk'
import { UnreadableAnswerError } from '@shared/errors'
import { readFields } from '@shared/helpers/readFields'
import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import type { VaultBackground } from '../../base/types'
import { readSuggestedParams } from './readSuggestedParams'

/** In the smallest units. */
type AlgoAccount = {
  balance: bigint
  /** What it has to keep of that. */
  reserve: bigint
  /** By asset id: what the account has agreed to hold, of some of which it may have nothing. */
  holdings: Map<string, bigint>
}

/** What the wallet asks of the network. A node is reached through the wallet server, which knows these calls only. */
export class ClientAlgo {
  private readonly node: { networkId: string; backgroundApi: VaultBackground }

  /** Good for a thousand rounds, which are most of an hour. */
  readonly getSuggestedParams = memoize(() => this.fetchSuggestedParams(), {
    maxAge: getTimeDurationMs({ minute: 3 }),
  })

  constructor(node: { networkId: string; backgroundApi: VaultBackground }) {
    this.node = node
  }

  /** How far the network has come. */
  async getLastRound(): Promise<bigint> {
    return BigInt((await this.fetchSuggestedParams()).firstValid)
  }

  /** Everybody has an account: one that nobody has paid yet is empty. */
  async accountInformation(address: string): Promise<AlgoAccount> {
    const answer = await this.ask('accountInformation', [address])
    const { amount, 'min-balance': reserve, assets = [] } = readFields(answer)
    if (!Array.isArray(assets))
      throw new UnreadableAnswerError('The node gave no readable answer about an account')
    const readHolding = (asset: unknown): [id: string, units: bigint] => {
      const fields = readFields(asset)
      return [String(readUnits(fields['asset-id'])), readUnits(fields.amount)]
    }
    return {
      balance: readUnits(amount),
      reserve: readUnits(reserve),
      holdings: new Map(assets.map(readHolding)),
    }
  }

  private async fetchSuggestedParams(): Promise<SuggestedParams> {
    return readSuggestedParams(await this.ask('getTransactionParams', []))
  }

  private async ask(method: string, params: string[]): Promise<unknown> {
    const { networkId, backgroundApi } = this.node
    const body = [{ route: 'client', params: { method, params } }]
    const [answer] = await backgroundApi.serviceAccountProfile.sendProxyRequest({ networkId, body })
    return answer
  }
}

function readUnits(value: unknown): bigint {
  const text = String(value)
  if (/^\d{1,20}$/.test(text)) return BigInt(text)
  throw new UnreadableAnswerError('The node gave no readable answer about an account')
}
