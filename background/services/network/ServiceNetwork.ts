/*
 * Answers which networks fit an address, a key, a wallet or a feature, and prepares the lists that
 * network selectors show. Nearly every answer starts from the pairs of network and vault settings
 * that the base class supplies. getNetworksWhere filters these by a setting, and splitNetworks
 * divides them by what a wallet can use. The detect methods narrow the candidates by a setting
 * first, then let detectNetworks try the input on each one left. The class adds no fields of its
 * own: pins and derive choices are read from simpleDb when a call needs them.
 */
import { decodeSensitiveTextAsync } from '@secret/index'
import type { CoreChainScopeBase } from '@chains/base/core/CoreChainScopeBase'
import { getCoreChainApiScopeByImpl } from '@chains/registry'
import { vaultFactory } from '@chains/vaultFactory'
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { KelvraLocalError } from '@shared/errors'
import { networkHelpers } from '@shared/networks/networkHelpers'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { backgroundMethod } from '../../api/backgroundMethod'
import { detectNetworks } from './detection/detectNetworks'
import type { DetectedNetworkGroup } from './detection/detectNetworks'
import { putMainNetworksFirst } from './detection/putMainNetworksFirst'
import { defaultPinnedNetworkIds } from './selector/defaultPinnedNetworkIds'
import { getWalletDevice } from './selector/getWalletDevice'
import { sortChainSelectorNetworksByValue } from './selector/sortChainSelectorNetworksByValue'
import type { ChainSelectorNetworks } from './selector/sortChainSelectorNetworksByValue'
import { splitNetworksByWallet } from './selector/splitNetworksByWallet'
import { ServiceNetworkDeriveTypesBase } from './ServiceNetworkDeriveTypesBase'
import type { OfNetwork } from './ServiceNetworkListBase'

/**
 * Blank input gives an empty list, not an error.
 */
type Detection = { detectedNetworks: DetectedNetworkGroup[] }
type NetworkItem = { network: ServerNetwork }

/**
 * Kinds of keys, not keys themselves. The detect methods rename their parameters to "typed", which
 * keeps them apart from these constants.
 */
const { privateKey, xprvt, publicKey, xpub } = ECoreApiExportedSecretKeyType

/** Which networks there are, what each can do, and how accounts are derived on it. */
export class ServiceNetwork extends ServiceNetworkDeriveTypesBase {
  /**
   * Only the impl of the network counts, so networks of one impl share the same scope.
   */
  getCoreApiByNetwork({ networkId }: OfNetwork): CoreChainScopeBase {
    return getCoreChainApiScopeByImpl({ impl: networkHelpers.getNetworkImpl({ networkId }) })
  }

  @backgroundMethod()
  async detectNetworksByAddress({ address: typed }: { address: string }): Promise<Detection> {
    const address = typed.trim()
    if (!address) return { detectedNetworks: [] }
    const networks = await this.getNetworksWhere((settings) => settings.watchingAccountEnabled)
    // May throw for a network: detectNetworks then leaves that network out and goes on with the
    // others.
    const checkIsValid = async ({ networkId }: OfNetwork) => {
      // The address belongs to no account yet, so the vault is made from the network alone.
      const vault = await vaultFactory.getChainOnlyVault({ networkId })
      return (await vault.validateAddress(address)).isValid
    }
    return { detectedNetworks: await detectNetworks({ networks, checkIsValid }) }
  }

  @backgroundMethod()
  async detectNetworksByPublicKey({ publicKey: typed }: { publicKey: string }): Promise<Detection> {
    const input = typed.trim()
    if (!input) return { detectedNetworks: [] }
    // The setting that allows the export of public keys also decides where one can be recognised.
    const networks = await this.getNetworksWhere((settings) => settings.publicKeyExportEnabled)
    const checkIsValid = async ({ networkId }: OfNetwork) =>
      (await this.validateInput({ networkId, input, validateXpub: true })).isValid
    return { detectedNetworks: await detectNetworks({ networks, checkIsValid }) }
  }

