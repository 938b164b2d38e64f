/*
 * Tells the rest of the wallet what Benfen accounts can do, how long payments live and how keys
 * are derived. It is plain data, apart from the payment life, which is worked out once on loading.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { BFC_TYPE_ARG } from '@shared/constants/nativeCoins'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EDeviceType } from '@shared/enums/deviceType'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_BFC } from '@shared/networks/chainImpls'
import { COINTYPE_BFC } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The twenty hours come to 72,000,000 ms. In the template the index fills the third level, so
 * index 2 gives a path that ends in `/2'/0'/0'`. Every level is hardened, as ed25519 keys can't be
 * derived otherwise. `nativeTokenAddress` has to stay the same constant as `coinType` in
 * `bfcDialect`.
 */
export const settings: VaultSettings = {
  impl: IMPL_BFC,
  paymentsRunOut: true,
  shortestPaymentLifeMs: getTimeDurationMs({ hour: 20 }),
  paymentEndsAreTold: true,
  coinTypeDefault: COINTYPE_BFC,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportedDeviceTypes: [EDeviceType.Ulvo, EDeviceType.Tarnel1s, EDeviceType.TarnelAumer],
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  transferZeroNativeTokenEnabled: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 120,
  highFee: '5',

  accountDeriveInfo: {
    default: {
      namePrefix: 'BFC',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_BFC}'/${INDEX_PLACEHOLDER}'/0'/0'`,
      coinType: COINTYPE_BFC,
    },
  },
  networkInfo: { default: { curve: 'ed25519', addressPrefix: '', nativeTokenAddress: BFC_TYPE_ARG } },
}
