/*
 * Translates orders from the wire format into the engine's own and gives back one answer for each,
 * in the order they came. The builder's fee and all assets are checked before the engine gets
 * anything, so a refusal there leaves no order placed.
 */
import type { OrderRequest as Request } from '@nktkas/hyperliquid/api/exchange'
import { BigNumber } from 'bignumber.js'
import { markets } from './engine/markets'
import type { OrderRequest, OrderStatus } from './engine/PerpsEngine'
import type { Perps } from './Perps'
import { Refusal } from './readMessage'

type Wish = Request['action']['orders'][number]

export const findCoin = (asset: number): string => {
  const market = markets[asset]
  if (!market) throw new Refusal(`Asset ${asset} does not exist`)
  return market.name
}

/**
 * In lower case, so that an approval is found however the builder's address is written.
 */
export const nameBuilder = (user: string, builder: string) => `${user} ${builder.toLowerCase()}`

const readWish = ({ a, b, p, s, r, t, c }: Wish, builderFee?: BigNumber): OrderRequest => ({
  coin: findCoin(a),
  isBuy: b,
  price: new BigNumber(p),
  size: new BigNumber(s),
  reduceOnly: r,
  tif: 'trigger' in t ? 'Gtc' : t.limit.tif === 'FrontendMarket' ? 'Ioc' : t.limit.tif,
  ...('trigger' in t
    ? {
        trigger: {
          price: new BigNumber(t.trigger.triggerPx),
          kind: t.trigger.tpsl,
          isMarket: t.trigger.isMarket,
        },
      }
    : {}),
  ...(builderFee ? { builderFee } : {}),
  ...(c ? { cloid: c } : {}),
})

/**
 * A bare text or an error goes back as it is, without the client's own id.
 */
const withCloid = (status: OrderStatus, cloid?: string): unknown => {
  if (!cloid || typeof status === 'string' || 'error' in status) return status
  return 'filled' in status
    ? { filled: { ...status.filled, cloid } }
    : { resting: { ...status.resting, cloid } }
}

export function placeOrders(
  { engine, members }: Pick<Perps, 'engine' | 'members'>,
  user: string,
  { orders, grouping, builder }: Pick<Request['action'], 'orders' | 'grouping' | 'builder'>,
): unknown[] {
  const allowed = builder && members.builderFees.get(nameBuilder(user, builder.b))
  // Without an approval the comparison is undefined, which refuses too; a fee equal to the allowed
  // one passes.
  if (builder && !allowed?.gte(builder.f)) throw new Refusal('Builder fee has not been approved.')
  // It comes in tenths of a basis point.
  const builderFee = builder && new BigNumber(builder.f).div(100_000)
  const wishes = orders.map((order) => readWish(order, builderFee))
  return engine.place(user, wishes, grouping).map((status, place) => withCloid(status, orders[place]?.c))
}
