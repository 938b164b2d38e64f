import type { BackgroundApi } from '@background/api/BackgroundApi'
import { vaultFactory } from '@chains/vaultFactory'
import { KelvraError } from '@shared/errors'
import { ETranslations } from '@shared/locale/ETranslations'
import type { UnsignedTx } from '@shared/types/unsignedTx'
import { listHeldTokens } from './listHeldTokens'

/** Throws where the server of a swap or an earn order has built something that takes what wasn't ordered. */
export async function refuseUnordered({
  unsignedTx,
  accountId,
  ...account
}: {
  backgroundApi: BackgroundApi
  unsignedTx: UnsignedTx
  accountId: string
  networkId: string
  accountAddress: string
}): Promise<void> {
  const { swapInfo, stakingInfo } = unsignedTx
  const provider = swapInfo?.swapBuildResData.result.info.providerName ?? stakingInfo?.protocol
  if (provider === undefined) return
  const vault = await vaultFactory.getVault({ accountId, networkId: account.networkId })
  const heldTokens = (await listHeldTokens(account)).map(({ address }) => address)
  if (!(await vault.takesUnordered({ unsignedTx, heldTokens }))) return
  throw new KelvraError({ key: ETranslations.swap_built_not_ordered, info: { provider } })
}
