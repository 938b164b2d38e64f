import type { ServerReply, ServerRequest } from '@shared/endpoints/serverCalls'
import { EOnChainHistoryTxStatus } from '@shared/endpoints/serverEnums'
import { readErrorFields } from '@shared/errors/readErrorFields'
import { ETranslations } from '@shared/locale/ETranslations'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import { findKnownToken } from '@shared/tokens/knownTokens'
import { toDecimalOr } from '@shared/tokens/toDecimalOr'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { AccountDetails } from '@shared/types/serverAccount'
import type { ServerFeeEstimate } from '@shared/types/serverFee'
import type { TokenDetail, TokenRecord } from '@shared/types/serverToken'
import type { FetchAccountHistoryDetailParams, FetchTokenListParams, ServerAnswer } from '../types'
import { fetchMCTokenPrice } from './fetchMCTokenPrice'
import { getHistoryTxLabel } from './getHistoryTxLabel'
import { parseAccountTokenArray } from './parseAccountTokenArray'
import { ProviderTokensBase, type Contracts } from './ProviderTokensBase'

export type AccountContracts = Contracts & { accountAddress: string }

/** What a node can tell of an account's token: it knows no prices. */
export type TokenBalance = { info: TokenRecord; balance?: string; balanceParsed?: string }

/** `precedingTxs` will be in a block before it. */
export type FeeQuery<EncodedTx> = { encodedTx?: EncodedTx; precedingTxs?: EncodedTx[] }

export type NodeFeeEstimate = Omit<ServerFeeEstimate, 'nativeTokenPrice'>

/** Its name follows from the rest. */
export type NodeHistoryTx = Omit<OnChainHistoryTx, 'label' | 'type'> & {
  /** Whether its sender pays somebody, by what was signed; so when missing. */
  isPayment?: boolean
}

const withoutPrice = { price: '0', price24h: 0 }

const answer = <Data>(data: Data): ServerAnswer<Data> => ({ data: { data } })

/** Answers from a network's own node what the wallet server answers on other networks, and in the same form. */
export abstract class ProviderBasic<EncodedTx = unknown> extends ProviderTokensBase {
  abstract getNonce(params: { accountAddress: string }): Promise<{ nonce: number }>
  /** Leaves out what isn't a token. */
  abstract listAccountTokenFromRpc(params: AccountContracts): Promise<TokenBalance[]>
  abstract estimateFeeFromRpc(params: FeeQuery<EncodedTx>): Promise<NodeFeeEstimate>
  /** Nothing as long as the transaction isn't on the chain. A token that it doesn't list counts as not moved. */
  abstract getHistoryDetailFromThirdParty(params: {
    txid: string
    accountAddress?: string
    nativeToken: TokenRecord
    withBalanceChanges?: boolean
  }): Promise<NodeHistoryTx | undefined>

  async getAccount({
    accountAddress = '',
    withNetWorth,
    withNonce,
  }: ServerRequest<'fetchAccount'>): Promise<ServerAnswer<AccountDetails>> {
    const [worth, nonce] = await Promise.all([
      withNetWorth ? this.getAccountNetWorth({ accountAddress }) : {},
      withNonce ? this.getNonce({ accountAddress }) : {},
    ])
    return answer({ address: accountAddress, ...worth, ...nonce })
  }

  async listAccountToken({
    requestApiParams,
    knownContracts = [],
  }: Pick<FetchTokenListParams, 'requestApiParams' | 'knownContracts'>): Promise<
    ServerAnswer<ServerReply<'fetchTokenList'>>
  > {
    const { accountAddress = '', xpub, contractList = [], hiddenTokens = [] } = requestApiParams
    const own = new Set(this.normalizeAddresses([this.nativeTokenAddress, ...contractList]))
    const hidden = new Set(this.normalizeAddresses(hiddenTokens))
    // In one order for all accounts: then the tokens' names are asked for once.
    const all = this.normalizeAddresses([this.nativeTokenAddress, ...knownContracts, ...own])
    const tokens = await this.listAccountTokenWithBalance({
      accountAddress,
      // One whose contract is out of order spoils the list until it is hidden.
      contractList: all.filter((address) => !hidden.has(address)),
    })
    const isListed = ({ info: { address }, balance }: TokenDetail) =>
      // What isn't known would stand there as nothing.
      balance !== undefined && (own.has(address) || balance !== '0')
    const account = { networkId: this.networkId, owner: xpub || accountAddress }
    const nothing = parseAccountTokenArray({ ...account, tokens: [] })
    return answer({
      tokens: parseAccountTokenArray({ ...account, tokens: tokens.filter(isListed) }),
      riskTokens: nothing,
      smallBalanceTokens: nothing,
    })
  }

