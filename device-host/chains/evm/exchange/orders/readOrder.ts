/*
 * Checks an order that came from outside and builds a new one from the checked fields, so whatever
 * else the input carried is dropped. The first check that fails throws a `ServerError` with code
 * 400. Only the form and the tokens are judged here, not balances or allowances.
 */
import { isHexString } from 'ethers'
import type { SwapOrderMessage } from '@shared/types/swapSignedOrder'
import { readFields, readText } from '../../../../readFields'
import { ServerError } from '../../../../services/ServerError'
import { parseAddress } from '../../parseAddress'
import { exchangeTokens } from '../tokens'
import { coinInOrders, latestTime } from './orderForm'

/**
 * Returns `never`, so it can stand at the end of a `??` or a condition without widening the type
 * of the result.
 */
const refuse = (message: string): never => {
  throw new ServerError({ code: 400, message })
}

/** In seconds, as the contract counts it. */
const isTime = (value: unknown): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value >= 0 && value <= latestTime

/** An order as it came, or a refusal of what can't be filled here. */
export const readOrder = (value: unknown): SwapOrderMessage => {
  const fields = readFields(value)
  const readAddress = (name: string) =>
    parseAddress(fields[name]) ?? refuse(`${name} of the order must be an address`)
  const readAmount = (name: string) => {
    const text = readText(fields, name)
    // No sign, fraction or leading zero passes, and neither does "0". At most 77 digits are
    // allowed, and the largest such number is still below 2^256, so it fits the contract's
    // uint256.
    return /^[1-9]\d{0,76}$/.test(text) ? text : refuse(`${name} of the order must be a whole number above 0`)
  }
  const readToken = (name: string) => {
    const token = readAddress(name)
    // The comparison is exact, so `parseAddress` has to spell an address just as `exchangeTokens`
    // does. The sign for the chain's coin counts only on the buying side.
    const isTraded =
      exchangeTokens.some(({ address }) => address === token) ||
      (name === 'buyToken' && token === coinInOrders)
    return isTraded ? token : refuse(`Nobody trades the ${name} of the order`)
  }
  const { kind, validTo, appData, partiallyFillable } = fields
  // The `return` is needed wherever a later line relies on the narrowed type: the compiler doesn't
  // see from the call alone that `refuse` ends the function.
  if (kind !== 'sell' && kind !== 'buy') return refuse('kind of the order must be "sell" or "buy"')
  if (fields.feeAmount !== '0') refuse('The order may not carry a fee')
  if (fields.sellTokenBalance !== 'erc20' || fields.buyTokenBalance !== 'erc20') {
    refuse('The order must move plain tokens')
  }
  if (typeof partiallyFillable !== 'boolean') return refuse('partiallyFillable of the order is missing')
  // That is 0x and 64 hex digits, the form of the `quoteId` that `quoteOrder` puts here.
  if (typeof appData !== 'string' || !isHexString(appData, 32)) return refuse('appData must have 32 bytes')
  return {
    sellToken: readToken('sellToken'),
    buyToken: readToken('buyToken'),
    receiver: readAddress('receiver'),
    sellAmount: readAmount('sellAmount'),
    buyAmount: readAmount('buyAmount'),
    validTo: isTime(validTo) ? validTo : refuse('validTo must be a time in seconds'),
    appData,
    feeAmount: '0',
    kind,
    partiallyFillable,
    sellTokenBalance: 'erc20',
    buyTokenBalance: 'erc20',
  }
}