  @backgroundMethod()
  async detectNetworksByPrivateKey({ privateKey: typed }: { privateKey: string }): Promise<Detection> {
    const input = typed.trim()
    // The && keeps an empty string away from the decoder. The decoded key only shows whether there
    // is anything in it: validateInput below gets the input still encoded. If decoding fails, the
    // whole call rejects before any network is tried.
    const key = input && (await decodeSensitiveTextAsync({ encodedText: input }))
    if (!key) return { detectedNetworks: [] }
    const networks = await this.getNetworksWhere((settings) => settings.importedAccountEnabled)
    const checkIsValid = async ({ networkId }: OfNetwork) =>
      (await this.validateInput({ networkId, input, validatePrivateKey: true, validateXprvt: true })).isValid
    const groups = await detectNetworks({ networks, checkIsValid })
    // One key can fit several networks, as bsc and eth do, so the main ones are moved to the front
    // of each group. The other two detect methods keep the order as found.
    return { detectedNetworks: groups.map(putMainNetworksFirst) }
  }

  @backgroundMethod()
  async getPublicKeyExportOrWatchingAccountEnabledNetworks(): Promise<
    (NetworkItem & Pick<VaultSettings, 'publicKeyExportEnabled' | 'watchingAccountEnabled'>)[]
  > {
    // Both flags stay on each item, because one of them is enough to be listed and the caller may
    // need to know which it was.
    const pairs = await this._getNetworkVaultSettings()
    return pairs
      .map(({ network, vaultSetting: { publicKeyExportEnabled, watchingAccountEnabled } }) => ({
        network,
        publicKeyExportEnabled,
        watchingAccountEnabled,
      }))
      .filter((item) => item.publicKeyExportEnabled || item.watchingAccountEnabled)
  }

  @backgroundMethod()
  async getSupportExportAccountKeyNetworks({
    exportType,
  }: {
    exportType: 'privateKey' | 'publicKey'
  }): Promise<NetworkItem[]> {
    switch (exportType) {
      case 'privateKey':
        return this.getSupportExportPrivateKeyNetworks()
      case 'publicKey':
        return this.getSupportExportPublicKeyNetworks()
      // The type rules this out, but types aren't checked at run time, so an unknown value fails
      // loudly instead of returning undefined.
      default:
        throw new KelvraLocalError('Not implemented')
    }
  }

  @backgroundMethod()
  getSupportExportPrivateKeyNetworks(): Promise<NetworkItem[]> {
    // Either kind is enough: a network that exports only xprvt is listed too.
    return this.getNetworksWithKeys([privateKey, xprvt])
  }

  @backgroundMethod()
  getSupportExportPublicKeyNetworks(): Promise<NetworkItem[]> {
    return this.getNetworksWithKeys([publicKey, xpub])
  }

  @backgroundMethod()
  async getCustomTokenEnabledNetworks({
    currentNetworkId,
  }: {
    currentNetworkId: string
  }): Promise<ServerNetwork[]> {
    // A network that leaves isSingleToken unset counts as having tokens.
    const withTokens = await this.getNetworksWhere((settings) => !settings.isSingleToken)
    const networks = withTokens.filter(({ isAllNetworks }) => !isAllNetworks)
    // With one real network chosen, the order stays as it came. Otherwise testnets, counted as 1,
    // go behind the rest, counted as 0. The sort is stable, so each half keeps its own order.
    if (!networkHelpers.isAllNetwork({ networkId: currentNetworkId })) return networks
    // The form begins with the first that the view shows.
    return networks.toSorted((a, b) => Number(a.isTestnet) - Number(b.isTestnet))
  }

  @backgroundMethod()
  async getNetworkIdsCompatibleWithWalletId(query: { walletId?: string; networkIds?: string[] }): Promise<{
    networkIdsCompatible: string[]
    networkIdsIncompatible: string[]
  }> {
    // Without networkIds all real networks are divided. Ids that aren't among the candidates
    // appear in neither list.
    const { compatible, incompatible } = await this.splitNetworks(query)
    return {
      networkIdsCompatible: compatible.map(({ id }) => id),
      networkIdsIncompatible: incompatible.map(({ id }) => id),
    }
  }

  /** In the order in which they are pinned. */
  @backgroundMethod()
  async getNetworkSelectorPinnedNetworks({
    useDefaultPinnedNetworks,
  }: { useDefaultPinnedNetworks?: boolean } = {}): Promise<ServerNetwork[]> {
    const { networkSelector } = this.backgroundApi.simpleDb
    const saved = useDefaultPinnedNetworks ? undefined : await networkSelector.getPinnedNetworkIds()
    // Only a missing list falls back to the defaults. A saved list that is empty stays empty.
    const networkIds = saved ?? defaultPinnedNetworkIds
    const { networks } = await this.getNetworksByIds({ networkIds })
    // getNetworksByIds answers in its own order, so the order of the pins is restored by position.
    // For pins bsc, eth it may return eth, bsc, and positions 1 and 0 turn them round again.
    return networks
      .filter(({ isAllNetworks }) => !isAllNetworks)
      .toSorted((a, b) => networkIds.indexOf(a.id) - networkIds.indexOf(b.id))
  }

