/*
 * Tells the wallet what this chain allows: accounts on the listed devices and accounts that are
 * only watched, but none in software, together with a node of the user's own and fees that can be
 * edited.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EDeviceType } from '@shared/enums/deviceType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_ALPH } from '@shared/networks/chainImpls'
import { COINTYPE_ALPH } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The account's index stands in a hardened step of the template. With coin type 1234, index 0
 * gives `m/44'/1234'/0'`, and the device may put the address's key below that.
 */
export const settings: VaultSettings = {
  impl: IMPL_ALPH,
  coinTypeDefault: COINTYPE_ALPH,
  accountType: EDBAccountType.SIMPLE,
  watchingAccountEnabled: true,
  softwareAccountDisabled: true,
  supportedDeviceTypes: [EDeviceType.Tarnel1s, EDeviceType.Ulvo, EDeviceType.TarnelAumer],

  customRpcEnabled: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 30,
  highFee: '5',

  accountDeriveInfo: {
    default: {
      namePrefix: 'ALPH',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_ALPH}'/${INDEX_PLACEHOLDER}'`,
      coinType: COINTYPE_ALPH,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
