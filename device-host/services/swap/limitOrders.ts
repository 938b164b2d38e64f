/*
 * Places, cancels and lists limit orders through each network's exchange. Placing and cancelling
 * share one step that opens the exchange and collects owner and signature. The signature is only
 * passed on here, not checked. Listing needs no signature and gathers the orders of many accounts
 * across networks.
 */
import type { SwapLimitOrder } from '@shared/types/swapLimitOrder'
import { readFields, readText } from '../../readFields'
import type { Call, CallContext } from '../Service'
import { readAddress, refuse } from '../wallet/readInput'
import { openExchange } from './readInput'

/** Whose order it is, where it lies, and the owner's signature. */
const readSigned = async ({ input, chains }: Pick<CallContext, 'input' | 'chains'>) => {
  const { served, exchange } = await openExchange({ input, chains })
  const owner = await readAddress({ chain: served, value: input.userAddress })
  if (input.signingScheme !== 'eip712') refuse('Orders are signed as typed data')
  return {
    exchange,
    owner: owner ?? refuse('userAddress must be an address'),
    signature: readText(input, 'signature'),
  }
}

export const placeLimitOrder: Call<'placeLimitOrder'> = async (context) => {
  // What remains beside the exchange is the owner and the signature.
  const { exchange, ...signed } = await readSigned(context)
  return { orderId: await exchange.placeOrder({ ...signed, order: context.input.order }) }
}

export const cancelLimitOrders: Call<'cancelLimitOrders'> = async (context) => {
  const { exchange, ...signed } = await readSigned(context)
  // One signature covers the whole list of ids, which are brought to lower case first.
  const orderIds = readText(context.input, 'orderIds').toLowerCase().split(',')
  await exchange.cancelOrders({ ...signed, orderIds })
  return { success: true }
}

/** Of the accounts on networks that have an exchange. */
export const fetchLimitOrders: Call<'fetchLimitOrders'> = async ({ input, chains }) => {
  // Anything but a list counts as no accounts, which gives an empty answer.
  const accounts = Array.isArray(input.accounts) ? input.accounts.map(readFields) : []
  const lists = chains.map(async (served): Promise<SwapLimitOrder[]> => {
    const here = accounts.filter(({ networkId }) => networkId === served.network.id)
    const addresses = await Promise.all(
      here.map(({ address }) => readAddress({ chain: served, value: address })),
    )
    // An address that doesn't belong on this chain is passed over, so one bad account doesn't
    // spoil the list.
    const owners = addresses.filter((address) => address !== undefined)
    // Checked first, so that a chain with nothing to tell isn't opened.
    if (owners.length === 0 || !served.hasExchange) return []
    const exchange = await (await served.open()).openExchange?.()
    // An owner named twice is asked for once, or the same orders could appear twice.
    return (await exchange?.listOrders([...new Set(owners)])) ?? []
  })
  // Newest first, across all networks together.
  return (await Promise.all(lists)).flat().toSorted((a, b) => b.createdAt - a.createdAt)
}
