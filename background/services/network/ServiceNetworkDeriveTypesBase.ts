/*
 * Answers which ways of deriving accounts a network has, and matches templates, paths and
 * addresses to one of them. The map in the network's vault settings is the source: it becomes a
 * list of items, and the lookups by template, path and address encoding search that list. An
 * address goes through the network's vault first, which tells its encoding. The user's own choice
 * lives apart, in the simple database, and is checked against the map before it is saved.
 * Importing joins these lookups with the vault's validation of what was typed.
 */
import { encodeSensitiveTextAsync } from '@secret/index'
import type { GeneralInput, GeneralInputValidation } from '@chains/base/types'
import { vaultFactory } from '@chains/vaultFactory'
import type { EAddressEncodings } from '@shared/enums/addressEncodings'
import { EGlobalDeriveTypesScopes } from '@shared/enums/globalDeriveTypesScopes'
import { accountSelectorUtils } from '@shared/helpers/accountSelectorUtils'
import type { AccountDeriveInfo } from '@shared/types/accountDeriveInfo'
import type { DBAccount } from '@shared/types/dbAccount'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { backgroundMethod } from '../../api/backgroundMethod'
import type { SimpleDb } from '../../dbs/simple/createSimpleDb'
import { buildDeriveInfoItems } from './deriveTypes/buildDeriveInfoItems'
import type { DeriveInfoItem } from './deriveTypes/buildDeriveInfoItems'
import { findDeriveTemplateByPath } from './deriveTypes/findDeriveTemplateByPath'
import { findDeriveTypeByTemplate } from './deriveTypes/findDeriveTypeByTemplate'
import type { DeriveTypeAnswer } from './deriveTypes/findDeriveTypeByTemplate'
import { ServiceNetworkListBase } from './ServiceNetworkListBase'
import type { OfNetwork } from './ServiceNetworkListBase'

type InputToImport = OfNetwork & GeneralInput
type OfAddress = OfNetwork & { address: string }
type OfEncoding = OfNetwork & { encoding: EAddressEncodings }

/** The ways in which accounts are derived on a network, and which one the user chose. */
export class ServiceNetworkDeriveTypesBase extends ServiceNetworkListBase {
  @backgroundMethod()
  async getDeriveInfoMapOfNetwork({ networkId }: OfNetwork): Promise<VaultSettings['accountDeriveInfo']> {
    return (await this.getVaultSettings({ networkId })).accountDeriveInfo
  }

  @backgroundMethod()
  async getDeriveInfoOfNetwork({
    networkId,
    deriveType,
  }: OfNetwork & { deriveType: string }): Promise<AccountDeriveInfo | undefined> {
    return (await this.getDeriveInfoMapOfNetwork({ networkId }))[deriveType]
  }

  @backgroundMethod()
  async getDeriveInfoItemsOfNetwork({
    networkId,
    enabledItems,
  }: {
    networkId?: string
    enabledItems?: AccountDeriveInfo[]
  }): Promise<DeriveInfoItem[]> {
    // A caller that has no network yet gets an empty list, and no vault settings are read.
    if (!networkId) return []
    const deriveInfoMap = await this.getDeriveInfoMapOfNetwork({ networkId })
    return buildDeriveInfoItems({ deriveInfoMap, enabledItems })
  }

  @backgroundMethod()
  async getDeriveTypeByTemplate({
    accountId,
    networkId,
    template,
  }: OfNetwork & { accountId: string; template: string | undefined }): Promise<DeriveTypeAnswer> {
    const items = await this.getDeriveInfoItemsOfNetwork({ networkId })
    // A missing or unknown template gives 'default' without a deriveInfo. Callers must look at
    // deriveInfo to tell that from a real match.
    return findDeriveTypeByTemplate({ items, accountId, template })
  }

  @backgroundMethod()
  async getDeriveTypeByDBAccount({
    networkId,
    account: { id: accountId, template, address },
  }: OfNetwork & { account: Pick<DBAccount, 'id' | 'template' | 'address'> }): Promise<DeriveTypeAnswer> {
    const answer = await this.getDeriveTypeByTemplate({ accountId, networkId, template })
    // The address is asked only when the template led to nothing, since the template is the closer
    // evidence and needs no vault. A failure of the address check isn't caught here and reaches
    // the caller.
    if (answer.deriveInfo || !address) return answer
    const found = await this.getDeriveInfoByAddress({ networkId, address })
    return found ? { deriveType: found.value, deriveInfo: found.item } : answer
  }

