import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { OrderTrial } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { readFields } from '@shared/helpers/readFields'
import { listHeldTokens } from './listHeldTokens'

/** In the smallest unit. The coin has no address. */
export type TokenUnits = { token: string; units: bigint }

export type TriedOrder = { taken: TokenUnits[]; received: bigint }

/** Of an account with thousands, a node would count for too long. The first ones are worth the most. */
const mostWatched = 50

/**
 * All that an order takes from its account, and what arrives of `bought`, as a node tries it out. Nothing where none can do
 * that.
 */
export async function tryOrder({
  backgroundApi,
  accountId,
  networkId,
  encodedTx,
  sold = '',
  bought,
  approval,
}: Pick<OrderTrial, 'encodedTx' | 'approval'> & {
  backgroundApi: BackgroundApi
  accountId: string
  networkId: string
  sold?: string
  bought?: OrderTrial['holdings'][number]
}): Promise<TriedOrder | undefined> {
  const vault = await vaultFactory.getVault({ accountId, networkId })
  const owner = await vault.getAccountAddress()
  const held = await listHeldTokens({ backgroundApi, networkId, accountAddress: owner })
  const watched = held.filter(({ isRisky }) => !isRisky).slice(0, mostWatched)
  const { to } = readFields(encodedTx)
  const named = ['', sold, String(to ?? ''), ...watched.map(({ address }) => address)]
  const tokens = [...new Set(named.map((token) => token.toLowerCase()))]
  const holdings = [...tokens.map((token) => ({ token, owner })), ...(bought ? [bought] : [])]
  const changes = await vault.tryOrder({ encodedTx, approval, holdings }).catch(() => undefined)
  if (!changes) return undefined
  const received = changes[tokens.length] ?? 0n
  return {
    taken: tokens
      .map((token, index) => ({ token, units: -(changes[index] ?? 0n) }))
      .filter((one) => one.units > 0n),
    received: received > 0n ? received : 0n,
  }
}
