import type { BackgroundApi } from '@background/api/BackgroundApi'
import type { OrderTrial } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { readFields } from '@shared/helpers/readFields'
import { foldEvmCase } from '@shared/networks/foldEvmCase'
import { networkHelpers } from '@shared/networks/networkHelpers'
import { cleanTokenName } from '@shared/tokens/cleanTokenText'
import { listKnownTokens } from '@shared/tokens/knownTokens'
import { listHeldTokens } from './listHeldTokens'

/** In the smallest unit. The coin has no address. `name` is that of NFTs. */
export type TokenUnits = { token: string; units: bigint; name?: string }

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
  const account = { networkId, accountAddress: owner }
  const held = await listHeldTokens({ ...account, backgroundApi })
  const watched = held.filter(({ isRisky }) => !isRisky).slice(0, mostWatched)
  const fold = (text: string) => foldEvmCase({ networkId, text })
  // A market may take them once they were offered there, and a call could have it do so. Each collection counts like a token.
  const nfts = networkHelpers.isEvmNetwork({ networkId })
    ? await backgroundApi.simpleDb.localNFTs.getAccountNFTs(account)
    : []
  const names = new Map(
    nfts.map(({ collectionAddress: address, collectionName = '' }) => [
      fold(address),
      cleanTokenName(collectionName) || address,
    ]),
  )
  const { to } = readFields(encodedTx)
  const ofAccount = [...watched.map(({ address }) => address), ...[...names.keys()].slice(0, mostWatched)]
  // An exchange takes all that it was once let, also on a network whose tokens the wallet hasn't shown yet.
  const named = ['', sold, String(to ?? ''), ...listKnownTokens(networkId), ...ofAccount]
  const own = [...new Set(named.map(fold))].map((token) => ({ token, owner }))
  const receiver = bought && { ...bought, token: fold(bought.token) }
  const isReceiver = (one: OrderTrial['holdings'][number]) =>
    one.token === receiver?.token && one.owner === receiver.owner
  const holdings = [...own.filter((one) => !isReceiver(one)), ...(receiver ? [receiver] : [])]
  const traded = [fold(sold), ...(receiver ? [receiver.token] : [])]
  const changes = await vault.tryOrder({ encodedTx, approval, holdings, traded }).catch(() => undefined)
  if (!changes) return undefined
  const received = changes.find(isReceiver)?.units ?? 0n
  return {
    taken: changes
      .filter((one) => one.owner === owner && one.units < 0n)
      .map(({ token, units }) => ({ token, units: -units, name: names.get(token) })),
    received: received > 0n ? received : 0n,
  }
}
