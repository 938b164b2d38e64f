/*
 * Settings for Litecoin, laid over those of Bitcoin. Whatever isn't named here comes from there,
 * so a change to Bitcoin's settings reaches Litecoin too.
 */
import { INDEX_PLACEHOLDER } from '@shared/constants/derivationPaths'
import { EAddressEncodings } from '@shared/enums/addressEncodings'
import { ETranslations } from '@shared/locale/ETranslations'
import { IMPL_LTC } from '@shared/networks/chainImpls'
import { COINNAME_LTC } from '@shared/networks/coinNames'
import { COINTYPE_LTC } from '@shared/networks/coinTypes'
import type { VaultSettings } from '@shared/types/vaultSettings'
import { settings as btc } from '../btc/settings'

/**
 * The spread has to stay first, or Bitcoin's values would win. It is shallow: accountDeriveInfo
 * replaces Bitcoin's whole set of derive types instead of adding to it. In each entry the path's
 * purpose and the address encoding belong together: 49 with P2SH_P2WPKH, 84 with P2WPKH, 44 with
 * P2PKH. Changing one without the other would derive different addresses from the same seed.
 */
export const settings: VaultSettings = {
  ...btc,
  impl: IMPL_LTC,
  coinTypeDefault: COINTYPE_LTC,
  qrAccountEnabled: false,
  mergeDeriveAssetsEnabled: true,
  createAllDeriveTypeAccountsByDefault: false,
  enabledInternalSignAndVerify: false,

  hasFrozenBalance: false,
  minTransferAmount: '0.001',
  replaceTxEnabled: false,
  estimatedFeePollingInterval: 60,
  highFee: '0.1',

  accountDeriveInfo: {
    default: {
      namePrefix: 'LTC Nested SegWit',
      label: 'Nested SegWit',
      descI18n: { id: ETranslations.litecoin_nested_segwit_desc, data: {} },
      template: `m/49'/${COINTYPE_LTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2SH_P2WPKH,
      coinName: COINNAME_LTC,
      coinType: COINTYPE_LTC,
    },
    BIP84: {
      namePrefix: 'LTC Native SegWit',
      label: 'Native SegWit',
      descI18n: { id: ETranslations.litecoin_native_segwit_desc, data: {} },
      template: `m/84'/${COINTYPE_LTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2WPKH,
      coinName: COINNAME_LTC,
      coinType: COINTYPE_LTC,
    },
    BIP44: {
      namePrefix: 'LTC Legacy',
      label: 'Legacy',
      descI18n: { id: ETranslations.litecoin_legacy_desc, data: {} },
      template: `m/44'/${COINTYPE_LTC}'/${INDEX_PLACEHOLDER}'/0/0`,
      addressEncoding: EAddressEncodings.P2PKH,
      coinName: COINNAME_LTC,
      coinType: COINTYPE_LTC,
    },
  },
}
