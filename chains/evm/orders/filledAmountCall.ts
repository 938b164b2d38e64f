/*
 * Encodes the call that asks a contract how much of an order is filled, and reads its answer as a
 * bigint.
 */
import { Interface } from 'ethers'

const settlement = new Interface(['function filledAmount(bytes orderUid) view returns (uint256)'])

export const encodeFilledAmountCall = (orderId: string): string =>
  settlement.encodeFunctionData('filledAmount', [orderId])

/** Throws for what isn't the contract's answer. */
export const readFilledAmount = (answer: unknown): bigint =>
  settlement.decodeFunctionResult('filledAmount', String(answer))[0]
