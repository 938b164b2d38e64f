/*
 * Gives the settings of the Conflux chain as one plain object: which accounts it takes, how fees
 * and payments are handled, and where keys are derived. It holds no logic beyond turning ten hours
 * into milliseconds and filling in one derivation path.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_CFX } from '@shared/networks/chainImpls'
import { COINTYPE_CFX } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Ten hours come out as 10 × 60 × 60 × 1000 = 36,000,000 ms. The path template and both coin type
 * fields take `COINTYPE_CFX`, so they can't drift apart.
 */
export const settings: VaultSettings = {
  impl: IMPL_CFX,
  shortestPaymentLifeMs: getTimeDurationMs({ hour: 10 }),
  paymentEndsAreTold: true,
  coinTypeDefault: COINTYPE_CFX,
  accountType: EDBAccountType.VARIANT,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  transferZeroNativeTokenEnabled: true,
  editApproveAmountEnabled: true,
  nonceRequired: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 6,
  highFee: '10',

  accountDeriveInfo: {
    default: {
      namePrefix: 'CFX',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_CFX}'/0'/0/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_CFX,
    },
  },
  networkInfo: { default: { curve: 'secp256k1', addressPrefix: '' } },
}
