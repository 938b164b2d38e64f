import type { CustomToken, OwnedCustomToken } from '@background/dbs/simple/customTokenRecords'
import type { TokenActivationCost } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import { KelvraLocalError } from '@shared/errors'
import { buildTokenListMapKey } from '@shared/tokens/tokenKeys'
import type { AccountToken, TokenDetail } from '@shared/types/serverToken'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { backgroundMethod } from '../../api/backgroundMethod'
import { ServiceBase } from '../../api/ServiceBase'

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
    await this.backgroundApi.simpleDb.customTokens.addCustomTokensBatch({ tokens: [token] })
  }

  @backgroundMethod()
  async hideToken(listed: ListedToken): Promise<void> {
    const token = await this.buildOwnedToken(listed)
    await this.backgroundApi.simpleDb.customTokens.hideToken({ token })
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
