/*
 * Splits candidate networks into those a wallet can hold and those it can't. The wallet id picks a
 * set of rules, and a rule that returns true excludes the candidate; one is enough. Both result
 * lists keep the order of the candidates, and each candidate lands in exactly one of them.
 */
import { accountHelpers } from '@shared/accounts/accountHelpers'
import { IMPL_BTC } from '@shared/networks/chainImpls'
import { EFirmwareType } from '@shared/enums/firmwareType'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { NetworkWithSettings } from '../ServiceNetworkListBase'

export type WalletDevice = { deviceType: string; firmwareType: EFirmwareType }
type Rule = (candidate: NetworkWithSettings) => boolean

/**
 * An empty or absent list of supported device types means no limit by model. With Bitcoin-only
 * firmware, only networks of the BTC implementation remain.
 */
function getDeviceRules({ deviceType, firmwareType }: WalletDevice): Rule[] {
  return [
    ({ vaultSetting: { supportedDeviceTypes: supported = [] } }) =>
      supported.length > 0 && !supported.some((type) => type === deviceType),
    ({ network }) => firmwareType === EFirmwareType.BitcoinOnly && network.impl !== IMPL_BTC,
  ]
}

/** What keeps a wallet of this kind from a network. */
function getRules({ walletId, device }: { walletId: string; device?: WalletDevice }): Rule[] {
  const { isHwWallet, isHdWallet, isWatchingWallet, isExternalWallet, isImportedWallet, isQrWallet } =
    accountHelpers
  // Where the device isn't given, nothing is excluded, rather than everything.
  if (isHwWallet({ walletId })) return device ? getDeviceRules(device) : []
  // A network without this setting is open to HD wallets, whereas the kinds below need their
  // setting turned on.
  if (isHdWallet({ walletId })) return [({ vaultSetting }) => !!vaultSetting.softwareAccountDisabled]
  if (isWatchingWallet({ walletId })) return [({ vaultSetting }) => !vaultSetting.watchingAccountEnabled]
  if (isExternalWallet({ walletId })) return [({ vaultSetting }) => !vaultSetting.externalAccountEnabled]
  if (isImportedWallet({ walletId })) return [({ vaultSetting }) => !vaultSetting.importedAccountEnabled]
  if (isQrWallet({ walletId })) return [({ vaultSetting }) => !vaultSetting.qrAccountEnabled]
  // An id of none of the kinds above meets no rules and keeps every network.
  return []
}

/** Without a wallet, every network is compatible. */
export function splitNetworksByWallet({
  candidates,
  walletId,
  device,
}: {
  candidates: NetworkWithSettings[]
  walletId?: string
  /** Of a hardware wallet. */
  device?: WalletDevice
}): { compatible: ServerNetwork[]; incompatible: ServerNetwork[] } {
  const rules = walletId ? getRules({ walletId, device }) : []
  const networksWhere = (isCompatible: boolean) =>
    candidates
      .filter((candidate) => !rules.some((rule) => rule(candidate)) === isCompatible)
      .map(({ network }) => network)
  return { compatible: networksWhere(true), incompatible: networksWhere(false) }
}
