/*
 * Describes the Tron chain to the wallet as plain data: which accounts it can have, how its
 * payments and fees are treated, and where its keys are derived.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_TRON } from '@shared/networks/chainImpls'
import { COINTYPE_TRON } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * For index 0 the template gives m/44'/195'/0'/0/0. KeyringQr relies on its last two segments: it
 * cuts them off to find the exported key and adds them again for each index, so a change here
 * needs one there. The shortest life of a payment is 60000 ms.
 */
export const settings: VaultSettings = {
  impl: IMPL_TRON,
  paymentsRunOut: true,
  shortestPaymentLifeMs: getTimeDurationMs({ minute: 1 }),
  coinTypeDefault: COINTYPE_TRON,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  qrAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  cannotSendToSelf: true,
  editApproveAmountEnabled: true,
  hasResource: true,
  resourceKey: ETranslations.global_energy_bandwidth,
  checkFeeDetailEnabled: true,
  allowZeroFee: true,
  estimatedFeePollingInterval: 6,
  highFee: '500',

  accountDeriveInfo: {
    default: {
      namePrefix: 'TRON',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_TRON}'/0'/0/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_TRON,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
