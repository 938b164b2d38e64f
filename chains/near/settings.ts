/*
 * Holds what the app's shared code needs to know of NEAR: which kinds of accounts there are, how
 * their keys are derived, and which features are on. It is plain data with no logic of its own.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_NEAR } from '@shared/networks/chainImpls'
import { COINTYPE_NEAR } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Each level of the path is hardened, because ed25519 keys have no other derivation under
 * SLIP-0010. A change to the template or the curve would lead the same phrase to other accounts.
 */
export const settings: VaultSettings = {
  impl: IMPL_NEAR,
  shortestPaymentLifeMs: getTimeDurationMs({ hour: 10 }),
  paymentEndsAreTold: true,
  coinTypeDefault: COINTYPE_NEAR,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  onChainHistoryDisabled: true,
  hasFrozenBalance: true,
  transferZeroNativeTokenEnabled: true,
  estimatedFeePollingInterval: 6,
  highFee: '1',

  accountDeriveInfo: {
    default: {
      namePrefix: 'NEAR',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_NEAR}'/${INDEX_PLACEHOLDER}'`,
      coinType: COINTYPE_NEAR,
    },
  },
  networkInfo: { default: { curve: 'ed25519', addressPrefix: '' } },
}
