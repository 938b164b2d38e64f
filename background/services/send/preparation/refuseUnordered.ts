import { vaultFactory } from '@chains/vaultFactory'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { UnsignedTx } from '@shared/types/unsignedTx'

/** Throws where the server of a swap or an earn order has built something that takes what wasn't ordered. */
export async function refuseUnordered({
  unsignedTx,
  ...account
}: {
  unsignedTx: UnsignedTx
  accountId: string
  networkId: string
}): Promise<void> {
  const { swapInfo, stakingInfo } = unsignedTx
  const provider = swapInfo?.swapBuildResData.result.info.providerName ?? stakingInfo?.protocol
  if (provider === undefined) return
  const vault = await vaultFactory.getVault(account)
  if (!(await vault.takesUnordered({ unsignedTx }))) return
  throw new KelvraError({ key: ETranslations.swap_built_not_ordered, info: { provider } })
}