  async queryAccountToken({
    accountAddress,
    contractList = [],
    keywords,
  }: ServerRequest<'fetchTokenDetails'>): Promise<ServerAnswer<TokenDetail[]>> {
    if (accountAddress && contractList.length > 0) {
      return answer(await this.listAccountTokenWithBalance({ accountAddress, contractList }))
    }
    return answer(await this.addPrices(this.findTokens({ contractList, keywords })))
  }

  async estimateFee(query: FeeQuery<EncodedTx>): Promise<ServerAnswer<ServerFeeEstimate>> {
    const estimate = await this.estimateFeeFromRpc(query)
    return answer({ ...estimate, nativeTokenPrice: { price: 0, price24h: 0 } })
  }

  async getAccountHistoryDetail({
    txid,
    accountAddress,
    withBalanceChanges,
  }: FetchAccountHistoryDetailParams): Promise<ServerAnswer<ServerReply<'fetchHistoryDetail'>>> {
    const nativeToken = await this.getNativeToken()
    const found = await this.getHistoryDetailFromThirdParty({
      txid,
      accountAddress: accountAddress && this.normalizeAddress(accountAddress),
      nativeToken,
      withBalanceChanges,
    })
    if (!found) return answer({ data: { tx: txid, status: EOnChainHistoryTxStatus.Pending } })
    const { isPayment, ...tx } = found
    const contracts = new Set([...tx.sends, ...tx.receives].map(({ token }) => token))
    contracts.delete(nativeToken.address)
    const infos = await this.describeMoved({ accountAddress, contractList: [...contracts] })
    const tokens = Object.fromEntries(
      [nativeToken, ...infos].flatMap((info) => (info ? [[info.address, { info, ...withoutPrice }]] : [])),
    )
    // Any contract can log a move.
    const isOfToken = ({ token }: { token: string }) => token in tokens
    const moves = { sends: tx.sends.filter(isOfToken), receives: tx.receives.filter(isOfToken) }
    const label = getHistoryTxLabel({ ...moves, isPayment })
    return answer({ data: { ...tx, ...moves, type: label, label }, tokens, nfts: {} })
  }

  /** Any contract may answer without end. What else its call has moved is told all the same, and the call has settled. */
  private async describeMoved({
    accountAddress = '',
    contractList,
  }: Contracts & { accountAddress?: string }): Promise<(TokenRecord | undefined)[]> {
    try {
      return await this.getChainTokens({ contractList })
    } catch (error) {
      if (readErrorFields(error).key === ETranslations.global_request_limit) throw error
      const { networkId, nativeTokenAddress } = this
      const known = contractList.filter((address) => findKnownToken({ networkId, address }))
      const [stored, found] = await Promise.all([
        this.getChainTokensFromDB({ contractList }),
        // Fails where it is the node that is out of order: then it is asked again.
        this.listAccountTokenFromRpc({ accountAddress, contractList: [nativeTokenAddress, ...known] }),
      ])
      return [...stored, ...found.map(({ info }) => info)]
    }
  }

  private async getAccountNetWorth({ accountAddress }: { accountAddress: string }) {
    const contractList = [this.nativeTokenAddress]
    const [native] = await this.listAccountTokenWithBalance({ accountAddress, contractList })
    return { netWorth: native?.fiatValue, balance: native?.balance, balanceParsed: native?.balanceParsed }
  }

  private async listAccountTokenWithBalance({
    accountAddress,
    contractList,
  }: AccountContracts): Promise<TokenDetail[]> {
    const balances = this.listAccountTokenFromRpc({
      accountAddress: this.normalizeAddress(accountAddress),
      contractList: this.normalizeAddresses(contractList),
    })
    return this.addPrices(balances)
  }

  private async findTokens({
    contractList,
    keywords,
  }: {
    contractList: string[]
    keywords?: string
  }): Promise<TokenBalance[]> {
    const tokens =
      keywords === undefined
        ? await this.getChainTokens({ contractList: this.normalizeAddresses(contractList) })
        : await this.searchChainTokens({ keywords })
    return tokens.flatMap((info) => (info ? { info } : []))
  }

  /** Nobody tells what tokens of such networks are worth, but for the coin of one. */
  private async addPrices(found: Promise<TokenBalance[]>): Promise<TokenDetail[]> {
    const [tokens, nativePrice = withoutPrice] = await Promise.all([
      found,
      this.networkId === presetNetworksMap.mc.id ? fetchMCTokenPrice() : undefined,
    ])
    return tokens.map((token) => {
      const price = token.info.isNative ? nativePrice : withoutPrice
      const fiatValue = toDecimalOr(0, token.balanceParsed).times(price.price).toFixed()
      return { ...token, ...price, fiatValue }
    })
  }

  /** Each once. Stored lists of tokens may have holes. */
  private normalizeAddresses(addresses: string[]): string[] {
    const texts = addresses.filter((address) => typeof address === 'string')
    return [...new Set(texts.map((address) => this.normalizeAddress(address)))]
  }
}
