/*
 * Describes the chain's accounts and payments to the wallet, as plain data with no logic.
 * minTransferAmount is in coins and goes with LEAST_AMOUNT in composeTx, which is in units: at two
 * decimals 5.46 is 546, so the two must change together. The last two levels of the path stay 0,
 * so accounts differ by the level of the placeholder only.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_NEXA } from '@shared/networks/chainImpls'
import { COINTYPE_NEXA } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

export const settings: VaultSettings = {
  impl: IMPL_NEXA,
  coinTypeDefault: COINTYPE_NEXA,
  accountType: EDBAccountType.UTXO,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.xprvt],

  isUtxo: true,
  isSingleToken: true,
  minTransferAmount: '5.46',
  editFeeEnabled: true,
  defaultFeePresetIndex: 1,
  estimatedFeePollingInterval: 180,
  highFee: '10000',

  accountDeriveInfo: {
    default: {
      namePrefix: 'NEXA',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_NEXA}'/${INDEX_PLACEHOLDER}'/0/0`,
      coinType: COINTYPE_NEXA,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
