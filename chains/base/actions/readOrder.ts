import type { UnsignedTx } from '@shared/types/unsignedTx'
import { countUnits } from '../numbers/countUnits'

/** What the user agreed to trade by a swap or an earn order. Tokens are addresses, empty for the coin. */
export type Order = {
  /** What is sold or deposited. Missing where an order only takes back. */
  sold?: string
  /** What a swap brings on the same network. */
  bought?: string
  /** How much is traded, in the smallest unit. */
  units: bigint
}

const readAddress = ({ address, isNative }: { address: string; isNative?: boolean }): string =>
  isNative ? '' : address

export function readOrder({ swapInfo, stakingInfo }: Pick<UnsignedTx, 'swapInfo' | 'stakingInfo'>): Order {
  if (swapInfo) {
    const { amount, token: sold } = swapInfo.sender
    const bought = swapInfo.receiver.token
    return {
      sold: readAddress({ ...sold, address: sold.contractAddress }),
      units: countUnits(amount, sold.decimals),
      ...(bought.networkId === sold.networkId && {
        bought: readAddress({ ...bought, address: bought.contractAddress }),
      }),
    }
  }
  const { send, asked, receive } = stakingInfo ?? {}
  const named = send ?? asked ?? receive
  return {
    ...(send && { sold: readAddress(send.token) }),
    units: named ? countUnits(named.amount, named.token.decimals) : 0n,
  }
}
