/*
 * Describes Aptos to the rest of the wallet as plain data: which kinds of accounts and features it
 * has, how its fees and payments behave, where staking is offered and how keys are derived.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { APTOS_NATIVE_COIN } from '@shared/constants/nativeCoins'
import { EDBAccountType } from '@shared/enums/accountRecordType'
import { EEarnProviderEnum } from '@shared/enums/earnProvider'
import { ECoreApiExportedSecretKeyType } from '@shared/enums/exportedSecretKeyType'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_APTOS } from '@shared/networks/chainImpls'
import { COINTYPE_APTOS } from '@shared/networks/coinTypes'
import { getNetworkIdsMap } from '@shared/networks/getNetworkIdsMap'
import type { VaultSettings } from '@shared/types/vaultSettings'

/**
 * Payments run out here, and the shortest life given for one is 10 minutes, or 600,000 ms. Staking
 * is listed under the id of a single network, so another network of this kind has no entry. In the
 * derivation template the index fills the third level, so index 0 gives m/44'/637'/0'/0'/0'.
 * Another template would lead to other keys, and with them to other addresses.
 */
export const settings: VaultSettings = {
  impl: IMPL_APTOS,
  paymentsRunOut: true,
  shortestPaymentLifeMs: getTimeDurationMs({ minute: 10 }),
  coinTypeDefault: COINTYPE_APTOS,
  accountType: EDBAccountType.SIMPLE,
  importedAccountEnabled: true,
  watchingAccountEnabled: true,
  supportExportedSecretKeys: [ECoreApiExportedSecretKeyType.privateKey],

  customRpcEnabled: true,
  transferZeroNativeTokenEnabled: true,
  nonceRequired: true,
  editFeeEnabled: true,
  estimatedFeePollingInterval: 120,
  highFee: '1',
  stakingConfig: {
    [getNetworkIdsMap().apt]: {
      providers: {
        [EEarnProviderEnum.Everstake]: {
          supportedSymbols: ['APT'],
          configs: { APT: { enabled: true, tokenAddress: APTOS_NATIVE_COIN } },
        },
      },
    },
  },
  stakingResultPollingInterval: 5,

  accountDeriveInfo: {
    default: {
      namePrefix: 'APT',
      labelKey: ETranslations.bip44__standard,
      template: `m/44'/${COINTYPE_APTOS}'/${INDEX_PLACEHOLDER}'/0'/0'`,
      coinType: COINTYPE_APTOS,
    },
  },
  networkInfo: { default: { curve: 'ed25519', addressPrefix: '', nativeTokenAddress: APTOS_NATIVE_COIN } },
}
