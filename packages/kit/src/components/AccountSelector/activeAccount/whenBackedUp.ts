import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import type { ActiveAccountInfo } from '@kit/states/jotai/contexts/accountSelector'

/** Nobody should get coins at an address whose phrase could be lost. The user is led to the backup instead. */
export async function whenBackedUp({ wallet }: ActiveAccountInfo, next: () => unknown): Promise<void> {
  const { serviceAccount } = backgroundApiProxy
  const isNotBackedUp = await serviceAccount.checkIsWalletNotBackedUp({ walletId: wallet?.id ?? '' })
  if (!isNotBackedUp) await next()
}
