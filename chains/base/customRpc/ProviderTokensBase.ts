import { MC_LOGO_URL } from '@shared/constants/buildSettings'
import { KelvraLocalError } from '@shared/errors'
import { presetNetworksMap } from '@shared/networks/presetNetworks'
import type { TokenRecord } from '@shared/types/serverToken'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { VaultBackground } from '../types'

export type ProviderBackground = Pick<VaultBackground, 'simpleDb'> & {
  serviceCustomRpc: Pick<VaultBackground['serviceCustomRpc'], 'ensurePresetCustomNetworkNativeToken'>
  serviceNetwork: Pick<VaultBackground['serviceNetwork'], 'getNetwork'>
}

export type Contracts = { contractList: string[] }

const { mc } = presetNetworksMap

/** What a network's tokens are called, by the local store or else by their contracts. */
export abstract class ProviderTokensBase {
  readonly nativeTokenAddress: string = ''
  protected readonly backgroundApi: ProviderBackground
  protected readonly networkId: string

  constructor({ backgroundApi, networkId }: { backgroundApi: ProviderBackground; networkId: string }) {
    this.backgroundApi = backgroundApi
    this.networkId = networkId
  }

  /** The form in which addresses are compared. */
  abstract normalizeAddress(address: string): string
  /** The normal form of a contract's address that somebody typed; nothing when it is none. */
  abstract validateTokenAddress(text: string): string | undefined
  /** One for each contract, and nothing in the place of what isn't a token. */
  abstract getChainTokensFromRpc(params: Contracts): Promise<(TokenRecord | undefined)[]>

  /** One for each address, which has to be in normal form, and nothing in the place of what isn't a token. */
  async getChainTokens({ contractList }: Contracts): Promise<(TokenRecord | undefined)[]> {
    const stored = await this.getChainTokensFromDB({ contractList })
    const known = new Map(stored.map((token) => [token.address, token]))
    const missing = contractList.filter((address) => !known.has(address))
    const contracts = missing.filter((address) => address !== this.nativeTokenAddress)
    const found = await Promise.all([
      contracts.length < missing.length ? this.getNativeToken() : undefined,
      contracts.length > 0 ? this.getChainTokensFromRpc({ contractList: contracts }) : [],
    ])
    for (const token of found.flat()) if (token) known.set(token.address, token)
    return contractList.map((address) => known.get(address))
  }

  /** A node finds a token by its whole address only, the local store by a part of its name, too. */
  async searchChainTokens({ keywords }: { keywords: string }): Promise<TokenRecord[]> {
    const key = keywords.trim().toLowerCase()
    if (!key) return []
    const { networkId, backgroundApi } = this
    const tokens = await backgroundApi.simpleDb.localTokens.getNetworkTokens({ networkId })
    const stored = Object.values(tokens).filter(
      ({ address, name, symbol }) =>
        address.toLowerCase() === key || [name, symbol].some((text) => text.toLowerCase().includes(key)),
    )
    const contract = this.validateTokenAddress(keywords.trim())
    const isKnown = stored.some(({ address }) => address.toLowerCase() === key)
    const found = contract && !isKnown ? await this.getChainTokensFromRpc({ contractList: [contract] }) : []
    return [...stored.map(this.toTokenRecord), ...found.filter((token) => token !== undefined)]
  }

  /** Networks that the user didn't add may be missing in the local store; their record names the coin, too. */
  async getNativeToken(): Promise<TokenRecord> {
    const { networkId, nativeTokenAddress: address } = this
    const { serviceCustomRpc, serviceNetwork } = this.backgroundApi
    const findStored = async () => (await this.getChainTokensFromDB({ contractList: [address] }))[0]

    let token = await findStored()
    if (!token && networkId === mc.id) {
      const { symbol, decimals } = mc
      const native = { networkId, symbol, decimals, logoURI: MC_LOGO_URL }
      await serviceCustomRpc.ensurePresetCustomNetworkNativeToken(native)
      token = await findStored()
    }
    if (!token) {
      const { symbol, decimals } = await serviceNetwork.getNetwork({ networkId })
      token = this.toTokenRecord({ address, name: symbol, symbol, decimals, isNative: true })
    }
    if (!token.decimals) throw new KelvraLocalError('getNativeToken decimals failed')
    return token
  }

  protected async getChainTokensFromDB({ contractList }: Contracts): Promise<TokenRecord[]> {
    const { networkId, backgroundApi } = this
    const query = { networkId, tokenIdOnNetworkList: contractList }
    return (await backgroundApi.simpleDb.localTokens.getTokens(query)).map(this.toTokenRecord)
  }

  private readonly toTokenRecord = (token: TokenInfo): TokenRecord => ({
    logoURI: '',
    riskLevel: token.isNative ? 1 : 0,
    ...token,
    address: this.normalizeAddress(token.address),
    networkId: this.networkId,
  })
}