  @backgroundMethod()
  async getDeriveTemplateByPath({
    networkId,
    path,
  }: OfNetwork & { path: string }): Promise<string | undefined> {
    return findDeriveTemplateByPath({ items: await this.getDeriveInfoItemsOfNetwork({ networkId }), path })
  }

  /** Nothing where addresses don't tell. Fails for what isn't an address of the chain. */
  @backgroundMethod()
  async getDeriveTypeByAddress(query: OfAddress): Promise<string | undefined> {
    return (await this.getDeriveInfoByAddress(query))?.value
  }

  @backgroundMethod()
  async getDeriveTypeByAddressEncoding(query: OfEncoding): Promise<string | undefined> {
    return (await this.findDeriveInfoItem(query))?.value
  }

  /** Nothing while the user hasn't chosen one. */
  @backgroundMethod()
  async getGlobalDeriveTypeOfNetwork({
    networkId,
    rawData,
  }: OfNetwork & {
    /** What the caller has read already. */
    rawData?: Awaited<ReturnType<SimpleDb['accountSelector']['getRawData']>>
  }): Promise<string | undefined> {
    // Whoever asks for many networks can read the data once and pass it in, which spares a
    // database read for each.
    const data = rawData ?? (await this.backgroundApi.simpleDb.accountSelector.getRawData())
    const key = accountSelectorUtils.buildGlobalDeriveTypesMapKey({ networkId })
    // Each level may be absent before the first choice is saved, and then the answer is undefined.
    return data?.globalDeriveTypesMap?.[EGlobalDeriveTypesScopes.global]?.[key]
  }

  /** Ignores a derive type that the network doesn't have. */
  @backgroundMethod()
  async saveGlobalDeriveTypeForNetwork(
    choice: OfNetwork & { deriveType: string; eventEmitDisabled?: boolean },
  ): Promise<void> {
    // The caller isn't told: the promise resolves in the same way whether or not something was
    // saved.
    if (!(await this.getDeriveInfoOfNetwork(choice))) return
    await this.backgroundApi.simpleDb.accountSelector.saveGlobalDeriveType(choice)
  }

  /** Those that an account from elsewhere may have, the likeliest first. */
  @backgroundMethod()
  async getAccountImportingDeriveTypes({
    accountId,
    template,
    ...input
  }: InputToImport & { accountId: string; template: string | undefined }): Promise<string[]> {
    const { networkId } = input
    // Without a template this is 'default', so the result has at least one entry even when the
    // validation finds nothing.
    const { deriveType } = await this.getDeriveTypeByTemplate({ accountId, networkId, template })
    const encoded = await encodeSensitiveTextAsync({ text: input.input })
    // The encoded text comes after the spread, so it takes the place of the raw one, which must
    // not reach the vault.
    const { deriveInfoItems } = await this.validateInput({ ...input, input: encoded })
    // The check for absence matters: passing undefined as enabledItems would switch the filter off
    // and return every derive type of the network.
    const fitting = deriveInfoItems
      ? await this.getDeriveInfoItemsOfNetwork({ networkId, enabledItems: deriveInfoItems })
      : []
    // A Set keeps the order of insertion, so the type of the template stays in front and isn't
    // repeated: 'b' followed by 'a', 'b', 'c' gives 'b', 'a', 'c'.
    return [...new Set([deriveType, ...fitting.map(({ value }) => value)])]
  }

  /**
   * Hands the input on as it comes, so encoding the text is the caller's task. The network id only
   * picks the vault and isn't passed along.
   */
  protected async validateInput({ networkId, ...input }: InputToImport): Promise<GeneralInputValidation> {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    return vault.validateGeneralInput(input)
  }

  private async getDeriveInfoByAddress({
    networkId,
    address,
  }: OfAddress): Promise<DeriveInfoItem | undefined> {
    const vault = await vaultFactory.getChainOnlyVault({ networkId })
    const { encoding } = await vault.validateAddress(address)
    // Without an encoding the search must not run: undefined would equal the missing
    // addressEncoding of an ordinary item, and the first such item would pass for a match.
    return encoding && this.findDeriveInfoItem({ networkId, encoding })
  }

  private async findDeriveInfoItem({ networkId, encoding }: OfEncoding): Promise<DeriveInfoItem | undefined> {
    const items = await this.getDeriveInfoItemsOfNetwork({ networkId })
    // If several items share an encoding, the first in the order of the map wins.
    return items.find(({ item }) => item.addressEncoding === encoding)
  }
}
