import type { BackgroundApi } from '@background/api/BackgroundApi'
import { describeSignedOrder } from './describeSignedOrder'
import type { OrderToKeep } from './describeSignedOrder'

/** Writes a signed order down before it leaves the device: whoever has it may fill it, listed or not. Gives its id. */
export async function keepSignedOrder({
  backgroundApi: { simpleDb },
  isSwap,
  ...signed
}: OrderToKeep & { backgroundApi: BackgroundApi; isSwap: boolean }): Promise<string> {
  const { indexedAccountId, otherWalletTypeAccountId } = signed
  const order = await describeSignedOrder(signed)
  await simpleDb.signedOrders.addOrder({
    owner: { indexedAccountId, otherWalletTypeAccountId },
    isSwap,
    order,
  })
  return order.orderId
}
