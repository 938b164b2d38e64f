import type { CustomToken } from '@background/dbs/simple/customTokenRecords'
import { vaultFactory } from '@chains/vaults/vaultFactory'
import type { TokenDetail } from '@shared/types/serverToken'
import { backgroundClass } from '../../api/backgroundClass'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

@backgroundClass()
export class ServiceCustomToken extends ServiceBase {
  /** The tokens that the user added to the account's list. */
  @backgroundMethod()
  getCustomTokens(account: { accountId: string; networkId: string }): Promise<CustomToken[]> {
    return this.backgroundApi.simpleDb.customTokens.getCustomTokens(account)
  }

  /** What the server, or on other networks the node, knows of a contract. Empty where that is no token. */
  @backgroundMethod()
  async searchTokenByContractAddress({
    networkId,
    contractAddress,
    isNative,
  }: {
    walletId?: string
    networkId: string
    contractAddress: string
    isNative?: boolean
  }): Promise<TokenDetail[]> {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    const contractList = [isNative ? '' : contractAddress.trim()]
    return (await vault.fetchTokenDetails({ networkId, contractList })).data.data
  }
}
