import type { CustomToken, OwnedCustomToken } from '@background/dbs/simple/customTokenRecords'
import type { TokenActivationCost } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { ECustomTokenStatus } from '@shared/enums/tokenList'
import { KelvraLocalError } from '@shared/errors'
import { buildTokenListMapKey } from '@shared/tokens/tokenKeys'
import type { AccountToken, TokenDetail } from '@shared/types/serverToken'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'
import { writeWithCloudSync } from '../cloudSync/writeWithCloudSync'

type AccountOnNetwork = { accountId: string; networkId: string }
type TokenOfAccount = AccountOnNetwork & { token: TokenInfo }
type ListedToken = AccountOnNetwork & { token: Omit<AccountToken, '$key'> }

export class ServiceCustomToken extends ServiceBase {
  /** The tokens that the user added to the account's list. */
  @backgroundMethod()
  getCustomTokens(account: AccountOnNetwork): Promise<CustomToken[]> {
    return this.backgroundApi.simpleDb.customTokens.getCustomTokens(account)
  }

  /** Those that the user took off it. */
  @backgroundMethod()
  getHiddenTokens(account: AccountOnNetwork): Promise<CustomToken[]> {
    return this.backgroundApi.simpleDb.customTokens.getHiddenTokens(account)
  }

  @backgroundMethod()
  async addToken(listed: ListedToken): Promise<void> {
    const token = await this.buildOwnedToken(listed)
    await this.saveTokens({ tokens: [{ ...token, tokenStatus: ECustomTokenStatus.Custom }] })
  }

  @backgroundMethod()
  async hideToken(listed: ListedToken): Promise<void> {
    const token = await this.buildOwnedToken(listed)
    await this.saveTokens({ tokens: [{ ...token, tokenStatus: ECustomTokenStatus.Hidden }] })
  }

  /** Each as its status says. */
  async saveTokens({
    tokens,
    skipSaveLocalSyncItem,
  }: {
    tokens: OwnedCustomToken[]
    /** For changes that came from another device. */
    skipSaveLocalSyncItem?: boolean
  }): Promise<void> {
    const { backgroundApi } = this
    const { customTokens } = backgroundApi.simpleDb
    const isHidden = ({ tokenStatus }: OwnedCustomToken) => tokenStatus === ECustomTokenStatus.Hidden
    await writeWithCloudSync({
      backgroundApi,
      manager: backgroundApi.serviceVudadCloudSync.syncManagers.customToken,
      dbRecords: tokens,
      isDeleted: false,
      skipSaveLocalSyncItem,
      write: async () => {
        await customTokens.addCustomTokensBatch({ tokens: tokens.filter((token) => !isHidden(token)) })
        // One after the other: they are written into one record.
        for (const token of tokens.filter(isHidden)) await customTokens.hideToken({ token })
      },
    })
  }

  /** What it costs the account to hold a token. Nothing where it can already. */
  @backgroundMethod()
  async getTokenActivationCost({
    token,
    ...account
  }: TokenOfAccount): Promise<TokenActivationCost | undefined> {
    const { activateTokenRequired } = await this.backgroundApi.serviceNetwork.getVaultSettings(account)
    if (!activateTokenRequired) return undefined
    return (await vaultFactory.getVault(account)).getTokenActivationCost(token)
  }

  /** Sends what lets the account hold a token, unless it can already. */
  @backgroundMethod()
  async activateToken({
    token,
    fee,
    ...account
  }: TokenOfAccount & {
    /** As the user has seen it. */
    fee?: string
  }): Promise<boolean> {
    return (await vaultFactory.getVault(account)).activateToken({ token, fee })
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
    const { serviceToken } = this.backgroundApi
    const native = isNative ? await serviceToken.getNativeTokenAddress({ networkId }) : undefined
    const contractList = [native ?? contractAddress.trim()]
    return (await vault.fetchTokenDetails({ networkId, contractList })).data.data
  }

  private async buildOwnedToken({ accountId, networkId, token }: ListedToken): Promise<OwnedCustomToken> {
    const account = { accountId, networkId }
    const accountXpubOrAddress = await this.backgroundApi.serviceAccount.getAccountXpubOrAddress(account)
    if (!accountXpubOrAddress) throw new KelvraLocalError(`The account has no address on ${networkId}`)
    const place = { networkId, accountAddress: accountXpubOrAddress, tokenAddress: token.address }
    return { ...token, ...account, $key: buildTokenListMapKey(place), accountXpubOrAddress }
  }
}
