/*
 * Declares, as plain data, which kinds of account Filecoin has here, how their keys are derived
 * and how fees are treated.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_FIL } from '@shared/networks/chainImpls'
import { COINTYPE_FIL } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Accounts differ in the last part of the path only, which isn't hardened: index 2 gives one that
 * ends in /0'/0/2. Changing the template would derive other keys, and so other addresses, from the
 * same phrase.
 */
export const settings: VaultSettings = {
  impl: IMPL_FIL,
  coinTypeDefault: COINTYPE_FIL,
  accountType: EDBAccountType.VARIANT,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  isSingleToken: true,
  customRpcEnabled: true,
  transferZeroNativeTokenEnabled: true,
  hideFeeInfoInHistoryList: true,
  nonceRequired: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 30,
  highFee: '2',

  accountDeriveInfo: {
    default: {
      namePrefix: 'FIL',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_FIL}'/0'/0/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_FIL,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
