/*
 * Tells the wallet in one constant object what NEO accounts, fees and payments are like.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { NEO_GAS_TOKEN_ADDRESS } from '@shared/constants/nativeCoins'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EDeviceType } from '@shared/enums/deviceType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_NEO } from '@shared/networks/chainImpls'
import { COINTYPE_NEO } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * At three seconds a block, the shortest life of five minutes is 100 blocks, and slower blocks
 * only make it longer. That payments run out agrees with the last block each transaction carries.
 * The path and the coinType field take their number from the same constant and have to stay equal.
 * With software accounts disabled, the listed devices are what can hold keys.
 */
export const settings: VaultSettings = {
  impl: IMPL_NEO,
  paymentsRunOut: true,
  // Blocks come every three seconds at the fastest.
  shortestPaymentLifeMs: getTimeDurationMs({ minute: 5 }),
  paymentEndsAreTold: true,
  coinTypeDefault: COINTYPE_NEO,
  accountType: EDBAccountType.SIMPLE,
  softwareAccountDisabled: true,
  supportedDeviceTypes: [EDeviceType.Tarnel1s, EDeviceType.Ulvo, EDeviceType.TarnelAumer],

  customRpcEnabled: true,
  editFeeEnabled: true,
  defaultFeePresetIndex: 1,
  estimatedFeePollingInterval: 30,
  highFee: '10',

  accountDeriveInfo: {
    default: {
      namePrefix: 'NEO',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_NEO}'/0'/0/${INDEX_PLACEHOLDER}`,
      coinType: COINTYPE_NEO,
    },
  },
  networkInfo: {
    default: { curve: 'secp256k1', addressPrefix: '', nativeTokenAddress: NEO_GAS_TOKEN_ADDRESS },
  },
}
