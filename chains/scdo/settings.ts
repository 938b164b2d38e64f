/*
 * Holds the fixed settings of SCDO as plain data: accounts live on the listed hardware wallets or
 * are watched, and the user may set a node, and edit the fee.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_SCDO } from '@shared/networks/chainImpls'
import { COINTYPE_SCDO } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Turning software accounts on here wouldn't be enough, since the vault's keyring map has a
 * hardware keyring alone. The registry checks impl against the folder's name and freezes the
 * record.
 */
export const settings: VaultSettings = {
  impl: IMPL_SCDO,
  coinTypeDefault: COINTYPE_SCDO,
  accountType: EDBAccountType.SIMPLE,
  watchingAccountEnabled: true,
  softwareAccountDisabled: true,
  supportedDeviceTypes: [EDeviceType.Tarnel1s, EDeviceType.Ulvo, EDeviceType.TarnelAumer],

  customRpcEnabled: true,
  nonceRequired: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 30,
  highFee: '10',

  accountDeriveInfo: {
    default: {
      namePrefix: 'SCDO',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_SCDO}'/${INDEX_PLACEHOLDER}'/0/0`,
      coinType: COINTYPE_SCDO,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
