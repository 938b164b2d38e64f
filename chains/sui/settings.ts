/*
 * Describes to the rest of the app what Sui accounts and payments can do: which kinds of account
 * exist, how their keys are derived, how fees are handled and which tokens can earn. It is plain
 * data, with no logic of its own.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { SUI_TYPE_ARG } from '@shared/constants/nativeCoins'
import { SuiUSDC, SuiWBTC } from '@shared/constants/tokenAddresses'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EEarnProviderEnum } from '@shared/enums/earnProvider'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_SUI } from '@shared/networks/chainImpls'
import { COINTYPE_SUI } from '@shared/networks/coinTypes'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * The account's index goes into the third level of the path and the last two stay 0: index 0 gives
 * `m/44'/784'/0'/0'/0'`, index 1 gives `m/44'/784'/1'/0'/0'`. Every level is hardened, as ed25519
 * derivation by SLIP-10 requires. Another template would lead to other keys, and so to other
 * addresses for the same phrase. `curve` has to agree with `curveName` in `CoreChainSoftware`.
 */
export const settings: VaultSettings = {
  impl: IMPL_SUI,
  paymentsRunOut: true,
  shortestPaymentLifeMs: getTimeDurationMs({ hour: 20 }),
  paymentEndsAreTold: true,
  coinTypeDefault: COINTYPE_SUI,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  transferZeroNativeTokenEnabled: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 120,
  highFee: '5',
  stakingConfig: {
    [getNetworkIdsMap().sui]: {
      providers: {
        [EEarnProviderEnum.Momentum]: {
          supportedSymbols: ['USDC', 'WBTC'],
          configs: {
            USDC: { enabled: true, tokenAddress: SuiUSDC },
            WBTC: { enabled: true, tokenAddress: SuiWBTC },
          },
        },
      },
    },
  },

  accountDeriveInfo: {
    default: {
      namePrefix: 'SUI',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_SUI}'/${INDEX_PLACEHOLDER}'/0'/0'`,
      coinType: COINTYPE_SUI,
    },
  },
  networkInfo: { default: { curve: 'ed25519', addressPrefix: '', nativeTokenAddress: SUI_TYPE_ARG } },
}