  @backgroundMethod()
  async getChainSelectorNetworksCompatibleWithAccountId({
    accountId,
    walletId = accountHelpers.getWalletIdFromAccountId({ accountId }),
  }: {
    /**
     * A walletId that is given wins. The account id is only read when there is none, and it must
     * stand first here, since the default of walletId uses it.
     */
    accountId?: string
    walletId?: string
  }): Promise<ChainSelectorNetworks> {
    const { compatible, incompatible } = await this.splitNetworks({ walletId })
    const pinned = await this.getNetworkSelectorPinnedNetworks()
    // Pins are saved without regard to the wallet, so those it can't use are taken out here. A
    // pinned network that remains also stays in the mainnet or testnet list.
    const compatibleIds = new Set(compatible.map(({ id }) => id))
    return {
      mainnetItems: compatible.filter(({ isTestnet }) => !isTestnet),
      testnetItems: compatible.filter(({ isTestnet }) => isTestnet),
      unavailableItems: incompatible,
      frequentlyUsedItems: pinned.filter(({ id }) => compatibleIds.has(id)),
    }
  }

  @backgroundMethod()
  async sortChainSelectorNetworksByValue(query: {
    walletId: string
    chainSelectorNetworks: ChainSelectorNetworks
    /** By account id and network id, joined by "_". */
    accountNetworkValues: Record<string, string>
    /** Of those that aren't all that is there. */
    partKeys?: string[]
  }): ReturnType<typeof sortChainSelectorNetworksByValue> {
    // Read once and handed to each lookup of a derive type below, so all networks are judged by
    // the same stored state.
    const rawData = await this.backgroundApi.simpleDb.accountSelector.getRawData()
    // Without "this" the name means the imported function, not this method, so nothing calls
    // itself.
    return sortChainSelectorNetworksByValue({
      ...query,
      getFacts: async (networkId) => ({
        globalDeriveType: await this.getGlobalDeriveTypeOfNetwork({ networkId, rawData }),
        mergeDeriveAssetsEnabled: (await this.getVaultSettings({ networkId })).mergeDeriveAssetsEnabled,
        items: await this.getDeriveInfoItemsOfNetwork({ networkId }),
      }),
    })
  }

  private async getNetworksWhere(
    fits: (settings: VaultSettings) => boolean | undefined,
  ): Promise<ServerNetwork[]> {
    const pairs = await this._getNetworkVaultSettings()
    // A setting that is undefined counts as not fitting, unless the condition negates it.
    return pairs.filter(({ vaultSetting }) => fits(vaultSetting)).map(({ network }) => network)
  }

  private async getNetworksWithKeys(keyTypes: ECoreApiExportedSecretKeyType[]): Promise<NetworkItem[]> {
    // A network that names no exportable keys is treated as having none. One shared kind is
    // enough: [xpub] matches a search for publicKey or xpub.
    const networks = await this.getNetworksWhere(({ supportExportedSecretKeys: supported = [] }) =>
      supported.some((keyType) => keyTypes.includes(keyType)),
    )
    return networks.map((network) => ({ network }))
  }

  /** All real networks, or those of them that are listed, by whether the wallet can use them. */
  private async splitNetworks({ walletId, networkIds }: { walletId?: string; networkIds?: string[] }) {
    const pairs = await this._getNetworkVaultSettings()
    // An absent networkIds lets all through, while an empty one lets none through: includes then
    // gives false, and ?? keeps false where || would turn it into true.
    const candidates = pairs.filter(
      ({ network: { id, isAllNetworks } }) => !isAllNetworks && (networkIds?.includes(id) ?? true),
    )
    // Whether a network is usable can depend on the hardware behind the wallet, so the device is
    // looked up before the split.
    const device = await getWalletDevice({ localDb: this.backgroundApi.localDb, walletId })
    return splitNetworksByWallet({ candidates, walletId, device })
  }
}
